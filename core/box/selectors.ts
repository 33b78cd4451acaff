import type { RootState } from '../store/store';
import { initialBox } from '../tables/box';
import type { FolderId } from './types';

export const listingOf = (boxId: string) => `box ${boxId}`;

export const selectBox = (state: RootState, boxId: string) => state.box[boxId] ?? initialBox;

/** The folder whose listing is on its way, if there is one. */
export function selectComingFolder(state: RootState, boxId: string): FolderId | undefined {
  const isRunning = state.loads[listingOf(boxId)] === 'running';
  return isRunning ? selectBox(state, boxId).askedDirId : undefined;
}

/** Whether the user looks at this folder, or is about to. */
export function isFolderShown(state: RootState, boxId: string, folderId: FolderId): boolean {
  const { askedDirId, currentDir } = selectBox(state, boxId);
  if (askedDirId === undefined) return false;
  const coming = selectComingFolder(state, boxId);
  return folderId === (coming === undefined ? (currentDir?.id ?? null) : coming);
}

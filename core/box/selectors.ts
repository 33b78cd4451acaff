import type { RootState } from '../store/store';
import { initialBox } from '../tables/box';
import type { FolderId, OpenBox } from './types';

export const listingOf = (boxId: string) => `box ${boxId}`;

export const selectBox = (state: RootState, boxId: string) => state.box[boxId] ?? initialBox;

/** The folder whose listing is on its way, if there is one. */
export function selectComingFolder(state: RootState, boxId: string): FolderId | undefined {
  const isRunning = state.loads[listingOf(boxId)] === 'running';
  return isRunning ? selectBox(state, boxId).askedDirId : undefined;
}

/** The open boxes of a sphere that show this folder, or are about to. */
export function selectBoxesShowing(
  state: RootState,
  externalId: string,
  folderId: FolderId,
): OpenBox[] {
  return Object.entries(state.box).flatMap(([boxId, { extId, currentDir }]) => {
    const coming = selectComingFolder(state, boxId);
    const shown = coming === undefined ? (currentDir?.id ?? null) : coming;
    return extId === externalId && shown === folderId ? { externalId, boxId } : [];
  });
}

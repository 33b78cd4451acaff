import { shallowEqual } from 'react-redux';
import { useAppSelector } from '../store/hooks';
import type { RootState } from '../store/store';
import { initialDiscussion } from '../tables/discussion';

export const getThread = (state: RootState, truneId: number) =>
  state.discussion[truneId] ?? initialDiscussion;

export const getErrorDiscussion = (state: RootState, truneId: number) =>
  getThread(state, truneId).error;

/** The comments to show, newest first: the same list while it names the same ones. */
export function useCommentIdsToDisplay(truneId: number): number[] {
  return useAppSelector(
    ({ trunes, comments }) =>
      (trunes.byId[truneId]?.comments ?? []).filter((id) => {
        const comment = comments.byId[id];
        return comment && !comment.isDeleted;
      }),
    shallowEqual,
  );
}

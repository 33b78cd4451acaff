import type { Thunk } from '../store/store';
import { dialogsActions } from '../tables/dialogs';
import { selectSortedDialogsByDiscussion } from './selectors';

const KEPT_PER_DISCUSSION = 200;

/** A chat that closes keeps its newest messages only, but one that is never opened would grow for ever. */
export const pruneOldDialogs = (): Thunk => (dispatch, getState) => {
  const { ids, entities } = getState().dialogs;
  for (const discussionId of new Set(ids.flatMap((id) => entities[id]?.discussionId ?? []))) {
    const held = selectSortedDialogsByDiscussion(getState(), discussionId);
    if (held.length <= KEPT_PER_DISCUSSION) continue;
    const idsToKeep = held.slice(0, KEPT_PER_DISCUSSION).map(({ id }) => id);
    dispatch(dialogsActions.dialogsReset({ discussionId, idsToKeep }));
  }
};

import type { LatestReadMessage } from '../../../discussions/types';
import type { AppStore } from '../../store/store';
import { discussionsActions } from '../../tables/discussions';
import { DiscussionClient } from '../discussionClient';
import { selectDiscussion, selectNewestServerId } from '../selectors';
import { dialogsLoad } from './archive';

/** Keeps this phone's read marks and the server's the same: of the two, the newer one counts. */
export function createReadMarks({ dispatch, getState }: AppStore) {
  /** By discussion, the mark that the server has, as far as this connection knows. */
  const onServer = new Map<string, string>();
  /** The server tells each of them back, on a slow network when newer ones are on their way. */
  const published = new Set<string>();

  const set = (discussionId: string, readDialogId: string) =>
    dispatch(discussionsActions.latestReadDialogSet({ discussionId, readDialogId }));

  function publish(discussionId: string, id: string) {
    if (onServer.get(discussionId) === id) return;
    onServer.set(discussionId, id);
    published.add(id);
    DiscussionClient.publishLatestReadMessageEvent({ discussionId, id });
  }

  /** A reported mark whose message isn't held waits: the next page may bring it. */
  function reconcile(discussionId: string) {
    const state = getState();
    const reported = onServer.get(discussionId);
    const own = selectDiscussion(state, discussionId)?.latestReadDialogId;
    if (!reported || reported === own) return;
    const ours = state.dialogs.entities[own ?? ''];
    const theirs = state.dialogs.entities[reported];
    if (!ours || (theirs && theirs.time > ours.time)) set(discussionId, reported);
    else if (theirs) publish(discussionId, ours.id);
  }

  return {
    reconcile,
    takeReport({ discussionId, id }: LatestReadMessage) {
      if (published.has(id)) return;
      onServer.set(discussionId, id);
      reconcile(discussionId);
    },
    /** The user sees the newest message that is held. */
    markAsRead(discussionId: string) {
      const id = selectNewestServerId(getState(), discussionId);
      if (!id) return;
      set(discussionId, id);
      // Until the page has come, what another phone has read may be newer than all that is held.
      if (getState().loads[dialogsLoad(discussionId)] !== 'running') publish(discussionId, id);
    },
    forget() {
      onServer.clear();
      published.clear();
    },
  };
}

export type ReadMarks = ReturnType<typeof createReadMarks>;

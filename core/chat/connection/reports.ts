import type { ClientCallbacks, Discussion } from '../../../discussions/types';
import { utilLog } from '../../device/logging';
import { accountActions } from '../../session/account';
import type { AppStore } from '../../store/store';
import { discussionsActions } from '../../tables/discussions';
import { participantsActions } from '../../tables/participants';
import { DiscussionClient } from '../discussionClient';
import { selectDiscussion, selectDiscussions, selectSortedDialogsByDiscussion } from '../selectors';
import { deservesToast, showChatToast } from '../toast/toasts';
import type { Answers } from './answers';
import type { Archive } from './archive';
import type { Beginnings } from './beginnings';
import type { ReadMarks } from './readMarks';

type Tools = {
  store: AppStore;
  archive: Archive;
  readMarks: ReadMarks;
  beginnings: Beginnings;
  answers: Answers;
};

/** What the app does with each report of the client. They live for hours, and read the store when called. */
export function createReports(tools: Tools): ClientCallbacks {
  const { store, archive, readMarks, beginnings, answers } = tools;
  const { dispatch, getState } = store;

  const remove = (discussionId: string) => {
    dispatch(discussionsActions.discussionRemoved({ discussionId }));
    archive.forget(discussionId);
    answers.come('removed', discussionId);
  };
  let newestUnlisted = new Set<string>();
  /** What the list lacks has ended, or its room is busy: each is asked, one after the other. */
  async function enterUnlisted(unlisted: Set<string>) {
    // Those that the lists before lacked may not have been asked yet.
    for (const id of newestUnlisted) unlisted.add(id);
    newestUnlisted = unlisted;
    for (const id of unlisted) {
      if (unlisted !== newestUnlisted) return;
      if (selectDiscussion(getState(), id)) await DiscussionClient.enterDiscussion(id);
    }
  }
  /** A room sends its last message on entering, before the listing that makes it known. */
  const withLastDialog = (discussion: Discussion) => {
    const [last] = selectSortedDialogsByDiscussion(getState(), discussion.id);
    if (!last || selectDiscussion(getState(), discussion.id)) return discussion;
    return { ...discussion, lastDialogReceived: new Date(last.time).toISOString() };
  };

  return {
    onSessionStart(userId) {
      // The one before may have been asked for pages without ever getting attached.
      archive.abandon();
      beginnings.forget();
      dispatch(accountActions.setUserId(userId));
    },
    onConnectionStatus_Attached() {
      readMarks.forget();
      dispatch(discussionsActions.started());
      DiscussionClient.getDiscussions(true);
      answers.come('attached');
    },

    onGetDiscussions(discussions) {
      const unlisted = new Set(selectDiscussions(getState()).map(({ id }) => id));
      for (const { id } of discussions) unlisted.delete(id);
      dispatch(discussionsActions.discussionsSet({ discussions: discussions.map(withLastDialog) }));
      beginnings.finish(unlisted);
      answers.come('listed');
      enterUnlisted(unlisted);
    },
    onCreateDiscussion(discussion) {
      dispatch(discussionsActions.discussionAdded({ discussion }));
      answers.come('begun', discussion.id);
    },
    onStartOneToOneDiscussion: (discussionId) => answers.come('begun', discussionId),
    onDestroyDiscussion: remove,
    onLeaveDiscussionPermanently: remove,
    onSetDiscussionName(discussionId, name) {
      dispatch(discussionsActions.discussionNameSet({ discussionId, name }));
      answers.come('named', discussionId);
    },

    onSetParticipants: (participants) =>
      dispatch(participantsActions.participantsSet({ participants })),
    onAddParticipant: (participant) =>
      dispatch(participantsActions.participantAdded({ participant })),
    onRemoveParticipant: ({ discussionId, id }) =>
      dispatch(participantsActions.participantRemoved({ discussionId, id })),

    onHandleGroupMessage(message) {
      const dialog = archive.takeLive(message);
      if (!dialog) return;
      readMarks.reconcile(dialog.discussionId);
      if (deservesToast(getState(), dialog)) showChatToast(dialog);
    },
    onMessageResult: archive.takeResult,
    onMessageResultMeta(discussionId, queryId, meta) {
      archive.takeEnd(discussionId, queryId, meta);
      readMarks.reconcile(discussionId);
    },
    onLatestReadMessageUpdated: readMarks.takeReport,

    // The list is complete: what it lacks was removed on another phone.
    onGetFavorites(favorites) {
      const discussionIds = favorites.map(({ id }) => id);
      dispatch(discussionsActions.discussionsBookmarked({ discussionIds }));
      for (const { id, bookmarked } of selectDiscussions(getState())) {
        if (!bookmarked || discussionIds.includes(id)) continue;
        dispatch(discussionsActions.discussionUnbookmarked({ discussionId: id }));
      }
    },
    onAddToFavorites({ id }) {
      dispatch(discussionsActions.discussionBookmarked({ discussionId: id }));
      answers.come('bookmark', id);
    },
    onRemoveFromFavorites(discussionId) {
      dispatch(discussionsActions.discussionUnbookmarked({ discussionId }));
      answers.come('bookmark', discussionId);
    },

    onHandleStanzaError(error) {
      utilLog('context').error('discussions', 'refused', error.condition);
      if (!archive.takeRefusal(error.id ?? '', error)) answers.refused(error.discussionID);
    },
  };
}

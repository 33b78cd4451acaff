import type { DiscussionMessage, MessageResultMeta } from '../../../discussions/types';
import { NetworkError, toStoredError } from '../../api/errors';
import type { AppStore } from '../../store/store';
import { type Dialog, dialogsActions, isServerId } from '../../tables/dialogs';
import { discussionsActions } from '../../tables/discussions';
import { loadChanged } from '../../tables/loads';
import { DiscussionClient } from '../discussionClient';
import {
  selectAuthor,
  selectDiscussion,
  selectFirstDialogId,
  selectOldestServerId,
  selectSortedDialogsByDiscussion,
} from '../selectors';
import {
  isJustSaid,
  joinNewestPage,
  joinOlderPage,
  newestFirst,
  placeLive,
  toDialog,
} from './merging';

/** Of each try. An older page has one only: its reader asks again. */
const PATIENCES_MS = [20_000, 40_000, 80_000];

export const dialogsLoad = (discussionId: string) => `dialogs ${discussionId}`;

type Query = {
  discussionId: string;
  /** The held message that the page joins; none for the newest page. */
  beforeId?: string;
  /** The copies that were handed over before the newest page was asked for: it can tell their fate. */
  copyIds: string[];
  cameMeanwhile: Set<string>;
  timer?: ReturnType<typeof setTimeout>;
};

const lost = () => toStoredError(new NetworkError(new Error('no-connexion'), 'discussions'));

/** Keeps the held messages of each discussion an unbroken end of its archive. */
export function createArchive({ dispatch, getState }: AppStore) {
  const queries = new Map<string, Query>();
  const pages = new Map<string, DiscussionMessage[]>();
  /** The discussions whose held end this session has compared with the archive. */
  const compared = new Set<string>();

  const heldOf = (discussionId: string) =>
    selectSortedDialogsByDiscussion(getState(), discussionId);
  const running = (discussionId: string) =>
    [...queries.values()].filter((query) => query.discussionId === discussionId);

  function ask(query: Query, cursor = query.beforeId, tries = 0) {
    const queryId = DiscussionClient.getMessages(query.discussionId, cursor, false);
    if (!queryId) return;
    const timeOut = () => {
      const isForReader = query.beforeId && query.copyIds.length === 0;
      if (!isForReader && tries + 1 < PATIENCES_MS.length) ask(query, cursor, tries + 1);
      end(queryId, lost());
    };
    queries.set(queryId, { ...query, timer: setTimeout(timeOut, PATIENCES_MS[tries]) });
    dispatch(loadChanged(dialogsLoad(query.discussionId), 'running'));
  }

  function end(queryId: string, stand: Parameters<typeof loadChanged>[1]) {
    const query = queries.get(queryId);
    pages.delete(queryId);
    if (!query) return;
    clearTimeout(query.timer);
    queries.delete(queryId);
    if (running(query.discussionId).length > 0) return;
    dispatch(loadChanged(dialogsLoad(query.discussionId), stand));
  }

  function askNewest(discussionId: string) {
    const copyIds = heldOf(discussionId)
      .filter(({ sending }) => sending?.step === 'handedOver')
      .map(({ id }) => id);
    const covers = (query: Query) =>
      !query.beforeId && copyIds.every((id) => query.copyIds.includes(id));
    if (running(discussionId).some(covers)) return;
    ask({ discussionId, copyIds, cameMeanwhile: new Set() });
  }

  function askOlder(discussionId: string) {
    const beforeId = selectOldestServerId(getState(), discussionId);
    if (!beforeId || selectFirstDialogId(getState(), discussionId) === beforeId) return;
    if (running(discussionId).length > 0) return;
    ask({ discussionId, beforeId, copyIds: [], cameMeanwhile: new Set() });
  }

  function takePage(query: Query, page: Dialog[], { complete, lastId }: MessageResultMeta) {
    const { discussionId, beforeId, copyIds, cameMeanwhile } = query;
    // A whole page may hold no text.
    if (page.length === 0 && !complete) return lastId && ask(query, lastId);
    const held = heldOf(discussionId);
    const before = held.find(({ id }) => id === beforeId);
    if (beforeId && !before) return;
    const change = before
      ? joinOlderPage(page, held, before)
      : joinNewestPage(page, held, cameMeanwhile);
    dispatch(dialogsActions.dialogsSet(change));
    if (!before) compared.add(discussionId);
    const oldestId = page.at(-1)?.id ?? beforeId;
    if (complete)
      dispatch(discussionsActions.firstDialogSet({ discussionId, firstDialogId: oldestId }));

    const missing = heldOf(discussionId).filter(({ id }) => copyIds.includes(id));
    const isReached = ({ sending }: Dialog) =>
      complete || page.some(({ id }) => id === sending?.afterId);
    const ids = missing.filter(isReached).map(({ id }) => id);
    if (ids.length > 0) dispatch(dialogsActions.tempDialogsMoved({ ids, step: 'failed' }));
    const open = missing.filter((copy) => !isReached(copy)).map(({ id }) => id);
    if (open.length > 0) ask({ ...query, beforeId: oldestId, copyIds: open });
  }

  /** The client fetches each discussion's last message by itself. More than that one may be new. */
  function takeLast(discussionId: string, [last]: Dialog[]) {
    const held = heldOf(discussionId);
    const isInDoubt = ({ isLoose, sending }: Dialog) => isLoose || sending?.step === 'handedOver';
    if (held.some(isInDoubt)) return askNewest(discussionId);
    if (!last) return;
    const isHeld = held.some(({ id }) => id === last.id);
    if (!isHeld && held.length > 0) return askNewest(discussionId);
    compared.add(discussionId);
    if (isHeld) return;
    dispatch(dialogsActions.dialogAdded({ dialog: last }));
    const isRead = selectDiscussion(getState(), discussionId)?.latestReadDialogId === last.id;
    if (!isRead && !selectAuthor(getState(), last).isMe) askNewest(discussionId);
  }

  return {
    askNewest,
    askOlder,
    /** Returns it as stored, unless it was held already. */
    takeLive(message: DiscussionMessage) {
      const dialog = placeLive(message, heldOf(message.discussionId));
      if (!dialog) return undefined;
      if (isServerId(dialog.id) && !compared.has(dialog.discussionId)) dialog.isLoose = true;
      for (const query of running(dialog.discussionId)) query.cameMeanwhile.add(dialog.id);
      dispatch(dialogsActions.dialogAdded({ dialog }));
      const { discussionId } = dialog;
      if (isJustSaid(dialog)) dispatch(discussionsActions.discussionLifted({ discussionId }));
      return dialog;
    },
    takeResult(queryId: string, message: DiscussionMessage) {
      pages.set(queryId, [...(pages.get(queryId) ?? []), message]);
    },
    takeEnd(discussionId: string, queryId: string, meta: MessageResultMeta) {
      const held = heldOf(discussionId);
      const page = newestFirst(pages.get(queryId) ?? []).map((one) => toDialog(one, held));
      const query = queries.get(queryId);
      if (query) takePage(query, page, meta);
      else takeLast(discussionId, page);
      end(queryId, 'done');
    },
    /** Says whether it was a page that was refused. */
    takeRefusal(queryId: string, failure: Error) {
      const isPage = queries.has(queryId);
      end(queryId, toStoredError(failure));
      return isPage;
    },
    /** Two people who start anew get the same discussion id again. */
    forget: (discussionId: string) => void compared.delete(discussionId),
    /** The session has ended, and no answer will come. */
    abandon() {
      for (const queryId of [...queries.keys()]) end(queryId, lost());
      pages.clear();
      compared.clear();
    },
  };
}

export type Archive = ReturnType<typeof createArchive>;

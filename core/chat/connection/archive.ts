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
import type { Copies } from './copies';
import {
  isJustSaid,
  joinNewestPage,
  joinOlderPage,
  newestFirst,
  placeLive,
  toDialog,
} from './merging';

/** One after the other. */
const PATIENCES_MS = [20_000, 40_000, 80_000];

export const dialogsLoad = (discussionId: string) => `dialogs ${discussionId}`;

type Query = {
  discussionId: string;
  /** The held message that the page joins; none for the newest page. */
  beforeId?: string;
  /** The copies whose fate it is to tell: they were handed over before it was asked for. */
  copyIds: string[];
  cameMeanwhile: Set<string>;
  /** Nobody waits for it any more. Its page is taken all the same. */
  isLate?: boolean;
  timer?: ReturnType<typeof setTimeout>;
};

const lost = () => toStoredError(new NetworkError(new Error('no-connexion'), 'discussions'));

/** Keeps the held messages of each discussion an unbroken end of its archive. */
export function createArchive({ dispatch, getState }: AppStore, copies: Copies) {
  const queries = new Map<string, Query>();
  const pages = new Map<string, DiscussionMessage[]>();
  /** The discussions whose held end this session has compared with the archive. */
  const compared = new Set<string>();

  const heldOf = (discussionId: string) =>
    selectSortedDialogsByDiscussion(getState(), discussionId);
  const queriesOf = (discussionId: string) =>
    [...queries.values()].filter((query) => query.discussionId === discussionId);
  const running = (discussionId: string) => queriesOf(discussionId).filter(({ isLate }) => !isLate);

  /** Where it follows an earlier query, it takes over the copies. */
  function ask(earlier: Query, cursor = earlier.beforeId, tries = 0) {
    const { discussionId, beforeId } = earlier;
    const queryId = DiscussionClient.getMessages(discussionId, cursor, false);
    if (!queryId) return;
    const query: Query = { ...earlier, isLate: false };
    earlier.copyIds = [];
    const wait = (turn: number) => {
      query.timer = setTimeout(() => {
        const next = turn + 1;
        const isLast = next === PATIENCES_MS.length;
        // On a slow network it is on its way, and would only be later if it were asked for again.
        if (!isLast && DiscussionClient.patienceLeft() > 0) return wait(next);
        query.isLate = true;
        // An older page's reader asks again.
        const isForReader = beforeId && query.copyIds.length === 0;
        if (!isLast && !isForReader) ask(query, cursor, next);
        copies.leave(query.copyIds);
        tell(discussionId, lost());
      }, PATIENCES_MS[turn]);
    };
    queries.set(queryId, query);
    wait(tries);
    tell(discussionId, 'running');
  }

  /** As long as one page is waited for, the discussion is loading. */
  function tell(discussionId: string, stand: Parameters<typeof loadChanged>[1]) {
    if (stand !== 'running' && running(discussionId).length > 0) return;
    dispatch(loadChanged(dialogsLoad(discussionId), stand));
  }

  function end(queryId: string, stand: Parameters<typeof loadChanged>[1]) {
    const query = queries.get(queryId);
    pages.delete(queryId);
    if (!query) return;
    clearTimeout(query.timer);
    queries.delete(queryId);
    copies.leave(query.copyIds);
    tell(query.discussionId, stand);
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
    const oldest = missing.at(-1);
    if (!oldest) return;
    const ids = missing.map(({ id }) => id);
    const isReached = complete || page.some(({ id }) => id === oldest.sending?.afterId);
    if (!isReached) return ask(Object.assign(query, { beforeId: oldestId, copyIds: ids }));
    // What is sent again now is in no page that was asked for before.
    for (const other of queriesOf(discussionId)) {
      other.copyIds = other.copyIds.filter((id) => !ids.includes(id));
    }
    copies.takeMissing(missing.reverse());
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
      for (const query of queriesOf(dialog.discussionId)) query.cameMeanwhile.add(dialog.id);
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
      copies.abandon();
    },
  };
}

export type Archive = ReturnType<typeof createArchive>;

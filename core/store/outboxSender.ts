import { bearer } from '../api/appRequestHeaders';
import { callApi } from '../api/callApi';
import {
  DomainError,
  NetworkError,
  SESSION_OVER,
  type StoredError,
  TRANSACTION_ALREADY_DONE,
  toStoredError,
} from '../api/errors';
import { RequestMethod, type StoreTools } from '../api/requestActions';
import type { UploadFile } from '../api/uploads';
import { recordError } from '../device/crashReports';
import type { AuthState } from '../session/auth';
import { isTokenUsable } from '../session/connectionCheck';
import { hasUsableToken } from '../session/hasUsableToken';
import { sendWithToken } from '../session/sendWithToken';
import { isTruneGone } from '../tables/trunes';
import { isUnsent, NETWORK_ERROR } from '../tables/unsentWrites';
import {
  findNext,
  type OfflineAction,
  type OfflineEffect,
  type OfflineState,
  sendingActions,
  until,
} from './outbox';
import { refusalIn, startTrying } from './tries';
import { uploadFile } from './uploadFile';

type Uploads = NonNullable<OfflineEffect['uploads']>;
type State = { auth: AuthState; offline: OfflineState };
type Store = StoreTools<State> & { subscribe: (listener: () => void) => () => void };

/** Before each new try at a session that can't be renewed: its endpoint is in trouble, and all phones ask. */
const NO_SESSION_MS = [1000, 5000];
const STILL_NO_SESSION_MS = 30_000;

/** It answers true when it has shown the refusal, and nobody else needs to. */
type RefusalListener = (refusal: StoredError, write: OfflineAction) => unknown;

const refusalListeners = new Set<RefusalListener>();

/** Tells whoever can show it that the platform has refused something the user did, the latest first. */
export function onWriteRefused(listener: RefusalListener): () => void {
  refusalListeners.add(listener);
  return () => {
    refusalListeners.delete(listener);
  };
}

/** Sends one request of the outbox with the session's token of now. Every failure is a `NetworkError`. */
async function effectCallback(tools: StoreTools, effect: OfflineEffect) {
  const { url, params, method = RequestMethod.GET, headers } = effect;
  const answer = await sendWithToken(tools, url, (accessToken) =>
    callApi(url, params, { ...headers, ...bearer(accessToken) }, method),
  );
  if (answer?.error) throw new NetworkError(new DomainError(answer.error), url);
  return answer?.result;
}

/** What the platform answers to a new post, or to a new comment. */
type Created = { trune_id?: number | string; id?: number };

/** The deletion of what never got through. */
const isAboutUnsent = ({ params }: OfflineEffect) => isUnsent(Number(params?.trune_id));

/** Sends what waits in the outbox, whenever the state allows it: one request at a time, and one file beside it. */
export function startSending(store: Store, testPlatform: () => Promise<boolean>) {
  const { getState, dispatch, subscribe } = store;
  const tools = { getState, dispatch };
  const waits = (entry: OfflineAction) => getState().offline.outbox.includes(entry);

  function keepSending(what: 'files' | 'requests') {
    /** It holds up the others only while it is in the outbox. */
    let handled: OfflineAction | undefined;
    const sendNext = () => {
      if (handled && waits(handled)) return;
      const { online, outbox } = getState().offline;
      const entry = online ? findNext(outbox, what) : undefined;
      handled = entry;
      if (!entry) return;
      deliver(entry).then(() => {
        if (handled === entry) handled = undefined;
        sendNext();
      });
    };
    subscribe(sendNext);
    sendNext();
  }

  /** Tries until the entry has left the outbox, or the network is lost: its return is a new beginning. */
  async function deliver(entry: OfflineAction) {
    const { effect, commit } = entry.meta.offline;
    if (!effect || isAboutUnsent(effect)) return settle(entry, commit, undefined);
    const isOver = () => !waits(entry) || !getState().offline.online;
    const pauseAfter = startTrying(entry);
    while (!isOver()) {
      await waitForToken(effect.url, isOver);
      if (isOver()) return;
      const failure = await (effect.uploads
        ? sendFile(entry, effect.uploads)
        : sendRequest(entry, effect));
      if (isOver()) return;
      const isReachable = !!refusalIn(failure) || (await testPlatform());
      if (isOver()) return;
      const pause = pauseAfter(failure, isReachable);
      if (pause === null) return giveUp(entry, failure);
      await until(store, isOver, pause);
    }
  }

  /** Resolves once the session has a usable token, or nobody needs it any more. */
  async function waitForToken(path: string, isOver: () => boolean) {
    const mayGoOn = () => isOver() || isTokenUsable(getState().auth);
    for (let tries = 0; !isOver() && !(await hasUsableToken(tools, path)); tries += 1) {
      await until(store, mayGoOn, NO_SESSION_MS[tries] ?? STILL_NO_SESSION_MS);
    }
  }

  /** Answers with the failure, if there is one. */
  async function sendRequest(entry: OfflineAction, effect: OfflineEffect): Promise<unknown> {
    dispatch(sendingActions.started(entry));
    const [outcome] = await Promise.allSettled([effectCallback(tools, effect)]);
    // A sign-out may have emptied the outbox: then the answer settles nothing.
    if (!waits(entry)) return;
    if (outcome.status === 'fulfilled') {
      return settle(entry, entry.meta.offline.commit, outcome.value, true);
    }
    const { reason } = outcome;
    const { message } = refusalIn(reason) ?? {};
    const isGone = effect.url === '/trune/delete' && isTruneGone({ message });
    if (isGone || message === TRANSACTION_ALREADY_DONE) return settleAsSent(entry);
    dispatch(sendingActions.postponed());
    return reason;
  }

  /** The same for the first file of a write. A deletion or a sign-out stops it. */
  async function sendFile(entry: OfflineAction, { url, target, files }: Uploads): Promise<unknown> {
    const [file] = files as [UploadFile];
    const stop = new AbortController();
    const stopWatching = subscribe(() => waits(entry) || stop.abort());
    const [outcome] = await Promise.allSettled([uploadFile(tools, url, target, file, stop.signal)]);
    stopWatching();
    if (!waits(entry)) return;
    if (outcome.status === 'fulfilled') return void dispatch(sendingActions.fileSent(entry));
    const { reason } = outcome;
    if (!(reason instanceof DomainError)) return reason;
    recordError('UPLOAD_ERROR', reason.message);
    // The session stands: the file has outlasted a new token, and would do so again.
    return reason.code === SESSION_OVER ? reason : new NetworkError(reason, url);
  }

  function giveUp(entry: OfflineAction, failure: unknown) {
    const { rollback, effect } = entry.meta.offline;
    const refusal = refusalIn(failure);
    // Without its files a post isn't refused: it goes back to who wrote it.
    if (!refusal || effect?.uploads) return settle(entry, rollback, NETWORK_ERROR);
    const error = toStoredError(refusal);
    settle(entry, rollback, error);
    [...refusalListeners].findLast((tell) => tell(error, entry) === true);
  }

  /** An earlier try has arrived, and its answer got lost. */
  function settleAsSent(entry: OfflineAction) {
    const { commit, alreadyDone } = entry.meta.offline;
    settle(entry, alreadyDone ? undefined : commit, undefined, true);
    for (const action of [alreadyDone ?? []].flat()) dispatch(action);
  }

  function settle(
    entry: OfflineAction,
    outcome: { type: string; meta?: object } | undefined,
    payload: unknown,
    hasArrived = false,
  ) {
    const { trune_id, id = Number(trune_id) } = (payload ?? {}) as Created;
    dispatch(sendingActions.settled(entry, hasArrived, id > 0 ? id : undefined));
    if (outcome) dispatch({ ...outcome, payload });
  }

  keepSending('requests');
  keepSending('files');
}

import { bearer } from '../api/appRequestHeaders';
import { callApi } from '../api/callApi';
import {
  DomainError,
  NetworkError,
  type StoredError,
  TRANSACTION_ALREADY_DONE,
  toStoredError,
} from '../api/errors';
import { RequestMethod, type StoreTools } from '../api/requestActions';
import type { UploadFile } from '../api/uploads';
import { recordError } from '../device/crashReports';
import { utilLog } from '../device/logging';
import type { AuthState } from '../session/auth';
import { hasUsableToken } from '../session/hasUsableToken';
import { sendWithToken } from '../session/sendWithToken';
import { isUnsent, NETWORK_ERROR } from '../tables/unsentWrites';
import {
  type OfflineAction,
  type OfflineEffect,
  type OfflineState,
  sendingActions,
} from './outbox';
import { uploadFile } from './uploadFile';

type Uploads = NonNullable<OfflineEffect['uploads']>;
type State = { auth: AuthState; offline: OfflineState };
type Store = StoreTools<State> & { subscribe: (listener: () => void) => unknown };

const RETRY_MS = 1000;
const MAX_RETRIES = 3;
/** How long an entry waits for a session that can't be renewed at the moment. */
const NO_SESSION_MS = 5000;

const log = utilLog('OFFLINE');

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

async function sendFile(tools: StoreTools, { url, target }: Uploads, file: UploadFile) {
  try {
    await uploadFile(tools, url, target, file);
  } catch (failure) {
    if (!(failure instanceof DomainError)) throw failure;
    recordError('UPLOAD_ERROR', failure.message);
    throw new NetworkError(new Error(failure.message), url);
  }
}

/** What the platform answers to a new post, or to a new comment. */
type Created = { trune_id?: number | string; id?: number };

/** The deletion of what never got through. */
const isAboutUnsent = ({ params }: OfflineEffect) => isUnsent(Number(params?.trune_id));

const refusalIn = (failure: unknown) =>
  failure instanceof NetworkError && failure.cause instanceof DomainError ? failure.cause : null;

/** Whether to give a write up at once: another try can only mend a failed exchange. */
export function discard(failure: unknown, { type }: OfflineAction, retries: number): boolean {
  log.warn('discard', type, failure, retries);
  return !(failure instanceof NetworkError);
}

/** How long to wait before the next try; null after the last. */
export function retry({ type }: OfflineAction, retries: number): number | null {
  log.info('retry', type, retries);
  return retries < MAX_RETRIES ? RETRY_MS : null;
}

/** Sends what waits in the outbox, the first entry first, whenever the state allows it. */
export function startSending(
  { getState, dispatch, subscribe }: Store,
  testPlatform: () => Promise<boolean>,
) {
  /** The entry that is being prepared, sent or kept waiting. Another first entry may start at once. */
  let handled: OfflineAction | undefined;
  const first = () => getState().offline.outbox[0];

  function sendNext() {
    const { online, busy, isRetryWaiting } = getState().offline;
    const entry = first();
    if (!entry || entry === handled || !online || busy || isRetryWaiting) return;
    handled = entry;
    send(entry);
  }

  function release(entry: OfflineAction) {
    if (handled === entry) handled = undefined;
    sendNext();
  }

  async function send(entry: OfflineAction) {
    const { effect } = entry.meta.offline;
    if (!effect) return dispatch(sendingActions.settled());
    if (isAboutUnsent(effect)) return settle(entry.meta.offline.commit, undefined);
    const canSend = await hasUsableToken({ dispatch, getState }, effect.url);
    if (first() !== entry || !getState().offline.online) return release(entry);
    if (!canSend) {
      setTimeout(release, NO_SESSION_MS, entry);
      return;
    }
    dispatch(sendingActions.started());
    if (effect.uploads) await sendFiles(entry, effect.uploads);
    else await sendRequest(entry, effect);
    release(entry);
  }

  async function sendFiles(entry: OfflineAction, uploads: Uploads) {
    const outcomes = await Promise.allSettled(
      uploads.files.map((file) => sendFile({ dispatch, getState }, uploads, file)),
    );
    if (first() !== entry) return;
    const left = uploads.files.filter((_, at) => outcomes[at]?.status === 'rejected');
    dispatch(sendingActions.filesSent(left));
    const failure = outcomes.find((outcome) => outcome.status === 'rejected');
    if (failure) await handleFailure(entry, failure.reason);
  }

  async function sendRequest(entry: OfflineAction, effect: OfflineEffect) {
    const [outcome] = await Promise.allSettled([effectCallback({ dispatch, getState }, effect)]);
    // A sign-out may have emptied the outbox: then the answer settles nothing.
    if (first() !== entry) return;
    if (outcome.status === 'rejected') await handleFailure(entry, outcome.reason);
    else settle(entry.meta.offline.commit, outcome.value, true);
  }

  async function handleFailure(entry: OfflineAction, failure: unknown) {
    const refusal = refusalIn(failure);
    if (refusal?.message === TRANSACTION_ALREADY_DONE) return settleAsSent(entry);
    const failed = first();
    const counts = !!refusal || (await testPlatform());
    if (first() !== failed) return;
    const { retries } = getState().offline;
    const pause = discard(failure, entry, retries) ? null : retry(entry, counts ? retries : 0);
    if (pause !== null) {
      dispatch(sendingActions.postponed(counts));
      setTimeout(() => dispatch(sendingActions.retried()), pause);
      return;
    }
    const { rollback } = entry.meta.offline;
    if (!refusal) return settle(rollback, NETWORK_ERROR);
    const error = toStoredError(refusal);
    settle(rollback, error);
    [...refusalListeners].findLast((tell) => tell(error, entry) === true);
  }

  /** An earlier try has arrived, and its answer got lost. */
  function settleAsSent({ meta }: OfflineAction) {
    const { commit, alreadyDone } = meta.offline;
    settle(alreadyDone ? undefined : commit, undefined, true);
    for (const action of [alreadyDone ?? []].flat()) dispatch(action);
  }

  function settle(
    outcome: { type: string; meta?: object } | undefined,
    payload: unknown,
    hasArrived = false,
  ) {
    const { trune_id, id = Number(trune_id) } = (payload ?? {}) as Created;
    dispatch(sendingActions.settled(hasArrived, isUnsent(id) ? undefined : id));
    if (outcome) dispatch({ ...outcome, payload });
  }

  subscribe(sendNext);
  sendNext();
}

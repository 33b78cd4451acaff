import { createAsyncThunk } from '@reduxjs/toolkit';
import { DomainError, SESSION_OVER, type StoredError, toStoredError } from '../api/errors';
import type { StoreTools } from '../api/requestActions';
import { utilLog } from '../device/logging';
import { atMost } from './atMost';
import { oauth, REFUSED_GRANT } from './oauth';
import { RestApi } from './restApi';
import { sessionActions } from './sessionActions';
import { currentEpoch, SessionOver } from './sessionEpoch';
import { hasValidConnectionInfos, sessionOf } from './sessionRecord';
import { loggedOutAsync } from './signOut';

const RENEWAL_MARGIN_S = 10_800;
/** How long a check waits for a renewal that another one has started. */
const PATIENCE_MS = 5250;

const log = utilLog('async thunk');

/** The session can't go on: something it needs is missing, or the platform says that it has ended. */
class SessionLost extends Error {}

/** Any other refusal, such as a busy server's, decides nothing: the next check asks again. */
const isSessionLost = (failure: unknown) =>
  failure instanceof SessionLost ||
  (failure instanceof DomainError &&
    (failure.code === SESSION_OVER || failure.message === REFUSED_GRANT));

export function willExpireOrIsExpired(
  expirationTimestamp: number | null,
  margin = RENEWAL_MARGIN_S,
): boolean {
  return expirationTimestamp === null || Date.now() / 1000 > expirationTimestamp - margin;
}

const running = new WeakMap<StoreTools['getState'], { epoch: number; end: Promise<true> }>();

/**
 * Makes sure that the session's token lasts, and says whether it was renewed for that. One renewal
 * runs at a time; the other checks take over its outcome.
 */
async function renewIfExpiring(caller: string, tools: StoreTools): Promise<boolean> {
  const label = `CHECK CONNECTION ${caller}`;
  const { getState } = tools;
  const auth = sessionOf(getState());
  if (hasValidConnectionInfos({ auth }) && !willExpireOrIsExpired(auth.expirationTimestamp)) {
    log.info(label, 'EXITING - token still valid');
    return false;
  }
  const other = running.get(getState);
  if (other?.epoch === currentEpoch()) return (await atMost(PATIENCE_MS, other.end)) ?? false;
  // The store's listeners may check too, as soon as it hears of this renewal.
  const epoch = currentEpoch();
  const own = { epoch, end: Promise.resolve().then(() => renew(label, epoch, tools)) };
  running.set(getState, own);
  return own.end.finally(() => running.get(getState) === own && running.delete(getState));
}

async function renew(
  label: string,
  epoch: number,
  { dispatch, getState }: StoreTools,
): Promise<true> {
  try {
    log.info(label, 'STARTED');
    dispatch(sessionActions.checkConnectionStarted());
    const renewed = await askForToken(getState);
    if (epoch !== currentEpoch()) throw new SessionOver();
    dispatch(renewed);
    return true;
  } catch (failure) {
    log.error(label, 'FAILED', failure);
    if (epoch !== currentEpoch()) throw new SessionOver();
    if (isSessionLost(failure)) await dispatch(loggedOutAsync({ byPlatform: true }));
    else dispatch(sessionActions.checkConnectionEnded());
    throw new Error('error while checking connection');
  }
}

/** Asks for a new token in the way the session was opened, and makes the action that stores it. */
async function askForToken(getState: StoreTools['getState']) {
  const { accessToken, refreshToken, login, type } = sessionOf(getState());
  if (!accessToken) throw new SessionLost('accessToken is null');
  if (type) {
    if (!refreshToken) throw new SessionLost('refreshToken is null');
    const payload = await oauth.refreshAccessToken({ refreshToken, provider: type });
    return sessionActions.oauthStatusUpdated(payload);
  }
  if (!login) throw new SessionLost('login is null');
  const status = await RestApi.person.statusAuthByToken(accessToken, login);
  if (!status?.isConnected) throw new SessionLost('user is not connected');
  // The session stands, and so do its unsent writes: the next check asks again.
  if (!status.auth_token) throw new Error('no token');
  return sessionActions.authStatusUpdated(status);
}

type Caller = { beforeThunk?: string } | undefined;

export const connectionCheckedAsync = createAsyncThunk<
  boolean,
  Caller,
  { serializedErrorType: StoredError }
>(
  'auth/connectionCheckedAsync',
  (caller, tools) => renewIfExpiring(caller?.beforeThunk ?? '', tools),
  { serializeError: toStoredError },
);

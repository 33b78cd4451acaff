import { createAsyncThunk } from '@reduxjs/toolkit';
import { DomainError, SESSION_OVER, type StoredError, toStoredError } from '../api/errors';
import { isLost } from '../api/latestAnswer';
import type { StoreTools } from '../api/requestActions';
import { utilLog } from '../device/logging';
import { atMost } from './atMost';
import type { AuthState } from './auth';
import { oauth } from './oauth';
import { RestApi } from './restApi';
import { sessionActions } from './sessionActions';
import { currentEpoch, SessionOver } from './sessionEpoch';
import { hasValidConnectionInfos, sessionOf } from './sessionRecord';
import { loggedOutAsync } from './signOut';

const RENEWAL_MARGIN_S = 10_800;
/** Between two renewals at most, while the token can be used. */
const PAUSE_MS = 1_800_000;
/** How long a check waits for a renewal while the old token can be used. */
const PATIENCE_MS = 5250;

const log = utilLog('async thunk');

/** The session can't go on: something it needs is missing, or the platform says that it has ended. */
class SessionLost extends Error {}

/**
 * The platform has a word for a session that is over. An identity provider may refuse a renewal for
 * reasons of its own: that ends the session only once the old token can't be used either.
 */
function isSessionLost(failure: unknown, auth: AuthState) {
  if (!(failure instanceof DomainError)) return failure instanceof SessionLost;
  return auth.type ? !isTokenUsable(auth) : failure.code === SESSION_OVER;
}

export function willExpireOrIsExpired(
  expirationTimestamp: number | null,
  margin = RENEWAL_MARGIN_S,
): boolean {
  return expirationTimestamp === null || Date.now() / 1000 > expirationTimestamp - margin;
}

/** Without a known end it is good until it is refused. */
export const isTokenUsable = (auth: AuthState) =>
  hasValidConnectionInfos({ auth }) &&
  (auth.expirationTimestamp === null || !willExpireOrIsExpired(auth.expirationTimestamp, 0));

const running = new WeakMap<StoreTools['getState'], { epoch: number; end: Promise<void> }>();

/**
 * Makes sure that the session's token lasts. One renewal runs at a time, and whoever can't use the
 * old token waits for its end.
 */
async function renewIfExpiring(caller: string, tools: StoreTools) {
  const label = `CHECK CONNECTION ${caller}`;
  const { getState } = tools;
  const auth = sessionOf(getState());
  const isUsable = isTokenUsable(auth);
  // One that lasts for minutes is renewed in its second half: a file on its way takes some, too.
  const timeLeft = (auth.expirationTimestamp ?? Infinity) * 1000 - Date.now();
  const isPausing = Math.abs(Date.now() - (auth.lastRenewal ?? 0)) < Math.min(PAUSE_MS, timeLeft);
  if (isUsable && (isPausing || !willExpireOrIsExpired(auth.expirationTimestamp))) {
    log.info(label, 'EXITING - token still valid');
    return;
  }
  const epoch = currentEpoch();
  let renewal = running.get(getState);
  if (renewal?.epoch !== epoch) {
    // The store's listeners may check too, as soon as it hears of this renewal.
    renewal = { epoch, end: Promise.resolve().then(() => renew(label, epoch, tools)) };
    running.set(getState, renewal);
  }
  await (isUsable ? atMost(PATIENCE_MS, renewal.end) : renewal.end);
}

async function renew(label: string, epoch: number, { dispatch, getState }: StoreTools) {
  try {
    log.info(label, 'STARTED');
    dispatch(sessionActions.checkConnectionStarted());
    const renewed = await askForToken(getState).catch((failure) => {
      if (!isLost(failure) || epoch !== currentEpoch()) throw failure;
      return askForToken(getState);
    });
    if (epoch !== currentEpoch()) throw new SessionOver();
    dispatch(renewed);
  } catch (failure) {
    log.error(label, 'FAILED', failure);
    if (epoch !== currentEpoch()) throw new SessionOver();
    if (isSessionLost(failure, sessionOf(getState()))) {
      await dispatch(loggedOutAsync({ byPlatform: true }));
    } else dispatch(sessionActions.checkConnectionEnded());
    throw new Error('error while checking connection');
  } finally {
    if (epoch === currentEpoch()) running.delete(getState);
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
  void,
  Caller,
  { serializedErrorType: StoredError }
>(
  'auth/connectionCheckedAsync',
  (caller, tools) => renewIfExpiring(caller?.beforeThunk ?? '', tools),
  { serializeError: toStoredError },
);

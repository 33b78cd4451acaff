import { DomainError } from '../api/errors';
import { utilLog } from '../device/logging';
import { oauth } from './oauth';
import { RestApi } from './restApi';
import { currentEpoch } from './sessionEpoch';
import { SessionOver, sessionOf, type TaskTools } from './sessionTask';

const RENEWAL_MARGIN_S = 10_800;
const TICK_MS = 250;
const MAX_TICKS = 21;

const log = utilLog('async thunk');

/** The session can't go on: something it needs is missing, or the platform says that it has ended. */
class SessionLost extends Error {}

export function willExpireOrIsExpired(
  expirationTimestamp: number | null,
  margin = RENEWAL_MARGIN_S,
): boolean {
  return expirationTimestamp === null || Date.now() / 1000 > expirationTimestamp - margin;
}

/** Makes sure that the session's token lasts. One renewal runs at a time; the others wait for it. */
export async function checkConnection(
  caller: string,
  { dispatch, getState }: TaskTools,
  signOut: () => Promise<unknown>,
) {
  const label = `CHECK CONNECTION ${caller}`;
  const epoch = currentEpoch();
  const { accessToken, expirationTimestamp } = sessionOf(getState());
  try {
    if (!accessToken) throw new SessionLost('accessToken is null');
    if (!willExpireOrIsExpired(expirationTimestamp)) {
      log.info(label, 'EXITING - token still valid');
      return;
    }
    if (sessionOf(getState()).isCheckingConnection) {
      await waitForRenewal(getState, label);
      return;
    }
    log.info(label, 'STARTED');
    dispatch({ type: 'auth/checkConnectionStarted' });
    const renewed = await renew(getState);
    if (epoch === currentEpoch()) dispatch(renewed);
  } catch (failure) {
    log.error(label, 'FAILED', failure);
    if (epoch !== currentEpoch()) throw new SessionOver();
    if (failure instanceof SessionLost || failure instanceof DomainError) await signOut();
    else dispatch({ type: 'auth/checkConnectionEnded' });
    throw new Error('error while checking connection');
  }
}

async function waitForRenewal(getState: TaskTools['getState'], label: string) {
  for (let ticks = 1; ticks <= MAX_TICKS; ticks += 1) {
    await new Promise((resolve) => setTimeout(resolve, TICK_MS));
    if (!sessionOf(getState()).isCheckingConnection) {
      log.info(label, 'STOP WAITING', ticks);
      return;
    }
  }
  log.info(label, 'WAITING - retries maximum reached', MAX_TICKS);
}

/** Asks for a new token in the way the session was opened, and makes the action that stores it. */
async function renew(getState: TaskTools['getState']) {
  const { accessToken, refreshToken, login, type } = sessionOf(getState());
  if (type) {
    if (!refreshToken) throw new SessionLost('refreshToken is null');
    const payload = await oauth.refreshAccessToken({ refreshToken, provider: type });
    return { type: 'auth/oauthStatusUpdated', payload };
  }
  if (!login) throw new SessionLost('login is null');
  const status = await RestApi.person.statusAuthByToken(accessToken ?? '', login);
  if (!status?.isConnected) throw new SessionLost('user is not connected');
  // The session stands, and so do its unsent writes: the next check asks again.
  if (!status.auth_token) throw new Error('no token');
  return { type: 'auth/authStatusUpdated', payload: status };
}

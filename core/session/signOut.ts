import type { StoreTools } from '../api/requestActions';
import { utilLog } from '../device/logging';
import { atMost } from './atMost';
import type { AuthState } from './auth';
import { messagingActions } from './messaging';
import { oauth } from './oauth';
import { RestApi } from './restApi';
import { closeAll } from './sessionClosers';
import { sessionEnded } from './sessionEpoch';
import { sessionOf } from './sessionTask';

const log = utilLog('session');

/** How long a sign-out waits for the platform. In a tunnel nobody should have to stay signed in. */
const PATIENCE_MS = 10_000;

const running = new WeakMap<StoreTools['getState'], Promise<void>>();

/** Signs the user out once, however many ask for it meanwhile. */
export async function signOut(tools: StoreTools) {
  const current = running.get(tools.getState);
  if (current) return current;
  const signingOut = endSession(tools).finally(() => running.delete(tools.getState));
  running.set(tools.getState, signingOut);
  return signingOut;
}

export function isSigningOut({ getState }: Pick<StoreTools, 'getState'>): boolean {
  return running.has(getState);
}

/** Settles once no sign-out is running. */
export async function signOutEnded({ getState }: StoreTools) {
  await running.get(getState);
}

async function endSession({ dispatch, getState }: StoreTools) {
  const { accessToken, type } = sessionOf(getState());
  const tellPlatform = async () => {
    await dispatch(messagingActions.deviceUnregisteredAsync());
    if (accessToken) await endAtPlatform(accessToken, type);
  };
  await atMost(PATIENCE_MS, tellPlatform());
  if (isSessionOpen(getState())) sessionEnded();
  dispatch({ type: 'appli/dataReset' });
  forgetUser(dispatch);
}

/** A phone without network is signed out all the same. */
async function endAtPlatform(accessToken: string, type: AuthState['type']) {
  try {
    if (type) await oauth.revokeAccessToken(type, accessToken);
    else await RestApi.person.logoff(accessToken);
  } catch (failure) {
    log.error('Error during logout', failure);
  }
}

export function isSessionOpen(state: unknown): boolean {
  const { isConnected, accessToken } = sessionOf(state);
  return isConnected || Boolean(accessToken);
}

/** Empties the tables, the outbox and all beside them, so that nothing shows or goes out in another user's name. */
export function forgetUser(dispatch: StoreTools['dispatch']) {
  dispatch({ type: 'LOGOUT_SUCCESS' });
  dispatch({ type: 'RESET_STATE' });
  closeAll();
}

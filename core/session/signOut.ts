import { utilLog } from '../device/logging';
import type { AuthState } from './auth';
import { messagingActions } from './messaging';
import { oauth } from './oauth';
import { RestApi } from './restApi';
import { closeAll } from './sessionClosers';
import { sessionEnded } from './sessionEpoch';
import { sessionOf, type TaskTools } from './sessionTask';

const log = utilLog('session');

/** How long a sign-out waits for the platform. In a tunnel nobody should have to stay signed in. */
const PATIENCE_MS = 10_000;

const running = new WeakMap<TaskTools['getState'], Promise<void>>();

/** Signs the user out once, however many ask for it meanwhile. */
export async function signOut(tools: TaskTools) {
  const current = running.get(tools.getState);
  if (current) return current;
  const signingOut = endSession(tools).finally(() => running.delete(tools.getState));
  running.set(tools.getState, signingOut);
  return signingOut;
}

export function isSigningOut({ getState }: Pick<TaskTools, 'getState'>): boolean {
  return running.has(getState);
}

/** Settles once no sign-out is running. */
export async function signOutEnded({ getState }: TaskTools) {
  await running.get(getState);
}

async function endSession({ dispatch, getState }: TaskTools) {
  const { accessToken, type } = sessionOf(getState());
  const tellPlatform = async () => {
    await dispatch(messagingActions.deviceUnregisteredAsync());
    if (accessToken) await endAtPlatform(accessToken, type);
  };
  await atMost(PATIENCE_MS, tellPlatform());
  if (isSessionOpen(getState())) sessionEnded();
  dispatch({ type: 'appli/dataReset' });
  forgetUser(dispatch);
  closeAll();
}

async function atMost(milliseconds: number, work: Promise<void>) {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const patience = new Promise<void>((resolve) => {
    timer = setTimeout(resolve, milliseconds);
  });
  await Promise.race([work, patience]);
  clearTimeout(timer);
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

/** Empties the tables and the outbox, so that nothing shows or goes out in another user's name. */
export function forgetUser(dispatch: TaskTools['dispatch']) {
  dispatch({ type: 'LOGOUT_SUCCESS' });
  dispatch({ type: 'RESET_STATE' });
}

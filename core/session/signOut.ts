import { createAsyncThunk } from '@reduxjs/toolkit';
import { type StoredError, toStoredError } from '../api/errors';
import type { StoreTools } from '../api/requestActions';
import { utilLog } from '../device/logging';
import { dismissNotifications } from '../device/notifications/shown';
import { clearWebData } from '../device/webData';
import { atMost } from './atMost';
import type { AuthState } from './auth';
import type { MessagingState } from './messaging';
import { oauth } from './oauth';
import { RestApi } from './restApi';
import { closeAll } from './sessionClosers';
import { sessionEnded } from './sessionEpoch';
import { isSessionOpen, sessionOf } from './sessionRecord';

const log = utilLog('session');

/** How long signing in or out waits for what can be made up for. */
export const PATIENCE_MS = 10_000;

type Failing = { serializedErrorType: StoredError };
type Device = Pick<MessagingState, 'fcmToken' | 'error'> & Pick<AuthState, 'accessToken'>;

export const deviceUnregisteredAsync = createAsyncThunk<void, Device, Failing>(
  'messaging/deviceUnregisteredAsync',
  async ({ fcmToken, accessToken }) => {
    if (fcmToken && accessToken) await RestApi.misc.unregisterDevice({ fcmToken, accessToken });
  },
  { serializeError: toStoredError },
);

/** Ends with true when the platform has ended a session that was open. */
export const loggedOutAsync = createAsyncThunk<boolean, { byPlatform: true } | undefined, Failing>(
  'auth/loggedOutAsync',
  async (cause, tools) => {
    const isUnasked = Boolean(cause) && isSessionOpen(tools.getState());
    signOut(tools);
    return isUnasked;
  },
  { serializeError: toStoredError },
);

const farewells = new WeakMap<StoreTools['getState'], Promise<void>>();

/** Settles once the platform has heard of the last sign-out, or has had the time to. */
export async function signOutEnded({ getState }: Pick<StoreTools, 'getState'>) {
  await farewells.get(getState);
}

/**
 * The phone forgets the user first: it may be switched off before the platform has answered, and in
 * a tunnel nobody should have to stay signed in.
 */
function signOut({ dispatch, getState }: StoreTools) {
  const { accessToken, type } = sessionOf(getState());
  const { messaging } = getState() as { messaging: MessagingState };
  const wasOpen = isSessionOpen(getState());
  if (wasOpen) {
    sessionEnded();
    dismissNotifications();
    clearWebData();
  }
  dispatch({ type: 'appli/dataReset' });
  forgetUser(dispatch);
  if (!wasOpen) return;
  const tellPlatform = async () => {
    await dispatch(deviceUnregisteredAsync({ ...messaging, accessToken }));
    if (accessToken) await endAtPlatform(accessToken, type);
  };
  farewells.set(getState, atMost(PATIENCE_MS, tellPlatform()));
}

async function endAtPlatform(accessToken: string, type: AuthState['type']) {
  try {
    if (type) await oauth.revokeAccessToken(type, accessToken);
    else await RestApi.person.logoff(accessToken);
  } catch (failure) {
    log.error('Error during logout', failure);
  }
}

/** Empties the tables, the outbox and all beside them, so that nothing shows or goes out in another user's name. */
export function forgetUser(dispatch: StoreTools['dispatch']) {
  dispatch({ type: 'LOGOUT_SUCCESS' });
  dispatch({ type: 'RESET_STATE' });
  closeAll();
}

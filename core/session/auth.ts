import type { UnknownAction } from '@reduxjs/toolkit';
import type { StoredError } from '../api/errors';
import { createAppSlice } from '../tables/createAppSlice';
import { connectionCheckedAsync } from './connectionCheck';
import type { Provider } from './oauth';
import { sessionActions } from './sessionActions';
import {
  renewPassword,
  signInWithCode,
  signInWithLdap,
  signInWithPassword,
  signInWithProvider,
  signUp,
} from './signIn';
import { loggedOutAsync } from './signOut';

/** The session: who is signed in, how, and until when. The two tokens live in the credential store. */
export type AuthState = {
  accessToken: string | null;
  /** Held by a session of an outside identity provider only. */
  refreshToken: string | null;
  /** When the access token expires, in seconds since the epoch: null when unknown, 0 once refused. */
  expirationTimestamp: number | null;
  isConnected: boolean;
  /** A renewal of the token is running. */
  isCheckingConnection: boolean;
  /** When the last one ended, with a token or without. */
  lastRenewal?: number;
  /** The user is being signed in or out. */
  isLoading: boolean;
  login: string | null;
  /** Marks a sign-in through an organization's directory, with the two fields below. */
  provider: string | null;
  providerLogin: string | null;
  providerExtra: string | null;
  /** The outside identity provider of the session. */
  type: Provider | null;
  error?: StoredError;
  /** The last session was ended by the platform, and the sign-in page says so. */
  wasEnded?: true;
};

export const LOGIN_LDAP = 6;

const initialState: AuthState = {
  accessToken: null,
  refreshToken: null,
  expirationTimestamp: null,
  isConnected: false,
  isCheckingConnection: false,
  isLoading: false,
  login: null,
  provider: null,
  providerLogin: null,
  providerExtra: null,
  type: null,
};

/** A new session's record holds nothing of another way of signing in. */
function newSession({ isLoading }: AuthState, session: Partial<AuthState>): AuthState {
  return { ...initialState, isLoading, isConnected: true, ...session };
}

/** A sign-in, which begins with this, is still running; and a stray request signs out once more. */
function sessionForgotten({ isLoading, wasEnded }: AuthState): AuthState {
  return { ...initialState, isLoading, ...(wasEnded && { wasEnded }) };
}

type Ended = { error: unknown; meta: { aborted: boolean } };

function errorStored(state: AuthState, { error, meta }: Ended) {
  if (!meta.aborted) state.error = error as StoredError;
}

function errorCleared(state: AuthState) {
  delete state.error;
}

function loadingStarted(state: AuthState) {
  state.isLoading = true;
}

function loadingEnded(state: AuthState) {
  state.isLoading = false;
}

function signInStarted(state: AuthState) {
  loadingStarted(state);
  delete state.wasEnded;
}

function renewalEnded(state: AuthState) {
  state.isCheckingConnection = false;
  state.lastRenewal = Date.now();
}

/** A new token that has expired already was read on a clock that is hours ahead: its end is unknown. */
function endOfNewToken({ expirationTimestamp }: Pick<AuthState, 'expirationTimestamp'>) {
  return Date.now() / 1000 < (expirationTimestamp ?? 0) ? expirationTimestamp : null;
}

const signInPhases = { pending: signInStarted, rejected: errorStored, settled: loadingEnded };

const slice = createAppSlice({
  name: 'auth',
  initialState,
  reducers: (create) => ({
    loggedInAsync: create.asyncThunk(signInWithPassword, signInPhases),
    loggedInLdapAsync: create.asyncThunk(signInWithLdap, signInPhases),
    signedUpAsync: create.asyncThunk(signUp, signInPhases),
    otpAuthenticatedAsync: create.asyncThunk(signInWithCode, signInPhases),
    oauthAuthorizedAsync: create.asyncThunk(signInWithProvider, signInPhases),
    passwordUpdatedAsync: create.asyncThunk(renewPassword, signInPhases),
  }),
  extraReducers: (builder) =>
    builder
      .addCase(connectionCheckedAsync.rejected, errorStored)
      .addCase(loggedOutAsync.pending, loadingStarted)
      .addCase(loggedOutAsync.rejected, loadingEnded)
      .addCase(loggedOutAsync.fulfilled, (state, { payload: isUnasked }) => {
        loadingEnded(state);
        if (isUnasked) state.wasEnded = true;
      })
      .addCase(sessionActions.errorCleared, errorCleared)
      .addCase(sessionActions.loginSucceed, (state, { payload }) =>
        newSession(state, {
          login: payload.login,
          accessToken: payload.auth_token ?? null,
          expirationTimestamp: endOfNewToken(payload),
        }),
      )
      .addCase(sessionActions.loginLdapSucceed, (state, { payload }) =>
        newSession(state, {
          login: payload.login ?? null,
          accessToken: payload.auth_token ?? null,
          expirationTimestamp: endOfNewToken(payload),
          provider: String(LOGIN_LDAP),
          providerLogin: payload.providerLogin,
          providerExtra: payload.providerExtra,
        }),
      )
      .addCase(sessionActions.oauthAuthorized, (state, { payload }) =>
        newSession(state, {
          accessToken: payload.authResult.accessToken,
          refreshToken: payload.authResult.refreshToken ?? null,
          expirationTimestamp: endOfNewToken(payload.authResult),
          type: payload.type,
        }),
      )
      .addCase(sessionActions.tokenRefused, (state, { payload }) => {
        // Another one may have taken its place meanwhile.
        if (state.accessToken === payload) state.expirationTimestamp = 0;
      })
      .addCase(sessionActions.connected, (state) => {
        state.isConnected = true;
      })
      .addCase(sessionActions.checkConnectionStarted, (state) => {
        state.isCheckingConnection = true;
      })
      .addCase(sessionActions.checkConnectionEnded, renewalEnded)
      .addCase(sessionActions.authStatusUpdated, (state, { payload }) => {
        renewalEnded(state);
        state.isConnected = payload.isConnected;
        state.accessToken = payload.auth_token;
        state.expirationTimestamp = endOfNewToken(payload);
      })
      .addCase(sessionActions.oauthStatusUpdated, (state, { payload }) => {
        renewalEnded(state);
        state.accessToken = payload.accessToken;
        state.refreshToken = payload.refreshToken;
        state.expirationTimestamp = endOfNewToken(payload);
      })
      .addCase('appli/dataReset', sessionForgotten)
      .addCase('LOGOUT_SUCCESS', sessionForgotten)
      .addCase('CLEAR_ERROR', errorCleared)
      .addCase('API_NO_CONNECTION', loadingEnded)
      .addCase('persist/REHYDRATE', (state) => {
        state.isLoading = false;
        state.isCheckingConnection = false;
      })
      .addCase('account/getMe/fulfilled', (state, action: UnknownAction) => {
        const { login } = (action.payload ?? {}) as { login?: string };
        // Without its login a session can't be renewed.
        if (login) state.login = login;
      }),
});

export const auth = slice.reducer;
export const authActions = {
  ...sessionActions,
  ...slice.actions,
  connectionCheckedAsync,
  loggedOutAsync,
};

type State = { auth: AuthState };

export const getAuthData = ({ auth }: State) => auth;
export const selectAccessToken = ({ auth }: State) => auth.accessToken;
export const getAccessToken = selectAccessToken;
export const selectLogin = ({ auth }: State) => auth.login;
export const selectIsConnected = ({ auth }: State) => auth.isConnected;
export const selectIsLoading = ({ auth }: State) => auth.isLoading;
export const selectError = ({ auth }: State) => auth.error;

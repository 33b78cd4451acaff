import type { PayloadAction, UnknownAction } from '@reduxjs/toolkit';
import type { StoredError } from '../api/errors';
import { createAppSlice } from '../tables/createAppSlice';
import { checkConnection } from './connectionCheck';
import type { AuthorizeResult, Provider } from './oauth';
import type { AuthStatus, LoginResult } from './restApi';
import type { TaskTools } from './sessionTask';
import {
  renewPassword,
  signInWithCode,
  signInWithLdap,
  signInWithPassword,
  signInWithProvider,
  signUp,
} from './signIn';
import { signOut } from './signOut';

/** The session: who is signed in, how, and until when. The two tokens live in the credential store. */
export type AuthState = {
  accessToken: string | null;
  /** Held by a session of an outside identity provider only. */
  refreshToken: string | null;
  /** When the access token expires, in seconds since the epoch. */
  expirationTimestamp: number | null;
  isConnected: boolean;
  /** A renewal of the token is running. */
  isCheckingConnection: boolean;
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

const signInPhases = { pending: loadingStarted, rejected: errorStored, settled: loadingEnded };

const slice = createAppSlice({
  name: 'auth',
  initialState,
  reducers: (create) => ({
    errorCleared: create.reducer(errorCleared),
    loginSucceed: create.reducer((state, { payload }: PayloadAction<LoginResult>) =>
      newSession(state, {
        login: payload.login,
        accessToken: payload.auth_token ?? null,
        expirationTimestamp: payload.expirationTimestamp ?? null,
      }),
    ),
    loginLdapSucceed: create.reducer(
      (
        state,
        { payload }: PayloadAction<LoginResult & { providerLogin: string; providerExtra: string }>,
      ) =>
        newSession(state, {
          login: payload.login ?? null,
          accessToken: payload.auth_token ?? null,
          expirationTimestamp: payload.expirationTimestamp ?? null,
          provider: String(LOGIN_LDAP),
          providerLogin: payload.providerLogin,
          providerExtra: payload.providerExtra,
        }),
    ),
    oauthAuthorized: create.reducer(
      (state, { payload }: PayloadAction<{ authResult: AuthorizeResult; type: Provider }>) =>
        newSession(state, {
          accessToken: payload.authResult.accessToken,
          refreshToken: payload.authResult.refreshToken ?? null,
          expirationTimestamp: payload.authResult.expirationTimestamp,
          type: payload.type,
        }),
    ),
    connected: create.reducer((state) => {
      state.isConnected = true;
    }),
    checkConnectionStarted: create.reducer((state) => {
      state.isCheckingConnection = true;
    }),
    checkConnectionEnded: create.reducer((state) => {
      state.isCheckingConnection = false;
    }),
    authStatusUpdated: create.reducer((state, { payload }: PayloadAction<AuthStatus>) => {
      state.isCheckingConnection = false;
      state.isConnected = payload.isConnected;
      state.accessToken = payload.auth_token;
      state.expirationTimestamp = payload.expirationTimestamp;
    }),
    oauthStatusUpdated: create.reducer(
      (
        state,
        {
          payload,
        }: PayloadAction<Pick<AuthState, 'accessToken' | 'refreshToken' | 'expirationTimestamp'>>,
      ) => {
        state.isCheckingConnection = false;
        state.accessToken = payload.accessToken;
        state.refreshToken = payload.refreshToken;
        state.expirationTimestamp = payload.expirationTimestamp;
      },
    ),
    loggedInAsync: create.asyncThunk(signInWithPassword, signInPhases),
    loggedInLdapAsync: create.asyncThunk(signInWithLdap, signInPhases),
    signedUpAsync: create.asyncThunk(signUp, signInPhases),
    otpAuthenticatedAsync: create.asyncThunk(signInWithCode, signInPhases),
    oauthAuthorizedAsync: create.asyncThunk(signInWithProvider, signInPhases),
    passwordUpdatedAsync: create.asyncThunk(renewPassword, signInPhases),
    connectionCheckedAsync: create.asyncThunk(
      (caller: { beforeThunk?: string } | undefined, tools): Promise<void> =>
        checkConnection(caller?.beforeThunk ?? '', tools, () => tools.dispatch(loggedOutAsync())),
      { rejected: errorStored },
    ),
    loggedOutAsync: create.asyncThunk((_: undefined, tools: TaskTools) => signOut(tools), {
      pending: loadingStarted,
      settled: loadingEnded,
    }),
  }),
  extraReducers: (builder) =>
    builder
      .addCase('appli/dataReset', () => initialState)
      .addCase('LOGOUT_SUCCESS', () => initialState)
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
export const authActions = slice.actions;
export const { connectionCheckedAsync, loggedOutAsync } = slice.actions;

type State = { auth: AuthState };

export const getAuthData = ({ auth }: State) => auth;
export const selectAccessToken = ({ auth }: State) => auth.accessToken;
export const getAccessToken = selectAccessToken;
export const selectLogin = ({ auth }: State) => auth.login;
export const selectIsConnected = ({ auth }: State) => auth.isConnected;
export const selectIsLoading = ({ auth }: State) => auth.isLoading;
export const selectError = ({ auth }: State) => auth.error;

/** Whether the session has what its way of signing in needs to be renewed. */
export function hasValidConnectionInfos({ auth }: State): boolean {
  const { accessToken, refreshToken, login, type } = auth;
  return Boolean(accessToken && (type ? refreshToken : login));
}

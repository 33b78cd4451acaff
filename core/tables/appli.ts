/*
 * Holds the state of the app as a whole: its last error, whether the store is restored, a running
 * refresh and the link that opened it. The slice answers its own actions, whose types begin with
 * `appli/`, and plain types without that prefix, and both kinds share the same small case
 * functions. A restored store or an ended sign-out sets `isLoaded`, and `dataReset` takes it back
 * with all the rest.
 */
import type { PayloadAction, UnknownAction } from '@reduxjs/toolkit';
import { type StoredError, toStoredError } from '../api/errors';
import { createAppSlice } from './createAppSlice';

export type AppliState = {
  /** The last failure that concerns the app as a whole. */
  error: StoredError | null;
  /** The store is restored: screens may be shown. */
  isLoaded: boolean;
  isRefresh: boolean;
  /** The address that opened the app, until a screen has followed it. */
  deeplink: string | null;
  /** When the screens couldn't be drawn, in milliseconds: the tables are still those of then. */
  fellAt?: number;
};

const initialState: AppliState = { error: null, isLoaded: false, isRefresh: false, deeplink: null };

function errorCleared(state: AppliState) {
  state.error = null;
}

function loaded(state: AppliState) {
  state.isLoaded = true;
}

function refreshStarted(state: AppliState) {
  state.isRefresh = true;
}

function refreshStopped(state: AppliState) {
  state.isRefresh = false;
}

function deeplinkUnregistered(state: AppliState) {
  state.deeplink = null;
}

/**
 * The text is made into an Error so that it goes through the same conversion as the failures of
 * the API.
 */
const fails = (message: string) => (state: AppliState) => {
  state.error = toStoredError(new Error(message));
};

const slice = createAppSlice({
  name: 'appli',
  initialState,
  reducers: {
    errorCleared,
    // This sets `isLoaded` to false, so the end of the sign-out must come after it; a rejected one
    // counts too, or the flag would stay false.
    dataReset: () => initialState,
    deeplinkRegistered: (state, { payload }: PayloadAction<{ url: string }>) => {
      state.deeplink = payload.url;
    },
    deeplinkUnregistered,
    screensFell: (state) => {
      state.fellAt = Date.now();
    },
    CLEAR_ERROR: errorCleared,
    REFRESH_START: refreshStarted,
    REFRESH_STOP: refreshStopped,
  },
  extraReducers: (builder) =>
    builder
      .addCase('persist/REHYDRATE', (state) => {
        loaded(state);
        refreshStopped(state);
      })
      .addCase('auth/loggedOutAsync/fulfilled', loaded)
      .addCase('auth/loggedOutAsync/rejected', loaded)
      .addCase('CLEAR_ERROR', errorCleared)
      .addCase('LOGOUT_SUCCESS', errorCleared)
      .addCase('API_NO_CONNECTION', fails('no-connexion'))
      .addCase('MQTT_ERROR', fails('mqtt-disconnected'))
      .addCase('API_ERROR', (state, { payload }: UnknownAction) => {
        // `{ code: 12, message: 'refused' }` has no `error` field, so the whole payload is
        // converted; `{ error: 'User is not connected' }` hands over just that text. The `{}` lets
        // a null or absent payload be destructured.
        const { error = payload } = (payload ?? {}) as { error?: unknown };
        state.error = toStoredError(error);
      })
      .addCase('DEEPLINK_REGISTRATION', (state, { url }: UnknownAction) => {
        // The plain action carries its link at the top level, not in a payload as
        // `deeplinkRegistered` does.
        state.deeplink = url as string;
      })
      .addCase('DEEPLINK_DELETION', deeplinkUnregistered)
      .addCase('REFRESH_START', refreshStarted)
      .addCase('REFRESH_STOP', refreshStopped),
});

export const appli = slice.reducer;
export const appActions = slice.actions;

/**
 * Reaches the plain `CLEAR_ERROR` case; the slice's own action of that name has the type
 * `appli/CLEAR_ERROR`.
 */
export const miscActions = { clearError: () => ({ type: 'CLEAR_ERROR' as const }) };

type State = { appli: AppliState };

export const getAppData = ({ appli }: State) => appli;
export const isStoreHydrated = ({ appli }: State) => appli.isLoaded;
export const selectError = ({ appli }: State) => appli.error;
export const selectDeeplink = ({ appli }: State) => appli.deeplink;

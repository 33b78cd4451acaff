/*
 * Keeps the push token under which this phone was registered, and a mark that the token may still
 * receive messages of a user who has signed out. A registration takes the state from idle to
 * pending and back, and just the request that made it pending may end it. Signing out raises the
 * mark when it starts and lowers it when the platform has answered, so the mark has to outlive the
 * data reset.
 */
import type { GetThunkAPI, PayloadAction } from '@reduxjs/toolkit';
import type { StoredError } from '../api/errors';
import { createAppSlice } from '../tables/createAppSlice';
import { RestApi } from './restApi';
import { withinSession } from './sessionTask';
import { deviceUnregisteredAsync } from './signOut';

export type MessagingState = {
  loading: 'idle' | 'pending';
  fcmToken: string | null;
  /** Messages for who has signed out may still come to this phone's token. */
  isTokenStale?: true;
  /** The request whose outcome counts; others that run beside it change nothing. */
  currentRequestId?: string;
  error?: StoredError;
};

const initialState: MessagingState = { loading: 'idle', fcmToken: null };

type Device = { fcmToken?: string | null } | undefined;
type Phase = { meta: { requestId: string } };

function started(state: MessagingState, { meta }: Phase) {
  // A registration begun while another is pending still runs, but its id isn't noted, so `ended`
  // will refuse its outcome.
  if (state.loading !== 'idle') return;
  state.loading = 'pending';
  state.currentRequestId = meta.requestId;
  delete state.error;
}

/**
 * Returns whether the outcome counts; the callers write a token or an error only on true. It also
 * refuses a request that was pending when the state was rehydrated.
 */
function ended(state: MessagingState, { meta }: Phase) {
  if (state.loading !== 'pending' || state.currentRequestId !== meta.requestId) return false;
  state.loading = 'idle';
  delete state.currentRequestId;
  return true;
}

function tokenFreed(state: MessagingState) {
  delete state.isTokenStale;
}

const slice = createAppSlice({
  name: 'messaging',
  initialState,
  reducers: (create) => ({
    fcmTokenSet: create.reducer((state, { payload }: PayloadAction<string>) => {
      state.fcmToken = payload;
    }),
    deviceRegisteredAsync: create.asyncThunk(
      withinSession(async (device: Device, accessToken, { getState }: GetThunkAPI<object>) => {
        // A token given by the caller wins over the stored one; with neither, or with no access
        // token, nothing is sent.
        const fcmToken = device?.fcmToken || selectFcmToken(getState() as State);
        if (fcmToken && accessToken) await RestApi.misc.registerDevice({ fcmToken, accessToken });
      }),
      {
        pending: started,
        fulfilled: (state, action) => {
          const fcmToken = action.meta.arg?.fcmToken;
          // `ended` has to run first, as it also returns the state to idle when no token was
          // passed in.
          if (ended(state, action) && fcmToken) state.fcmToken = fcmToken;
        },
        rejected: (state, action) => {
          if (ended(state, action)) state.error = action.error as StoredError;
        },
      },
    ),
    /** The phone has another token now, or is about to get one. */
    tokenGivenUp: create.reducer(tokenFreed),
  }),
  extraReducers: (builder) =>
    builder
      .addCase('appli/dataReset', ({ isTokenStale }) => ({
        ...initialState,
        ...(isTokenStale && { isTokenStale }),
      }))
      .addCase(deviceUnregisteredAsync.pending, (state, { meta: { arg } }) => {
        // A registration whose answer was lost may have arrived.
        if (arg.fcmToken || arg.error) state.isTokenStale = true;
      })
      .addCase(deviceUnregisteredAsync.fulfilled, (state, { meta }) => {
        // With either token missing, a fulfilled sign-out doesn't show that the device was
        // unregistered, so the mark stays.
        if (meta.arg.fcmToken && meta.arg.accessToken) tokenFreed(state);
      })
      .addCase('persist/REHYDRATE', (state) => {
        // A restored 'pending' has no request left to end it, and `started` would ignore later
        // registrations.
        state.loading = 'idle';
        delete state.currentRequestId;
      }),
});

export const messaging = slice.reducer;
export const messagingActions = { ...slice.actions, deviceUnregisteredAsync };

type State = { messaging: MessagingState };

export const selectFcmToken = ({ messaging }: State) => messaging.fcmToken;
export const selectIsTokenStale = ({ messaging }: State) => messaging.isTokenStale === true;

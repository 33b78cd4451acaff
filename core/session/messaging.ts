import type { PayloadAction } from '@reduxjs/toolkit';
import type { StoredError } from '../api/errors';
import type { StoreTools } from '../api/requestActions';
import { createAppSlice } from '../tables/createAppSlice';
import { RestApi } from './restApi';
import { sessionOf } from './sessionTask';

export type MessagingState = {
  loading: 'idle' | 'pending';
  fcmToken: string | null;
  /** The request whose outcome counts; others that run beside it change nothing. */
  currentRequestId?: string;
  error?: StoredError;
};

const initialState: MessagingState = { loading: 'idle', fcmToken: null };

type Device = { fcmToken?: string | null } | undefined;
type Phase = { meta: { requestId: string } };

function started(state: MessagingState, { meta }: Phase) {
  if (state.loading !== 'idle') return;
  state.loading = 'pending';
  state.currentRequestId = meta.requestId;
  delete state.error;
}

function ended(state: MessagingState, { meta }: Phase) {
  if (state.loading !== 'pending' || state.currentRequestId !== meta.requestId) return false;
  state.loading = 'idle';
  delete state.currentRequestId;
  return true;
}

async function sendDevice(
  send: typeof RestApi.misc.registerDevice,
  { getState }: StoreTools,
  givenToken?: string | null,
) {
  const fcmToken = givenToken || selectFcmToken(getState() as { messaging: MessagingState });
  const { accessToken } = sessionOf(getState());
  if (fcmToken && accessToken) await send({ fcmToken, accessToken });
}

const slice = createAppSlice({
  name: 'messaging',
  initialState,
  reducers: (create) => ({
    fcmTokenSet: create.reducer((state, { payload }: PayloadAction<string>) => {
      state.fcmToken = payload;
    }),
    deviceRegisteredAsync: create.asyncThunk(
      (device: Device, tools) => sendDevice(RestApi.misc.registerDevice, tools, device?.fcmToken),
      {
        pending: started,
        fulfilled: (state, action) => {
          const fcmToken = action.meta.arg?.fcmToken;
          if (ended(state, action) && fcmToken) state.fcmToken = fcmToken;
        },
        rejected: (state, action) => {
          if (ended(state, action)) state.error = action.error as StoredError;
        },
      },
    ),
    deviceUnregisteredAsync: create.asyncThunk(
      (_: undefined, tools) => sendDevice(RestApi.misc.unregisterDevice, tools),
      {
        pending: started,
        fulfilled: (state, action) => {
          if (ended(state, action)) state.fcmToken = null;
        },
        rejected: (state, action) => {
          if (!ended(state, action)) return;
          state.fcmToken = null;
          state.error = action.error as StoredError;
        },
      },
    ),
  }),
  extraReducers: (builder) =>
    builder
      .addCase('appli/dataReset', () => initialState)
      .addCase('persist/REHYDRATE', (state) => {
        state.loading = 'idle';
        delete state.currentRequestId;
      }),
});

export const messaging = slice.reducer;
export const messagingActions = slice.actions;

export function selectFcmToken(state: { messaging: MessagingState }) {
  return state.messaging.fcmToken;
}

import type { GetThunkAPI } from '@reduxjs/toolkit';
import { NetworkError } from '../api/errors';
import { createAppSlice } from '../tables/createAppSlice';
import { isSessionStart } from '../tables/sessionStart';
import type { AuthState } from './auth';
import { type PurgatoryCase, RestApi } from './restApi';
import { withinSession } from './sessionTask';

/** Whether the gate organization has admitted the signed-in user. */
export type PurgatoryStatus = {
  isFetching: boolean;
  /** False: held in the admission area. Null: not known. */
  canPass: boolean | null;
  cases: PurgatoryCase[];
  error: boolean;
};

export type PurgatoryState = { status: PurgatoryStatus };

const initialState: PurgatoryState = {
  status: { isFetching: false, canPass: null, cases: [], error: false },
};

function fetchingEnded({ status }: PurgatoryState) {
  status.isFetching = false;
}

/** When the answer gets lost, it is asked for once more at once. */
async function askAdmission(accessToken: string) {
  const ask = () => RestApi.purgatory.canPassRootPurgatory(accessToken);
  return ask().catch((failure) => {
    if (failure instanceof NetworkError) return ask();
    throw failure;
  });
}

const slice = createAppSlice({
  name: 'purgatory',
  initialState,
  reducers: (create) => ({
    rootPurgatoryPassCheckedAsync: create.asyncThunk(
      withinSession(async (_: undefined, accessToken, { rejectWithValue }: GetThunkAPI<object>) => {
        if (!accessToken) return rejectWithValue({ error: 'No access token' });
        return askAdmission(accessToken);
      }),
      {
        pending: ({ status }) => {
          status.isFetching = true;
        },
        fulfilled: ({ status }, { payload }) => {
          status.canPass = payload?.response === true;
          status.cases = payload?.cases ?? [];
        },
        rejected: ({ status }, { error, meta }) => {
          if (meta.aborted) return;
          status.error = true;
          // A tunnel is no answer: the user stays where the last one put them.
          if (error.name === 'NetworkError') return;
          status.canPass = null;
          status.cases = [];
        },
        settled: fetchingEnded,
      },
    ),
  }),
  extraReducers: (builder) =>
    builder
      .addCase('appli/dataReset', () => initialState)
      .addCase('persist/REHYDRATE', fetchingEnded)
      .addMatcher(isSessionStart, () => initialState),
});

export const purgatory = slice.reducer;
export const purgatoryActions = slice.actions;

type State = { purgatory: PurgatoryState };

export const getPurgatoryStatus = ({ purgatory }: State) => purgatory.status;
export const selectCanPassPurgatory = (state: State) => getPurgatoryStatus(state).canPass;
export const selectIsFetchingPurgatory = (state: State) =>
  getPurgatoryStatus(state).isFetching ?? false;

/** Somebody is signed in, and nobody has said or is about to say where to let them in. */
export const selectIsAdmissionDue = ({ auth, purgatory }: State & { auth: AuthState }) =>
  auth.isConnected &&
  !auth.isLoading &&
  purgatory.status.canPass === null &&
  !purgatory.status.isFetching;

const NO_CASES: PurgatoryCase[] = [];
export const selectCasesPurgatory = (state: State) => getPurgatoryStatus(state).cases ?? NO_CASES;

import { createSlice } from '@reduxjs/toolkit';
import { isSessionStart } from '../sessionStart';

export type ParticipantsState = {
  ids: string[];
  entities: Record<string, unknown>;
  isFetching: boolean;
  error: null;
};

export const initialState: ParticipantsState = {
  ids: [],
  entities: {},
  isFetching: false,
  error: null,
};

const slice = createSlice({
  name: 'participants',
  initialState,
  reducers: {},
  extraReducers: (builder) =>
    builder
      .addCase('appli/dataReset', () => initialState)
      .addCase('persist/REHYDRATE', (state) => {
        state.isFetching = initialState.isFetching;
      })
      .addMatcher(isSessionStart, () => initialState),
});

export const participants = slice.reducer;
export const participantsActions = slice.actions;

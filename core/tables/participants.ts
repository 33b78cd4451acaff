import { createSlice } from '@reduxjs/toolkit';
import { startsWithSession } from './chatSection';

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
  extraReducers: startsWithSession(initialState),
});

export const participants = slice.reducer;
export const participantsActions = slice.actions;

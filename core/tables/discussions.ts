import { createSlice } from '@reduxjs/toolkit';
import { startsWithSession } from './chatSection';

export type DiscussionsState = {
  ids: string[];
  entities: Record<string, unknown>;
  /** True until the first listing has arrived. */
  isFetching: boolean;
  error: null;
};

export const initialState: DiscussionsState = {
  ids: [],
  entities: {},
  isFetching: true,
  error: null,
};

const slice = createSlice({
  name: 'discussions',
  initialState,
  reducers: {},
  extraReducers: startsWithSession(initialState),
});

export const discussions = slice.reducer;
export const discussionsActions = slice.actions;

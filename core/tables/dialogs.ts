import { createSlice } from '@reduxjs/toolkit';
import { startsWithSession } from './chatSection';

export type DialogsState = {
  ids: string[];
  entities: Record<string, unknown>;
  /** The last archive page that was asked for. */
  result: {
    complete: boolean;
    ready: boolean;
    discussionId?: string;
    firstId?: string;
    lastId?: string;
  };
  isFetching: boolean;
  error: null;
};

export const initialState: DialogsState = {
  ids: [],
  entities: {},
  result: { complete: false, ready: false },
  isFetching: false,
  error: null,
};

const slice = createSlice({
  name: 'dialogs',
  initialState,
  reducers: {},
  extraReducers: startsWithSession(initialState),
});

export const dialogs = slice.reducer;
export const dialogsActions = slice.actions;

import { asyncThunkCreator, buildCreateSlice, createAsyncThunk } from '@reduxjs/toolkit';
import { toStoredError } from '../api/errors';

/** The kit's own way to keep a failure loses the platform's code and data; ours keeps them. */
const createAppThunk = (...[type, task, options]: Parameters<typeof createAsyncThunk>) =>
  createAsyncThunk(type, task, { serializeError: toStoredError, ...options } as typeof options);

const appThunkCreator = Object.fromEntries(
  Object.getOwnPropertySymbols(asyncThunkCreator).map((key) => [key, createAppThunk]),
) as unknown as typeof asyncThunkCreator;

/**
 * Builds a state section. Its entries may be asynchronous:
 * `reducers: (create) => ({ loadedAsync: create.asyncThunk(task, { pending, fulfilled, rejected, settled }) })`.
 */
export const createAppSlice = buildCreateSlice({ creators: { asyncThunk: appThunkCreator } });

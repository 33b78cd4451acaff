/*
 * Runs a slice with one asynchronous entry through a real store. The entry can return, refuse or
 * throw, and its handlers write each phase into the state, where the tests read the order and the
 * stored error.
 */
import { configureStore } from '@reduxjs/toolkit';
import { DomainError } from '../api/errors';
import { createAppSlice } from './createAppSlice';

type Sample = { phases: string[]; error: unknown };

const slice = createAppSlice({
  name: 'sample',
  initialState: { phases: [], error: null } as Sample,
  reducers: (create) => ({
    loadedAsync: create.asyncThunk(
      async (wanted: 'value' | 'refusal' | 'exception', { rejectWithValue }) => {
        if (wanted === 'exception') {
          throw new DomainError({ code: 3, message: 'password-expired', data: { token: 'x' } });
        }
        // `rejectWithValue` puts 'x' into the payload of the rejected action, whereas the
        // exception above arrives in its `error` and leaves the payload undefined.
        return wanted === 'value' ? 7 : rejectWithValue('x');
      },
      {
        // `void` discards the length that `push` returns: Immer throws when a reducer both changes
        // its draft and returns another value.
        pending: (state) => void state.phases.push('pending'),
        fulfilled: (state, { payload }) => void state.phases.push(`fulfilled ${payload}`),
        rejected: (state, { payload, error }) => {
          state.phases.push(`rejected ${payload}`);
          state.error = error;
        },
        settled: (state) => void state.phases.push('settled'),
      },
    ),
  }),
});

/**
 * A new store for each test, so that `phases` starts empty.
 */
const start = () => configureStore({ reducer: slice.reducer });
const { loadedAsync } = slice.actions;

test.each([
  ['value', 'fulfilled 7'],
  ['refusal', 'rejected x'],
] as const)('an asynchronous entry that ends in a %s passes its phases', async (wanted, end) => {
  const store = start();
  const done = await store.dispatch(loadedAsync(wanted));
  // The first word of `end` is also the suffix of the action type: 'fulfilled 7' gives
  // `sample/loadedAsync/fulfilled`.
  expect(done.type).toBe(`sample/loadedAsync/${end.split(' ')[0]}`);
  expect(store.getState().phases).toEqual(['pending', end, 'settled']);
});

test('a refusal keeps its code and data, as a plain record', async () => {
  const store = start();
  await store.dispatch(loadedAsync('exception'));
  expect(store.getState().error).toEqual({
    name: 'DomainError',
    message: 'password-expired',
    code: 3,
    data: { token: 'x' },
  });
});

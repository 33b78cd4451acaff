/*
 * Drives the reducer with its own action creators and reads the result through the selectors,
 * which differ in how they match names: whole entries, parts of names, or a plain list.
 */
import {
  checkIfLoading,
  checkIfRefreshing,
  clearErrorAction,
  getError,
  getLoadings,
  refreshActionStart,
  setErrorAction,
  startAction,
  stopAction,
  ui,
} from './ui';

/**
 * An action of no known type makes the reducer return its initial state, which the module doesn't
 * export.
 */
const after = (...actions: { type: string }[]) =>
  actions.reduce<ReturnType<typeof ui>>(ui, ui(undefined, { type: '' }));

test('the first request of a name to end ends them all', () => {
  const both = after(startAction('FETCH'), startAction('FETCH'), startAction('OTHER'));
  expect(both.actions).toHaveLength(3);
  expect(ui(both, stopAction('FETCH')).actions).toEqual([{ name: 'OTHER', params: {} }]);
  // The name is only a longer relative of FETCH, so nothing matches and the same object must come
  // back.
  expect(ui(both, stopAction('FETCH_FLUX'))).toBe(both);
});

test('a list names whole entries, a search finds parts of names', () => {
  const state = after(startAction('FETCH_FLUX_12'), refreshActionStart('REFRESH_FLUX'));
  // FETCH_FLUX is only the start of the running entry, and a list asks for equality.
  expect(checkIfLoading(state, ['FETCH_FLUX'])).toBe(false);
  expect(checkIfLoading(state, 'FETCH_FLUX_12')).toBe(true);
  expect(getLoadings(state, 'FETCH_FLUX')).toHaveLength(1);
  expect(checkIfRefreshing(state, 'REFRESH')).toBe(false);
});

test('the oldest error of a name is found until the name is cleared', () => {
  const state = after(setErrorAction('A', 'first'), setErrorAction('A', 'second'));
  expect(getError(state, ['A'])?.message).toBe('first');
  expect(getError(ui(state, clearErrorAction('A')), ['A'])).toBeUndefined();
});

test('what was running when the app stopped is over; its errors are not', () => {
  const state = after(startAction('A'), refreshActionStart('R'), setErrorAction('A', 'x'));
  // The errors are compared with those from before, so both must survive in order.
  const restored = ui(state, { type: 'persist/REHYDRATE' });
  expect(restored).toEqual({ actions: [], refreshing: [], errors: state.errors });
});

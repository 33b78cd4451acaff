import type { UnknownAction } from '@reduxjs/toolkit';
import type { StoredError } from '../api/errors';
import { dictionary } from './dictionary';

/** How the last load of each name stands: a list may only call itself empty once it is "done". */
export type LoadsState = Record<string, 'running' | 'done' | StoredError>;

export const loadChanged = (name: string, stand: LoadsState[string]) => ({
  type: 'LOAD_CHANGED' as const,
  name,
  stand,
});

export function loads(state: LoadsState = dictionary(), action: UnknownAction): LoadsState {
  if (action.type === 'LOGOUT_SUCCESS' || action.type === 'persist/REHYDRATE') return dictionary();
  if (action.type !== 'LOAD_CHANGED') return state;
  const { name, stand } = action as ReturnType<typeof loadChanged>;
  return dictionary(state, { [name]: stand });
}

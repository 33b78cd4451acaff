/*
 * Records by name what is running, refreshing or failed, so that screens can ask without knowing
 * the request. Creators build the actions, the reducer appends or removes entries, and the
 * selectors search them. Starts are appended without a check for duplicates, but a stop removes
 * every entry of its name, so two starts need only one stop.
 */
import type { UnknownAction } from '@reduxjs/toolkit';

export type UiActionEntry = { name: string; params: Record<string, unknown> };
export type UiErrorEntry = { name: string; message: string };

/** Which named requests run, which refreshes, and which ended in an error nobody has cleared. */
export type UiState = { actions: UiActionEntry[]; refreshing: string[]; errors: UiErrorEntry[] };

const initialState: UiState = { actions: [], refreshing: [], errors: [] };

export const startAction = (name: string, params: Record<string, unknown> = {}) => ({
  type: 'UI_START_ACTION' as const,
  payload: { action: { name, params } },
});
export const stopAction = (name: string) => ({
  type: 'UI_STOP_ACTION' as const,
  payload: { name },
});
export const refreshActionStart = (refreshAction: string) => ({
  type: 'UI_REFRESH_ACTION_START' as const,
  payload: { refreshAction },
});
export const refreshActionStop = (refreshAction: string) => ({
  type: 'UI_REFRESH_ACTION_STOP' as const,
  payload: { refreshAction },
});
export const setErrorAction = (name: string, message: string) => ({
  type: 'UI_SET_ERROR_ACTION' as const,
  payload: { error: { name, message } },
});
export const clearErrorAction = (name: string) => ({
  type: 'UI_CLEAR_ERROR_ACTION' as const,
  payload: { name },
});

type UiAction =
  | ReturnType<typeof startAction>
  | ReturnType<typeof stopAction>
  | ReturnType<typeof refreshActionStart>
  | ReturnType<typeof refreshActionStop>
  | ReturnType<typeof setErrorAction>
  | ReturnType<typeof clearErrorAction>
  | { type: 'LOGOUT_SUCCESS' }
  | { type: 'persist/REHYDRATE' };

/**
 * The cast only helps the types: an action of any other kind reaches the default and gives back
 * the same state.
 */
export function ui(state: UiState = initialState, action: UnknownAction): UiState {
  const known = action as UiAction;
  switch (known.type) {
    case 'UI_START_ACTION':
      return { ...state, actions: [...state.actions, known.payload.action] };
    case 'UI_STOP_ACTION':
      return drop(state, 'actions', ({ name }) => name === known.payload.name);
    case 'UI_REFRESH_ACTION_START':
      return { ...state, refreshing: [...state.refreshing, known.payload.refreshAction] };
    case 'UI_REFRESH_ACTION_STOP':
      return drop(state, 'refreshing', (name) => name === known.payload.refreshAction);
    // Errors pile up in order of arrival, and starting the action again doesn't remove them.
    case 'UI_SET_ERROR_ACTION':
      return { ...state, errors: [...state.errors, known.payload.error] };
    case 'UI_CLEAR_ERROR_ACTION':
      return drop(state, 'errors', ({ name }) => name === known.payload.name);
    case 'LOGOUT_SUCCESS':
      return initialState;
    // No answer will end what was running when the app stopped.
    case 'persist/REHYDRATE':
      return { ...state, actions: [], refreshing: [] };
    default:
      return state;
  }
}

/**
 * Removes all matching entries from one of the three lists. When none matches it returns the state
 * itself, so a stop for something that isn't running causes no change for those who compare by
 * reference.
 */
function drop<Key extends keyof UiState>(
  state: UiState,
  key: Key,
  isDropped: (entry: UiState[Key][number]) => boolean,
): UiState {
  // The annotation joins the element types of the three lists, so some and filter can be called
  // for any key.
  const entries: UiState[Key][number][] = state[key];
  return entries.some(isDropped)
    ? { ...state, [key]: entries.filter((entry) => !isDropped(entry)) }
    : state;
}

/** A list names whole entries; in a text, every entry counts whose name occurs in it. */
type Names = readonly string[] | string;

/**
 * includes exists on both forms and means different things. The list ['FETCH_FLUX'] doesn't match
 * a running FETCH_FLUX_12, while the text 'FETCH_FLUX_12' also matches a running FETCH_FLUX, as
 * that name occurs in it.
 */
export function checkIfLoading({ actions }: UiState, names: Names): boolean {
  return actions.some(({ name }) => names.includes(name));
}

export function checkIfRefreshing({ refreshing }: UiState, name: string): boolean {
  return refreshing.includes(name);
}

/**
 * Entries are in order of arrival, so the oldest match is returned, or undefined if there is none.
 */
export function getError({ errors }: UiState, names: Names): UiErrorEntry | undefined {
  return errors.find(({ name }) => names.includes(name));
}

/**
 * One shared array for every empty result. filter makes a new one each time, which would look like
 * a change to a caller comparing by reference.
 */
const NONE: UiActionEntry[] = [];

/** The running entries whose name contains the text. */
export function getLoadings({ actions }: Pick<UiState, 'actions'>, text: string): UiActionEntry[] {
  // The search runs the other way round from checkIfLoading: here the entry's name must contain
  // the text, so 'FETCH_FLUX' finds FETCH_FLUX_12.
  const entries = actions.filter(({ name }) => name.includes(text));
  return entries.length > 0 ? entries : NONE;
}

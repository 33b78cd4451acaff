/*
 * Holds the text of one charter and a loading flag that its fetch and its acceptance share.
 */
import { createTable, patch } from './entityTable';

/** The charter on screen, as text with markup. */
export type ChartersState = { charter: string; isLoading: boolean };

export type ChartersActions = {
  LOAD_CHARTER_START: object;
  LOAD_CHARTER_SUCCESS: {
    payload: { content?: string | null; translation?: { content?: string } | null };
  };
  LOAD_CHARTER_ERROR: object;
  ACCEPT_CHARTER_START: object;
  ACCEPT_CHARTER_SUCCESS: object;
  ACCEPT_CHARTER_ERROR: object;
  RESET_CHARTER: object;
};

export const initialCharters: ChartersState = { charter: '', isLoading: false };

/**
 * Neither a start nor an end touches the text, so it stays during an acceptance and after a
 * failure.
 */
const started = (state: ChartersState) => patch(state, { isLoading: true });
const ended = (state: ChartersState) => patch(state, { isLoading: false });

export const charters = createTable<ChartersState, ChartersActions>(
  initialCharters,
  {
    LOAD_CHARTER_START: started,
    // The translation wins over the original. `||` passes over an empty text as well as a missing
    // one, and with neither the charter is an empty string.
    LOAD_CHARTER_SUCCESS: (_, { payload }) => ({
      charter: payload.translation?.content || payload.content || '',
      isLoading: false,
    }),
    LOAD_CHARTER_ERROR: ended,
    ACCEPT_CHARTER_START: started,
    ACCEPT_CHARTER_SUCCESS: ended,
    ACCEPT_CHARTER_ERROR: ended,
    RESET_CHARTER: () => initialCharters,
  },
  { isLoading: false },
);

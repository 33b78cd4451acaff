import type { ApiErrorBody } from '../api/errors';
import { createTable, patch } from './entityTable';

export const Actions = {
  FETCH_REPLIERS: 'FETCH_REPLIERS',
  FETCH_REPLIERS_START: 'FETCH_REPLIERS_START',
  FETCH_REPLIERS_SUCCESS: 'FETCH_REPLIERS_SUCCESS',
  FETCH_REPLIERS_ERROR: 'FETCH_REPLIERS_ERROR',
  RESET_REPLIERS: 'RESET_REPLIERS',
} as const;

export type Replier = { external_id?: string; login: string; fullname?: string; avatar?: string };

/** Who chose the one survey choice whose list is open. */
export type RepliersState = { data: Replier[]; error: ApiErrorBody | null; isFetching: boolean };

export type RepliersActions = {
  FETCH_REPLIERS_START: object;
  FETCH_REPLIERS_SUCCESS: { payload: { data: Replier[] } };
  FETCH_REPLIERS_ERROR: { payload: ApiErrorBody };
  RESET_REPLIERS: object;
};

export const initialRepliers: RepliersState = { data: [], error: null, isFetching: false };

export const repliers = createTable<RepliersState, RepliersActions>(
  initialRepliers,
  {
    FETCH_REPLIERS_START: (state) => patch(state, { isFetching: true }),
    FETCH_REPLIERS_SUCCESS: (_, { payload }) => ({ ...initialRepliers, data: payload.data }),
    FETCH_REPLIERS_ERROR: (_, { payload }) => ({ ...initialRepliers, error: payload }),
    RESET_REPLIERS: () => initialRepliers,
  },
  { isFetching: false },
);

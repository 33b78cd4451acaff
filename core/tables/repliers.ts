import type { ApiErrorBody } from '../api/errors';
import { createTable } from './entityTable';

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
    // The people of another choice may have come after their list was closed.
    FETCH_REPLIERS_START: () => ({ ...initialRepliers, isFetching: true }),
    FETCH_REPLIERS_SUCCESS: (_, { payload }) => ({ ...initialRepliers, data: payload.data }),
    FETCH_REPLIERS_ERROR: (_, { payload }) => ({ ...initialRepliers, error: payload }),
    RESET_REPLIERS: () => initialRepliers,
  },
  { isFetching: false },
);

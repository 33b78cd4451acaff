/*
 * Holds the organizations around the current one in three lists, filled by two separate fetches
 * that share one `error`. A start clears the error and leaves the lists as they are, a success
 * replaces its own lists, and a refusal stores its payload without touching them, so earlier rows
 * can still be shown.
 */
import type { ApiErrorBody } from '../api/errors';
import { createTable, patch, withLists } from './entityTable';

/** An organization as a federation lists it. */
export type FederationOrg = {
  id?: number;
  uuid?: string;
  name: string;
  /**
   * Other fields are kept but typed `unknown`, so a reader has to narrow them first.
   */
  [sentByPlatform: string]: unknown;
};

export type FederationsState = {
  suborganizations: FederationOrg[];
  siblings: FederationOrg[];
  children: FederationOrg[];
  error: ApiErrorBody | null;
};

type Refusal = { payload: ApiErrorBody };

export type FederationsActions = {
  FETCH_MAP_START: object;
  FETCH_MAP_SUCCESS: { payload: Pick<FederationsState, 'siblings' | 'children'> };
  FETCH_MAP_ERROR: Refusal;
  FETCH_SUB_ORGANIZATIONS_START: object;
  FETCH_SUB_ORGANIZATIONS_SUCCESS: { payload: FederationOrg[] };
  FETCH_SUB_ORGANIZATIONS_ERROR: Refusal;
};

export const initialFederations: FederationsState = {
  suborganizations: [],
  siblings: [],
  children: [],
  error: null,
};

const started = (state: FederationsState) => patch(state, { error: null });
const refused = (state: FederationsState, { payload }: Refusal) => patch(state, { error: payload });

export const federations = createTable<FederationsState, FederationsActions>(initialFederations, {
  FETCH_MAP_START: started,
  // Picking the two lists by name keeps anything else in the payload out of the state.
  FETCH_MAP_SUCCESS: (state, { payload: { siblings, children } }) =>
    patch(state, { ...withLists({ siblings, children }, 'siblings', 'children'), error: null }),
  FETCH_MAP_ERROR: refused,
  FETCH_SUB_ORGANIZATIONS_START: started,
  // `error` isn't touched here: this fetch's start has cleared it, and a refusal of the map since
  // then stays visible.
  FETCH_SUB_ORGANIZATIONS_SUCCESS: (state, { payload }) =>
    patch(state, withLists({ suborganizations: payload }, 'suborganizations')),
  FETCH_SUB_ORGANIZATIONS_ERROR: refused,
});

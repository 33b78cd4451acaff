/*
 * Keeps the id lists behind the home in step with loads and with changes between them. A loaded
 * answer is split by category: one with an id adds to orgs, one without gives its spheres to
 * isolate. The active list comes from an action of its own, so a load leaves it alone. Creating or
 * leaving an organization then edits the lists in place of a new load.
 */
import type { ApiErrorBody } from '../api/errors';
import { appendOnce, createTable, type LeaveOrgAction, listOf, patch } from './entityTable';

/** What the home shows, as ids of the tables of organizations and spheres. */
export type SummaryState = {
  /** Those that the user belongs to. The organizations' table also keeps others, seen or left. */
  orgs: number[];
  /** Spheres outside any organization. */
  isolate: string[];
  /** Spheres the user was lately active in. */
  active: string[];
  isLoading: boolean;
  /**
   * Empty after a load that succeeded and after a failure that brought no body. Starting a load
   * keeps the previous error until the answer comes.
   */
  error: ApiErrorBody | '';
};

type SphereOfSummary = { external_id: string };

export type SummaryActions = {
  LOAD_SUMMARY_START: object;
  LOAD_SUMMARY_SUCCESS: { payload: { categories: { id?: number; spheres?: SphereOfSummary[] }[] } };
  LOAD_SUMMARY_ERROR: { payload?: ApiErrorBody };
  SUCCESS_ACTIVE_SPHERE: { payload: SphereOfSummary[] };
  CREATE_ORG: { payload: { id: number | string } };
  LEAVE_ORG_SUCCESS: LeaveOrgAction;
  LOGOUT_SUCCESS: object;
};

export const initialSummary: SummaryState = {
  orgs: [],
  isolate: [],
  active: [],
  isLoading: false,
  error: '',
};

type WithSummary = { summary: SummaryState };

export const getOrgsIds = ({ summary }: WithSummary) => summary.orgs;
/**
 * Undefined while orgs is empty.
 */
export const getFirstSummaryOrgIdSelector = ({ summary }: WithSummary) => summary.orgs[0];

export const summary = createTable<SummaryState, SummaryActions>(
  initialSummary,
  {
    LOAD_SUMMARY_START: (state) => patch(state, { isLoading: true }),
    // flatMap drops the empty arrays, so ids 7, none and 3 give [7, 3]. The same test on id
    // decides both lists, so no category lands in both.
    LOAD_SUMMARY_SUCCESS: (state, { payload }) =>
      patch(state, {
        orgs: listOf(payload.categories).flatMap(({ id }) => id || []),
        isolate: listOf(payload.categories).flatMap(({ id, spheres }) =>
          id ? [] : getExternalIds(spheres),
        ),
        isLoading: false,
        error: '',
      }),
    LOAD_SUMMARY_ERROR: (state, { payload }) =>
      patch(state, { isLoading: false, error: payload ?? '' }),
    // The payload's order is kept, and the new list replaces the old one whole.
    SUCCESS_ACTIVE_SPHERE: (state, { payload }) =>
      patch(state, { active: getExternalIds(payload), isLoading: false }),
    CREATE_ORG: (state, { payload }) =>
      patch(state, { orgs: appendOnce(state.orgs, Number(payload.id)) }),
    // Without spheresExtId the optional call gives undefined and every active sphere stays.
    // isolate needs no change, as its spheres belong to no organization.
    LEAVE_ORG_SUCCESS: (state, { meta }) =>
      patch(state, {
        orgs: state.orgs.filter((id) => id !== Number(meta.id)),
        active: state.active.filter((id) => !meta.spheresExtId?.includes(id)),
      }),
    // isLoading is carried over, so a load under way at logout still shows as running.
    LOGOUT_SUCCESS: ({ isLoading }) => ({ ...initialSummary, isLoading }),
  },
  { isLoading: false },
);

const getExternalIds = (spheres?: SphereOfSummary[]) =>
  listOf(spheres).map(({ external_id }) => external_id);

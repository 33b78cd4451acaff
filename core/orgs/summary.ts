import type { ApiCallAction, Dispatchable } from '../api/requestActions';
import { accountActions } from '../session/account';
import { lessWaitingMarks, type News } from '../spheres/posts/readMarks';
import { setSpheres } from '../spheres/requests';
import type { Thunk } from '../store/store';
import { listOf } from '../tables/entityTable';
import { setOrgs } from './requests';
import { NO_ORG, normalizeOrgs } from './schemas';

export const REFRESH_SUMMARY = 'REFRESH_SUMMARY';
export const SUMMARY = 'summary';
export const NEWS = 'news';

/** The person's organizations, each with its spheres; without an id, those outside any. */
export type SummaryResponse = { categories?: object[] | null };

/** How much each sphere holds that the user hasn't read. */
export function getNews(): ApiCallAction {
  return {
    type: 'API_CALL',
    url: '/person/howManyNews',
    method: 'GET',
    types: { success: storeNews },
    meta: { load: NEWS },
  };
}

const storeNews =
  (answer: News): Thunk =>
  (dispatch, getState) =>
    dispatch({ type: 'SUCCESS_NEWS', payload: lessWaitingMarks(answer, getState()) });

export function getActiveSphere(): ApiCallAction {
  return {
    type: 'API_CALL',
    url: '/sphere/lastActive',
    method: 'GET',
    types: { success: 'SUCCESS_ACTIVE_SPHERE' },
  };
}

/** The home's counts: what is new to read, and the invitations. */
export function getNotifications() {
  return (dispatch: (action: Dispatchable) => unknown) => {
    dispatch(getNews());
    dispatch(accountActions.getFlags());
  };
}

/** An answer without its list tells nothing: the home keeps what it shows, and the load has failed. */
function summaryLoaded(payload?: SummaryResponse) {
  if (!payload?.categories) throw new Error('The summary has no categories');
  return { type: 'LOAD_SUMMARY_SUCCESS', payload };
}

/** Loads the home. With `refresh` its spinner shows until the answer is there. */
export function getSummary(refresh = false): ApiCallAction {
  return {
    type: 'API_CALL',
    url: '/person/getSpheres',
    method: 'GET',
    types: {
      start: 'LOAD_SUMMARY_START',
      success: [summaryLoaded, getActiveSphere(), getNews()],
      error: 'LOAD_SUMMARY_ERROR',
      refresh: REFRESH_SUMMARY,
    },
    meta: { normalize: normalizeSummary, refresh, load: SUMMARY },
  };
}

/** Spreads the answer over the tables of organizations and spheres. */
export function normalizeSummary(result?: SummaryResponse) {
  return (dispatch: (action: Dispatchable) => unknown) => {
    const categories = listOf(result?.categories);
    if (categories.length === 0) return;
    const { tables, ids } = normalizeOrgs(categories);
    const { [NO_ORG]: _isolated, ...orgs } = tables.orgs ?? {};
    if (tables.spheres) dispatch(setSpheres(tables.spheres, Object.keys(tables.spheres)));
    dispatch(setOrgs(orgs, ids));
  };
}

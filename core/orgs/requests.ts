import { apiPath } from '../api/apiPath';
import {
  type ApiCallAction,
  getDefaultTypes,
  RequestMethod,
  type RequestParams,
  redirect,
} from '../api/requestActions';

type Answered = { id: number; spheres?: { external_id: string }[]; [field: string]: unknown };

export function setOrgs(entities: Record<string, object>, ids: (string | number)[]) {
  return { type: 'SET_ORGS', entities, ids };
}

/** The organization's spheres come whole; its record only names them. */
function normalizeOrg({ spheres, ...org }: Answered) {
  const record = spheres ? { ...org, spheres: spheres.map((sphere) => sphere.external_id) } : org;
  return setOrgs({ [org.id]: record }, [org.id]);
}

export function fetchOrg(id: number | string): ApiCallAction {
  return {
    type: 'API_CALL',
    url: apiPath`/organizations/${id}`,
    method: RequestMethod.GET,
    types: getDefaultTypes('FETCH_ORG'),
    meta: { normalize: normalizeOrg, id },
  };
}

export const SUB_ORGANIZATIONS = 'sub-organizations';

export const rolesLoad = (id: number | string) => `roles ${id}`;

export function fetchRoles(id: number | string): ApiCallAction {
  return {
    url: apiPath`/organizations/${id}/roles`,
    method: RequestMethod.GET,
    types: getDefaultTypes('FETCH_ROLES'),
    meta: { id, load: rolesLoad(id) },
  };
}

/** The organizations below one, which make a federation. */
export function fetchSubOrganizations(
  id: number | string,
  params: RequestParams = { mode: 'flat' },
  afterFetch?: () => void,
): ApiCallAction {
  const types = getDefaultTypes('FETCH_SUB_ORGANIZATIONS');
  return {
    type: 'API_CALL',
    url: apiPath`federations/${id}/organizations`,
    method: RequestMethod.GET,
    params,
    types: { ...types, success: [types.success, ...redirect(afterFetch)] },
    meta: { load: SUB_ORGANIZATIONS },
  };
}

/** The organizations beside and below one. */
export function fetchMap(id: number | string): ApiCallAction {
  return {
    type: 'API_CALL',
    url: apiPath`/federations/${id}/map`,
    method: RequestMethod.GET,
    types: getDefaultTypes('FETCH_MAP'),
  };
}

export const entering = (id: number | string) => `organization ${id}`;

/** Asks to enter an organization. Without an answer neither function is called. */
export function joinOrg(
  id: number | string,
  onJoined: () => void,
  onRefused: () => void,
): ApiCallAction {
  return {
    type: 'API_CALL',
    url: apiPath`/organizations/${id}/join`,
    method: RequestMethod.POST,
    types: {
      success: ['ORG_JOIN_SUCCESS', ...redirect(onJoined)],
      error: ['ORG_JOIN_ERROR', ...redirect(onRefused)],
    },
    meta: { id, press: entering(id), showsOwnFailure: 'refusal' },
  };
}

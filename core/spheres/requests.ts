import { apiPath } from '../api/apiPath';
import { type ApiCallAction, getDefaultTypes, redirect } from '../api/requestActions';
import type { SphereEntity } from '../tables/spheres';

export const fetch = (id: string): ApiCallAction => ({
  url: apiPath`/spheres/${id}`,
  method: 'GET',
  types: getDefaultTypes('FETCH_SPHERE'),
  meta: { loadingAction: 'FETCH_SPHERE', id, errorAction: `FETCH_SPHERE_${id}` },
});

/** Only this form of the sphere has the text that stands above its feed. */
export const fetchV1_1 = (id: string): ApiCallAction => ({
  url: apiPath`/v1.1/spheres/${id}`,
  method: 'GET',
  types: getDefaultTypes('FETCH_SPHERE_V1_1'),
  meta: { id },
});

export const fetchRights = (externalId: string): ApiCallAction => ({
  url: apiPath`/me/spheres/${externalId}/rights`,
  method: 'POST',
  types: getDefaultTypes('SPHERE_RIGHTS'),
  meta: { externalId },
});

export const optionsLoad = (externalId: string) => `options ${externalId}`;

export const getOptions = ({
  externalId,
  filterOptions = 'ALL',
}: {
  externalId: string;
  filterOptions?: string;
}): ApiCallAction => ({
  url: '/sphere/getOptions',
  method: 'GET',
  params: { external_id: externalId, filter_options: filterOptions },
  types: { success: ['LOAD_OPTIONS_SUCCESS'], error: 'LOAD_OPTIONS_ERROR' },
  meta: { externalId, load: optionsLoad(externalId) },
});

export const joining = (id: string) => `joining ${id}`;

/** Asks to enter a sphere. Without an answer neither function is called: the named request ends. */
export function join(id: string, onJoined?: () => void, onRefused?: () => void): ApiCallAction {
  return {
    url: apiPath`/spheres/${id}/join`,
    method: 'POST',
    types: {
      success: ['SPHERE_JOIN_SUCCESS', ...redirect(onJoined)],
      error: ['SPHERE_JOIN_ERROR', ...redirect(onRefused)],
    },
    meta: { id, press: joining(id), showsOwnFailure: 'refusal' },
  };
}

/** `guest`: e-mail addresses joined by ",". */
export const invite = (
  sphereId: string,
  fields: { guest: string; role_id?: number | string; message?: string },
  onSuccess?: () => void,
  onError?: () => void,
): ApiCallAction => ({
  url: '/sphere/invite',
  method: 'POST',
  params: { ...fields, sphere_id: sphereId },
  types: {
    start: 'SEND_INVIT_START',
    success: ['SEND_INVIT_SUCCESS', ...redirect(onSuccess)],
    error: ['SEND_INVIT_ERROR', ...redirect(onError)],
  },
  meta: {
    of: sphereId,
    press: `inviting ${fields.guest} to ${sphereId}`,
    showsOwnFailure: 'refusal',
  },
});

/** Counts a sphere among the user's own. */
export const add = (sphere: Partial<SphereEntity>, externalId: string) => ({
  type: 'CREATE_SPHERE',
  externalId,
  sphere,
});

/** A sphere that was just created: nothing is unread in it. */
export const addSphere = (
  answer: Omit<Partial<SphereEntity>, 'external_id'> & { external_id: string },
) => add({ ...answer, news: 0, trunes: [] }, answer.external_id);

/** These are the user's spheres from now on. */
export const setSpheres = (entities: Record<string, SphereEntity>, ids: string[]) => ({
  type: 'SET_SPHERES',
  entities,
  ids,
});

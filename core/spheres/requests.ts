import { apiPath } from '../api/apiPath';
import { type ApiCallAction, redirect } from '../api/requestActions';
import type { SphereEntity } from '../tables/spheres';

export const SPHERE_JOIN = 'SPHERE_JOIN';

/** Asks to enter a sphere. Without an answer neither function is called: the named request ends. */
export function join(id: string, onJoined?: () => void, onRefused?: () => void): ApiCallAction {
  return {
    url: apiPath`/spheres/${id}/join`,
    method: 'POST',
    types: {
      success: ['SPHERE_JOIN_SUCCESS', ...redirect(onJoined)],
      error: ['SPHERE_JOIN_ERROR', ...redirect(onRefused)],
    },
    meta: { loadingAction: SPHERE_JOIN, id },
  };
}

/** Counts a sphere among the user's own. */
export const add = (sphere: Partial<SphereEntity>, externalId: string) => ({
  type: 'CREATE_SPHERE',
  externalId,
  sphere,
});

/** These are the user's spheres from now on. */
export const setSpheres = (entities: Record<string, SphereEntity>, ids: string[]) => ({
  type: 'SET_SPHERES',
  entities,
  ids,
});

/*
 * Builds the actions that fetch a sphere's administrators, leave a sphere and appoint an
 * administrator. Nothing is sent here: each function returns a description of the call, for the
 * caller to dispatch. The keys in meta are made by exported helpers, so that components can follow
 * the same request by its key.
 */
import { apiPath } from '../../api/apiPath';
import type { StoredError } from '../../api/errors';
import { type ApiCallAction, redirect } from '../../api/requestActions';

const SphereGroupType = { ADMIN: 1, STAFF: 2, OTHER: 3 } as const;

/**
 * Carries the id so that the loads of two spheres stay apart: for abc the key is "admins abc".
 */
export const adminsLoad = (externalId: string) => `admins ${externalId}`;

export function getAdmins(externalId: string): ApiCallAction {
  return {
    url: apiPath`/spheres/${externalId}/admins`,
    method: 'GET',
    types: {
      start: 'FETCH_SPHERE_ADMINS_START',
      success: ['FETCH_SPHERE_ADMINS_SUCCESS', 'ADD_SPHERE_ADMINS'],
      error: 'FETCH_SPHERE_ADMINS_ERROR',
    },
    meta: { externalId, load: adminsLoad(externalId) },
  };
}

/**
 * The press keys name both the act and the sphere, so a running request marks only the buttons
 * that belong to it.
 */
export const leaving = (externalId: string) => `leave sphere ${externalId}`;
export const appointing = (externalId: string) => `appoint in sphere ${externalId}`;

export function leaveSphere(
  externalId: string,
  onLeft: () => void,
  onRefused: (refusal: StoredError) => void,
): ApiCallAction {
  // The callback for success is spread in after the plain action type, so both belong to the one
  // answer.
  return {
    url: '/sphere/leave_shared_sphere',
    method: 'POST',
    params: { sphere_id: externalId },
    types: {
      success: ['LEAVE_SPHERE_SUCCESS', ...redirect(onLeft)],
      // The refusal itself is handed to the caller, wrapped in a function to dispatch, because the
      // caller has to tell why leaving was refused.
      error: (refusal: StoredError) => () => onRefused(refusal),
    },
    meta: { id: externalId, press: leaving(externalId), showsOwnFailure: 'refusal' },
  };
}

/** Makes a member an administrator. */
export function appointAdmin(externalId: string, login: string, after: () => void): ApiCallAction {
  // The callback is listed under success alone, so a failed appointment doesn't trigger the step
  // that follows it.
  return {
    url: '/sphere/add_user_group',
    method: 'POST',
    params: { sphere_id: externalId, type: SphereGroupType.ADMIN, logins: login },
    types: { success: ['ADD_USER_GROUP_SUCCESS', ...redirect(after)] },
    meta: { press: appointing(externalId) },
  };
}

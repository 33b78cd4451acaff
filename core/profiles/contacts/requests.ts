/*
 * Describes the API calls for the user's contacts: listing them, removing one, and finding the
 * spheres shared with one. The functions only build actions; nothing is sent until the caller
 * dispatches them.
 */
import { apiPath } from '../../api/apiPath';
import { type ApiCallAction, getDefaultTypes, redirect } from '../../api/requestActions';

export const FOLLOWERS_LOAD = 'followers';

/**
 * One key for each login, so a running removal marks a single contact.
 */
export const followerPress = (login: string) => `follower ${login}`;

export function listFollowers(): ApiCallAction {
  return {
    url: '/me/followers',
    method: 'GET',
    types: getDefaultTypes('FETCH_FOLLOWERS'),
    meta: { load: FOLLOWERS_LOAD },
  };
}

export function removeFromFollowers(
  orgId: number,
  login: string,
  afterRemoval: () => void,
): ApiCallAction {
  const types = getDefaultTypes('REMOVE_FROM_FOLLOWERS');
  // `success` becomes a list in which the default type comes first, followed by what `redirect`
  // makes of the callback.
  return {
    url: apiPath`/me/followers/${orgId}/${login}`,
    method: 'DELETE',
    types: { ...types, success: [types.success, ...redirect(afterRemoval)] },
    meta: { login, press: followerPress(login) },
  };
}

/** The spheres that the user shares with a person land in that person's profile, kept under `of`. */
export function getSharedSpheres(login: string, org_id: number, of: string): ApiCallAction {
  return {
    url: apiPath`/me/followers/${login}/spheres`,
    method: 'GET',
    params: { org_id },
    types: getDefaultTypes('FETCH_FOLLOWER_SPHERES'),
    meta: { login, of },
  };
}

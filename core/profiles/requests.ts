import { apiPath } from '../api/apiPath';
import { type ApiCallAction, getDefaultTypes, redirect } from '../api/requestActions';
import { DEFAULT_PROFILE, miniProfileId } from './selectors';

/** With `normalize` the answer goes among the user's own profiles, else among other people's. */
function loadMiniProfile(
  url: string,
  person: string,
  context: string | number,
  normalize: boolean,
): ApiCallAction & { meta: { id: string; of: string; load: string } } {
  // The platform answers a sphere without id with the public profile.
  const id = String(context) || DEFAULT_PROFILE;
  const of = miniProfileId(person, id);
  const { start, success, error } = getDefaultTypes('FETCH_MINI_PROFILE');
  return {
    url,
    method: 'GET',
    types: { start, error, success: normalize ? [] : success },
    meta: { id, of, load: `profile ${of}`, ...(normalize && { normalize: normalizeProfiles }) },
  };
}

function normalizeProfiles(profile: object, { id }: { id: string }) {
  return { type: 'ADD_PROFILE', id, entity: { [id]: { ...profile, id } } };
}

/** Loads the signed-in user's own public profile. */
export const loadProfile = (params: { login: string }): ApiCallAction => ({
  ...loadMiniProfile('/person/getMiniProfile', params.login, DEFAULT_PROFILE, true),
  params,
});

export const loadProfilePublic = (login: string, normalize = true) =>
  loadMiniProfile(apiPath`/profiles/${login}`, login, DEFAULT_PROFILE, normalize);

export const loadProfileSphere = (login: string, sphereId: string, normalize = true) =>
  loadMiniProfile(apiPath`/profiles/${login}/spheres/${sphereId}`, login, sphereId, normalize);

export const loadProfileOrg = (login: string, orgId: string | number, normalize = true) =>
  loadMiniProfile(apiPath`/profiles/${login}/organizations/${orgId}`, login, orgId, normalize);

// Discussions know people by their external id alone.

export const loadPublicProfileV1_1 = (person: string, normalize = true) =>
  loadMiniProfile(apiPath`/v1.1/profiles/${person}`, person, DEFAULT_PROFILE, normalize);

export const loadSphereProfileV1_1 = (person: string, sphereId: string, normalize = true) =>
  loadMiniProfile(
    apiPath`/persons/${person}/spheres/${sphereId}/profiles`,
    person,
    sphereId,
    normalize,
  );

export const loadOrgProfileV1_1 = (person: string, orgId: string | number, normalize = true) =>
  loadMiniProfile(
    apiPath`/persons/${person}/organizations/${orgId}/profiles`,
    person,
    orgId,
    normalize,
  );

/** Sends one of the settings that the platform keeps by number, such as the e-mail frequencies. */
export function setProfileItem(
  params: { key: string; value: string },
  afterSuccess?: () => void,
): ApiCallAction {
  const types = getDefaultTypes('SET_PROFILE_ITEM');
  return {
    url: '/profile/set_item',
    method: 'POST',
    params,
    types: { ...types, success: [types.success, ...redirect(afterSuccess)] },
  };
}

/*
 * Builds the requests that list, read, save and delete the signed-in user's profiles. The login
 * comes from the store at the moment of dispatch, and the owner's type and entity decide the
 * address. Each request carries a load or press name in its meta, by which other code follows its
 * progress in the store.
 */
import { apiPath } from '../../api/apiPath';
import { type ApiCallAction, getDefaultTypes, redirect } from '../../api/requestActions';
import type { AppDispatch, RootState } from '../../store/store';
import {
  getProfileKey,
  isOrganizationProfileEntity,
  isSphereProfileEntity,
  type ProfileOwner,
  ProfileType,
} from '../../tables/profilesV2';

export const MY_PROFILES_LOAD = 'my profiles';

/** Names the load of a profile's form, and the press that saves or deletes it. */
export const ownProfileName = (owner: ProfileOwner) => `my profile ${getProfileKey(owner)}`;

/**
 * A network's items are written to the address its profile is read from, such as
 * /persons/LOGIN/organizations/7/profiles. Public and enhanced profiles are read through a type
 * filter but written to a path of their own.
 */
function addressesOf(login: string, { type, entity }: ProfileOwner) {
  const person = apiPath`/persons/${login}`;
  if (type === ProfileType.PUBLIC || type === ProfileType.ENHANCED) {
    const items = `${person}/profiles/${type.toLowerCase()}`;
    return { profile: `${person}/profiles?type[]=${type}`, template: `${items}/templates`, items };
  }
  const network =
    type === ProfileType.SPHERE
      ? isSphereProfileEntity(entity) && apiPath`/spheres/${entity.external_id}`
      : isOrganizationProfileEntity(entity) && apiPath`/organizations/${entity.id}`;
  // The type and the entity have to agree: a SPHERE type with an organization's entity has no
  // address.
  if (!network) return undefined;
  const profile = `${person}${network}/profiles`;
  return { profile, template: `${person}${network}/profile_templates`, items: profile };
}

/** Sends a request about one of the user's profiles, unless nobody is signed in or it has no address. */
function aboutProfile(
  owner: ProfileOwner,
  address: 'profile' | 'template' | 'items',
  request: Omit<ApiCallAction, 'url'>,
) {
  return async (dispatch: AppDispatch, getState: () => RootState) => {
    const { login } = getState().auth;
    // Without an address the promise still resolves, so callers can't take its end for success.
    // saveProfile relies on its callback for that.
    const url = login && addressesOf(login, owner)?.[address];
    if (url) await dispatch({ ...request, url });
  };
}

/** `locale` sorts the profiles by their networks' names. */
export function fetchMyProfiles(locale: string) {
  return async (dispatch: AppDispatch, getState: () => RootState) => {
    const { login } = getState().auth;
    if (!login) return;
    await dispatch({
      url: apiPath`/persons/${login}/profiles`,
      method: 'GET',
      types: getDefaultTypes('FETCH_PROFILES'),
      meta: { locale, load: MY_PROFILES_LOAD },
    });
  };
}

/**
 * Template and data share one load name, so a form can follow both as one load. They have to run
 * one after the other for its state to be clear.
 */
const read = (address: 'profile' | 'template') => (owner: ProfileOwner, locale: string) =>
  aboutProfile(owner, address, {
    method: 'GET',
    types: getDefaultTypes('FETCH_PROFILE'),
    meta: { locale, load: ownProfileName(owner), isTemplate: address === 'template' },
  });

export const fetchProfile = read('profile');
export const fetchProfileTemplate = read('template');

export function updateProfileItems(
  items: Record<string, unknown>,
  owner: ProfileOwner,
  locale: string,
  afterSaving: () => void,
) {
  // The press has a name of its own because the form's save already runs under ownProfileName.
  const types = getDefaultTypes('UPDATE_PROFILE_ITEM');
  // The callback stands after the success type, and it runs only when the platform has accepted
  // the items.
  return aboutProfile(owner, 'items', {
    method: 'PUT',
    params: { items },
    types: { ...types, success: [types.success, ...redirect(afterSaving)] },
    meta: { locale, press: `items of ${ownProfileName(owner)}` },
  });
}

/**
 * Shares its press name with the form's save, so useProfileForm turns submitting off during a
 * deletion too.
 */
export function deleteProfile({ type, entity }: ProfileOwner, locale: string) {
  const types = getDefaultTypes('DELETE_PROFILE');
  return aboutProfile({ type, entity }, 'profile', {
    method: 'DELETE',
    types: { ...types, success: [types.success, () => renewRunningList(locale)] },
    meta: { type, entity, press: ownProfileName({ type, entity }) },
  });
}

/** A list that is on its way tells of the time before a change: a new one takes its place. */
export const renewRunningList =
  (locale: string) => (dispatch: AppDispatch, getState: () => RootState) => {
    // A list that has finished, or was never asked for, isn't fetched again.
    if (getState().loads[MY_PROFILES_LOAD] === 'running') dispatch(fetchMyProfiles(locale));
  };

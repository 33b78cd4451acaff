import { type ApiCallAction, getDefaultTypes } from '../../api/requestActions';
import { type ProfileContext, SPHERE_PROFILE } from '../openProfile';

const PERSON_BADGES = 1;

export type BadgeOwner = {
  /** What the profile that shows the badges is kept under. */
  of: string;
  login: string;
  profileType: ProfileContext;
  entityId?: string | number;
};

export const badgesLoad = (of: string) => `badges ${of}`;

/** A page of a person's badges; in a sphere or an organization, of those that they earned there. */
export function listForPerson(
  { of, login, profileType, entityId }: BadgeOwner,
  lastId = 0,
): ApiCallAction {
  const entityKey = profileType === SPHERE_PROFILE ? 'sphere_external_id' : 'org_id';
  const inContext = entityId ? { shared: true, acquired: true, [entityKey]: entityId } : {};
  return {
    url: '/badge/list',
    method: 'GET',
    params: { filters: { login, available: true, ...inContext }, type: PERSON_BADGES, lastId },
    types: getDefaultTypes('LIST_BADGES'),
    meta: { of, isFirstPage: lastId === 0, load: badgesLoad(of) },
  };
}

/*
 * Reads spheres from the store for the screens, whatever form the caller has the id in. The id is
 * resolved first, then the sphere is looked up if the user's list holds it, and a missing sphere
 * or field gives way to a default. The defaults are shared constants, so a selector returns the
 * same reference each time and doesn't cause needless redraws.
 */
import type { RootState } from '../store/rootReducer';
import type { SphereSource } from '../tables/sphereColor';
import type { SphereEntity } from '../tables/spheres';
import { getType } from './sphereType';

/**
 * A field must be named here before a selector can be built for it, and the type of SPHERE_DEFAULT
 * then demands a value for it.
 */
type Defaulted =
  | 'external_id'
  | 'name'
  | 'news'
  | 'in_staff'
  | 'write_access'
  | 'max_file_size'
  | 'options'
  | 'org_id'
  | 'admins'
  | 'rights'
  | 'description'
  | 'image'
  | 'org'
  | 'has_org'
  | 'infos';

/** What screens read of a sphere that the store doesn't hold. */
export const SPHERE_DEFAULT: Required<Pick<SphereEntity, Defaulted>> = {
  external_id: 'default',
  name: '',
  news: 0,
  in_staff: false,
  write_access: false,
  max_file_size: 20,
  options: {},
  org_id: null,
  admins: [],
  rights: {},
  description: '',
  image: '',
  org: {},
  has_org: false,
  infos: '',
};

/**
 * The first source that isn't null or undefined wins: an explicit id, then the event's sphere,
 * then the route's parameter.
 */
export function getExternalId({ externalId, event, route }: SphereSource): string {
  const params = route?.params as { externalId?: string } | undefined;
  return (
    externalId ?? event?.sphere_external_id ?? params?.externalId ?? SPHERE_DEFAULT.external_id
  );
}

export const isSphereAccessible = ({ spheres }: RootState, props: SphereSource) =>
  spheres.allIds.includes(getExternalId(props));

/** Null unless the user belongs to the sphere. */
export const getSphereSelector = (state: RootState, props: SphereSource) =>
  isSphereAccessible(state, props) ? (state.spheres.byId[getExternalId(props)] ?? null) : null;

/**
 * One array for all callers: a fresh one at each call would look like a change to whoever compares
 * by reference.
 */
const NO_POSTS: number[] = [];

/**
 * Goes straight to byId, so unlike the field selectors it also answers for a stored sphere outside
 * the user's list.
 */
export const selectTruneIdsBySphere = ({ spheres }: RootState, props: SphereSource) =>
  spheres.byId[getExternalId(props)]?.trunes ?? NO_POSTS;

/**
 * Only null and undefined give way to the default; a stored 0, false or empty text is returned as
 * it is.
 */
const field =
  <Field extends Defaulted>(name: Field) =>
  (state: RootState, props: SphereSource) =>
    (getSphereSelector(state, props)?.[name] ??
      SPHERE_DEFAULT[name]) as (typeof SPHERE_DEFAULT)[Field];

export const getNameSelector = field('name');
export const getNewsSelector = field('news');
export const getInStaffSelector = field('in_staff');
export const getWriteAccessSelector = field('write_access');
export const getMaxFileSizeSelector = field('max_file_size');
export const getOptionsSelector = field('options');
export const getOrgIdSelector = field('org_id');
export const getAdminsSelector = field('admins');
export const getDescriptionSelector = field('description');
export const getImageSelector = field('image');
export const getHasOrgSelector = field('has_org');
export const getInfosSelector = field('infos');
export const getRightsSelector = field('rights');

/**
 * An unknown sphere is passed on as an empty object, for which getType finds no label and returns
 * an empty string.
 */
export const getTypeSelector = (state: RootState, props: SphereSource) =>
  getType(getSphereSelector(state, props) ?? {});

import { nameOrder } from '../i18n/nameOrder';
import { createTable, dropRecords, type EntityTable, patch } from './entityTable';
import { mergeProfileItemData, type ProfileItem } from './profileItems';

export const ProfileType = {
  ENHANCED: 'ENHANCED',
  ORGANIZATION: 'ORGANIZATION',
  PUBLIC: 'PUBLIC',
  SPHERE: 'SPHERE',
} as const;
export type ProfileType = (typeof ProfileType)[keyof typeof ProfileType];

type ProfileEntity = { name?: string; logo?: string; description?: string };

export type OrganizationProfileEntity = ProfileEntity & {
  id: number;
  landing_url?: string;
  color_theme?: { hexa?: string; hexa_links?: string; hexa_textButton?: string };
};

export type SphereProfileEntity = ProfileEntity & {
  external_id: string;
  color_theme?: { hexa?: string; [sentByPlatform: string]: unknown };
};

/** Whose profile it is: the network's that it is shown in, or nobody's. */
export type ProfileOwner = {
  type?: ProfileType | null;
  entity?: OrganizationProfileEntity | SphereProfileEntity | null;
};

/** One of the user's own profiles, with all its fields. */
export type ProfileV2 = ProfileOwner & { type: ProfileType; items: ProfileItem[] };

/** "PUBLIC", "ENHANCED", or the type, "_" and the id of the organization or sphere. */
export type ProfileKey = string;

/**
 * `allIds` lists the profiles that the platform has. `byId` also holds the templates of those that are
 * being created.
 */
export type ProfilesV2State = { data: EntityTable<ProfileV2, ProfileKey> };

type Sorted = { meta: { locale: string } };
/** The requests for a profile that stands in a list answer with a list of one. */
type OneProfile = Sorted & { payload: { data?: ProfileV2 | ProfileV2[] | null } };

export type ProfilesV2Actions = {
  FETCH_PROFILES_SUCCESS: Sorted & { payload: { data: ProfileV2[] } };
  FETCH_PROFILE_SUCCESS: OneProfile & { meta: { isTemplate?: boolean } };
  UPDATE_PROFILE_ITEM_SUCCESS: OneProfile;
  DELETE_PROFILE_SUCCESS: { meta: ProfileOwner };
};

export const initialProfilesV2: ProfilesV2State = { data: { byId: {}, allIds: [] } };

export const profilesV2 = createTable<ProfilesV2State, ProfilesV2Actions>(initialProfilesV2, {
  FETCH_PROFILES_SUCCESS: (state, { payload, meta }) => {
    const listed = payload.data.map(getProfileKey);
    const gone = state.data.allIds.filter((key) => !listed.includes(key));
    return takeIn({ data: dropRecords(state.data, gone) }, payload.data, meta);
  },
  FETCH_PROFILE_SUCCESS: (state, { payload, meta }) => takeIn(state, profilesOf(payload), meta),
  UPDATE_PROFILE_ITEM_SUCCESS: (state, { payload, meta }) =>
    takeIn(state, profilesOf(payload), meta),
  DELETE_PROFILE_SUCCESS: ({ data }, { meta }) => ({
    data: dropRecords(data, [getProfileKey(meta)]),
  }),
});

export const isSphereProfileEntity = (
  entity: ProfileOwner['entity'],
): entity is SphereProfileEntity =>
  ((entity as SphereProfileEntity | null | undefined)?.external_id ?? null) !== null;

export const isOrganizationProfileEntity = (
  entity: ProfileOwner['entity'],
): entity is OrganizationProfileEntity => Boolean(entity && 'id' in entity);

export function getProfileKey({ type, entity }: ProfileOwner): ProfileKey {
  if (!type) return '_';
  if (!entity) return type;
  if (isSphereProfileEntity(entity)) return `${type}_${entity.external_id}`;
  if (isOrganizationProfileEntity(entity)) return `${type}_${entity.id}`;
  return 'unknown';
}

const profilesOf = ({ data }: OneProfile['payload']) => [data ?? []].flat().slice(0, 1);

function takeIn(
  { data }: ProfilesV2State,
  profiles: ProfileV2[],
  { locale, isTemplate }: { locale: string; isTemplate?: boolean },
): ProfilesV2State {
  const byId = { ...data.byId };
  const keys = new Set(data.allIds);
  for (const profile of profiles) {
    const key = getProfileKey(profile);
    const stored = byId[key];
    const merged = { ...profile, items: mergeProfileItemData(profile.items, stored?.items) };
    byId[key] = stored ? patch(stored, merged) : merged;
    if (!isTemplate) keys.add(key);
  }
  return { data: patch(data, { byId, allIds: sortProfileKeyByName([...keys], byId, locale) }) };
}

/** The public profile, those of spheres and of organizations by name, the enhanced one. */
function sortProfileKeyByName(
  keys: ProfileKey[],
  byId: Record<ProfileKey, ProfileV2>,
  locale: string,
): ProfileKey[] {
  const order = nameOrder(locale);
  const nameOf = (key: ProfileKey) => byId[key]?.entity?.name ?? '';
  const ofNetworks = (type: ProfileType) =>
    keys
      .filter((key) => key.startsWith(type))
      .sort((one, other) => order(nameOf(one), nameOf(other)));
  return [
    ...keys.filter((key) => key === ProfileType.PUBLIC),
    ...ofNetworks(ProfileType.SPHERE),
    ...ofNetworks(ProfileType.ORGANIZATION),
    ...keys.filter((key) => key === ProfileType.ENHANCED),
  ];
}

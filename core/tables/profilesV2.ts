import type { ApiErrorBody } from '../api/errors';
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

export type ProfilesV2State = {
  data: EntityTable<ProfileV2, ProfileKey>;
  error: ApiErrorBody | null;
  isFetching: boolean;
};

type Refusal = { payload: ApiErrorBody };
/** The requests for a profile that stands in a list answer with a list of one. */
type OneProfile = { payload: { data?: ProfileV2 | ProfileV2[] | null } };
type Sorted = { meta: { locale: string } };

export type ProfilesV2Actions = {
  FETCH_PROFILES_START: object;
  FETCH_PROFILES_SUCCESS: Sorted & { payload: { data: ProfileV2[] } };
  FETCH_PROFILES_ERROR: Refusal;
  FETCH_PROFILE_START: object;
  FETCH_PROFILE_SUCCESS: Sorted & OneProfile;
  FETCH_PROFILE_ERROR: Refusal;
  UPDATE_PROFILE_ITEM_START: object;
  UPDATE_PROFILE_ITEM_SUCCESS: OneProfile;
  UPDATE_PROFILE_ITEM_ERROR: Refusal;
  DELETE_PROFILE_START: object;
  DELETE_PROFILE_SUCCESS: { meta: ProfileOwner };
  DELETE_PROFILE_ERROR: Refusal;
};

export const initialProfilesV2: ProfilesV2State = {
  data: { byId: {}, allIds: [] },
  error: null,
  isFetching: false,
};

const started = (state: ProfilesV2State) => patch(state, { isFetching: true });
const refused = (state: ProfilesV2State, { payload }: Refusal) =>
  patch(state, { error: payload, isFetching: false });
const received = (state: ProfilesV2State, data: ProfilesV2State['data']) =>
  patch(state, { data, error: null, isFetching: false });

export const profilesV2 = createTable<ProfilesV2State, ProfilesV2Actions>(
  initialProfilesV2,
  {
    FETCH_PROFILES_START: started,
    FETCH_PROFILES_SUCCESS: (state, { payload, meta }) => {
      const byId = buildById(payload.data);
      const allIds = sortProfileKeyByName(Object.keys(byId), byId, meta.locale);
      return received(state, { byId, allIds });
    },
    FETCH_PROFILES_ERROR: refused,

    FETCH_PROFILE_START: started,
    FETCH_PROFILE_SUCCESS: (state, { payload, meta }) => {
      const profile = getProfile(payload);
      if (!profile) return received(state, state.data);
      const { byId, allIds } = updateProfile(state.data, profile);
      const key = getProfileKey(profile);
      if (allIds.includes(key)) return received(state, { byId, allIds });
      const sorted = sortProfileKeyByName([...allIds, key], byId, meta.locale);
      return received(state, { byId, allIds: sorted });
    },
    FETCH_PROFILE_ERROR: refused,

    UPDATE_PROFILE_ITEM_START: started,
    UPDATE_PROFILE_ITEM_SUCCESS: (state, { payload }) => {
      const profile = getProfile(payload);
      return received(state, profile ? updateProfile(state.data, profile) : state.data);
    },
    UPDATE_PROFILE_ITEM_ERROR: refused,

    DELETE_PROFILE_START: started,
    DELETE_PROFILE_SUCCESS: (state, { meta }) =>
      received(state, dropRecords(state.data, [getProfileKey(meta)])),
    DELETE_PROFILE_ERROR: refused,
  },
  { isFetching: false },
);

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

const buildById = (profiles: ProfileV2[]): Record<ProfileKey, ProfileV2> =>
  Object.fromEntries(profiles.map((profile) => [getProfileKey(profile), profile]));

const getProfile = ({ data }: OneProfile['payload']) => (Array.isArray(data) ? data[0] : data);

function updateProfile({ byId, allIds }: ProfilesV2State['data'], profile: ProfileV2) {
  const key = getProfileKey(profile);
  const stored = byId[key];
  const items = mergeProfileItemData(profile.items, stored?.items);
  return { byId: { ...byId, [key]: { ...stored, ...profile, items } }, allIds };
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

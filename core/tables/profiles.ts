import { dictionary } from './dictionary';
import { appendOnce, createTable, type EntityTable, patch } from './entityTable';
import type { OrgRole } from './orgs';

export type MiniProfilePerson = {
  login: string;
  /** Also the person's id in discussions. */
  external_id: string;
  complete_name?: string;
  sname?: string;
  fname?: string;
  avatar?: string;
  bio?: string;
  verified?: boolean;
};

export type MiniProfileCustomField = { type: string; name: string; value: unknown };

/** A person as seen in one context: everywhere, in a sphere or in an organization. */
export type MiniProfile = {
  /** "default", or the sphere's or the organization's id. */
  id?: string | number;
  person: MiniProfilePerson;
  /** The picture in this context, in the place of the person's own. */
  avatar?: string;
  roles?: OrgRole[];
  bio_original?: string;
  /** An empty list when there are none, as the platform sends it. */
  improved?: Record<string, string> | never[];
  profile_detail_show?: boolean;
  custom_fields?: Record<string, MiniProfileCustomField> | never[];
  nb_trunies?: number | string;
  badge?: boolean;
  is_me?: boolean;
  is_in_this_sphere?: boolean;
  'org-admin'?: boolean;
  'sphere-admin'?: boolean;
  'sphere-staff'?: boolean;
  can_invite?: boolean;
  /** The spheres that the user shares with the person. */
  sharedSpheres?: object[];
};

/** The user's own profile in each context. */
export type ProfilesState = EntityTable<MiniProfile, string | number>;

export type ProfilesActions = {
  ADD_PROFILE: { entity: Record<string, MiniProfile>; id: string | number };
};

export const initialProfiles: ProfilesState = { byId: dictionary(), allIds: [] };

export const profiles = createTable<ProfilesState, ProfilesActions>(initialProfiles, {
  ADD_PROFILE: ({ byId, allIds }, { entity, id }) => {
    const next = patch(byId, entity);
    return { byId: next === byId ? byId : dictionary(next), allIds: appendOnce(allIds, id) };
  },
});

import { createSelector } from '@reduxjs/toolkit';
import { isGateConnexion } from '../../api/restClient';
import { getOwnOrgs } from '../../orgs/selectors';
import type { RootState } from '../../store/rootReducer';
import type { OrgEntity, OrgsState } from '../../tables/orgs';
import {
  getProfileKey,
  type ProfileKey,
  ProfileType,
  type ProfileV2,
} from '../../tables/profilesV2';
import type { SpheresState } from '../../tables/spheres';
import { getAllIds } from './selectors';

/** With this option each organization of a federation has profiles of its own. */
const OWN_PROFILES = 72;

const hasNoChildren = ({ children_id_name }: OrgEntity) => children_id_name?.length === 0;

const organizationsOf = ({ allIds, byId }: OrgsState) => allIds.flatMap((id) => byId[id] ?? []);

export const organizationStub = ({ id, name, color }: OrgEntity): ProfileV2 => ({
  type: ProfileType.ORGANIZATION,
  entity: { id: Number(id), name, color_theme: { hexa: color } },
  items: [],
});

/** An empty profile for every network that may get one and has none yet. */
export function generateNewProfilesList(
  keys: ProfileKey[],
  orgs: OrgsState,
  spheres: Pick<SpheresState, 'allIds' | 'byId'>,
): ProfileV2[] {
  const ofOrganizations = organizationsOf(orgs)
    .filter(
      (org) => org.options?.[OWN_PROFILES] === true || (!org.has_parent && hasNoChildren(org)),
    )
    .map(organizationStub);
  const ofSpheres = spheres.allIds
    .flatMap((id) => spheres.byId[id] ?? [])
    .filter(({ has_org }) => !has_org)
    .map(
      ({ external_id, name, color_hexa }): ProfileV2 => ({
        type: ProfileType.SPHERE,
        entity: { external_id, name, color_theme: { hexa: color_hexa } },
        items: [],
      }),
    );
  return [...ofOrganizations, ...ofSpheres].filter((stub) => !keys.includes(getProfileKey(stub)));
}

export const getNewProfiles = createSelector(
  getAllIds,
  getOwnOrgs,
  ({ spheres }: RootState) => spheres,
  generateNewProfilesList,
);

/** On a platform of its own, an organization without others gives each member one profile and no more. */
export function getSingleOrganization(state: RootState) {
  const root = organizationsOf(getOwnOrgs(state)).find(({ parent_id }) => parent_id === null);
  const isSingle =
    root && isGateConnexion() && hasNoChildren(root) && !root.options?.[OWN_PROFILES];
  return isSingle ? root : undefined;
}

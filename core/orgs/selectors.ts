import { createSelector } from '@reduxjs/toolkit';
import type { RootState } from '../store/rootReducer';
import type { OrgEntity, OrgRole, OrgsState } from '../tables/orgs';
import { getOrgsIds } from '../tables/summary';

export const TypeMember = { MEMBER: 1, VISITOR: 2 } as const;

type OrgProps = {
  orgId?: number | string | null;
  route?: { params?: object };
};

/** The table, listing only the organizations that the user belongs to. */
export const getOwnOrgs = createSelector(
  [getOrgsIds, ({ orgs }: RootState) => orgs.byId],
  (ids, byId): OrgsState => ({ byId, allIds: ids.map(String) }),
);

/** The organization that a screen or a component is about. */
export function getOrgId({ orgId, route }: OrgProps): number | string {
  const { id, orgId: routeOrgId, externalId } = (route?.params ?? {}) as Record<string, string>;
  return orgId ?? id ?? routeOrgId ?? externalId ?? 'default';
}

export function getOrgSelector({ orgs }: RootState, props: OrgProps) {
  const id = String(getOrgId(props));
  return orgs.allIds.includes(id) ? (orgs.byId[id] ?? null) : null;
}

const NO_OPTIONS: Record<string, unknown> = {};

export const getOrgOptionsSelector = (state: RootState, props: OrgProps) =>
  getOrgSelector(state, props)?.options ?? NO_OPTIONS;

const NO_ROLES: OrgRole[] = [];

export const getRolesSelector = (state: RootState, props: OrgProps) =>
  getOrgSelector(state, props)?.roles ?? NO_ROLES;

export const getNameOrgSelector = (state: RootState, props: OrgProps) =>
  getOrgSelector(state, props)?.name ?? '';

export const getBannerPortalSelector = (state: RootState, props: OrgProps) =>
  getOrgSelector(state, props)?.banners?.portal ?? null;

export const getColorOrgSelector = (state: RootState, props: OrgProps) =>
  getOrgSelector(state, props)?.color || null;

/** For texts and glyphs: a light colour can't be read on white. */
export function getThemeColorOrgSelector(state: RootState, props: OrgProps) {
  const org = getOrgSelector(state, props);
  return (org?.color_is_light && org.color_hexa_darken) || org?.color || null;
}

export const canCreateSphere = ({ right_create_sphere }: Pick<OrgEntity, 'right_create_sphere'>) =>
  right_create_sphere ?? false;

export const getSubOrganizations = (state: RootState) => state.federations.suborganizations;
export const getChildrenOrganizations = (state: RootState) => state.federations.children;

/** Visitors see an organization without belonging to it, as does everybody who hasn't loaded it. */
export const getTypeMemberSelector = (state: RootState, props: OrgProps) =>
  getOrgSelector(state, props)?.type_member ?? TypeMember.VISITOR;

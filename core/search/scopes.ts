import { isGateConnexion } from '../api/restClient';
import { NativeConfig } from '../config/nativeConfig';
import {
  ORG_PROFILE,
  type ProfileRouteParams,
  PUBLIC_PROFILE,
  SPHERE_PROFILE,
} from '../profiles/openProfile';
import { isEnabled, Settings, type SphereOptions } from '../spheres/options';
import {
  type SearchParams,
  type SearchPlace,
  UnifiedSearchCategory,
  UnifiedSearchScope,
} from './searchParams';

const { MY_NETWORK, KELVARO_NETWORK, ORG, SPHERE } = UnifiedSearchScope;
const { PEOPLE, BOXRESOURCES, ARTICLES } = UnifiedSearchCategory;

const CONST_OPT_DIRECTORY_MENU_DEL = 39;

/** On a platform with a gate, its organization stands in wherever a search has none. */
export const getGateOrgId = () =>
  (isGateConnexion() && Number.parseInt(NativeConfig.GATE_ORG_ID, 10)) || undefined;

export function offeredScopes({ orgId, sphereId }: SearchPlace): UnifiedSearchScope[] {
  return [
    MY_NETWORK,
    ...(isGateConnexion() ? [] : [KELVARO_NETWORK]),
    ...(orgId ? [ORG] : []),
    ...(sphereId ? [SPHERE] : []),
  ];
}

/** A search opened again from another place may have lost its scope: it then looks everywhere. */
export const withinReach = (searchParams: SearchParams, place: SearchPlace): SearchParams =>
  offeredScopes(place).includes(searchParams.scope)
    ? searchParams
    : { ...searchParams, scope: MY_NETWORK };

export type PlaceOptions = { sphere: SphereOptions; org: Record<string, unknown> };

/** The key of the reason why a category can't be searched in a scope, if it can't. */
export function whyUnavailable({ scope, category }: SearchParams, { sphere, org }: PlaceOptions) {
  if (scope === ORG && category === PEOPLE && org[CONST_OPT_DIRECTORY_MENU_DEL]) {
    return 'search-people-not-available-org';
  }
  if (scope !== SPHERE) return undefined;
  if (category === ARTICLES) return 'search-article-not-available';
  // Options that are still to come rule nothing out.
  if (Object.keys(sphere).length === 0) return undefined;
  const showsPeople =
    isEnabled(sphere, Settings.SHOW_LIST_MEMBERS) && !isEnabled(sphere, Settings.HIDE_USERS);
  if (category === PEOPLE && !showsPeople) return 'search-people-not-available-sphere';
  if (category === BOXRESOURCES && !isEnabled(sphere, Settings.BOX)) {
    return 'search-files-not-available-sphere';
  }
  return undefined;
}

/** Which of a person's profiles a search in that scope opens. */
export function profileContextOf(
  scope: UnifiedSearchScope,
  { orgId, sphereId }: SearchPlace,
): Pick<ProfileRouteParams, 'type' | 'entityId'> {
  if (scope === SPHERE) return { type: SPHERE_PROFILE, entityId: sphereId };
  if (scope === ORG || isGateConnexion()) return { type: ORG_PROFILE, entityId: orgId?.toString() };
  return { type: PUBLIC_PROFILE };
}

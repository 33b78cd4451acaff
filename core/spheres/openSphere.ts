import { type Opener, openRoute } from '../ui/routes/openRoute';

export type SphereRouteParams = { externalId: string };

export type SphereTabsParams = {
  screen: 'Messages' | 'Members' | 'Tools' | 'Settings';
  params: SphereRouteParams;
};

const feedOf = (externalId: string): SphereTabsParams => ({
  screen: 'Messages',
  params: { externalId },
});

/** Each sphere has a stack of its own: opened again, it is shown again as it was. */
export function openSphere(navigation: Opener, externalId: string) {
  const params = feedOf(externalId);
  openRoute(navigation, 'Online', { screen: 'SphereBottomTab', params }, externalId);
}

/** Opens a sphere's feed with a screen over it. Of two openings in a row only the second would count. */
export function openSphereUnder(
  navigation: Opener,
  externalId: string,
  above: { name: keyof KelvaroRoutes; params: object },
) {
  const routes = [{ name: 'SphereBottomTab', params: feedOf(externalId) }, above];
  openRoute(navigation, 'Online', { state: { routes } }, externalId);
}

import { type Opener, openRoute } from '../ui/routes/openRoute';

export type SphereRouteParams = { externalId: string };

export type SphereTabsParams = {
  screen: 'Messages' | 'Members' | 'Tools' | 'Settings';
  params: SphereRouteParams;
};

/** Each sphere has a stack of its own: opened again, it is shown again as it was. */
export function openSphere(navigation: Opener, externalId: string) {
  const params = { screen: 'Messages', params: { externalId } };
  openRoute(navigation, 'Online', { screen: 'SphereBottomTab', params }, externalId);
}

import { type Opener, openRoute } from '../ui/routes/openRoute';

/** Each organization has one portal: opened again, it is shown again. */
export function openPortal(navigation: Opener, id: number, name: string) {
  const params = { screen: 'HomePortal', params: { id, name } };
  openRoute(navigation, 'PortalBottomTab', params, String(id));
}

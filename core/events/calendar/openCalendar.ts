import { type Opener, openRoute } from '../../ui/routes/openRoute';

/** Any other than a sphere's is the calendar of the organization `id`, as in a portal's tab. */
export type CalendarRouteParams =
  { type: 'SPHERE_CALENDAR'; externalId: string } | { type?: 'ORG_CALENDAR'; id: number | string };

export function openCalendar(navigation: Opener, externalId: string) {
  openRoute(navigation, 'Calendar', { type: 'SPHERE_CALENDAR', externalId }, externalId);
}

import { type Opener, openRoute } from './openRoute';

/** Closes whatever lies over the home, down to a text that somebody is typing: see `coveringRules`. */
export function goHome(navigation: Opener, tab?: string) {
  openRoute(navigation, 'Online', {
    screen: 'HomeBottomTab',
    ...(tab && { params: { screen: tab } }),
  });
}

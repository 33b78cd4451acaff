import { type NavigationAction, StackActions } from '@react-navigation/native';
import { type Opener, openRoute } from './openRoute';

type Navigation = Opener & {
  getParent: () => Navigation | undefined;
  getState: () => { routes: readonly unknown[] } | undefined;
  dispatch: (action: NavigationAction) => void;
};

const rootOf = (navigation: Navigation): Navigation => {
  const parent = navigation.getParent();
  return parent ? rootOf(parent) : navigation;
};

/** Closes every sphere's own stack, and all that lies over the home in the first one. */
export function goHome(navigation: Navigation, tab?: string) {
  const root = rootOf(navigation);
  if ((root.getState()?.routes.length ?? 0) > 1) root.dispatch(StackActions.popToTop());
  openRoute(root, 'Online', { screen: 'HomeBottomTab', ...(tab && { params: { screen: tab } }) });
}

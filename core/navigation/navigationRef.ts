import { createNavigationContainerRef, StackActions } from '@react-navigation/native';

export const navigationRef = createNavigationContainerRef();

/** Opens a route from outside every screen; before the container is ready nothing happens. */
export function navigateRef(name: string, params?: object) {
  if (navigationRef.isReady())
    (navigationRef.navigate as (...route: unknown[]) => void)(name, params);
}

export function replaceRef(name: string, params?: object) {
  if (navigationRef.isReady()) navigationRef.dispatch(StackActions.replace(name, params));
}

declare global {
  /** Every route of the app with the record it takes; core/navigation fills it in. */
  interface KelvaroRoutes {}
}

type RouteState = {
  routeNames: readonly string[];
  routes: readonly { name: string; params?: object }[];
};

/** What opening needs of a screen's navigation, or of the container's reference. */
export type Opener = {
  getState: () => RouteState | undefined;
  getParent?: () => Opener | undefined;
  // biome-ignore lint/suspicious/noExplicitAny: each navigator names its own routes and parameters
  navigate: (...route: any[]) => void;
};

type Params<Name extends keyof KelvaroRoutes> = undefined extends KelvaroRoutes[Name]
  ? [params?: KelvaroRoutes[Name], key?: string]
  : [params: KelvaroRoutes[Name], key?: string];

function topmostRoute(from: Opener | undefined, name: string) {
  for (let navigator = from; navigator; navigator = navigator.getParent?.()) {
    const state = navigator.getState();
    if (state?.routeNames.includes(name)) {
      return state.routes.findLast((route) => route.name === name);
    }
  }
}

const keyOf = (params?: object) => (params as { routeKey?: string } | undefined)?.routeKey;

/**
 * Opens a route. With a key, the route that has it is shown again and what lay above closes, or a
 * new one is pushed. Without, the topmost route of that name is reused, and it keeps its key.
 */
export function openRoute<Name extends keyof KelvaroRoutes>(
  navigation: Opener,
  name: Name,
  ...[params, key]: Params<Name>
) {
  const routeKey = key ?? keyOf(topmostRoute(navigation, name)?.params);
  navigation.navigate(name, routeKey ? { ...(params as object), routeKey } : params, { pop: true });
}

/** For each screen that openers give a key. */
export const getRouteId = ({ params }: { params?: object }) => keyOf(params);

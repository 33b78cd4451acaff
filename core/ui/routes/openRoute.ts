import type {
  NavigationAction,
  ParamListBase,
  Router,
  StackNavigationState,
} from '@react-navigation/native';
import { closeDownToText, holdsText } from './typedText';

declare global {
  /** Every route of the app with the record it takes; core/navigation fills it in. */
  interface KelvaroRoutes {}
}

/** What opening needs of a screen's navigation, or of the container's reference. */
export type Opener = {
  // biome-ignore lint/suspicious/noExplicitAny: each navigator names its own routes and parameters
  navigate: (...route: any[]) => void;
};

type Params<Name extends keyof KelvaroRoutes> = undefined extends KelvaroRoutes[Name]
  ? [params?: KelvaroRoutes[Name], key?: string]
  : [params: KelvaroRoutes[Name], key?: string];

/** Opens a route by `openingRules`. An entity's id as the key keeps it from being opened twice. */
export function openRoute<Name extends keyof KelvaroRoutes>(
  navigation: Opener,
  name: Name,
  ...[params, key]: Params<Name>
) {
  navigation.navigate(name, key ? { ...(params as object), routeKey: key } : params);
}

type KeyedParams = { routeKey?: string; screen?: string; params?: KeyedParams };

const keyOf = ({ params }: { params?: object }) => (params as KeyedParams | undefined)?.routeKey;

/** Navigators follow a nested record once: one that an opener holds on to must count again. */
const renew = (params: KeyedParams | undefined): KeyedParams | undefined =>
  params && { ...params, ...(params.screen && { params: renew(params.params) }) };

/**
 * How every stack opens a route, for its `UNSTABLE_router`. With a key, the route that has it is
 * shown again and what lay above closes, or a new one is pushed. Without, that holds for the topmost
 * route of the name, which keeps its key. A dialog or a sheet closes nothing that way: it opens anew,
 * unless it is in front. Where somebody has typed, nothing of this closes the screen: the route opens
 * anew above it, and a return to the first screen ends there.
 */
export function openingRules<Action extends NavigationAction>(
  stack: Router<StackNavigationState<ParamListBase>, Action>,
  isPresented = (_routeName: string): boolean => false,
): Partial<typeof stack> {
  return {
    getStateForAction: (state, action, options) => {
      if (action.type === 'POP_TO_TOP') return state.index > 0 ? closeDownToText(state) : null;
      if (action.type !== 'NAVIGATE') return stack.getStateForAction(state, action, options);
      const { name, params } = action.payload as { name: string; params?: KeyedParams };
      const shown = state.routes.findLast((route) => route.name === name);
      const routeKey = params?.routeKey ?? (shown && keyOf(shown));
      const payload = {
        ...action.payload,
        params: routeKey ? { ...renew(params), routeKey } : renew(params),
        pop: true,
      };
      const routeGetIdList = { ...options.routeGetIdList, [name]: keyOf };
      const open = { ...action, payload };
      const next = stack.getStateForAction(state, open, { ...options, routeGetIdList });
      const closing = next ? state.routes.slice(next.routes.length) : [];
      if (!closing.some((route) => isPresented(name) || holdsText(route))) return next;
      return stack.getStateForAction(state, { ...open, type: 'PUSH' }, options);
    },
  };
}

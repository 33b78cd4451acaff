import type { NavigationState, PartialState } from '@react-navigation/native';
import { openingRules } from './openRoute';
import { holdsText } from './typedText';

type State = NavigationState | PartialState<NavigationState>;
type Stack = { key?: string; name: string; state?: State };

/** Its routes up to the topmost one where somebody has typed, or else the first alone. */
function closeDownToText<Level extends State>(stack: Level): Level {
  const index = Math.max(0, stack.routes.findLastIndex(holdsText));
  const routes = stack.routes.slice(0, index + 1).map((route, place) => {
    const isNested = place === index && route.state?.type === 'stack';
    return isNested ? { ...route, state: closeDownToText(route.state as State) } : route;
  });
  return { ...stack, index, routes } as Level;
}

/**
 * The `openingRules` of the stack that holds the others. There is one home, in the first of them.
 * iOS keeps sheets and dialogs above all stacks: one that comes to lie beneath another closes its own.
 */
export function coveringRules(isPresented: (routeName: string) => boolean): typeof openingRules {
  const withoutPresented = (stack: Stack): Stack => {
    const { state } = stack;
    // A card that opens over a presented screen is presented too.
    const lowest = state?.routes.findIndex(({ name }) => isPresented(name)) ?? 0;
    if (lowest < 1) return stack;
    const routes = state?.routes.slice(0, lowest);
    return { ...stack, state: { ...state, index: lowest - 1, routes } as typeof state };
  };
  return (stack) => {
    const { getStateForAction = stack.getStateForAction } = openingRules(stack);
    return {
      getStateForAction: (state, action, options) => {
        const { params } = (action.payload ?? {}) as { params?: { screen?: string } };
        const opensHome = action.type === 'NAVIGATE' && params?.screen === 'HomeBottomTab';
        const from = opensHome ? closeDownToText(state) : state;
        if (opensHome && from.routes.some(holdsText)) return from;
        const next = getStateForAction(from, action, options);
        if (!next || next === state) return next;
        const top = next.routes.at(-1);
        const routes = next.routes.map((each) => (each === top ? each : withoutPresented(each)));
        // Where somebody has typed in a sheet, nothing can open over it.
        const closesText = routes.some((each, place) => {
          const before = next.routes[place];
          return before && holdsText(before) && !holdsText(each);
        });
        return closesText ? state : ({ ...next, routes } as typeof next);
      },
      // A screen that lies beneath other stacks would close them by what it opens.
      getStateForRouteFocus: (state, key) => {
        const next = stack.getStateForRouteFocus(state, key);
        return state.routes.slice(next.routes.length).some(holdsText) ? state : next;
      },
    };
  };
}

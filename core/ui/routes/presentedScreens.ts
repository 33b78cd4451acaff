import type { NavigationState, PartialState } from '@react-navigation/native';
import { openingRules } from './openRoute';

type Stack = { state?: NavigationState | PartialState<NavigationState> };

/**
 * The `openingRules` of the stack that holds the others. iOS keeps sheets and dialogs above them all:
 * a stack that comes to lie beneath another one closes its own.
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
        const next = getStateForAction(state, action, options);
        if (!next || next === state) return next;
        const top = next.routes.at(-1);
        const routes = next.routes.map((each) => (each === top ? each : withoutPresented(each)));
        return { ...next, routes } as typeof next;
      },
    };
  };
}

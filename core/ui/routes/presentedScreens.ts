import { openingRules } from './openRoute';
import { closeDownToText, holdsText, type Route } from './typedText';

type Params = { routeKey?: string; screen?: string; params?: object };

/**
 * The `openingRules` of the stack that holds the others. There is one home, in the first of them.
 * iOS keeps sheets and dialogs above them all: a stack that comes to lie beneath another one closes
 * its own, and over one where somebody has typed, what has a stack of its own opens in the same one.
 */
export function coveringRules(isPresented: (routeName: string) => boolean): typeof openingRules {
  // A card that opens over a presented screen is presented too.
  const presentedIn = ({ state }: Route) => {
    const lowest = state?.routes.findIndex(({ name }) => isPresented(name)) ?? 0;
    return lowest < 1 ? [] : (state?.routes.slice(lowest) ?? []);
  };
  const withoutPresented = <Each extends Route>(stack: Each): Each => {
    const { length } = presentedIn(stack);
    if (!stack.state || length === 0) return stack;
    const routes = stack.state.routes.slice(0, -length);
    return { ...stack, state: { ...stack.state, index: routes.length - 1, routes } };
  };
  return (stack) => {
    const { getStateForAction = stack.getStateForAction } = openingRules(stack);
    return {
      getStateForAction: (state, action, options) => {
        const { params } = (action.payload ?? {}) as { params?: Params };
        const opensHome = action.type === 'NAVIGATE' && params?.screen === 'HomeBottomTab';
        const from = opensHome ? closeDownToText(state) : state;
        if (opensHome && from.routes.some(holdsText)) return from;
        const next = getStateForAction(from, action, options);
        if (!next || next === state) return next;
        const covered = next.routes.slice(0, -1);
        if (covered.some((each) => presentedIn(each).some(holdsText))) {
          if (!params?.screen) return state;
          const { routeKey, ...record } = params;
          const inside = { ...record, params: { ...record.params, routeKey } };
          const payload = { ...action.payload, params: inside };
          return getStateForAction(state, { ...action, payload }, options);
        }
        const routes = [...covered.map(withoutPresented), ...next.routes.slice(-1)];
        return { ...next, routes } as typeof next;
      },
      // What a covered screen opens would close the stacks above it.
      getStateForRouteFocus: (state, key) => {
        const next = stack.getStateForRouteFocus(state, key);
        return state.routes.slice(next.routes.length).some(holdsText) ? state : next;
      },
    };
  };
}

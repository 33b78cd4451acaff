import { type NavigationAction, StackActions } from '@react-navigation/native';
import { openingRules } from './openRoute';

const CLOSE_PRESENTED = 'CLOSE_PRESENTED';

/** iOS keeps sheets and dialogs above all stacks: another sphere's stack would open beneath them. */
export function closePresentedScreens(navigation: {
  dispatch: (action: NavigationAction) => void;
}) {
  navigation.dispatch({ type: CLOSE_PRESENTED });
}

/** The `openingRules` of a stack that follows `closePresentedScreens`. */
export function presentingRules(isPresented: (routeName: string) => boolean): typeof openingRules {
  return (stack) => {
    const { getStateForAction = stack.getStateForAction } = openingRules(stack);
    return {
      getStateForAction: (state, action, options) => {
        if (action.type !== CLOSE_PRESENTED) return getStateForAction(state, action, options);
        // A card that opens over a presented screen is presented too.
        const lowest = state.routes.findIndex(({ name }) => isPresented(name));
        if (lowest < 1) return state;
        const pop = StackActions.pop(state.routes.length - lowest) as typeof action;
        return stack.getStateForAction(state, pop, options);
      },
    };
  };
}

import { CommonActions, type NavigationState } from '@react-navigation/native';
import { isStep } from './scenarios';

type Navigation = {
  getState: () => Readonly<NavigationState> | undefined;
  getParent: () => { isFocused: () => boolean } | undefined;
};

/** A run of the wizard is known by its first step's key. There is none while the wizard is closed. */
export const getRun = (navigation: Navigation) => navigation.getState()?.routes.find(isStep)?.key;

/** Whether one of the steps is in front, or a dialog over it. */
export function isWizardShown(navigation: Navigation) {
  const screen = navigation.getState()?.routes.findLast(({ name }) => !name.endsWith('Modal'));
  return !!screen && isStep(screen) && !!navigation.getParent()?.isFocused();
}

/** Takes the steps out of their stack, and leaves what lies over them. */
export function closeSteps(stack: Readonly<NavigationState>) {
  const routes = stack.routes.filter((route) => !isStep(route));
  return {
    ...CommonActions.reset({ ...stack, routes, index: routes.length - 1 }),
    target: stack.key,
  };
}

import { CommonActions, type NavigationState } from '@react-navigation/native';

export const TREE = 'Articles';

/** Leaves the tree alone in a portal's stack of articles, whether it was there or not. */
export function showTree(stack: Readonly<NavigationState>) {
  const tree = stack.routes.find(({ name }) => name === TREE) ?? { name: TREE };
  return { ...CommonActions.reset({ index: 0, routes: [tree as never] }), target: stack.key };
}

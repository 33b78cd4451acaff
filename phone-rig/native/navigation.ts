/*
 * Finds the app's navigation by walking React's tree from its root until a `value` prop has
 * `getCurrentRoute`.
 */
import type { NativeAnswers } from '../protocol.ts';
import { outermostFiber } from './fabric.ts';

type Navigation = Pick<NativeAnswers, 'navigate' | 'goBack'> & {
  getCurrentRoute: NativeAnswers['route'];
};

type Fiber = {
  return: Fiber | null;
  child: Fiber | null;
  sibling: Fiber | null;
  stateNode: { current: Fiber };
  memoizedProps?: { value?: Partial<Navigation> };
};

/** A release has no global for its navigation: it is found among the values of React's contexts. */
export function findNavigation(): Navigation {
  let root = outermostFiber() as Fiber;
  while (root.return) root = root.return;
  // The root's `current` is the tree that React committed last, so the walk can't begin in an
  // outdated copy.
  const unseen = [root.stateNode.current];
  for (let fiber = unseen.pop(); fiber; fiber = unseen.pop()) {
    const value = fiber.memoizedProps?.value;
    if (value?.getCurrentRoute) return value as Navigation;
    // The child is pushed last and so popped first: a branch is searched to its depth before its
    // siblings.
    unseen.push(...[fiber.sibling, fiber.child].filter((next) => next !== null));
  }
  throw new Error('The app shows no navigation');
}

import { NavigationContainerRefContext } from '@react-navigation/native';
import { createContext, use } from 'react';
import { type State, typed } from './typedText';

/**
 * Whether a route is no card: a dialog, around which one sees what lies beneath, or what covers most
 * of that or all, such as a profile or a photo. With a presentation, whether it has that one.
 */
export const IsPresented = createContext((_routeName: string, _as?: string): boolean => false);

/**
 * For what opens a screen after an answer: it does so only where people still are when that comes.
 * The function notes the screen in front, and what it returns tells whether that still is, be it
 * under a dialog, and nobody has typed since.
 */
export function usePlace() {
  const container = use(NavigationContainerRefContext);
  const isPresented = use(IsPresented);

  const keyInFront = ({ type, index, routes }: State): string | undefined => {
    const route =
      type === 'stack'
        ? routes.findLast(({ name }) => !isPresented(name) || isPresented(name, 'modal'))
        : routes[index ?? 0];
    return route?.state ? keyInFront(route.state) : route?.key;
  };
  const find = () => {
    const root = container?.getRootState();
    return root && keyInFront(root);
  };

  return () => {
    const place = find();
    const before = new Map(typed);
    return () => find() === place && [...typed].every(([key, text]) => before.get(key) === text);
  };
}

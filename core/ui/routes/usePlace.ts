import { NavigationContainerRefContext } from '@react-navigation/native';
import { createContext, use } from 'react';
import type { State } from './typedText';

/** Whether a route is a dialog or a sheet, around which one sees what lies beneath. */
export const IsPresented = createContext((_routeName: string): boolean => false);

/**
 * For what opens a screen after an answer: it does so only where people still are when that comes.
 * The function notes the screen in front, and what it returns tells whether that still is, be it
 * under a dialog.
 */
export function usePlace() {
  const container = use(NavigationContainerRefContext);
  const isPresented = use(IsPresented);

  const keyInFront = ({ type, index, routes }: State): string | undefined => {
    const route =
      type === 'stack' ? routes.findLast(({ name }) => !isPresented(name)) : routes[index ?? 0];
    return route?.state ? keyInFront(route.state) : route?.key;
  };
  const find = () => {
    const root = container?.getRootState();
    return root && keyInFront(root);
  };

  return () => {
    const place = find();
    return () => find() === place;
  };
}

import { type NavigationState, type PartialState, useRoute } from '@react-navigation/native';
import { useLayoutEffect } from 'react';

export type State = NavigationState | PartialState<NavigationState>;
export type Route = { key?: string; state?: State };

/** The routes on which somebody has typed, with the text where `usePlace` must see it grow. */
export const typed = new Map<string, string | true>();

/** Keeps a screen open while somebody has typed there: only their own way back still closes it. */
export function useTypedText(text: string | boolean) {
  const { key } = useRoute();
  useLayoutEffect(() => {
    if (!text) return undefined;
    typed.set(key, text);
    return () => void typed.delete(key);
  }, [key, text]);
}

/** Whether closing the route would take a text with it, be it in a stack of its own. */
export const holdsText = ({ key = '', state }: Route): boolean =>
  typed.has(key) || !!state?.routes.some(holdsText);

/** A stack's routes up to the topmost one where somebody has typed, or else the first alone. */
export function closeDownToText<Stack extends State>(stack: Stack): Stack {
  const index = Math.max(0, stack.routes.findLastIndex(holdsText));
  const routes = stack.routes.slice(0, index + 1).map((route, place) => {
    const isStack = place === index && route.state?.type === 'stack';
    return isStack ? { ...route, state: closeDownToText(route.state as State) } : route;
  });
  return { ...stack, index, routes };
}

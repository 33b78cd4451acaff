import { useRoute } from '@react-navigation/native';
import { useLayoutEffect } from 'react';

type Route = { key?: string; state?: { routes: readonly Route[] } };

/** The routes on which somebody has typed. */
const typed = new Set<string>();

/** Keeps a screen open while somebody has typed there: only their own way back still closes it. */
export function useTypedText(isTyped: boolean) {
  const { key } = useRoute();
  useLayoutEffect(() => {
    if (!isTyped) return undefined;
    typed.add(key);
    return () => void typed.delete(key);
  }, [key, isTyped]);
}

/** Whether closing the route would take a text with it, be it in a stack of its own. */
export const holdsText = ({ key = '', state }: Route): boolean =>
  typed.has(key) || !!state?.routes.some(holdsText);

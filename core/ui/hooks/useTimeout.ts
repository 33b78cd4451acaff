import { useEffect, useEffectEvent } from 'react';

/** Calls the latest callback once, `delay` milliseconds after the first display. */
export function useTimeout(callback: (() => void) | undefined, delay = 0) {
  const call = useEffectEvent(() => callback?.());
  useEffect(() => {
    const timer = setTimeout(() => call(), delay);
    return () => clearTimeout(timer);
  }, [delay]);
}

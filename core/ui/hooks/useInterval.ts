import { useEffect, useEffectEvent } from 'react';

/** Calls the latest callback every `delay` milliseconds. */
export function useInterval(callback: () => void, delay: number) {
  const call = useEffectEvent(callback);
  useEffect(() => {
    const timer = setInterval(() => call(), delay);
    return () => clearInterval(timer);
  }, [delay]);
}

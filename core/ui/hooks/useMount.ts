import { type EffectCallback, useEffect } from 'react';

/** Runs the effect once, after the first display; what it returns runs when the component goes. */
export function useMount(effect: EffectCallback) {
  // biome-ignore lint/correctness/useExhaustiveDependencies: later effects are never run
  useEffect(effect, []);
}

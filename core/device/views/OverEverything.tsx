import type { PropsWithChildren } from 'react';

/** Draws above every screen; most systems do so by themselves for what stands last. */
export function OverEverything({ children }: PropsWithChildren) {
  return children;
}

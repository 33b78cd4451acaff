import { useEffect, useState } from 'react';
import { NEWS } from '../orgs/summary';
import { useLoad } from '../store/useLoad';

const PATIENCE_MS = 1000;

/**
 * Spheres are sorted by their counts, which come after them. A home that had nothing stored keeps
 * its blocks closed until then, or for a second: nothing changes places under the finger.
 */
export function useFirstLoad(hasBlocks: boolean) {
  const [isFirstLoad] = useState(!hasBlocks);
  const [isSettled, setIsSettled] = useState(hasBlocks);
  const { isDone } = useLoad(NEWS);
  if (hasBlocks && isDone && !isSettled) setIsSettled(true);
  useEffect(() => {
    if (!hasBlocks || isSettled) return;
    const timer = setTimeout(() => setIsSettled(true), PATIENCE_MS);
    return () => clearTimeout(timer);
  }, [hasBlocks, isSettled]);
  return { isFirstLoad, isSettled };
}

import { useEffect, useState } from 'react';

/**
 * The ids with those that have come at the end, one more each frame. A page arrives under the reader's
 * moving finger, and its posts drawn all at once would make the list stumble.
 */
export function useOneByOne(ids: number[]): number[] {
  const [last, setLast] = useState(ids.at(-1));
  const count = last === undefined ? 0 : ids.lastIndexOf(last) + 1;
  if (count === 0 && last !== ids.at(-1)) setLast(ids.at(-1));
  const next = count > 0 ? ids[count] : undefined;

  useEffect(() => {
    if (next === undefined) return;
    const frame = requestAnimationFrame(() => setLast(next));
    return () => cancelAnimationFrame(frame);
  }, [next]);

  return next === undefined ? ids : ids.slice(0, count);
}

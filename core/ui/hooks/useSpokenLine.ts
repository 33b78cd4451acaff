import { useEffect, useRef } from 'react';
import { say, spoken } from '../../device/speech';

type Manner = {
  /** It tells of a failure: whatever takes the focus next doesn't cut it off. */
  isUrgent?: boolean;
  /** What it tells of, where other rows or headers may show it too: it is said once for all of them. */
  of?: unknown;
  /** A value that its buttons change: it is not said when its screen opens. */
  isValue?: boolean;
};

const said = new Map<unknown, string>();

/**
 * Has a line said that appears by itself, or changes by itself. What this returns belongs on the
 * view that shows it.
 */
export function useSpokenLine(
  line: string | undefined,
  { isUrgent = false, of, isValue = false }: Manner = {},
) {
  const isKnown = useRef(isValue);
  useEffect(() => {
    const isNews = !isKnown.current && (of === undefined || said.get(of) !== line);
    isKnown.current = false;
    if (!line || !isNews) return;
    if (of !== undefined) said.set(of, line);
    say(line, isUrgent);
  }, [line, of, isUrgent]);
  return spoken(isUrgent);
}

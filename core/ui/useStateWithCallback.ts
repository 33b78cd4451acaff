import { type SetStateAction, useCallback, useEffect, useRef, useState } from 'react';

/** A state whose setter takes a callback, run once with the new value when it has been drawn. */
export function useStateWithCallback<Value>(initial: Value) {
  const [value, setValue] = useState(initial);
  const drawn = useRef(value);
  const waiting = useRef<((value: Value) => void) | undefined>(undefined);

  useEffect(() => {
    if (drawn.current === value) return;
    drawn.current = value;
    const callback = waiting.current;
    waiting.current = undefined;
    callback?.(value);
  }, [value]);

  const setValueThen = useCallback(
    (next: SetStateAction<Value>, callback?: (value: Value) => void) => {
      waiting.current = callback;
      setValue(next);
    },
    [],
  );
  return [value, setValueThen] as const;
}

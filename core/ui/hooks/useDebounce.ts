import { useEffect, useState } from 'react';

/** Follows a value once it has stayed the same for `delay` milliseconds. */
export function useDebounce<Value>(value: Value, delay = 500) {
  const [settled, setSettled] = useState({ value, isFirst: true });
  useEffect(() => {
    const timer = setTimeout(() => setSettled({ value, isFirst: false }), delay);
    return () => clearTimeout(timer);
  }, [value, delay]);
  return {
    debouncedValue: settled.value,
    isDebouncing: settled.isFirst || !Object.is(settled.value, value),
  };
}

import { useEffect, useState } from 'react';

/** The value as it stood when it last stopped changing for the delay. */
export function useDebounce<T>(value: T, delay = 500): T {
  const [settled, setSettled] = useState(value);
  useEffect(() => {
    // As a function, so that a value that is one itself is not called.
    const timer = setTimeout(() => setSettled(() => value), delay);
    return () => clearTimeout(timer);
  }, [value, delay]);
  return settled;
}

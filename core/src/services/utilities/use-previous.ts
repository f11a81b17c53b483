import { useEffect, useRef } from 'react';

/** The value of the drawing before this one. */
export function usePrevious<T>(value: T): T | undefined {
  'use no memo';
  const previous = useRef<T>(undefined);
  useEffect(() => {
    previous.current = value;
  });
  return previous.current;
}

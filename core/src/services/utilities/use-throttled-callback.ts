import { useRef } from 'react';

/** A function that runs at most once in each span of the delay; calls in between are dropped. */
export function useThrottledCallback<Args extends unknown[]>(callback: (...args: Args) => void, delay = 500) {
  const lastRun = useRef(Number.NEGATIVE_INFINITY);
  return (...args: Args) => {
    const now = performance.now();
    if (now - lastRun.current < delay) return;
    lastRun.current = now;
    callback(...args);
  };
}

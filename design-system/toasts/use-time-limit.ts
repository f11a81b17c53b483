import { useEffect, useRef } from 'react';

/** Calls `end` when a toast's time is over. While the member reads or holds it the time stands still. */
export function useTimeLimit(turn: number, duration: number, isPaused: boolean, end: () => void) {
  const left = useRef({ turn, time: duration });
  const latest = useRef(end);
  useEffect(() => {
    latest.current = end;
  });
  useEffect(() => {
    if (left.current.turn !== turn) left.current = { turn, time: duration };
    if (isPaused || duration === Number.POSITIVE_INFINITY) return;
    const start = Date.now();
    const timer = setTimeout(() => latest.current(), left.current.time);
    return () => {
      clearTimeout(timer);
      left.current.time -= Date.now() - start;
    };
  }, [turn, duration, isPaused]);
}

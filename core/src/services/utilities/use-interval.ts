import { useEffect, useEffectEvent } from 'react';

/** Runs the latest callback again and again while the screen is open; null pauses. */
export function useInterval(callback: () => void, delay: number | null): void {
  const run = useEffectEvent(callback);
  useEffect(() => {
    if (delay === null) return;
    const timer = setInterval(() => run(), delay);
    return () => clearInterval(timer);
  }, [delay]);
}

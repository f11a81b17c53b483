import { useTimeComparison } from '@core/services/time/use-time';
import { useEffect, useEffectEvent, useRef } from 'react';

/** For a small element that counts down to `date`: asks again once it has come, since what was locked may be open now. */
export function useRefetchAt(date: string | null | undefined, refetch: () => unknown) {
  const { isBefore } = useTimeComparison(date, { every: 10_000 });
  const awaited = useRef<string>(undefined);
  const ask = useEffectEvent(refetch);
  useEffect(() => {
    // A date that is taken away hasn't come.
    if (date && !isBefore && date === awaited.current) void ask();
    awaited.current = date && isBefore ? date : undefined;
  }, [date, isBefore]);
}

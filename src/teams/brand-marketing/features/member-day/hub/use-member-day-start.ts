import type { VelloraPeriod } from '@core/features/member-day/types';
import { toInstant } from '@core/services/time/date-time';
import { useTimestamp } from '@core/services/time/use-time';
import { useEffect, useEffectEvent, useState } from 'react';

/** Runs when the member day starts on the open page: some members watch the countdown reach its end. */
export function useMemberDayStart(period: VelloraPeriod | undefined, onStart: () => void) {
  const now = useTimestamp({ every: 15_000 });
  const [openedAt] = useState(now);
  const start = period?.velloraPeriodStart && toInstant(period.velloraPeriodStart);
  const hasStarted = Boolean(start && openedAt < start && start <= now);
  const run = useEffectEvent(onStart);
  useEffect(() => {
    if (hasStarted) run();
  }, [hasStarted]);
}

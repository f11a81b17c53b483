import { toInstant } from '@core/services/time/date-time';
import { useTimestamp } from '@core/services/time/use-time';
import { useEffect } from 'react';
import { useGetVelloraPeriodQuery } from './requests';
import type { VelloraPeriod } from './types';

const MAX_AGE_SECONDS = 15 * 60;

/** The member-day period; absent while it loads and when it couldn't be read. */
export function useVellora(): { velloraPeriod?: VelloraPeriod } {
  const { data, refetch } = useGetVelloraPeriodQuery(undefined, { refetchOnMountOrArgChange: MAX_AGE_SECONDS });
  const now = useTimestamp({ every: MAX_AGE_SECONDS * 1000 });
  const end = data?.velloraPeriodEnd;

  // Tabs stay mounted for days, so the cached period would otherwise outlive its month.
  useEffect(() => {
    if (end && now >= toInstant(end)) void refetch();
  }, [end, now, refetch]);

  return { velloraPeriod: data };
}

import { useGetVelloraPeriodQuery } from './requests';
import type { VelloraPeriod } from './types';

/** Tabs stay mounted for days, so the cached period would otherwise outlive its month. */
const MAX_AGE_SECONDS = 15 * 60;

/** The member-day period; absent while it loads and when it couldn't be read. */
export function useVellora(): { velloraPeriod?: VelloraPeriod } {
  const { data } = useGetVelloraPeriodQuery(undefined, { refetchOnMountOrArgChange: MAX_AGE_SECONDS });
  return { velloraPeriod: data };
}

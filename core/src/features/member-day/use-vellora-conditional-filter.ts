import { toInstant } from '@core/services/time/date-time';
import { useTimestamp } from '@core/services/time/use-time';
import type { VelloraPeriod } from './types';

/** Without the member day's own sections, and with this week's picks ahead of its countdown. */
function everydayLayout(keys: string[]): string[] {
  const kept = keys.filter((key) => !key.includes('conditional_vellora'));
  const tile = kept.indexOf('velloraTile');
  const thisWeek = kept.findIndex((key) => key.includes('conditional_thisweek'));
  if (tile >= 0 && thisWeek > tile) kept.splice(tile, 0, ...kept.splice(thisWeek, 1));
  return kept;
}

export function useVelloraConditionalFilter(period?: VelloraPeriod) {
  const now = useTimestamp({ every: 60_000 });
  const { velloraPeriodStart: start, velloraPeriodEnd: end } = period ?? {};
  const isVellora = Boolean(start && end && toInstant(start) < now && now < toInstant(end));
  return { isVellora, applyVelloraLayout: (keys: string[]) => (isVellora ? keys : everydayLayout(keys)) };
}

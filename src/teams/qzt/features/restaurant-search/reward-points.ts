import { diningDateSelector } from '@core/features/restaurants/state';
import { type PointMultipliers, WEEKDAY_NAMES } from '@core/features/restaurants/types';
import { parseAsWritten } from '@core/services/time/date-time';
import { useSelector } from 'react-redux';

const USUAL_MULTIPLIER = 2;

/** The points for each dollar on the day of the visit; today's without one. */
export function getMultiplier({ multiplier, multipliers, showBaseMultiplier }: PointMultipliers, date?: string) {
  const day = WEEKDAY_NAMES[(date ? parseAsWritten(date) : new Date()).getDay()] ?? 'sunday';
  const base = showBaseMultiplier ? multipliers?.[day]?.baseMultiplier : undefined;
  return base ?? (multiplier?.[day] || USUAL_MULTIPLIER);
}

export const useMerchantRewardPoints = (points: PointMultipliers) =>
  getMultiplier(points, useSelector(diningDateSelector));

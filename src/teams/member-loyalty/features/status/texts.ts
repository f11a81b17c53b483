import type { NextTier } from '@core/features/loyalty/next-tier';
import type { StatusLevelRecord } from '@core/services/content/records';
import { formatPoints, formatWholeDollars } from '@core/services/format/amounts';
import { type CalendarDate, toLocalDay } from '@core/services/time/calendar-date';
import { formatDate } from '@core/services/time/date-pattern';
import { canBeEarned } from './rules';

/** Nothing after that day: the member still has the tier until the program has reviewed it. */
export function describeGoodThrough(date: string | null, today: CalendarDate): string | undefined {
  if (!date || toLocalDay(date) < toLocalDay(today)) return undefined;
  return `Good through ${formatDate(toLocalDay(date), 'MMM D, YYYY')}`;
}

export const describePoints = (points: number) => `${formatPoints(points)} ${points === 1 ? 'point' : 'points'}`;

/** Rounded up, so that spending this much always reaches the tier. */
const describeSpendLeft = (dollars: number) => formatWholeDollars(Math.ceil(dollars));

/** "8,200 points to Gold" */
export function describeDistance({ name, points, spend }: NextTier): string {
  if (points) return `${describePoints(points.remaining)} to ${name}`;
  return spend ? `${describeSpendLeft(spend.remaining)} to ${name}` : `Next up: ${name}`;
}

/** The second way to the tier, for the line under `describeDistance`. */
export const describeSpendAlternative = ({ points, spend }: NextTier) =>
  points && spend && `Or ${describeSpendLeft(spend.remaining)} more in card spend`;

export function describeThreshold(level: StatusLevelRecord): string {
  if (!canBeEarned(level)) return 'By invitation only';
  const { statusThreshold, statusThresholdSpend } = level;
  const ways = [
    statusThreshold && `${formatPoints(statusThreshold)} points`,
    statusThresholdSpend && `${formatWholeDollars(statusThresholdSpend)} card spend`,
  ];
  return ways.filter(Boolean).join(' or ') || 'Free for every member';
}

import type { StatusLevelRecord } from '@core/services/content/records';
import { formatPoints } from '@core/services/format/amounts';
import type { DollarAmount } from '@core/services/format/money';
import { toCurrency } from '@core/services/format/shared-formatters';
import { toLocalDay } from '@core/services/time/calendar-date';
import { formatDate } from '@core/services/time/date-pattern';
import type { NextTier } from './rules';

export const formatWholeDollars = (dollars: DollarAmount) => toCurrency(dollars, { round: true, roundDown: true });

export const describeGoodThrough = (date: string) => `Good through ${formatDate(toLocalDay(date), 'MMM D, YYYY')}`;

const describePoints = (points: number) => `${formatPoints(points)} ${points === 1 ? 'point' : 'points'}`;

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

export function describeThreshold({ statusThreshold, statusThresholdSpend }: StatusLevelRecord): string {
  if (statusThreshold === 0) return 'Free for every member';
  const points = `${formatPoints(statusThreshold)} points`;
  return statusThresholdSpend ? `${points} or ${formatWholeDollars(statusThresholdSpend)} card spend` : points;
}

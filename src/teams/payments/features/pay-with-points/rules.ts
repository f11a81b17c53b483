import type { PointsOption } from '@core/features/rent-credits/content';
import { formatNumber } from '@core/services/format/shared-formatters';

/** The fewest points that can go to a rent payment. */
export const MIN_POINTS = 1000;

export interface ChosenPoints {
  points: number;
  availablePoints: number;
  /** What they are worth and what is to be paid, in dollars. */
  cashValue: number;
  paymentAmount: number;
}

/** Why these points can't be used; empty when they can. None at all is no mistake. */
export function pointsError({ points, availablePoints, cashValue, paymentAmount }: ChosenPoints): string {
  if (points > 0 && points < MIN_POINTS) return `Minimum points payment is ${MIN_POINTS} points`;
  if (points > availablePoints) return `You have ${formatNumber(availablePoints)} points available`;
  if (cashValue > paymentAmount) return 'This exceeds the value of your rent payment';
  return '';
}

/** The last option in the list that the member can fill. */
export const getHighestOptionForPoints = (points: number, options?: PointsOption[]): PointsOption | undefined =>
  options?.findLast(({ max }) => max <= points);

import type { DollarAmount, PointAmount } from './money';
import { formatNumber, toCurrency } from './shared-formatters';

export { formatCents as formatDollars } from './money';

/** "24,180" */
export const formatPoints = (points: PointAmount): string => formatNumber(points);

/** Points that came or went, with the minus sign of amounts: "+120 pts", "−940 pts". */
export const formatPointsChange = (points: PointAmount): string =>
  `${points > 0 ? '+' : ''}${formatPoints(points).replace('-', '−')} pts`;

/** Drops the cents: 47.99 gives "$47". */
export const formatWholeDollars = (dollars: DollarAmount) => toCurrency(dollars, { round: true, roundDown: true });

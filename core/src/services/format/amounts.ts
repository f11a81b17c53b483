import type { DollarAmount, PointAmount } from './money';
import { formatNumber, toCurrency } from './shared-formatters';

export { formatCents as formatDollars } from './money';

/** "24,180" */
export const formatPoints = (points: PointAmount): string => formatNumber(points);

/** Drops the cents: 47.99 gives "$47". */
export const formatWholeDollars = (dollars: DollarAmount) => toCurrency(dollars, { round: true, roundDown: true });

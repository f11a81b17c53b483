import { type Cents, convertCentsToDollarTyped, type PointAmount } from './money';
import { formatNumber, toCurrency, toCurrencyString } from './shared-formatters';

/** "24,180" */
export const formatPoints = (points: PointAmount): string => formatNumber(points);

/** Takes cents: 1250 gives "$12.50". */
export const formatDollars = (cents: Cents): string => toCurrencyString(convertCentsToDollarTyped(cents));

/** Takes dollars and drops the cents: 47.99 gives "$47". */
export const formatWholeDollars = (dollars: number) => toCurrency(dollars, { round: true, roundDown: true });

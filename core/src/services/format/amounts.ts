import { type Cents, convertCentsToDollarTyped, type PointAmount } from './money';
import { formatNumber, toCurrencyString } from './shared-formatters';

/** "24,180" */
export const formatPoints = (points: PointAmount): string => formatNumber(points);

/** Takes cents: 1250 gives "$12.50". */
export const formatDollars = (cents: Cents): string => toCurrencyString(convertCentsToDollarTyped(cents));

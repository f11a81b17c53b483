import type { FitnessClassRecord } from '@core/features/fitness/types';
import {
  asDollars,
  type Cents,
  convertDollarsToCentsTyped,
  formatCurrencyIncludingCents,
} from '@core/services/format/money';
import { formatNumber } from '@core/services/format/shared-formatters';

type Priced = Pick<FitnessClassRecord, 'priceInDollars' | 'priceInPoints'>;

export const getClassPriceCents = ({ priceInDollars = 0 }: Priced): Cents =>
  convertDollarsToCentsTyped(asDollars(priceInDollars));

/** "$34.00", or in points for a class that has no other price. */
export function formatClassPrice({ priceInDollars, priceInPoints }: Priced): string | undefined {
  if (priceInDollars !== undefined) return formatCurrencyIncludingCents.format(priceInDollars);
  return priceInPoints === undefined ? undefined : `${formatNumber(priceInPoints)} points`;
}

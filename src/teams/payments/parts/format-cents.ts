import { convertCentsToDollar } from '@core/services/format/money';
import { toCurrencyString } from '@core/services/format/shared-formatters';

/** "$2,140.00", or a dash for an amount that the service left out. */
export const formatCents = (cents?: number) =>
  cents === undefined ? '—' : toCurrencyString(convertCentsToDollar(cents));

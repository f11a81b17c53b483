import { asDollars } from '@core/services/format/money';
import { toCurrencyString } from '@core/services/format/shared-formatters';

/** The card service's amounts are dollars: 12.5 gives "$12.50". */
export const formatCardAmount = (dollars: number) => toCurrencyString(asDollars(dollars));

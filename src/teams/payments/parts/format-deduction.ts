import { toCurrencyString } from '@core/services/format/shared-formatters';

/** An amount that is taken off a total: "−$100.00". */
export const formatDeduction = (amount: number) => toCurrencyString(-amount);

import { formatAmount } from '@travel/amounts';
import {
  formatBookingPaymentSummary,
  formatPartialAggregatePaymentSummary,
  getHotelAggregatePaymentTotals,
  isPostPaidRate,
} from '@travel/hotels/payments';
import type { HotelBookingRecord } from '@travel/hotels/types';
import { travelStrings } from '@travel/texts/travel';
import { getPaymentSplit } from '../hotel-checkout/rules';

/** What was paid for a stay, or what the property will charge. */
export function getPaidLine({ priceDetails, paymentType, ...booking }: HotelBookingRecord) {
  const split = priceDetails && isPostPaidRate({ paymentType }) && getPaymentSplit({ priceDetails, paymentType });
  if (split) {
    const { dueAtPropertyAmount, dueAtPropertyCurrency } = split;
    return { label: travelStrings.DUE_AT_PROPERTY, value: formatAmount(dueAtPropertyAmount, dueAtPropertyCurrency) };
  }
  const totals = getHotelAggregatePaymentTotals(booking);
  const value =
    totals.type === 'partial' ? formatPartialAggregatePaymentSummary(totals) : formatBookingPaymentSummary(totals);
  return { label: travelStrings.TOTAL_PAID, value };
}

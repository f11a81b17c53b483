import type { DollarAmount } from '@core/services/format/money';
import type { CalendarDate } from '@core/services/time/calendar-date';
import { formatAmount, formatPoints } from '@travel/amounts';
import { isDayInPast } from '@travel/dates';
import { PaymentType } from '@travel/hotels/enums';
import { formatNumberRoomsAndGuests } from '@travel/hotels/labels';
import {
  formatBookingPaymentSummary,
  formatPartialAggregatePaymentSummary,
  getHotelAggregatePaymentTotals,
  isPostPaidRate,
} from '@travel/hotels/payments';
import type { HotelBookingRecord, HotelRefund } from '@travel/hotels/types';
import { travelStrings } from '@travel/texts/travel';
import { getHotelRefundDetails } from '@travel/trips/bookings';
import { getPaymentSplit } from '../hotel-checkout/rules';

type Payment = Pick<HotelBookingRecord, 'paymentType' | 'aggregatePaymentDetails' | 'transactions'>;

/** "1 room, 2 adults"; undefined when the booking doesn't say who stays. */
export const getBookedParty = ({ numRooms = 1, numGuestAdults, childrenAges }: HotelBookingRecord) =>
  numGuestAdults === undefined ? undefined : formatNumberRoomsAndGuests({ numRooms, numGuestAdults, childrenAges });

/** A total without a charge may still be due at the property, unless the booking says that it was paid at once. */
export const getTotalLabel = ({ paymentType, aggregatePaymentDetails: totals, transactions }: Payment) =>
  paymentType === PaymentType.PAY_NOW || totals?.totalCashCharged !== undefined || transactions?.length
    ? travelStrings.TOTAL_PAID
    : 'Total';

/** What was paid for a stay, or what the property will charge. Undefined when the booking doesn't say. */
export function getPaidLine({ priceDetails, paymentType, ...booking }: HotelBookingRecord, today?: CalendarDate) {
  // Nothing is due anymore once the guests have checked out.
  const dueLabel = isDayInPast(booking.checkOutDate, today) ? 'Total' : travelStrings.DUE_AT_PROPERTY;
  const split = priceDetails && isPostPaidRate({ paymentType }) && getPaymentSplit({ priceDetails, paymentType });
  if (split) {
    const { dueAtPropertyAmount, dueAtPropertyCurrency } = split;
    return { label: dueLabel, value: formatAmount(dueAtPropertyAmount, dueAtPropertyCurrency) };
  }
  if (!booking.aggregatePaymentDetails && !booking.transactions?.length) return undefined;
  const totals = getHotelAggregatePaymentTotals(booking);
  const value =
    totals.type === 'partial' ? formatPartialAggregatePaymentSummary(totals) : formatBookingPaymentSummary(totals);
  // Without a charge, what the property collects is still to be paid.
  const isDue = isPostPaidRate({ paymentType }) && totals.type === 'partial';
  return { label: isDue ? dueLabel : getTotalLabel({ paymentType, ...booking }), value };
}

/** Where each part of a refund goes. */
function listRefundParts(refund: HotelRefund) {
  const details = getHotelRefundDetails(refund);
  const { cashAmount, cashCurrency, pointsAmount, zelkCashAmount } = details;
  // The amount in dollars is always there, that in the card's currency isn't.
  const cash =
    cashCurrency && cashAmount > 0 ? formatAmount(cashAmount, cashCurrency) : formatAmount(refund.cashRefundAmountUsd);
  return [
    details.showCashRefund && { label: 'Back to your card', value: cash },
    details.showPointsRefund && { label: 'Points returned', value: formatPoints(pointsAmount) },
    details.showZelkCashRefund && { label: 'Zelk Cash returned', value: formatAmount(zelkCashAmount) },
    details.showSpecificCreditRefund && {
      label: 'Hotel credit returned',
      value: formatAmount(details.specificCreditAmount),
    },
    details.showGlobalCreditRefund && {
      label: 'Travel credit returned',
      value: formatAmount(details.globalCreditAmount),
    },
  ].filter((line) => line !== false);
}

/** What the property keeps of a canceled stay that it charges itself. An unknown fee is not a free cancellation. */
export const getCancellationFeeLine = (fee?: DollarAmount) => ({
  label: 'Charged by the property',
  value: fee === undefined ? 'See its policy' : formatAmount(fee),
});

/** False where the service states only the total. */
export const isRefundItemized = (refund: HotelRefund) =>
  refund.totalRefundAmountUsd === 0 || listRefundParts(refund).length > 0;

export const getRefundLines = (refund: HotelRefund) =>
  isRefundItemized(refund)
    ? listRefundParts(refund)
    : [{ label: 'Refund', value: formatAmount(refund.totalRefundAmountUsd) }];

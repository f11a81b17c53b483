import { roundTo } from '@core/services/format/decimals';
import { asDollars, CurrencyCode, type DollarAmount } from '@core/services/format/money';
import { computePaymentSplit, isPostPaidRate } from '@travel/hotels/payments';
import type { HotelPriceDetails, HotelQuote, HotelRate } from '@travel/hotels/types';

/**
 * The price of a stay, line by line and in one currency: the property charges its own, the app US dollars. A booking may
 * not say its total.
 */
export function getPriceLines({ currencyCode, usdAmounts, foreignAmounts }: HotelPriceDetails, isPostPaid: boolean) {
  const isForeign = isPostPaid && foreignAmounts !== undefined && foreignAmounts !== null;
  const { total, taxes = 0, fees = 0 } = isForeign ? foreignAmounts : usdAmounts;
  return {
    room: total === undefined ? undefined : asDollars(roundTo(total - taxes - fees, 2)),
    taxes: asDollars(taxes),
    fees: asDollars(fees),
    total,
    currency: (isForeign && currencyCode) || CurrencyCode.USD,
  };
}

type StayQuote = Pick<HotelQuote, 'rate' | 'alreadyPaidUsd' | 'refund'>;

/** What a booking of the quote costs now, in US dollars. A change costs or returns the difference. */
export function getStayPrice({ rate, alreadyPaidUsd = 0, ...quote }: StayQuote) {
  const isPostPaid = isPostPaidRate(rate);
  const difference = roundTo((isPostPaid ? 0 : (rate.priceDetails.usdAmounts.total ?? 0)) - alreadyPaidUsd, 2);
  return {
    isPostPaid,
    /** What points, credits and a card can pay now. */
    payable: asDollars(Math.max(0, difference)),
    refund: asDollars(quote.refund?.totalRefundAmountUsd ?? 0),
  };
}

/** What is paid now, and what the property collects. */
export function getPaymentSplit(
  { priceDetails, paymentType }: Pick<HotelRate, 'paymentType' | 'priceDetails'>,
  totalDiscount?: DollarAmount,
) {
  const { usdAmounts, foreignAmounts, currencyCode: rateCurrencyCode, ...due } = priceDetails;
  if (usdAmounts.total === undefined) return null;
  return computePaymentSplit({
    isPostPaid: isPostPaidRate({ paymentType }),
    usdTotal: usdAmounts.total,
    foreignTotal: foreignAmounts?.total,
    totalDiscount,
    rateCurrencyCode,
    dueAtHotelAmount: due.dueAtHotelAmount,
    dueAtHotelCurrency: due.dueAtHotelCurrency,
    dueAtHotelAmountUsd: due.dueAtHotelAmountUsd,
  });
}

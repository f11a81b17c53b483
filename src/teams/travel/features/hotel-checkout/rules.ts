import { roundTo } from '@core/services/format/decimals';
import { asDollars, CurrencyCode, type DollarAmount } from '@core/services/format/money';
import { formatAmount } from '@travel/amounts';
import { computePaymentSplit, isPostPaidRate } from '@travel/hotels/payments';
import { getHotelTotalCost } from '@travel/hotels/rates';
import { formatCancellationPolicyText, getRefundabilityInfo } from '@travel/hotels/refunds';
import type { HotelPriceDetails, HotelQuote, HotelRate } from '@travel/hotels/types';
import type { UpgradeOffer } from '../hotel/content';

/**
 * The price of a stay, line by line and in one currency: the property charges its own, the app US dollars. A booking may
 * not say its total.
 */
export function getPriceLines(priceDetails: HotelPriceDetails, isPostPaid: boolean) {
  const { usdAmounts, foreignAmounts } = priceDetails;
  const { currencyCode, isForeignCurrency } = getHotelTotalCost({ priceDetails });
  const isForeign = isPostPaid && isForeignCurrency;
  const { total, taxes = 0, fees = 0 } = (isForeign && foreignAmounts) || usdAmounts;
  return {
    room: total === undefined ? undefined : asDollars(roundTo(total - taxes - fees, 2)),
    taxes: asDollars(taxes),
    fees: asDollars(fees),
    total,
    currency: isForeign ? currencyCode : CurrencyCode.USD,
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

/** What a cancellation gives back, in the words of the review. */
export function getPolicyText(rate: HotelRate, now?: number): string {
  const { headerText, subheaderText } = formatCancellationPolicyText(getRefundabilityInfo(rate, now));
  return `${headerText}. ${subheaderText}`;
}

/** What is paid now, and what the property collects. */
export function getPaymentSplit(
  { priceDetails, paymentType }: Pick<HotelRate, 'paymentType' | 'priceDetails'>,
  totalDiscount?: DollarAmount,
) {
  const { usdAmounts, foreignAmounts, ...due } = priceDetails;
  if (usdAmounts.total === undefined) return null;
  return computePaymentSplit({
    isPostPaid: isPostPaidRate({ paymentType }),
    usdTotal: usdAmounts.total,
    foreignTotal: foreignAmounts?.total,
    totalDiscount,
    rateCurrencyCode: getHotelTotalCost({ priceDetails }).currencyCode,
    dueAtHotelAmount: due.dueAtHotelAmount,
    dueAtHotelCurrency: due.dueAtHotelCurrency,
    dueAtHotelAmountUsd: due.dueAtHotelAmountUsd,
  });
}

interface ChosenUpgrade {
  /** As the member read it. */
  cost: DollarAmount;
  /** What the stay itself takes of the same balance. */
  zelkCashAmount: DollarAmount;
}

/** Why a chosen room upgrade can't be paid as the review says; undefined while it can. */
export function describeUpgradeChange(chosen: ChosenUpgrade, offer: UpgradeOffer): string | undefined {
  const { isEligible, costInZelkCash, currentZelkCash } = offer;
  if (!isEligible || currentZelkCash < costInZelkCash + chosen.zelkCashAmount)
    return 'Your Zelk Cash can’t pay for the room upgrade anymore. Remove the upgrade to go on.';
  if (costInZelkCash === chosen.cost) return undefined;
  return `The room upgrade now costs ${formatAmount(costInZelkCash)} in Zelk Cash. Please review it.`;
}

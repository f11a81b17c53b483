import { asDollars, CurrencyCode, type DollarAmount, type PointAmount } from '@core/services/format/money';
import { toCurrencyString } from '@core/services/format/shared-formatters';
import { formatAmount, formatPoints, getCostNumber, type TravelAmount } from '../amounts';
import { formatBookingPaymentSummary } from '../hotels/payments';
import type { FlightBookingDetails, FlightCost, FlightPaymentDetails } from './types';

interface PriceInput {
  priceData: Omit<FlightCost, 'baseCurrency'>;
  pointsApplied?: PointAmount;
  pointsAppliedDollarValue?: DollarAmount;
  /** The total with seats and bags. */
  totalWithServices?: TravelAmount | null;
}

export function getFormattedPointsAndCashPrice({
  priceData,
  pointsApplied = 0,
  pointsAppliedDollarValue = 0,
  totalWithServices,
}: PriceInput) {
  const currency = priceData.totalCurrency;
  const total = getCostNumber(totalWithServices ?? priceData.totalAmount);
  // Points are valued in US dollars, so they can't be taken off a total in another currency.
  const takesPoints = pointsAppliedDollarValue !== 0 && currency === CurrencyCode.USD;
  const amount = takesPoints ? asDollars(Math.max(getCostNumber(total - pointsAppliedDollarValue), 0)) : total;
  const priceText = formatAmount(amount, currency);
  return {
    payWithPointsText: `-${formatAmount(pointsAppliedDollarValue)} (${formatPoints(pointsApplied)})`,
    priceTextBaseAmount: formatAmount(priceData.baseAmount, currency),
    priceText,
    priceTextWithCurrency: `${priceText} ${currency}`,
    priceTextNoCents: toCurrencyString(amount, { currency, round: true }),
    ptsText: formatPoints(priceData.totalPointsRequired),
    taxText: formatAmount(priceData.taxAmount, priceData.taxCurrency),
  };
}

type PaidTotals = Pick<FlightPaymentDetails, 'cashCharged' | 'cashChargedCurrency' | 'pointsUsed'> & {
  /** Zelk Cash and credits, in US dollars. */
  creditUsed?: DollarAmount;
};

/** "$120.50, $25.00 credit, and 10,000 pts"; nothing if the payment names no amount. */
export function formatFlightPaymentSummary({
  cashCharged,
  cashChargedCurrency,
  pointsUsed,
  creditUsed,
}: PaidTotals): string | undefined {
  const isKnown = typeof cashCharged === 'string' || typeof cashCharged === 'number' || Boolean(pointsUsed);
  if (!isKnown) return undefined;
  return formatBookingPaymentSummary({
    cashAmount: getCostNumber(cashCharged),
    currency: cashChargedCurrency ?? undefined,
    pointsUsed: pointsUsed ?? undefined,
    globalCreditUsed: creditUsed,
  });
}

/** The service states no total of these. */
const sumCredits = (payments: FlightPaymentDetails[]) =>
  payments
    .flatMap(({ zelkCashUsed, specificCreditUsed, globalCreditUsed, airlineCreditUsed }) =>
      [zelkCashUsed, specificCreditUsed, globalCreditUsed, airlineCreditUsed].map(getCostNumber),
    )
    .reduce((sum, amount) => asDollars(sum + amount), asDollars(0));

/** What a booking cost with all its changes; the first payment stands in for a missing total. */
export const getAggregatePaymentTotals = ({
  aggregatePaymentDetails: totals,
  paymentDetails,
  additionalPaymentDetails,
}: Pick<FlightBookingDetails, 'aggregatePaymentDetails' | 'paymentDetails' | 'additionalPaymentDetails'>) => ({
  cashCharged: totals?.totalCashCharged ?? paymentDetails?.cashCharged,
  cashChargedCurrency: totals?.totalCashChargedCurrency ?? paymentDetails?.cashChargedCurrency,
  pointsUsed: totals?.totalPointsUsed ?? paymentDetails?.pointsUsed,
  pointsValueInUsd: totals?.totalPointsValueInUsd ?? paymentDetails?.pointsValueInUsd,
  creditUsed: sumCredits([paymentDetails ?? {}, ...(additionalPaymentDetails ?? [])]),
});

export interface FlightPaymentMethod {
  cardBrand: string | null;
  cardNumberLastFour: string | null;
  isZelkCard: boolean;
}

export interface FlightTransaction {
  paymentMethod: FlightPaymentMethod;
  details: FlightPaymentDetails;
  date: string | null;
}

const toTransaction = (details: FlightPaymentDetails, date?: string | null): FlightTransaction => ({
  paymentMethod: {
    cardBrand: details.cardBrand ?? null,
    cardNumberLastFour: details.cardNumberLastFour ?? null,
    isZelkCard: details.isZelkCard ?? false,
  },
  details,
  date: date ?? null,
});

const isSameCard = (a: FlightPaymentMethod, b: FlightPaymentMethod) =>
  a.cardNumberLastFour === b.cardNumberLastFour && a.cardBrand === b.cardBrand && a.isZelkCard === b.isZelkCard;

type BookingPayments = Pick<
  FlightBookingDetails,
  'paymentDetails' | 'additionalPaymentDetails' | 'paymentStatus' | 'changeHistory'
>;

/** What was paid for changes, oldest first. */
export function getModificationTransactions(booking: BookingPayments): FlightTransaction[] {
  const payments = booking.additionalPaymentDetails ?? [];
  // Nothing links a payment to its change, and a change can be free: they only pair up when there are as many of each.
  const changes = booking.changeHistory?.length === payments.length ? booking.changeHistory : [];
  return payments.map((payment, index) => toTransaction(payment, changes[index]?.timestamp));
}

export function getFlightBookingPaymentMethods(booking: BookingPayments) {
  const original = booking.paymentDetails ? toTransaction(booking.paymentDetails, booking.paymentStatus?.paidAt) : null;
  const modification = (original && getModificationTransactions(booking)[0]) ?? null;
  return {
    paymentMethod: original?.paymentMethod ?? null,
    additionalPaymentMethod: modification?.paymentMethod ?? null,
    hasMultiplePaymentMethods: Boolean(
      original && modification && !isSameCard(original.paymentMethod, modification.paymentMethod),
    ),
    originalTransaction: original,
    modificationTransaction: modification,
    lastChangeRefundTo: booking.changeHistory?.at(-1)?.refundTo ?? null,
  };
}

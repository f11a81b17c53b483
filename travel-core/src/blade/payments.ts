import type { CurrencyCode, DollarAmount, PointAmount } from '@core/services/format/money';
import { formatNumber, toCurrencyString } from '@core/services/format/shared-formatters';
import { bladeStrings } from '../texts/ground-transport';
import { travelStrings } from '../texts/travel';
import type { BladeBookingDetails, BladePaymentLine, BladePaymentSummary, BladeTransaction } from './types';

const isUsed = (amount?: number | null): amount is number => (amount ?? 0) > 0;
const toPointsText = (points: PointAmount) => `${formatNumber(points)} ${bladeStrings.POINTS_ABBREVIATION}`;

/** "$120.00 + 5,000 pts"; nothing if the payment names no amount. */
export function formatBladePaymentValue(summary: BladePaymentSummary, currency: string): string | undefined {
  const { cashCharged, pointsUsed, zelkCashUsed, totalAmountUsd } = summary;
  const toText = (amount: DollarAmount) => toCurrencyString(amount, { currency });
  const parts = [
    isUsed(cashCharged) && toText(cashCharged),
    isUsed(pointsUsed) && toPointsText(pointsUsed),
    isUsed(zelkCashUsed) && !isUsed(cashCharged) && `${toText(zelkCashUsed)} ${travelStrings.ZELK_CASH}`,
  ].filter(Boolean);
  const isStated = [cashCharged, totalAmountUsd].some((amount) => typeof amount === 'number');
  return parts.join(' + ') || (isStated ? toText(totalAmountUsd ?? 0) : undefined);
}

type PaidBooking = Pick<BladeBookingDetails, 'paymentSummary' | 'transactions'>;

/** What the member paid for a booking. Where a credit covered all of it that is nothing, not the flight's price. */
export function formatBladeAmountPaid({ paymentSummary, transactions }: PaidBooking, currency: string) {
  const { cashCharged, pointsUsed, zelkCashUsed } = paymentSummary;
  const isCovered =
    cashCharged === 0 &&
    !isUsed(pointsUsed) &&
    !isUsed(zelkCashUsed) &&
    transactions.some(({ bladeCreditAmount }) => isUsed(bladeCreditAmount));
  return isCovered ? toCurrencyString(0, { currency }) : formatBladePaymentValue(paymentSummary, currency);
}

/** What paid in one transaction, line by line. */
export function getBladeTransactionLineItems(
  transaction: BladeTransaction,
  currency: CurrencyCode,
): BladePaymentLine[] {
  const { bladeCreditAmount, pointsUsed, pointsValueUsd, zelkCashUsed, cashAmount, totalAmountUsd } = transaction;
  const toText = (amount: DollarAmount) => toCurrencyString(amount, { currency });
  const lines: BladePaymentLine[] = [];
  const add = (label: string, formattedAmount: string) => lines.push({ label, formattedAmount });

  if (isUsed(bladeCreditAmount)) add(bladeStrings.BLADE_CREDIT, toText(bladeCreditAmount));
  if (isUsed(pointsUsed) && typeof pointsValueUsd === 'number') {
    add(bladeStrings.PAY_WITH_POINTS_LABEL, `${toText(pointsValueUsd)} (${toPointsText(pointsUsed)})`);
  }
  if (isUsed(zelkCashUsed)) add(travelStrings.ZELK_CASH, toText(zelkCashUsed));
  if (isUsed(cashAmount)) add(bladeStrings.CARD, toText(cashAmount));
  if (lines.length === 0) add(bladeStrings.CARD, toText(totalAmountUsd ?? 0));
  return lines;
}

import { formatDeduction } from '@app/teams/payments/parts/format-deduction';
import { getPaymentMethodTitle } from '@core/features/payment-history/method-labels';
import { getPaymentInfo } from '@core/features/payment-history/status';
import type { PaymentHistoryItem } from '@core/features/payment-history/types';
import { formatCents } from '@core/services/format/money';
import { formatNumber } from '@core/services/format/shared-formatters';
import { formatTime, hasComeBack, type PaymentDetail } from './rules';

type Line = [label: string, value: string | false | undefined];

const present = (lines: Line[]) => lines.flatMap(([label, value]) => (value ? [{ label, value }] : []));

/** The facts of a payment, as its screen and its document list them. */
export function paymentLines(payment: PaymentHistoryItem) {
  const { feeCents = 0, amountCents = 0, chargedCents, pointsEarned = 0 } = payment;
  const coveredCents = chargedCents === undefined ? 0 : amountCents + feeCents - chargedCents;
  return present([
    ['Date', formatTime(payment.time)],
    ['Paid to', payment.recipientName],
    ['Type', getPaymentInfo(payment)],
    ['Payment method', getPaymentMethodTitle(payment)],
    ['Fee', feeCents > 0 && formatCents(feeCents)],
    ['Points and credits', coveredCents > 0 && formatDeduction(coveredCents / 100)],
    ['Total charged', chargedCents !== undefined && chargedCents !== amountCents && formatCents(chargedCents)],
    // A payment that came back took its points along.
    ['Points', pointsEarned > 0 && !hasComeBack(payment) && `+${formatNumber(pointsEarned)}`],
  ]);
}

export function cancellationLines({ cancellation }: PaymentDetail) {
  const { canceledAt, refundCents, reason } = cancellation ?? {};
  return present([
    ['Canceled on', typeof canceledAt === 'string' && formatTime(canceledAt)],
    ['Reason', typeof reason === 'string' && reason],
    // What rent credit or points paid for comes back as such, not as money.
    ['Refund', typeof refundCents === 'number' && refundCents > 0 && formatCents(refundCents)],
  ]);
}

/*
 * Lays out one mortgage payment as a card: the charged total with its breakdown, then the rows
 * that apply to this record. Amounts come straight from the record, while the breakdown lines and
 * the points come from two hooks. The total and the payment date are shown for every payment, and
 * the other rows depend on the values they would show.
 */
import { extraLines, sumFees, usePaymentBreakdownLineItems } from '@core/features/mortgage/amounts';
import { isProcessingFee } from '@core/features/mortgage/restrictions';
import type { MortgagePaymentRecord } from '@core/features/mortgage/types';
import { formatNumber, toCurrencyString } from '@core/services/format/shared-formatters';
import { chargedAmountOf, isScheduled } from '../rules';
import { formatDay } from '../texts';
import { usePaymentPoints } from '../use-payment-points';
import { DetailItem, DetailItemTwoLine, DetailsCard, PointsEarnedItem, TotalWithBreakdown } from './details';

export function PaymentDetailsCard({ payment }: { payment: MortgagePaymentRecord }) {
  const { breakdown, fees, total, pointsUsed, pointsUsedCashValue, useZelkCash, zelkCashUsed } = payment;
  // Used only for its own row. The same fee is also part of `feesAmount` below: with fees of 25
  // and a processing fee of 3, this is 3 and the parts carry 28.
  const processingFee = sumFees(fees.filter(isProcessingFee));
  const parts = { breakdown, feesAmount: sumFees(fees), pointsUsedCashValue, zelkCashUsed };
  // If this is empty, `extraLines` is tried on the same parts. If that is empty too,
  // `TotalWithBreakdown` leaves out its toggle.
  const lines = usePaymentBreakdownLineItems(parts);
  // Also decides which row ends the card: the date at 0 points, otherwise `PointsEarnedItem`.
  const points = usePaymentPoints(payment);
  return (
    <DetailsCard>
      <TotalWithBreakdown
        label="Total"
        amount={chargedAmountOf(payment)}
        lines={lines.length > 0 ? lines : extraLines(parts)}
      />
      {processingFee > 0 && <DetailItem label="Includes transaction fee" value={toCurrencyString(processingFee)} />}
      {pointsUsed ? <DetailItem label="Points used" value={formatNumber(pointsUsed)} /> : null}
      {zelkCashUsed ? <DetailItem label="Paid with Zelk Cash" value={toCurrencyString(zelkCashUsed)} /> : null}
      {/* How much it will be is known on the day. */}
      {useZelkCash && isScheduled(payment) ? <DetailItem label="Use Zelk Cash" value="On" /> : null}
      {/* The servicer also takes payments in ways that the app doesn't know, such as by mail. */}
      {total.amount > 0 && Boolean(payment.paymentMethod.value || payment.lastFour) && (
        <DetailItemTwoLine
          label="Payment method"
          valueLine1={payment.paymentMethod.value ?? 'Payment method'}
          valueLine2={`Ending in ${payment.lastFour || '****'}`}
        />
      )}
      <DetailItem label="Payment date" value={formatDay(payment.paymentDate)} isLast={points === 0} />
      {points > 0 && <PointsEarnedItem points={points} />}
    </DetailsCard>
  );
}

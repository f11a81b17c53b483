/*
 * Turns a past payment into a pressable row with an icon, title, note, amount and closing remark.
 * Everything is derived from the record on each render, mainly through the helpers in `rules`, and
 * the row keeps no state.
 */
import { formatMortgageApiDateEtLabel } from '@core/features/mortgage/eastern-time';
import type { MortgagePaymentRecord } from '@core/features/mortgage/types';
import { formatNumber, toCurrencyString } from '@core/services/format/shared-formatters';
import type { IconToken } from '@kit/icons/icon-token';
import { AmountRow } from '@kit/screen/rows';
import { amountPaidOf, hasNoCharge, paymentTitleOf, statusTextOf } from '../rules';

/**
 * The check for 'Canceled' has to come first: `hasNoCharge` is true for a canceled payment too and
 * would give it the failure icon. A payment still under way gets the clock.
 */
function iconOf(payment: MortgagePaymentRecord): IconToken {
  if (statusTextOf(payment) === 'Canceled') return 'arrow-counter-clockwise-regular';
  if (hasNoCharge(payment)) return 'x-circle-regular';
  return payment.paymentStatus.value === 'Completed' ? 'check-circle-regular' : 'clock-regular';
}

/** A past payment, named after the month that it paid. Once it has completed, its points replace its status. */
export function PaymentHistoryRow({ payment, onPress }: { payment: MortgagePaymentRecord; onPress: () => void }) {
  const { dueDate, paymentDate, paymentStatus, paymentMethod, breakdown, pointsEarned = 0 } = payment;
  const month = formatMortgageApiDateEtLabel(dueDate, 'MMMM');
  const extra = breakdown.additionalPrincipal;
  // Whole-dollar extras are rounded, so 200 and 200.5 are formatted differently. An extra of 0 or
  // none falls back to the payment method, and a missing method drops out of the note.
  const detail = extra ? `${toCurrencyString(extra, { round: extra % 1 === 0 })} extra principal` : paymentMethod.value;
  const hasEarned = paymentStatus.value === 'Completed' && pointsEarned > 0;
  return (
    <AmountRow
      icon={iconOf(payment)}
      title={month ? `${month} payment` : paymentTitleOf(payment)}
      note={[formatMortgageApiDateEtLabel(paymentDate, 'MMM D'), detail].filter(Boolean).join(' · ')}
      amount={toCurrencyString(amountPaidOf(payment))}
      amountNote={hasEarned ? `+${formatNumber(pointsEarned)} pts` : statusTextOf(payment)}
      amountNoteColor={paymentStatus.badge === 'error' ? 'validation/foreground/content/error' : undefined}
      onPress={onPress}
    />
  );
}

import { getPaymentMethodTitle } from '@core/features/payment-history/method-labels';
import { displayStatusOf, getPaymentInfo, getPaymentStatusStyle } from '@core/features/payment-history/status';
import type { PaymentHistoryItem } from '@core/features/payment-history/types';
import { formatNumber, toCurrencyString } from '@core/services/format/shared-formatters';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import type { IconToken } from '@kit/icons/icon-token';
import { AmountRow } from '@kit/screen/rows';
import { SECONDARY_COLOR } from '@kit/screen/text';
import type { ColorToken } from '@kit/theme/color-tokens';
import { formatTime, hasComeBack } from '../rules';

const looks: Record<string, { icon: IconToken; color: ColorToken }> = {
  positive: { icon: 'check-circle-regular', color: SECONDARY_COLOR },
  warning: { icon: 'warning-circle-regular', color: 'validation/foreground/content/warning' },
  negative: { icon: 'x-circle-regular', color: 'validation/foreground/content/error' },
  secondary: { icon: 'clock-regular', color: SECONDARY_COLOR },
};

/** One payment of the history. Its points stand where it has arrived, else its status does. */
export function PaymentRow({ payment }: { payment: PaymentHistoryItem }) {
  const { navigateTo } = useZelkNavigation();
  const { time, amount, pointsEarned = 0, description } = payment;
  const status = displayStatusOf(payment);
  const { textType } = getPaymentStatusStyle(status);
  const { icon, color } = looks[textType] ?? { icon: 'clock-regular', color: SECONDARY_COLOR };
  const hasArrived = status === 'Completed' || status === 'Success';
  const note = hasArrived && pointsEarned > 0 ? `+${formatNumber(pointsEarned)} pts` : status;
  return (
    <AmountRow
      icon={hasComeBack(payment) ? 'arrow-counter-clockwise-regular' : icon}
      title={description ?? getPaymentInfo(payment)}
      note={[formatTime(time, 'MMM D'), getPaymentMethodTitle(payment)].filter(Boolean).join(' · ')}
      amount={amount === undefined ? '—' : toCurrencyString(amount)}
      amountNote={note}
      amountNoteColor={color}
      onPress={() => navigateTo('PaymentInformation', { paymentId: payment.id })}
    />
  );
}

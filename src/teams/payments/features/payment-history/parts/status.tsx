import { NotificationBanner } from '@app/shared/notices/NotificationBanner';
import { getPaymentStatusStyle } from '@core/features/payment-history/status';
import type { PaymentHistoryItem } from '@core/features/payment-history/types';
import { toCurrencyString } from '@core/services/format/shared-formatters';
import { Badge } from '@kit/controls/badges/Badge';
import { SECONDARY_COLOR } from '@kit/screen/text';
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';

const BADGE_COLORS = { positive: 'success', warning: 'warning', negative: 'error', transparent: 'secondary' } as const;

export function PaymentStatusBadge({ status }: { status: string }) {
  if (!status) return null;
  return <Badge content={status} color={BADGE_COLORS[getPaymentStatusStyle(status).badgeType]} hasTint />;
}

export function PaymentStatusMessage({
  payment,
  style,
}: {
  payment: PaymentHistoryItem;
  style?: StyleProp<ViewStyle>;
}) {
  if (!payment.statusMessage) return null;
  return (
    <NotificationBanner
      type={getPaymentStatusStyle(payment.status).textType}
      description={payment.statusMessage}
      leftIconName="information-fill"
      style={style}
    />
  );
}

/** `amount` is in dollars. */
export function PendingPaymentBanner({ amount, portalUrl }: { amount?: number; portalUrl?: string }) {
  if (!amount) return null;
  const formatted = toCurrencyString(amount);
  return (
    <NotificationBanner
      title={`Your ${formatted} is processing`}
      description={`We're processing your ${formatted} payment to ${portalUrl || 'your property'}. You'll see it complete within 2-3 business days.`}
      customColors={{ backgroundColor: 'element/background/container-high', contentColor: SECONDARY_COLOR }}
      style={styles.pending}
    />
  );
}

const styles = StyleSheet.create({ pending: { marginBottom: 16 } });

import { NotificationBanner } from '@app/shared/notices/NotificationBanner';
import { useGetPaymentHistoryQuery } from '@core/features/payment-history/requests';
import { isPendingRetry } from '@core/features/payment-history/status';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Button } from '@kit/controls/buttons/Button';

export function FailedPaymentsBanner() {
  const { navigateTo } = useZelkNavigation();
  const count = useGetPaymentHistoryQuery({}).data?.payments.filter(isPendingRetry).length ?? 0;
  if (count === 0) return null;
  return (
    <NotificationBanner
      type="warning"
      leftIconName="warning-fill"
      title={count === 1 ? 'A payment needs your attention' : `${count} payments need your attention`}
      description="Your bank declined the debit for a Zelk Card payment. Resolve it to avoid a return fee."
    >
      <Button content="Resolve now" size="small" onPress={() => navigateTo('FailedPayments')} />
    </NotificationBanner>
  );
}

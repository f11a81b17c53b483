import { Rows, SectionHeading } from '@app/teams/payments/parts/rows';
import { usePaymentRTKQ } from '@core/features/payment-history/use-payment-rtkq';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Button } from '@kit/controls/buttons/Button';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { Box } from '@kit/styles/Box';
import { Body } from '@kit/typography/families';
import { View } from 'react-native';
import { PaymentRow } from './PaymentRow';

const SHOWN = 3;

function Contents() {
  const { paymentHistoryData: payments, ...history } = usePaymentRTKQ();
  if (history.loadingPaymentHistory) {
    return (
      <Box gap="between-md" pt="padding-md">
        <Skeleton height={44} />
        <Skeleton height={44} />
      </Box>
    );
  }
  if (history.hasPaymentHistoryError && payments.length === 0) {
    return (
      <Box gap="between-sm" pt="padding-md" alignItems="flex-start">
        <Body.Sm>Your payments could not be loaded.</Body.Sm>
        <Button
          content="Try again"
          color="secondary"
          size="small"
          onPress={() => void history.refetchPaymentHistory()}
        />
      </Box>
    );
  }
  if (payments.length === 0) return <Body.Sm>Your payments will stand here once you have made one.</Body.Sm>;
  return (
    <Rows>
      {payments.slice(0, SHOWN).map((payment) => (
        <PaymentRow key={payment.id} payment={payment} />
      ))}
    </Rows>
  );
}

export function RecentPayments() {
  const { navigateTo } = useZelkNavigation();
  return (
    <View>
      <SectionHeading title="Payments" link="See all" onPress={() => navigateTo('PaymentHistory')} />
      <Contents />
    </View>
  );
}

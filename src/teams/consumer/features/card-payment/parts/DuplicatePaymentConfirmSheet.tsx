import { formatCardAmount } from '@core/features/zelk-card/format';
import { Button } from '@kit/controls/buttons/Button';
import { ReachByKeys } from '@kit/layout/ReachByKeys';
import { LoadingRows } from '@kit/screen/loading';
import { AmountRow, Rows } from '@kit/screen/rows';
import { ErrorState } from '@kit/screen/states';
import { Secondary } from '@kit/screen/text';
import { NestedScroll } from '@kit/sheets/NestedScroll';
import { TitledSheet } from '@kit/sheets/TitledSheet';
import { Box } from '@kit/styles/Box';
import { Heading } from '@kit/typography/families';
import { ScrollView, StyleSheet } from 'react-native';
import { useCardPaymentFlow } from '../CardPaymentFlowProvider';
import { formatPaymentAmount, formatScheduledPaymentDate, getPaymentTypeLabel } from '../rules';

function RecentPayments() {
  const { incompletePayments, loadIncompletePayments } = useCardPaymentFlow();
  const { currentData: payments, isFetching, isError, error } = incompletePayments;
  if (isFetching) return <LoadingRows count={1} />;
  // An older list could lack the very payment that this one repeats.
  if (isError || !payments)
    return <ErrorState title="We couldn’t load your recent payments" onRetry={loadIncompletePayments} error={error} />;
  if (payments.length === 0) return <Secondary.Sm>No payments are processing right now.</Secondary.Sm>;
  return (
    <NestedScroll>
      <ScrollView keyboardShouldPersistTaps="handled" nestedScrollEnabled style={styles.list}>
        <ReachByKeys />
        <Rows>
          {payments.map((payment) => (
            <AmountRow
              key={payment.paymentId}
              icon="clock-regular"
              title={getPaymentTypeLabel(payment)}
              note={formatScheduledPaymentDate(payment.scheduledAt)}
              amount={formatPaymentAmount(payment)}
            />
          ))}
        </Rows>
      </ScrollView>
    </NestedScroll>
  );
}

export function DuplicatePaymentConfirmSheet() {
  const { reviewSheet, duplicate, submitPayment } = useCardPaymentFlow();
  const { ref, close } = reviewSheet;
  const verb = duplicate?.order.scheduledAt ? 'Schedule' : 'Pay';
  const amount = formatCardAmount(duplicate?.order.option.amount ?? 0);
  function confirm() {
    close();
    void submitPayment(true);
  }
  return (
    <TitledSheet
      ref={ref}
      title="Make another payment?"
      description={duplicate?.message || 'Review your recent payments before continuing'}
    >
      <Box gap="between-xs">
        <Heading.Xxs>Your recent payments</Heading.Xxs>
        <RecentPayments />
      </Box>
      <Box gap="between-sm">
        <Button content={`${verb} ${amount} anyway`} size="large" behavior="fill" onPress={confirm} />
        <Button content="Not now" size="large" behavior="fill" color="secondary" onPress={close} />
      </Box>
    </TitledSheet>
  );
}

const styles = StyleSheet.create({ list: { maxHeight: 280 } });

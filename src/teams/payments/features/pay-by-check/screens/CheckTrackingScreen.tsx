/*
 * Shows how far a mailed check has come by joining two queries for the same `checkId`, one for the
 * payment and one for the check's tracking. The nested query views pass what they loaded to
 * `Tracking`, which chooses the timeline. The screen reads the same two results once more to
 * decide whether the footer offers a cancellation. A refusal from the cancel sheet comes back
 * through `setRefusal` and shows above that button.
 */
import { formatOptionalCents } from '@app/teams/payments/parts/format-cents';
import { SummaryList } from '@app/teams/payments/parts/SummaryList';
import type { CheckTracking } from '@core/features/payment/requests';
import { displayStatusOf } from '@core/features/payment-history/status';
import type { PaymentHistoryItem } from '@core/features/payment-history/types';
import { formatCents } from '@core/services/format/money';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { ErrorText } from '@kit/screen/ErrorText';
import { Page } from '@kit/screen/Page';
import { QueryView } from '@kit/screen/QueryView';
import { Secondary } from '@kit/screen/text';
import { useZelkSheet } from '@kit/sheets/use-sheet-controller';
import { Box } from '@kit/styles/Box';
import { Card } from '@kit/surfaces/cards/Card';
import { Amount } from '@kit/typography/Amount';
import { useState } from 'react';
import { PaymentQueryView } from '../../payment-history/parts/PaymentQueryView';
import { PaymentTimeline } from '../../payment-history/parts/PaymentTimeline';
import { PaymentStatusBadge } from '../../payment-history/parts/status';
import { usePaymentQuery } from '../../payment-history/use-payments-query';
import { CancelCheckSheet } from '../parts/CancelCheckSheet';
import { CashedCheckImages } from '../parts/CashedCheckImages';
import { CancelButton, LoadingModule } from '../parts/check-pieces';
import { useGetCheckTrackingQuery } from '../requests';

/** One is reversed whose debit the bank had declined before. */
const isCanceled = (payment: PaymentHistoryItem) => ['Canceled', 'Reversed'].includes(displayStatusOf(payment));

function Tracking({ payment, tracking }: { payment: PaymentHistoryItem; tracking: CheckTracking }) {
  // A cancellation shows in the payment's own timeline before the service has confirmed it.
  const reached = payment.paymentProgress?.filter(({ isReached }) => isReached);
  // For a canceled payment only the reached steps of its own progress are shown, so the ones it
  // won't get to drop out: two reached and one open give a timeline of two. If the chosen list is
  // missing, the empty one leaves out the card.
  const steps = (isCanceled(payment) ? reached : tracking.steps) ?? [];
  // Rows without a value are dropped. A shipping fee of 0 counts as none, so no “$0.00” row
  // appears.
  const lines = [
    { label: 'Check number', value: tracking.checkNumber },
    { label: 'Delivery', value: tracking.carrier },
    { label: 'Shipping fee', value: tracking.shippingFeeCents ? formatCents(tracking.shippingFeeCents) : undefined },
  ].filter(({ value }) => value);
  return (
    <>
      <Box gap="between-2xs">
        <Box flexDirection="row" flexWrap="wrap" alignItems="center" justifyContent="space-between">
          <Secondary.Md>{`To ${payment.recipientName ?? 'your property'}`}</Secondary.Md>
          <PaymentStatusBadge status={displayStatusOf(payment)} />
        </Box>
        <Amount>{formatOptionalCents(payment.amountCents)}</Amount>
      </Box>
      {steps.length > 0 && (
        <Card layout="dense">
          <PaymentTimeline steps={steps} />
        </Card>
      )}
      {lines.length > 0 && <SummaryList size="small" items={lines} />}
      {tracking.isCashed && <CashedCheckImages id={payment.id} sides={tracking.images} />}
    </>
  );
}

/**
 * `isCashed` decides whenever it is true or false, so a check with `isCashed: false` hasn't ended
 * even if all its steps are reached. The steps count only when it is missing. `every` is true for
 * an empty list, hence the test of the length: a check without steps hasn't ended.
 */
const hasEnded = ({ isCashed, steps = [] }: CheckTracking) =>
  isCashed ?? (steps.length > 0 && steps.every(({ isReached }) => isReached));

/** Where a mailed check is. It can be canceled until it has been cashed. */
export default function CheckTrackingScreen({ route }: ScreenProps<'CheckTracking'>) {
  const { checkId } = route.params;
  const paymentQuery = usePaymentQuery(checkId);
  const trackingQuery = useGetCheckTrackingQuery(checkId, { refetchOnMountOrArgChange: true, refetchOnFocus: true });
  const cancelSheet = useZelkSheet();
  const [refusal, setRefusal] = useState<string>();
  // `currentData` is empty while another `checkId` loads, where `data` would still hold the former
  // check. The button must not act on that one.
  const [payment, tracking] = [paymentQuery.currentData, trackingQuery.currentData];
  // Both results must be there first, so the button stays away while either loads.
  const canCancel = payment && tracking && !hasEnded(tracking) && !isCanceled(payment);

  return (
    <Page
      testID="check-tracking"
      title="Track your check"
      onRefresh={() => Promise.all([paymentQuery.refetch(), trackingQuery.refetch()])}
      footer={
        canCancel && (
          <>
            <ErrorText>{refusal}</ErrorText>
            <CancelButton content="Cancel check" onPress={cancelSheet.open} />
          </>
        )
      }
    >
      <PaymentQueryView query={paymentQuery}>
        {(found) => (
          <QueryView
            query={trackingQuery}
            errorTitle="We couldn’t load this check’s progress"
            loading={<LoadingModule />}
          >
            {(loaded) => <Tracking payment={found} tracking={loaded} />}
          </QueryView>
        )}
      </PaymentQueryView>
      {tracking && <CancelCheckSheet sheet={cancelSheet} tracking={tracking} onRefused={setRefusal} />}
    </Page>
  );
}

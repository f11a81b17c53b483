/*
 * Lets a member who didn't authorize a debit review the payment and ask for its reversal. The
 * footer button sends nothing itself: it opens CancelConfirmationSheet, which receives the payment
 * that the gate passed.
 */
import { SummaryList } from '@app/teams/payments/parts/SummaryList';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { Button } from '@kit/controls/buttons/Button';
import { Page } from '@kit/screen/Page';
import { useZelkSheet } from '@kit/sheets/use-sheet-controller';
import { paymentLines } from '../../payment-history/detail-lines';
import { CancelConfirmationSheet } from '../parts/confirmation-sheets';
import { describePayment, FailedPaymentGate } from '../parts/pieces';

export default function CancelPaymentConfirmationScreen({ route }: ScreenProps<'CancelPaymentConfirmation'>) {
  // One controller links the button to the sheet: open acts on whatever holds sheetRef. The hook
  // sits outside the gate's render function because that function doesn't run on each render.
  const { ref: sheetRef, open } = useZelkSheet();
  return (
    <FailedPaymentGate paymentId={route.params.paymentId}>
      {(payment) => (
        <Page
          testID="cancel-payment-confirmation"
          heading="Didn’t authorize this?"
          description={`We’ll reverse your ${describePayment(payment)}. If you still owe it, you’ll need to pay another way.`}
          footer={<Button content="Cancel payment" size="large" behavior="fill" onPress={open} />}
        >
          <SummaryList size="small" items={paymentLines(payment)} />
          <CancelConfirmationSheet sheetRef={sheetRef} payment={payment} />
        </Page>
      )}
    </FailedPaymentGate>
  );
}

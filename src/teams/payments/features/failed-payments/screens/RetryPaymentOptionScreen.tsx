/*
 * Asks whether to retry or cancel a declined payment and leads to the matching confirmation
 * screen. The choice is stored as the name of the next screen, so Continue navigates straight to
 * it with the same paymentId. Nothing is sent from here.
 */
import type { ScreenProps } from '@core/services/navigation/route-params';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Button } from '@kit/controls/buttons/Button';
import { Page } from '@kit/screen/Page';
import { Box } from '@kit/styles/Box';
import { useState } from 'react';
import { DetailRow, describePayment, FailedPaymentGate, OptionCard, RetryCountdown } from '../parts/pieces';

/**
 * Both names must be routes that take a paymentId, because navigateTo gets the same parameters for
 * either.
 */
type NextScreen = 'RetryPaymentConfirmation' | 'CancelPaymentConfirmation';

export default function RetryPaymentOptionScreen({ route }: ScreenProps<'RetryPaymentOption'>) {
  const { paymentId } = route.params;
  const { navigateTo } = useZelkNavigation();
  // Retry is preselected, so Continue has a destination from the start. The state lives outside
  // the gate and therefore outlasts a moment in which the gate shows something else.
  const [next, setNext] = useState<NextScreen>('RetryPaymentConfirmation');
  // Builds the props that tie a card to this state. While next is 'CancelPaymentConfirmation',
  // choice('RetryPaymentConfirmation') yields isSelected false, and a press on that card sets next
  // to its own option.
  const choice = (option: NextScreen) => ({ option, isSelected: option === next, onSelect: setNext });
  return (
    <FailedPaymentGate paymentId={paymentId}>
      {(payment) => (
        <Page
          testID="retry-payment-option"
          heading="What would you like to do?"
          description={`Your bank declined the debit for your ${describePayment(payment)}.`}
          footer={
            <Button content="Continue" size="large" behavior="fill" onPress={() => navigateTo(next, { paymentId })} />
          }
        >
          <Box role="radiogroup" aria-label="How to resolve this payment" gap="between-md">
            <OptionCard<NextScreen> {...choice('RetryPaymentConfirmation')} title="Retry the payment">
              <DetailRow iconToken="bank-regular" text="Use the same bank account or choose another." />
              <DetailRow iconToken="warning-circle-regular" text="A $50 return fee applies if it stays unpaid." />
            </OptionCard>
            <OptionCard<NextScreen> {...choice('CancelPaymentConfirmation')} title="Cancel the payment">
              <DetailRow iconToken="shield-warning-regular" text="Only for a debit that you didn’t authorize." />
              <DetailRow
                iconToken="arrow-counter-clockwise-regular"
                text="We’ll take the payment back from the recipient."
              />
            </OptionCard>
          </Box>
          <RetryCountdown retryAt={payment.retryAt} />
        </Page>
      )}
    </FailedPaymentGate>
  );
}

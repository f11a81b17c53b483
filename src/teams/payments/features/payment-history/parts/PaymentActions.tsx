import { formatOptionalCents } from '@app/teams/payments/parts/format-cents';
import type { PaymentAction, PaymentHistoryItem } from '@core/features/payment-history/types';
import { usePaymentRTKQ } from '@core/features/payment-history/use-payment-rtkq';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { acceptAnyAnswer } from '@core/services/submission/outcome';
import { useSubmission } from '@core/services/submission/use-submission';
import { Button } from '@kit/controls/buttons/Button';
import { ErrorText } from '@kit/screen/ErrorText';
import { Secondary } from '@kit/screen/text';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import { useZelkSheet } from '@kit/sheets/use-sheet-controller';
import { Box } from '@kit/styles/Box';
import { showErrorBanner } from '@kit/toasts/banners';
import { showToast } from '@kit/toasts/show-toast';
import { Heading } from '@kit/typography/families';
import { refreshBalances } from '../../housing-checkout/submission/rent-submission';
import { actionsOf } from '../rules';

function copyOf(action: PaymentAction, payment: PaymentHistoryItem) {
  const name = `${formatOptionalCents(payment.amountCents)} payment to ${payment.recipientName || 'your property'}`;
  if (action === 'CANCEL') {
    return {
      label: 'Cancel payment',
      title: 'Cancel this payment?',
      text: `We’ll stop your ${name} and return everything you paid with. If you still owe it, you’ll need to pay again.`,
      confirm: 'Yes, cancel payment',
      done: 'Your payment was canceled',
      failed: 'We couldn’t cancel this payment. Please try again.',
    };
  }
  const next = actionsOf(payment).includes('CANCEL')
    ? 'We’ll stop it, return the money, and look into what happened.'
    : 'We’ll look into what happened.';
  return {
    label: 'I didn’t make this payment',
    title: 'Report this payment?',
    text: `Tell us if someone else made this ${name}. ${next}`,
    confirm: 'Report payment',
    done: 'Thanks for telling us. We’re looking into it.',
    failed: 'We couldn’t report this payment. Please try again.',
  };
}

function ActionButton({ action, payment }: { action: PaymentAction; payment: PaymentHistoryItem }) {
  const { cancelRentPayment, declareFraud } = usePaymentRTKQ();
  const { ref, open, close } = useZelkSheet();
  const { label, title, text, confirm, done, failed } = copyOf(action, payment);
  const { submit, isSubmitting, refusal } = useSubmission({
    name: `payment-${action.toLowerCase()}:${payment.id}`,
    send: (id: string, { headers }) =>
      (action === 'CANCEL' ? cancelRentPayment : declareFraud)({ id, headers }).unwrap(),
    readAnswer: acceptAnyAnswer,
    resends: 1,
    describe: () => (action === 'CANCEL' ? 'Payment cancellation' : 'Payment report'),
  });

  async function run() {
    close();
    const outcome = await submit(payment.id);
    if (outcome.kind === 'busy' || outcome.kind === 'stopped') return;
    refreshBalances();
    if (outcome.kind === 'accepted') showToast({ type: 'positive', title: done });
    if (outcome.kind === 'refused') showErrorBanner(getErrorMessage(outcome.error, failed));
  }

  return (
    <>
      <ErrorText isTriedAgain={isSubmitting}>{refusal && getErrorMessage(refusal, failed)}</ErrorText>
      <Button
        content={label}
        size="large"
        behavior="fill"
        color="secondary"
        treatment={action === 'CANCEL' ? 'solid' : 'ghost'}
        isLoading={isSubmitting}
        onPress={open}
      />
      <SheetPartial ref={ref} accessibilityLabel={title}>
        <Box gap="between-md">
          <Heading.Md>{title}</Heading.Md>
          <Secondary.Md>{text}</Secondary.Md>
          <Box gap="between-sm" mt="between-md">
            <Button content={confirm} color="destructive" size="large" behavior="fill" onPress={() => void run()} />
            <Button content="Not now" size="large" behavior="fill" treatment="ghost" onPress={close} />
          </Box>
        </Box>
      </SheetPartial>
    </>
  );
}

/** What the member can still do about a payment. */
export function PaymentActions({ payment }: { payment: PaymentHistoryItem }) {
  const actions = actionsOf(payment);
  if (actions.length === 0) return null;
  return (
    <Box gap="between-xs">
      {actions.map((action) => (
        <ActionButton key={action} action={action} payment={payment} />
      ))}
    </Box>
  );
}

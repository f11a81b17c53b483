import { Redirect } from '@app/navigation/Redirect';
import { formatCents } from '@app/teams/payments/parts/format-cents';
import { useAiPaymentForm } from '@core/features/payment-checkout/use-payment-form';
import { asCents } from '@core/services/format/money';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { useIsFocused } from '@react-navigation/native';
import PaymentSuccess, { PAYMENT_SUBMITTED, PaymentSuccessSummary } from '../parts/PaymentSuccess';

export default function AiPaymentSuccessScreen({ route }: ScreenProps<'AiPaymentSuccess'>) {
  const { paymentAmountInCents, paymentMethod, metadata } = useAiPaymentForm();
  const feeInCents = route.params?.feeCents ?? 0;
  const isFocused = useIsFocused();
  // The form is emptied as soon as the member leaves.
  if (!paymentMethod) return isFocused ? <Redirect to="PaymentHistory" /> : null;
  const portalUrl = metadata.billPayAiConfig?.portalUrl;
  return (
    <PaymentSuccess title={PAYMENT_SUBMITTED}>
      <PaymentSuccessSummary
        description="Please allow 24-48 hours for the payment to be processed and points to be deposited."
        summaryRows={[
          { label: 'Payment amount', value: formatCents(asCents(paymentAmountInCents + feeInCents)) },
          ...(portalUrl ? [{ label: 'Property portal', value: portalUrl }] : []),
        ]}
        paymentMethod={paymentMethod}
      />
    </PaymentSuccess>
  );
}

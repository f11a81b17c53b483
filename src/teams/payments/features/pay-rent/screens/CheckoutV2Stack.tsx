import { createFlowStack } from '@app/navigation/flow-stack';
import { ReviewAndPayScreen } from '@app/teams/payments/features/pay-rent/screens/ReviewAndPayScreen';
import { useNothingToPay } from '@app/teams/payments/features/payment-amount/use-nothing-to-pay';
import { usePaymentForm } from '@core/features/payment-checkout/use-payment-form';
import { withHousingCheckout } from '../../housing-checkout/engine/with-housing-checkout';
import { HousingCashProvider } from '../../housing-checkout/HousingCashProvider';
import { AfterpayPlanDetailsScreen } from '../../pay-over-time/screens/AfterpayPlanDetailsScreen';
import { PayOverTimeReview } from '../../pay-over-time/screens/PayOverTimeReview';
import { SelectPaymentMethodScreen } from '../../payment-method/screens/SelectPaymentMethodScreen';
import { useKeptPayment } from '../../payment-method/use-kept-payment';
import { ZelkCashCacheWarmer } from '../../payment-method/ZelkCashCacheWarmer';

const PayInFull = withHousingCheckout(ReviewAndPayScreen, { checkoutType: 'inn-rent' });

function Review() {
  const { selectedBnplProvider } = usePaymentForm();
  return selectedBnplProvider ? <PayOverTimeReview provider={selectedBnplProvider} /> : <PayInFull />;
}

const CheckoutSteps = createFlowStack({
  CheckoutV2SelectPaymentMethod: () => <SelectPaymentMethodScreen />,
  CheckoutV2AfterpayPlanDetails: AfterpayPlanDetailsScreen,
  CheckoutV2ReviewAndPay: Review,
});

/** Paying rent, once the amount is known: choose how, look at it, pay. */
export default function CheckoutV2Stack() {
  const { paymentMethod, paymentAmountInCents } = usePaymentForm();
  useKeptPayment();
  if (useNothingToPay(true)) return null;
  return (
    <HousingCashProvider>
      <ZelkCashCacheWarmer paymentMethod={paymentMethod} paymentAmountInCents={paymentAmountInCents} />
      <CheckoutSteps />
    </HousingCashProvider>
  );
}

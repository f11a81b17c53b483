import { withHousingCheckout } from '@app/teams/payments/features/pay-rent/engine/with-housing-checkout';
import { useNothingToPay } from '@app/teams/payments/features/payment-amount/use-nothing-to-pay';
import { useNavigationGoBack } from '@core/services/navigation/use-zelk-navigation';
import { SelectPaymentMethodScreen } from './SelectPaymentMethodScreen';

/** Only the choice, for a screen that waits for it. */
function PaymentSelectorScreen() {
  const goBack = useNavigationGoBack();
  if (useNothingToPay()) return null;
  return <SelectPaymentMethodScreen continueLabel="Done" onContinue={goBack} />;
}

export default withHousingCheckout(PaymentSelectorScreen);

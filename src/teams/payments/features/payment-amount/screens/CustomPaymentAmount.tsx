import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { withHousingCheckout } from '../../housing-checkout/engine/with-housing-checkout';
import { AmountEntry } from '../parts/AmountEntry';
import { useInitializeCheckoutV2PaymentForm } from '../use-initialize-payment-form';
import { useCannotStartPayment } from '../use-nothing-to-pay';

/** An amount of the member's own, before they choose how to pay it. */
function CheckoutV2CustomPaymentAmount() {
  const { navigateTo } = useZelkNavigation();
  return <AmountEntry goOn={() => navigateTo('CheckoutV2Stack', { screen: 'CheckoutV2SelectPaymentMethod' })} />;
}

function CustomPaymentAmountScreenWrapper() {
  useInitializeCheckoutV2PaymentForm();
  if (useCannotStartPayment()) return null;
  return <CheckoutV2CustomPaymentAmount />;
}

export default withHousingCheckout(CustomPaymentAmountScreenWrapper, { checkoutType: 'inn-rent' });

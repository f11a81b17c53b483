import { useNothingToPay } from '@app/teams/payments/features/amounts/use-nothing-to-pay';
import { withHousingCheckout } from '@app/teams/payments/features/checkout-engine/with-housing-checkout';
import { ReviewAndPayScreen } from '@app/teams/payments/features/review-and-pay/screens/ReviewAndPayScreen';
import { usePaymentForm } from '@core/features/payment-checkout/use-payment-form';
import { CheckoutNavigator } from './checkout-navigator';
import { SelectPaymentMethodScreen } from './screens/SelectPaymentMethodScreen';
import { useKeptPayment } from './use-kept-payment';
import { ZelkCashCacheWarmer } from './ZelkCashCacheWarmer';

const ReviewAndPay = withHousingCheckout(ReviewAndPayScreen, { checkoutType: 'inn-rent' });

/** Paying rent, once the amount is known: choose how, look at it, pay. */
export default function CheckoutV2Stack() {
  const { paymentMethod, paymentAmountInCents } = usePaymentForm();
  useKeptPayment();
  if (useNothingToPay()) return null;
  return (
    <>
      <ZelkCashCacheWarmer paymentMethod={paymentMethod} paymentAmountInCents={paymentAmountInCents} />
      <CheckoutNavigator.Navigator
        initialRouteName="CheckoutV2SelectPaymentMethod"
        screenOptions={{ headerShown: false }}
      >
        <CheckoutNavigator.Screen name="CheckoutV2SelectPaymentMethod" component={SelectPaymentMethodScreen} />
        <CheckoutNavigator.Screen name="CheckoutV2ReviewAndPay" component={ReviewAndPay} />
      </CheckoutNavigator.Navigator>
    </>
  );
}

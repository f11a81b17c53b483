import { withHousingCheckout } from '@app/teams/payments/features/checkout-engine/with-housing-checkout';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { AmountEntry } from '../parts/AmountEntry';

/** An amount of the member's own, before they choose how to pay it. */
function CheckoutV2CustomPaymentAmount() {
  const { navigateTo } = useZelkNavigation();
  return <AmountEntry goOn={() => navigateTo('CheckoutV2Stack', { screen: 'CheckoutV2SelectPaymentMethod' })} />;
}

export default withHousingCheckout(CheckoutV2CustomPaymentAmount, { checkoutType: 'inn-rent' });

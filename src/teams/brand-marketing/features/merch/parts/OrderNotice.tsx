import { PurchaseNotice } from '@app/shared/notices/PurchaseNotice';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { useCheckoutLookUp } from '../use-swag-checkout';

/** Says what became of an order whose outcome got lost, also after a restart. */
export function OrderNotice() {
  const { navigateTo } = useZelkNavigation();
  return (
    <PurchaseNotice
      submission={useCheckoutLookUp()}
      isAbandoned={(checkout) => checkout?.status === 'CANCELED'}
      noun="order"
      advice="Check your order history before you order the same things again."
      action={{
        label: 'See your order',
        onPress: (checkout) =>
          checkout?.order ? navigateTo('SwagOrder', { orderId: checkout.order.id }) : navigateTo('SwagOrderHistory'),
      }}
    />
  );
}

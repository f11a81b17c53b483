import type { SwagOrder } from '@core/features/merch/types';
import { useUser } from '@core/features/user/use-user';
import { formatPhoneNumberIntl } from '@core/services/format/phone';
import { mapOrderToCheckoutConfirmation } from '../rules';
import {
  CheckoutConfirmationAddressCard,
  CheckoutConfirmationContactCard,
  CheckoutConfirmationOrderCard,
} from './confirmation';
import { OrderNumber } from './order-history';

/** What was ordered, what it cost, and where it goes. */
export function OrderDetails({ order }: { order: SwagOrder }) {
  const { fullName, phoneNumber } = useUser();
  const name = order.shippingAddress?.recipientName ?? fullName;
  const { items, pricing, contact, shippingAddress } = mapOrderToCheckoutConfirmation(order, {
    name,
    // An order for somebody else says nothing of their phone.
    phone: name === fullName ? formatPhoneNumberIntl(phoneNumber) : '',
  });
  return (
    <>
      <OrderNumber orderNumber={order.orderNumber} />
      <CheckoutConfirmationOrderCard
        items={items}
        pricing={pricing}
        creditCents={order.creditCents}
        amounts={order.lineItems.map(({ amountCents }) => amountCents)}
        notes={order.lineItems.map(({ variantDisplayName }) => variantDisplayName)}
      />
      <CheckoutConfirmationContactCard contact={contact} />
      {shippingAddress.line1 !== '' && <CheckoutConfirmationAddressCard address={shippingAddress} />}
    </>
  );
}

import type { SwagOrder } from '@core/features/merch/types';
import { useUser } from '@core/features/user/use-user';
import { formatPhoneNumberIntl } from '@core/services/format/phone';
import { formatDate } from '@core/services/time/date-pattern';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Heading } from '@kit/typography/families';
import { getOrderStatusLabel, mapOrderToCheckoutConfirmation } from '../rules';
import {
  CheckoutConfirmationAddressCard,
  CheckoutConfirmationContactCard,
  CheckoutConfirmationOrderCard,
} from './confirmation';
import { OrderNumber } from './order-history';

export const OrderStatus = ({ order }: { order: SwagOrder }) => (
  <Box gap="between-2xs">
    <Heading.Lg>{getOrderStatusLabel(order) || 'Your order'}</Heading.Lg>
    {order.placedAt && <Secondary.Md>Ordered {formatDate(new Date(order.placedAt), 'MMMM D, YYYY')}</Secondary.Md>}
  </Box>
);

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

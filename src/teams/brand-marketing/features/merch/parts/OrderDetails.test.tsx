import type { SwagOrder } from '@core/features/merch/types';
import { render, screen } from '@testing-library/react';
import { OrderDetails } from './OrderDetails';

jest.mock('@core/features/user/use-user', () => ({
  useUser: () => ({ fullName: 'Ada Moreno', phoneNumber: '+12125550148' }),
}));

test.each([
  ['Ada Moreno', true],
  ['Maya Chen', false],
])('an order for %s shows the member’s phone number: %s', (recipientName, isShown) => {
  const shippingAddress = { recipientName, street1: '163 Mill Street', street2: null, city: 'Brooklyn' };
  render(<OrderDetails order={{ orderNumber: 'ZC-1', lineItems: [], shippingAddress } as unknown as SwagOrder} />);
  expect(screen.getByText(recipientName)).toBeTruthy();
  expect(screen.queryByText('(212) 555-0148') !== null).toBe(isShown);
});

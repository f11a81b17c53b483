import { render, screen } from '@testing-library/react';
import { CartTotals } from './totals';

test('a receipt states only the amounts that the order has', () => {
  render(<CartTotals isReceipt subTotal={12} credit={0} points={0} />);
  expect(screen.getByText('Subtotal')).toBeTruthy();
  expect(screen.getAllByText(/\$/).map(({ textContent }) => textContent)).toEqual(['$12.00']);
});

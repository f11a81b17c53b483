import { fireEvent, render, screen } from '@testing-library/react';
import { ClearingCartWarningSheet } from './ClearingCartWarningSheet';

test('a cart that is being emptied isn’t emptied again by a second press', async () => {
  const onConfirm = jest.fn(() => new Promise(() => {}));
  render(<ClearingCartWarningSheet isOpen onClose={() => {}} onConfirm={onConfirm} confirmText="Change address" />);
  const button = await screen.findByRole('button', { name: 'Change address' });
  fireEvent.click(button);
  fireEvent.click(button);
  expect(onConfirm).toHaveBeenCalledTimes(1);
});

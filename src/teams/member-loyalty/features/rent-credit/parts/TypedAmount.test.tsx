import { render, screen } from '@testing-library/react';
import { TypedAmount } from './TypedAmount';

test('what is typed takes the place of the amount that was proposed', () => {
  render(<TypedAmount aria-label="Points" autoFocus text="5,000" value="5000" />);
  const field = screen.getByRole<HTMLInputElement>('textbox', { name: 'Points' });
  expect([field.selectionStart, field.selectionEnd]).toEqual([0, 4]);
});

import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { fireEvent, render, screen } from '@testing-library/react';
import type { ComponentProps } from 'react';
import { MailingAddress } from './MailingAddress';

const HOME = { lineOne: '48 Alder Court', lineTwo: '5B', city: 'Brooklyn', state: 'NY', zip: '11201' };

test('“Save” leads to the first part of an address that isn’t right yet', () => {
  const onSave = jest.fn();
  render(
    <ThemeProvider>
      <MailingAddress isOpen onToggle={() => {}} onSave={onSave} />
    </ThemeProvider>,
  );
  const typed = { 'Street address': '1 Elm St', City: 'Austin', State: 'TX', 'ZIP code': '78701' };
  for (const [label, text] of Object.entries(typed)) {
    fireEvent.click(screen.getByRole('button', { name: /^Save/ }));
    const field = screen.getByRole('textbox', { name: label });
    expect(document.activeElement).toBe(field);
    fireEvent.change(field, { target: { value: text } });
  }
  fireEvent.click(screen.getByRole('button', { name: /^Save/ }));
  expect(onSave).toHaveBeenCalledWith({ lineOne: '1 Elm St', lineTwo: '', city: 'Austin', state: 'TX', zip: '78701' });
});

test('nobody is asked for an address before it is known whether the app has it', () => {
  const address = (props: Partial<ComponentProps<typeof MailingAddress>>) => (
    <ThemeProvider>
      <MailingAddress isOpen={false} onToggle={() => {}} onSave={() => {}} {...props} />
    </ThemeProvider>
  );
  const { rerender } = render(address({ isLoading: true }));
  expect(screen.queryByText('Needed to continue')).toBeNull();
  expect(screen.queryByRole('button')).toBeNull();
  rerender(address({ addressInfo: HOME }));
  screen.getByRole('button', { name: 'Edit mailing address' });
  rerender(address({}));
  screen.getByRole('button', { name: 'Add mailing address' });
});

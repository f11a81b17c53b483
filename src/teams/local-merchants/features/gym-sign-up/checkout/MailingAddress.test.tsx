import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { fireEvent, render, screen } from '@testing-library/react';
import { MailingAddress } from './MailingAddress';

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

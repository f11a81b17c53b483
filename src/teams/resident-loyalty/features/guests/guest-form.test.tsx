import type { SystemInlinePickerProps } from '@platform/date-time-picker/types';
import { fireEvent, screen, waitFor } from '@testing-library/react';
import { useState } from 'react';
import { showAtHome } from '../../parts/test-support';
import { GuestRegistrationSheet } from './GuestRegistrationSheet';
import { EMPTY_GUEST_FORM } from './rules';

jest.mock('@core/features/flags/flag-client', () => ({ useFlag: () => true }));
/** As on an iPhone. */
const mockPicker = ({ onChange }: SystemInlinePickerProps) => (
  <button type="button" onClick={() => onChange(new Date('2000-01-01T18:00:00'))}>
    Spin to 6 PM
  </button>
);
jest.mock('@platform/date-time-picker', () => ({ systemPicker: { Inline: (props: never) => mockPicker(props) } }));

test.each([
  [{}, 'Guest name'],
  [{ name: 'Omar' }, 'Guest email'],
  [{ name: 'Omar', email: 'omar@' }, 'Guest email'],
])('whoever registers a guest with just %j is led to “%s”', async (entries, field) => {
  const form = { ...EMPTY_GUEST_FORM, startDate: '2030-02-10', endDate: '2030-02-10', ...entries };
  showAtHome(<GuestRegistrationSheet form={form} onChangeForm={() => {}} onClose={() => {}} />, {});
  fireEvent.click(await screen.findByRole('button', { name: 'Register guest' }));
  expect(document.activeElement).toBe(screen.getByLabelText(field));
});

test.each([
  ['2025-02-11', 2],
  ['2099-02-11', 0],
])('of a form that was kept for a guest until %s, %d days have to be chosen again', async (endDate, count) => {
  const form = { ...EMPTY_GUEST_FORM, startDate: '2025-02-10', endDate };
  showAtHome(<GuestRegistrationSheet form={form} onChangeForm={() => {}} onClose={() => {}} />, {});
  await screen.findByText('First day');
  expect(screen.queryAllByText('Choose a date')).toHaveLength(count);
});

test('a guest can’t be registered with other hours than those on the open picker', async () => {
  const form = { ...EMPTY_GUEST_FORM, startDate: '2099-02-10', endDate: '2099-02-10', isAllDay: false };
  const change = jest.fn();
  showAtHome(<GuestRegistrationSheet form={form} onChangeForm={change} onClose={() => {}} />, {});
  fireEvent.click(await screen.findByRole('button', { name: /^Start time/ }));
  expect(screen.queryByText('Set the start time')).toBeNull();
  fireEvent.click(screen.getByText('Spin to 6 PM'));
  screen.getByText('Set the start time');
  fireEvent.click(screen.getByRole('button', { name: 'Set start time' }));
  expect(change.mock.lastCall[0](form).startTime).toBe('18:00');
});

function GuestSheet({ values }: { values: Partial<typeof EMPTY_GUEST_FORM> }) {
  const [form, setForm] = useState({ ...EMPTY_GUEST_FORM, ...values });
  return <GuestRegistrationSheet form={form} onChangeForm={setForm} onClose={() => {}} />;
}

test('why a guest wasn’t registered stands at the button until something is changed', async () => {
  const message = 'Omar already has access on these days.';
  const post = () => Promise.reject({ status: 409, code: 'OVERLAP', message, humanReadableMessage: true });
  const values = { name: 'Omar', email: 'omar@example.com', startDate: '2099-02-10', endDate: '2099-02-10' };
  showAtHome(<GuestSheet values={values} />, { post });
  fireEvent.click(await screen.findByRole('button', { name: 'Register guest' }));
  await screen.findByText(message);
  fireEvent.change(screen.getByLabelText('Guest name'), { target: { value: 'Omar Diaz' } });
  expect(screen.queryByText(message)).toBeNull();
});

test('nothing can be added to a registration that is being sent', async () => {
  const form = {
    ...EMPTY_GUEST_FORM,
    name: 'Omar',
    email: 'omar@example.com',
    startDate: '2099-02-10',
    endDate: '2099-02-10',
  };
  const post = () => new Promise<never>(() => {});
  showAtHome(<GuestRegistrationSheet form={form} onChangeForm={() => {}} onClose={() => {}} />, { post });
  const notes = await screen.findByLabelText<HTMLTextAreaElement>(/^Notes/);
  expect(notes.readOnly).toBe(false);
  fireEvent.click(screen.getByRole('button', { name: 'Register guest' }));
  await waitFor(() => expect(notes.readOnly).toBe(true));
});

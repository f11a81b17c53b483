import { fireEvent, screen } from '@testing-library/react';
import { showAtHome } from '../../parts/test-support';
import { GuestRegistrationSheet } from './GuestRegistrationSheet';
import { EMPTY_GUEST_FORM } from './rules';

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

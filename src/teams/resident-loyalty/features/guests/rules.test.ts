import { buildGuestRequest, EMPTY_GUEST_FORM, END_BEFORE_START, proposeEndTime } from './rules';

const form = {
  ...EMPTY_GUEST_FORM,
  name: ' Jo ',
  email: 'jo@zelk.test',
  startDate: '2027-01-05',
  endDate: '2027-01-05',
};

test.each([
  [{ name: ' ' }, 'Please fill in all required fields'],
  [{ email: 'jo@zelk.t' }, 'Please enter a valid email address'],
  [{ isAllDay: false, endTime: '09:00' }, END_BEFORE_START],
])('%j is refused', (change, message) => {
  expect(buildGuestRequest({ ...form, ...change }, true)).toBe(message);
});

test('a single day’s end time never passes midnight', () => {
  expect(proposeEndTime(form, '22:30')).toBe('22:31');
  expect(proposeEndTime(form, '23:59')).toBeUndefined();
});

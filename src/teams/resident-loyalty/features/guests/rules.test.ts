import {
  buildGuestRequest,
  buildRecurrence,
  DEFAULT_CUSTOM_SETTINGS,
  EMPTY_GUEST_FORM,
  END_BEFORE_START,
  proposeEndTime,
} from './rules';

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
  // A weekend.
  [
    { startDate: '2027-01-09', endDate: '2027-01-10', frequency: 'every_weekday' as const },
    'Your guest isn’t here on any of those days',
  ],
  // Saturdays, until the Friday before.
  [
    {
      endDate: '2027-01-10',
      frequency: 'custom' as const,
      custom: { ...DEFAULT_CUSTOM_SETTINGS, selectedDays: [6], endType: 'on' as const, endDate: '2027-01-08' },
    },
    'Your guest isn’t here on any of those days',
  ],
  // From Tuesday to the next Monday, every second week on Mondays.
  [
    {
      endDate: '2027-01-11',
      frequency: 'custom' as const,
      custom: { ...DEFAULT_CUSTOM_SETTINGS, repeatEvery: 2, selectedDays: [1] },
    },
    'Your guest isn’t here on any of those days',
  ],
])('%j is refused', (change, message) => {
  expect(buildGuestRequest({ ...form, ...change }, true)).toBe(message);
});

test('a single day’s end time never passes midnight', () => {
  expect(proposeEndTime(form, '22:30')).toBe('22:31');
  expect(proposeEndTime(form, '23:59')).toBeUndefined();
});

test('hours and repeats are sent only while time windows are enabled', () => {
  const stay = { ...form, endDate: '2027-01-06', isAllDay: false, endTime: '09:00', notes: ' ' };
  const plain = {
    guestName: 'Jo',
    guestEmail: 'jo@zelk.test',
    hasKeyAccess: true,
    accessStartDate: '2027-01-05',
    accessEndDate: '2027-01-06',
  };
  expect(buildGuestRequest(stay, false)).toStrictEqual(plain);
  expect(buildGuestRequest(stay, true)).toStrictEqual({
    ...plain,
    accessStartTime: '09:00',
    accessEndTime: '09:00',
    recurrence: { pattern: 'DAILY' },
  });
});

test.each([
  [{ selectedDays: [] }, undefined],
  [
    { selectedDays: [0, 9], endType: 'after' as const, endAfterTimes: 0 },
    { pattern: 'WEEKLY', daysOfWeek: ['SUNDAY'], interval: 1, endAfterCount: 1 },
  ],
  [
    { repeatUnit: 'day' as const, repeatEvery: 0, endType: 'on' as const },
    { pattern: 'DAILY', interval: 1 },
  ],
])('the custom frequency %j', (settings, recurrence) => {
  expect(buildRecurrence('custom', { ...DEFAULT_CUSTOM_SETTINGS, ...settings })).toStrictEqual(recurrence);
});

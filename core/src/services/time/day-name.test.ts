/*
 * Checks how a start is worded against a given present moment: with a day name for today and
 * tomorrow, with its date later on, and with its date whenever the place and the device are on
 * different days. The present is passed in as a number, so no clock has to be faked.
 */
import { addDays } from 'date-fns/addDays';
import { toCalendarDate } from './calendar-date';
import { DAY_AND_TIME } from './date-pattern';
import { parseInTimezone } from './date-time';
import { formatStart } from './day-name';

const NOON = new Date(2027, 0, 1, 12);

test('a start is called by its day, and by its date after tomorrow', () => {
  expect([0, 1, 2].map((days) => formatStart(addDays(NOON, days), NOON.getTime()))).toEqual([
    'Today, 12:00 PM',
    'Tomorrow, 12:00 PM',
    'Sun, Jan 3, 12:00 PM',
  ]);
});

test('a start is called by its date while it is another day at the place than on the device', () => {
  // It is never the same day in both.
  const starts = ['Pacific/Kiritimati', 'Pacific/Pago_Pago'].map((zone) => parseInTimezone(NOON, zone));
  // The two zones are 25 hours apart, so they never share a date and at least one differs from the
  // device, wherever the test runs.
  const elsewhere = starts.filter((start) => toCalendarDate(start) !== toCalendarDate(NOON));
  expect(elsewhere).not.toEqual([]);
  for (const start of elsewhere) expect(formatStart(start, NOON.getTime())).toBe(start.format(DAY_AND_TIME));
});

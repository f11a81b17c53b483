import { formatCalendarDate, isCalendarDate, toCalendarDate } from './calendar-date';
import { parseInTimezone } from './date-time';
import { constructMonths, getBusinessDaysAway, getDaysBetweenDates, getSearchParamDate, getTimeSlots } from './dates';

const at = (text: string) => parseInTimezone(text);
const day = (text: string) => at(`${text}T12:00`);

test.each([
  ['2025-06-10T22:10', '10:30 PM', 3],
  ['2025-06-10T22:40', '11:00 PM', 2],
  ['2025-06-10T22:00', '10:00 PM', 4],
  ['2025-06-10T23:10', '11:30 PM', 1],
  ['2025-06-10T23:30', '12:00 AM', 48],
  ['2025-06-10T23:59', '12:00 AM', 48],
])('at %s the first slot of today is %s and %i are left', (now, first, count) => {
  const slots = getTimeSlots(at(now), at(now));
  expect(slots[0]?.label).toBe(first);
  expect(slots).toHaveLength(count);
  expect(slots.at(-1)).toEqual({ label: '11:30 PM', value: '23:30' });
});

test('whole days, also those on which clocks change', () => {
  const now = at('2025-06-10T15:00');
  expect(getTimeSlots(undefined, now)).toHaveLength(48);
  expect(getTimeSlots(undefined, now)[28]).toEqual({ label: '2:00 PM', value: '14:0' });
  expect(
    getTimeSlots(day('2025-03-09'), now)
      .map(({ value }) => value)
      .slice(2, 6),
  ).toEqual(['1:0', '1:30', '3:0', '3:30']);
  const autumn = getTimeSlots(day('2025-11-02'), now);
  expect(new Set(autumn.map(({ value }) => value)).size).toBe(48);
  expect(autumn).toHaveLength(48);
});

test.each([
  ['spring', '2025-03-09T06:40:15Z', ['3:0', '3:30'], '2025-03-09T18:30-04:00'],
  ['autumn', '2025-11-02T06:10:15Z', ['1:30', '2:0'], '2025-11-02T18:30-05:00'],
])('in the night when clocks change in %s the next slot still lies ahead', (_, instant, slots, search) => {
  const now = parseInTimezone(instant, 'America/New_York');
  expect(
    getTimeSlots(now, now)
      .map(({ value }) => value)
      .slice(0, 2),
  ).toEqual(slots);
  expect(getSearchParamDate(now)).toBe(search);
});

test.each([
  ['2025-06-13', 3, false, '2025-06-18'],
  ['2025-06-14', 1, false, '2025-06-17'],
  ['2025-06-15', 0, false, '2025-06-16'],
  ['2025-06-11', 0, false, '2025-06-11'],
  ['2025-06-15', 1, true, '2025-06-12'],
  ['2025-03-07', 1, false, '2025-03-10'],
])('from %s, %i business days (backwards: %p) lead to %s', (start, count, isBackwards, result) => {
  expect(toCalendarDate(getBusinessDaysAway(count, day(start), isBackwards))).toBe(result);
});

test('months, newest first', () => {
  const texts = (year: string, now: string) => constructMonths(year, new Date(now)).map(toCalendarDate);
  expect(texts('2025', '2025-03-31T10:00')).toEqual(['2025-03-31', '2025-02-28', '2025-01-28']);
  const past = texts('2024', '2025-03-31T10:00');
  expect(past).toHaveLength(12);
  expect([past[0], past[1], past[10], past[11]]).toEqual(['2024-12-31', '2024-11-30', '2024-02-29', '2024-01-29']);
});

test('days between two dates include both', () => {
  expect(getDaysBetweenDates('2025-02-27', '2025-03-02', true)).toEqual([
    '2025-02-27',
    '2025-02-28',
    '2025-03-01',
    '2025-03-02',
  ]);
  expect(getDaysBetweenDates('2025-03-02', '2025-03-02')).toHaveLength(1);
});

test.each([
  ['2025-06-10T18:12', '2025-06-10T18:30-04:00'],
  ['2025-06-10T21:40', '2025-06-11T18:30-04:00'],
  ['2025-06-10T23:50', '2025-06-11T18:30-04:00'],
  ['2025-06-10T00:05', '2025-06-10T18:30-04:00'],
  ['2025-06-10T07:40', '2025-06-10T08:00-04:00'],
])('at %s a restaurant search starts at %s', (now, search) => expect(getSearchParamDate(at(now))).toBe(search));

test('a calendar date never slips to a neighboring day', () => {
  expect(formatCalendarDate('1990-01-01', 'MMM D, YYYY')).toBe('Jan 1, 1990');
  // The last second of January in New York, which is February elsewhere.
  expect(formatCalendarDate('2026-02-01T04:59:59.000Z', 'MMM D')).toBe('Jan 31');
  expect(['2025-02-28', '2025-02-30', '2025-2-3', 'x'].map(isCalendarDate)).toEqual([true, false, false, false]);
});

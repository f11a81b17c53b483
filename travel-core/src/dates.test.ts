import {
  formatBookedTime,
  formatPlaceTime,
  getTravelDateStringsWithYear,
  getTravelDatesString,
  joinTimes,
} from './dates';

test.each([
  ['2026-03-01', '2026-03-07', 'Mar 1 - 7', 'Mar 7, 2026'],
  ['2026-12-30', '2027-01-02', 'Dec 30 - Jan 2', 'Jan 2, 2027'],
  ['2026-03-05', '2027-03-02', 'Mar 5 - Mar 2', 'Mar 2, 2027'],
  [new Date(2026, 2, 3), '2026-03-03T23:30:00', 'Mar 3', ''],
  [undefined, '2026-03-03', '', ''],
])('%p to %p reads "%s"', (start, end, text, returnDate) => {
  expect(getTravelDatesString(start, end)).toBe(text);
  expect(getTravelDateStringsWithYear(start, end).returnDateWithYear).toBe(returnDate);
});

test('a time is read on the clocks of its place, wherever the device is', () => {
  expect(formatBookedTime('2026-03-05T21:05:00', 'MMM D, h:mm A')).toBe('Mar 5, 9:05 PM');
  expect(formatBookedTime('2026-03-05T21:05:00-05:00', 'MMM D, h:mm A')).toBe('Mar 6, 2:05 AM');
  expect(formatPlaceTime('2026-01-15T22:00:00Z', 'Europe/Rome', 'MMM D, h:mm A')).toBe('Jan 15, 11:00 PM');
});

test.each([
  ['2:30 PM', '2:38 PM', ['2:30\u00A0PM', '–', '2:38\u00A0PM']],
  ['2:30 PM', '', ['2:30\u00A0PM']],
])('a line may break between %p and %p, but not within a time', (departure, arrival, parts) => {
  expect(joinTimes(departure, arrival).split(' ')).toEqual(parts);
});

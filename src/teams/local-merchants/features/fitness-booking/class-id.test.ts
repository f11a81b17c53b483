import { getSoulCycleClassId, validateAndConvertSeatId } from './class-id';
import { formatClassTimeLabel } from './class-time';

test('the cycling partner gets the last part of a class id, and seat ids as positive whole numbers', () => {
  expect(['abc=12=345', '345'].map(getSoulCycleClassId)).toEqual(['345', '345']);
  const seats = [' 007 ', 7, 0, '0', '', undefined, 12.5, '12.5', '-3', '9007199254740993', {}];
  expect(seats.map(validateAndConvertSeatId)).toEqual(['7', '7', ...Array(9).fill(undefined)]);
});

test.each([
  ['2026-01-05T12:00:00Z', 45, 'America/New_York', '7:00 AM - 7:45 AM, Monday January 5th'],
  ['2026-01-05T23:30:00', 60, 'America/Los_Angeles', '11:30 PM - 12:30 AM, Tuesday January 6th'],
])('%s for %i minutes in %s', (start, duration, zone, label) => {
  expect(formatClassTimeLabel(start, duration, zone)).toBe(label);
});

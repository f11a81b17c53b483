/*
 * Checks the calendar's date logic without rendering anything: the week layout, range selection,
 * conversion between instants and wall clocks, and snapping to bounds and steps. The tables hold
 * edge cases, and those that depend on a zone name it, so the device's own zone doesn't matter.
 */
import { type DayRange, extendRange, weeksOf } from './days';
import { constrain, fromWallClock, toWallClock } from './wall-clock';

// February 2026 starts on a Sunday and fills four weeks exactly; January 2027 has 5 empty cells
// and 31 days, and 36 cells need six weeks.
test.each([
  ['2026-02', 4, 0, '2026-02-28'],
  ['2028-02', 5, 2, '2028-02-29'],
  ['2026-12', 5, 2, '2026-12-31'],
  ['2027-01', 6, 5, '2027-01-31'],
])('%s has %i weeks, starts in column %i and ends on %s', (month, weekCount, firstColumn, lastDay) => {
  const weeks = weeksOf(month);
  expect(weeks).toHaveLength(weekCount);
  expect(weeks[0]?.indexOf(`${month}-01`)).toBe(firstColumn);
  expect(weeks.flat().findLast(Boolean)).toBe(lastDay);
});

test.each<[DayRange, string, boolean, DayRange]>([
  [{ start: '2027-05-05' }, '2027-05-08', false, { start: '2027-05-05', end: '2027-05-08' }],
  [{ start: '2027-05-05' }, '2027-05-02', false, { start: '2027-05-02' }],
  [{ start: '2027-05-05' }, '2027-05-05', false, { start: '2027-05-05' }],
  [{ start: '2027-05-05' }, '2027-05-05', true, { start: '2027-05-05', end: '2027-05-05' }],
  [{ start: '2027-05-05', end: '2027-05-08' }, '2027-05-09', false, { start: '2027-05-09' }],
])('%j after a press on %s (same day allowed: %s)', (range, day, allowSameDay, expected) => {
  expect(extendRange(range, day, { allowSameDay })).toEqual(expected);
});

// Minute 150 is 02:30, which both March days skip, so it reads back as 210, or 03:30.
test.each([
  ['America/New_York', '2027-01-01', 0, '2027-01-01T05:00:00.000Z', 0],
  ['America/New_York', '2027-03-14', 210, '2027-03-14T07:30:00.000Z', 210],
  ['America/New_York', '2027-03-14', 150, '2027-03-14T07:30:00.000Z', 210],
  ['Europe/Paris', '2027-03-28', 150, '2027-03-28T01:30:00.000Z', 210],
  ['Asia/Kathmandu', '2027-01-01', 60, '2026-12-31T19:15:00.000Z', 60],
])('in %s, %s at minute %i is %s', (timeZone, day, minutes, instant, shownMinutes) => {
  expect(fromWallClock({ day, minutes }, timeZone).toISOString()).toBe(instant);
  expect(toWallClock(new Date(instant), timeZone)).toEqual({ day, minutes: shownMinutes });
});

// The minimum rounds up to 10:30 and the maximum down to 11:45. 'date' compares days only, so
// 09:00 survives.
test.each([
  ['time', '09:00:00', '10:30:00'],
  ['time', '11:08:00', '11:15:00'],
  ['time', '11:59:00', '11:45:00'],
  ['date', '09:00:00', '09:00:00'],
] as const)('between 10:15:20 and 11:59 in steps of 15, a %s of %s becomes %s', (mode, time, expected) => {
  const at = (clock: string) => new Date(`2027-05-05T${clock}Z`);
  const bounds = { minimumDate: at('10:15:20'), maximumDate: at('11:59:00') };
  expect(constrain(at(time), { mode, ...bounds, minuteStep: 15, timeZone: 'UTC' })).toEqual(at(expected));
});

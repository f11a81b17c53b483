/*
 * Checks the texts for membership terms and for the age of a date. The second group sets the clock
 * for each case, since the function under test reads the current time itself.
 */
import { evaluateDaysSinceDate, formatMembershipTerm } from './dates';

test.each([
  [undefined, undefined, null],
  ['2026-01-04', undefined, 'Jan 4, 2026'],
  [undefined, '2027-01-04', 'Jan 4, 2027'],
  ['2026-01-04', '2027-01-04', 'Jan 4, 2026 - Jan 4, 2027'],
])('a term from %s to %s', (start, end, text) => expect(formatMembershipTerm(start, end)).toBe(text));

describe('days since a date', () => {
  afterEach(() => jest.useRealTimers());

  // Around both clock changes: where the device is in the US, these days have 25 and 23 hours.
  test.each([
    ['2026-11-02T09:00:00', '2026-11-02', 'As of today'],
    ['2026-11-02T09:00:00', '2026-11-01', 'As of yesterday'],
    ['2026-11-02T09:00:00', '2026-10-31', 'As of 2 days ago'],
    ['2026-03-09T09:00:00', '2026-03-07', 'As of 2 days ago'],
    ['2026-11-02T09:00:00', '2026-11-03', 'As of today'],
  ])('at %s, %s is read %s', (now, date, text) => {
    // The text has no offset, so it is read as local time and the cases hold in any time zone.
    jest.useFakeTimers({ now: new Date(now) });
    expect(evaluateDaysSinceDate(date)).toBe(text);
  });
});

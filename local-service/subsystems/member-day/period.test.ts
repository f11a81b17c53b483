import { memberDayPeriod } from './period.ts';

test.each([
  ['the next one, across the year', '2026-12-26T12:00Z', '2027-01-01T05:00:00.000Z', '2027-01-02T05:00:00.000Z'],
  ['still running late in New York', '2026-07-02T03:59Z', '2026-07-01T04:00:00.000Z', '2026-07-02T04:00:00.000Z'],
  ['just ended', '2026-07-02T04:00Z', '2026-08-01T04:00:00.000Z', '2026-08-02T04:00:00.000Z'],
  ['on the day the clocks go back', '2026-11-01T12:00Z', '2026-11-01T04:00:00.000Z', '2026-11-02T05:00:00.000Z'],
])('the period: %s', (_, now, velloraPeriodStart, velloraPeriodEnd) => {
  expect(memberDayPeriod(new Date(now))).toEqual({ velloraPeriodStart, velloraPeriodEnd });
});

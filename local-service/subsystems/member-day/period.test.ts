import { World } from '../../kit/world.ts';
import { currentMemberDay, isMemberDay, memberDayPeriod, setMemberDay } from './period.ts';

test.each([
  ['the next one, across the year', '2026-12-26T12:00Z', '2027-01-01T05:00:00.000Z', '2027-01-02T05:00:00.000Z'],
  ['still running late in New York', '2026-07-02T03:59Z', '2026-07-01T04:00:00.000Z', '2026-07-02T04:00:00.000Z'],
  ['just ended', '2026-07-02T04:00Z', '2026-08-01T04:00:00.000Z', '2026-08-02T04:00:00.000Z'],
  ['on the day the clocks go back', '2026-11-01T12:00Z', '2026-11-01T04:00:00.000Z', '2026-11-02T05:00:00.000Z'],
])('the period: %s', (_, now, velloraPeriodStart, velloraPeriodEnd) => {
  expect(memberDayPeriod(new Date(now))).toEqual({ velloraPeriodStart, velloraPeriodEnd });
});

test('a member day can be started on any date, and the one of the calendar can be cut short', () => {
  let now = '2026-12-27T12:00:00.000Z';
  const world = new World(() => new Date(now));
  setMemberDay(world, true);
  expect(currentMemberDay(world)).toEqual({ velloraPeriodStart: now, velloraPeriodEnd: '2026-12-28T12:00:00.000Z' });
  now = '2026-12-28T12:00:00.000Z';
  expect(isMemberDay(world)).toBe(false);

  now = '2027-01-01T12:00:00.000Z';
  expect(isMemberDay(world)).toBe(true);
  setMemberDay(world, false);
  expect(isMemberDay(world)).toBe(false);
  expect(currentMemberDay(world).velloraPeriodStart).toBe('2027-02-01T05:00:00.000Z');
});

import { act, renderHook } from '@testing-library/react';
import { compareTime, isAfterCurrentTime, isBeforeCurrentTime } from './current-time';
import { DAY_MS, HOUR_MS, MINUTE_MS, SECOND_MS } from './durations';
import { calculateTimeUntil, getEventCountdownData } from './event-countdown';
import { calculateTimeLeft } from './time-left';
import { TimezoneAwareDateUtils } from './timezone-aware-date';
import { useCountdownWithTargetTime } from './use-countdown';

const NOW = Date.parse('2025-06-10T12:00:00Z');

beforeEach(() => jest.useFakeTimers({ now: NOW }));
afterEach(() => jest.useRealTimers());

test.each<[string, number, { showMinutes?: boolean; showSeconds?: boolean }, string]>([
  ['all units', 2 * DAY_MS + 3 * HOUR_MS + 15 * MINUTE_MS, {}, '2d 3h 15m'],
  ['no minutes wanted', 2 * DAY_MS + 3 * HOUR_MS + 15 * MINUTE_MS, { showMinutes: false }, '2d 3h '],
  ['days alone', 2 * DAY_MS, {}, '2d '],
  ['minutes alone, none wanted', 5 * MINUTE_MS, { showMinutes: false }, '5m'],
  ['seconds', 40 * SECOND_MS, {}, '40s'],
  ['no seconds wanted', 40 * SECOND_MS, { showSeconds: false }, '1m'],
  ['past', -SECOND_MS, {}, ''],
  ['now', 0, {}, ''],
])('the label of %s', (_, left, options, label) => {
  const result = calculateTimeLeft({ target: NOW + left, ...options });
  expect(result.formattedCountdown).toBe(label);
  expect(result.hasCountdown).toBe(left > 0);
});

test('an event counts down to its start, then to its end', () => {
  const [start, end] = [NOW + HOUR_MS, NOW + 2 * HOUR_MS];
  const at = (now: number) => {
    const { countdownType, timeLeft, isActive } = getEventCountdownData(start, end, now);
    return [countdownType, timeLeft?.totalMilliseconds, isActive];
  };
  expect(at(NOW)).toEqual(['start', HOUR_MS, true]);
  expect(at(start)).toEqual(['end', HOUR_MS, true]);
  expect(at(end)).toEqual([null, undefined, false]);
  expect(calculateTimeUntil(NOW)).toEqual({
    days: 0,
    hours: 0,
    minutes: 0,
    seconds: 0,
    totalMilliseconds: 0,
    isActive: true,
  });
  expect(calculateTimeUntil(NOW - 1)).toBeNull();
});

test('comparisons keep their point of view', () => {
  const past = new Date(NOW - 1);
  expect(compareTime(past)).toEqual({ isAfter: true, isBefore: false, isSame: false });
  expect([isAfterCurrentTime(past), isBeforeCurrentTime(past)]).toEqual([false, true]);
  expect([isAfterCurrentTime(undefined), isBeforeCurrentTime(null)]).toEqual([false, false]);
  // 08:00 on Eastern clocks is this very moment.
  expect(compareTime('2025-06-10T08:00:00').isSame).toBe(true);
});

test('a countdown ends once, stops when told and starts again for another target', () => {
  const onCountdownEnd = jest.fn();
  const { result, rerender } = renderHook(useCountdownWithTargetTime, {
    initialProps: { targetDateTime: new Date(NOW + 3 * SECOND_MS), onCountdownEnd, stopCountdown: false },
  });
  expect(result.current).toEqual({ timeLeft: { days: 0, hours: 0, minutes: 0, seconds: 3 }, isCountdownActive: true });

  act(() => jest.advanceTimersByTime(SECOND_MS));
  rerender({ targetDateTime: new Date(NOW + 3 * SECOND_MS), onCountdownEnd, stopCountdown: true });
  act(() => jest.advanceTimersByTime(SECOND_MS));
  expect(result.current).toMatchObject({ timeLeft: { seconds: 2 }, isCountdownActive: false });

  rerender({ targetDateTime: new Date(NOW + 3 * SECOND_MS), onCountdownEnd, stopCountdown: false });
  expect(result.current).toMatchObject({ timeLeft: { seconds: 1 }, isCountdownActive: true });
  act(() => jest.advanceTimersByTime(5 * SECOND_MS));
  expect(result.current.isCountdownActive).toBe(false);
  expect(onCountdownEnd).toHaveBeenCalledTimes(1);

  rerender({ targetDateTime: new Date(NOW + DAY_MS), onCountdownEnd, stopCountdown: false });
  expect(result.current).toMatchObject({ timeLeft: { hours: 23 }, isCountdownActive: true });
  rerender({ targetDateTime: new Date(NOW), onCountdownEnd, stopCountdown: false });
  expect(result.current).toMatchObject({ timeLeft: { hours: 0 }, isCountdownActive: false });
  expect(onCountdownEnd).toHaveBeenCalledTimes(1);
});

test('a pickup is tomorrow where it happens, whatever the date is here', () => {
  jest.setSystemTime(Date.parse('2025-11-02T03:30:00Z')); // Saturday 23:30 in New York, the day before clocks change
  const pickup = (dateTime: string) => new TimezoneAwareDateUtils({ dateTime, timezone: 'America/New_York' });
  expect(pickup('2025-11-02T09:00:00').isTomorrow()).toBe(true);
  expect(pickup('2025-11-02T09:00:00').isSameWeek()).toBe(false);
  expect(pickup('2025-11-01T23:45:00').isToday()).toBe(true);
  expect(pickup('2025-11-02T09:00:00').msUntilDate()).toBe(10.5 * HOUR_MS);
  expect(pickup('2025-11-01T23:00:00')).toMatchObject({
    relativeTime: { isPast: true, ms: -30 * MINUTE_MS, minutes: 30 },
  });
  expect(pickup('2025-11-01T23:00:00').isAtLeastMsFromNow(1)).toBe(false);
  expect(pickup('2026-12-15T09:00:00').relativeTime).toMatchObject({ months: 13, years: 1 });
});

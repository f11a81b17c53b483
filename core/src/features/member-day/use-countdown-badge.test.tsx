import { timeService } from '@core/services/time/time-service';
import { act, renderHook } from '@testing-library/react';
import { useCountdownBadge } from './use-countdown-badge';

const times = { enrollmentStartTime: '2027-01-01T05:00:00Z', enrollmentEndTime: '2027-01-02T05:00:00Z' };

afterEach(() => jest.restoreAllMocks());

test('the badge counts down while it is shown, and goes away when the offer ends', () => {
  const clock = jest.spyOn(Date, 'now').mockReturnValue(Date.parse('2026-12-31T02:00:00Z'));
  const listen = jest.spyOn(timeService, 'registerTimeUpdateCallback').mockReturnValue(() => {});
  const { result } = renderHook(() => useCountdownBadge({ offer: { isVelloraOffer: true }, ...times }));
  const at = (moment: string) => {
    clock.mockReturnValue(Date.parse(moment));
    act(() => listen.mock.lastCall?.[0]());
    return result.current;
  };
  expect(result.current).toBe('Drops in 1d 3h');
  expect(at('2027-01-01T05:01:00Z')).toBe('Ends in 23h 59m');
  expect(at('2027-01-02T04:59:00Z')).toBe('Ends in 1m');
  expect(at('2027-01-02T05:00:00Z')).toBeUndefined();
});

test('only member-day offers with both times have a badge', () => {
  jest.spyOn(Date, 'now').mockReturnValue(Date.parse('2026-12-31T02:00:00Z'));
  const badgeOf = (input: Parameters<typeof useCountdownBadge>[0]) =>
    renderHook(() => useCountdownBadge(input)).result.current;
  expect(badgeOf({ offer: {}, ...times })).toBeUndefined();
  expect(badgeOf({ offer: { isVelloraOffer: true }, enrollmentStartTime: times.enrollmentStartTime })).toBeUndefined();
});

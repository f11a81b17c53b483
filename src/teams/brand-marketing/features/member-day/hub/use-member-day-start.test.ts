/*
 * Moves fake time across the start of a period and counts how often the hook calls back.
 */
import { act, renderHook } from '@testing-library/react';
import { useMemberDayStart } from './use-member-day-start';

jest.mock('@platform/network-time', () => ({ measureClockError: async () => 0 }));

test.each([
  ['the night before', '2026-12-01T04:59:30Z', 1],
  ['on the member day', '2026-12-01T08:00:00Z', 0],
])('a page that was opened %s reads new offers at the start alone', async (_, openedAt, times) => {
  jest.useFakeTimers({ now: Date.parse(openedAt) });
  const onStart = jest.fn();
  const period = { velloraPeriodStart: '2026-12-01T05:00:00Z', velloraPeriodEnd: '2026-12-02T05:00:00Z' };
  renderHook(() => useMemberDayStart(period, onStart));
  // From 04:59:30 this reaches 04:59:50, still before the start. The next 60 seconds end at
  // 05:00:50, which leaves room for a 15-second tick after 05:00:00.
  await act(() => jest.advanceTimersByTimeAsync(20_000));
  expect(onStart).not.toHaveBeenCalled();
  await act(() => jest.advanceTimersByTimeAsync(60_000));
  expect(onStart).toHaveBeenCalledTimes(times);
  jest.useRealTimers();
});

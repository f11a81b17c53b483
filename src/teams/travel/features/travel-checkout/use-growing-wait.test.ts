/*
 * Drives the hook with fake timers through a long wait and then the end of waiting.
 */
import { act, renderHook } from '@testing-library/react';
import { useGrowingWait } from './use-growing-wait';

test('a booking that stays unconfirmed is asked about less and less often', () => {
  jest.useFakeTimers();
  const { result, rerender } = renderHook(useGrowingWait, { initialProps: true });
  expect(result.current).toBe(2000);
  act(() => jest.advanceTimersByTime(9000));
  expect(result.current).toBe(2000);
  // Each `act` renders once, so a minute makes at most one doubling: 4000, 8000, 16,000, then
  // 32,000 in the fifth.
  for (let minute = 0; minute < 5; minute += 1) act(() => jest.advanceTimersByTime(60_000));
  expect(result.current).toBeGreaterThanOrEqual(30_000);
  rerender(false);
  expect(result.current).toBe(0);
  jest.useRealTimers();
});

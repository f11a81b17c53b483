/*
 * Pins the waits between failed renewals and the limit on their number, using a clock that moves
 * only when the test advances it.
 */
import { ExponentialBackoffStrategy } from './backoff-strategy';

beforeEach(() => jest.useFakeTimers({ now: 1_000_000 }));
afterEach(() => jest.useRealTimers());

// The wait doubles with each failure: 1000 ms after one, 2000 after two, and 1000 × 2 × 2 × 2 =
// 8000 after four.
test.each([
  [1, 1000],
  [2, 2000],
  [4, 8000],
])('after %i failed renewals the next one waits %i ms', (attempts, delay) => {
  const strategy = new ExponentialBackoffStrategy();
  expect(strategy.shouldAllowAttempt()).toBe(true);
  for (let count = 0; count < attempts; count += 1) strategy.recordAttempt();

  // One millisecond short of the delay is still refused; the exact delay is allowed.
  jest.advanceTimersByTime(delay - 1);
  expect([strategy.shouldAllowAttempt(), strategy.getTimeUntilNextAttempt()]).toEqual([false, 1]);
  jest.advanceTimersByTime(1);
  expect(strategy.shouldAllowAttempt()).toBe(true);
});

test('after the fifth none is allowed until a reset', () => {
  const strategy = new ExponentialBackoffStrategy();
  for (let count = 0; count < 5; count += 1) strategy.recordAttempt();
  // Even an hour doesn't help, as the count blocks further attempts, not the time.
  jest.advanceTimersByTime(60 * 60_000);
  expect([strategy.hasReachedMaxAttempts(), strategy.shouldAllowAttempt()]).toEqual([true, false]);
  strategy.resetAttempts();
  expect(strategy.shouldAllowAttempt()).toBe(true);
});

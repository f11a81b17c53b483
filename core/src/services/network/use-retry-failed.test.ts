import { retryFailed } from '@platform/connectivity/failed-requests';
import { renderHook } from '@testing-library/react';
import { useRetryFailed } from './use-retry-failed';

test('a service that stays away is asked again only after a pause, however often there is reason to', () => {
  jest.useFakeTimers();
  const retry = jest.fn();
  // A screen that shows its error until the next answer arrives has failed all the while.
  renderHook(() => useRetryFailed(true, retry));
  retryFailed(5000);
  expect(retry).not.toHaveBeenCalled();
  jest.advanceTimersByTime(5000);
  for (let step = 0; step < 3; step += 1) retryFailed(5000);
  expect(retry).toHaveBeenCalledTimes(1);
  jest.advanceTimersByTime(5000);
  retryFailed(5000);
  expect(retry).toHaveBeenCalledTimes(2);
  jest.useRealTimers();
});

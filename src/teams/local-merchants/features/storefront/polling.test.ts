import { retryFailed } from '@platform/connectivity/failed-requests';
import { act, renderHook } from '@testing-library/react';
import { ORDERS_POLLING, usePolling } from './polling';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

const pass = (ms: number) => act(() => jest.advanceTimersByTimeAsync(ms));

test('polls less and less often, gives up after five failures and starts again', async () => {
  const pollFn = jest.fn(async () => 'PACKING');
  const { result, rerender } = renderHook(
    ({ enabled }: { enabled: boolean }) => usePolling({ enabled, pollFn, config: ORDERS_POLLING }),
    { initialProps: { enabled: true } },
  );
  await pass(4999);
  expect(pollFn).toHaveBeenCalledTimes(0);
  await pass(1 + 7500);
  expect(pollFn).toHaveBeenCalledTimes(2);
  await pass(7500);
  expect(pollFn).toHaveBeenCalledTimes(2);

  pollFn.mockRejectedValue(new Error('Failed to fetch orders'));
  await pass(600_000);
  expect(pollFn).toHaveBeenCalledTimes(7);
  expect(result.current.pollingState).toEqual({ isPolling: false, errorCount: 5 });

  // The connection is back.
  act(() => retryFailed());
  await pass(5000);
  expect(pollFn).toHaveBeenCalledTimes(8);
  act(() => result.current.restartPolling());
  await pass(5000);
  expect(pollFn).toHaveBeenCalledTimes(9);
  rerender({ enabled: false });
  await pass(600_000);
  expect(pollFn).toHaveBeenCalledTimes(9);
});

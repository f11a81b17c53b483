import { useAppState } from '@core/services/utilities/use-app-state';
import { retryFailed } from '@platform/connectivity/failed-requests';
import { act, renderHook } from '@testing-library/react';
import { ORDERS_POLLING, usePolling } from './polling';

jest.mock('@core/services/utilities/use-app-state', () => ({ useAppState: jest.fn() }));
const setAppFocused = (isAppFocused: boolean) => (useAppState as jest.Mock).mockReturnValue({ isAppFocused });

beforeEach(() => {
  jest.useFakeTimers();
  setAppFocused(true);
});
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

test('polls only while the app is in front, and soon after the member returns', async () => {
  const pollFn = jest.fn(async () => 'PACKING');
  const { rerender } = renderHook(() => usePolling({ enabled: true, pollFn, config: ORDERS_POLLING }));
  await pass(100_000);
  setAppFocused(false);
  rerender();
  pollFn.mockClear();
  await pass(100_000);
  expect(pollFn).not.toHaveBeenCalled();

  setAppFocused(true);
  rerender();
  await pass(5000);
  expect(pollFn).toHaveBeenCalledTimes(1);
});

import { retryFailed } from '@platform/connectivity/failed-requests';
import { act, renderHook } from '@testing-library/react';
import { useLoad } from './use-load';

test('what fails as the member comes back is asked for again once the connection does', async () => {
  jest.useFakeTimers();
  const load = jest.fn(async () => ({}));
  const { result } = await act(async () => renderHook(() => useLoad(true, load)));
  load.mockResolvedValueOnce({ error: { message: 'Network Error' } });
  await act(() => result.current());
  expect(load).toHaveBeenCalledTimes(2);
  jest.advanceTimersByTime(5000);
  await act(async () => retryFailed(5000));
  expect(load).toHaveBeenCalledTimes(3);
  jest.useRealTimers();
});

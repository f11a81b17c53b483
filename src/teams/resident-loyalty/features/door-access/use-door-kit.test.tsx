import { retryFailed } from '@platform/connectivity/failed-requests';
import { doorKit } from '@platform/door-keys';
import { act, renderHook } from '@testing-library/react';
import { useDoorKeys } from './use-door-keys';
import { useDoorKit } from './use-door-kit';

jest.mock('../../parts/service-page', () => ({ useResidency: () => ({}) }));
jest.mock('@core/features/resident-services/requests', () => ({
  useGetResidentClientSessionTokenQuery: () => ({ currentData: { token: '[]' }, refetch: async () => {} }),
}));
jest.mock('@core/services/config/hosts', () => ({ getApiHosts: () => ({ isProd: true }) }));
jest.mock('@platform/door-keys', () => {
  const listeners = new Set<() => void>();
  let state: object = { status: 'inactive', credentials: [] };
  const set = (next: object) => {
    state = next;
    for (const listener of listeners) listener();
  };
  return {
    doorKit: {
      getState: () => state,
      subscribe(listener: () => void) {
        listeners.add(listener);
        return () => listeners.delete(listener);
      },
      initialize: jest.fn(async (token: string) => set({ status: 'initialized', credentials: JSON.parse(token) })),
      deactivate: async () => set({ status: 'inactive', credentials: [] }),
    },
  };
});

const awaiting = { errors: [{ type: 'awaitingLocalCredential' }] };

test.each([
  ['every key is stuck', [awaiting], 2],
  ['one key works', [awaiting, { errors: [] }], 1],
  ['there are no keys', [], 1],
])('when %s, the kit starts the right number of times', async (_, keys, starts) => {
  jest.useFakeTimers();
  jest.mocked(doorKit.initialize).mockClear();
  const { unmount } = await renderHook(() => useDoorKit(JSON.stringify(keys)));
  for (let round = 0; round < 3; round++) await act(() => jest.advanceTimersByTimeAsync(15_000));
  expect(doorKit.initialize).toHaveBeenCalledTimes(starts);
  await unmount();
  expect(doorKit.getState().status).toBe('inactive');
  jest.useRealTimers();
});

test('keys that couldn’t be loaded are there once the connection is back', async () => {
  jest.mocked(doorKit.initialize).mockRejectedValueOnce(new Error('Network request failed'));
  const { result } = renderHook(useDoorKeys);
  await act(async () => {});
  expect(result.current.isError).toBe(true);
  await act(async () => retryFailed());
  expect(result.current).toMatchObject({ isError: false, currentData: [] });
});

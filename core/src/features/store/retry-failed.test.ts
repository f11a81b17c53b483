import { createApi as createQueryService } from '@core/services-query/create-api';
import { createApi } from '@reduxjs/toolkit/query';
import { createAppStore } from './create-store';
import { followDeviceSignals } from './device-signals';
import { registerQueryService } from './registry';
import { refreshOldQueries, retryFailedQueries } from './reload-queries';
import type { ThunkExtra } from './thunk-extra';

const answers: Record<string, { data: string } | { error: object }> = {
  fine: { data: 'fine' },
  down: { error: { status: 503 } },
  unreachable: { error: { code: 'ERR_NETWORK' } },
  unused: { error: { status: 503 } },
  missing: { error: { status: 404 } },
  declined: { error: { status: 500, retry: false } },
  unproven: { error: { message: 'Progressive auth cancelled' } },
};
const ask = jest.fn((name: string) => answers[name] as { data: string });
const api = createApi({
  reducerPath: 'retriedApi',
  baseQuery: ask,
  endpoints: (build) => ({ read: build.query<string, string>({ query: (name) => name }) }),
});

test('only what failed, is in use and may succeed is asked for again, and not at every step', async () => {
  const store = createAppStore({} as ThunkExtra);
  registerQueryService(api);
  const running = Object.keys(answers).map((name) =>
    store.dispatch(api.endpoints.read.initiate(name, { subscribe: name !== 'unused' })),
  );
  await Promise.all(running);
  ask.mockClear();

  retryFailedQueries(store, Date.now() - 5000);
  expect(ask).not.toHaveBeenCalled();

  answers.down = { data: 'up' };
  retryFailedQueries(store, Date.now());
  // Still on their way.
  retryFailedQueries(store, Date.now());
  await new Promise((resolve) => setTimeout(resolve));
  expect(ask.mock.calls.map(([name]) => name)).toEqual(['down', 'unreachable']);
  expect(api.endpoints.read.select('down')(store.getState() as never).data).toBe('up');
});

const HALF_HOUR_MS = 30 * 60_000;

test('what open pages have shown for long is asked for again, but not what belongs to one opening, such as a quote', async () => {
  const read = jest.fn(async (name: string) => ({ data: name }));
  const service = createQueryService({
    reducerPath: 'agingApi',
    baseQuery: read,
    endpoints: (build) => ({
      balance: build.query<string, string>({ query: (name) => name }),
      quote: build.query<string, void>({ query: () => 'quote', keepUnusedDataFor: 0 }),
      activity: build.infiniteQuery<string, void, number>({
        infiniteQueryOptions: { initialPageParam: 1, getNextPageParam: (_last, _all, page) => page + 1 },
        query: ({ pageParam }) => `page ${pageParam}`,
      }),
    }),
  });
  const store = createAppStore({} as ThunkExtra);
  registerQueryService(service);
  const { balance, quote, activity } = service.endpoints;
  await Promise.all([
    store.dispatch(balance.initiate('open')),
    store.dispatch(balance.initiate('left', { subscribe: false })),
    store.dispatch(quote.initiate()),
    store.dispatch(activity.initiate()),
  ]);
  await store.dispatch(activity.initiate(undefined, { direction: 'forward' }));
  const openedAt = Date.now();
  read.mockClear();

  refreshOldQueries(store);
  expect(read).not.toHaveBeenCalled();

  const clock = jest.spyOn(Date, 'now').mockReturnValue(openedAt + HALF_HOUR_MS);
  refreshOldQueries(store);
  await new Promise((resolve) => setTimeout(resolve));
  expect(read.mock.calls.map(([name]) => name)).toEqual(['open', 'page 1', 'page 2']);
  clock.mockRestore();
});

test('pages keep what they show for a member who returns without a connection, and catch up once there is one', async () => {
  jest.useFakeTimers();
  const read = jest.fn(async () => ({ data: 'shown' }));
  const service = createQueryService({
    reducerPath: 'offlineApi',
    baseQuery: read,
    endpoints: (build) => ({ balance: build.query<string, void>({ query: () => '' }) }),
  });
  const store = createAppStore({} as ThunkExtra);
  registerQueryService(service);
  followDeviceSignals(store);
  await store.dispatch(service.endpoints.balance.initiate());
  await jest.advanceTimersByTimeAsync(HALF_HOUR_MS);

  const connection = jest.spyOn(navigator, 'onLine', 'get').mockReturnValue(false);
  window.dispatchEvent(new Event('offline'));
  document.dispatchEvent(new Event('visibilitychange'));
  await jest.advanceTimersByTimeAsync(2000);
  expect(read).toHaveBeenCalledTimes(1);

  connection.mockReturnValue(true);
  window.dispatchEvent(new Event('online'));
  await jest.advanceTimersByTimeAsync(2000);
  expect(read).toHaveBeenCalledTimes(2);
  jest.useRealTimers();
});

test('a page that was loading when the phone fell asleep loads by itself after the return', async () => {
  jest.useFakeTimers();
  let fail = () => {};
  const read = jest.fn(
    (_: string) =>
      new Promise<{ data: string }>((resolve) => {
        fail = () => resolve({ error: { code: 'ERR_NETWORK' } } as never);
      }),
  );
  const service = createQueryService({
    reducerPath: 'sleepingApi',
    baseQuery: read,
    endpoints: (build) => ({ balance: build.query<string, void>({ query: () => '' }) }),
  });
  const store = createAppStore({} as ThunkExtra);
  registerQueryService(service);
  followDeviceSignals(store);
  void store.dispatch(service.endpoints.balance.initiate());
  document.dispatchEvent(new Event('visibilitychange'));
  fail();
  await jest.advanceTimersByTimeAsync(10_000);
  expect(read).toHaveBeenCalledTimes(2);
  jest.useRealTimers();
});

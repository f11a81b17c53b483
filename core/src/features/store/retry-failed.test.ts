import { createApi } from '@reduxjs/toolkit/query';
import { createAppStore } from './create-store';
import { registerQueryService } from './registry';
import { retryFailedQueries } from './reload-queries';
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

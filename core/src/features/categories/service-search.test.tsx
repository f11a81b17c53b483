import { setPLXFlags } from '@core/features/placements/feature-flags';
import {
  createPlxRankStatusByComponentSelector,
  createShowPollingRefreshButtonByScreenSelector,
  useAllRankStatusesDonePolling,
  useAtLeastOneRankStatusDoneSuccessfully,
  useReportRankStatus,
  useShouldPoll,
  useShowPollingRefreshButton,
} from '@core/features/placements/rank-polling';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { act, renderHook } from '@testing-library/react';
import { Provider } from 'react-redux';
import { type ServiceSearchOptions, useServiceSearchPolling } from './service-search';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

const pass = (ms: number) => act(() => jest.advanceTimersByTimeAsync(ms));

/** The service answers with these statuses in turn, and repeats the last. */
function renderSearch(options: ServiceSearchOptions, ...statuses: string[]) {
  const post = jest.fn(async (_request: object) => {
    const serviceDataStatus = statuses.length > 1 ? statuses.shift() : statuses[0];
    return { data: { results: [{ item: { name: 'Osteria' }, serviceDataStatus }] } };
  });
  const store = createAppStore({ fetcher: { post } } as unknown as ThunkExtra);
  store.dispatch(setPLXFlags({ ZORAV_CALLS_ENABLED: true }));
  const { result, unmount } = renderHook(
    () => {
      useReportRankStatus('CatalogHome', { id: 'all' }, useServiceSearchPolling(options).currentData?.results);
      return {
        shouldPoll: useShouldPoll('ForYou', 'all', ''),
        canRefresh: useShowPollingRefreshButton('ForYou'),
        isDone: useAllRankStatusesDonePolling('ForYou'),
        succeeded: useAtLeastOneRankStatusDoneSuccessfully('ForYou'),
      };
    },
    { wrapper: ({ children }) => <Provider store={store}>{children}</Provider> },
  );
  return { post, result, store, unmount };
}

const DINING = { skip: false, recommendationModel: 'ALL_DINING', zelkMerchantIds: [] } satisfies ServiceSearchOptions;

test.each<[string, ServiceSearchOptions, string[], number, object]>([
  ['is skipped by default', {}, ['PENDING'], 0, { isDone: false, canRefresh: false }],
  ['is ready at once', DINING, ['READY'], 1, { isDone: true, succeeded: false }],
  ['turns ready', DINING, ['PENDING', 'READY'], 2, { isDone: true, succeeded: true, canRefresh: false }],
  ['stays pending', DINING, ['PENDING'], 3, { isDone: false, canRefresh: true }],
])('a search that %s', async (_, options, statuses, requests, ranks) => {
  const { post, result } = renderSearch(options, ...statuses);
  for (let second = 0; second < 120; second += 5) await pass(5000);
  expect(post).toHaveBeenCalledTimes(requests);
  expect(result.current).toMatchObject(ranks);
});

test('a pending component is to be polled only while the flag allows it', async () => {
  const { result, store } = renderSearch(DINING, 'PENDING');
  await pass(1000);
  expect(result.current).toMatchObject({ shouldPoll: true, canRefresh: true });
  act(() => void store.dispatch(setPLXFlags({ ZORAV_CALLS_ENABLED: false })));
  expect(result.current).toMatchObject({ shouldPoll: false, canRefresh: false });
});

test('a component that leaves while pending takes its refresh button with it', async () => {
  const { store, unmount } = renderSearch(DINING, 'PENDING');
  await pass(1000);
  unmount();
  expect(createShowPollingRefreshButtonByScreenSelector('ForYou')(store.getState())).toBe(false);
  expect(createPlxRankStatusByComponentSelector('ForYou', 'all', '')(store.getState())).toBe(
    'COMPLETED_RANKS_NOT_FINAL',
  );
});

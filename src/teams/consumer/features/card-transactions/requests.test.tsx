import { useGetActivityFeedInfiniteQuery } from '@app/shared/activity/requests';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { CARD_BALANCE_TAGS, zelkCardServicingApi } from '@core/features/zelk-card/requests';
import { useNextPage } from '@core/services-query/use-next-page';
import { act, renderHook, waitFor } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { useGetCardTransactionsInfiniteQuery } from './requests';

// Asked for the page after an empty cursor, the service would send the first one again, and so on.
test.each([
  ['card transactions', () => useGetCardTransactionsInfiniteQuery({ cardId: '7' })],
  ['activity', () => useGetActivityFeedInfiniteQuery({ activitySource: [], limit: 20 })],
])('an empty cursor ends the list of %s', async (_, useList) => {
  const get = async () => ({ data: { transactions: [], entries: [], nextCursor: '' } });
  const store = createAppStore({ fetcher: { get }, handleError() {} } as unknown as ThunkExtra);
  const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;
  const { result } = renderHook<{ isSuccess: boolean; hasNextPage: boolean }, unknown>(useList, { wrapper });
  await waitFor(() => expect(result.current.isSuccess).toBe(true));
  expect(result.current.hasNextPage).toBe(false);
});

test('what changes the card’s balance shows in an activity that was looked at before', async () => {
  const entries: object[] = [];
  const get = async () => ({ data: { entries: [...entries] } });
  const store = createAppStore({ fetcher: { get }, handleError() {} } as unknown as ThunkExtra);
  const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;
  const { result } = renderHook(() => useGetActivityFeedInfiniteQuery({ activitySource: [], limit: 20 }), { wrapper });
  await waitFor(() => expect(result.current.data?.pages[0]?.entries).toEqual([]));
  entries.push({ title: 'Card payment', datetime: '2026-12-30T15:00:00.000Z' });
  store.dispatch(zelkCardServicingApi.util.invalidateTags([...CARD_BALANCE_TAGS]));
  await waitFor(() => expect(result.current.data?.pages[0]?.entries).toMatchObject([{ title: 'Card payment' }]));
});

test('a member who reaches the end while the activity is read again gets the next page after it', async () => {
  const entry = (title: string) => ({ uuid: title, title, datetime: '2026-12-30T15:00:00.000Z' });
  const held: (() => void)[] = [];
  let isSlow = false;
  const get = async ({ params }: { params: { after?: string } }) => {
    if (isSlow) await new Promise<void>((resolve) => held.push(resolve));
    return { data: params.after ? { entries: [entry('older')] } : { entries: [entry('newest')], nextCursor: 'next' } };
  };
  const store = createAppStore({ fetcher: { get }, handleError() {} } as unknown as ThunkExtra);
  const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;
  const { result } = renderHook(
    () => {
      const query = useGetActivityFeedInfiniteQuery({ activitySource: [], limit: 1 });
      return { query, loadMore: useNextPage(query) };
    },
    { wrapper },
  );
  // An empty list says that its end is reached, too.
  act(() => result.current.loadMore());
  await waitFor(() => expect(result.current.query.hasNextPage).toBe(true));
  await act(() => new Promise((resolve) => setTimeout(resolve, 50)));
  expect(result.current.query.currentData?.pages).toHaveLength(1);
  isSlow = true;
  act(() => void result.current.query.refetch());
  await waitFor(() => expect(held).toHaveLength(1));
  act(() => result.current.loadMore());
  isSlow = false;
  act(() => held[0]?.());
  await waitFor(() => expect(result.current.query.currentData?.pages).toHaveLength(2));
});

import { setAuthTokens } from '@core/features/auth/state';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import type { FetcherRequest } from '@core/services/network/types';
import { act, renderHook, waitFor } from '@testing-library/react';
import { Provider } from 'react-redux';
import { useMerchantRewardsSearch } from './use-merchant-rewards-search';

test('a category goes on to its last store, also after a page has failed', async () => {
  const stores = Array.from({ length: 25 }, (_, index) => ({
    merchantName: `Store ${index}`,
    rewards: [{ rewardId: `${index}`, zelkRewardText: '2X points' }],
  }));
  let isOffline = false;
  const get = async ({ params }: FetcherRequest) => {
    if (isOffline) throw { isAxiosError: true, response: { status: 500 } };
    const offset = Number(params?.offset);
    return { data: { merchants: stores.slice(offset, offset + Number(params?.limit)) } };
  };
  const store = createAppStore({ fetcher: { get }, handleError() {} } as unknown as ThunkExtra);
  store.dispatch(setAuthTokens({ idToken: 'i', accessToken: 'a' }));
  const { result } = renderHook(useMerchantRewardsSearch, {
    wrapper: ({ children }) => <Provider store={store}>{children}</Provider>,
  });
  const seeStores = (count: number) => waitFor(() => expect(result.current.searchState.data).toHaveLength(count));

  act(() => result.current.setCategory('fashion'));
  await seeStores(20);
  isOffline = true;
  act(() => result.current.loadMore());
  await waitFor(() => expect(result.current.retryMore).toBeDefined());
  await seeStores(20);
  isOffline = false;
  await act(async () => void (await result.current.retryMore?.()));
  await seeStores(25);
});

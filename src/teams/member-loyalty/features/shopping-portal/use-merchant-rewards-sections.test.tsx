import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { act, renderHook, waitFor } from '@testing-library/react';
import { Provider } from 'react-redux';
import { useLazyMerchantRewardsSections } from './use-merchant-rewards-sections';

test('stores stay when reading them again fails', async () => {
  const rewards = [{ rewardId: 'r', zelkRewardText: '2X points' }];
  const get = jest.fn(async () => ({ data: { merchants: [{ merchantName: 'Linden', rewards }] } }));
  const store = createAppStore({ fetcher: { get }, handleError() {} } as unknown as ThunkExtra);
  const { result } = renderHook(useLazyMerchantRewardsSections, {
    wrapper: ({ children }) => <Provider store={store}>{children}</Provider>,
  });
  await waitFor(() => expect(result.current.data?.[0]).toHaveLength(1));
  const { data: knownData } = result.current;
  get.mockRejectedValue({ isAxiosError: true, response: { status: 500 } });
  await act(() => result.current.refetch());
  expect(result.current).toMatchObject({ allError: true, knownData });
});

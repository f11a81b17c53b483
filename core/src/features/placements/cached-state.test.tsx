import { setFlags } from '@core/features/flags/state';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { act, renderHook, waitFor } from '@testing-library/react';
import { Provider } from 'react-redux';
import {
  benefitsApi,
  benefitsLoadingSelector,
  benefitsSelector,
  makeSelectBenefitsByParams,
} from './benefit-campaigns';
import { useOfferClaim } from './claims';
import { selectPLXFeatureFlags, useRemotePLXFlags } from './feature-flags';
import type { PlxPlacementRecord } from './records';
import { usePlacementOffers } from './use-placement-offers';

test('the polling switch follows its remote flag', () => {
  const store = createAppStore({} as ThunkExtra);
  renderHook(useRemotePLXFlags, { wrapper: ({ children }) => <Provider store={store}>{children}</Provider> });
  for (const isEnabled of [true, false]) {
    act(() => void store.dispatch(setFlags({ 'app.zorav-calls-enabled': isEnabled })));
    expect(selectPLXFeatureFlags(store.getState()).ZORAV_CALLS_ENABLED).toBe(isEnabled);
  }
});

test('campaigns asked for with parameters feed only the selector made for them', async () => {
  const data = { campaigns: [{ title: 'Dining' }] };
  const store = createAppStore({ fetcher: { get: async () => ({ data }) } } as unknown as ThunkExtra);
  const { initiate } = benefitsApi.endpoints.getBenefitsCampaigns;
  const empty = benefitsSelector(store.getState());

  await store.dispatch(initiate({ category: 'DINING' }));
  expect(makeSelectBenefitsByParams({ category: 'DINING' })(store.getState())).toEqual(data);
  expect(benefitsSelector(store.getState())).toBe(empty);

  await store.dispatch(initiate(undefined));
  expect(benefitsSelector(store.getState())).toEqual(data);
  expect(benefitsLoadingSelector(store.getState())).toBe(false);
});

test('one area’s offers stay while another’s load, but not once those have failed', async () => {
  let answer = (_isUp: boolean) => {};
  const offers = [{ campaignId: 'table', merchant: { zelkMerchantName: 'Osteria Lina' } }];
  const post = () =>
    new Promise((resolve, reject) => {
      answer = (isUp) => (isUp ? resolve({ data: { offers } }) : reject(new Error('offline')));
    });
  const store = createAppStore({ fetcher: { post }, handleError: () => {} } as unknown as ThunkExtra);
  const placement = { id: 'near', recommendationModel: { name: 'ALL_BENEFITS' } } as PlxPlacementRecord;
  const { result, rerender } = renderHook(
    (latitude) => usePlacementOffers(placement, { locationCoordinates: { latitude, longitude: -74 } }),
    {
      initialProps: 40,
      wrapper: ({ children }) => <Provider store={store}>{children}</Provider>,
    },
  );
  await act(async () => answer(true));
  expect(result.current.offers).toHaveLength(1);
  rerender(41);
  expect(result.current.offers).toHaveLength(1);
  await act(async () => answer(false));
  expect(result.current).toMatchObject({ offers: undefined, isLoading: false, isError: true });
});

test('an offer is claimed once the service has issued it, even if its status can’t be read again', async () => {
  const get = jest.fn().mockResolvedValueOnce({ data: {} }).mockRejectedValue(new Error('offline'));
  const post = jest.fn(async () => ({ data: {} }));
  const store = createAppStore({ fetcher: { get, post }, handleError: () => {} } as unknown as ThunkExtra);
  const { result } = renderHook(() => useOfferClaim(['tasting']), {
    wrapper: ({ children }) => <Provider store={store}>{children}</Provider>,
  });
  await waitFor(() => expect(result.current).toMatchObject({ isLoading: false, isClaimed: false }));
  await act(() => result.current.claimOffer());
  await waitFor(() => expect(get).toHaveBeenCalledTimes(2));
  await waitFor(() => expect(result.current).toMatchObject({ isLoading: false, isClaimed: true }));
  await act(() => result.current.claimOffer());
  expect(post).toHaveBeenCalledTimes(1);
});

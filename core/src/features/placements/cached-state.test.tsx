import { setFlags } from '@core/features/flags/state';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { act, renderHook } from '@testing-library/react';
import { Provider } from 'react-redux';
import {
  benefitsApi,
  benefitsLoadingSelector,
  benefitsSelector,
  makeSelectBenefitsByParams,
} from './benefit-campaigns';
import { selectPLXFeatureFlags, useRemotePLXFlags } from './feature-flags';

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

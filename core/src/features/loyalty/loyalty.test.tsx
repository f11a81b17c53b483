import { logoutUser } from '@core/features/auth/actions';
import { setAuthTokens } from '@core/features/auth/state';
import { findStatusLevel, initialStatusLevels } from '@core/features/loyalty/status-levels';
import { getLoyaltyStatuses } from '@core/features/status-tracking/requests';
import { loyaltySelector } from '@core/features/status-tracking/state';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { ContentClient } from '@core/services/content/content-client';
import type { FetcherRequest } from '@core/services/network/types';
import { act, renderHook, waitFor } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { useGetAddititonalPointsEarnedQuery, useGetConversionRateQuery } from './conversion';
import { LoyaltyProvider, useLoyalty } from './LoyaltyProvider';
import { loyaltyUserApi } from './requests';
import { availablePointsSelector, referralCodeSelector } from './selectors';
import { getTierTypeFromName, userHasMaintainedTier } from './tiers';
import { useTier } from './use-tier';

const content = jest.spyOn(ContentClient.prototype, 'request');
const CONTENT_FAILURE = { error: { fetchError: { name: 'TypeError', message: 'offline' } } };
beforeEach(() => content.mockReset());

function setUp(respond: (request: FetcherRequest) => unknown = () => ({})) {
  const handleError = jest.fn();
  const get = async (request: FetcherRequest) => ({ data: respond(request) });
  const store = createAppStore({ fetcher: { get }, handleError } as unknown as ThunkExtra);
  const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;
  return { store, wrapper, handleError };
}

test('the balance is shared, refetched when invalidated, and an error when the response has none', async () => {
  let availablePoints: number | null = 500;
  const { store } = setUp(() => ({
    availablePoints,
    currentTierName: 'Gold Tier',
    nextTierPointThreshold: 90_000,
    referral: { code: 'ADA' },
  }));
  expect(availablePointsSelector(store.getState())).toBeUndefined();
  const { result } = renderHook(useLoyalty, {
    wrapper: ({ children }) => (
      <Provider store={store}>
        <LoyaltyProvider isAuthenticated>{children}</LoyaltyProvider>
      </Provider>
    ),
  });
  await waitFor(() => expect(result.current.availablePoints).toBe(500));
  expect(referralCodeSelector(store.getState())).toBe('ADA');
  // Without a next tier, a member would read that they are at the top.
  expect(result.current.loyaltyUser).toMatchObject({ nextTierName: 'Rodediza Tier', nextTierPointThreshold: 90_000 });

  availablePoints = 200;
  act(() => result.current.invalidateAvailablePoints());
  await waitFor(() => expect(availablePointsSelector(store.getState())).toBe(200));

  // A refund takes back what a purchase earned, also when it has been spent.
  availablePoints = -300;
  act(() => result.current.invalidateAvailablePoints());
  await waitFor(() => expect(result.current).toMatchObject({ availablePoints: 0, loyaltyUser: { availablePoints } }));

  // The header's balance would vanish whenever a member comes back without a connection.
  availablePoints = null;
  const { loyaltyUser } = loyaltyUserApi.endpoints;
  const refetch = await act(() => store.dispatch(loyaltyUser.initiate(undefined, { forceRefetch: true })));
  expect(refetch.isError).toBe(true);
  expect(result.current).toMatchObject({ hasLoyaltyUserBasicError: false, loyaltyUser: { availablePoints: -300 } });
  expect(() => renderHook(useLoyalty)).toThrow('useLoyalty must be used within a LoyaltyProvider');
});

test('status levels fall back, survive a failure and reset at logout', async () => {
  const { store, handleError } = setUp();
  const fetchLevels = async (response: object) => {
    content.mockResolvedValueOnce(response);
    await store.dispatch(getLoyaltyStatuses());
    return loyaltySelector(store.getState()).statusLevels;
  };
  const fallback = { needsInitialFetch: true, loading: false, error: false, statuses: initialStatusLevels };

  expect(await fetchLevels({ data: {} })).toEqual(fallback);
  const loaded = { ...fallback, needsInitialFetch: false, statuses: [] };
  expect(await fetchLevels({ data: { allStatusLevels: [] } })).toEqual(loaded);
  expect(await fetchLevels(CONTENT_FAILURE)).toEqual({ ...loaded, error: true });
  expect(handleError.mock.calls).toMatchObject([[{ tags: { operationId: 'getLoyaltyStatuses', svc: 'loyalty' } }]]);
  await store.dispatch(logoutUser());
  expect(loyaltySelector(store.getState()).statusLevels).toEqual(fallback);
});

test('useTier always has a level, asks for the levels once even when that fails, and outlives a failed refetch', async () => {
  content.mockResolvedValue(CONTENT_FAILURE);
  let availablePoints: number | null = 1;
  const { store, wrapper } = setUp(() => ({ availablePoints, currentTierName: 'Gold Tier' }));
  store.dispatch(setAuthTokens({ idToken: 'id', accessToken: 'access' }));
  const { result } = renderHook(() => [useTier(), useTier()][0], { wrapper });
  const unknown = { currentTier: { displayName: 'Blue' }, ownTier: undefined, loadingLoyaltyUser: true };
  expect(result.current).toMatchObject(unknown);
  const known = { currentTier: { order: 3 }, ownTier: { order: 3 }, loadingLoyaltyUser: false };
  await waitFor(() => expect(result.current).toMatchObject(known));
  expect(content).toHaveBeenCalledTimes(1);

  availablePoints = null;
  const { loyaltyUser } = loyaltyUserApi.endpoints;
  const refetch = await act(() => store.dispatch(loyaltyUser.initiate(undefined, { forceRefetch: true })));
  expect(refetch.isError).toBe(true);
  expect(result.current).toMatchObject({ ...known, loyaltyUserError: undefined });
});

test.each([
  ['Silver Tier', 'SILVER', 2],
  ['Vantor Tier', 'BLUE', 4],
  [undefined, 'BLUE', 1],
])('%s has the type %s and level %i, with or without levels', (name, type, order) => {
  expect(getTierTypeFromName(name)).toBe(type);
  expect([initialStatusLevels, []].map((levels) => findStatusLevel(levels, name).order)).toEqual([order, order]);
});

test.each<[Parameters<typeof userHasMaintainedTier>[0], boolean]>([
  [{ currentTierName: undefined }, true],
  [{ tierPoints: 50_000, tierPointsThreshold: 50_000 }, true],
  [{ tierPoints: 1, tierPointsThreshold: 2, tierSpend: 9, tierSpendThreshold: 9 }, true],
  [{ tierPoints: 90_000, tierPointsThreshold: 0, tierSpendThreshold: 0 }, false],
  [{ tierPointsThreshold: 1 }, false],
])('Gold with %j is maintained: %s', (progress, isMaintained) => {
  expect(userHasMaintainedTier({ currentTierName: 'Gold Tier', ...progress })).toBe(isMaintained);
});

test('a price never outlives its amount, whether the next request fails or is skipped', async () => {
  const { wrapper } = setUp(({ params }) => {
    if (params?.pointAmount === 2000) throw new Error('offline');
    return { pointsValue: 5.5, additionalPointsEarned: 40 };
  });
  const { result, rerender } = renderHook(
    (amount: number) => ({
      value: useGetConversionRateQuery({ useCase: 'RENT_CREDIT', pointAmount: amount }),
      extra: useGetAddititonalPointsEarnedQuery({ useCase: 'HOTELS', dollarAmount: 20 }, { skip: amount > 1000 }),
    }),
    { wrapper, initialProps: 1000 },
  );
  await waitFor(() => expect(result.current.extra.data?.additionalPointsEarned).toBe(40));
  expect(result.current.value.data?.pointsValue).toBe(5.5);
  rerender(2000);
  await waitFor(() => expect(result.current.value.isError).toBe(true));
  expect([result.current.value.data, result.current.extra.data]).toEqual([undefined, undefined]);
});

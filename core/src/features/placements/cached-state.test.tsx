/*
 * Runs the placement hooks and selectors against a real store whose fetcher is a stub, so that
 * caching, refetching and failure are exercised together. Each test builds its own store, which
 * keeps cached answers from leaking into the next one. A signed-in member is made by dispatching
 * setAuthTokens before the hook renders; a guest is a store without tokens. A return to the app or
 * screen is played either by the cache's focus action or through returnTo, after which the tests
 * look at what was read again and what the hooks showed meanwhile.
 */
import { setAuthTokens } from '@core/features/auth/state';
import { setFlags } from '@core/features/flags/state';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { zelkApiSlice } from '@core/services-query/zelk-api';
import { NavigationContext } from '@react-navigation/native';
import { act, renderHook, waitFor } from '@testing-library/react';
import { Provider } from 'react-redux';
import {
  benefitsApi,
  benefitsLoadingSelector,
  benefitsSelector,
  makeSelectBenefitsByParams,
} from './benefit-campaigns';
import { useListingClaimBadgeOverride, useOfferClaim } from './claims';
import { selectPLXFeatureFlags, useRemotePLXFlags } from './feature-flags';
import type { PlxPlacementRecord } from './records';
import { usePLXScreenPlacements } from './requests';
import { usePlacementOffers } from './use-placement-offers';

test('the polling switch follows its remote flag', () => {
  const store = createAppStore({} as ThunkExtra);
  renderHook(useRemotePLXFlags, { wrapper: ({ children }) => <Provider store={store}>{children}</Provider> });
  // Switching on and then off in one store shows that the hook follows later changes too, not just
  // the first value it sees.
  for (const isEnabled of [true, false]) {
    act(() => void store.dispatch(setFlags({ 'app.zorav-calls-enabled': isEnabled })));
    expect(selectPLXFeatureFlags(store.getState()).ZORAV_CALLS_ENABLED).toBe(isEnabled);
  }
});

test('campaigns asked for with parameters feed only the selector made for them', async () => {
  const data = { campaigns: [{ title: 'Dining' }] };
  const store = createAppStore({ fetcher: { get: async () => ({ data }) } } as unknown as ThunkExtra);
  const { initiate } = benefitsApi.endpoints.getBenefitsCampaigns;
  // Kept from before any request, so that the toBe check below can tell that the selector still
  // returns the very same object, neither filled nor rebuilt.
  const empty = benefitsSelector(store.getState());

  await store.dispatch(initiate({ category: 'DINING' }));
  expect(makeSelectBenefitsByParams({ category: 'DINING' })(store.getState())).toEqual(data);
  expect(benefitsSelector(store.getState())).toBe(empty);

  // The request without parameters has a cache entry of its own, and that is the one the two
  // ready-made selectors read.
  await store.dispatch(initiate(undefined));
  expect(benefitsSelector(store.getState())).toEqual(data);
  expect(benefitsLoadingSelector(store.getState())).toBe(false);
});

test('one area’s offers stay while another’s load, but not once those have failed', async () => {
  // Each post replaces this function, so calling it settles the latest request. The empty one only
  // stands in until the first post.
  let answer = (_isUp: boolean) => {};
  const offers = [{ campaignId: 'table', merchant: { zelkMerchantName: 'Osteria Lina' } }];
  const post = () =>
    new Promise((resolve, reject) => {
      answer = (isUp) => (isUp ? resolve({ data: { offers } }) : reject(new Error('offline')));
    });
  const store = createAppStore({ fetcher: { post }, handleError: () => {} } as unknown as ThunkExtra);
  const placement = { id: 'near', recommendationModel: { name: 'ALL_BENEFITS' } } as PlxPlacementRecord;
  // The latitude is the hook's prop, so rerendering with 41 asks for a different area and starts a
  // second request under the same placement.
  const { result, rerender } = renderHook(
    (latitude) => usePlacementOffers(placement, { locationCoordinates: { latitude, longitude: -74 } }),
    {
      initialProps: 40,
      wrapper: ({ children }) => <Provider store={store}>{children}</Provider>,
    },
  );
  await act(async () => answer(true));
  expect(result.current.offers).toHaveLength(1);
  // The request for 41 is still open here, and the one offer found for 40 stays on show instead of
  // leaving a gap.
  rerender(41);
  expect(result.current.offers).toHaveLength(1);
  // By now answer belongs to the request for 41. Its failure has to drop the offers of 40 as well,
  // or they would pass for offers of the new area.
  await act(async () => answer(false));
  expect(result.current).toMatchObject({ offers: undefined, isLoading: false, isError: true });
});

test('placements and their offers are read again when the member returns to the app', async () => {
  const get = jest.fn(async () => ({ data: { placements: [] } }));
  const post = jest.fn(async () => ({ data: { offers: [] } }));
  const store = createAppStore({ fetcher: { get, post } } as unknown as ThunkExtra);
  store.dispatch(setAuthTokens({ idToken: 'id', accessToken: 'access' }));
  const placement = { id: 'tables', recommendationModel: { name: 'TOP_DINING' } } as PlxPlacementRecord;
  const { result } = renderHook(
    () => [usePLXScreenPlacements('ForYou').isFetching, usePlacementOffers(placement).isFetching],
    { wrapper: ({ children }) => <Provider store={store}>{children}</Provider> },
  );
  // Both first reads must have settled before the focus, so that the second call of each stub can
  // only come from the return.
  await waitFor(() => expect(result.current).toEqual([false, false]));
  // The cache's own focus action is dispatched directly, so this test needs no visibility event
  // from the document.
  act(() => void store.dispatch(zelkApiSlice.internalActions.onFocus()));
  await waitFor(() => expect([get, post].map(({ mock }) => mock.calls.length)).toEqual([2, 2]));
});

test('an offer isn’t marked as unclaimed while nobody knows', async () => {
  // Every read fails, so the status stays unknown for the whole test.
  const get = jest.fn().mockRejectedValue(new Error('offline'));
  const store = createAppStore({ fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra);
  store.dispatch(setAuthTokens({ idToken: 'id', accessToken: 'access' }));
  const offer = { campaignId: 'tasting' };
  const { result } = renderHook(() => useListingClaimBadgeOverride(offer, ['CLAIM_OFFER']), {
    wrapper: ({ children }) => <Provider store={store}>{children}</Provider>,
  });
  // The text has to be checked after loading has ended, since a missing text during loading would
  // say nothing about the failure. A known unclaimed offer would read 'enrollment required', as
  // for the guest below.
  await waitFor(() => expect(result.current.isClaimStatusLoading).toBe(false));
  expect(result.current.claimBadgeText).toBeNull();
});

test('a list keeps no room for the pill of a claimed offer while that is read again', async () => {
  const get = jest.fn(async () => ({ data: { userOfferStatuses: { tasting: { status: 'ISSUED' } } } }));
  const store = createAppStore({ fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra);
  store.dispatch(setAuthTokens({ idToken: 'id', accessToken: 'access' }));
  // Records the flag of every render, because a short flicker to true would no longer show in the
  // final result.
  const seen: boolean[] = [];
  const { result } = renderHook(
    () => {
      const { isClaimStatusLoading } = useListingClaimBadgeOverride({ campaignId: 'tasting' }, ['CLAIM_OFFER']);
      seen.push(isClaimStatusLoading);
      return isClaimStatusLoading;
    },
    { wrapper: ({ children }) => <Provider store={store}>{children}</Provider> },
  );
  await waitFor(() => expect(result.current).toBe(false));
  // The first load may report loading, so only the renders from the return onwards are kept.
  seen.length = 0;
  act(() => returnTo.app?.(() => {}));
  // Without waiting for the second read, the check below would pass before anything had been
  // refetched.
  await waitFor(() => expect(get).toHaveBeenCalledTimes(2));
  // Lets the updates that follow the answer render before the record is examined.
  await act(async () => {});
  expect(seen).not.toContain(true);
});

test('a guest reads that an offer has to be claimed, and the service isn’t asked about them', async () => {
  const get = jest.fn().mockRejectedValue(new Error('Unauthorized'));
  const store = createAppStore({ fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra);
  const offer = { campaignId: 'tasting' };
  const { result } = renderHook(() => useListingClaimBadgeOverride(offer, ['CLAIM_OFFER']), {
    wrapper: ({ children }) => <Provider store={store}>{children}</Provider>,
  });
  // There is no waiting here: the text for a guest must be there from the first render, as no
  // request is going to settle it.
  expect(result.current.claimBadgeText).toBe('enrollment required');
  expect(get).not.toHaveBeenCalled();
});

// The offers asked about are a and b, and one ISSUED status is enough to make the pair claimed but
// not used up. An entry without a status, as b: {} in the fourth row, leaves the answer unknown
// and counts as an error, while an offer absent from the answer, as b in the last row, is simply
// not claimed.
test.each<[string, object, object]>([
  ['claimed by the other', { a: { status: 'ISSUED' }, b: {} }, { isClaimed: true, isError: false }],
  ['claimed and used', { a: { status: 'REDEEMED' }, b: { status: 'EXPIRED' } }, { isClaimed: true, isUsed: true }],
  ['claimed, with some of it left', { a: { status: 'REDEEMED' }, b: { status: 'ISSUED' } }, { isUsed: false }],
  ['unknown', { a: { status: 'EXPIRED' }, b: {} }, { isClaimed: false, isError: true }],
  ['not claimed', { a: { status: 'EXPIRED' } }, { isClaimed: false, isError: false }],
])('an offer with these statuses is %s', async (_, userOfferStatuses, state) => {
  const get = async () => ({ data: { userOfferStatuses } });
  const store = createAppStore({ fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra);
  store.dispatch(setAuthTokens({ idToken: 'id', accessToken: 'access' }));
  const { result } = renderHook(() => useOfferClaim(['a', 'b']), {
    wrapper: ({ children }) => <Provider store={store}>{children}</Provider>,
  });
  await waitFor(() => expect(result.current).toMatchObject({ isLoading: false, ...state }));
});

test('an offer is claimed once the service has issued it, even if its status can’t be read again', async () => {
  // The first read finds no statuses, so the offer starts as unclaimed; every later read fails.
  const get = jest.fn().mockResolvedValueOnce({ data: {} }).mockRejectedValue(new Error('offline'));
  const post = jest.fn(async () => ({ data: {} }));
  const store = createAppStore({ fetcher: { get, post }, handleError: () => {} } as unknown as ThunkExtra);
  store.dispatch(setAuthTokens({ idToken: 'id', accessToken: 'access' }));
  const { result } = renderHook(() => useOfferClaim(['tasting']), {
    wrapper: ({ children }) => <Provider store={store}>{children}</Provider>,
  });
  await waitFor(() => expect(result.current).toMatchObject({ isLoading: false, isClaimed: false }));
  await act(() => result.current.claimOffer());
  // The failed second read must have happened, otherwise the claimed state below would not prove
  // that it survives the failure.
  await waitFor(() => expect(get).toHaveBeenCalledTimes(2));
  await waitFor(() => expect(result.current).toMatchObject({ isLoading: false, isClaimed: true }));
  // Claiming again sends nothing, because the offer already counts as claimed; the single post is
  // from the first call.
  await act(() => result.current.claimOffer());
  expect(post).toHaveBeenCalledTimes(1);
});

/**
 * Ways of coming back, by place. It stands below its first use, which works because test bodies
 * run after the whole module has been evaluated.
 */
const returnTo: Record<string, (focus: () => void) => void> = {
  app() {
    const visibility = jest.spyOn(document, 'visibilityState', 'get');
    // Hidden comes first so that the visible event reads as a return and not as a repeat of the
    // current state.
    for (const state of ['hidden', 'visible'] as const) {
      visibility.mockReturnValue(state);
      document.dispatchEvent(new Event('visibilitychange'));
    }
  },
  screen: (focus) => focus(),
};

test.each([
  ['counts as used', 'app', 'ISSUED', 'REDEEMED'],
  ['counts as used', 'screen', 'ISSUED', 'REDEEMED'],
  ['can be used again after a refund', 'screen', 'REDEEMED', 'ISSUED'],
])('a claimed offer %s once the member returns to the %s', async (_, place, before, after) => {
  // The stub reads this variable at each call, so changing it later changes what the next read
  // answers.
  let status = before;
  const get = async () => ({ data: { userOfferStatuses: { dinner: { status } } } });
  const store = createAppStore({ fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra);
  store.dispatch(setAuthTokens({ idToken: 'id', accessToken: 'access' }));
  // Records the listeners registered on the navigation and returns an empty unsubscribe function.
  const addListener = jest.fn((_event: string, _listener: () => void) => () => {});
  const { result } = renderHook(() => useOfferClaim(['dinner']), {
    wrapper: ({ children }) => (
      <NavigationContext value={{ addListener } as never}>
        <Provider store={store}>{children}</Provider>
      </NavigationContext>
    ),
  });
  await waitFor(() => expect(result.current).toMatchObject({ isClaimed: true, isUsed: before === 'REDEEMED' }));
  status = after;
  // For the screen, this calls the listener registered last, which is the second argument of the
  // latest addListener call. The app entry ignores the callback and uses the document's visibility
  // instead.
  act(() => returnTo[place]?.(() => addListener.mock.lastCall?.[1]()));
  await waitFor(() => expect(result.current.isUsed).toBe(after === 'REDEEMED'));
});

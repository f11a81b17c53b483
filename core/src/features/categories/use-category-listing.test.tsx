import { setAuthTokens } from '@core/features/auth/state';
import { setLocationCoordinates } from '@core/features/location/state';
import { useEffectiveLocation } from '@core/features/location/use-effective-location';
import { placementsApi } from '@core/features/placements/requests';
import type { PlxOffer } from '@core/features/placements/types';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import type { CalendarDate } from '@core/services/time/calendar-date';
import { zelkApiSlice } from '@core/services-query/zelk-api';
import { act, renderHook, waitFor } from '@testing-library/react';
import { Provider } from 'react-redux';
import { PlxPlacementFilteredProvider, usePlxPlacementFilteredContext } from './filter-state';
import type { CategoryFilters } from './types';
import { useCategoryListing } from './use-category-listing';

jest.mock('@react-navigation/native', () => ({
  ...jest.requireActual('@react-navigation/native'),
  useIsFocused: () => true,
}));

/** The service has these results. */
async function renderListing(categoryToken: string, offers: PlxOffer[], listing: object = {}) {
  const quickFilters = [{ key: 'ramen', label: 'Ramen', filters: { specialties: ['Ramen'] } }];
  const value = { diningFilters: { benefits: ['PERK'], quickFilters } };
  const placements = [
    { id: 'all', name: 'all', recommendationModel: { name: 'ALL' }, ...listing },
    { id: 'filters', placementType: 'COMPOSITE', compositeFilters: [{ key: 'presetFilters', value }] },
  ];
  const post = jest.fn(
    async ({ body }: { body: CategoryFilters & { limit: number } }): Promise<object> => ({
      data: {
        results: offers.slice(0, body.limit).map((offer) => ({ item: { name: 'Anything' }, ...offer })),
        resultDrivenFilters: [{ key: 'availability' }],
      },
    }),
  );
  const store = createAppStore({
    fetcher: { get: async () => ({ data: { placements } }), post },
    handleError() {},
  } as unknown as ThunkExtra);
  store.dispatch(setAuthTokens({ idToken: 'id', accessToken: 'access' }));
  const { result, rerender } = renderHook(
    (token) => ({
      state: usePlxPlacementFilteredContext(),
      listing: useCategoryListing({
        categoryToken: token,
        plxScreenId: 'screen',
        mainBodyConfig: [{ key: 'plxPlacementFiltered' }],
        coordinates: useEffectiveLocation().effectiveLocationCoordinates,
        clearScope: 'list',
      }),
      // The Nearby tab keeps its own sections under an open category.
      sections: useCategoryListing({ categoryToken: 'NEIGHBORHOOD.CATEGORY', mainBodyConfig: [], clearScope: 'list' }),
    }),
    {
      initialProps: categoryToken,
      wrapper: ({ children }) => (
        <Provider store={store}>
          <PlxPlacementFilteredProvider>{children}</PlxPlacementFilteredProvider>
        </Provider>
      ),
    },
  );
  await waitFor(() => expect(result.current.listing.offers).not.toHaveLength(0));
  return { result, rerender, post, store };
}

test('results without a name and filters without a key are left out', async () => {
  const answer = {
    results: [{ campaignId: 'a' }, { item: { name: 'Supper' } }],
    resultDrivenFilters: ['new', { key: 'b' }],
  };
  const post = async () => ({ data: answer });
  const store = createAppStore({ fetcher: { post }, handleError() {} } as unknown as ThunkExtra);
  const request = placementsApi.endpoints.getCompositeDisplay.initiate({ recommendationModel: 'ALL_DINING' });
  const { results = [], ...page } = (await store.dispatch(request)).data ?? {};
  expect(results.map(({ item }) => item?.name)).toEqual(['Supper']);
  expect(page).toEqual({ sentCount: 2, resultDrivenFilters: [{ key: 'b' }] });
});

test('an answer that leaves out its empty list is no failure', async () => {
  const answer = async () => ({ data: {} });
  const store = createAppStore({ fetcher: { get: answer, post: answer }, handleError() {} } as unknown as ThunkExtra);
  const { getCompositeDisplay, getRankedOffers, getScreenPlacements } = placementsApi.endpoints;
  const model = { recommendationModel: 'ALL_DINING' } as const;
  expect((await store.dispatch(getCompositeDisplay.initiate(model))).data).toEqual({ results: [], sentCount: 0 });
  expect((await store.dispatch(getRankedOffers.initiate(model))).data).toEqual([]);
  expect((await store.dispatch(getScreenPlacements.initiate({ screenId: 'a' }))).data).toEqual({ placements: [] });
});

test('a result that can’t be drawn doesn’t end the listing', async () => {
  const offers = Array.from({ length: 45 }, (_, index): PlxOffer => ({ campaignId: String(index) }));
  offers[3] = { valueType: 'EARN_POINTS', displayConfig: { title: '{{offerConfig.primaryValue}} points' } };
  const { result } = await renderListing('DINING.CATEGORY', offers);
  for (const shown of [19, 39, 44]) {
    await waitFor(() => expect(result.current.listing.offers).toHaveLength(shown));
    act(() => result.current.listing.loadMore());
  }
});

test('a placement that names no ranking model lists its category', async () => {
  const { post } = await renderListing('DINING.CATEGORY', [{ campaignId: 'a' }], { recommendationModel: undefined });
  expect(post.mock.lastCall?.[0].body).toMatchObject({ recommendationModel: 'ALL_DINING' });
});

test('the filters that came with the results stay while one of them is applied', async () => {
  const { result } = await renderListing('DINING.CATEGORY', [{ campaignId: 'a' }]);
  act(() => result.current.state.toggleResultFilter('availability'));
  expect(result.current.listing).toMatchObject({ isLoading: true, resultDrivenFilters: [{ key: 'availability' }] });
});

test('a pressed filter that leaves nothing of other results can be taken back', async () => {
  const { result, post } = await renderListing('DINING.CATEGORY', [{ campaignId: 'a' }]);
  act(() => result.current.state.toggleResultFilter('availability'));
  await waitFor(() => expect(result.current.listing.isLoading).toBe(false));
  post.mockResolvedValue({ data: { results: [{ item: { name: 'Café' } }] } });
  act(() => result.current.listing.toggleQuickFilter('ramen'));
  await waitFor(() => expect(result.current.listing.isLoading).toBe(false));
  expect(result.current.listing).toMatchObject({ offers: [], resultDrivenFilters: [{ key: 'availability' }] });
  act(() => result.current.state.toggleResultFilter('availability'));
  await waitFor(() => expect(result.current.listing.offers).toHaveLength(1));
  expect(result.current.listing.resultDrivenFilters).toEqual([]);
});

test('a day of classes is the studio’s own', async () => {
  const fitness = { zelkClassId: 'a', brand: 'y7', locationTimezone: 'Asia/Tokyo' };
  const { result, post } = await renderListing('FITNESS.CATEGORY', [{ campaignId: 'a', categoryDetails: { fitness } }]);
  act(() => result.current.state.setFitnessSelectedDate('2090-01-02' as CalendarDate));
  const classTime = { startDateTime: '2090-01-01T15:00:00.000Z', endDateTime: '2090-01-02T15:00:00.000Z' };
  await waitFor(() => expect(post.mock.lastCall?.[0].body.fitnessFilters).toEqual({ classTime }));
});

test('results that couldn’t be updated stay while they are asked for again', async () => {
  const { result, post } = await renderListing('DINING.CATEGORY', [{ campaignId: 'a' }]);
  post.mockRejectedValueOnce(new Error('offline')).mockReturnValueOnce(new Promise(() => {}));
  act(() => result.current.state.applyMemberFilters({ diningFilters: { openNow: true } }));
  await waitFor(() => expect(result.current.listing.isError).toBe(true));
  await act(async () => void result.current.listing.retry());
  expect(post).toHaveBeenCalledTimes(3);
  expect(result.current.listing).toMatchObject({ isLoading: false, isError: true, offers: [{ campaignId: 'a' }] });
});

test('a search that failed is forgotten with its category', async () => {
  const { result, rerender, post } = await renderListing('DINING.CATEGORY', [{ campaignId: 'a' }]);
  post.mockRejectedValueOnce(new Error('offline'));
  act(() => result.current.listing.search.submit('sushi'));
  await waitFor(() => expect(result.current.listing.search.failedQuery).toBe('sushi'));
  for (const token of ['FITNESS.CATEGORY', 'DINING.CATEGORY']) await act(async () => rerender(token));
  expect(result.current.listing.search.failedQuery).toBeUndefined();
});

test('a quick filter outlasts the search that it was pressed in', async () => {
  const { result, post } = await renderListing('DINING.CATEGORY', [{ campaignId: 'a' }]);
  post.mockResolvedValueOnce({ data: { filters: { diningFilters: { specialties: ['Sushi'] } } } });
  act(() => result.current.listing.search.submit('sushi'));
  await waitFor(() => expect(result.current.state.searchState.submittedSearchQuery).toBe('sushi'));
  act(() => result.current.listing.toggleQuickFilter('ramen'));
  await act(async () => result.current.listing.search.clear());
  expect(result.current.listing.activeQuickFilter?.key).toBe('ramen');
  expect(result.current.state.effectiveCategoryFilters).toEqual({ diningFilters: { specialties: ['Ramen'] } });
});

test('a cleared search gives back the party that it had replaced, unless the member has changed it since', async () => {
  const { result, post } = await renderListing('DINING.CATEGORY', [{ campaignId: 'a' }]);
  const partyOf = (partySize: number) => ({ diningFilters: { availability: { partySize } } });
  const searchForTwo = async () => {
    post.mockResolvedValueOnce({ data: { filters: partyOf(2) } });
    act(() => result.current.listing.search.submit('a table for 2'));
    await waitFor(() => expect(result.current.state.effectiveCategoryFilters).toEqual(partyOf(2)));
  };
  act(() => result.current.state.applyMemberFilters(partyOf(6)));
  await searchForTwo();
  await act(async () => result.current.listing.search.clear());
  expect(result.current.state.effectiveCategoryFilters).toEqual(partyOf(6));
  await searchForTwo();
  act(() => result.current.state.applyMemberFilters(partyOf(3)));
  await act(async () => result.current.listing.search.clear());
  expect(result.current.state.effectiveCategoryFilters).toEqual(partyOf(3));
});

test.each([
  ['clears', {}, null],
  ['adds to', { diningFilters: { specialties: ['Sushi'], openNow: true } }, 'sushi'],
])('a member who %s the filters of a search finds the search as %j leaves it', async (_change, filters, left) => {
  const { result, post } = await renderListing('DINING.CATEGORY', [{ campaignId: 'a' }]);
  post.mockResolvedValueOnce({ data: { filters: { diningFilters: { specialties: ['Sushi'] } } } });
  act(() => result.current.listing.search.submit('sushi'));
  await waitFor(() => expect(result.current.state.searchState.submittedSearchQuery).toBe('sushi'));
  act(() => result.current.state.applyMemberFilters(filters));
  expect(result.current.state.searchState.rawSearchQuery).toBe(left);
  expect(result.current.state.effectiveCategoryFilters).toEqual(filters);
});

test('the listing alone asks for the next evening when the one of its search is over', async () => {
  const { result, post } = await renderListing('DINING.CATEGORY', [{ campaignId: 'a' }]);
  const on = (day: string) => ({
    diningFilters: { reservationTime: { startDateTime: `${day}T19:00:00Z`, endDateTime: `${day}T23:00:00Z` } },
  });
  const readings = [on('2024-05-01'), on('2090-05-02')];
  const list = post.getMockImplementation();
  post.mockImplementation(async (request) =>
    'query' in request.body ? { data: { filters: readings.shift() } } : (list?.(request) ?? {}),
  );
  act(() => result.current.listing.search.submit('sushi tonight'));
  await waitFor(() => expect(result.current.state.effectiveCategoryFilters).toEqual(on('2090-05-02')));
  await waitFor(() => expect(result.current.listing.isLoading).toBe(false));
  expect(result.current.state.searchState.rawSearchQuery).toBe('sushi tonight');
  const searches = post.mock.calls.map(([{ body }]) => body).filter((body) => 'query' in body);
  expect(searches).toEqual([0, 1].map(() => expect.objectContaining({ category: 'DINING' })));
});

test('the page’s own filters stay under those of the sheet', async () => {
  const { result, post } = await renderListing('DINING.CATEGORY', [{ campaignId: 'a' }]);
  act(() => result.current.state.applyMemberFilters({ diningFilters: { benefits: undefined, openNow: true } }));
  const diningFilters = { benefits: ['PERK'], openNow: true };
  await waitFor(() => expect(post.mock.lastCall?.[0].body).toMatchObject({ diningFilters }));
});

test('a merchant picked by name isn’t hidden by the filters of the listing before, which a cleared search gives back', async () => {
  const { result, post } = await renderListing('DINING.CATEGORY', [{ campaignId: 'a' }]);
  const forParty = (partySize: number, others = {}) => ({ diningFilters: { availability: { partySize }, ...others } });
  const campaignFilters = { campaignIds: ['dinner'] };
  act(() => result.current.state.applyMemberFilters({ ...forParty(4, { openNow: true }), campaignFilters }));
  await waitFor(() => expect(post.mock.lastCall?.[0].body).toMatchObject(campaignFilters));
  act(() => result.current.listing.toggleQuickFilter('ramen'));
  act(() => result.current.state.toggleResultFilter('availability'));
  act(() => result.current.listing.search.narrowTo({ id: 'osteria', name: 'Osteria Lina' }));
  await waitFor(() => expect(post.mock.lastCall?.[0].body).toMatchObject({ zelkMerchantIds: ['osteria'], limit: 20 }));
  expect(post.mock.lastCall?.[0].body).toMatchObject(forParty(4, { benefits: ['PERK'] }));
  expect(post.mock.lastCall?.[0].body.diningFilters).not.toHaveProperty('openNow');
  expect(post.mock.lastCall?.[0].body).not.toHaveProperty('campaignIds');

  act(() => result.current.state.applyMemberFilters(forParty(6)));
  expect(result.current.state.selectedOmnisearchMerchantName).toBe('Osteria Lina');
  await act(async () => result.current.listing.search.clear());
  expect(result.current.state.effectiveCategoryFilters).toEqual({ ...forParty(6, { openNow: true }), campaignFilters });
});

test('free times are read again when the member returns to the app', async () => {
  const { result, post, store } = await renderListing('DINING.CATEGORY', [{ campaignId: 'a' }]);
  act(() => void store.dispatch(zelkApiSlice.internalActions.onFocus()));
  await waitFor(() => expect(post).toHaveBeenCalledTimes(2));
  expect(result.current.listing).toMatchObject({ isLoading: false, offers: [{ campaignId: 'a' }] });
});

test('a listing stays where it is while the device finds the same place some meters off, and follows a member who moved', async () => {
  const { result, post, store } = await renderListing('DINING.CATEGORY', [{ campaignId: 'a' }]);
  const find = (latitude: number) =>
    act(async () => void store.dispatch(setLocationCoordinates({ coords: { latitude, longitude: -73.99 } })));
  await find(40.7);
  await waitFor(() => expect(result.current.listing.isLoading).toBe(false));
  post.mockClear().mockReturnValue(new Promise(() => {}));
  await find(40.7005);
  expect(result.current.listing.isLoading).toBe(false);
  expect(post).not.toHaveBeenCalled();
  await find(40.71);
  expect(post.mock.lastCall?.[0].body).toMatchObject({ coordinates: { latitude: 40.71 } });
});

import { setAuthTokens } from '@core/features/auth/state';
import type { PlxOffer } from '@core/features/placements/types';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import type { CalendarDate } from '@core/services/time/calendar-date';
import { act, renderHook, waitFor } from '@testing-library/react';
import { Provider } from 'react-redux';
import { PlxPlacementFilteredProvider, usePlxPlacementFilteredContext } from './filter-state';
import type { CategoryFilters } from './types';
import { useCategoryListing } from './use-category-listing';

/** The service has these results. */
async function renderListing(categoryToken: string, offers: PlxOffer[]) {
  const placements = [{ id: 'all', name: 'all', recommendationModel: { name: 'ALL' } }];
  const post = jest.fn(async ({ body }: { body: CategoryFilters & { limit: number } }) => ({
    data: { results: offers.slice(0, body.limit), resultDrivenFilters: [{ key: 'availability' }] },
  }));
  const store = createAppStore({
    fetcher: { get: async () => ({ data: { placements } }), post },
  } as unknown as ThunkExtra);
  store.dispatch(setAuthTokens({ idToken: 'id', accessToken: 'access' }));
  const { result } = renderHook(
    () => ({
      state: usePlxPlacementFilteredContext(),
      listing: useCategoryListing({
        categoryToken,
        plxScreenId: 'screen',
        mainBodyConfig: [{ key: 'plxPlacementFiltered' }],
        clearScope: 'list',
      }),
    }),
    {
      wrapper: ({ children }) => (
        <Provider store={store}>
          <PlxPlacementFilteredProvider>{children}</PlxPlacementFilteredProvider>
        </Provider>
      ),
    },
  );
  await waitFor(() => expect(result.current.listing.offers).not.toHaveLength(0));
  return { result, post };
}

test('a result that can’t be drawn doesn’t end the listing', async () => {
  const offers = Array.from({ length: 45 }, (_, index): PlxOffer => ({ campaignId: String(index) }));
  offers[3] = { valueType: 'EARN_POINTS', displayConfig: { title: '{{offerConfig.primaryValue}} points' } };
  const { result } = await renderListing('DINING.CATEGORY', offers);
  for (const shown of [19, 39, 44]) {
    await waitFor(() => expect(result.current.listing.offers).toHaveLength(shown));
    act(() => result.current.listing.loadMore());
  }
});

test('the filters that came with the results stay while one of them is applied', async () => {
  const { result } = await renderListing('DINING.CATEGORY', [{ campaignId: 'a' }]);
  act(() => result.current.state.toggleResultFilter('availability'));
  expect(result.current.listing).toMatchObject({ isLoading: true, resultDrivenFilters: [{ key: 'availability' }] });
});

test('a day of classes is the studio’s own', async () => {
  const fitness = { zelkClassId: 'a', brand: 'y7', locationTimezone: 'Asia/Tokyo' };
  const { result, post } = await renderListing('FITNESS.CATEGORY', [{ campaignId: 'a', categoryDetails: { fitness } }]);
  act(() => result.current.state.setFitnessSelectedDate('2090-01-02' as CalendarDate));
  const classTime = { startDateTime: '2090-01-01T15:00:00.000Z', endDateTime: '2090-01-02T15:00:00.000Z' };
  await waitFor(() => expect(post.mock.lastCall?.[0].body.fitnessFilters).toEqual({ classTime }));
});

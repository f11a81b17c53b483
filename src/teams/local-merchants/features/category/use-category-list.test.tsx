import { renderScreen } from '@app/navigation/test-support';
import { setAuthTokens } from '@core/features/auth/state';
import { PlxPlacementFilteredProvider } from '@core/features/categories/filter-state';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { fireEvent, screen, waitFor } from '@testing-library/react';
import { useCategorySheetFlatList } from './use-category-list';

const config = { plxScreenId: 'screen', mainBodyConfig: [{ key: 'plxPlacementFiltered' }] };

function Dining() {
  const { ListHeaderComponent, listing } = useCategorySheetFlatList({ categoryToken: 'DINING.CATEGORY', config });
  return (
    <>
      {ListHeaderComponent}
      <button type="button" onClick={() => listing.toggleQuickFilter('ramen')}>
        Ramen, {listing.isLoading ? 'loading' : listing.offers.length}
      </button>
    </>
  );
}

test('a screen reader says how many places a filter leaves in a category, and nothing as it opens', async () => {
  const quickFilters = [{ key: 'ramen', label: 'Ramen', filters: { specialties: ['Ramen'] } }];
  const value = { diningFilters: { quickFilters } };
  const placements = [
    { id: 'all', name: 'all', recommendationModel: { name: 'ALL' } },
    { id: 'filters', placementType: 'COMPOSITE', compositeFilters: [{ key: 'presetFilters', value }] },
  ];
  const places = ['Corner Cup', 'Osteria Lina', 'Noodle Bar'].map((name) => ({ campaignId: name, item: { name } }));
  const post = async ({ body }: { body: { diningFilters?: { specialties?: string[] } } }) => ({
    data: { results: body.diningFilters?.specialties ? places.slice(2) : places },
  });
  const get = async () => ({ data: { placements } });
  const store = createAppStore({ fetcher: { get, post }, handleError() {} } as unknown as ThunkExtra);
  store.dispatch(setAuthTokens({ idToken: 'id', accessToken: 'access' }));
  renderScreen(store, { Dining }, { wrapper: PlxPlacementFilteredProvider });
  fireEvent.click(await screen.findByText('Ramen, 3'));
  await screen.findByText('Ramen, 1');
  await waitFor(() => expect(screen.getByText('1 result').closest('[aria-live=polite]')).toBeTruthy());
  expect(screen.queryByText('3 results')).toBeNull();
});

import { renderScreen } from '@app/navigation/test-support';
import { PlxPlacementFilteredProvider, usePlxPlacementFilteredContext } from '@core/features/categories/filter-state';
import type { CategoryFilters } from '@core/features/categories/types';
import {
  restaurantSearchFiltersSelector,
  updateCurrentRestaurantSearchFilters,
} from '@core/features/restaurants/state';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { fireEvent, screen } from '@testing-library/react';
import { addDays } from 'date-fns/addDays';
import DiningToolsSection from './DiningToolsSection';
import RestaurantSearch from './screens/RestaurantSearch';

const TOMORROW = addDays(new Date(), 1);

function Listing({ filters }: { filters: CategoryFilters }) {
  const { applyMemberFilters } = usePlxPlacementFilteredContext();
  return (
    <>
      <button type="button" onClick={() => applyMemberFilters(filters)}>
        Apply
      </button>
      <DiningToolsSection />
    </>
  );
}

test('the search for a table begins with the party and the time of the listing, and keeps its own without them', async () => {
  const fetcher = { get: () => new Promise(() => {}) };
  const store = createAppStore({ fetcher, handleError() {} } as unknown as ThunkExtra);
  // The last search was for a time that has passed.
  const last = restaurantSearchFiltersSelector(store.getState());
  store.dispatch(updateCurrentRestaurantSearchFilters({ ...last, datetime: '2026-01-01T19:00Z' }));
  const findTable = (diningFilters: CategoryFilters['diningFilters']) => {
    const screens = { Category: <Listing filters={{ diningFilters }} />, RestaurantSearch };
    const { unmount } = renderScreen(store, screens, { wrapper: PlxPlacementFilteredProvider });
    fireEvent.click(screen.getByText('Apply'));
    fireEvent.click(screen.getByRole('button', { name: /^Find a table/ }));
    return unmount;
  };

  const startDateTime = new Date(TOMORROW.setHours(19, 45, 0, 0)).toISOString();
  const leave = findTable({ availability: { partySize: 4 }, reservationTime: { startDateTime } });
  await screen.findByText('4 guests');
  screen.getByText(/7:30.PM/);
  leave();
  findTable({ benefits: ['zelk-cash'] });
  await screen.findByText('4 guests');
  screen.getByText(/7:30.PM/);
});

import { renderScreen } from '@app/navigation/test-support';
import { PlxPlacementFilteredProvider, usePlxPlacementFilteredContext } from '@core/features/categories/filter-state';
import type { CategoryFilters } from '@core/features/categories/types';
import { restaurantSearchFiltersSelector } from '@core/features/restaurants/state';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { formatDate } from '@core/services/time/date-pattern';
import { fireEvent, screen } from '@testing-library/react';
import { addDays } from 'date-fns/addDays';
import DiningToolsSection from './DiningToolsSection';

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
  const store = createAppStore({ fetcher: {}, handleError() {} } as unknown as ThunkExtra);
  const findTable = async (diningFilters: CategoryFilters['diningFilters']) => {
    const { unmount } = renderScreen(
      store,
      { Category: <Listing filters={{ diningFilters }} />, RestaurantSearch: <p>Search dining</p> },
      { wrapper: PlxPlacementFilteredProvider },
    );
    fireEvent.click(screen.getByText('Apply'));
    fireEvent.click(screen.getByRole('button', { name: /^Find a table/ }));
    await screen.findByText('Search dining');
    unmount();
    const { partySize, datetime } = restaurantSearchFiltersSelector(store.getState());
    return { partySize, time: datetime?.slice(0, 16) };
  };

  const startDateTime = new Date(TOMORROW.setHours(19, 45, 0, 0)).toISOString();
  const asked = { partySize: 4, time: formatDate(TOMORROW, 'YYYY-MM-DD[T19:30]') };
  expect(await findTable({ availability: { partySize: 4 }, reservationTime: { startDateTime } })).toEqual(asked);
  expect(await findTable({ benefits: ['zelk-cash'] })).toEqual(asked);
});

import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { render, screen } from '@testing-library/react';
import type { Trip } from '@travel/trips/types';
import { Provider } from 'react-redux';
import { FlightsTab, HotelsTab } from './BookingTabs';

jest.mock('@core/services/content/use-content-query', () => ({ useContentQuery: () => ({}) }));
jest.mock('../../flight-search/parts/FlightSearchForm', () => ({ FlightSearchForm: () => null }));
jest.mock('../../hotel-search/parts/HotelSearchForm', () => ({ HotelSearchForm: () => null }));
jest.mock('../../itinerary/parts/FlightImport', () => ({ FlightImportButton: () => null }));
jest.mock('@core/services/navigation/use-zelk-navigation', () => ({ useZelkNavigation: () => ({}) }));

test.each([
  ['a flight that isn’t listed yet', FlightsTab, { activeFlightBookingCount: 1 }, 'No flights'],
  ['a stay that can’t be read', HotelsTab, { activeHotelBookingCount: 1, hotelBookings: [] }, 'No stays'],
])('a trip with %s never says that nothing is booked', (_, Tab, counted, denial) => {
  const days = { departureDate: '2999-03-03', returnDate: '2999-03-10' };
  const store = createAppStore({ fetcher: { get: () => new Promise(() => {}) } } as unknown as ThunkExtra);
  const show = (rest: object) => (
    <Provider store={store}>
      <ThemeProvider>
        <Tab trip={{ id: 'rome', ...days, ...rest } as Trip} />
      </ThemeProvider>
    </Provider>
  );
  const { rerender } = render(show({}));
  expect(screen.getByText(denial)).toBeTruthy();
  rerender(show(counted));
  expect(screen.queryByText(denial)).toBeNull();
  expect(screen.getByText('We couldn’t load your booking')).toBeTruthy();
});

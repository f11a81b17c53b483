import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { act, render, screen } from '@testing-library/react';
import { tripsApi } from '@travel/trips/requests';
import type { Trip } from '@travel/trips/types';
import { Provider } from 'react-redux';
import { FlightsTab, HotelsTab } from './BookingTabs';

jest.mock('@core/services/content/use-content-query', () => ({ useContentQuery: () => ({}) }));
jest.mock('../../flight-search/parts/FlightSearchForm', () => ({ FlightSearchForm: () => null }));
jest.mock('../../hotel-search/parts/HotelSearchForm', () => ({ HotelSearchForm: () => null }));
jest.mock('../../itinerary/parts/FlightImport', () => ({ FlightImportButton: () => null }));
jest.mock('@core/services/navigation/use-zelk-navigation', () => ({ useZelkNavigation: () => ({}) }));

const days = { departureDate: '2999-03-03', returnDate: '2999-03-10' };

function renderTab(Tab: typeof HotelsTab, get: () => Promise<object>) {
  const store = createAppStore({ fetcher: { get }, handleError() {} } as unknown as ThunkExtra);
  const show = (rest: object) => (
    <Provider store={store}>
      <ThemeProvider>
        <Tab trip={{ id: 'rome', ...days, ...rest } as Trip} />
      </ThemeProvider>
    </Provider>
  );
  const { rerender } = render(show({}));
  return { store, update: (rest: object) => rerender(show(rest)) };
}

test.each([
  ['a flight that isn’t listed yet', FlightsTab, { activeFlightBookingCount: 1 }, 'No flights'],
  ['a stay that can’t be read', HotelsTab, { activeHotelBookingCount: 1, hotelBookings: [] }, 'No stays'],
])('a trip with %s never says that nothing is booked', (_, Tab, counted, denial) => {
  const { update } = renderTab(Tab, () => new Promise(() => {}));
  expect(screen.getByText(denial)).toBeTruthy();
  update(counted);
  expect(screen.queryByText(denial)).toBeNull();
  expect(screen.getByText('We couldn’t load all your bookings')).toBeTruthy();
});

test('a trip that couldn’t be read again after a booking doesn’t say that nothing is booked', async () => {
  const get = jest.fn().mockResolvedValue({ data: { trips: [{ id: 'rome', ...days }] } });
  const { store } = renderTab(HotelsTab, get);
  const request = tripsApi.endpoints.getTrips.initiate(undefined, { forceRefetch: true });
  const reload = () => act(async () => void (await store.dispatch(request)));
  await reload();
  expect(screen.getByText('No stays')).toBeTruthy();
  get.mockRejectedValueOnce({ status: 400 });
  await reload();
  expect(screen.queryByText('No stays')).toBeNull();
  expect(screen.getByText('We couldn’t load all your bookings')).toBeTruthy();
});

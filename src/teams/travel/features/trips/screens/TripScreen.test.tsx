import { leaveAndReturn, renderScreen } from '@app/navigation/test-support';
import { setAuthTokens } from '@core/features/auth/state';
import { setFlags } from '@core/features/flags/state';
import { createAppStore } from '@core/features/store/create-store';
import { followDeviceSignals } from '@core/features/store/device-signals';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import type { FetcherRequest } from '@core/services/network/types';
import { fireEvent, screen, waitFor } from '@testing-library/react';
import TripScreen from './TripScreen';

function openTrip(trip: object, flags = {}) {
  const get = async ({ url }: FetcherRequest) => ({ data: url.endsWith('/travel/trips') ? { trips: [trip] } : {} });
  const store = createAppStore({ fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra);
  store.dispatch(setAuthTokens({ idToken: 'id', accessToken: 'access' }));
  store.dispatch(setFlags(flags));
  followDeviceSignals(store);
  renderScreen(store, { TripScreen }, { params: { tripId: 'rome' } });
  return screen.findByTestId('trip');
}

const DAYS = { departureDate: '2099-03-03', returnDate: '2099-03-04' };

test('a stay that was booked while the app was away is on the trip that was left open', async () => {
  const hotelBookings: object[] = [];
  await openTrip({ id: 'rome', ...DAYS, hotelBookings });

  const stay = { checkInDate: '2099-03-03', checkOutDate: '2099-03-04' };
  hotelBookings.push({ quoteId: '1', hotelName: 'Canal & Sand', ...stay });
  fireEvent.click(screen.getByRole('tab', { name: 'Hotels' }));
  await leaveAndReturn();
  await screen.findByText('Canal & Sand');
});

test('the itinerary stays open when the only activity on it is removed', async () => {
  const activity = { id: '1', title: 'Beach day' };
  const items = [{ id: '1', type: 'ACTIVITY', datetime: '2099-03-03T12:00:00', activity }];
  await openTrip({ id: 'rome', ...DAYS, itinerary: { items } }, { 'travel.itinerary-builder': true });
  await screen.findByText('Beach day');
  items.pop();
  await leaveAndReturn();
  await waitFor(() => expect(screen.queryByText('Beach day')).toBeNull());
  screen.getByText('Add activity');
});

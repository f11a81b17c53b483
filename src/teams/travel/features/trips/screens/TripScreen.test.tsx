import { leaveAndReturn, renderScreen } from '@app/navigation/test-support';
import { setAuthTokens } from '@core/features/auth/state';
import { createAppStore } from '@core/features/store/create-store';
import { followDeviceSignals } from '@core/features/store/device-signals';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import type { FetcherRequest } from '@core/services/network/types';
import { screen } from '@testing-library/react';
import TripScreen from './TripScreen';

test('a stay that was booked while the app was away is on the trip that was left open', async () => {
  const hotelBookings: object[] = [];
  const trip = { id: 'rome', departureDate: '2099-03-03', returnDate: '2099-03-04', hotelBookings };
  const get = async ({ url }: FetcherRequest) => ({ data: url.endsWith('/travel/trips') ? { trips: [trip] } : {} });
  const store = createAppStore({ fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra);
  store.dispatch(setAuthTokens({ idToken: 'id', accessToken: 'access' }));
  followDeviceSignals(store);
  renderScreen(store, { TripScreen }, { params: { tripId: 'rome' } });
  await screen.findByTestId('trip');

  const stay = { checkInDate: '2099-03-03', checkOutDate: '2099-03-04' };
  hotelBookings.push({ quoteId: '1', hotelName: 'Canal & Sand', ...stay });
  await leaveAndReturn();
  await screen.findByText('Canal & Sand');
});

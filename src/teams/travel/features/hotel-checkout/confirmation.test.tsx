import { TextDecoder } from 'node:util';
import { renderScreen } from '@app/navigation/test-support';
import { loyaltyUserApi } from '@core/features/loyalty/requests';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { navigationRef } from '@core/services/navigation/navigation-ref';
import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import HotelBookingScreen from '../hotel-booking/screens/HotelBookingScreen';
import HotelConfirmationScreen from './screens/HotelConfirmationScreen';

Object.assign(globalThis, { TextDecoder });

const loyaltyUser = {
  availablePoints: 1,
  currentTierName: 'Blue',
  nextTierName: null,
  nextTierPointThreshold: null,
  nextTierSpendThreshold: null,
};
const stay = { quoteId: 'q1', hotelName: 'The Alder', checkInDate: '2027-03-01', checkOutDate: '2027-03-03' };

test.each([
  ['its receipt', HotelConfirmationScreen],
  ['its own page', HotelBookingScreen],
])('a booking that fails after all says so on %s, and its points are back', async (_, Screen) => {
  const get = jest.fn(async ({ url }: { url: string }) => ({
    data: url === '/loyalty/user' ? loyaltyUser : { ...stay, status: 'FAILED' },
  }));
  const store = createAppStore({ fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra);
  await store.dispatch(loyaltyUserApi.endpoints.loyaltyUser.initiate());
  const route = { params: { ...stay, status: 'PENDING' } } as never;
  renderScreen(store, { Screen: <Screen route={route} /> });
  await screen.findByText('Booking failed');
  await waitFor(() => expect(get.mock.calls.filter(([{ url }]) => url === '/loyalty/user')).toHaveLength(2));
});

describe.each([
  [
    'the advisor’s proposal that it was booked from',
    ['HomeTabs', 'Trip', 'TripProposal', 'HotelConfirmation'],
    'TripProposal',
  ],
  ['the trip that it was searched for', ['HomeTabs', 'Trip', 'HotelSearch', 'HotelConfirmation'], 'Trip'],
  ['home', ['HomeTabs', 'HotelSearch', 'HotelConfirmation'], 'HomeTabs'],
])('the receipt of a stay leads to %s', (_, open, next) => {
  const params = { ...stay, tripId: 't1' };
  const isBack = () => expect(navigationRef.getCurrentRoute()).toMatchObject({ name: next, params });

  beforeEach(() => {
    const get = async () => ({ data: { ...stay, status: 'CONFIRMED' } });
    const store = createAppStore({ fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra);
    const screens = { HomeTabs: null, Trip: null, TripProposal: null, HotelSearch: null, HotelBooking: null };
    renderScreen(
      store,
      { ...screens, HotelConfirmation: HotelConfirmationScreen },
      { routes: open.map((name) => ({ name, params })) },
    );
  });

  test('by “Done”', async () => {
    fireEvent.click(await screen.findByRole('button', { name: 'Done' }));
    await waitFor(isBack);
  });

  test('by Back from the booking', async () => {
    fireEvent.click(await screen.findByRole('button', { name: 'View booking' }));
    await waitFor(() => expect(navigationRef.getCurrentRoute()?.name).toBe('HotelBooking'));
    act(() => navigationRef.goBack());
    await waitFor(isBack);
  });
});

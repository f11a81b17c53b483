import { renderScreen } from '@app/navigation/test-support';
import { setAuthTokens } from '@core/features/auth/state';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { screen } from '@testing-library/react';
import AllBookingsScreen from './AllBookingsScreen';

test('past bookings stand under their year, which their cards don’t name', async () => {
  jest.useFakeTimers({ now: new Date(2027, 5, 1), advanceTimers: true });
  const stay = (checkInDate: string) => ({
    quoteId: checkInDate,
    hotelName: 'Harbor House',
    status: 'CONFIRMED',
    checkInDate,
    checkOutDate: checkInDate,
  });
  const hotels = ['2025-03-03', '2027-03-03', '2025-04-04', '2026-03-03', '2027-08-08'].map(stay);
  const get = async () => ({ data: { hotels, flights: [] } });
  const store = createAppStore({ fetcher: { get }, handleError() {} } as unknown as ThunkExtra);
  store.dispatch(setAuthTokens({ idToken: 'id', accessToken: 'access' }));
  renderScreen(store, { AllBookingsScreen });
  await screen.findByText('Upcoming');
  const titles = screen.getAllByText(/^(Upcoming|Past)/).map(({ textContent }) => textContent);
  expect(titles).toEqual(['Upcoming', 'Past', 'Past · 2026', 'Past · 2025']);
  jest.useRealTimers();
});

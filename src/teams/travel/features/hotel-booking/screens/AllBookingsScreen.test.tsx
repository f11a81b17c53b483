/*
 * Renders the bookings screen against a stubbed fetcher and a fixed date, and checks which section
 * titles appear and in what order.
 */
import { renderScreen } from '@app/navigation/test-support';
import { setAuthTokens } from '@core/features/auth/state';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { screen } from '@testing-library/react';
import AllBookingsScreen from './AllBookingsScreen';

/**
 * The check-in date doubles as the id, so the stays of one example need different dates.
 */
const stay = (checkInDate: string, checkOutDate = checkInDate) => ({
  quoteId: checkInDate,
  hotelName: 'Harbor House',
  status: 'CONFIRMED',
  checkInDate,
  checkOutDate,
});

// Months count from zero, so 5 is June. In the second example the stay from December 30 to January
// 3 is under way and stands under plain "Upcoming", without 2026.
test.each([
  {
    when: 'in June',
    now: new Date(2027, 5, 1),
    hotels: [stay('2025-03-03'), stay('2027-03-03'), stay('2025-04-04'), stay('2026-03-03'), stay('2027-08-08')],
    expected: ['Upcoming', 'Past', 'Past · 2026', 'Past · 2025'],
  },
  {
    when: 'during a stay over New Year',
    now: new Date(2027, 0, 1),
    hotels: [stay('2026-12-20'), stay('2026-12-30', '2027-01-03'), stay('2027-02-02'), stay('2028-01-01')],
    expected: ['Upcoming', 'Upcoming · 2028', 'Past · 2026'],
  },
])('bookings of another year stand under it, because their cards don’t name it: $when', async (example) => {
  const { now, hotels, expected } = example;
  // The faked clock still advances with real time; otherwise the waiting search below could hang.
  jest.useFakeTimers({ now, advanceTimers: true });
  const get = async () => ({ data: { hotels, flights: [] } });
  const store = createAppStore({ fetcher: { get }, handleError() {} } as unknown as ThunkExtra);
  store.dispatch(setAuthTokens({ idToken: 'id', accessToken: 'access' }));
  renderScreen(store, { AllBookingsScreen });
  const titles = await screen.findAllByText(/^(Upcoming|Past)/);
  expect(titles.map(({ textContent }) => textContent)).toEqual(expected);
  jest.useRealTimers();
});

import { renderScreen } from '@app/navigation/test-support';
import { setAuthTokens } from '@core/features/auth/state';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { toCalendarDate } from '@core/services/time/calendar-date';
import { HOUR_MS } from '@core/services/time/durations';
import { screen } from '@testing-library/react';
import TripsSection from './TripsSection';

const canceled = { bookingStatus: 'canceled', blacklaneRideStatus: 'driver_emergency_cancel' };
const booked = { bookingStatus: 'booked', blacklaneRideStatus: 'confirmed' };

test.each([
  ['Ride canceled', 'whose chauffeur had to cancel', 'CANCELLED', 1, [canceled]],
  ['Ride canceled', 'with a stay, whose chauffeur had to cancel', 'ACTIVE', 1, [canceled]],
  [
    'No upcoming trips',
    'that the member canceled',
    'CANCELLED',
    1,
    [{ ...canceled, blacklaneRideStatus: 'canceled_by_passenger' }],
  ],
  ['No upcoming trips', 'whose chauffeur canceled days ahead', 'CANCELLED', 72, [canceled]],
  ['1 ride', 'with another chauffeur since', 'ACTIVE', 1, [canceled, booked]],
])('the Travel tab says “%s” of a trip %s', async (text, _, status, hours, rides) => {
  const pickup = new Date(Date.now() + hours * HOUR_MS);
  const days = { departureDate: toCalendarDate(pickup), returnDate: toCalendarDate(pickup) };
  const blacklaneBookings = rides.map((ride, index) => ({
    ...ride,
    bookingId: `${index}`,
    scheduledPickupTime: pickup.toISOString(),
    pickupLocation: {},
  }));
  const get = async () => ({ data: { trips: [{ id: 'trip', status, ...days, blacklaneBookings }] } });
  const store = createAppStore({ fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra);
  store.dispatch(setAuthTokens({ idToken: 'id', accessToken: 'access' }));
  renderScreen(store, { Travel: TripsSection });
  await screen.findByText(text);
  if (text !== 'Ride canceled') expect(screen.queryByText('Ride canceled')).toBeNull();
});

import { renderScreen } from '@app/navigation/test-support';
import { setAuthTokens } from '@core/features/auth/state';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { navigationRef } from '@core/services/navigation/navigation-ref';
import { toCalendarDate } from '@core/services/time/calendar-date';
import { DAY_MS, HOUR_MS } from '@core/services/time/durations';
import { act, fireEvent, screen } from '@testing-library/react';
import TripsSection from './TripsSection';

const inHours = (hours: number) => new Date(Date.now() + hours * HOUR_MS).toISOString();
const dayIn = (days: number) => toCalendarDate(new Date(Date.now() + days * DAY_MS));

function openTab(status: string, bookings: object, ...others: object[]) {
  const trip = { id: 'trip', status, departureDate: dayIn(0), returnDate: dayIn(9) };
  const get = async () => ({ data: { trips: [...others, { ...trip, ...bookings }] } });
  const store = createAppStore({ fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra);
  store.dispatch(setAuthTokens({ idToken: 'id', accessToken: 'access' }));
  return renderScreen(store, { Travel: TripsSection, Trip: null });
}

const chauffeur = (blacklaneRideStatus: string, hours = 1, bookingStatus = 'canceled') => ({
  bookingId: `${blacklaneRideStatus}-${hours}`,
  bookingStatus,
  blacklaneRideStatus,
  scheduledPickupTime: inHours(hours),
  pickupLocation: {},
});
const flight = (id: string, status: string, hour = '09', destination = 'BOS') => ({
  id,
  status,
  slices: [
    {
      destination,
      segments: [{ id, departureTime: `${dayIn(4)}T${hour}:00:00`, arrivalTime: `${dayIn(4)}T23:00:00` }],
    },
  ],
});
const stay = (quoteId: string, status: string, hotelName = 'Astor') => ({
  quoteId,
  status,
  hotelName,
  checkInDate: dayIn(4),
  checkOutDate: dayIn(6),
});
const lostRide = chauffeur('driver_emergency_cancel');

test.each([
  ['Ride canceled', 'whose chauffeur had to cancel', 'CANCELLED', { blacklaneBookings: [lostRide] }],
  [
    'Ride canceled',
    'whose other chauffeur comes later that day',
    'ACTIVE',
    { blacklaneBookings: [lostRide, chauffeur('confirmed', 7, 'booked')] },
  ],
  [
    'Ride canceled',
    'whose helicopter can’t fly',
    'CANCELLED',
    { bladeBookings: [{ id: 'b', status: 'EXTERNALLY_CANCELLED', departureDatetime: inHours(30) }] },
  ],
  [
    'Flight canceled',
    'with a stay, whose flight the airline canceled',
    'ACTIVE',
    { flightBookings: [flight('out', 'EXTERNALLY_CANCELLED')], hotelBookings: [stay('s', 'CONFIRMED')] },
  ],
  [
    'Flight canceled',
    'with a flight home that evening, whose flight there the airline canceled',
    'ACTIVE',
    { flightBookings: [flight('out', 'EXTERNALLY_CANCELLED'), flight('home', 'CONFIRMED', '18', 'JFK')] },
  ],
  ['Stay canceled', 'whose hotel canceled', 'CANCELLED', { hotelBookings: [stay('s', 'EXTERNALLY_CANCELLED')] }],
  [
    'Stay canceled',
    'with two rooms, one of which the hotel canceled',
    'ACTIVE',
    { hotelBookings: [stay('s', 'EXTERNALLY_CANCELLED'), stay('t', 'CONFIRMED')] },
  ],
  [
    '1 stay',
    'with another hotel since',
    'ACTIVE',
    { hotelBookings: [stay('replaced', 'EXTERNALLY_CANCELLED'), stay('t', 'CONFIRMED', 'Corso')] },
  ],
  ['Booking failed', 'whose hotel refused the booking', 'ACTIVE', { hotelBookings: [stay('s', 'FAILED')] }],
  ['1 stay', 'booked at a second try', 'ACTIVE', { hotelBookings: [stay('s', 'FAILED'), stay('t', 'CONFIRMED')] }],
  [
    '1 flight',
    'whose first flight was sold out',
    'ACTIVE',
    { flightBookings: [flight('out', 'FAILED'), flight('later', 'CONFIRMED', '18')] },
  ],
  [
    '1 ride',
    'with another chauffeur since',
    'ACTIVE',
    { blacklaneBookings: [lostRide, chauffeur('confirmed', 1, 'booked')] },
  ],
  [
    'No upcoming trips',
    'that the member canceled',
    'CANCELLED',
    { blacklaneBookings: [chauffeur('canceled_by_passenger')], flightBookings: [flight('out', 'CANCELLED')] },
  ],
])('the Travel tab says “%s” of a trip %s', async (text, _, status, bookings) => {
  openTab(status, bookings);
  await screen.findByText(text);
  expect(screen.queryAllByText(/canceled|failed/)).toHaveLength(/canceled|failed/.test(text) ? 1 : 0);
});

test('a ride whose chauffeur cancels while the member is elsewhere is canceled on the Travel tab when they return', async () => {
  const bookings = { blacklaneBookings: [chauffeur('confirmed', 1, 'booked')] };
  openTab('ACTIVE', bookings);
  await screen.findByText('1 ride');
  await act(async () => navigationRef.navigate('Trip' as never));
  bookings.blacklaneBookings = [chauffeur('driver_emergency_cancel', 2)];
  await act(async () => navigationRef.goBack());
  await screen.findByText('Ride canceled');
});

test('a flight that the airline canceled leaves the Travel tab once the member has opened its trip', async () => {
  openTab('CANCELLED', { flightBookings: [flight('read', 'EXTERNALLY_CANCELLED')] });
  fireEvent.click(await screen.findByRole('button', { name: /Flight canceled/ }));
  expect(navigationRef.getCurrentRoute()).toMatchObject({ name: 'Trip', params: { initialTab: 'flights' } });
  await act(async () => navigationRef.goBack());
  await screen.findByText('No upcoming trips');
});

test('a failed booking isn’t news again when the member cancels the stay that they booked in its place', async () => {
  const withStay = (status: string) => ({ hotelBookings: [stay('first-try', 'FAILED'), stay('second-try', status)] });
  const { unmount } = openTab('ACTIVE', withStay('CONFIRMED'));
  await screen.findByRole('button', { name: /1 stay/ });
  unmount();
  openTab('ACTIVE', withStay('CANCELLED'));
  await screen.findByRole('button', { name: /Your trip/ });
  expect(screen.queryByText('Booking failed')).toBeNull();
});

test('a trip whose flight the airline canceled is in front of a sooner one until the member has opened it', async () => {
  const sooner = { id: 'sooner', departureDate: dayIn(-1), returnDate: dayIn(1) };
  openTab('ACTIVE', { flightBookings: [flight('behind', 'EXTERNALLY_CANCELLED')] }, sooner);
  fireEvent.click(await screen.findByRole('button', { name: /Flight canceled/ }));
  await act(async () => navigationRef.goBack());
  fireEvent.click(await screen.findByRole('button', { name: /Now/ }));
  expect(navigationRef.getCurrentRoute()?.params).toMatchObject({ tripId: 'sooner' });
});

test('a screen reader says which trip comes to the front', async () => {
  const later = { id: 'later', departureDate: dayIn(20), returnDate: dayIn(25), destination: { name: 'Lisbon' } };
  openTab('ACTIVE', { destination: { name: 'Boston' } }, later);
  const next = await screen.findByRole('button', { name: '1 / 2, next trip' });
  const said = () => [...document.querySelectorAll('[aria-live=polite]')].map((region) => region.textContent).join('');
  expect(said()).toBe('');
  fireEvent.click(next);
  expect(said()).toBe('Lisbon');
});

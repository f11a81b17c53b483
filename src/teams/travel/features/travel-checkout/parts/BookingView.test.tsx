import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { HOUR_MS } from '@core/services/time/durations';
import { flightBookingApi } from '@travel/flights/booking-requests';
import { chauffeurApi } from '../../chauffeur/requests';
import { bladeApi } from '../../helicopter/requests';
import { hotelBookingApi } from '../../hotel-booking/requests';

const day = '2027-03-05';
const { getFlightBooking } = flightBookingApi.endpoints;
const { getHotelBooking } = hotelBookingApi.endpoints;
const { getChauffeurBooking, getChauffeurRide } = chauffeurApi.endpoints;
const { getBladeBooking } = bladeApi.endpoints;

test.each([
  ['flight', getFlightBooking, 'b', { id: 'b' }],
  ['stay', getHotelBooking, { id: 'b' }, { quoteId: 'b', hotelName: 'Alder', checkInDate: day, checkOutDate: day }],
  ['ride', getChauffeurBooking, 'b', { bookingId: 'b', bookingStatus: 'booked', scheduledPickupTime: day }],
  ['chauffeur', getChauffeurRide, 'b', { blacklaneRideStatus: 'confirmed' }],
  ['helicopter flight', getBladeBooking, 'b', { bladeOrderId: 'b', departureDatetime: day }],
])('a %s that was looked at before takeoff is still there after the landing, without a connection', async (...row) => {
  const [, anyEndpoint, argument, fields] = row;
  const endpoint = anyEndpoint as typeof getFlightBooking;
  jest.useFakeTimers();
  const get = async () => ({ data: { status: 'CONFIRMED', ...fields } });
  const store = createAppStore({ fetcher: { get }, handleError() {} } as unknown as ThunkExtra);
  const page = store.dispatch(endpoint.initiate(argument as string));
  await page;
  page.unsubscribe();
  await jest.advanceTimersByTimeAsync(8 * HOUR_MS);
  expect(endpoint.select(argument as string)(store.getState()).data).toMatchObject(fields);
  jest.useRealTimers();
});

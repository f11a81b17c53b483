import type { DemoParams } from '@core/services/navigation/route-params';
import { createAirportOrAreaItemFromCode } from '@travel/flights/airports';

export const demoParams: DemoParams = {
  FlightBooking: { params: { bookingId: 'imported-flight' }, shows: 'Remove from my trips' },
  FlightChangeSearch: {
    params: {
      changeType: 'BOTH',
      requestParams: {
        bookingId: 'imported-flight',
        slices: [{ sliceId: '', origin: 'JFK', destination: 'LAX', departureDate: '2030-01-05', cabinClass: null }],
      },
      origin: createAirportOrAreaItemFromCode('JFK'),
      destination: createAirportOrAreaItemFromCode('LAX'),
      departureDate: '2030-01-05',
      adults: 1,
      children: 0,
      infants: 0,
    },
    shows: 'This flight can’t be changed here',
  },
  FlightChangeCheckout: { params: { offerId: 'cho_0' }, shows: 'Search again' },
};

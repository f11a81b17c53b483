/*
 * Supplies the parameters with which the flight booking screens can be opened as demos, and a text
 * that each shows. The parameters are worked out on demand: a demo flight is booked through the
 * given service, and the change screens build their request on that booking's slices.
 */
import type { AskService, DemoParams } from '@core/services/navigation/route-params';
import { createAirportOrAreaItemFromCode } from '@travel/flights/airports';
import type { FlightChangeRequest, FlightChangeResults } from '@travel/flights/change/types';
import { bookDemoFlight, demoFlight } from '../../parts/demo-flights';

const { origin, destination, departureDate, returnDate } = demoFlight;

/** A booking, and the search for other flights in place of its own. */
async function bookAndChange(ask: AskService): Promise<FlightChangeRequest> {
  const { id: bookingId, slices } = await bookDemoFlight(ask);
  // Relies on the order of the booking's slices: the way out first, then the way back.
  const [outbound, inbound] = (slices ?? []).map(({ id: sliceId }) => ({ sliceId, cabinClass: null }));
  return {
    bookingId,
    slices: [
      { ...outbound, origin, destination, departureDate },
      { ...inbound, origin: destination, destination: origin, departureDate: returnDate },
    ],
  } as FlightChangeRequest;
}

export const demoParams: DemoParams = {
  FlightBooking: { params: async (ask) => ({ bookingId: (await bookDemoFlight(ask)).id }), shows: 'Change or cancel' },
  FlightChangeSearch: {
    // Both airports are set after the spread, so that full items replace demoFlight's codes.
    // requestParams keeps the codes.
    params: async (ask) => ({
      ...demoFlight,
      changeType: 'BOTH',
      requestParams: await bookAndChange(ask),
      origin: createAirportOrAreaItemFromCode(origin),
      destination: createAirportOrAreaItemFromCode(destination),
    }),
    shows: 'Prices show the difference from what you paid',
  },
  FlightChangeCheckout: {
    // An offer's id exists only once the service has searched, so the demo runs that search and
    // takes the first offer.
    async params(ask) {
      const { offers } = await ask<FlightChangeResults>(
        'POST',
        '/travel/flights/changes/search',
        await bookAndChange(ask),
      );
      return { offerId: offers[0]?.offerId ?? '' };
    },
    shows: 'Review your change',
  },
};

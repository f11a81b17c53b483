/** Finds scheduled flights by their number and adds one that was booked elsewhere to a trip. */

import { randomUUID } from 'node:crypto';
import type { FlightImportRoute } from '@travel/itinerary/flight-lookup';
import { z } from 'zod';
import { answer, refuse } from '../../kit/answer.ts';
import type { Exchange, Route } from '../../kit/types.ts';
import type { World } from '../../kit/world.ts';
import { onAirportClock } from '../flights/airport-clock.ts';
import { bookingsOf, type FlightBooking, flightBookings, tripOf } from '../flights/bookings/bookings.ts';
import { type Carrier, findCarrier } from '../flights/carriers.ts';
import { describeFlight, itineraryOf } from '../flights/offers.ts';
import { type Flight, findFlights } from '../flights/schedule.ts';
import { draw } from '../pictures/draw.ts';
import { parseQuery } from '../town/query.ts';
import { requireTrip } from './trips.ts';

const airportCode = z.string().regex(/^[A-Z]{3}$/);

/**
 * Both airports are optional, since a member may know only the number; they narrow the result
 * where one number covers several legs. Unknown keys are refused.
 */
const lookupQuery = z.strictObject({
  airline: z.string().regex(/^[A-Z\d]{2}$/),
  flightNumber: z.string().regex(/^\d{1,4}$/),
  departureDate: z.iso.date(),
  origin: airportCode.optional(),
  destination: airportCode.optional(),
});

/**
 * Here both airports are required, because the import takes the first match and has no way to ask
 * which leg was meant.
 */
const importBody = z.strictObject({
  airline: z.string(),
  flightNumber: z.string(),
  departureDate: z.iso.date(),
  origin: airportCode,
  destination: airportCode,
});

/**
 * The flight number is passed on as the member typed it, so '0012' stays '0012' though the
 * schedule is searched for 12. Each time is on the clock of its own airport, so the two can't be
 * subtracted to get a duration.
 */
const toRoute = (
  carrier: Carrier,
  flightNumber: string,
  { from, to, departs, arrives }: Flight,
): FlightImportRoute => ({
  airline: carrier.code,
  flightNumber,
  origin: from.code,
  destination: to.code,
  originCity: from.city,
  destinationCity: to.city,
  departureTime: onAirportClock(from, departs),
  arrivalTime: onAirportClock(to, arrives),
});

/**
 * Shared by the lookup and the import, so that what the one shows the other can find. An airport
 * left out matches every flight, and an unknown airline ends in an empty list.
 */
function findScheduled({ airline, flightNumber, departureDate, origin, destination }: z.infer<typeof lookupQuery>) {
  const carrier = findCarrier(airline);
  if (!carrier) return [];
  return findFlights(carrier, Number(flightNumber), departureDate)
    .filter(({ from, to }) => (!origin || from.code === origin) && (!destination || to.code === destination))
    .map((flight) => ({ carrier, flight }));
}

export const lookUpFlights = (query: z.infer<typeof lookupQuery>): FlightImportRoute[] =>
  findScheduled(query).map(({ carrier, flight }) => toRoute(carrier, query.flightNumber, flight));

/** A flight that the member already has moves to the trip, so that a repeated request adds no second one. */
export function importFlight(world: World, memberId: string, tripId: string, body: z.infer<typeof importBody>) {
  // The trip found may have another id than the one asked for, once that one was merged. Below,
  // `trip.id` is therefore used and not `tripId`.
  const trip = requireTrip(world, memberId, tripId);
  const [found] = findScheduled(body);
  if (!found) throw refuse({ status: 404, code: 'FLIGHT_NOT_FOUND', message: 'We couldn’t find this flight.' });
  const offer = describeFlight(world, memberId, found.carrier, found.flight);
  const itinerary = itineraryOf(offer.slices[0]);
  // Compares single slices, so a flight that is one way of a return booking counts as already
  // there, and the whole booking then moves. Canceled bookings are passed over, which lets a
  // member import a flight again after canceling it.
  const existing = bookingsOf(world, memberId).find(
    (booking) => !booking.isCanceled && booking.offer.slices.some((slice) => itineraryOf(slice) === itinerary),
  );
  if (existing) {
    existing.tripId = trip.id;
    return { bookingId: existing.id };
  }
  // Only the flight itself is known, so passengers, services and payments stay empty, and
  // `isImported` sets the booking apart from those made here.
  const booking: FlightBooking = {
    id: randomUUID(),
    memberId,
    key: '',
    at: world.now().getTime(),
    offer,
    passengers: [],
    services: [],
    bookingReference: '',
    tripId: tripOf(world, memberId, offer, trip.id),
    entryIds: [],
    airlineCreditIds: [],
    payments: [],
    changes: [],
    isImported: true,
  };
  // Comes last, so that a trip or flight that isn't found leaves no booking behind.
  flightBookings(world).push(booking);
  return { bookingId: booking.id };
}

export const flightImportRoutes: Route[] = [
  {
    host: 'api',
    method: 'GET',
    path: '/travel/flights/lookup',
    handle: ({ query }) => ({ flights: lookUpFlights(parseQuery(lookupQuery, query)) }),
  },
  {
    host: 'api',
    method: 'POST',
    path: '/travel/trips/:tripId/imported-flights',
    body: importBody,
    handle: ({ world, memberId, params, body }: Exchange<z.infer<typeof importBody>>) =>
      importFlight(world, memberId, params.tripId ?? '', body),
  },
  {
    host: 'pictures',
    method: 'GET',
    path: '/airline/:code',
    // A code without a known airline is drawn as the code itself and gives no error. Clients may
    // keep the image for a day (86400 seconds).
    handle: ({ params: { code = '' } }) =>
      answer({
        status: 200,
        body: draw('logo/mark', findCarrier(code)?.name ?? code, { width: 96, height: 96 }),
        headers: { 'content-type': 'image/svg+xml', 'cache-control': 'public, max-age=86400' },
      }),
  },
];

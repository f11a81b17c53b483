/** Finds scheduled flights by their number and adds one that was booked elsewhere to a trip. */

import type { FlightImportRoute } from '@travel/itinerary/flight-lookup';
import { z } from 'zod';
import { answer } from '../../kit/answer.ts';
import type { Route } from '../../kit/types.ts';
import { onAirportClock } from '../flights/airport-clock.ts';
import { type Carrier, findCarrier } from '../flights/carriers.ts';
import { type Flight, findFlights } from '../flights/schedule.ts';
import { draw } from '../pictures/draw.ts';
import { parseQuery } from '../town/query.ts';

const airportCode = z.string().regex(/^[A-Z]{3}$/);

const lookupQuery = z.strictObject({
  airline: z.string().regex(/^[A-Z\d]{2}$/),
  flightNumber: z.string().regex(/^\d{1,4}$/),
  departureDate: z.iso.date(),
  origin: airportCode.optional(),
  destination: airportCode.optional(),
});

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

export function lookUpFlights({
  airline,
  flightNumber,
  departureDate,
  origin,
  destination,
}: z.infer<typeof lookupQuery>) {
  const carrier = findCarrier(airline);
  if (!carrier) return [];
  return findFlights(carrier, Number(flightNumber), departureDate)
    .filter(({ from, to }) => (!origin || from.code === origin) && (!destination || to.code === destination))
    .map((flight) => toRoute(carrier, flightNumber, flight));
}

export const flightImportRoutes: Route[] = [
  {
    host: 'api',
    method: 'GET',
    path: '/travel/flights/lookup',
    handle: ({ query }) => ({ flights: lookUpFlights(parseQuery(lookupQuery, query)) }),
  },
  {
    host: 'pictures',
    method: 'GET',
    path: '/airline/:code',
    handle: ({ params: { code = '' } }) =>
      answer({
        status: 200,
        body: draw('logo/mark', findCarrier(code)?.name ?? code, { width: 96, height: 96 }),
        headers: { 'content-type': 'image/svg+xml', 'cache-control': 'public, max-age=86400' },
      }),
  },
];

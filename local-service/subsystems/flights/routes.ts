/*
 * Connects the flight search and the member's airline credits to their paths, and adds the award
 * and booking routes to the same list. A test-only partner route changes the state that findOffer
 * reads, so a test can raise fares or sell out an offer between search and booking.
 */
import { z } from 'zod';
import type { Exchange, Route } from '../../kit/types.ts';
import { awardRoutes } from './award-routes.ts';
import { flightBookingRoutes } from './bookings/routes.ts';
import { creditsOf } from './credits.ts';
import { flights, searchFlights } from './offers.ts';

const placeCode = z.string().regex(/^[A-Z]{3}$/);
/**
 * Limits each kind of passenger separately; checkSearch limits them together.
 */
const count = z.number().int().min(0).max(9);

const searchBody = z.strictObject({
  origin: placeCode,
  destination: placeCode,
  departureDate: z.iso.date(),
  returnDate: z.iso.date().optional(),
  adults: count.min(1),
  children: count,
  infants: count,
});

const faresBody = z.strictObject({
  /** Percent on top of all quoted fares. */
  fareChange: z.number().optional(),
  soldOutOfferId: z.string().optional(),
});

export const flightRoutes: Route[] = [
  {
    host: 'api',
    method: 'POST',
    path: '/travel/flights/search',
    auth: false,
    body: searchBody,
    handle: ({ world, body, memberId }: Exchange<z.infer<typeof searchBody>>) => searchFlights(world, body, memberId),
  },
  {
    host: 'api',
    method: 'GET',
    path: '/travel/flights/airline-credits',
    handle: ({ world, memberId }) => creditsOf(world, memberId),
  },
  ...awardRoutes,
  ...flightBookingRoutes,
  {
    host: 'partner',
    method: 'POST',
    path: '/airlines/fares',
    testOnly: true,
    body: faresBody,
    handle({ world, body }: Exchange<z.infer<typeof faresBody>>) {
      const state = flights(world);
      // Replaces the earlier percentage instead of adding to it. Comparing with undefined lets 0
      // put the quoted fares back.
      if (body.fareChange !== undefined) state.fareChange = body.fareChange;
      if (body.soldOutOfferId) state.soldOutOfferIds.add(body.soldOutOfferId);
    },
  },
];

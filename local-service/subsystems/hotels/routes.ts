/*
 * Connects the hotel endpoints to the functions that answer them. The schemas bound each request
 * body, and the handlers pass it on with the world and the member id to search, availability or
 * details. The upgrade check answers from the member's balance, and the booking routes are added
 * to the same list. The market route changes the shared `hotels` state, which later prices and
 * vacancies are worked out from.
 */
import { setTimeout as delay } from 'node:timers/promises';
import { z } from 'zod';
import type { Exchange, Route } from '../../kit/types.ts';
import { balancesOf } from '../books/balances.ts';
import { noise } from '../town/random.ts';
import { hotelBookingRoutes } from './booking-routes.ts';
import { findUpgrade, UPGRADE_CENTS } from './bookings.ts';
import { hotels } from './rates.ts';
import { findAvailability, findDestinations, readHotel, searchHotels } from './search.ts';

/**
 * Guests of 18 and over have to be counted as adults.
 */
const age = z.number().int().min(0).max(17);
/**
 * Spread into three bodies, so a change here affects search, availability and details alike. It
 * checks each date by itself; whether checkout follows check-in is left to the code behind the
 * routes.
 */
const stay = {
  checkInDate: z.iso.date(),
  checkOutDate: z.iso.date(),
  numGuestAdults: z.number().int().min(1).max(16),
  childrenAges: z.array(age).max(8),
  numRooms: z.number().int().min(1).max(8),
};

const searchBody = z.strictObject({
  ...stay,
  searchId: z.string().optional(),
  latitude: z.number().min(-90).max(90).optional(),
  longitude: z.number().min(-180).max(180).optional(),
  radius: z.number().positive().optional(),
  isDvra: z.boolean().optional(),
  amenities: z.string().optional(),
  sort: z.enum(['PRICE_ASCENDING', 'PRICE_DESCENDING', 'RATING_ASCENDING', 'RATING_DESCENDING']).optional(),
  minPrice: z.number().min(0).optional(),
  maxPrice: z.number().min(0).optional(),
  minRating: z.number().int().min(1).max(5).optional(),
});

/**
 * Up to 20 hotels in a request, each of which is priced separately.
 */
const availabilityBody = z.strictObject({
  ...stay,
  hotelIds: z.array(z.string()).min(1).max(20),
  availableOnly: z.literal(true).optional(),
});

const detailsBody = z.strictObject(stay);

const marketBody = z.strictObject({
  /** Percent on top of all prices. */
  rateChange: z.number().optional(),
  soldOutHotelId: z.string().optional(),
});

/** Hotels answer at their own pace, so a later request can be answered first. */
const paceOf = (hotelIds: string[]) => 250 + Math.round(noise('pace', ...hotelIds) * 900);

export const hotelRoutes: Route[] = [
  {
    host: 'api',
    method: 'GET',
    path: '/travel/hotels/locations',
    auth: false,
    // A missing query is treated like one without words and gives an empty list.
    handle: ({ query }) => ({ searchResults: findDestinations(query.get('query') ?? '') }),
  },
  {
    host: 'api',
    method: 'POST',
    path: '/travel/hotels/search',
    auth: false,
    body: searchBody,
    handle: ({ world, body, memberId }: Exchange<z.infer<typeof searchBody>>) => searchHotels(world, body, memberId),
  },
  {
    host: 'api',
    method: 'POST',
    path: '/travel/hotels/availability',
    auth: false,
    body: availabilityBody,
    async handle({ world, body, memberId }: Exchange<z.infer<typeof availabilityBody>>) {
      // The wait is derived from the hotel ids: a noise of 0.5 gives 250 + 450 = 700 milliseconds.
      await delay(paceOf(body.hotelIds));
      return { hotelAvailability: findAvailability(world, body, memberId) };
    },
  },
  {
    host: 'api',
    method: 'POST',
    path: '/travel/hotels/:hotelId/details',
    auth: false,
    body: detailsBody,
    // Date and hotel problems are refused inside `readHotel`, so nothing is caught here.
    handle: ({ world, params, body, memberId }: Exchange<z.infer<typeof detailsBody>>) =>
      readHotel(world, params.hotelId ?? '', body, memberId),
  },
  {
    host: 'api',
    method: 'GET',
    path: '/travel/hotels/dovrena-upgrade',
    handle({ world, memberId }) {
      const currentZelkCash = balancesOf(world, memberId).zelkCashCents / 100;
      const costInZelkCash = UPGRADE_CENTS / 100;
      const hasUpgrade = findUpgrade(world, memberId) !== undefined;
      // Both amounts are in dollars, and a balance equal to the cost is enough.
      const isEligible = !hasUpgrade && currentZelkCash >= costInZelkCash;
      // Worked out in every case but sent only when the member isn't eligible. An existing upgrade
      // takes precedence over a low balance.
      const reason = hasUpgrade ? 'ALREADY_HAS_ACTIVE_UPGRADE' : 'INSUFFICIENT_ZELK_CASH';
      return { isEligible, costInZelkCash, currentZelkCash, ...(!isEligible && { reason }) };
    },
  },
  ...hotelBookingRoutes,
  {
    host: 'partner',
    method: 'POST',
    path: '/hotels/market',
    testOnly: true,
    body: marketBody,
    handle({ world, body }: Exchange<z.infer<typeof marketBody>>) {
      const state = hotels(world);
      // Replaces the earlier change and doesn't add to it. The comparison with undefined lets 0
      // through, which brings prices back to normal.
      if (body.rateChange !== undefined) state.rateChange = body.rateChange;
      // Hotels are only ever added to the set by this route; each call names at most one.
      if (body.soldOutHotelId) state.soldOutHotelIds.add(body.soldOutHotelId);
    },
  },
];

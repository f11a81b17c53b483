/*
 * Maps the HTTP requests for hotel stays onto the functions that quote, book, look up and cancel
 * them, and merges flights with hotels in one bookings list. Bodies are checked against strict zod
 * schemas, so a key that isn't listed is refused. A member first asks for a quote on a rate, then
 * books with that quote's id, and uses the same id to read the stay or its refund. Booking has two
 * ways in, the api route and the card vault, and both run the same handler.
 */
import { z } from 'zod';
import { idempotencyKeyOf } from '../../kit/replay.ts';
import type { Exchange, Route } from '../../kit/types.ts';
import { parse } from '../loyalty/routes.ts';
import { tripRecordsOf } from '../trips/records.ts';
import { type BookStayBody, bookStay, createQuote } from './bookings.ts';
import { cancelStay, quoteCancellation } from './cancellations.ts';
import { findByKey, hotelBookingsOf, requireStay, toRecord } from './stays.ts';

/**
 * Dollars, not cents; bookStay turns them into cents.
 */
const amount = z.number().nonnegative();

const bookBody = z.strictObject({
  quoteId: z.string(),
  amountInUSD: amount,
  points: z.number().int().nonnegative(),
  zelkCashAmount: amount,
  creditsUsed: z.array(
    z.strictObject({
      creditTypeId: z.string(),
      creditTypeDescription: z.literal('HOTEL_CREDIT'),
      amount,
      creditInstanceId: z.string(),
    }),
  ),
  cardId: z.string().optional(),
  /** Comes from the vault, which puts it in place of its placeholder. */
  cvc: z
    .string()
    .regex(/^\d{3,4}$/)
    .optional(),
  guests: z
    .array(
      z.strictObject({
        firstName: z.string(),
        lastName: z.string(),
        email: z.email().optional(),
        phoneNumber: z.string().optional(),
      }),
    )
    .min(1),
  hasRoomUpgrade: z.boolean().optional(),
  tripId: z.string().optional(),
  zelkDeviceInformation: z.strictObject({ seonFingerprint: z.string().optional() }).optional(),
});

/** Money is only taken from a card whose security code came along. */
const book = ({ world, memberId, headers, body }: Exchange) => {
  // The body is parsed here as well, since the vault's entry below names no schema of its own.
  const request = parse(bookBody, body);
  // A post-paid stay, or one covered by points and credits, comes with an amount of 0 and needs no
  // code, which is why the schema leaves it optional.
  if (request.amountInUSD > 0) parse(z.string(), request.cvc);
  return bookStay(world, memberId, idempotencyKeyOf(headers, body), request as BookStayBody);
};

/** What the card vault may send here. */
export const hotelVaultReceivers: Record<string, (exchange: Exchange) => unknown> = { 'travel/hotels/bookings': book };

const quoteBody = z.strictObject({ rateId: z.string(), oldQuoteId: z.string().optional() });

const cancelBody = z.strictObject({ id: z.string() });

export const hotelBookingRoutes: Route[] = [
  {
    host: 'api',
    method: 'GET',
    path: '/travel/bookings',
    handle({ world, memberId, query }) {
      const flights = tripRecordsOf(world, memberId).flatMap(({ flightBookings }) => flightBookings ?? []);
      return query.get('bookingType') === 'FLIGHT'
        ? { flights }
        : { flights, hotels: hotelBookingsOf(world, memberId) };
    },
  },
  {
    host: 'api',
    method: 'POST',
    path: '/travel/hotels/quotes',
    body: quoteBody,
    handle: ({ world, memberId, body }: Exchange<z.infer<typeof quoteBody>>) => createQuote(world, memberId, body),
  },
  {
    host: 'api',
    method: 'GET',
    path: '/travel/hotels/bookings',
    // The key finds a stay whose answer got lost before the client learned its id. The result is a
    // list, empty when no stay carries the key.
    handle: ({ world, memberId, query }) => findByKey(world, memberId, query.get('idempotencyKey') ?? ''),
  },
  { host: 'api', method: 'POST', path: '/travel/hotels/bookings', body: bookBody, handle: book },
  {
    host: 'api',
    method: 'GET',
    path: '/travel/hotels/bookings/:quoteId',
    handle: ({ world, memberId, params }) => toRecord(world, requireStay(world, memberId, params.quoteId ?? '')),
  },
  {
    host: 'api',
    method: 'GET',
    path: '/travel/hotels/bookings/:quoteId/refund',
    handle: ({ world, memberId, params }) => quoteCancellation(world, memberId, params.quoteId ?? ''),
  },
  {
    host: 'api',
    method: 'POST',
    path: '/travel/hotels/cancellations',
    body: cancelBody,
    handle: ({ world, memberId, body }: Exchange<z.infer<typeof cancelBody>>) => cancelStay(world, memberId, body.id),
  },
];

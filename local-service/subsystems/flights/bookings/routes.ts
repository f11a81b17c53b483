/*
 * Checks what clients send about flights and passes it to the code that books, changes, cancels
 * and lists them. The handlers keep no state: they unpack the exchange, call one or two functions
 * and shape the answer. Booking and changing can be reached both through the route table and
 * through the vault's receivers, which share the same two handlers. A change goes from a search to
 * an offer and then to the change itself, and a cancellation needs a quote first. Travel credits
 * and traveler profiles join the same table at its end.
 */
import { z } from 'zod';
import { idempotencyKeyOf } from '../../../kit/replay.ts';
import type { Exchange, Route } from '../../../kit/types.ts';
import { parse } from '../../loyalty/routes.ts';
import {
  type BookingBody,
  bookFlight,
  bookingsOf,
  flightBookings,
  requireBooking,
  toRecord,
  toResponse,
} from './bookings.ts';
import {
  cancelFlight,
  changeFlight,
  quoteCancellation,
  removeImported,
  requireChangeOffer,
  searchChanges,
} from './changes.ts';
import { travelCreditRoutes } from './credits.ts';
import { findOfferToBook, seatMapsOf } from './extras.ts';
import { profileRoutes } from './profiles.ts';

/**
 * Null is allowed, but leaving the key out is not.
 */
const text = z.string().nullable();

/**
 * An unknown key makes the whole booking fail. Names may be null here, but the birth date and the
 * gender may not.
 */
const passenger = z.strictObject({
  id: z.string(),
  type: z.enum(['adult', 'child', 'infant_without_seat']),
  givenName: text,
  middleName: text,
  familyName: text,
  title: text,
  gender: z.enum(['m', 'f']),
  age: z.number().nullable(),
  fareType: text,
  phoneNumber: text,
  bornOn: z.iso.date(),
  email: text,
  identityDocuments: z.array(
    z.strictObject({
      uniqueIdentifier: z.string(),
      type: z.string(),
      issuingCountryCode: text.optional(),
      expiresOn: z.iso.date().nullish(),
    }),
  ),
  loyaltyProgrammeAccounts: z.array(z.strictObject({ airlineIataCode: z.string(), accountNumber: z.string() })),
  infantPassengerId: text,
});

/**
 * Only addresses in the United States pass.
 */
const address = z.strictObject({
  city: z.string(),
  countryCode: z.literal('US'),
  addressLine1: z.string(),
  addressLine2: z.string().optional(),
  postalCode: z.string(),
  region: z.string(),
});

/** Comes from the vault, which puts it in place of its placeholder. */
const securityCode = z.string().regex(/^\d{3,4}$/);
/**
 * Both the object and the fingerprint in it may be missing.
 */
const device = z.strictObject({ seonFingerprint: z.string().optional() }).optional();

/**
 * The security code is optional here because a booking that costs no money needs none. Whether it
 * is required depends on the amount, which book checks afterwards. Services may be an empty list,
 * but there must be at least one passenger.
 */
const bookingBody = z.strictObject({
  offerId: z.string(),
  amountInUSD: z.number().nonnegative(),
  currency: z.literal('USD'),
  passengers: z.array(passenger).min(1),
  services: z.array(z.strictObject({ id: z.string(), quantity: z.number().int().positive() })),
  cvc: securityCode.optional(),
  cardId: text,
  points: z.number().int().nonnegative(),
  zelkCashAmount: z.number().nonnegative().optional(),
  creditsUsed: z
    .array(
      z.strictObject({
        creditTypeId: z.string(),
        creditTypeDescription: z.literal('FLIGHT_CREDIT'),
        amount: z.number().positive(),
        creditInstanceId: z.string(),
      }),
    )
    .optional(),
  zelkDeviceInformation: device,
  tripId: z.string().optional(),
  airlineCreditIds: z.array(z.string()).optional(),
  address: address.optional(),
});

/**
 * Points are left out when none are used, as zero isn't accepted here, unlike in a booking.
 */
const changeBody = z.strictObject({
  offerId: z.string(),
  cardId: z.string().optional(),
  amountInUSD: z.number().nonnegative(),
  points: z.number().int().positive().optional(),
  cvc: securityCode.optional(),
  address: address.optional(),
});

/**
 * The cabin has to be sent as null, so a search can't ask for another one. At least one slice must
 * be given.
 */
const changeSearchBody = z.strictObject({
  bookingId: z.string(),
  slices: z
    .array(
      z.strictObject({
        sliceId: z.string(),
        origin: z.string(),
        destination: z.string(),
        departureDate: z.iso.date(),
        cabinClass: z.null(),
      }),
    )
    .min(1),
});

/** Money is only taken from a card whose security code came along. */
const book = ({ world, memberId, headers, body }: Exchange) => {
  // The receivers below have no schema beside them, so the body is parsed here, whichever way it
  // came.
  const request = parse(bookingBody, body);
  // A missing code fails this check as a malformed one does. At an amount of 0, with points paying
  // for everything, no code is asked for.
  if (request.amountInUSD > 0) parse(securityCode, request.cvc);
  // The key is taken from the headers and the body as it arrived, not from the parsed request.
  // listBookings can find the booking by its key later.
  return bookFlight(world, memberId, idempotencyKeyOf(headers, body), request as BookingBody);
};

/**
 * Follows the same two checks as book, but passes no idempotency key on.
 */
const change = ({ world, memberId, body }: Exchange) => {
  const request = parse(changeBody, body);
  if (request.amountInUSD > 0) parse(securityCode, request.cvc);
  return changeFlight(world, memberId, request);
};

/** What the card vault may send here. */
export const flightVaultReceivers: Record<string, (exchange: Exchange) => unknown> = {
  'travel/flights/bookings': book,
  'travel/flights/changes': change,
};

function listBookings({ world, memberId, query }: Exchange) {
  // With a key, the answer has the shape that toResponse gives, and is an empty list when no
  // booking was made under it. The member is compared too, so another member's key finds nothing.
  // Without a key, all the member's bookings come back as records.
  const key = query.get('idempotencyKey');
  if (key)
    return flightBookings(world)
      .filter((one) => one.memberId === memberId && one.key === key)
      .map(toResponse);
  return bookingsOf(world, memberId).map((booking) => toRecord(world, booking));
}

export const flightBookingRoutes: Route[] = [
  {
    host: 'api',
    method: 'GET',
    path: '/travel/flights/offers/:offerId',
    handle: ({ world, params }) => findOfferToBook(world, params.offerId ?? ''),
  },
  {
    host: 'api',
    method: 'GET',
    path: '/travel/flights/offers/:offerId/seat-maps',
    // Uses the same lookup as the offer route, so the passenger and segment ids in the maps match
    // those of the offer that checkout shows.
    handle: ({ world, params }) => ({ data: seatMapsOf(findOfferToBook(world, params.offerId ?? '')) }),
  },
  { host: 'api', method: 'GET', path: '/travel/flights/bookings', handle: listBookings },
  { host: 'api', method: 'POST', path: '/travel/flights/bookings', body: bookingBody, handle: book },
  {
    host: 'api',
    method: 'GET',
    path: '/travel/flights/bookings/:bookingId',
    // The member goes along with the booking's id, so that the lookup can tell whose booking is
    // asked for.
    handle: ({ world, memberId, params }) => toRecord(world, requireBooking(world, memberId, params.bookingId ?? '')),
  },
  {
    host: 'api',
    method: 'POST',
    path: '/travel/flights/changes/search',
    body: changeSearchBody,
    handle: ({ world, memberId, body }: Exchange<z.infer<typeof changeSearchBody>>) =>
      searchChanges(world, memberId, body as never),
  },
  {
    host: 'api',
    method: 'GET',
    path: '/travel/flights/changes/:offerId',
    // Of the booking only the id is returned, which is enough for a client to load it through its
    // own route.
    handle: ({ world, memberId, params }) => {
      const { booking, offer } = requireChangeOffer(world, memberId, params.offerId ?? '');
      return { bookingId: booking.id, offer };
    },
  },
  { host: 'api', method: 'POST', path: '/travel/flights/changes', body: changeBody, handle: change },
  {
    host: 'api',
    method: 'POST',
    path: '/travel/flights/bookings/:bookingId/cancellation-quote',
    // The quote's id is what the cancellation route below takes, so this call has to come before
    // it.
    handle: ({ world, memberId, params }) => quoteCancellation(world, memberId, params.bookingId ?? ''),
  },
  {
    host: 'api',
    method: 'POST',
    path: '/travel/flights/cancellations',
    body: z.strictObject({ cancellationQuoteId: z.string() }),
    // Takes no booking id: the quote alone has to lead to the booking.
    handle: ({ world, memberId, body }: Exchange<{ cancellationQuoteId: string }>) =>
      cancelFlight(world, memberId, body.cancellationQuoteId),
  },
  {
    host: 'api',
    method: 'POST',
    path: '/travel/flights/imported/remove',
    body: z.strictObject({ bookingId: z.string() }),
    handle: ({ world, memberId, body }: Exchange<{ bookingId: string }>) =>
      removeImported(world, memberId, body.bookingId),
  },
  ...travelCreditRoutes,
  ...profileRoutes,
];

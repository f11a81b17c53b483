/** Booked chauffeur rides. Where a ride is follows from the time to its pickup. */

import { randomInt } from 'node:crypto';
import type { BlacklaneVehicleTypeEnum, RideBookingStatusEnum, RidePayment } from '@core/features/rides/types';
import type { Cents, Points } from '@core/services/format/money';
import { parseInTimezone } from '@core/services/time/date-time';
import type {
  BlacklaneBookingDetails,
  BlacklaneBookingLocation,
  BlacklaneCancellationPolicy,
  BlacklanePayment,
} from '@travel/blacklane/types';
import { decline, refuse } from '../../kit/answer.ts';
import { DAY_MS, HOUR_MS, MINUTE_MS } from '../../kit/clock.ts';
import { piece, type World } from '../../kit/world.ts';
import { booksOf } from '../books/balances.ts';
import { cardPointsFor } from '../books/earning.ts';
import { charge, refund, refundPart } from '../books/transactions.ts';
import { ADDITIONAL_POINTS } from '../loyalty/routes.ts';
import { requirePickupTime, tendersOf } from '../rides/book.ts';
import { tripFor } from '../trips/trips.ts';
import { accountsOf } from '../wallet/accounts.ts';
import { market, priceRide, type RideEnd } from './fares.ts';
import type { BookingBody } from './schemas.ts';

/**
 * Books, prices, charges and cancels chauffeur rides, and describes them to the member. A booking
 * is priced afresh, paid through the member's books and then stored in the world's list, where
 * later calls find it. No stage is stored: `stagesOf` derives the timetable from `createdAt` and
 * `pickupAt`, and the statuses, the confirmation time and the cancellation terms are worked out
 * from it on each read. Only a rejection or a cancellation is recorded on the ride, and both
 * override the timetable. Refunds go back through the purchase that `entryId` names, so a ride
 * must be charged before it can be rejected or canceled.
 */
export interface ChauffeurBooking {
  id: string;
  memberId: string;
  /** The idempotency key of the request. */
  key: string;
  /**
   * Milliseconds, like `pickupAt`. `advance` moves both back, so after that they are no longer the
   * times of the original request.
   */
  createdAt: number;
  pickupAt: number;
  rideType: BlacklaneVehicleTypeEnum;
  /**
   * `pickupTimezone` is filled in from the trip's city when the request leaves it out.
   */
  request: Pick<BookingBody, 'serviceType' | 'passengerDetails' | 'bookingDetails' | 'pickupTimezone' | 'duration'>;
  pickup: RideEnd;
  dropoff?: RideEnd;
  priceCents: number;
  /**
   * Replaced by a new object on a refund, with `refundedCents` going up from 0.
   */
  payment: BlacklanePayment;
  /** The purchase in the member's books. */
  entryId: string;
  tripId: string;
  canceled?: { at: number; by: 'passenger' | 'driver' };
  /** The partner found no chauffeur. */
  isRejected?: boolean;
}

/**
 * `bookChauffeur` pushes into the array that this returns and `requireBooking` searches it, so
 * both must get the same array for the same world.
 */
export const chauffeurBookings = piece('blacklane', (): ChauffeurBooking[] => []);

/**
 * `statusOf` hands these names out unchanged, so renaming one changes what the member's app
 * receives.
 */
export type Stage = 'on_hold' | 'confirmed' | 'before' | 'pickup' | 'during' | 'finished';

/** So that the chauffeur of the soonest pickup is on the way at once. */
const APPROACH_MS = 35 * MINUTE_MS;

/** When each stage begins. The ride itself is short, so that it can be watched to its end. */
const stagesOf = ({ createdAt, pickupAt }: Pick<ChauffeurBooking, 'createdAt' | 'pickupAt'>): [Stage, number][] => [
  ['on_hold', createdAt],
  ['confirmed', createdAt + 4000],
  ['before', Math.max(createdAt + 10_000, pickupAt - APPROACH_MS)],
  ['pickup', pickupAt],
  ['during', pickupAt + MINUTE_MS],
  ['finished', pickupAt + 6 * MINUTE_MS],
];

/** `progress` goes from 0 to 1 within the stage. */
export function stageOf(world: World, booking: ChauffeurBooking): { stage: Stage; progress: number } {
  const now = world.now().getTime();
  const stages = stagesOf(booking);
  // The last stage that has begun wins. A clock before `createdAt` finds none and gives -1, which
  // is raised to 0, the hold.
  const index = Math.max(
    0,
    stages.findLastIndex(([, begins]) => now >= begins),
  );
  // The index is within the list, so the fallback is there for the type checker.
  const [stage, begins] = stages[index] ?? ['on_hold' as const, now];
  const ends = stages[index + 1]?.[1];
  // Three seconds into the 4-second hold gives 3000 / 4000 = 0.75. The last stage has no end and
  // counts as complete.
  return { stage, progress: ends === undefined ? 1 : Math.max(0, (now - begins) / (ends - begins)) };
}

/** Moves a ride on to its next stage, by shifting all of its times. */
export function advance(world: World, booking: ChauffeurBooking) {
  const stages = stagesOf(booking);
  const { stage } = stageOf(world, booking);
  // A finished ride has no next stage and is left as it is.
  const next = stages[stages.findIndex(([name]) => name === stage) + 1];
  if (!next) return;
  // The time still missing until the next stage. One second into the hold it is 3000 ms, and
  // moving both times back by that much makes the confirmation begin exactly now. Both must move
  // together, because the approach begins at the later of two times, one counted from each. The
  // earlier pickup also brings the end of free cancellation closer.
  const late = next[1] - world.now().getTime();
  booking.createdAt -= late;
  booking.pickupAt -= late;
}

export function statusOf(world: World, booking: ChauffeurBooking): string {
  // Rejection is checked before cancellation here and in `bookingStatusOf`, so the two statuses of
  // one ride agree.
  if (booking.isRejected) return 'rejected';
  if (booking.canceled) return booking.canceled.by === 'driver' ? 'driver_emergency_cancel' : 'canceled_by_passenger';
  return stageOf(world, booking).stage;
}

/** The partner takes a moment to book a ride. */
function bookingStatusOf(world: World, booking: ChauffeurBooking): RideBookingStatusEnum {
  if (booking.isRejected) return 'failed';
  if (booking.canceled) return 'canceled';
  const { stage, progress } = stageOf(world, booking);
  if (stage !== 'on_hold') return 'booked';
  // The 4-second hold is split in two: pending for the first 2 seconds, processing for the rest.
  return progress < 0.5 ? 'pending' : 'processing';
}

/**
 * How long before the pickup free cancellation ends: an hour for a transfer, a day for a ride by
 * the hour.
 */
const FREE_BEFORE_MS = { transfer: HOUR_MS, hourly: DAY_MS };

/** What a cancellation gives back now. Null: it is too late. */
export function cancellationOf(world: World, booking: ChauffeurBooking): BlacklaneCancellationPolicy | null {
  const { stage } = stageOf(world, booking);
  if (booking.canceled || booking.isRejected || stage === 'during' || stage === 'finished') return null;
  // A transfer at 22:00 is free to cancel until 21:00. The comparison is strict, so at 21:00 sharp
  // it is already a partial refund.
  const freeUntil = booking.pickupAt - FREE_BEFORE_MS[booking.request.serviceType];
  if (world.now().getTime() < freeUntil) return { type: 'refund_full', freeUntil: new Date(freeUntil).toISOString() };
  // From the pickup time there is one minute in which canceling is still possible but gives
  // nothing back. After that the stage is `during` and the answer is null.
  return { type: stage === 'pickup' ? 'no_refund' : 'refund_partial' };
}

/** What the checkout says about a ride that isn't booked yet. */
export function cancellationFor(serviceType: 'transfer' | 'hourly', pickupAt: number, now: number) {
  // Uses the same limits as `cancellationOf`, so that the checkout promises what a cancellation
  // will later give. With no booking yet, there is no case for a ride that has begun.
  const freeUntil = pickupAt - FREE_BEFORE_MS[serviceType];
  return now < freeUntil
    ? { type: 'refund_full', freeUntil: new Date(freeUntil).toISOString() }
    : { type: 'refund_partial' };
}

/**
 * An airport is given by its code alone, with address and coordinates set to null even if they are
 * known.
 */
export const toLocation = ({ airportIata, address, latitude, longitude }: RideEnd): BlacklaneBookingLocation =>
  airportIata ? { airportIata, address: null, latitude: null, longitude: null } : { address, latitude, longitude };

export function toDetails(world: World, booking: ChauffeurBooking) {
  const { id, rideType, request, pickup, dropoff, priceCents, canceled, createdAt, payment, tripId } = booking;
  // This stage knows nothing of rejection or cancellation, which is why `finalCents` checks for
  // both below and `confirmedAt` checks for a rejection. The 4000 ms in `confirmedAt` must stay
  // equal to the start of `confirmed` in `stagesOf`.
  const { stage } = stageOf(world, booking);
  return {
    bookingId: id,
    provider: 'blacklane',
    bookingStatus: bookingStatusOf(world, booking),
    blacklaneRideStatus: statusOf(world, booking),
    rideType,
    serviceType: request.serviceType,
    scheduledPickupTime: new Date(booking.pickupAt).toISOString(),
    pickupTimezone: request.pickupTimezone,
    duration: request.duration ?? null,
    passengerDetails: request.passengerDetails,
    bookingDetails: {
      ...request.bookingDetails,
      ...(pickup.airportIata && {
        pickupSign: `Look for the name ${request.passengerDetails.lastName} on your chauffeur’s sign.`,
      }),
    },
    pickupLocation: toLocation(pickup),
    ...(dropoff && { dropoffLocation: toLocation(dropoff) }),
    price: {
      currency: 'USD',
      estimatedCents: priceCents as Cents,
      confirmedCents: priceCents as Cents,
      finalCents: stage === 'finished' && !canceled && !booking.isRejected ? (priceCents as Cents) : null,
    },
    confirmedAt: stage === 'on_hold' || booking.isRejected ? null : new Date(createdAt + 4000).toISOString(),
    cancelledAt: canceled ? new Date(canceled.at).toISOString() : null,
    payment,
    cancellationPolicy: cancellationOf(world, booking),
    tripId,
  } satisfies BlacklaneBookingDetails;
}

/** A member's rides, canceled ones included, in the order of booking. */
export const blacklaneBookingsOf = (world: World, memberId: string): BlacklaneBookingDetails[] =>
  chauffeurBookings(world)
    .filter((booking) => booking.memberId === memberId)
    .map((booking) => toDetails(world, booking));

export function requireBooking(world: World, memberId: string, bookingId: string): ChauffeurBooking {
  // The owner is part of the search, so another member's ride gives the same 404 as an id that
  // doesn't exist.
  const booking = chauffeurBookings(world).find(({ id, memberId: owner }) => id === bookingId && owner === memberId);
  if (!booking) throw refuse({ status: 404, code: 'BOOKING_NOT_FOUND', message: 'We couldn’t find this ride.' });
  return booking;
}

interface Payable {
  priceCents: number;
  taxCents: number;
  payment: RidePayment;
}

/**
 * Charges the price and returns the id of the purchase along with the payment record that is kept
 * on the booking.
 */
function pay(world: World, memberId: string, { priceCents, taxCents, payment }: Payable) {
  const { card, points, zelkCash } = payment;
  const [cardCents = 0, pointsCents = 0, cashCents = 0] = [card, points, zelkCash].map((part) => part?.amountCents);
  // The shares must add up to the current price to the cent. For 12000, a card share of 10500 with
  // 500 in points and 1000 in cash passes. A missing share counts as 0.
  if (cardCents + pointsCents + cashCents !== priceCents) {
    throw refuse({ status: 409, code: 'PAYMENT_AMOUNT_MISMATCH', message: 'The price is another one.' });
  }
  const tenders = tendersOf(world, memberId, priceCents, 'blacklane', payment);
  // Undefined if no card was sent or the member has no such card. The purchase then earns no
  // points and the record names no card.
  const used = accountsOf(world, memberId).wallet.creditCards.find(({ uuid }) => uuid === card?.cardUuid);
  // The extra points are for rides that are paid in full.
  const extra = cardCents === priceCents ? Math.floor(priceCents / 100) * ADDITIONAL_POINTS.BLACKLANE : 0;
  // Card points are counted on the card's share only. A ride of 12050 cents paid fully by card
  // adds 120 times the extra rate, since part dollars are dropped.
  const entry = charge(world, memberId, {
    description: 'Blacklane chauffeur',
    category: 'TRAVEL',
    useCase: cashCents > 0 ? 'BLACKLANE' : undefined,
    totalCents: priceCents,
    tenders,
    earn: { points: used ? cardPointsFor(used, 'TRAVEL', cardCents) + extra : 0 },
  });
  const details: BlacklanePayment = {
    taxCents: taxCents as Cents,
    cardCents: cardCents as Cents,
    ...(used &&
      cardCents > 0 && {
        cardBrand: used.brand,
        cardLastFour: used.cardNumberLastFour,
        isZelkCard: used.isZelkCard === true,
      }),
    points: (points?.points ?? 0) as Points,
    pointsCents: pointsCents as Cents,
    zelkCashCents: cashCents as Cents,
    refundedCents: 0 as Cents,
  };
  return { entryId: entry.id, details };
}

/** Nothing is charged or booked unless every check passes. */
export function bookChauffeur(world: World, memberId: string, key: string, body: BookingBody): BlacklaneBookingDetails {
  // `request` keeps whatever isn't named here, and that remainder is stored with the booking.
  const { scheduledPickupTime, rideType, pickupLocation, dropoffLocation, payment, ...request } = body;
  const pickupAt = Date.parse(scheduledPickupTime);
  requirePickupTime(world, pickupAt);
  // The price is worked out again from the route. The amounts in the request have to match it and
  // don't set it.
  const priced = priceRide(world, { pickup: pickupLocation, dropoff: dropoffLocation, duration: request.duration });
  const { pickup, dropoff, vehicleOptions, vatLookup } = priced;
  const vehicle = vehicleOptions.find(({ id }) => id === rideType);
  // The city is required as well as the car, because the time zone and the trip below depend on
  // it.
  if (!vehicle || !pickup.city) throw decline('NO_CARS', 'That car was just taken. Please choose another one.', 409);
  const taxCents = vatLookup[vehicle.id]?.vatAmountCents ?? 0;
  const paid = pay(world, memberId, { priceCents: vehicle.priceCents, taxCents, payment: payment as RidePayment });

  // A ride from an airport belongs to a visit of the city that it leads to.
  const city = (pickup.airportIata ? dropoff?.city : undefined) ?? pickup.city;
  // The trip's day is the local one: 03:00 UTC on the 29th is still the 28th in New York.
  const day = parseInTimezone(new Date(pickupAt), request.pickupTimezone ?? city.timeZone).format('YYYY-MM-DD');
  const booking: ChauffeurBooking = {
    id: String(randomInt(10_000_000, 100_000_000)),
    memberId,
    key,
    createdAt: world.now().getTime(),
    pickupAt,
    rideType: vehicle.id,
    request: { ...request, pickupTimezone: request.pickupTimezone ?? city.timeZone },
    pickup,
    dropoff,
    priceCents: vehicle.priceCents,
    payment: paid.details,
    entryId: paid.entryId,
    tripId: tripFor(world, memberId, {
      place: city.name,
      countryCode: city.countryCode,
      startDate: day,
      endDate: day,
    }),
  };
  chauffeurBookings(world).push(booking);
  // Comes after the charge and the push, because a rejection refunds an existing purchase and the
  // failed ride stays in the member's list.
  if (market(world).rejectsRides) rejectRide(world, booking);
  return toDetails(world, booking);
}

/**
 * Rounds down, so 1051 gives 525, and a missing amount gives 0.
 */
const halfOf = (amount = 0) => Math.floor(amount / 2);

/** Gives back half of each share. */
function refundHalf(world: World, { memberId, entryId, payment }: ChauffeurBooking): number {
  const spent = booksOf(world, memberId).entries.find(({ id }) => id === entryId)?.spent ?? {};
  // Halves each share before adding, to match the tenders below. Shares of 1051, 500 and 333 give
  // 525 + 250 + 166 = 941, where half of their sum would be 942.
  const totalCents = halfOf(payment.cardCents) + halfOf(payment.pointsCents) + halfOf(payment.zelkCashCents);
  refundPart(world, memberId, entryId, {
    totalCents,
    tenders: {
      points: halfOf(spent.points),
      zelkCashCents: halfOf(spent.zelkCashCents),
      ...(spent.card && { card: { id: spent.card.id, cents: halfOf(spent.card.cents) } }),
    },
  });
  return totalCents;
}

/** `terms` is the kind of refund that the member agreed to. */
export function cancelChauffeur(world: World, booking: ChauffeurBooking, terms: string) {
  // Must come before the policy is read: that is null for a canceled ride, so a repeated request
  // would be refused instead of quietly changing nothing.
  if (booking.canceled) return;
  const policy = cancellationOf(world, booking);
  if (!policy) throw decline('RIDE_ALREADY_BEGUN', 'Your ride has already begun, so it can’t be canceled.', 409);
  // A member who was shown a full refund at 20:59 and cancels at 21:01 is stopped here, before any
  // money moves, and can decide again.
  if (policy.type !== terms) {
    throw decline(
      'CANCELLATION_TERMS_CHANGED',
      'What you’d get back has changed. Please review it and try again.',
      409,
    );
  }
  // Stays 0 for `no_refund`, where the ride is canceled all the same.
  let refundedCents = 0;
  if (policy.type === 'refund_full') {
    refund(world, booking.memberId, booking.entryId);
    refundedCents = booking.priceCents;
  }
  if (policy.type === 'refund_partial') refundedCents = refundHalf(world, booking);
  // A new object rather than a changed one, because `toDetails` hands out the payment itself and
  // earlier answers must keep their figures.
  booking.payment = { ...booking.payment, refundedCents: refundedCents as Cents };
  booking.canceled = { at: world.now().getTime(), by: 'passenger' };
}

/**
 * Returns the full price whatever the time, as the cancellation terms apply only when the member
 * cancels.
 */
function refundAll(world: World, booking: ChauffeurBooking) {
  refund(world, booking.memberId, booking.entryId);
  booking.payment = { ...booking.payment, refundedCents: booking.priceCents as Cents };
}

/** The partner can't book the ride after all. */
export function rejectRide(world: World, booking: ChauffeurBooking) {
  refundAll(world, booking);
  // Set instead of `canceled`, so the booking reads as failed and not as canceled.
  booking.isRejected = true;
}

/** The partner's chauffeur can't come. */
export function cancelByDriver(world: World, booking: ChauffeurBooking) {
  refundAll(world, booking);
  // `driver` makes `statusOf` report an emergency cancellation instead of one by the passenger.
  booking.canceled = { at: world.now().getTime(), by: 'driver' };
}

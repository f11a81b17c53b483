/** Booked helicopter flights, their changes and cancellations. */

import { randomUUID } from 'node:crypto';
import { toCents } from '@core/services/format/money';
import { BladeRefundMethod, BladeReservationStatus } from '@travel/blade/enums';
import type {
  BladeBookedUpgrade,
  BladeBookingDetails,
  BladeBookingRequest,
  BladeCancellationQuote,
  BladeChangeQuote,
  BladeChangeRequest,
  BladeFlight,
  BladePassenger,
  BladeReservation,
  BladeTransaction,
} from '@travel/blade/types';
import { decline } from '../../kit/answer.ts';
import { piece, type World } from '../../kit/world.ts';
import { findAirport } from '../airports/directory.ts';
import { onAirportClock } from '../flights/airport-clock.ts';
import { tripFor } from '../trips/trips.ts';
import { FARES, type Fare, LUGGAGE_POLICY, upgradesOf } from './fares.ts';
import { AIRPORT_CODES, findFlight, helicopters } from './network.ts';
import {
  addBladeCredit,
  describeRefund,
  type Funds,
  findCardPayment,
  freeFlightsOf,
  pay,
  refundAll,
  refundToCard,
} from './payments.ts';

/**
 * What was booked, together with the funds that paid for it. A change or cancellation updates this
 * object in place, so the funds must keep describing all payments made so far.
 */
export interface BladeBooking extends Funds {
  orderId: string;
  memberId: string;
  /** The idempotency key of the request. */
  key: string;
  /**
   * Kept as it was at booking time and replaced by a change, so later price moves do not alter the
   * booking.
   */
  flight: BladeFlight;
  fareClassId: string;
  /** What one seat cost, fare and all. */
  seatCents: number;
  passengers: BladePassenger[];
  upgrades: BladeBookedUpgrade[];
  connectingFlight?: string;
  tripId: string;
  /**
   * Payments and change refunds, from which toDetails adds up the totals. The cancellation is held
   * apart in refund.
   */
  transactions: BladeTransaction[];
  /**
   * One seat of the party was paid by a free flight, so price differences do not count for it.
   */
  hasFreeFlight: boolean;
  isCanceled?: boolean;
  /** What the cancellation gave back. */
  refund?: BladeTransaction;
}

/**
 * New bookings are pushed to the end, so the list is in booking order. Canceled ones stay in it.
 */
export const bladeBookings = piece('blade-bookings', () => [] as BladeBooking[]);

const flightGone = () =>
  decline('FLIGHT_UNAVAILABLE', 'This flight is no longer available. Please choose another.', 409);

/**
 * A full flight is reported as gone, the same as an unknown one. The message about seats left
 * appears only when some remain but too few for the party.
 */
function requireFlight(world: World, id: string, seats: number): BladeFlight {
  const flight = findFlight(world, id);
  if (!flight || flight.seatsLeft === 0) throw flightGone();
  if (flight.seatsLeft < seats) {
    const left = flight.seatsLeft === 1 ? '1 seat is' : `${flight.seatsLeft} seats are`;
    throw decline('NOT_ENOUGH_SEATS', `Only ${left} left on this flight.`, 409);
  }
  return flight;
}

function requireFare(id: string, seats: number): Fare {
  const fare = FARES.find((each) => each.id === id);
  if (!fare) throw decline('FARE_UNAVAILABLE', 'This fare is no longer available.');
  // A cap of 0 means that the fare has no limit.
  if (fare.quantityCap > 0 && seats > fare.quantityCap) {
    throw decline('FARE_QUANTITY_EXCEEDED', `${fare.name} fares are for up to ${fare.quantityCap} passengers.`);
  }
  return fare;
}

/**
 * The price of one seat in cents: a seat at 195 dollars with an increment of 95 gives 29000.
 */
const seatCentsOf = (flight: BladeFlight, fare: Fare) => toCents(flight.pricePerSeat + fare.increment);

/**
 * A negative count gives seats back, as changes and cancellations do.
 */
function takeSeats(world: World, flightId: string, seats: number) {
  const { bookedSeats } = helicopters(world);
  bookedSeats.set(flightId, (bookedSeats.get(flightId) ?? 0) + seats);
}

/**
 * Looks each chosen add-on up among those offered for this flight and prices it here, so no price
 * is taken from the request. One that applies per seat costs its seat price times the party: 25
 * dollars for 3 seats is 75. Any other costs its total times the chosen quantity: 40 dollars taken
 * twice is 80.
 */
function priceUpgrades(flight: BladeFlight, request: BladeBookingRequest): BladeBookedUpgrade[] {
  return request.selectedUpgrades.map(({ upgradeId, quantity }) => {
    const upgrade = upgradesOf(flight).find((each) => each.upgradeId === upgradeId);
    // An add-on that states no maximum can be taken once.
    if (!upgrade || quantity > (upgrade.config?.maxQuantity ?? 1)) {
      throw decline('UPGRADE_UNAVAILABLE', 'An add-on you chose is no longer available.');
    }
    // An address of spaces only counts as missing.
    if (upgrade.groundConnect && !request.address?.trim()) {
      throw decline('ADDRESS_REQUIRED', 'Enter the address for your car.');
    }
    // These defaults cover undefined but not null, which is why the price below falls back to 0
    // once more.
    const { perSeat = 0, total = 0 } = upgrade.price ?? {};
    return {
      upgradeId,
      name: upgrade.name,
      displayCategory: upgrade.config?.displayCategory,
      quantity,
      price: upgrade.config?.appliedPerSeat ? (perSeat ?? 0) * request.quantity : (total ?? 0) * quantity,
      ...(upgrade.groundConnect && { address: request.address }),
    };
  });
}

const describe = ({ destinationStationName }: BladeFlight) => `BLADE to ${destinationStationName}`;

/**
 * Files the flight under a trip in the airport's city. The day is read on the airport's clock
 * because the UTC date can be a day ahead: 01:00Z on 11 February is still the 10th in New York.
 */
function tripOf(world: World, memberId: string, flight: BladeFlight, seats: number, tripId?: string) {
  // The origin is tried first; if neither end is an airport, the destination's name serves as the
  // place.
  const code = [flight.originStationCode, flight.destinationStationCode].find((each) => AIRPORT_CODES.includes(each));
  const airport = findAirport(code ?? '');
  const day = airport ? onAirportClock(airport, Date.parse(flight.departureDatetime)).slice(0, 10) : '';
  return tripFor(world, memberId, {
    place: airport?.city ?? flight.destinationStationName,
    countryCode: 'US',
    startDate: day,
    endDate: day,
    tripId,
    travelers: { numAdults: seats, childrenAges: [] },
  });
}

/**
 * Checks seats, fare, passengers and add-ons before any money moves, then pays, takes the seats
 * and stores the booking. A refusal by one of the checks or by the payment therefore leaves no
 * seats taken and no booking behind.
 */
export function bookBlade(world: World, memberId: string, key: string, request: BladeBookingRequest) {
  const { quantity } = request;
  const flight = requireFlight(world, request.publishedFareId, quantity);
  const fare = requireFare(request.fareClassId, quantity);
  const { passengers } = request.passengers;
  if (passengers.length !== quantity) throw decline('INVALID_PASSENGERS', 'Add details for every passenger.');
  const upgrades = priceUpgrades(flight, request);
  const seatCents = seatCentsOf(flight, fare);
  // A free flight is used only when the request both sets the flag and names the credit.
  const creditId = request.rodedizaCreditUsed && request.rodedizaCreditInstanceId;
  // The total is worked out here, while cardCents is the amount the app stated, and a mismatch is
  // refused. Two seats at 290 dollars with a 150 dollar car make 73000 cents. The transaction is
  // split off so that the rest can be spread into the booking as its funds.
  const { transaction, ...funds } = pay(world, memberId, {
    description: describe(flight),
    totalCents: seatCents * quantity + upgrades.reduce((sum, { price }) => sum + toCents(price ?? 0), 0),
    cardCents: toCents(request.amountInUSD),
    cardId: request.cardId,
    points: request.points,
    zelkCashCents: toCents(request.zelkCashUsed ?? 0),
    bladeCreditCents: toCents(request.bladeCreditAmount ?? 0),
    freeFlight: creditId ? { creditId, cents: seatCents } : undefined,
  });
  takeSeats(world, flight.id, quantity);
  // creditedCents starts at 0 and grows when a change returns money as BLADE credit.
  const booking: BladeBooking = {
    ...funds,
    creditedCents: 0,
    orderId: randomUUID(),
    memberId,
    key,
    flight,
    fareClassId: fare.id,
    seatCents,
    passengers,
    upgrades,
    connectingFlight: request.airline && `${request.airline} ${request.flightNumber}`,
    tripId: tripOf(world, memberId, flight, quantity, request.tripId),
    transactions: [{ ...transaction, id: randomUUID(), type: 'BOOKING' }],
    hasFreeFlight: Boolean(creditId),
  };
  bladeBookings(world).push(booking);
  return toDetails(world, booking);
}

/**
 * Cancellation wins over time, so a canceled flight never turns into a completed one. A flight
 * that lands at this very moment counts as completed.
 */
function statusOf(world: World, { isCanceled, flight }: BladeBooking): BladeReservationStatus {
  if (isCanceled) return BladeReservationStatus.CANCELLED;
  const hasLanded = Date.parse(flight.arrivalDatetime) <= world.now().getTime();
  return hasLanded ? BladeReservationStatus.COMPLETED : BladeReservationStatus.CONFIRMED;
}

function toReservation(world: World, booking: BladeBooking): BladeReservation & { bladeOrderId: string } {
  const { orderId, flight, passengers, fareClassId, tripId } = booking;
  // The flight's own id is dropped because the rest is spread after the order id and would
  // overwrite it. Seats left and prices describe the flight on sale, not the reservation.
  const { id: _, aircraft: __, seatsLeft: ___, pricePerSeat, pointsPerSeat, ...leg } = flight;
  return {
    id: orderId,
    bladeOrderId: orderId,
    status: statusOf(world, booking),
    ...leg,
    passengerCount: passengers.length,
    passengers,
    fareClassId,
    tripId,
  };
}

/**
 * The cast relies on bookBlade, which stores only the id of a fare that requireFare found.
 * Removing a fare from FARES would break bookings that hold it.
 */
const fareOf = ({ fareClassId }: BladeBooking) => FARES.find(({ id }) => id === fareClassId) as Fare;

export function toDetails(world: World, booking: BladeBooking): BladeBookingDetails {
  const fare = fareOf(booking);
  // Adds in whole cents to avoid rounding drift and divides once at the end. Refunds are stored as
  // positive amounts and subtracted here: a booking of 290, a change of 50 and a refund of 30
  // total 310. The cancellation is listed among the transactions but stays out of these sums.
  const sum = (read: (transaction: BladeTransaction) => number | null | undefined) =>
    booking.transactions.reduce(
      (total, transaction) => total + toCents(read(transaction) ?? 0) * (transaction.type === 'REFUND' ? -1 : 1),
      0,
    ) / 100;
  return {
    ...toReservation(world, booking),
    fareClassName: fare.name,
    farePolicies: fare.policies,
    aircraft: booking.flight.aircraft,
    luggageText: LUGGAGE_POLICY.text,
    connectingFlight: booking.connectingFlight,
    upgrades: booking.upgrades,
    paymentSummary: {
      cashCharged: sum(({ cashAmount }) => cashAmount),
      pointsUsed: sum(({ pointsUsed }) => pointsUsed),
      zelkCashUsed: sum(({ zelkCashUsed }) => zelkCashUsed),
      totalAmountUsd: sum(({ totalAmountUsd }) => totalAmountUsd),
    },
    transactions: [...booking.transactions, ...(booking.refund ? [booking.refund] : [])],
    rodedizaCreditUsed: booking.hasFreeFlight,
  };
}

/**
 * The array is new but the bookings in it are the stored objects, so edits made through
 * requireBooking reach the store.
 */
const ownBookings = (world: World, memberId: string) =>
  bladeBookings(world).filter((booking) => booking.memberId === memberId);

/** A member's helicopter bookings, as their trips list them. */
export const bladeBookingsOf = (world: World, memberId: string): BladeReservation[] =>
  ownBookings(world, memberId).map((booking) => toReservation(world, booking));

/**
 * An order of another member gives the same 404 as one that does not exist.
 */
export function requireBooking(world: World, memberId: string, orderId: string): BladeBooking {
  const booking = ownBookings(world, memberId).find((each) => each.orderId === orderId);
  if (!booking) throw decline('BOOKING_NOT_FOUND', 'We couldn’t find this booking.', 404);
  return booking;
}

/**
 * Gives a list: empty when no booking was made with the key, and more than one when the key was
 * used again.
 */
export const findByKey = (world: World, memberId: string, key: string) =>
  ownBookings(world, memberId)
    .filter((booking) => booking.key === key)
    .map((booking) => toDetails(world, booking));

/**
 * The gate for quotes, changes and cancellations. Departure at this very moment counts as left,
 * and a canceled flight is reported as canceled even after its departure time.
 */
function requireOpen(world: World, memberId: string, orderId: string): BladeBooking {
  const booking = requireBooking(world, memberId, orderId);
  const hasLeft = Date.parse(booking.flight.departureDatetime) <= world.now().getTime();
  if (booking.isCanceled) throw decline('ALREADY_CANCELED', 'This flight is already canceled.', 409);
  if (hasLeft) throw decline('ALREADY_DEPARTED', 'This flight has already left.', 409);
  return booking;
}

/** The prices that members were last shown, by booking and flight. */
const shownQuotes = piece('blade-change-quotes', () => new Map<string, number>());

/**
 * Used by both the quote and the change, so the two compute the difference in the same way. It is
 * negative when the new flight is cheaper. For three seats, one of them free, a move from 29000 to
 * 34000 cents a seat gives 5000 * 2 = 10000.
 */
function priceChange(world: World, booking: BladeBooking, publishedFareId: string, fareClassId?: string) {
  const seats = booking.passengers.length;
  const isSameFlight = booking.flight.id === publishedFareId;
  if (isSameFlight) throw decline('SAME_FLIGHT', 'You’re already booked on this flight.');
  // The new flight must have room for the whole party, including a seat paid by a free flight.
  const product = requireFlight(world, publishedFareId, seats);
  const fare = fareOf(booking);
  // The fare class can be named but not changed; leaving it out keeps the booked one.
  if (fareClassId && fareClassId !== fare.id) {
    throw decline('FARE_CLASS_MISMATCH', `Your booking can only move to another ${fare.name} fare.`);
  }
  const seatCents = seatCentsOf(product, fare);
  // A free flight covers its seat whatever it costs.
  const paidSeats = seats - (booking.hasFreeFlight ? 1 : 0);
  return { product, seatCents, paidSeats, differenceCents: (seatCents - booking.seatCents) * paidSeats };
}

/**
 * Prices a move and also records it: changeBlade refuses a flight whose difference was not stored
 * here first.
 */
export function quoteChange(
  world: World,
  memberId: string,
  orderId: string,
  publishedFareId: string,
  fareClassId?: string,
) {
  const booking = requireOpen(world, memberId, orderId);
  const { product, seatCents, paidSeats, differenceCents } = priceChange(world, booking, publishedFareId, fareClassId);
  const fare = fareOf(booking);
  const refundCents = Math.max(0, -differenceCents);
  const methods: BladeRefundMethod[] = [];
  // A cheaper flight gives money back only if the fare names a refund method.
  if (refundCents > 0 && fare.refundTo) {
    const isToCard = fare.refundTo === BladeRefundMethod.ORIGINAL_PAYMENT;
    // The card is offered only when a card payment is found for this amount. BLADE credit is
    // offered either way.
    if (isToCard && findCardPayment(world, memberId, booking, refundCents)) {
      methods.push(BladeRefundMethod.ORIGINAL_PAYMENT);
    }
    methods.push(BladeRefundMethod.BLADE_CREDIT);
  }
  // Stores the signed difference, so a price drop can be compared as well as a rise. A newer quote
  // for the same booking and flight replaces the older one.
  shownQuotes(world).set(`${orderId} ${publishedFareId}`, differenceCents);
  const quote: BladeChangeQuote = {
    product,
    fareClass: { fareClassId: fare.id, name: fare.name },
    currentTotal: (booking.seatCents * paidSeats) / 100,
    newTotal: (seatCents * paidSeats) / 100,
    amountDue: Math.max(0, differenceCents) / 100,
    refund: { eligible: methods.length > 0, amount: refundCents / 100, methods },
    freeFlightCreditIds: freeFlightsOf(world, memberId).map(({ id }) => id),
  };
  return quote;
}

/**
 * Prices the move again, compares it with the quote, settles the difference, and only then swaps
 * seats and updates the booking. A refused payment thus leaves the old flight in place.
 */
export function changeBlade(world: World, memberId: string, request: BladeChangeRequest): BladeBookingDetails {
  const booking = requireOpen(world, memberId, request.orderId);
  const { newPublishedFareId, fareClassId } = request;
  const { product, seatCents, differenceCents } = priceChange(world, booking, newPublishedFareId, fareClassId);
  const shown = shownQuotes(world).get(`${request.orderId} ${newPublishedFareId}`);
  // Also refuses when no quote was stored, since undefined equals no number, not even a difference
  // of 0.
  if (shown !== differenceCents) {
    throw decline('PAYMENT_AMOUNT_MISMATCH', 'The price has changed. Please review the new total and try again.', 409);
  }
  const passengers = request.passengers?.passengers ?? booking.passengers;
  // Passenger details may change but their number may not, because the difference and the seats
  // moved both rest on it.
  if (passengers.length !== booking.passengers.length) {
    throw decline('INVALID_PASSENGERS', 'Add details for every passenger.');
  }
  const type = 'CHANGE';
  const id = randomUUID();
  // A rise is charged and a drop is refunded if the fare allows it. For an equal price, or a drop
  // on a fare without refunds, no money moves and no transaction is added.
  if (differenceCents > 0) {
    // The description loses the second "BLADE": "BLADE to JFK" becomes "BLADE change: to JFK".
    const paid = pay(world, memberId, {
      description: `BLADE change: ${describe(product).replace('BLADE ', '')}`,
      totalCents: differenceCents,
      cardId: request.cardId,
      points: request.points,
      bladeCreditCents: toCents(request.bladeCreditAmount ?? 0),
    });
    // The new entries join those of the first payment, so a later cancellation works from
    // everything that was paid.
    booking.entryIds.push(...paid.entryIds);
    booking.bladeCreditCents += paid.bladeCreditCents;
    booking.transactions.push({ ...paid.transaction, id, type });
  } else if (differenceCents < 0 && fareOf(booking).refundTo) {
    const cents = -differenceCents;
    const toCard = request.refundMethod === BladeRefundMethod.ORIGINAL_PAYMENT;
    // Falls back to BLADE credit when the member did not choose the original payment or no card
    // payment is found for the amount.
    const payment = toCard && findCardPayment(world, memberId, booking, cents);
    if (payment) refundToCard(world, memberId, payment, cents);
    else {
      addBladeCredit(world, memberId, cents);
      // Remembers what was already returned as credit, so that a cancellation gives back only the
      // rest.
      booking.creditedCents += cents;
    }
    // The amount goes under the field for where the money went, and stays positive because
    // toDetails subtracts refunds by their type.
    booking.transactions.push({
      id,
      type: 'REFUND',
      createdAt: world.now().toISOString(),
      [payment ? 'cashAmount' : 'bladeCreditAmount']: cents / 100,
      totalAmountUsd: cents / 100,
    });
  }
  // Must run before the booking is updated, while booking.flight is still the old flight;
  // afterwards the seats would go back to the wrong one.
  takeSeats(world, booking.flight.id, -passengers.length);
  takeSeats(world, product.id, passengers.length);
  // The new seat price becomes the base for the next change.
  Object.assign(booking, { flight: product, seatCents, passengers });
  return toDetails(world, booking);
}

/** The fare decides whether money can go back to the card. */
export function quoteCancellation(world: World, memberId: string, orderId: string): BladeCancellationQuote {
  const booking = requireOpen(world, memberId, orderId);
  const { refundTo } = fareOf(booking);
  // A fare that refunds to the original payment lets the member choose any method, while another
  // fare offers just its own. Without a refund method the list holds one undefined, which is
  // skipped below and leaves no refunds.
  const methods = refundTo === BladeRefundMethod.ORIGINAL_PAYMENT ? Object.values(BladeRefundMethod) : [refundTo];
  return {
    refunds: methods.flatMap((method) => {
      if (!method) return [];
      const toCredit = method === BladeRefundMethod.BLADE_CREDIT;
      const back = describeRefund(world, memberId, booking, toCredit);
      return {
        method,
        card: back.cardCents / 100,
        bladeCredit: back.bladeCreditCents / 100,
        points: back.points,
        zelkCash: back.zelkCashCents / 100,
        freeFlight: back.freeFlight,
      };
    }),
  };
}

/**
 * Cancels an open booking and returns what its fare allows. The method is needed only when the
 * quote offers a refund, so a fare without one is canceled with no choice made.
 */
export function cancelBlade(world: World, memberId: string, orderId: string, method?: BladeRefundMethod) {
  const booking = requireOpen(world, memberId, orderId);
  // Quoted before refundAll moves anything, so the amounts recorded below are those that were due
  // at that point.
  const { refunds } = quoteCancellation(world, memberId, orderId);
  if (refunds.length > 0 && !refunds.some((refund) => refund.method === method)) {
    throw decline('REFUND_METHOD_REQUIRED', 'Choose how you want your refund.');
  }
  const refund = refunds.find((each) => each.method === method);
  if (refund) {
    refundAll(world, memberId, booking, method === BladeRefundMethod.BLADE_CREDIT);
    // When only a free flight comes back, no amount is above 0 and no cancellation transaction is
    // recorded.
    const isMoneyBack = refund.card + refund.bladeCredit + refund.points + refund.zelkCash > 0;
    booking.refund = isMoneyBack
      ? {
          id: randomUUID(),
          type: 'CANCELLATION',
          createdAt: world.now().toISOString(),
          bladeCreditAmount: refund.bladeCredit,
          pointsUsed: refund.points,
          pointsValueUsd: refund.points / 100,
          zelkCashUsed: refund.zelkCash,
          cashAmount: refund.card,
        }
      : undefined;
  }
  // From here on requireOpen refuses the booking, so it cannot be refunded or have its seats
  // released a second time.
  booking.isCanceled = true;
  takeSeats(world, booking.flight.id, -booking.passengers.length);
  return toDetails(world, booking);
}

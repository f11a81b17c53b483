/** Changed and canceled flights, with what the airline charges for it. */

import { randomUUID } from 'node:crypto';
import { toCents } from '@core/services/format/money';
import { parseInTimezone } from '@core/services/time/date-time';
import { TravelError } from '@travel/errors/codes';
import type { AirlineCredit } from '@travel/flights/airline-credits';
import { FlightChangeRefundTo, FlightChangeRequestError } from '@travel/flights/change/enums';
import type { FlightCancellationQuote, FlightChangeRequest, FlightChangeResults } from '@travel/flights/change/types';
import type { FareCondition, FlightOffer, FlightService, Slice } from '@travel/flights/types';
import { decline, refuse } from '../../../kit/answer.ts';
import { DAY_MS, MINUTE_MS } from '../../../kit/clock.ts';
import { piece, type World } from '../../../kit/world.ts';
import { booksOf } from '../../books/balances.ts';
import { carryOutRefund, planRefund, readAllHeld, sumHeld } from '../../books/refunds.ts';
import { refundPart } from '../../books/transactions.ts';
import type { Amounts } from '../../books/types.ts';
import { airlineCredits, creditsOf, returnCredit } from '../credits.ts';
import { itineraryOf, searchFlights } from '../offers.ts';
import { type FlightBooking, pay, requireBooking, toRecord, toText, tripOf } from './bookings.ts';

type StoredOffer = FlightChangeResults['offers'][number];

/**
 * Offers wait here between search and change, quotes between quote and cancellation. Both carry
 * the bookingId so that changeFlight can drop a booking's entries. A quote keeps its whole plan
 * for cancelFlight to carry out.
 */
const changes = piece('flight-changes', () => ({
  offers: new Map<string, { bookingId: string; offer: StoredOffer }>(),
  quotes: new Map<string, { bookingId: string } & ReturnType<typeof planFlightCancellation>>(),
}));

const feeOf = (condition?: FareCondition | null) => toCents(condition?.penaltyAmount ?? 0);

/**
 * A slice id that the booking doesn't have counts as flown, so callers refuse it. Departure times
 * are local to the origin, hence the parsing in its time zone.
 */
function hasFlown(world: World, { offer }: FlightBooking, sliceId = offer.slices[0].id): boolean {
  const first = offer.slices.find(({ id }) => id === sliceId)?.segments[0];
  return !first || parseInTimezone(first.departingAt, first.origin.timeZone ?? 'UTC') <= world.now();
}

/** What the first payment took from a card and hasn't returned yet. */
function paidByCard(world: World, { memberId, entryIds: [entryId] }: FlightBooking) {
  // Looks at entryIds[0] alone, so card payments for later changes don't count. Each refund of
  // that entry lowers the rest: 40000 paid with refunds of 5000 and 3000 leaves 32000. Without a
  // card the result is undefined.
  const { entries } = booksOf(world, memberId);
  const card = entries.find(({ id }) => id === entryId)?.spent.card;
  const refunds = entries.filter(({ refundOf }) => refundOf === entryId);
  return (
    card && { ...card, cents: refunds.reduce((left, { received }) => left - (received.card?.cents ?? 0), card.cents) }
  );
}

function returnDifference(world: World, booking: FlightBooking, cents: number, refundTo: FlightChangeRefundTo) {
  if (cents <= 0) return;
  const { memberId, entryIds, offer } = booking;
  const card = paidByCard(world, booking);
  // Without a card payment to return to, the money becomes a credit with the airline. The two
  // totals are kept apart because toRecord subtracts returnedCents from the cash charged, and
  // planFlightCancellation subtracts creditedCents from what is still due.
  if (refundTo === FlightChangeRefundTo.ORIGINAL_FORM_OF_PAYMENT && card) {
    refundPart(world, memberId, entryIds[0] ?? '', { totalCents: cents, tenders: { card: { id: card.id, cents } } });
    booking.returnedCents = (booking.returnedCents ?? 0) + cents;
    return;
  }
  grantAirlineCredit(world, booking, cents, offer.owner.name);
  booking.creditedCents = (booking.creditedCents ?? 0) + cents;
}

function grantAirlineCredit(world: World, { memberId, offer, passengers }: FlightBooking, cents: number, name: string) {
  const all = airlineCredits(world);
  all[memberId] = [
    ...creditsOf(world, memberId),
    {
      creditId: `acd_${randomUUID()}`,
      status: 'available',
      airlineIataCode: offer.owner.iataCode,
      airlineName: name,
      amount: toText(cents),
      currency: 'USD',
      expiresAt: new Date(world.now().getTime() + 365 * DAY_MS).toISOString().slice(0, 10),
      holderFirstName: passengers[0]?.givenName ?? '',
      holderLastName: passengers[0]?.familyName ?? '',
    },
  ];
}

/** The return can still be changed after the outbound flight. */
export const isFlightChangeable = (world: World, booking: FlightBooking, sliceId?: string) =>
  booking.offer.conditions?.changeBeforeDeparture?.allowed === true &&
  !booking.isCanceled &&
  !booking.isImported &&
  !hasFlown(world, booking, sliceId);

/**
 * Turns an ordinary flight search into change offers priced against the booked fare. The booking
 * itself stays as it is; the offers are stored for changeFlight.
 */
export function searchChanges(world: World, memberId: string, request: FlightChangeRequest): FlightChangeResults {
  const booking = requireBooking(world, memberId, request.bookingId);
  const { offer, passengers } = booking;
  const change = offer.conditions?.changeBeforeDeparture;
  const [first, second] = request.slices;
  if (!isFlightChangeable(world, booking, first?.sliceId)) {
    throw decline(FlightChangeRequestError.ORDER_NOT_CHANGEABLE, 'This fare can’t be changed.');
  }
  if (!first?.departureDate) throw refuse({ status: 422, code: FlightChangeRequestError.INVALID_REQUEST });
  const count = (type: string) => passengers.filter((passenger) => passenger.type === type).length;
  const found = searchFlights(
    world,
    {
      origin: first.origin,
      destination: first.destination,
      departureDate: first.departureDate,
      ...(second?.departureDate && { returnDate: second.departureDate }),
      adults: count('adult'),
      children: count('child'),
      infants: count('infant_without_seat'),
    },
    memberId,
  );
  const cardCents = paidByCard(world, booking)?.cents ?? 0;
  // A request with as many slices as the booking replaces the whole trip. Otherwise one slice is
  // replaced and the others stay.
  const isWhole = request.slices.length === offer.slices.length;
  const index = offer.slices.findIndex(({ id }) => id === first.sliceId);
  const replace = (slices: FlightOffer['slices']) =>
    isWhole ? slices : (offer.slices.map((slice, at) => (at === index ? slices[0] : slice)) as [Slice, ...Slice[]]);
  const oldCents = toCents(offer.totalAmount);
  // The kept part is valued at half of the booked total, which fits a round trip of two slices:
  // 40000 keeps 20000, and 45001 rounds to 22501.
  const keptCents = isWhole ? 0 : Math.round(oldCents / 2);
  const isSameFlight = ({ slices }: FlightOffer) =>
    slices.every((slice, at) => {
      const booked = offer.slices[isWhole ? at : index];
      return booked !== undefined && itineraryOf(slice) === itineraryOf(booked);
    });
  // Timestamps compare as ISO text. The test runs on the slices after replacement, so a new return
  // can't leave before the kept outbound has landed.
  const inOrder = (slices: Slice[]) =>
    slices.every(
      (slice, at) =>
        at === 0 || (slice.segments[0]?.departingAt ?? '') > (slices[at - 1]?.segments.at(-1)?.arrivingAt ?? ''),
    );

  const offers = found.offers
    .filter((candidate) => candidate.owner.iataCode === offer.owner.iataCode)
    .filter(({ slices }) => slices[0].fareBrandName === offer.slices[0].fareBrandName)
    .filter((candidate) => !isSameFlight(candidate) && inOrder(replace(candidate.slices)))
    .map((candidate): StoredOffer => {
      const newCents = keptCents + toCents(candidate.totalAmount);
      const isRefundable = offer.conditions?.refundBeforeDeparture?.allowed === true;
      // Negative means money back. On a fare of 40000 with 20000 kept and a fee of 5000, a new
      // slice at 26000 costs 11000, and one at 12000 gives back 3000.
      const changeCents = newCents - oldCents + feeOf(change);
      // A card gets back no more than it paid.
      const isToCard = isRefundable && cardCents >= -changeCents;
      // A refund isn't split: if the card paid less than the amount coming back, the whole of it
      // goes to airline credits.
      return {
        offerId: `cho_${candidate.id}`,
        expiresAt: candidate.expiresAt,
        conditions: offer.conditions,
        changeTotalAmount: toText(changeCents),
        changeTotalCurrency: 'USD',
        newTotalAmount: toText(newCents),
        newTotalCurrency: 'USD',
        penaltyTotalAmount: toText(feeOf(change)),
        penaltyTotalCurrency: 'USD',
        refundTo: isToCard ? FlightChangeRefundTo.ORIGINAL_FORM_OF_PAYMENT : FlightChangeRefundTo.AIRLINE_CREDITS,
        slices: replace(candidate.slices),
      };
    });
  for (const each of offers) changes(world).offers.set(each.offerId, { bookingId: booking.id, offer: each });
  return { offers, passengers: offer.passengers };
}

/** Seats on the flights that stay; those on the others are given up. Bags go along. */
function keepServices({ services }: FlightBooking, slices: Slice[]): FlightService[] {
  const kept = slices.flatMap(({ segments }) => segments.map(({ id }) => id));
  return services.filter((service) => {
    // A seat's id holds its segment after the first double hyphen. Services of another kind are
    // kept, whatever happens to the flights.
    const [kind, segmentId = ''] = service.id.split('--');
    return kind !== 'seat' || kept.includes(segmentId);
  });
}

export interface ChangeBody {
  offerId: string;
  cardId?: string;
  amountInUSD: number;
  points?: number;
}

const searchAgain = (code: string, message: string) =>
  refuse({
    status: 422,
    code,
    message,
    humanReadableMessage: true,
    customProperties: { freshSearchRequired: 'true' },
  });

/** A change offer as it can be booked now. */
export function requireChangeOffer(world: World, memberId: string, offerId: string) {
  const stored = changes(world).offers.get(offerId);
  const booking = stored && requireBooking(world, memberId, stored.bookingId);
  if (!booking || booking.isCanceled || Date.parse(stored.offer.expiresAt) <= world.now().getTime()) {
    throw searchAgain(TravelError.EXPIRED_OFFER_REQUEST, 'This change has expired. Please search again.');
  }
  return { booking, offer: stored.offer };
}

/**
 * Moves a booking to a stored offer. Money comes first: when pay refuses, it throws before the
 * booking is touched, and the old flights stay in place.
 */
export function changeFlight(world: World, memberId: string, body: ChangeBody) {
  const { booking, offer } = requireChangeOffer(world, memberId, body.offerId);
  const cents = toCents(offer.changeTotalAmount as string);
  const refundTo = offer.refundTo ?? FlightChangeRefundTo.AIRLINE_CREDITS;
  if (cents > 0) {
    // A change can be paid with points and a card; Zelk Cash is fixed at 0 and credits are left
    // out. The airline's fee is already part of cents.
    const { entryIds, details } = pay(world, memberId, {
      totalCents: cents,
      dueCents: toCents(body.amountInUSD),
      points: body.points ?? 0,
      zelkCashCents: 0,
      cardId: body.cardId,
      description: `Flight change: ${booking.offer.owner.name}`,
    });
    // Appended, since entryIds[0] must remain the first purchase, which paidByCard and
    // returnDifference rely on.
    booking.entryIds.push(...entryIds);
    booking.payments.push(details);
  } else {
    returnDifference(world, booking, -cents, refundTo);
  }
  booking.changes.push({ timestamp: world.now().toISOString(), refundTo: cents < 0 ? refundTo : null });
  booking.services = keepServices(booking, offer.slices);
  // The next change is priced against this new total. It leaves out the fee, so a fee paid once
  // doesn't count as fare value later.
  booking.offer = { ...booking.offer, slices: offer.slices, totalAmount: String(offer.newTotalAmount) };
  // Has to follow the new offer, because tripOf reads the place and the dates from it.
  booking.tripId = tripOf(world, memberId, booking.offer, booking.tripId);
  // Both were made for the flights before the change.
  const { offers, quotes } = changes(world);
  // An old offer is priced against the former fare, and an old quote misses the money that this
  // change moved. JavaScript allows deleting from a Map while iterating over it.
  for (const offered of [offers, quotes]) {
    for (const [id, { bookingId }] of offered) if (bookingId === booking.id) offered.delete(id);
  }
  return toRecord(world, booking);
}

/** US rules let members cancel for free on the day of the booking. */
const isWithinFreeDay = (world: World, { at }: FlightBooking) => world.now().getTime() < at + DAY_MS;

/** Who gets the money back, and what the airline keeps for it. */
function readTerms(world: World, booking: FlightBooking, cardCents: number) {
  const { refundBeforeDeparture: refund, changeBeforeDeparture: change } = booking.offer.conditions ?? {};
  // Tested before the fare's own terms, so even a nonrefundable fare comes back without a penalty.
  // The span is 24 hours from the booking, not the rest of the calendar day, and a change doesn't
  // restart it.
  if (isWithinFreeDay(world, booking)) {
    return { refundTo: FlightChangeRefundTo.ORIGINAL_FORM_OF_PAYMENT, penaltyCents: 0 };
  }
  if (refund?.allowed) {
    // The fee is limited to what cards paid: 7500 against 5000 by card becomes 5000, and a flight
    // paid wholly with points has no penalty.
    return {
      refundTo: FlightChangeRefundTo.ORIGINAL_FORM_OF_PAYMENT,
      penaltyCents: Math.min(feeOf(refund), cardCents),
    };
  }
  // A fare that can be changed but not refunded gives a credit with the airline. One that allows
  // neither gives nothing back, which null stands for.
  return { refundTo: change?.allowed ? FlightChangeRefundTo.AIRLINE_CREDITS : null, penaltyCents: 0 };
}

/** What is left of credits with the airline after an amount came off them. */
function takeOff(credits: AirlineCredit[], amount: number) {
  // Uses up the credits in order: 12000 off credits of 100.00 and 50.00 takes 10000 from the first
  // and 2000 from the second, leaving 0 and 3000.
  let left = amount;
  return credits.map(({ creditId, amount: value }) => {
    const taken = Math.min(left, toCents(value));
    left -= taken;
    return { creditId, cents: toCents(value) - taken };
  });
}

/**
 * Works out a cancellation without carrying it out: the quote to show, the refund steps, and the
 * airline credits to restore.
 */
export function planFlightCancellation(world: World, booking: FlightBooking) {
  if (booking.isCanceled) throw decline('ALREADY_CANCELED', 'This flight is already canceled.');
  if (booking.isImported || hasFlown(world, booking)) {
    throw decline('ORDER_NOT_CANCELABLE', 'This flight can no longer be canceled here.');
  }
  const { memberId, entryIds, airlineCreditIds, creditedCents = 0 } = booking;
  const held = readAllHeld(world, memberId, entryIds);
  const paidCents = sumHeld(held);
  const cardCents = held.reduce((sum, { tenders }) => sum + (tenders.card?.cents ?? 0), 0);
  const { refundTo, penaltyCents } = readTerms(world, booking, cardCents);
  // What a change has returned as a credit is the member's already, whatever paid for the flight.
  const dueCents = paidCents - penaltyCents - creditedCents;
  const isToAirline = refundTo === FlightChangeRefundTo.AIRLINE_CREDITS;
  const isToOriginal = refundTo === FlightChangeRefundTo.ORIGINAL_FORM_OF_PAYMENT;
  const steps = isToOriginal ? planRefund(world, memberId, entryIds, Math.max(0, dueCents)) : [];
  const usedCredits = creditsOf(world, memberId).filter(({ creditId }) => airlineCreditIds.includes(creditId));
  // A negative dueCents means that earlier changes gave more as credit than is left to refund.
  // With 30000 paid, a penalty of 5000 and 28000 credited it is -3000: the refund is 0, and 3000
  // less of the used airline credits comes back.
  const returnedCredits = refundTo ? takeOff(usedCredits, Math.max(0, -dueCents)) : [];
  const sum = (read: (tenders: Amounts) => number | undefined) =>
    steps.reduce((total, { tenders }) => total + (read(tenders) ?? 0), 0);
  // refundAmount is either the new airline credit or the part that goes back to the card, with
  // points and the other tenders listed apart. When the fare gives nothing back, the penalty shown
  // is the whole amount paid.
  const quote: FlightCancellationQuote = {
    cancellationQuoteId: `caq_${randomUUID()}`,
    refundTo,
    refundAmount: toText(isToAirline ? Math.max(0, dueCents) : sum(({ card }) => card?.cents)),
    refundCurrency: 'USD',
    refundPoints: sum(({ points }) => points),
    refundZelkCash: toText(sum(({ zelkCashCents }) => zelkCashCents)),
    refundTravelCredit: toText(sum(({ credit }) => credit?.cents)),
    returnedAirlineCredit: toText(returnedCredits.reduce((total, { cents }) => total + cents, 0)),
    penaltyAmount: toText(refundTo ? penaltyCents : paidCents),
    expiresAt: new Date(world.now().getTime() + 15 * MINUTE_MS).toISOString(),
  };
  return { quote, steps, returnedCredits };
}

export function quoteCancellation(world: World, memberId: string, bookingId: string): FlightCancellationQuote {
  const plan = planFlightCancellation(world, requireBooking(world, memberId, bookingId));
  changes(world).quotes.set(plan.quote.cancellationQuoteId, { bookingId, ...plan });
  return plan.quote;
}

export function cancelFlight(world: World, memberId: string, cancellationQuoteId: string) {
  // Works from the stored plan, not a fresh one. An unknown id and a quote at or past its expiry
  // get the same answer.
  const stored = changes(world).quotes.get(cancellationQuoteId);
  if (!stored || Date.parse(stored.quote.expiresAt) <= world.now().getTime()) {
    throw decline('QUOTE_EXPIRED', 'This refund quote has expired. Please review it again.');
  }
  const booking = requireBooking(world, memberId, stored.bookingId);
  // A booking can have several live quotes, and once one is used the others must not refund it
  // again.
  if (booking.isCanceled) throw decline('ALREADY_CANCELED', 'This flight is already canceled.');
  const { refundTo, refundAmount } = stored.quote;
  if (refundTo === FlightChangeRefundTo.AIRLINE_CREDITS && Number(refundAmount) > 0) {
    grantAirlineCredit(world, booking, toCents(refundAmount as string), booking.offer.owner.name);
  }
  carryOutRefund(world, memberId, stored.steps);
  // Each credit is looked up again because the member's list may have changed since the quote. One
  // that takeOff brought down to 0 is skipped.
  for (const { creditId, cents } of stored.returnedCredits) {
    const credit = creditsOf(world, memberId).find((used) => used.creditId === creditId);
    if (credit && cents > 0) returnCredit(world, credit, cents);
  }
  // Set after the refunds, so that one that throws doesn't leave the booking marked as canceled.
  booking.isCanceled = true;
  booking.refund = stored.quote;
  return toRecord(world, booking);
}

/**
 * Sets a flag that bookingsOf filters on, so the booking stays in the list and a second removal
 * ends in a 404.
 */
export function removeImported(world: World, memberId: string, bookingId: string) {
  const booking = requireBooking(world, memberId, bookingId);
  if (!booking.isImported) throw decline('NOT_IMPORTED', 'Only imported flights can be removed.');
  booking.isRemoved = true;
  return { bookingId };
}

/** Quotes for rates, and the bookings and changes that are made with them. */

import { randomInt } from 'node:crypto';
import { asDollars, toCents } from '@core/services/format/money';
import type { CalendarDate } from '@core/services/time/calendar-date';
import type { HotelBookingRecord, HotelGuest, HotelQuote } from '@travel/hotels/types';
import { decline, refuse } from '../../kit/answer.ts';
import { piece, type World } from '../../kit/world.ts';
import { balancesOf } from '../books/balances.ts';
import { carryOutRefund, planRefund } from '../books/refunds.ts';
import { charge, checkCard } from '../books/transactions.ts';
import { tripFor } from '../trips/trips.ts';
import { findProperty, type Property } from './directory.ts';
import {
  checkCredits,
  describeRefund,
  findCard,
  payForStay,
  redeemForStatement,
  type StayPayment,
} from './payments.ts';
import {
  countFreeRooms,
  countNights,
  findRate,
  hotels,
  type Offer,
  RATE_LIFE,
  roomPictureOf,
  type Stay,
} from './rates.ts';
import { toHotel } from './search.ts';
import {
  bookingsOf,
  type HotelBooking,
  hotelBookings,
  isPostPaid,
  paidCentsOf,
  requireStay,
  statementCentsOf,
  toRecord,
  totalInOwnCurrency,
} from './stays.ts';

/**
 * Holds ids only, no price. The offer is read again whenever the quote is used, so a price or room
 * that changed in between shows up at booking.
 */
interface StoredQuote {
  id: string;
  memberId: string;
  rateId: string;
  /** The booking that this rate would replace. */
  oldQuoteId?: string;
}

/**
 * Booked quotes stay in this list too; createQuote skips them by looking at the bookings.
 */
const quotes = piece('hotel-quotes', () => [] as StoredQuote[]);

/**
 * $50, paid entirely in Zelk Cash.
 */
export const UPGRADE_CENTS = 50_00;

/**
 * Eight digits: randomInt excludes its upper bound, so the highest result is 99,999,999.
 */
const createReference = () => String(randomInt(10_000_000, 100_000_000));

/** A rate as it can be booked now, or why it can't. */
function readOffer(world: World, { rateId, oldQuoteId }: Pick<StoredQuote, 'rateId' | 'oldQuoteId'>) {
  // The order of the checks decides which refusal a caller sees: unknown rate, then expired rate,
  // then no offer or too few rooms.
  const rate = findRate(world, rateId);
  const property = rate && findProperty(rate.hotelId);
  if (!rate || !property) throw refuse({ status: 404, code: 'INVALID_CREATE_QUOTE_REQUEST' });
  if (rate.isExpired) throw decline('RATE_EXPIRED', 'This rate has expired. Please choose your room again.');
  const offer = rate.findOffer(property);
  // Only a change gives up the member's own rooms.
  const isFree = offer && (oldQuoteId || countFreeRooms(world, property, offer.room, rate.stay) >= rate.stay.numRooms);
  if (!isFree) throw refuse({ status: 409, code: 'RATE_UNAVAILABLE_ERROR' });
  // Counted from when the rate was read, so asking for another quote doesn't prolong it.
  return { property, offer, stay: rate.stay, expiresAt: new Date(rate.at + RATE_LIFE).toISOString() };
}

/** The deadline until which a stay can be changed: that of its full refund. */
export function isStayChangeable(world: World, booking: HotelBooking) {
  const total = totalInOwnCurrency(booking);
  // The amounts are matched exactly, so both must be in the stay's own currency. Without an entry
  // that refunds the full total there is no deadline to meet, and the stay counts as not
  // changeable.
  const full = booking.rate.cancellationTimeline?.find(({ refundAmount }) => refundAmount === total);
  // At the very moment of the deadline it is already too late.
  return !booking.refund && !booking.hasFailed && full !== undefined && Date.parse(full.before) > world.now().getTime();
}

/**
 * Runs when the quote is made and again when it is booked, because the deadline can pass in
 * between.
 */
function requireChangeable(world: World, memberId: string, id: string) {
  const booking = requireStay(world, memberId, id);
  if (!isStayChangeable(world, booking)) {
    throw decline('BOOKING_NOT_CHANGEABLE', 'This stay can no longer be changed.');
  }
  return booking;
}

/** A hotel credit goes toward two nights or more. */
const isLongEnough = (stay: Stay) => countNights(stay) >= 2;

/** Whether the quote's stay can be paid with hotel credits, which also take a Zelk Card. */
export function takesCredits(world: World, quoteId: string, cardId: number): boolean {
  const quote = quotes(world).find(({ id }) => id === quoteId);
  const rate = quote && findRate(world, quote.rateId);
  if (!rate || !isLongEnough(rate.stay)) return false;
  // The card is looked up among those of the quote's owner. An unknown quote, rate or card gives
  // false instead of an error.
  return findCard(world, quote.memberId, cardId)?.isZelkCard === true;
}

/** What a stay costs when it is booked, in cents. */
const priceNow = (rate: Offer['rate']) => (isPostPaid(rate) ? 0 : toCents(rate.priceDetails.usdAmounts.total ?? 0));

/** What a change to the rate costs, and what it gives back: also the credits and the upgrade that it can't use. */
function planChange(world: World, old: HotelBooking, rate: Offer['rate']) {
  const { memberId, entryIds, statementEntryIds, upgradeEntryId } = old;
  // No more than the stay costs is paid out to the card after it.
  const payableCents = isPostPaid(rate) ? toCents(rate.priceDetails.usdAmounts.total ?? 0) : 0;
  // An upgrade already paid for moves along only if the new rate has these benefits too.
  const keepsUpgrade = rate.dvraBenefits !== undefined;
  // Positive means that the member pays more, negative that money goes back: from $900 paid to a
  // $600 stay gives -30,000 cents and a refund of $300. A post-paid rate counts as 0, so a change
  // to one returns everything paid so far.
  const differenceCents = priceNow(rate) - paidCentsOf(world, old);
  // Only a plan; nothing moves yet. createQuote describes these steps and bookStay carries them
  // out, so the refund shown follows the same rules as the one made. With $200 of statement credit
  // and a new post-paid stay of $120, the last step returns $80.
  return {
    differenceCents,
    steps: [
      ...planRefund(world, memberId, entryIds, Math.max(0, -differenceCents)),
      ...(upgradeEntryId && !keepsUpgrade ? planRefund(world, memberId, [upgradeEntryId], UPGRADE_CENTS) : []),
      ...planRefund(world, memberId, statementEntryIds, Math.max(0, statementCentsOf(world, old) - payableCents)),
    ],
    keptUpgradeEntryId: keepsUpgrade ? upgradeEntryId : undefined,
  };
}

/** The same rate keeps its quote until it is booked. */
export function createQuote(
  world: World,
  memberId: string,
  { rateId, oldQuoteId }: Pick<StoredQuote, 'rateId' | 'oldQuoteId'>,
): HotelQuote {
  const { property, offer, stay, expiresAt } = readOffer(world, { rateId, oldQuoteId });
  const old = oldQuoteId === undefined ? undefined : requireChangeable(world, memberId, oldQuoteId);
  const all = quotes(world);
  // A quote's id becomes its booking's id, so a quote that was booked, even one replaced since,
  // can't be handed out again without two bookings sharing an id.
  const isBooked = (id: string) => hotelBookings(world).some((one) => one.id === id || one.formerIds.includes(id));
  // The old quote id must match as well: a change to a rate and a plain booking of it are
  // different quotes.
  let quote = all.find(
    (one) => one.memberId === memberId && one.rateId === rateId && one.oldQuoteId === oldQuoteId && !isBooked(one.id),
  );
  if (!quote) {
    quote = { id: `stay-${createReference()}`, memberId, rateId, oldQuoteId };
    all.push(quote);
  }
  const change = old && planChange(world, old, offer.rate);
  const refund = change && describeRefund(change.steps);
  // The last two entries appear only for a change, and the refund only when it isn't zero.
  return {
    quoteId: quote.id,
    hotel: toHotel(property),
    room: {
      name: offer.room.name,
      bedTypes: offer.room.beds,
      images: [{ url: roomPictureOf(property, offer.room.code) }],
    },
    rate: { id: rateId, expiresAt, ...offer.rate },
    stay: { ...stay, checkInDate: stay.checkInDate as CalendarDate, checkOutDate: stay.checkOutDate as CalendarDate },
    ...(old && { alreadyPaidUsd: asDollars(paidCentsOf(world, old) / 100) }),
    ...(refund?.totalRefundAmountUsd && { refund }),
  };
}

/**
 * Money is in dollars here, while everything after bookStay's conversion is in cents.
 */
export interface BookStayBody {
  quoteId: string;
  amountInUSD: number;
  points: number;
  zelkCashAmount: number;
  creditsUsed: { creditInstanceId?: string; amount: number }[];
  cardId?: string;
  guests: HotelGuest[];
  hasRoomUpgrade?: boolean;
  tripId?: string;
}

function checkGuests(guests: HotelGuest[], { numRooms }: Stay) {
  // One guest per room, each with a first and last name that isn't just spaces. Only the first
  // guest needs an email address and a phone number.
  const isNamed = guests.every(({ firstName, lastName }) => firstName.trim() && lastName.trim());
  if (!isNamed || guests.length !== numRooms || !guests[0]?.email || !guests[0].phoneNumber) {
    throw refuse({ status: 422, code: 'INVALID_BOOK_HOTEL_REQUEST' });
  }
}

/**
 * The member's upgrade that is still in use: not refunded, with a check-out today or later by the
 * UTC date. ISO dates sort as text, so comparing the strings is enough.
 */
export const findUpgrade = (world: World, memberId: string) =>
  bookingsOf(world, memberId).find(
    ({ upgradeEntryId, refund: refunded, stay }) =>
      upgradeEntryId && !refunded && stay.checkOutDate >= world.now().toISOString().slice(0, 10),
  );

/** Asked before the stay is charged, which may take Zelk Cash too. */
function checkUpgrade(world: World, memberId: string, rate: Offer['rate'], { zelkCashCents }: StayPayment) {
  // One upgrade at a time. This also refuses a second one during a change, where the old booking's
  // upgrade is still found; a kept one moves along without being asked for.
  if (!rate.dvraBenefits || findUpgrade(world, memberId)) {
    throw decline('UPGRADE_NOT_AVAILABLE', 'A room upgrade isn’t available for this stay.');
  }
  // The balance has to cover both uses: with $30 of Zelk Cash going toward the stay, the member
  // needs $80.
  if (balancesOf(world, memberId).zelkCashCents < zelkCashCents + UPGRADE_CENTS) {
    throw decline('INSUFFICIENT_ZELK_CASH_BALANCE', 'You don’t have enough Zelk Cash for the room upgrade.');
  }
}

function payForUpgrade(world: World, memberId: string, { id: merchantId, name }: Property) {
  // Uses the property's id as merchant, so the upgrade and the stay count as spending at the same
  // hotel. The entry's id is kept on the booking for a later refund.
  return charge(world, memberId, {
    description: `Room upgrade: ${name}`,
    merchantId,
    category: 'TRAVEL',
    totalCents: UPGRADE_CENTS,
    tenders: { zelkCashCents: UPGRADE_CENTS },
  }).id;
}

export function releaseRooms(world: World, id: string) {
  // Reservations carry the id of their booking, which makes this the way to free its rooms. An id
  // without a reservation changes nothing.
  const state = hotels(world);
  state.reservations = state.reservations.filter((reservation) => reservation.id !== id);
}

/** The property charges the card later, so nothing else can pay now. */
function checkGuarantee(world: World, memberId: string, payment: StayPayment) {
  const { cardId, dueCents, points, zelkCashCents } = payment;
  const card = findCard(world, memberId, cardId);
  if (!card) throw refuse({ status: 422, code: 'BOOK_HOTEL_PAYMENT_ERROR' });
  // Zero cents: nothing is charged now, but a card that can't be used, such as a frozen one, must
  // not guarantee the stay.
  checkCard(world, memberId, { id: card.id, cents: 0 });
  if (dueCents + points + zelkCashCents > 0) throw refuse({ status: 422, code: 'INVALID_BOOK_HOTEL_REQUEST' });
  // Credits are the one exception, since they are paid out to the card's statement and not to the
  // hotel.
  checkCredits(world, memberId, payment);
}

/** Books the quote, or changes the booking that it was made for. */
export function bookStay(world: World, memberId: string, key: string, body: BookStayBody): HotelBookingRecord {
  // Another member's quote gets the same answer as one that doesn't exist.
  const quote = quotes(world).find(({ id, memberId: owner }) => id === body.quoteId && owner === memberId);
  if (!quote) throw refuse({ status: 404, code: 'INVALID_CREATE_QUOTE_REQUEST' });
  const { property, offer, stay } = readOffer(world, quote);
  checkGuests(body.guests, stay);
  const old = quote.oldQuoteId === undefined ? undefined : requireChangeable(world, memberId, quote.oldQuoteId);
  const isPaidLater = isPostPaid(offer.rate);
  const change = old && planChange(world, old, offer.rate);
  const difference = change?.differenceCents ?? priceNow(offer.rate);
  // The total is what this booking still has to cover, 0 if the change makes the stay cheaper. The
  // other amounts are what the member agreed to pay.
  const payment: StayPayment = {
    totalCents: Math.max(0, difference),
    dueCents: toCents(body.amountInUSD),
    points: body.points,
    zelkCashCents: toCents(body.zelkCashAmount),
    credits: body.creditsUsed.map(({ creditInstanceId = '', amount }) => ({
      id: creditInstanceId,
      cents: toCents(amount),
    })),
    cardId: body.cardId === undefined ? undefined : Number(body.cardId),
    property,
  };
  if (payment.credits.length > 0 && !isLongEnough(stay))
    throw refuse({ status: 422, code: 'INVALID_BOOK_HOTEL_REQUEST' });
  // The checks come before the first charge, so a refusal here leaves the books and the old
  // booking as they were.
  if (isPaidLater) checkGuarantee(world, memberId, payment);
  if (body.hasRoomUpgrade) checkUpgrade(world, memberId, offer.rate, payment);
  // The new payment comes before the old one is refunded below. If the card declines, the error
  // ends the call while the member still has the old stay.
  const entryIds = difference > 0 ? payForStay(world, memberId, payment) : [];
  const upgradeEntryId = body.hasRoomUpgrade ? payForUpgrade(world, memberId, property) : undefined;
  const statementEntryIds = isPaidLater ? redeemForStatement(world, memberId, payment) : [];
  if (old && change) {
    carryOutRefund(world, memberId, change.steps);
    releaseRooms(world, old.id);
  }

  const { name: place, country } = property.city;
  const { checkInDate: startDate, checkOutDate: endDate, numGuestAdults: numAdults, childrenAges } = stay;
  // Carries the history of the stay forward. After changes from A to B to C, the formerIds of C
  // are A and B, and its keys and entry ids include those of all three, so old ids still find it
  // and a cancellation can refund every payment.
  const booking: HotelBooking = {
    id: quote.id,
    formerIds: old ? [...old.formerIds, old.id] : [],
    memberId,
    keys: [...(old?.keys ?? []), key],
    at: world.now().getTime(),
    hotelId: property.id,
    stay,
    room: offer.room,
    rate: offer.rate,
    guests: body.guests,
    bookingReference: createReference(),
    tripId: tripFor(world, memberId, {
      place,
      countryCode: country.code,
      startDate,
      endDate,
      tripId: old?.tripId ?? body.tripId,
      travelers: { numAdults, childrenAges },
    }),
    cardId: payment.cardId ?? old?.cardId,
    entryIds: [...(old?.entryIds ?? []), ...entryIds],
    statementEntryIds: [...(old?.statementEntryIds ?? []), ...statementEntryIds],
    upgradeEntryId: upgradeEntryId ?? change?.keptUpgradeEntryId,
  };
  const all = hotelBookings(world);
  // The new booking takes the place of the old one instead of standing beside it.
  if (old) all.splice(all.indexOf(old), 1);
  all.push(booking);
  const { checkInDate, checkOutDate, numRooms } = stay;
  const room = { roomCode: offer.room.code, numRooms };
  // Saved under the booking's id, by which releaseRooms finds it at the next change.
  hotels(world).reservations.push({
    id: booking.id,
    memberId,
    hotelId: property.id,
    checkInDate,
    checkOutDate,
    ...room,
  });
  return toRecord(world, booking);
}

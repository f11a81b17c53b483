/** Booked flights: what was bought, what it cost, and the record that members read. */

import { randomInt, randomUUID } from 'node:crypto';
import { toCents } from '@core/services/format/money';
import { TravelError } from '@travel/errors/codes';
import type { FlightChangeRefundTo } from '@travel/flights/change/enums';
import type { FlightCancellationQuote } from '@travel/flights/change/types';
import type { FlightOrder } from '@travel/flights/checkout/requests';
import type {
  FlightBookingRecord,
  FlightBookingResponse,
  FlightOffer,
  FlightPaymentDetails,
  FlightService,
} from '@travel/flights/types';
import type { BookingPassenger } from '@travel/travelers/types';
import { differenceInYears } from 'date-fns/differenceInYears';
import { refuse } from '../../../kit/answer.ts';
import { DAY_MS } from '../../../kit/clock.ts';
import { piece, World } from '../../../kit/world.ts';
import { availableCreditsOf } from '../../books/balances.ts';
import { cardPointsFor } from '../../books/earning.ts';
import { charge } from '../../books/transactions.ts';
import type { AccountAmount } from '../../books/types.ts';
import { centsOfPoints } from '../../loyalty/rates.ts';
import { ADA_ID } from '../../start/members.ts';
import { componentClientKeyOf } from '../../travel/client-key.ts';
import { tripFor } from '../../trips/trips.ts';
import { accountsOf } from '../../wallet/accounts.ts';
import { CASH_USE_CASES, eligibilityOf } from '../../zelk-cash/rules.ts';
import { creditsFor, spendCredits } from '../credits.ts';
import { type FlightSearch, searchFlights } from '../offers.ts';
import { describeOptions, findOfferToBook, priceServices } from './extras.ts';
import { completeProfiles } from './profiles.ts';

/**
 * The stored booking, which changeFlight and cancelFlight alter in place and toRecord turns into
 * the view. Its own money fields are in cents, while the offer and the payments carry dollars.
 */
export interface FlightBooking {
  id: string;
  memberId: string;
  /** The idempotency key of the request. */
  key: string;
  /**
   * Milliseconds since 1970 at booking. The pending status and the free cancellation day both
   * count from here, so a change must leave it as it is.
   */
  at: number;
  /** What is flown now; a change replaces its slices. */
  offer: FlightOffer;
  passengers: BookingPassenger[];
  services: FlightService[];
  bookingReference: string;
  tripId?: string;
  /** The purchases in the member's books, the first payment first. */
  entryIds: string[];
  /**
   * Credits with the airline that went toward the price. A cancellation looks them up by these ids
   * to give them back.
   */
  airlineCreditIds: string[];
  payments: FlightPaymentDetails[];
  changes: { timestamp: string; refundTo: FlightChangeRefundTo | null }[];
  /** What changes have given back as credits with the airline. */
  creditedCents?: number;
  /** What changes have given back to the card. */
  returnedCents?: number;
  isImported?: boolean;
  isCanceled?: boolean;
  /** What its cancellation gave back. */
  refund?: FlightCancellationQuote;
  isRemoved?: boolean;
}

const ADULT_AGE = 18;

/**
 * Ages count full years at departure, not today. Someone born on 2010-06-10 who flies on
 * 2028-06-01 is 17 and goes into childrenAges. Without a birth date a passenger counts as an
 * adult.
 */
function partyOf(passengers: BookingPassenger[], departure: string) {
  const ages = passengers.map(({ bornOn }) => (bornOn ? differenceInYears(departure, bornOn) : ADULT_AGE));
  return {
    numAdults: ages.filter((age) => age >= ADULT_AGE).length,
    childrenAges: ages.filter((age) => age < ADULT_AGE),
  };
}

/** The trip that a flight belongs to. A one-way flight may be the way home from one. */
export function tripOf(
  world: World,
  memberId: string,
  { slices }: Pick<FlightOffer, 'slices'>,
  tripId?: string,
  passengers: BookingPassenger[] = [],
): string {
  // The destination of the first slice names the place, while the end date comes from the last
  // arrival of the last slice. For a round trip that is the day of getting home; for a one-way
  // flight it is the landing, and the origin goes along too.
  const [{ origin, destination, segments }] = slices;
  return tripFor(world, memberId, {
    place: destination.cityName ?? destination.name,
    countryCode: destination.iataCountryCode,
    startDate: segments[0]?.departingAt.slice(0, 10) ?? '',
    endDate: slices.at(-1)?.segments.at(-1)?.arrivingAt?.slice(0, 10) ?? '',
    ...(slices.length === 1 && { from: origin.cityName ?? origin.name }),
    tripId,
    ...(passengers.length > 0 && { travelers: partyOf(passengers, segments[0]?.departingAt ?? '') }),
  });
}

interface DemoFlight {
  id: string;
  route: [origin: string, destination: string];
  /** Days from today: the departure, and the return of a round trip. */
  days: [number, number?];
  isCanceled?: boolean;
}

const DEMO_FLIGHTS: DemoFlight[] = [
  { id: 'imported-flight', route: ['JFK', 'LAX'], days: [54] },
  { id: 'flight-home-from-los-angeles', route: ['LAX', 'JFK'], days: [57] },
  { id: 'flight-paris', route: ['JFK', 'CDG'], days: [168, 176] },
  { id: 'flight-chicago', route: ['JFK', 'ORD'], days: [-75, -73] },
  { id: 'flight-miami', route: ['JFK', 'MIA'], days: [24, 27], isCanceled: true },
];

/** When hotels let guests in. */
const CHECK_IN_TIME = '15:00';

/**
 * A flight that lands before the trip's hotel opens its rooms. The search sells none that has left, so a past one is
 * found two months before it.
 */
function findDemoOffer(world: World, search: FlightSearch, memberId: string) {
  // A second world whose clock stands 60 days before departure, used for this search alone. A
  // flight from 75 days ago is searched as if today were 135 days ago.
  const before = new World(() => new Date(Date.parse(search.departureDate) - 60 * DAY_MS));
  const isPast = Date.parse(search.departureDate) < world.now().getTime();
  const { offers } = searchFlights(isPast ? before : world, search, memberId);
  // Takes HH:MM out of the ISO timestamp, so that plain text comparison orders the times: 09:40
  // comes before 15:00. The date plays no part.
  const landsAt = ({ slices: [{ segments }] }: FlightOffer) => segments.at(-1)?.arrivingAt?.slice(11, 16) ?? '';
  return offers.find((offer) => landsAt(offer) < CHECK_IN_TIME) ?? offers[0];
}

/** Flights that were booked elsewhere and read from emails. */
function importDemoFlights(world: World, memberId: string): FlightBooking[] {
  const at = world.now().getTime();
  const dayIn = (days: number) => new Date(at + days * DAY_MS).toISOString().slice(0, 10);
  return DEMO_FLIGHTS.flatMap(({ id, route: [origin, destination], days: [out, back], isCanceled }) => {
    const search = {
      origin,
      destination,
      departureDate: dayIn(out),
      ...(back !== undefined && { returnDate: dayIn(back) }),
      adults: 2,
      children: 0,
      infants: 0,
    };
    const offer = findDemoOffer(world, search, `import ${id}`);
    if (!offer) return [];
    return {
      id,
      memberId,
      key: '',
      at,
      offer,
      passengers: [],
      services: [],
      bookingReference: '',
      tripId: tripOf(world, memberId, offer),
      entryIds: [],
      airlineCreditIds: [],
      payments: [],
      changes: [],
      isImported: true,
      isCanceled,
    };
  });
}

/**
 * The list that bookFlight pushes to and bookingsOf filters. It starts with the imported flights
 * of one member, so others begin with none.
 */
export const flightBookings = piece('flight-bookings', (world) => importDemoFlights(world, ADA_ID));

/** An airline takes a moment to issue the tickets. */
const CONFIRMATION_MS = 4000;

const createReference = () =>
  Array.from({ length: 6 }, () => 'ABCDEFGHJKLMNPQRSTUVWXYZ23456789'[randomInt(32)]).join('');
export const toText = (cents: number) => (cents / 100).toFixed(2);

/**
 * Works the status out on each read, so nothing has to confirm a booking later. Cancellation is
 * tested first because an imported flight can be canceled too, as the Miami one is.
 */
function statusOf(world: World, { isCanceled, isImported, at }: FlightBooking) {
  if (isCanceled) return 'CANCELLED';
  if (isImported) return 'IMPORTED';
  return world.now().getTime() < at + CONFIRMATION_MS ? 'PENDING' : 'CONFIRMED';
}

export function toRecord(world: World, booking: FlightBooking): FlightBookingRecord & { tripId?: string } {
  const { id, offer, passengers, services, payments, changes, tripId, returnedCents = 0 } = booking;
  const status = statusOf(world, booking);
  const [paymentDetails, ...additionalPaymentDetails] = payments;
  // Amounts arrive as text, numbers or nothing, hence Number and the fallback to 0. Cash is then
  // reduced by what changes gave back to the card: payments of 300.00 and 45.00 with returnedCents
  // at 2000 make 325.00. Credits with the airline return no cash and aren't subtracted.
  const sum = (read: (payment: FlightPaymentDetails) => unknown) =>
    payments.reduce((total, payment) => total + Number(read(payment) ?? 0), 0);
  return {
    id,
    componentClientKey: componentClientKeyOf(booking),
    status,
    bookingReference: status === 'PENDING' ? null : booking.bookingReference,
    owner: offer.owner,
    slices: offer.slices,
    conditions: offer.conditions,
    passengers,
    services,
    passengerOptions: describeOptions(offer, services),
    paymentDetails: paymentDetails ?? null,
    additionalPaymentDetails,
    paymentStatus: payments.length > 0 ? { paidAt: new Date(booking.at).toISOString() } : null,
    changeHistory: changes,
    aggregatePaymentDetails: {
      totalCashCharged: (sum(({ cashCharged }) => cashCharged) - returnedCents / 100).toFixed(2),
      totalCashChargedCurrency: 'USD',
      totalPointsUsed: sum(({ pointsUsed }) => pointsUsed),
      totalPointsValueInUsd: sum(({ pointsValueInUsd }) => pointsValueInUsd).toFixed(2),
    },
    ...(tripId && { tripId }),
  };
}

export const bookingsOf = (world: World, memberId: string) =>
  flightBookings(world).filter((booking) => booking.memberId === memberId && !booking.isRemoved);

/**
 * An unknown id, another member's booking and a removed one end in the same 404, because the
 * lookup runs on bookingsOf.
 */
export function requireBooking(world: World, memberId: string, bookingId: string): FlightBooking {
  const booking = bookingsOf(world, memberId).find(({ id }) => id === bookingId);
  if (!booking) throw refuse({ status: 404, code: 'BOOKING_NOT_FOUND', message: 'We couldn’t find this booking.' });
  return booking;
}

const invalid = (code: string, message?: string) => refuse({ status: 422, code, message });

/**
 * totalCents is the price before points, credits and Zelk Cash come off it. points is a count, not
 * an amount in cents.
 */
export interface FlightPayment {
  totalCents: number;
  /** The cash that the app says is due. */
  dueCents: number;
  points: number;
  zelkCashCents: number;
  credits?: AccountAmount<string>[];
  cardId: string | null | undefined;
  description: string;
}

/**
 * Charges what is left of a price after points and credits, if that is what the member agreed to. An entry holds one
 * credit, so each further one gets an entry of its own.
 */
export function pay(world: World, memberId: string, payment: FlightPayment) {
  // The checks below come before the first charge, so a payment they refuse leaves no entry
  // behind.
  const { totalCents, dueCents, points, zelkCashCents, credits = [], cardId, description } = payment;
  const useCase = CASH_USE_CASES.FLIGHT;
  const held = availableCreditsOf(world, memberId, 'FLIGHT');
  const isHeld = ({ id, cents }: AccountAmount<string>) =>
    held.some((credit) => credit.id === id && cents <= credit.valueCents);
  // Duplicates need their own test: a credit worth 80.00 listed twice at 50.00 would pass isHeld
  // both times and yield 100.00.
  if (!credits.every(isHeld) || new Set(credits.map(({ id }) => id)).size < credits.length) {
    throw invalid(TravelError.INVALID_AMOUNT);
  }
  const creditCents = credits.reduce((sum, { cents }) => sum + cents, 0);
  const afterCredits = totalCents - zelkCashCents - creditCents;
  // Points cover at most what is left. Of a total of 50000 with 5000 in Zelk Cash and 10000 in
  // credits, 35000 remain; points worth 20000 leave 15000, and dueCents must be exactly that.
  const pointsCents = Math.min(centsOfPoints(points, 'TRAVEL_PORTAL'), afterCredits);
  // A negative afterCredits means that credits and Zelk Cash together exceed the price.
  if (afterCredits < 0 || afterCredits - pointsCents !== dueCents) throw invalid(TravelError.INVALID_AMOUNT);
  const card = accountsOf(world, memberId).wallet.creditCards.find(({ id }) => String(id) === cardId);
  if (dueCents > 0 && !card) throw invalid(TravelError.CARD_DECLINED);
  if (zelkCashCents > 0) {
    const question = { useCase, amountCents: zelkCashCents, creditCardId: card?.id };
    const { eligibleToUseAmountCents = 0 } = eligibilityOf(world, memberId, question);
    if (zelkCashCents > eligibleToUseAmountCents) throw invalid(TravelError.INVALID_AMOUNT);
  }
  const [credit, ...others] = credits;
  // Further credits come off this entry's total because each is charged below: 50000 with credits
  // of 10000 and 4000 makes a main entry of 46000 and another of 4000. Points are earned on
  // dueCents alone, including one for each full dollar, so 15099 adds 150 to the card's own
  // points.
  const main = charge(world, memberId, {
    description,
    category: 'TRAVEL',
    totalCents: totalCents - others.reduce((sum, { cents }) => sum + cents, 0),
    tenders: { points, zelkCashCents, credit, ...(card && dueCents > 0 && { card: { id: card.id, cents: dueCents } }) },
    earn: { points: card ? cardPointsFor(card, 'TRAVEL', dueCents) + Math.floor(dueCents / 100) : 0 },
    useCase: zelkCashCents > 0 ? useCase : undefined,
  });
  const rest = others.map((other) =>
    charge(world, memberId, { description, category: 'TRAVEL', totalCents: other.cents, tenders: { credit: other } }),
  );
  const details: FlightPaymentDetails = {
    totalAmount: toText(totalCents),
    totalCurrency: 'USD',
    cashCharged: toText(dueCents),
    cashChargedCurrency: 'USD',
    pointsUsed: points,
    pointsValueInUsd: toText(pointsCents),
    zelkCashUsed: toText(zelkCashCents),
    specificCreditUsed: toText(creditCents),
    ...(dueCents > 0 && {
      cardNumberLastFour: card?.cardNumberLastFour,
      cardBrand: card?.brand,
      isZelkCard: card?.isZelkCard === true,
    }),
  };
  // The main entry goes first because paidByCard and returnDifference look for the card payment in
  // entryIds[0].
  return { entryIds: [main, ...rest].map(({ id }) => id), details };
}

function checkPassengers(offer: FlightOffer, passengers: BookingPassenger[]) {
  // The start of the last slice, so age and passport must hold for the return flight as well.
  const departure = offer.slices.at(-1)?.segments[0]?.departingAt.slice(0, 10) ?? '';
  const isExpected = passengers.length === offer.passengers.length;
  const isComplete = offer.passengers.every(({ id, type }) => {
    const passenger = passengers.find((candidate) => candidate.id === id);
    if (!passenger?.givenName || !passenger.familyName || !passenger.bornOn || !passenger.gender) return false;
    // Adding 2 to the year keeps ISO text that sorts by date: 2023-05-10 becomes 2025-05-10. A
    // birthday on 29 February may yield a day that doesn't exist, yet it still sorts between 28
    // February and 1 March.
    const secondBirthday = `${Number(passenger.bornOn.slice(0, 4)) + 2}${passenger.bornOn.slice(4)}`;
    // Type and age must agree both ways: an infant without a seat is under two on that departure,
    // and a passenger under two must have that type. Turning two on the day itself is already too
    // old.
    if ((type === 'infant_without_seat') !== secondBirthday > departure) return false;
    const passport = passenger.identityDocuments?.find((document) => document.type === 'passport');
    // A missing passport or expiry date compares as empty text and fails. A passport that expires
    // on the day of departure fails too.
    return !offer.passengerIdentityDocumentsRequired || (passport?.expiresOn ?? '') > departure;
  });
  if (!isExpected || !isComplete) throw invalid(TravelError.INVALID_PASSENGER);
}

export type BookingBody = FlightOrder;

/**
 * The order matters: passengers, services and airline credits are checked before pay charges
 * anything, and the credits are spent and the booking stored once pay has succeeded.
 */
export function bookFlight(world: World, memberId: string, key: string, body: BookingBody): FlightBookingResponse {
  const offer = findOfferToBook(world, body.offerId);
  checkPassengers(offer, body.passengers);
  const servicesCents = priceServices(offer, body.services);
  const { airlineCreditIds = [] } = body;
  const credits = creditsFor(world, memberId, offer.owner.iataCode).filter(({ creditId }) =>
    airlineCreditIds.includes(creditId),
  );
  // The filter returns each credit once, so the lengths differ for an id that creditsFor doesn't
  // list and for one sent twice.
  if (credits.length !== airlineCreditIds.length) throw invalid(TravelError.INVALID_AIRLINE_CREDIT);
  const creditCents = credits.reduce((sum, { amount }) => sum + toCents(amount), 0);
  const fareCents = toCents(offer.totalAmount);
  const [first] = offer.slices;
  // Airline credits lower the price before payment and are no tender in the books. With 34000 for
  // fare and services and 40000 in credits the total is 0, not -6000, and the app must send 0 as
  // due.
  const { entryIds, details } = pay(world, memberId, {
    totalCents: Math.max(0, fareCents + servicesCents - creditCents),
    dueCents: toCents(body.amountInUSD),
    points: body.points,
    zelkCashCents: toCents(body.zelkCashAmount ?? 0),
    credits: body.creditsUsed?.map(({ creditInstanceId = '', amount }) => ({
      id: creditInstanceId,
      cents: toCents(amount),
    })),
    cardId: body.cardId,
    description: `${offer.owner.name} to ${first.destination.cityName}`,
  });

  // The payment spreads details first so that the full price can replace the totalAmount from pay.
  // With a price of 34000 and an airline credit of 10000, pay saw 24000, while the record shows
  // 340.00 with 100.00 as airlineCreditUsed.
  const booking: FlightBooking = {
    id: randomUUID(),
    memberId,
    key,
    at: world.now().getTime(),
    offer,
    passengers: body.passengers,
    services: body.services,
    bookingReference: createReference(),
    tripId: tripOf(world, memberId, offer, body.tripId, body.passengers),
    entryIds,
    airlineCreditIds: spendCredits(world, memberId, credits, fareCents + servicesCents),
    payments: [
      {
        ...details,
        baseAmount: offer.baseAmount,
        baseCurrency: 'USD',
        taxAmount: offer.taxAmount,
        taxCurrency: 'USD',
        totalAmount: toText(fareCents + servicesCents),
        airlineCreditUsed: toText(Math.min(creditCents, fareCents + servicesCents)),
      },
    ],
    changes: [],
  };
  flightBookings(world).push(booking);
  completeProfiles(world, memberId, body.passengers);
  return toResponse(booking);
}

export const toResponse = ({ id, bookingReference, offer }: FlightBooking): FlightBookingResponse => ({
  id,
  status: 'IN_PROGRESS',
  bookingReference,
  slices: offer.slices,
});

/*
 * Turns a journey into the fares sold on it, and a fare into its bags, conditions and price. The
 * length of the trip and whether it crosses a border decide which fares exist. The base fare is
 * then a product of factors, and the taxes are worked out from that base fare. Nothing is stored
 * here: a caller gets an earlier price again by passing the same journey, fare and instant.
 */
import type { CabinClass } from '@travel/flights/enums';
import type { Baggage, FareCondition, FlightConditions } from '@travel/flights/types';
import { DAY_MS } from '../../kit/clock.ts';
import { noise } from '../town/random.ts';
import type { Journey } from './schedule.ts';

export interface Fare {
  brand: string;
  /** The rank of the fare among all airlines' fares. 1 is a basic fare. */
  shelf: number;
  cabin: CabinClass;
  priceFactor: number;
  refund: FareCondition;
  change: FareCondition;
  carryOn: number;
  checked: number;
  hasSeatSelection: boolean;
}

const no: FareCondition = { allowed: false, penaltyAmount: null, penaltyCurrency: null };
const free: FareCondition = { allowed: true, penaltyAmount: '0.00', penaltyCurrency: 'USD' };
const forFee = (penaltyAmount: string): FareCondition => ({ allowed: true, penaltyAmount, penaltyCurrency: 'USD' });

const BASIC: Fare = {
  brand: 'Basic Economy',
  shelf: 1,
  cabin: 'economy',
  priceFactor: 0.8,
  refund: no,
  change: no,
  carryOn: 1,
  checked: 0,
  hasSeatSelection: false,
};
/**
 * Each fare spreads an earlier one, so a change to BASIC, such as its carry-on count, reaches the
 * fares built on it as well.
 */
const STANDARD: Fare = { ...BASIC, brand: 'Economy', shelf: 2, priceFactor: 1, change: free, hasSeatSelection: true };
const FLEX: Fare = { ...STANDARD, brand: 'Economy Flex', shelf: 3, priceFactor: 1.32, refund: free, checked: 1 };
const PREMIUM: Fare = {
  ...STANDARD,
  brand: 'Premium Economy',
  shelf: 4,
  cabin: 'premium_economy',
  priceFactor: 1.65,
  refund: forFee('150.00'),
  checked: 2,
};
/**
 * Shares shelf 5 with BUSINESS. The two don't meet on one journey, because faresFor picks one of
 * them.
 */
const DOMESTIC_FIRST: Fare = { ...PREMIUM, brand: 'First', shelf: 5, cabin: 'first', priceFactor: 2.5 };
const BUSINESS: Fare = { ...PREMIUM, brand: 'Business', shelf: 5, cabin: 'business', priceFactor: 4.1, refund: free };

const LONG_HAUL_KM = 5000;
const FROM_PREMIUM_KM = 1800;

/**
 * Adds up the legs flown, so a connection is priced by its detour and not by the direct distance.
 */
export const lengthOf = ({ flights }: Journey) => flights.reduce((sum, { km }) => sum + km, 0);

/**
 * Compares the two ends of the trip; a hub in another country doesn't make a domestic trip
 * foreign.
 */
export const isAbroad = ({ flights }: Journey) => flights[0].from.country !== flights.at(-1)?.to.country;

export function faresFor(journey: Journey): Fare[] {
  const km = lengthOf(journey);
  const checked = isAbroad(journey) && km > LONG_HAUL_KM ? 1 : 0;
  // The copy changes the bag count for this journey and leaves the shared STANDARD as it is.
  const economy = [BASIC, { ...STANDARD, checked }, FLEX];
  const front = km > LONG_HAUL_KM && isAbroad(journey) ? BUSINESS : DOMESTIC_FIRST;
  // Cheapest first, and describeFlight relies on Basic being at the front. A domestic trip of 1500
  // km gets Basic, Economy, Flex and First; one of 3000 km gets Premium Economy too.
  return km > FROM_PREMIUM_KM ? [...economy, PREMIUM, front] : [...economy, front];
}

export const bagsOf = ({ carryOn, checked }: Fare): Baggage[] => [
  { type: 'carry_on', quantity: carryOn },
  { type: 'checked', quantity: checked },
];

export const conditionsOf = ({ refund, change }: Fare): FlightConditions => ({
  refundBeforeDeparture: refund,
  changeBeforeDeparture: change,
});

/**
 * Takes fractions of a day: 6.9 days gives 1.6, and exactly 7 gives 1.3.
 */
function lateBookingFactor(days: number): number {
  if (days < 7) return 1.6;
  if (days < 14) return 1.3;
  return days < 21 ? 1.12 : 1;
}

/** Friday and Sunday cost more. */
const WEEKDAY_FACTORS = [1.14, 1, 0.94, 0.92, 1, 1.12, 1.02];
const CONNECTION_FACTOR = 0.84;

/** One adult's fare in cents, before taxes, as it was at an instant. */
export function baseFareOf(journey: Journey, fare: Fare, at: number): number {
  const [first] = journey.flights;
  const km = lengthOf(journey);
  const distance = isAbroad(journey) ? 95 + km * 0.052 : 48 + km * 0.042;
  // The key holds the first flight alone, so every fare of a journey gets the same demand.
  const demand = 0.85 + 0.38 * noise('demand', first.carrier.code, first.number, first.departs);
  // Airlines change their fares once a day.
  const mood = 0.97 + 0.06 * noise('mood', journey.carrier.code, Math.floor(at / DAY_MS));
  // For 4000 domestic km the distance part is 48 + 168 = 216 dollars; booked 10 days ahead, the
  // late factor makes it 280.80. The weekday is taken in UTC, so a late evening departure in
  // America can count as the next day.
  const dollars =
    distance *
    demand *
    mood *
    journey.carrier.priceLevel *
    (journey.flights.length > 1 ? CONNECTION_FACTOR : 1) *
    lateBookingFactor((first.departs - at) / DAY_MS) *
    (WEEKDAY_FACTORS[new Date(first.departs).getUTCDay()] ?? 1) *
    fare.priceFactor;
  // Rounds to whole dollars before going to cents: 280.80 becomes 28100.
  return Math.round(dollars) * 100;
}

/** One passenger's taxes in cents. */
export const taxesOf = (journey: Journey, baseFare: number): number =>
  isAbroad(journey)
    ? 62_40 + Math.round(baseFare * 0.06)
    : 14_10 * journey.flights.length + Math.round(baseFare * 0.075);

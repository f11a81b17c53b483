/** What cars there are for a trip, and what each costs. */
import { randomUUID } from 'node:crypto';
import type { Point } from '@core/features/location/distance';
import type {
  BlacklaneFareEstimate,
  BlacklaneVehicleTypeEnum,
  LyftFareEstimate,
  LyftRideTypeEnum,
} from '@core/features/rides/types';
import type { Cents } from '@core/services/format/money';
import { MINUTE_MS } from '../../kit/clock.ts';
import { piece, type World } from '../../kit/world.ts';
import { cityAt } from '../town/cities.ts';
import { distanceKm } from '../town/geo.ts';
import { noise } from '../town/random.ts';
import { activeRides } from './bookings.ts';

export type Provider = 'lyft' | 'blacklane';

/** A price that the partner stands by for a while. */
export interface Quote {
  /**
   * Together with the ride type, trip and expiry, this is what requireQuote compares with an
   * order.
   */
  provider: Provider;
  rideType: string;
  priceCents: number;
  from: Point;
  to: Point;
  tripSeconds: number;
  /**
   * Absent for a ride right away; an order must then leave it out too.
   */
  pickupTimeMs?: number;
  expiresAt: number;
}

export interface Trip {
  from: Point;
  to: Point;
  pickupTimeMs?: number;
}

/**
 * A fare is baseCents plus kilometerCents for each street kilometer, scaled by demand and raised
 * to leastCents if it falls below.
 */
interface Fleet {
  baseCents: number;
  kilometerCents: number;
  leastCents: number;
  /** Cars around any one place. */
  cars: number;
  etaSeconds: number;
}

const QUOTE_MS = 5 * MINUTE_MS;
/** Streets are longer than the straight line. */
export const DETOUR = 1.3;
/**
 * Equals 24 kilometers an hour.
 */
const SECONDS_PER_KM = 150;
/** No partner drives farther. */
const FARTHEST_KM = 120;
/**
 * The radius around a pickup within which booked cars reduce the number left.
 */
const AREA_KM = 3;
const DEMAND_MS = 10 * MINUTE_MS;

const LYFT_FLEETS: Partial<Record<LyftRideTypeEnum, Fleet>> = {
  lyft_wait_and_save: { baseCents: 300, kilometerCents: 125, leastCents: 7_50, cars: 8, etaSeconds: 720 },
  lyft: { baseCents: 360, kilometerCents: 155, leastCents: 9_00, cars: 8, etaSeconds: 240 },
  lyft_priority_pickup: { baseCents: 560, kilometerCents: 170, leastCents: 11_50, cars: 4, etaSeconds: 120 },
  lyft_plus: { baseCents: 640, kilometerCents: 240, leastCents: 14_00, cars: 3, etaSeconds: 360 },
  lyft_premier: { baseCents: 900, kilometerCents: 310, leastCents: 19_00, cars: 2, etaSeconds: 420 },
  lyft_luxsuv: { baseCents: 1500, kilometerCents: 460, leastCents: 32_00, cars: 1, etaSeconds: 600 },
};

/**
 * These fleets have no pickup estimate, but tell how many people and bags fit in.
 */
export type ChauffeurFleet = Omit<Fleet, 'etaSeconds'> & { passengers: number; luggage: number };
export const BLACKLANE_FLEETS: Partial<Record<BlacklaneVehicleTypeEnum, ChauffeurFleet>> = {
  business_class: {
    baseCents: 3900,
    kilometerCents: 320,
    leastCents: 72_00,
    cars: 3,
    passengers: 3,
    luggage: 2,
  },
  electric_class: {
    baseCents: 4400,
    kilometerCents: 340,
    leastCents: 79_00,
    cars: 2,
    passengers: 3,
    luggage: 2,
  },
  business_van: {
    baseCents: 5200,
    kilometerCents: 390,
    leastCents: 94_00,
    cars: 2,
    passengers: 5,
    luggage: 5,
  },
  first_class: { baseCents: 7800, kilometerCents: 560, leastCents: 138_00, cars: 1, passengers: 3, luggage: 2 },
};

/**
 * Keyed by cost token. Entries past their expiry are removed when new fares are asked for, not by
 * a timer.
 */
const quotes = piece('rides.quotes', () => new Map<string, Quote>());

/**
 * May return an expired quote, so the caller has to check expiresAt.
 */
export const findQuote = (world: World, token: string) => quotes(world).get(token);

/** Cars only drive within the country, from where there are any. */
function isServed({ from, to }: Trip) {
  // Only the start is looked up by country; the end is bound by the distance in a straight line.
  return cityAt(from)?.countryCode === 'US' && distanceKm(from, to) <= FARTHEST_KM;
}

/** Whoever has booked a car around here has one car less around. */
function carsLeft(world: World, { from }: Trip, rideType: string, cars: number) {
  // Measured from where the other ride was quoted to start, not from where its car is by now.
  // Waiting and ended rides take no car.
  const taken = activeRides(world).filter(
    (ride) => ride.quote.rideType === rideType && distanceKm(ride.quote.from, from) <= AREA_KM,
  );
  return cars - taken.length;
}

/**
 * For the lyft type at a demand of 1, 10 km in a straight line become 13 km and cost 360 + 13 ×
 * 155 = 2375 cents. A trip of 2 km comes to 763 and is raised to 900.
 */
function priceOf(world: World, { from, to }: Trip, rideType: string, fleet: Omit<Fleet, 'etaSeconds'>) {
  const km = distanceKm(from, to) * DETOUR;
  // Time enters as the number of a ten-minute slot, so moments within one slot give the noise the
  // same input.
  const demand = 1 + 0.12 * noise('demand', rideType, Math.floor(world.now().getTime() / DEMAND_MS));
  return Math.max(fleet.leastCents, Math.round((fleet.baseCents + km * fleet.kilometerCents) * demand));
}

function quoteCars(world: World, provider: Provider, trip: Trip, fleets: Record<string, Omit<Fleet, 'etaSeconds'>>) {
  const now = world.now().getTime();
  // Sweeps before the isServed check, so a trip nobody drives clears old quotes as well. A Map
  // allows deleting entries while it is looped over.
  for (const [token, { expiresAt }] of quotes(world)) if (expiresAt < now) quotes(world).delete(token);
  if (!isServed(trip)) return [];
  return Object.entries(fleets)
    .filter(([rideType, { cars }]) => carsLeft(world, trip, rideType, cars) > 0)
    .map(([rideType, fleet]) => {
      const costToken = randomUUID();
      // Two minutes are added to the driving time: 10 km in a straight line give 120 + 13 × 150 =
      // 2070 seconds.
      const tripSeconds = Math.round(120 + distanceKm(trip.from, trip.to) * DETOUR * SECONDS_PER_KM);
      // Spreading the trip stores its ends and pickup time with the price, which lets a later
      // order be compared with it. The caller gets only the token, type, duration and price.
      const quote = { provider, rideType, priceCents: priceOf(world, trip, rideType, fleet), tripSeconds, ...trip };
      quotes(world).set(costToken, { ...quote, expiresAt: now + QUOTE_MS });
      return { costToken, rideType, tripSeconds, priceCents: quote.priceCents as Cents };
    });
}

export function estimateLyft(world: World, trip: Trip): LyftFareEstimate[] {
  return quoteCars(world, 'lyft', trip, LYFT_FLEETS).map((estimate) => {
    const rideType = estimate.rideType as LyftRideTypeEnum;
    // A planned ride has no wait to estimate, so the field is undefined for it.
    const pickupEtaSeconds = trip.pickupTimeMs === undefined ? LYFT_FLEETS[rideType]?.etaSeconds : undefined;
    return { ...estimate, rideType, pickupEtaSeconds };
  });
}

export function estimateBlacklane(world: World, trip: Trip): BlacklaneFareEstimate[] {
  // The duration is dropped from the answer only; the stored quote keeps it.
  return quoteCars(world, 'blacklane', trip, BLACKLANE_FLEETS).map(({ tripSeconds: _, ...estimate }) => {
    const rideType = estimate.rideType as BlacklaneVehicleTypeEnum;
    const { passengers = 3, luggage = 2 } = BLACKLANE_FLEETS[rideType] ?? {};
    return { ...estimate, rideType, passengers, luggage, common: { serviceType: 'transfer' } };
  });
}

/** Whether a car is still there when the booking arrives. */
export function isCarLeft(world: World, quote: Quote) {
  // A merged table works because no ride type occurs in both fleets. A type found in neither has 0
  // cars and is never left.
  const fleets: Record<string, { cars: number } | undefined> = { ...LYFT_FLEETS, ...BLACKLANE_FLEETS };
  return carsLeft(world, quote, quote.rideType, fleets[quote.rideType]?.cars ?? 0) > 0;
}

/** What a chauffeur costs, for each class of car. */

import type { Point } from '@core/features/location/distance';
import type { BlacklaneVehicleTypeEnum } from '@core/features/rides/types';
import type { Cents } from '@core/services/format/money';
import type { BlacklaneCheckoutData, BlacklaneVehicleOption } from '@travel/blacklane/types';
import { decline } from '../../kit/answer.ts';
import { piece, type World } from '../../kit/world.ts';
import { findAirport } from '../airports/directory.ts';
import { findPlace } from '../places/directory.ts';
import { BLACKLANE_FLEETS, type ChauffeurFleet, DETOUR } from '../rides/fares.ts';
import { type City, cityAt } from '../town/cities.ts';
import { distanceKm } from '../town/geo.ts';
import { noise } from '../town/random.ts';
import type { RideRequest, RideRequestEnd } from './schemas.ts';

export interface RideEnd extends Point {
  /** The airport's code, or none for any other place. */
  airportIata?: string;
  address: string;
  placeId?: string;
  city?: City;
}

const FARTHEST_KM = 250;
const SAME_PLACE_KM = 0.05;
const SECONDS_PER_KM = 100;
const HOUR = 3600;
const SHORTEST_HIRE_HOURS = 2;

/** What a test made of the prices, which cars it sold out, and whether the partner turns new rides down. */
export const market = piece('blacklane-market', () => ({
  percent: 100,
  soldOut: [] as string[],
  rejectsRides: false,
}));

/** An airport is known by its code or by its entry in the place search. */
export function findEnd(world: World, end: RideRequestEnd): RideEnd {
  const { placeId } = end;
  const code = 'airportIata' in end ? end.airportIata : /^airport-([A-Z]{3})$/.exec(placeId ?? '')?.[1];
  const airport = code ? findAirport(code) : undefined;
  if (airport) {
    const { latitude, longitude, name } = airport;
    return { latitude, longitude, address: name, airportIata: airport.code, placeId, city: cityAt(airport) };
  }
  if ('airportIata' in end) throw decline('AIRPORT_NOT_FOUND', 'We couldn’t find this airport.');
  const point = (placeId && findPlace(world, placeId)) || end;
  const { latitude, longitude } = point;
  return { latitude, longitude, address: end.address, placeId, city: cityAt(point) };
}

export const tripSecondsOf = (from: Point, to: Point) =>
  Math.round((600 + distanceKm(from, to) * DETOUR * SECONDS_PER_KM) / 60) * 60;

/** Stays the same from the search to the booking: it depends on the place and the car only. */
function priceOf(
  fleet: ChauffeurFleet,
  rideType: string,
  pickup: RideEnd,
  dropoff: RideEnd | undefined,
  hours: number,
) {
  const km = dropoff ? distanceKm(pickup, dropoff) * DETOUR : 0;
  const cents = dropoff ? fleet.baseCents + km * fleet.kilometerCents : hours * fleet.leastCents * 1.1;
  const local = 0.95 + 0.2 * noise('chauffeur', rideType, pickup.city?.name ?? '');
  return Math.max(fleet.leastCents, Math.round((cents * local) / 10) * 10);
}

const taxRateOf = ({ city }: RideEnd) => (city?.countryCode === 'US' ? 0.08875 : 0.2);

/** Prices a ride. The list of cars is empty where none can come. */
export function priceRide(world: World, request: RideRequest) {
  const pickup = findEnd(world, request.pickup);
  const dropoff = request.dropoff && findEnd(world, request.dropoff);
  const hours = (request.duration ?? 0) / HOUR;
  if (dropoff && distanceKm(pickup, dropoff) < SAME_PLACE_KM) {
    throw decline('SAME_PLACE', 'Your pickup and drop-off are the same place.');
  }
  if (!dropoff && hours < SHORTEST_HIRE_HOURS) {
    throw decline('HIRE_TOO_SHORT', `A chauffeur by the hour comes for at least ${SHORTEST_HIRE_HOURS} hours.`);
  }
  const { percent, soldOut } = market(world);
  const isServed = pickup.city !== undefined && (!dropoff || distanceKm(pickup, dropoff) <= FARTHEST_KM);
  const vehicleOptions = Object.entries(isServed ? BLACKLANE_FLEETS : {})
    .filter(([rideType]) => !soldOut.includes(rideType))
    .map(([rideType, fleet]): BlacklaneVehicleOption => {
      const priceCents = Math.round((priceOf(fleet, rideType, pickup, dropoff, hours) * percent) / 100);
      const { passengers, luggage } = fleet;
      const id = rideType as BlacklaneVehicleTypeEnum;
      return { id, priceCents: priceCents as Cents, currency: 'USD', passengers, luggage };
    });
  const rate = taxRateOf(pickup);
  const vatLookup: BlacklaneCheckoutData['vatLookup'] = Object.fromEntries(
    vehicleOptions.map(({ id, priceCents }) => [
      id,
      { vatAmountCents: Math.round((priceCents * rate) / (1 + rate)) as Cents },
    ]),
  );
  return { pickup, dropoff, vehicleOptions, vatLookup };
}

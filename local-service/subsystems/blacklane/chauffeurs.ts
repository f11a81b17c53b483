/** Who drives, in what, and where they are. */

import type { Point } from '@core/features/location/distance';
import type { BlacklaneVehicleTypeEnum } from '@core/features/rides/types';
import type { BlacklaneRideStatusRecord } from '@travel/blacklane/types';
import { DAY_MS } from '../../kit/clock.ts';
import type { World } from '../../kit/world.ts';
import { pictureUrl } from '../pictures/catalog.ts';
import { pointOnRoute } from '../rides/bookings.ts';
import { noise, pick } from '../town/random.ts';
import { type ChauffeurBooking, stageOf, statusOf, toLocation } from './bookings.ts';
import { tripSecondsOf } from './fares.ts';

/**
 * The third entry is not shown to the member: toRideStatus passes it with the first name to
 * pictureUrl to choose the portrait.
 */
const CHAUFFEURS = [
  ['Mr.', 'Emil', 'man'],
  ['Ms.', 'Noor', 'woman'],
  ['Mr.', 'Rafael', 'man'],
  ['Ms.', 'Helena', 'woman'],
  ['Mr.', 'Desmond', 'man'],
  ['Ms.', 'Yuki', 'woman'],
] as const;

/**
 * Ride types without an entry here get 'Mercedes E-Class' in toRideStatus.
 */
const MODELS: Partial<Record<BlacklaneVehicleTypeEnum, string>> = {
  electric_class: 'Mercedes EQE',
  business_van: 'Mercedes V-Class',
  first_class: 'Mercedes S-Class',
};

/** Degrees between the pickup and where the chauffeur sets out. */
const APPROACH = 0.045;

/**
 * The start is worked out from the booking id instead of being stored. It lies on a circle of
 * 0.045 degrees around the pickup, with the sine moving latitude and the cosine longitude.
 */
function startOfChauffeur({ id, pickup }: ChauffeurBooking): Point {
  const angle = noise('approach', id) * 2 * Math.PI;
  return {
    latitude: pickup.latitude + APPROACH * Math.sin(angle),
    longitude: pickup.longitude + APPROACH * Math.cos(angle),
  };
}

/** Degrees clockwise from north. */
const bearingOf = (from: Point, to: Point) =>
  Math.round((Math.atan2(to.longitude - from.longitude, to.latitude - from.latitude) * 180) / Math.PI + 360) % 360;

/**
 * Gives undefined when the ride's stage has no leg below, or when it was canceled or rejected.
 * While the car waits at the pickup both ends of the leg are equal, so the bearing comes out as 0:
 * atan2(0, 0) is 0, and (0 + 360) % 360 is 0.
 */
function positionOf(world: World, booking: ChauffeurBooking) {
  const { stage, progress } = stageOf(world, booking);
  const { pickup, dropoff } = booking;
  const legs: Partial<Record<string, [Point, Point]>> = {
    before: [startOfChauffeur(booking), pickup],
    pickup: [pickup, pickup],
    // By the hour, nobody knows where the member goes: the car stays around.
    during: [pickup, dropoff ?? startOfChauffeur(booking)],
  };
  const leg = legs[stage];
  if (!leg || booking.canceled || booking.isRejected) return undefined;
  const [from, to] = leg;
  return {
    ...pointOnRoute(from, to, progress),
    bearing: bearingOf(from, to),
    receivedAt: world.now().toISOString(),
  };
}

/** The live state of a ride. Its chauffeur is named the day before. */
export function toRideStatus(world: World, booking: ChauffeurBooking): BlacklaneRideStatusRecord {
  const { id, rideType, pickup, dropoff, request, pickupAt, canceled } = booking;
  // The comparison is strict, so at exactly one day before pickup nobody is named yet. After the
  // pickup the difference is negative, which keeps the chauffeur and vehicle in the answer for
  // rides under way or done.
  const isAssigned = !canceled && !booking.isRejected && pickupAt - world.now().getTime() < DAY_MS;
  const [title, firstName, kind] = pick(CHAUFFEURS, 'chauffeur', id);
  // Without a drop-off there is no route to measure, so the duration is the hired time from the
  // request.
  return {
    blacklaneRideStatus: statusOf(world, booking),
    estimatedDuration: dropoff ? tripSecondsOf(pickup, dropoff) : request.duration,
    pickupLocation: toLocation(pickup),
    ...(dropoff && { dropoffLocation: toLocation(dropoff) }),
    ...(isAssigned && {
      chauffeur: {
        title,
        firstName,
        phone: '+12125550190',
        imageUrl: pictureUrl('portrait', kind, firstName),
      },
      vehicle: {
        plate: `LX${Math.floor(1000 + noise('plate', id) * 8999)}`,
        model: MODELS[rideType] ?? 'Mercedes E-Class',
        color: 'Black',
      },
    }),
    driverLocation: positionOf(world, booking),
  };
}

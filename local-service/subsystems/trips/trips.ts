/** The members' trips. A booking names its trip; what a trip shows is put together in `records.ts`. */

import { randomUUID } from 'node:crypto';
import type { ManagedBy } from '@travel/trips/types';
import { refuse } from '../../kit/answer.ts';
import { addDays } from '../../kit/clock.ts';
import { piece, type World } from '../../kit/world.ts';
import { ADA_ID } from '../start/members.ts';

/** YYYY-MM-DD */
export interface Days {
  startDate: string;
  endDate: string;
}

/** Its days are those of its bookings and of the member's plan. */
export interface StoredTrip extends Days {
  id: string;
  memberId: string;
  /** The destination's name, mostly a city. */
  place: string;
  countryCode: string;
  travelers: { numAdults: number; childrenAges: number[] };
  managedBy: ManagedBy;
  /** When the member asked for an advisor. */
  advisorSince?: number;
  /** Absent when the trip began with a booking. */
  plannedDays?: Days;
  /** Like its days, this follows from its bookings whenever the trip is read. */
  isCanceled?: boolean;
  /** The trip that this one became a part of. */
  mergedInto?: string;
}

/** Their bookings, made by the subsystems of flights, hotels and rides, find them by place and time. */
function makeDemoTrips(world: World): StoredTrip[] {
  const today = world.now().toISOString().slice(0, 10);
  const plan = (id: string, place: string, countryCode: string, [from, to]: [number, number]): StoredTrip => ({
    id,
    memberId: ADA_ID,
    place,
    countryCode,
    startDate: addDays(today, from),
    endDate: addDays(today, to),
    travelers: { numAdults: 2, childrenAges: [] },
    managedBy: 'MEMBER',
  });
  const rome = plan('trip-rome', 'Rome', 'IT', [96, 103]);
  return [
    plan('trip-los-angeles', 'Los Angeles', 'US', [54, 57]),
    plan('trip-paris', 'Paris', 'FR', [168, 176]),
    plan('trip-chicago', 'Chicago', 'US', [-75, -73]),
    plan('trip-miami', 'Miami', 'US', [24, 27]),
    // Nothing is booked yet; its advisor has sent a proposal.
    { ...rome, managedBy: 'ADVISOR', plannedDays: { startDate: rome.startDate, endDate: rome.endDate } },
  ];
}

export const trips = piece('trips', makeDemoTrips);

/** Its days are those on the clocks of the place. */
export interface Journey extends Days {
  /** The city that the member travels to. */
  place: string;
  countryCode: string;
  /** The city that a one-way flight leaves. It may lead home from a trip there. */
  from?: string;
  /** The trip that the member is booking for, if the request names one. */
  tripId?: string | null;
  travelers?: StoredTrip['travelers'];
}

/** The trip as it is now: follows trips that were merged. */
export function findTrip(world: World, memberId: string, tripId: string | null | undefined): StoredTrip | undefined {
  const trip = trips(world).find(({ id, memberId: owner }) => id === tripId && owner === memberId);
  return trip?.mergedInto ? findTrip(world, memberId, trip.mergedInto) : trip;
}

export function requireTrip(world: World, memberId: string, tripId: string): StoredTrip {
  const trip = findTrip(world, memberId, tripId);
  if (!trip) throw refuse({ status: 404, code: 'TRIP_NOT_FOUND', message: 'We couldn’t find this trip.' });
  return trip;
}

export const openTripsOf = (world: World, memberId: string) =>
  trips(world).filter((trip) => trip.memberId === memberId && !trip.mergedInto);

/** An overnight flight lands the day before the hotel's first night begins. */
export const isAtSameTime = (trip: Days, { startDate, endDate }: Days) =>
  startDate <= addDays(trip.endDate, 1) && endDate >= addDays(trip.startDate, -1);

/** From the first day of either to the last one. */
export function joinDays(one: Days, other: Days): Days {
  const days = [one.startDate, one.endDate, other.startDate, other.endDate].sort();
  return { startDate: days[0] as string, endDate: days[3] as string };
}

/** The trip to the journey’s place around its days. */
export const findSameTrip = (candidates: StoredTrip[], journey: Journey) =>
  candidates.find((trip) => trip.place === journey.place && isAtSameTime(trip, journey));

/** A ride to the airport is in another city, on the day that a trip begins or ends. */
const isOnTheWay = (trip: StoredTrip, { startDate, endDate }: Journey) =>
  !trip.isCanceled && startDate === endDate && [trip.startDate, trip.endDate].includes(startDate);

export function createTrip(world: World, memberId: string, journey: Journey): StoredTrip {
  const { place, countryCode, startDate, endDate, travelers = { numAdults: 1, childrenAges: [] } } = journey;
  const trip: StoredTrip = {
    id: randomUUID(),
    memberId,
    place,
    countryCode,
    startDate,
    endDate,
    travelers,
    managedBy: 'MEMBER',
  };
  trips(world).push(trip);
  return trip;
}

const countOf = ({ numAdults, childrenAges }: StoredTrip['travelers']) => numAdults + childrenAges.length;

/** Counts everybody who is on the way for one part of the trip. */
export function includeTravelers(trip: StoredTrip, travelers: StoredTrip['travelers']) {
  if (countOf(travelers) > countOf(trip.travelers)) trip.travelers = travelers;
}

/**
 * The id of the trip that a new booking belongs to. Without a trip of the member's for that place and time, one begins:
 *
 *   const tripId = tripFor(world, memberId, { place: 'Paris', countryCode: 'FR', startDate, endDate, tripId: body.tripId });
 */
export function tripFor(world: World, memberId: string, journey: Journey): string {
  // After the open ones come those that became a part of another trip, which still have their own place and days.
  const own = [...openTripsOf(world, memberId), ...trips(world).filter((trip) => trip.memberId === memberId)];
  const match =
    findSameTrip(own, journey) ??
    own.find((one) => one.place === journey.from && isAtSameTime(one, journey)) ??
    own.find((one) => isOnTheWay(one, journey));
  const trip = findTrip(world, memberId, journey.tripId) ?? findTrip(world, memberId, match?.id);
  if (!trip) return createTrip(world, memberId, journey).id;
  if (!trip.plannedDays && journey.travelers) includeTravelers(trip, journey.travelers);
  Object.assign(trip, joinDays(trip, journey));
  return trip.id;
}

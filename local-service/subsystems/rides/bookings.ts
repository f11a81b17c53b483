/** Booked rides. Where a ride is follows from the time since its car was called. */

import type { Point } from '@core/features/location/distance';
import type { LyftBookingContextSourceEnum, PassengerDetails, RideLocation } from '@core/features/rides/types';
import { piece, type World } from '../../kit/world.ts';
import { dining, isClosed, type Order } from '../dining/orders.ts';
import type { Quote } from './fares.ts';

export interface RideBooking {
  id: string;
  token: string;
  /** The idempotency key of the request. */
  key?: string;
  /** Absent for a guest. */
  memberId?: string;
  quote: Quote;
  pickup: RideLocation;
  dropoff: RideLocation;
  passenger: PassengerDetails;
  source?: LyftBookingContextSourceEnum;
  offerCode?: string;
  /** What the passenger pays. */
  priceCents: number;
  /** The purchase in the member's books. */
  entryId?: string;
  isPaid: boolean;
  /** The car waits until this diner has paid their check. */
  meal?: { orderId: string; paymentsBefore: number };
  createdAt: number;
  plannedCallAt: number;
  /** When a car was, or will be, called. */
  calledAt?: number;
  canceledBy?: 'passenger' | 'driver' | 'dispatcher';
  isHidden?: boolean;
  /** Nobody can look it up anymore. */
  isDeleted?: boolean;
}

export const rideBookings = piece('rides', (): RideBooking[] => []);

export type Stage = 'waiting' | 'requested' | 'coming' | 'arrived' | 'riding' | 'done' | 'canceled';

/** Seconds after the call at which each stage begins: a ride that takes two minutes to watch. */
const STAGES: [Stage, number][] = [
  ['requested', 0],
  ['coming', 8],
  ['arrived', 50],
  ['riding', 62],
  ['done', 120],
];
const startOf = (stage: Stage) => (STAGES.find(([name]) => name === stage)?.[1] ?? 0) * 1000;

/** A scheduled car is called in time to be there at the pickup time. */
export const callTimeFor = (pickupTimeMs: number) => pickupTimeMs - startOf('arrived');

export function stageOf(world: World, { canceledBy, calledAt }: RideBooking): { stage: Stage; progress: number } {
  if (canceledBy) return { stage: 'canceled', progress: 0 };
  const passed = world.now().getTime() - (calledAt ?? Number.POSITIVE_INFINITY);
  if (!(passed >= 0)) return { stage: 'waiting', progress: 0 };
  const index = STAGES.findLastIndex(([, begins]) => passed >= begins * 1000);
  const [stage, begins] = STAGES[index] ?? ['requested' as const, 0];
  const ends = STAGES[index + 1]?.[1];
  return { stage, progress: ends === undefined ? 1 : (passed / 1000 - begins) / (ends - begins) };
}

export const hasBegun = (world: World, booking: RideBooking) =>
  ['riding', 'done'].includes(stageOf(world, booking).stage);

export const hasEnded = (world: World, booking: RideBooking) =>
  ['done', 'canceled'].includes(stageOf(world, booking).stage);

/** Rides that keep a car busy. One that is planned for later doesn't yet. */
export const activeRides = (world: World) =>
  rideBookings(world).filter((booking) => !hasEnded(world, booking) && stageOf(world, booking).stage !== 'waiting');

/** Moves a ride on to its next stage. */
export function advance(world: World, booking: RideBooking) {
  const { stage } = stageOf(world, booking);
  const next = STAGES[STAGES.findIndex(([name]) => name === stage) + 1];
  if (next) booking.calledAt = world.now().getTime() - next[1] * 1000;
}

/** A guest pays for one ride with the check: the latest, also if the one before it couldn't be canceled. */
const replacementsOf = (world: World, { memberId, meal, passenger, createdAt }: RideBooking) =>
  rideBookings(world).filter(
    (other) =>
      !memberId &&
      !other.memberId &&
      !other.canceledBy &&
      other.createdAt > createdAt &&
      other.meal?.orderId === meal?.orderId &&
      other.passenger.phoneNumber === passenger.phoneNumber,
  );

/** A member pays for the ride when they book it, and only has to pay the check. A guest's payment names the ride. */
function hasPaid({ payments }: Order, { id, memberId, meal }: RideBooking) {
  if (!memberId) return payments.some(({ ride }) => ride?.id === id);
  return payments.slice(meal?.paymentsBefore).some((payment) => payment.memberId === memberId);
}

/** Calls the cars of diners who have paid. A guest's ride is paid together with the check, or not at all. */
export function callCarsAfterMeals(world: World) {
  for (const booking of rideBookings(world)) {
    const order = dining(world).orders.find(({ id }) => id === booking.meal?.orderId);
    if (!order || booking.canceledBy || booking.calledAt !== undefined) continue;
    const replacements = replacementsOf(world, booking);
    const isOwnPayment = hasPaid(order, booking);
    if (!isOwnPayment && !replacements.some((other) => hasPaid(order, other)) && !isClosed(order)) continue;
    if (isOwnPayment) booking.isPaid = true;
    if (booking.isPaid && replacements.length === 0)
      booking.calledAt = Math.max(world.now().getTime(), booking.plannedCallAt);
    else booking.canceledBy = 'dispatcher';
  }
}

const CURVATURE = 0.3;

/** A point on the curved line that the app draws between two places. */
export function pointOnRoute(from: Point, to: Point, t: number): Point {
  const bend = {
    latitude: (from.latitude + to.latitude) / 2 + (to.longitude - from.longitude) * CURVATURE,
    longitude: (from.longitude + to.longitude) / 2 + (from.latitude - to.latitude) * CURVATURE,
  };
  const mix = (key: keyof Point) => (1 - t) ** 2 * from[key] + 2 * (1 - t) * t * bend[key] + t ** 2 * to[key];
  return { latitude: mix('latitude'), longitude: mix('longitude') };
}

import type { Point } from '@core/features/location/distance';
import type {
  BlacklaneBookingRecord,
  BlacklaneVehicleTypeEnum,
  LyftBookingStatus,
  LyftRide,
  LyftRideStatusEnum,
  LyftRideTypeEnum,
  LyftUserBooking,
  RideLocation,
} from '@core/features/rides/types';
import type { Cents } from '@core/services/format/money';
import type { World } from '../../kit/world.ts';
import { pictureUrl } from '../pictures/catalog.ts';
import { AIRPORTS } from '../town/cities.ts';
import { distanceKm } from '../town/geo.ts';
import { noise, pick } from '../town/random.ts';
import { pointOnRoute, type RideBooking, type Stage, stageOf } from './bookings.ts';

const LYFT_STATUSES: Record<Stage, LyftRideStatusEnum> = {
  waiting: 'scheduled',
  requested: 'pending',
  coming: 'accepted',
  arrived: 'arrived',
  riding: 'pickedUp',
  done: 'droppedOff',
  canceled: 'canceled',
};

const BLACKLANE_STATUSES: Record<Stage, string> = {
  waiting: 'on_hold',
  requested: 'confirmed',
  coming: 'before',
  arrived: 'pickup',
  riding: 'during',
  done: 'finished',
  canceled: 'canceled_by_passenger',
};

const CARS = [
  { make: 'Toyota', model: 'Camry', color: 'Silver', kind: 'sedan' },
  { make: 'Honda', model: 'Accord', color: 'Black', kind: 'sedan' },
  { make: 'Hyundai', model: 'Sonata', color: 'White', kind: 'sedan' },
  { make: 'Kia', model: 'K5', color: 'Blue', kind: 'sedan' },
] as const;
const LARGE_CARS = [
  { make: 'Toyota', model: 'Highlander', color: 'Gray', kind: 'suv' },
  { make: 'Chevrolet', model: 'Suburban', color: 'Black', kind: 'suv' },
] as const;
const KIND_BY_RIDE: Readonly<Record<string, 'suv' | 'van'>> = {
  xl: 'suv',
  'lux-suv': 'suv',
  access: 'van',
  sprinter: 'van',
  'business-van': 'van',
};

/** A class of car, as the app names it. */
export const pictureOfCar = (name: string) =>
  pictureUrl('car', KIND_BY_RIDE[name] ?? 'sedan', name, { width: 144, height: 144 });

const DRIVERS = [
  ['Marisol', 'woman'],
  ['Tomas', 'man'],
  ['Ingrid', 'woman'],
  ['Kwame', 'man'],
  ['Leila', 'woman'],
  ['Anton', 'man'],
] as const;

const LETTERS = 'ABCDEFGHJKLMNPRSTUVWXYZ';

function carOf({ id, quote }: RideBooking) {
  const isLarge = ['lyft_plus', 'lyft_luxsuv', 'business_van'].includes(quote.rideType);
  const car = pick<(typeof CARS)[number] | (typeof LARGE_CARS)[number]>(isLarge ? LARGE_CARS : CARS, 'car', id);
  const letter = (index: number) => pick([...LETTERS], 'plate', id, index);
  return {
    ...car,
    year: 2021 + Math.floor(noise('year', id) * 5),
    licensePlate: `T${Math.floor(100_000 + noise('plate', id) * 899_999)}${letter(1)}`,
    imageUrl: pictureUrl('car', car.kind, `${car.color} ${car.model}`),
  };
}

function driverOf({ id }: RideBooking) {
  const [firstName, kind] = pick(DRIVERS, 'driver', id);
  return { firstName, phone: '+12125550190', imageUrl: pictureUrl('portrait', kind, firstName) };
}

/** Where the driver was when the call came. */
const startOfDriver = ({ id, quote: { from } }: RideBooking): Point => ({
  latitude: from.latitude + (noise('north', id) > 0.5 ? 0.011 : -0.011),
  longitude: from.longitude + (noise('east', id) > 0.5 ? 0.009 : -0.009),
});

const COMING_SECONDS = 240;

const toMapPoint = ({ latitude, longitude }: Point) => ({ lat: latitude, lng: longitude });

function positionOf(booking: RideBooking, stage: Stage, progress: number): Point | undefined {
  const { from, to } = booking.quote;
  if (stage === 'coming') return pointOnRoute(startOfDriver(booking), from, progress);
  if (stage === 'arrived') return from;
  return stage === 'riding' ? pointOnRoute(from, to, progress) : undefined;
}

const MAKING_MS = 3000;

/** The partner takes a moment to confirm. */
export function toBookingStatus(world: World, booking: RideBooking): LyftBookingStatus {
  const isMade = world.now().getTime() - booking.createdAt >= MAKING_MS || stageOf(world, booking).stage === 'canceled';
  return isMade ? { status: 'booked', rideId: `ride-${booking.id}` } : { status: 'processing' };
}

export function toLyftRide(world: World, booking: RideBooking): LyftRide {
  const { quote, pickup, dropoff, canceledBy } = booking;
  const { stage, progress } = stageOf(world, booking);
  const hasDriver = ['coming', 'arrived', 'riding', 'done'].includes(stage);
  const { kind: _, ...car } = carOf(booking);
  const { phone, ...driver } = driverOf(booking);
  const position = positionOf(booking, stage, progress);
  const left = (seconds: number) => Math.ceil(seconds * (1 - progress));
  return {
    status: LYFT_STATUSES[stage],
    canceledBy,
    rideType: quote.rideType as LyftRideTypeEnum,
    origin: {
      ...toMapPoint(pickup),
      address: pickup.address,
      etaSeconds: stage === 'coming' ? left(COMING_SECONDS) : undefined,
    },
    destination: {
      ...toMapPoint(dropoff),
      address: dropoff.address,
      etaSeconds: stage === 'riding' ? left(quote.tripSeconds) : undefined,
    },
    ...(quote.pickupTimeMs !== undefined && { scheduledPickupRange: { timestampMs: quote.pickupTimeMs } }),
    ...(hasDriver && {
      vehicle: { ...car, licensePlateState: 'NY', ...(position && { position: toMapPoint(position) }) },
      driver: { ...driver, phoneNumber: phone, rating: 4.9 },
    }),
  };
}

const AIRPORT_KM = 3;

function toBlacklaneLocation({ address, latitude, longitude }: RideLocation) {
  const airport = AIRPORTS.find((known) => distanceKm(known, { latitude, longitude }) <= AIRPORT_KM);
  return { address, latitude, longitude, airportIata: airport?.code ?? '' };
}

export function toBlacklaneRecord(world: World, booking: RideBooking): BlacklaneBookingRecord {
  const { quote, pickup, dropoff, canceledBy } = booking;
  const { stage } = stageOf(world, booking);
  const { color, make, model, licensePlate } = carOf(booking);
  const hasDriver = ['coming', 'arrived', 'riding', 'done'].includes(stage);
  return {
    status: toBookingStatus(world, booking).status,
    bookingDetails: {
      rideType: quote.rideType as BlacklaneVehicleTypeEnum,
      scheduledPickupTime: new Date(quote.pickupTimeMs ?? booking.createdAt).toISOString(),
      priceCents: booking.priceCents as Cents,
    },
    rideDetails: {
      blacklaneRideStatus: canceledBy === 'driver' ? 'driver_emergency_cancel' : BLACKLANE_STATUSES[stage],
      pickupLocation: toBlacklaneLocation(pickup),
      dropoffLocation: toBlacklaneLocation(dropoff),
      ...(hasDriver && {
        vehicle: { color, model: `${make} ${model}`, plate: licensePlate },
        chauffeur: driverOf(booking),
      }),
    },
  };
}

export function toUserBooking(world: World, booking: RideBooking): LyftUserBooking {
  const { id, token, quote, source, pickup, dropoff, priceCents, canceledBy, isPaid, meal } = booking;
  const paid = canceledBy ? 'REFUNDED' : 'PAID';
  return {
    bookingId: id,
    bookingToken: token,
    bookingType: quote.pickupTimeMs === undefined ? 'on_demand' : 'scheduled',
    bookingContextSource: source,
    paymentStatus: isPaid ? paid : 'UNPAID',
    lyftRideStatus: LYFT_STATUSES[stageOf(world, booking).stage],
    rideType: quote.rideType as LyftRideTypeEnum,
    pickupTimeMs: quote.pickupTimeMs,
    priceCents: priceCents as Cents,
    pickupLocation: pickup,
    dropoffLocation: dropoff,
    orderId: meal?.orderId,
  };
}

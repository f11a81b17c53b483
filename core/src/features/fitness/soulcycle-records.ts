/*
 * Converts the cycling partner's studios, classes and reservations into the shapes that the
 * fitness screens share. The functions are pure and fill gaps with fixed values instead of
 * failing. Studios go through formatLocationFromSC and are then ranked by distance. Open classes
 * and booked ones have separate converters, because a reservation carries a seat and a
 * cancellation flag but no count of free seats. Both use toInstructor.
 */
import { distanceBetween, type Point } from '@core/features/location/distance';
import { DEFAULT_FALLBACK_LOCATION, FitnessExperiencePartnerIds, SOUL_CYCLE_ID } from './constants';
import type { FitnessBooking, FitnessLocation } from './types';

/** A studio, as the cycling partner lists it. */
export interface SoulCycleStudio {
  id?: number;
  title?: string;
  address?: string;
  city?: string;
  regionId?: number;
  /** Its full name. */
  state?: string;
  zip?: string;
  timezone?: string;
  latitude?: number;
  longitude?: number;
}

interface SoulCycleInstructor {
  keyImageUrl?: string;
  nickname?: string;
}

export interface SoulCycleClass {
  id: number;
  /** The class's name. */
  type: string;
  duration?: number;
  when: string;
  studio: { id: number; title: string };
  instructor?: SoulCycleInstructor;
  totalSeats?: number;
  availableSeats?: number;
  isVelloraClass?: boolean;
  availableVelloraSeats?: number;
  totalVelloraSeats?: number;
}

export interface SoulCycleReservedClass {
  classId: number;
  roomId?: number;
  type: string;
  duration?: number;
  seatNumber?: number;
  seatId?: number | string;
  /** 1: it is too late to cancel. */
  past_cancellation_window?: number;
  studio: { id: number; abbreviation?: string; title: string; regionId?: number };
  when: string;
  isVelloraRide?: boolean;
  instructor?: SoulCycleInstructor;
  reservationId: string;
}

interface NearbyLocation {
  location: FitnessLocation;
  /** -1 for a studio without coordinates. */
  distanceInKm: number;
}

/**
 * Numeric ids become texts here, and a missing id or region becomes "0". stateCode holds the
 * partner's region id, not a postal abbreviation, while stateDisplayName holds the state's name.
 */
export function formatLocationFromSC(studio: SoulCycleStudio, origin: Point): NearbyLocation {
  const { id = 0, regionId = 0, latitude, longitude, title, address, city, state, zip = '', timezone } = studio;
  // Both coordinates are needed: a studio with only a latitude counts as unplaced. Testing the
  // type rather than truthiness keeps a coordinate of 0 valid. An unplaced studio still gets the
  // default coordinates, but its distance is -1, so it isn't ranked by a place that isn't its own.
  const position = typeof latitude === 'number' && typeof longitude === 'number' ? { latitude, longitude } : undefined;
  return {
    location: {
      brand: SOUL_CYCLE_ID,
      zelkLocationId: String(id),
      coordinates: position ?? DEFAULT_FALLBACK_LOCATION,
      name: title,
      address,
      city,
      stateCode: String(regionId),
      stateDisplayName: state,
      zipcode: zip,
      timezone,
    },
    distanceInKm: position ? distanceBetween(origin, position) : -1,
  };
}

/** Nearest first; studios without coordinates come last. */
export const formatNearestLocationsForSC = (studios: readonly SoulCycleStudio[], origin: Point): NearbyLocation[] => {
  // Turns the -1 marker into Infinity, since as a plain number it would sort ahead of real
  // distances. Distances of 3, -1 and -1 rank as 3, Infinity and Infinity. Subtracting the last
  // two gives NaN, which is why equal ranks are answered with 0 before any subtraction.
  const rankOf = ({ distanceInKm }: NearbyLocation) => (distanceInKm < 0 ? Number.POSITIVE_INFINITY : distanceInKm);
  return studios
    .map((studio) => formatLocationFromSC(studio, origin))
    .sort((a, b) => (rankOf(a) === rankOf(b) ? 0 : rankOf(a) - rankOf(b)));
};

/**
 * Keeps the partner's own fields and adds the shared names. The default covers a class without an
 * instructor, which gets empty texts.
 */
const toInstructor = (instructor: SoulCycleInstructor = {}) => ({
  ...instructor,
  name: instructor.nickname ?? '',
  profileImageUrl: instructor.keyImageUrl ?? '',
});

/**
 * A missing seat count is read as 0, so such a class is neither open nor bookable. Only
 * availableSeats decides that; the member-day counts are passed on as they came, undefined
 * included.
 */
export function convertScClassToGeneric(item: SoulCycleClass): FitnessBooking {
  const { id, type, duration, when, studio, availableSeats = 0, totalSeats = 0 } = item;
  return {
    id: String(id),
    brand: FitnessExperiencePartnerIds.SOUL_CYCLE,
    type,
    description: type,
    duration,
    when,
    studio,
    classCapacity: totalSeats,
    isOpen: availableSeats > 0,
    pastCancellationWindow: false,
    instructor: toInstructor(item.instructor),
    availability: {
      canBook: availableSeats > 0,
      availableSpots: availableSeats,
      totalSpots: totalSeats,
      velloraClass: item.isVelloraClass,
      availableVelloraSpots: item.availableVelloraSeats,
      totalVelloraSpots: item.totalVelloraSeats,
    },
  };
}

/**
 * Studio fields that a reservation doesn't bring. They are spread first, so the values of the
 * reservation go on top.
 */
const NO_STUDIO_DETAILS = {
  address: '',
  amenities: '',
  city: '',
  country: '',
  keyImageUrl: '',
  email: '',
  parkingInstructions: '',
  phoneNumber: '',
  timezone: '',
};

/** A booked class that also names its room and seat. */
export interface SoulCycleBooking extends FitnessBooking {
  room?: number;
  seatNumber?: number;
  seatId?: string;
}

/**
 * The availability stays undefined, as a reservation says nothing about free seats. Only a
 * past_cancellation_window of exactly 1 closes cancellation; 0 or a missing value leaves it open.
 * A seatId of 14 becomes "14", while 0 is treated as no seat.
 */
export function formatSoulCycleBookingToGenericClass(reserved: SoulCycleReservedClass): SoulCycleBooking {
  const { classId, roomId, type, duration, seatNumber, seatId, when, isVelloraRide, reservationId } = reserved;
  const { id, abbreviation, title, regionId } = reserved.studio;
  return {
    brand: FitnessExperiencePartnerIds.SOUL_CYCLE,
    id: String(classId),
    room: roomId,
    description: type,
    price: -1,
    duration,
    classCapacity: seatNumber ?? 0,
    type,
    isOpen: true,
    pastCancellationWindow: reserved.past_cancellation_window === 1,
    studio: { ...NO_STUDIO_DETAILS, id, abbreviation, title, state: String(regionId ?? 0) },
    seatNumber,
    seatId: seatId ? String(seatId) : undefined,
    when,
    isVelloraRide,
    availability: undefined,
    instructor: toInstructor(reserved.instructor),
    reservationId,
  };
}

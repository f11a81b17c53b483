import type { Point } from '../location/distance';
import type { FitnessBookingPayment } from './booking-types';
import type { FitnessClassStateV2, FitnessPricingType } from './enums';

/** A class as an offer carries it. Read it through `normalizeFitnessClassItem`. */
export interface RawFitnessClassItem {
  /** Parts joined by "="; for the cycling partner the last one is the partner's own class id. */
  zelkClassId?: string | null;
  /** Stands in for an absent `zelkClassId`. */
  classId?: string | null;
  brand?: string | null;
  /** Stands in for an absent `brand`. */
  classType?: string | null;
  startDateTime?: string | null;
  /** The first entry is the class's start, ahead of `startDateTime`. */
  availableTimes?: readonly { time?: string | null }[] | null;
  className?: string;
  instructorName?: string;
  durationMinutes?: number;
  locationTimezone?: string | null;
  locationName?: string;
  canBook?: boolean;
  /** Paid spots. */
  availableSpots?: number;
  isVelloraClass?: boolean;
  availableVelloraSpots?: number;
  totalVelloraSpots?: number;
  /** Opens the class in the gym partner's own app. */
  classInstanceDeeplink?: string;
}

export interface FitnessClassItem extends RawFitnessClassItem {
  zelkClassId: string;
  brand: string;
}

/** What the class rules read of a marketplace offer. */
export interface FitnessOffer {
  categoryDetails?: {
    fitness?: RawFitnessClassItem | RawFitnessClassItem[] | null;
    /** The studio's time slots. Slot i belongs to fitness entry i. */
    availableTimes?: readonly { time?: string | null; available?: boolean }[] | null;
  } | null;
}

export interface FitnessStudioSlotPressInput {
  /** The slot's start. */
  time: string;
  zelkClassId?: string;
  brand?: string;
}

export interface FitnessClassAvailability {
  canBook?: boolean;
  /** Paid spots. */
  availableSpots?: number;
  totalSpots?: number;
  /** Whether the class belongs to the member day. */
  velloraClass?: boolean;
  availableVelloraSpots?: number;
  totalVelloraSpots?: number;
}

/** The service's description of a class. */
export interface FitnessClassSummary {
  title?: string;
  description?: string;
  /** In minutes. */
  duration?: number;
  startDateTime?: string;
  locationTimezone?: string;
  /** A key of `CATEGORY_LABELS`. */
  categoryId?: string;
  instructor?: { name?: string; imageUrl?: string };
  /** "CC" amounts are in dollars, "PWP" amounts in points. */
  pricing?: { pricingType: FitnessPricingType; amount: number }[];
  availability?: FitnessClassAvailability;
  cancellations?: { cancellationWindowEndTime?: string; withinCancellationWindow?: boolean };
}

export interface FitnessClassEntry {
  zelkClassId: string;
  brand: string;
  brandDisplayName?: string;
  summaryDetails: FitnessClassSummary;
  /** Whether the class offers add-ons at booking. */
  hasAddOn?: boolean;
  distanceInKm?: number;
  classDeeplink?: string;
  classInstanceDeeplink?: string;
}

/** A studio or club. */
export interface FitnessLocation {
  /** "loc", the brand, the region and the partner's own id, joined by "=". */
  zelkLocationId: string;
  /** Only studios that the cycling partner lists itself have one. */
  brand?: string;
  /** The id under which the marketplace lists the studio as a merchant. */
  merchantCatalogId?: string;
  brandLocationId?: string;
  name?: string;
  coordinates?: Point;
  address?: string;
  city?: string;
  stateCode?: string;
  stateDisplayName?: string;
  zipcode?: string;
  timezone?: string;
  region?: string;
  imageUrl?: string;
  isFavorite?: boolean;
  /** Of the gym partner's clubs only: "Pool", "Spa" … */
  amenities?: string[];
  /** The gym partner's `spaLocationId` marks a club with a spa. */
  customFields?: Record<string, unknown> & { spaImageUrl?: string };
}

export interface FitnessLocationEntry {
  location: FitnessLocation;
  distanceInKm?: number;
  classes?: FitnessClassEntry[];
}

export interface FitnessBrandGroup {
  brand: string;
  locations: FitnessLocationEntry[];
}

export interface FitnessRegion {
  regionId: string;
  name: string;
}

/** A class as lists, cards and the class page read it. */
export interface FitnessClassRecord extends FitnessClassSummary {
  zelkClassId: string;
  brand: string;
  brandName: string;
  hasAddOn?: boolean;
  distanceInKm?: number;
  priceInDollars?: number;
  priceInPoints?: number;
  /** Whether it is too late to cancel now. */
  getPastCancellationWindow: () => boolean;
  zelkLocationId?: string;
  merchantCatalogId?: string;
  locationName?: string;
  locationCoordinates?: Point;
  locationAddress?: string;
  locationStateCode?: string;
  locationStateDisplayName?: string;
  locationCity?: string;
  locationZipcode?: string;
  locationTz?: string;
  locationIsFavorite?: boolean;
  locationImageUrl?: string;
  classDeeplink?: string;
  classInstanceDeeplink?: string;
}

/** One of the member's bookings, as the service returns it. */
export interface FitnessBookingRecord {
  /** Without it, the booking can't be changed or canceled from here. */
  id?: string;
  zelkClassId: string;
  brand: string;
  brandDisplayName?: string;
  summaryDetails: FitnessClassSummary;
  seat?: FitnessSeat;
  location?: FitnessLocation;
  reservationId?: string;
  /** A free member-day seat. */
  isVelloraSeat?: boolean;
  distanceInKm?: number;
  /** When the booking was made. */
  createdAt?: string;
  addOns?: FitnessAddOn[];
  classInstanceDeeplink?: string;
  payment?: FitnessBookingPayment;
}

export interface FitnessSeat {
  id: string;
  label?: string;
}

/** One of the cycling partner's own reservations. */
export interface SoulcycleClassBooking {
  /** The partner's own id. */
  classId: string;
  isVelloraRide?: boolean;
}

/** A booking, or a class, as the older screens read it. */
export interface FitnessBooking {
  id: string | number;
  description?: string;
  /** In dollars. */
  price?: number;
  priceInPoints?: number;
  duration?: number;
  classCapacity: number;
  availability?: FitnessClassAvailability;
  isOpen: boolean;
  instructor: { name: string; profileImageUrl: string; imageUrl?: string };
  /** Only the cycling partner's reservations have one. */
  studio?: { id: string | number; title: string; [detail: string]: unknown };
  /** The class's start. */
  when: string;
  /** The class's name. */
  type: string;
  brand: string;
  reservationId?: string;
  location?: FitnessLocation;
  distanceInKm?: number;
  isVelloraSeat?: boolean;
  isVelloraRide?: boolean;
  seat?: FitnessSeat;
  zelkClassId?: string;
  pastCancellationWindow: boolean;
  cancellations?: FitnessClassSummary['cancellations'];
  locationTimezone?: string;
  summaryDetails?: FitnessClassSummary;
  /** Opens the class in the gym partner's own app. */
  classInstanceDeeplink?: string;
}

export interface FitnessAddOn {
  id: string;
  quantity: number;
  name?: string;
  imageUrl?: string;
}

/** What the member has chosen for a class and not booked yet. */
export interface FitnessCartEntry {
  spot?: { id: string | number; velloraSpot?: boolean; label?: string };
  addOns?: FitnessAddOn[];
  bookingStatus?: FitnessClassStateV2;
}

export interface FitnessCheckoutSessionRequest {
  zelkClassId: string;
  seatId?: string | number;
  isVellora: boolean;
  addOns?: { id: string; quantity: number }[];
}

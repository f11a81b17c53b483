import type { DollarAmount, PointAmount } from '@core/services/format/money';
import type { CalendarDate } from '@core/services/time/calendar-date';
import type { BladeLocation } from '../search/locations';
import type { BladeFlightDirection, BladePassengerGender, BladeReservationStatus, BladeWeightUnit } from './enums';

/** A location with those that can be reached from it. */
export interface BladeOrigin extends BladeLocation {
  destinations: BladeLocation[];
}

/** Flights between a region and an airport. */
export interface BladeRegionSearch {
  regionName: string;
  airport: string;
  direction: BladeFlightDirection;
  date: CalendarDate;
  /** H:mm, on the clock of the place that the flight leaves from. */
  time: string;
  passengers: number;
}

/** One scheduled flight. */
export interface BladeFlight {
  /** The published fare that a booking names. */
  id: string;
  /** An ISO 8601 instant. */
  departureDatetime: string;
  arrivalDatetime: string;
  originStationName: string;
  originStationCode: string;
  originStationAddress?: string;
  originTimeZone: string;
  destinationStationName: string;
  destinationStationCode: string;
  destinationTimeZone: string;
  aircraft?: string;
  seatsLeft: number;
  /** Of the cheapest fare, for one seat. */
  pricePerSeat: DollarAmount;
  pointsPerSeat?: PointAmount;
}

export interface BladeFareClass {
  id: string;
  name: string;
  /** The most seats that this fare may be bought for; no limit when 0 or absent. */
  quantityCap?: number | null;
  /** For the whole booking. */
  totalPointsEquivalent?: PointAmount | null;
  /** On top of the flight's price for a seat. */
  priceIncrementPerSeat?: DollarAmount | null;
  priceIncrementPerSeatPoints?: PointAmount | null;
  policies?: string[];
  /** Whether a cancellation in time pays the price back. */
  isRefundable?: boolean;
}

export interface BladeSearchResult {
  product: BladeFlight;
  fareClasses?: BladeFareClass[] | null;
}

export interface BladeUpgrade {
  upgradeId: string;
  name?: string;
  description?: string;
  displayCategory?: string | null;
  /** A car between the heliport and an address. */
  groundConnect?: boolean | null;
  config?: {
    displayCategory?: string | null;
    isGroundConnect?: boolean | null;
    luggage?: unknown;
    maxQuantity?: number | null;
    appliedPerSeat?: boolean | null;
  } | null;
  price?: { total?: DollarAmount | null; perSeat?: DollarAmount | null } | null;
}

/** Quantities by `upgradeId`. */
export type BladeUpgradeQuantities = Partial<Record<string, number>>;

export interface BladeBookedUpgrade {
  upgradeId?: string;
  name?: string;
  displayCategory?: string | null;
  quantity?: number;
  price?: DollarAmount;
  /** Where the car picks up or drops off. */
  address?: string;
}

/** What was paid for a booking in all. */
export interface BladePaymentSummary {
  cashCharged?: DollarAmount | null;
  pointsUsed?: PointAmount | null;
  zelkCashUsed?: DollarAmount | null;
  totalAmountUsd?: DollarAmount | null;
}

/** One payment for a booking: its purchase, or a change. */
export interface BladeTransaction {
  id?: string;
  type?: 'BOOKING' | 'CHANGE' | 'REFUND';
  /** An ISO 8601 instant. */
  createdAt?: string;
  bladeCreditAmount?: DollarAmount | null;
  pointsUsed?: PointAmount | null;
  pointsValueUsd?: DollarAmount | null;
  zelkCashUsed?: DollarAmount | null;
  cashAmount?: DollarAmount | null;
  totalAmountUsd?: DollarAmount | null;
}

export interface BladePaymentLine {
  label: string;
  formattedAmount: string;
}

export interface BladePassenger {
  name: string;
  title?: string;
  firstName: string;
  middleName?: string;
  lastName: string;
  birthday?: CalendarDate;
  gender?: BladePassengerGender | (string & {});
  weight: number;
  weightUnit: BladeWeightUnit;
  phone: string;
  email: string;
  hasAllergies?: boolean;
  allergyNotes?: string;
  loyaltyProgram?: string;
  loyaltyNumber?: string;
  /** The known traveler number. */
  tsaPrecheck?: string;
  redressNumber?: string;
}

/** A helicopter booking. */
export interface BladeReservation {
  id: string;
  bladeOrderId?: string;
  status: BladeReservationStatus;
  /** An ISO 8601 instant. */
  departureDatetime: string;
  arrivalDatetime?: string;
  originStationName?: string;
  originStationCode?: string;
  originStationAddress?: string;
  /** An IANA zone. The stations' clocks show the flight's times. */
  originTimeZone?: string;
  destinationStationName?: string;
  destinationStationCode?: string;
  destinationTimeZone?: string;
  passengerCount: number;
  /** The first is the lead passenger. */
  passengers: BladePassenger[];
  fareClassId?: string;
  /** The trip that it belongs to. */
  tripId?: string;
}

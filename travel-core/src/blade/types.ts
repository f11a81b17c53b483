import type { DollarAmount, PointAmount } from '@core/services/format/money';
import type { CalendarDate } from '@core/services/time/calendar-date';
import type { BladeLocation as SearchLocation } from '../search/locations';
import type {
  BladeFlightDirection,
  BladePassengerGender,
  BladeRefundMethod,
  BladeReservationStatus,
  BladeWeightUnit,
} from './enums';

export interface BladeLocation extends SearchLocation {
  /** Only of an airport. */
  airportCode?: string | null;
  /** Announced, but without flights yet. */
  comingSoon?: boolean | null;
}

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

/** A flight as it can be booked now. */
export interface BladeFlightQuote extends BladeSearchResult {
  fareClasses: BladeFareClass[];
  upgrades: BladeUpgrade[];
  /** What each passenger may bring; a booking names the rule that the member saw. */
  luggagePolicy: { id: string; text: string };
  /** The member's credits that each pay for one seat. */
  freeFlightCreditIds: string[];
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

/** One payment for a booking or one refund. `REFUND` is what a change gave back. */
export interface BladeTransaction {
  id?: string;
  type?: 'BOOKING' | 'CHANGE' | 'REFUND' | 'CANCELLATION';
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

/** A booking as its own screen shows it. */
export interface BladeBookingDetails extends BladeReservation {
  bladeOrderId: string;
  fareClassName?: string;
  farePolicies: string[];
  aircraft?: string;
  luggageText?: string;
  /** The airline flight that it connects to, as in "UA 1234". */
  connectingFlight?: string;
  upgrades: BladeBookedUpgrade[];
  paymentSummary: BladePaymentSummary;
  /** The first is the purchase. */
  transactions: BladeTransaction[];
  /** The free flight of the top status paid for the first passenger, who therefore stays the same. */
  rodedizaCreditUsed?: boolean;
}

export interface BladeBookingRequest {
  publishedFareId: string;
  fareClassId: string;
  quantity: number;
  /** What the card is charged. */
  amountInUSD: DollarAmount;
  cardId?: string;
  passengers: { passengers: BladePassenger[] };
  selectedUpgrades: { upgradeId: string; quantity: number }[];
  points?: PointAmount;
  zelkCashUsed?: DollarAmount;
  rodedizaCreditUsed?: true;
  rodedizaCreditInstanceId?: string;
  bladeCreditAmount?: DollarAmount;
  tripId?: string;
  address?: string;
  luggagePolicy: string;
  airline?: string;
  flightNumber?: string;
}

/** What it costs to move a booking to another flight in the same fare class. */
export interface BladeChangeQuote {
  product: BladeFlight;
  fareClass?: { fareClassId: string; name: string };
  /** Of the seats that are paid for, without a free flight; like `newTotal`. */
  currentTotal: DollarAmount;
  newTotal: DollarAmount;
  /** 0 when the new flight costs the same or less. */
  amountDue: DollarAmount;
  refund: { eligible: boolean; amount: DollarAmount; methods: BladeRefundMethod[] };
  /** Only pay for new seats. */
  freeFlightCreditIds: string[];
}

export interface BladeChangeRequest {
  orderId: string;
  newPublishedFareId: string;
  idempotencyKey: string;
  fareClassId?: string;
  refundMethod?: BladeRefundMethod;
  cardId?: string;
  points?: PointAmount;
  bladeCreditAmount?: DollarAmount;
  passengers?: { passengers: BladePassenger[] };
}

/** What a cancellation gives back, for each way that the fare allows; empty for none. */
export interface BladeCancellationQuote {
  refunds: {
    method: BladeRefundMethod;
    card: DollarAmount;
    bladeCredit: DollarAmount;
    points: PointAmount;
    zelkCash: DollarAmount;
    /** The free flight of the top status comes back. */
    freeFlight: boolean;
  }[];
}

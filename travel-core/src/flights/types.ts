/** Flight records as the travel service sends them. */
import type { PointAmount } from '@core/services/format/money';
import type { TravelAmount } from '../amounts';
import type { BookingStatus } from '../bookings/types';
import type { IdentityDocumentType, PassengerType } from '../travelers/enums';
import type { BookingPassenger } from '../travelers/types';
import type { FlightChangeRefundTo } from './change/enums';
import type { BaggageType, CabinClass, FlightAmenity } from './enums';

export interface FlightPlace {
  id: string;
  iataCode: string;
  name: string;
  cityName?: string | null;
  type?: string;
  /** An IANA name. */
  timeZone?: string | null;
  longitude?: number;
  latitude?: number;
  icaoCode?: string;
  iataCountryCode: string;
  iataCityCode?: string;
  city?: { name: string; id: string; iataCountryCode: string; iataCode: string } | null;
  airports?: FlightPlace[] | null;
}

export interface FlightCarrier {
  name: string;
  iataCode: string;
  /** A square logo. */
  logoSymbolUrl: string;
}

/** The airline that sells an offer or holds a booking. */
export interface FlightOwner extends FlightCarrier {
  id?: string;
  logoLockupUrl?: string;
  conditionsOfCarriageUrl?: string;
}

export interface FareCondition {
  allowed: boolean;
  /** "0.00" means no fee; absent means the fee is unknown. */
  penaltyAmount?: string | null;
  penaltyCurrency?: string | null;
}

export interface FlightConditions {
  refundBeforeDeparture?: FareCondition | null;
  changeBeforeDeparture?: FareCondition | null;
}

export interface Baggage {
  type: BaggageType;
  quantity?: number | null;
}

/** An airline may not say whether a cabin has one. */
export type CabinAmenities = Partial<Record<FlightAmenity, { available: boolean }>>;

export interface SegmentPassenger {
  cabinClass?: CabinClass | null;
  cabinClassMarketingName?: string | null;
  baggages?: Baggage[];
  cabin?: { amenities?: CabinAmenities | null } | null;
}

/** A landing on the way, without a change of flight. */
export interface PitStop {
  airport: FlightPlace;
  duration: string;
}

/** One flight. */
export interface Segment {
  id: string;
  origin: FlightPlace;
  destination: FlightPlace;
  originTerminal?: string | null;
  destinationTerminal?: string | null;
  /** The clock time at the airport, as in 2026-03-05T09:05:00. */
  departingAt: string;
  arrivingAt?: string;
  /** ISO 8601, as in PT2H5M. */
  duration?: string;
  marketingCarrier?: FlightCarrier;
  operatingCarrier?: FlightCarrier;
  marketingCarrierFlightNumber?: string;
  operatingCarrierFlightNumber?: string;
  aircraft?: { name: string } | null;
  stops?: PitStop[];
  /** The first stands for the cabin of the whole segment. */
  passengers?: SegmentPassenger[];
}

/** One direction of travel. */
export interface Slice {
  id?: string;
  origin: FlightPlace;
  destination: FlightPlace;
  /** ISO 8601, as in P1DT2H30M. */
  duration?: string;
  conditions?: (FlightConditions & { advanceSeatSelection?: boolean | null }) | null;
  /** At least one, in flying order. */
  segments: Segment[];
  /** The same for slices that fly the same itinerary. */
  comparisonKey?: string | null;
  fareBrandName?: string | null;
  /** The fare shelf, which ranks fares across airlines. */
  ngsShelf?: number | null;
  originType?: string;
  destinationType?: string;
}

/** An offer or a booking. */
export interface Itinerary {
  slices?: Slice[] | null;
}

export interface OfferPassenger {
  id: string;
  type: PassengerType;
}

export interface FlightCost {
  baseAmount: TravelAmount;
  baseCurrency: string;
  taxAmount: TravelAmount;
  taxCurrency: string;
  totalAmount: TravelAmount;
  totalCurrency: string;
  /** The points that pay for the whole offer. */
  totalPointsRequired: PointAmount;
}

/** A seat or bag that is chosen or booked. */
export interface FlightService {
  id: string;
  quantity: number;
}

/** A bag or another extra that one passenger can add to an offer. */
export interface OfferedService {
  id: string;
  maximumQuantity: number;
  type?: 'baggage' | (string & {});
  passengerId?: string;
  totalAmount?: TravelAmount;
  totalCurrency?: string;
}

export interface FlightOffer extends FlightCost {
  id: string;
  /** The outbound slice, then the return slice of a round trip. */
  slices: [Slice, ...Slice[]];
  passengers: OfferPassenger[];
  owner: FlightOwner;
  isNDC?: boolean;
  conditions?: FlightConditions | null;
  expiresAt: string;
  totalEmissionsKg?: string;
  supportedPassengerIdentityDocumentTypes?: IdentityDocumentType[];
  passengerIdentityDocumentsRequired?: boolean;
  privateFares?: unknown[];
  paymentRequirements?: {
    requiresInstantPayment: boolean;
    priceGuaranteeExpiresAt: string | null;
    paymentRequiredBy: string;
  };
  partial?: boolean;
  liveMode?: boolean;
  createdAt?: string;
  updatedAt?: string | null;
  availableServices?: OfferedService[] | null;
  /** Airline codes. */
  supportedLoyaltyProgrammes?: string[] | null;
  availableAirlineCreditIds?: string[];
  intendedTotalAmount?: TravelAmount;
  fxRateToUSD?: number;
}

export interface FlightPaymentDetails {
  baseAmount?: TravelAmount | null;
  baseCurrency?: string | null;
  taxAmount?: TravelAmount | null;
  taxCurrency?: string | null;
  totalAmount?: TravelAmount | null;
  totalCurrency?: string | null;
  cashCharged?: TravelAmount | null;
  cashChargedCurrency?: string | null;
  pointsUsed?: PointAmount | null;
  pointsValueInUsd?: TravelAmount | null;
  zelkCashUsed?: TravelAmount | null;
  /** Credits for flights. */
  specificCreditUsed?: TravelAmount | null;
  /** Credits for any travel. */
  globalCreditUsed?: TravelAmount | null;
  airlineCreditUsed?: TravelAmount | null;
  cardNumberLastFour?: string | null;
  isZelkCard?: boolean | null;
  cardBrand?: string | null;
}

/** Totals over the first payment and those of later changes. */
export interface FlightAggregatePaymentDetails {
  totalCashCharged?: TravelAmount | null;
  totalCashChargedCurrency?: string | null;
  totalPointsUsed?: PointAmount | null;
  totalPointsValueInUsd?: TravelAmount | null;
}

interface PassengerOption {
  label: string;
  value: string;
}

/** A passenger's seat and bags on one flight. */
export interface PassengerOptions {
  seat?: PassengerOption;
  includedBaggage?: PassengerOption;
  additionalBaggage?: PassengerOption;
}

export type PassengerOptionsMap = Record<string, Record<string, PassengerOptions | undefined> | undefined>;

export interface FlightBookingRecord extends Itinerary {
  id?: string | null;
  /** A signed token that opens the assistant for this booking. */
  componentClientKey?: string | null;
  status: BookingStatus;
  bookingReference?: string | null;
  owner?: FlightOwner | null;
  passengers?: BookingPassenger[] | null;
  services?: FlightService[] | null;
  conditions?: FlightConditions | null;
  paymentDetails?: FlightPaymentDetails | null;
  /** Payments for later changes, oldest first. */
  additionalPaymentDetails?: FlightPaymentDetails[] | null;
  paymentStatus?: { paidAt?: string | null } | null;
  /** What each passenger has on each segment, by passenger id and then segment id. */
  passengerOptions?: PassengerOptionsMap | null;
  /** Oldest first. */
  changeHistory?: { refundTo?: FlightChangeRefundTo | null; timestamp?: string | null }[] | null;
  aggregatePaymentDetails?: FlightAggregatePaymentDetails | null;
}

/** The details endpoint returns the same record as the list. */
export type FlightBookingDetails = FlightBookingRecord;

/** The answer to a booking request. Its status is "IN_PROGRESS" until the airline confirms. */
export interface FlightBookingResponse extends Itinerary {
  id: string;
  status: BookingStatus;
  bookingReference: string;
}

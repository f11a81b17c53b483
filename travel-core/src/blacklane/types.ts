import type {
  BlacklaneCurrencyEnum,
  BlacklaneServiceTypeEnum,
  BlacklaneVehicleTypeEnum,
} from '@core/features/rides/types';
import type { Cents, Points } from '@core/services/format/money';

/** The states of a ride. The service may add others. */
export type BlacklaneRideStatus =
  | 'on_hold'
  | 'confirmed'
  | 'before'
  | 'pickup'
  | 'wait_time'
  | 'during'
  | 'route_changed'
  | 'kilometers_exceeded'
  | 'hours_exceeded'
  | 'finished'
  | 'no_show'
  | 'driver_no_show'
  | 'rejected'
  | 'canceled_by_passenger'
  | 'canceled_by_admin'
  | 'driver_emergency_cancel'
  | (string & {});

/** An airport has only its code; any other place has an address and coordinates. */
export interface BlacklaneBookingLocation {
  airportIata?: string | null;
  address?: string | null;
  latitude?: number | null;
  longitude?: number | null;
}

export interface BlacklaneBooking {
  bookingId: string;
  provider: 'blacklane';
  bookingStatus: 'booked' | 'canceled' | 'failed' | (string & {});
  blacklaneRideStatus: BlacklaneRideStatus;
  rideType: BlacklaneVehicleTypeEnum;
  serviceType: BlacklaneServiceTypeEnum;
  /** An instant. */
  scheduledPickupTime: string;
  pickupTimezone?: string;
  /** Seconds; only of a ride by the hour. */
  duration: number | null;
  passengerDetails: {
    title: string;
    firstName: string;
    lastName: string;
    phoneNumber: string;
    email?: string;
  };
  bookingDetails: {
    passengerCount?: number;
    luggageCount?: number;
    airlineCode?: string;
    flightNumber?: string;
    /** Where and how the chauffeur meets the passenger. */
    pickupSign?: string;
    specialRequests?: string;
  };
  pickupLocation: BlacklaneBookingLocation;
  /** Absent for a ride by the hour. */
  dropoffLocation?: BlacklaneBookingLocation | null;
  price?: {
    currency: BlacklaneCurrencyEnum;
    estimatedCents: Cents;
    confirmedCents: Cents;
    /** Once the ride is settled. */
    finalCents: Cents | null;
  };
  confirmedAt: string | null;
  cancelledAt: string | null;
}

/** What a search or an offer hands to the chauffeur checkout. Coordinates and the duration travel as texts. */
export interface BlacklaneCheckoutParams {
  serviceType: string;
  /** The pickup's instant, in UTC. */
  departAt?: string;
  pickupTimezone?: string;
  /** Given for a pickup at an airport. */
  pickupAirportIata?: string;
  pickupAddress?: string;
  pickupLatitude?: string;
  pickupLongitude?: string;
  pickupPlaceId?: string;
  dropoffAirportIata?: string;
  dropoffAddress?: string;
  dropoffLatitude?: string;
  dropoffLongitude?: string;
  dropoffPlaceId?: string;
  /** Seconds. */
  duration?: string;
  voucherCode?: string;
  rideshareOfferCode?: string;
  flightNumber?: string;
  isAirportTrip?: boolean | string;
}

export type BlacklaneRequestLocation =
  | { airportIata: string; placeId?: string }
  | { address: string; latitude: number; longitude: number; placeId?: string };

export interface BlacklaneRideEnd extends BlacklaneBookingLocation {
  placeId?: string;
}

/** A ride that has been priced. */
export interface BlacklaneRideDescription {
  serviceType: BlacklaneServiceTypeEnum;
  scheduledPickupTime: string;
  pickupTimezone?: string;
  pickup: BlacklaneRideEnd;
  /** Only of a transfer. */
  dropoff?: BlacklaneRideEnd;
  /** Seconds; only of a ride by the hour. */
  duration?: number;
  voucherCode?: string;
  rideshareOfferCode?: string;
  isAirportTrip?: boolean;
}

export interface BlacklaneVehicleOption {
  id: BlacklaneVehicleTypeEnum;
  /** Taxes included. */
  priceCents: Cents;
  currency: string;
  passengers: number;
  luggage: number;
}

/** The tax part of each vehicle's price. A vehicle that isn't listed has none. */
export type BlacklaneVatLookup = Partial<Record<string, { vatAmountCents: Cents }>>;

/** "refund_full", "refund_partial" or "no_refund". */
export interface BlacklaneCancellationPolicy {
  type: string;
  /** Until when a cancellation costs nothing. */
  freeUntil?: string;
}

export interface BlacklaneCheckoutData {
  trip: BlacklaneRideDescription;
  vehicleOptions: BlacklaneVehicleOption[];
  vatLookup: BlacklaneVatLookup;
  cancellationPolicy?: BlacklaneCancellationPolicy;
}

export interface BlacklaneCheckoutPassenger {
  firstName: string;
  lastName: string;
  email: string;
  phoneCountryCode: string;
  phoneNumber: string;
  weight: string;
}

export interface BlacklaneCheckoutState {
  /** The booking names the first. */
  passengers: BlacklaneCheckoutPassenger[];
  flight: string | null;
  /** The first vehicle until one is chosen. */
  selectedVehicleId: string | null;
  paymentMethodId: string | null;
  appliedCredits: Readonly<Record<string, boolean>>;
  termsAccepted: boolean;
}

export type BlacklaneEndRequest = { airportIata: string } | { address: string; latitude: number; longitude: number };

export interface BlacklaneBookingRequest {
  serviceType: BlacklaneServiceTypeEnum;
  rideType: BlacklaneVehicleTypeEnum;
  passengerDetails: { title: string; firstName: string; lastName: string; phoneNumber: string };
  pickupLocation: BlacklaneEndRequest;
  dropoffLocation?: BlacklaneEndRequest;
  scheduledPickupTime: string;
  pickupTimezone?: string;
  bookingDetails: { airlineCode?: string; flightNumber?: string };
  duration?: number;
}

/** Where a booked ride is. */
export interface BlacklaneRideStatusRecord {
  blacklaneRideStatus: BlacklaneRideStatus;
  /** Seconds. */
  estimatedDuration?: number;
  pickupLocation: BlacklaneBookingLocation;
  dropoffLocation?: BlacklaneBookingLocation | null;
  /** Once one is assigned, like `vehicle`. */
  chauffeur?: { title?: string; firstName: string; phone?: string; imageUrl?: string };
  vehicle?: { plate: string; model: string; color: string };
  /** While the chauffeur is driving. `bearing` is in degrees. */
  driverLocation?: { latitude: number; longitude: number; bearing: number; receivedAt: string };
}

/** How a ride was paid for. */
export interface BlacklanePayment {
  taxCents: Cents;
  cardCents: Cents;
  cardBrand?: string;
  cardLastFour?: string;
  isZelkCard?: boolean;
  points: Points;
  pointsCents: Cents;
  zelkCashCents: Cents;
  /** Of the price, after a cancellation. */
  refundedCents: Cents;
}

export interface BlacklaneBookingDetails extends BlacklaneBooking {
  payment?: BlacklanePayment;
  /** Only while it can be canceled. */
  cancellationPolicy?: BlacklaneCancellationPolicy | null;
  tripId?: string;
}

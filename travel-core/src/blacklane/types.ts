import type {
  BlacklaneCurrencyEnum,
  BlacklaneServiceTypeEnum,
  BlacklaneVehicleTypeEnum,
} from '@core/features/rides/types';
import type { Cents } from '@core/services/format/money';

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
  price: {
    currency: BlacklaneCurrencyEnum;
    estimatedCents: Cents;
    confirmedCents: Cents;
    /** Once the ride is settled. */
    finalCents: Cents | null;
  };
  confirmedAt: string | null;
  cancelledAt: string | null;
}

import type { Cents, Points } from '@core/services/format/money';
import { DAY_MS } from '@core/services/time/durations';
import type { BlacklaneBookingDetails, BlacklaneRideStatusRecord } from '@travel/blacklane/types';

/** A ride for working on its screen. Only development builds show it. */
export const DEV_MOCK_BOOKING_ID = 'PLACEHOLDER_BOOKING_ID';

const WEEK = 7 * DAY_MS;
const loadedAt = Date.now();
const dropoffLocation = { address: '48 Alder Court, Brooklyn, NY 11201', latitude: 40.6943, longitude: -73.9903 };

export const DEV_MOCK_BOOKING: BlacklaneBookingDetails = {
  bookingId: DEV_MOCK_BOOKING_ID,
  provider: 'blacklane',
  bookingStatus: 'booked',
  blacklaneRideStatus: 'confirmed',
  rideType: 'business_class',
  serviceType: 'transfer',
  scheduledPickupTime: new Date(loadedAt + WEEK).toISOString(),
  pickupTimezone: 'America/New_York',
  duration: null,
  passengerDetails: { title: 'unknown', firstName: 'Ada', lastName: 'Moreno', phoneNumber: '+12125550148' },
  bookingDetails: {
    passengerCount: 2,
    luggageCount: 2,
    airlineCode: 'UA',
    flightNumber: '1234',
    pickupSign: 'Look for the name Moreno on your chauffeur’s sign.',
    specialRequests: 'A child seat, please',
  },
  pickupLocation: { airportIata: 'JFK', address: null, latitude: null, longitude: null },
  dropoffLocation,
  price: { currency: 'USD', estimatedCents: 12_800 as Cents, confirmedCents: 12_800 as Cents, finalCents: null },
  confirmedAt: new Date(loadedAt).toISOString(),
  cancelledAt: null,
  payment: {
    taxCents: 1043 as Cents,
    cardCents: 12_800 as Cents,
    cardBrand: 'VISA',
    cardLastFour: '4242',
    points: 0 as Points,
    pointsCents: 0 as Cents,
    zelkCashCents: 0 as Cents,
    refundedCents: 0 as Cents,
  },
  cancellationPolicy: { type: 'refund_full' },
};

export const DEV_MOCK_RIDE_STATUS: BlacklaneRideStatusRecord = {
  blacklaneRideStatus: 'before',
  estimatedDuration: 2700,
  pickupLocation: DEV_MOCK_BOOKING.pickupLocation,
  dropoffLocation,
  chauffeur: { title: 'Ms.', firstName: 'Helena', phone: '+12125550190' },
  vehicle: { plate: 'LX4821', model: 'Mercedes E-Class', color: 'Black' },
  driverLocation: { latitude: 40.66, longitude: -73.85, bearing: 120, receivedAt: new Date(loadedAt).toISOString() },
};

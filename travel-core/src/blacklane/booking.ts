import type { CalendarEventDetails } from '../bookings/calendar-events';
import { stripDuplicateAddressSegment } from '../search/locations';
import { blacklaneStrings } from '../texts/ground-transport';
import type { BlacklaneBooking, BlacklaneBookingLocation } from './types';

const HOUR_IN_SECONDS = 3600;

/** An airport's code, or an address without a repeated first part. */
export const getLocationName = (location?: BlacklaneBookingLocation | null): string =>
  location?.airportIata || stripDuplicateAddressSegment(location?.address ?? '');

/** The times are instants: show them on the clocks of `timeZone`. */
export function buildBlacklaneCalendarEvent(
  booking: Pick<
    BlacklaneBooking,
    'pickupLocation' | 'dropoffLocation' | 'scheduledPickupTime' | 'duration' | 'pickupTimezone'
  >,
): CalendarEventDetails {
  const { scheduledPickupTime, duration, pickupTimezone } = booking;
  const pickup = getLocationName(booking.pickupLocation);
  const dropoff = getLocationName(booking.dropoffLocation);
  const start = Date.parse(scheduledPickupTime);
  const end = start + (duration ?? HOUR_IN_SECONDS) * 1000;
  return {
    label: dropoff ? `Blacklane: ${pickup} → ${dropoff}` : `Blacklane: ${pickup}`,
    locationName: pickup,
    startDateTime: scheduledPickupTime,
    endDateTime: Number.isNaN(end) ? scheduledPickupTime : new Date(end).toISOString(),
    timeZone: pickupTimezone ?? null,
  };
}

const CANCELLATION_FEES = new Map<string, string>([
  ['refund_full', blacklaneStrings.CANCELLATION_FEE_FULL_REFUND],
  ['refund_partial', blacklaneStrings.CANCELLATION_FEE_PARTIAL_REFUND],
  ['no_refund', blacklaneStrings.CANCELLATION_FEE_NO_REFUND],
]);

export const getCancellationFeeCopy = ({ type }: { type: string }): string | undefined => CANCELLATION_FEES.get(type);

/** The texts of booked entries on the itinerary. */

import { pluralizeUnit } from '@core/services/text/words';
import { formatClockTime } from '@core/services/time/date-pattern';
import { MINUTE_MS } from '@core/services/time/durations';
import { getLocationName } from '../blacklane/booking';
import type { BlacklaneBooking } from '../blacklane/types';
import type { BladeReservation } from '../blade/types';
import { formatBookedTime, formatPlaceTime, readBookedTime } from '../dates';
import { parseISODuration } from '../flights/slices';
import { formatCityAndCountry, formatHotelAddress, getNumberOfNights } from '../hotels/stays';
import type { HotelBookingRecord } from '../hotels/types';
import type { TripFlightBooking, TripFlightSegment } from '../trips/types';

const CLOCK = 'h:mm A';

const minutesInAir = ({ duration }: TripFlightSegment) => {
  const { days, hours, minutes } = parseISODuration(duration);
  return (days * 24 + hours) * 60 + minutes;
};

/** Both times are on the clocks of the same airport. */
function minutesOnGround(arrival?: string, departure?: string): number {
  if (!arrival || !departure) return 0;
  return Math.floor((readBookedTime(departure).getTime() - readBookedTime(arrival).getTime()) / MINUTE_MS) || 0;
}

/** "5h 0m" or "1d 2h 30m", with the time between flights. */
function getJourneyDuration(segments: TripFlightSegment[]): string {
  const total = segments.reduce(
    (sum, segment, index) =>
      sum + minutesInAir(segment) + minutesOnGround(segments[index - 1]?.arrivalTime, segment.departureTime),
    0,
  );
  const [days, hours, minutes] = [Math.floor(total / 1440), Math.floor(total / 60) % 24, total % 60];
  return `${days > 0 ? `${days}d ` : ''}${hours}h ${minutes}m`;
}

export function getFlightTimelineNodeDetails({ slices, owner }: Pick<TripFlightBooking, 'slices' | 'owner'>) {
  const slice = slices?.[0];
  const first = slice?.segments[0];
  if (!slice || !first) return undefined;
  const { segments, origin, originCityName, destination, destinationCityName } = slice;
  const count = segments.length - 1;
  const stops = count === 0 ? 'Direct' : pluralizeUnit({ count, singularUnitName: 'stop', showCount: true });
  return {
    title: `Fly from ${originCityName || origin} to ${destinationCityName || destination}`,
    departureTimeWithTimezone: formatBookedTime(first.departureTime, CLOCK),
    flightDetailsString: [
      owner?.name ?? first.marketingCarrier ?? 'Unknown Airline',
      stops,
      getJourneyDuration(segments),
    ].join(' • '),
  };
}

type BookedStay = Pick<HotelBookingRecord, 'hotelName' | 'checkInDate' | 'checkOutDate'> &
  Partial<Pick<HotelBookingRecord, 'checkInTime' | 'address' | 'rating'>>;

export const getHotelTimelineNodeDetails = (stay: BookedStay) => ({
  title: `Check in to ${stay.hotelName}`,
  time: formatClockTime(stay.checkInTime),
  nightStayText: `${getNumberOfNights(stay.checkInDate, stay.checkOutDate)} night stay`,
  addressText: formatHotelAddress(stay.address),
  cityCountryText: formatCityAndCountry(stay.address),
  cityProvinceCountryText: formatHotelAddress(stay.address, true, false),
  starRatingText: stay.rating ? `${stay.rating} star` : undefined,
});

/** Each time is on the clock of its station. */
export function getBladeTimelineNodeDetails(booking: BladeReservation) {
  const { originStationName, originStationCode, destinationStationName, destinationStationCode } = booking;
  const [from, to] = [originStationName || originStationCode, destinationStationName || destinationStationCode];
  const { departureDatetime, arrivalDatetime, originTimeZone, destinationTimeZone } = booking;
  return {
    title: ['Fly', from && `from ${from}`, to && `to ${to}`].filter(Boolean).join(' '),
    // The stations are minutes apart, so either's zone will do.
    departureTimeWithTimezone: formatPlaceTime(departureDatetime, originTimeZone ?? destinationTimeZone, CLOCK),
    arrivalTimeWithTimezone: formatPlaceTime(arrivalDatetime, destinationTimeZone ?? originTimeZone, CLOCK),
  };
}

/** "Ride to 15 Alder Court"; a ride by the hour has no destination. */
export function getRideTimelineNodeDetails(booking: BlacklaneBooking) {
  const destination = getLocationName(booking.dropoffLocation).split(',')[0];
  const rideText = booking.duration ? 'Chauffeur by the hour' : 'Chauffeur ride';
  return {
    title: destination ? `Ride to ${destination}` : rideText,
    time: formatPlaceTime(booking.scheduledPickupTime, booking.pickupTimezone, CLOCK),
  };
}

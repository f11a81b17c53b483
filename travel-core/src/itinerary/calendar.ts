import { buildBlacklaneCalendarEvent, isRideActive } from '../blacklane/booking';
import { getCalendarEventForBladeBooking } from '../blade/bookings';
import {
  type CalendarEventDetails,
  getCalendarEventForHotel,
  getCalendarEventsForTrip,
} from '../bookings/calendar-events';
import { isInactiveBookingStatus } from '../bookings/status';
import type { Trip, TripFlightBooking } from '../trips/types';

/**
 * Titled as on the flight's own page: by its title a phone's calendar knows an event that it holds already. Only a codeshare
 * flight is titled differently, since a trip doesn't have the operating carrier.
 */
const getFlightEvents = ({ slices, owner }: TripFlightBooking) =>
  getCalendarEventsForTrip(
    slices?.map(({ originCityName, destinationCityName, segments }) => ({
      origin: { cityName: originCityName },
      destination: { cityName: destinationCityName },
      segments: segments.map(({ flightNumber, departureTime, arrivalTime, ...segment }) => ({
        origin: segment.origin,
        destination: segment.destination,
        duration: segment.duration,
        departingAt: departureTime,
        arrivingAt: arrivalTime,
        marketingCarrier: owner,
        marketingCarrierFlightNumber: flightNumber,
      })),
    })),
  );

/** The bookings of a trip that will take place, as events for the device's calendar. */
export function getTripCalendarEvents(trip: Trip): CalendarEventDetails[] {
  const { flightBookings, hotelBookings, bladeBookings, blacklaneBookings } = trip;
  return [
    ...(flightBookings ?? []).filter(({ status }) => !isInactiveBookingStatus(status)).flatMap(getFlightEvents),
    ...(hotelBookings ?? [])
      .filter(({ status }) => !isInactiveBookingStatus(status))
      .map((stay) => getCalendarEventForHotel({ ...stay, name: stay.hotelName }, stay)),
    ...(bladeBookings ?? [])
      .filter(({ status }) => !isInactiveBookingStatus(status))
      .map(getCalendarEventForBladeBooking),
    ...(blacklaneBookings ?? []).filter(isRideActive).map(buildBlacklaneCalendarEvent),
  ];
}

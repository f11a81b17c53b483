import { getCountryName } from '@core/services/format/shared-formatters';
import type { CalendarDate } from '@core/services/time/calendar-date';
import { formatDate } from '@core/services/time/date-pattern';
import { parseInTimezone } from '@core/services/time/date-time';
import type { Segment } from '../flights/types';
import type { Hotel } from '../hotels/types';

/** One event for the device's calendar. */
export interface CalendarEventDetails {
  label: string;
  locationName: string;
  /** The clock time in `timeZone`, as in 2026-03-05T09:05:00. */
  startDateTime: string;
  endDateTime: string;
  timeZone: string | null;
  geoLocation?: { lat?: number; long?: number };
}

interface TripSlice {
  origin?: { cityName?: string | null };
  destination?: { cityName?: string | null };
  segments: Partial<Segment>[];
}

const CLOCK_TIME = 'YYYY-MM-DDTHH:mm:ss';

/** The arrival on the clocks of the departure airport, since an event has one zone. */
function getEndDateTime(arrivingAt: string, from?: string | null, to?: string | null): string {
  if (!from || !to) return formatDate(new Date(arrivingAt), CLOCK_TIME);
  return formatDate(parseInTimezone(parseInTimezone(arrivingAt, to), from), CLOCK_TIME);
}

function toFlightEvent(
  { origin: from, destination: to }: TripSlice,
  segment: Partial<Segment>,
): CalendarEventDetails[] {
  const { origin, destination, departingAt, arrivingAt, operatingCarrier, marketingCarrier } = segment;
  if (!departingAt || !arrivingAt) return [];
  const departure = origin?.name || from?.cityName || origin?.iataCode || 'Departure';
  const arrival = destination?.name || to?.cityName || destination?.iataCode || 'Arrival';
  const carrier = (operatingCarrier ?? marketingCarrier)?.name || 'Flight';
  const number = segment.operatingCarrierFlightNumber || segment.marketingCarrierFlightNumber;
  return [
    {
      label: `${departure} to ${arrival} (${[carrier, number].filter(Boolean).join(' ')})`,
      locationName: departure,
      startDateTime: departingAt,
      endDateTime: getEndDateTime(arrivingAt, origin?.timeZone, destination?.timeZone),
      timeZone: origin?.timeZone ?? null,
    },
  ];
}

export function getCalendarEventsForTrip(slices?: TripSlice[]): CalendarEventDetails[] {
  try {
    return (slices ?? []).flatMap((slice) => slice.segments.flatMap((segment) => toFlightEvent(slice, segment)));
  } catch (error) {
    console.error('Error generating calendar events for trip:', error);
    return [];
  }
}

interface Stay {
  checkInDate: CalendarDate | string;
  checkOutDate: CalendarDate | string;
}

type Property = Pick<Hotel, 'name' | 'address' | 'geolocation' | 'timezone' | 'checkInTime' | 'checkOutTime'>;

export function getCalendarEventForHotel(hotel: Property, { checkInDate, checkOutDate }: Stay): CalendarEventDetails {
  const { address, geolocation, timezone, checkInTime, checkOutTime } = hotel;
  const { street = '', city = '', stateProvince = '', countryCode } = address ?? {};
  return {
    label: hotel.name,
    locationName: [street, city, stateProvince, getCountryName(countryCode)].join(', '),
    geoLocation: { lat: geolocation?.latitude, long: geolocation?.longitude },
    timeZone: timezone ?? null,
    startDateTime: `${checkInDate}T${checkInTime || '00:00'}:00`,
    endDateTime: `${checkOutDate}T${checkOutTime || '00:00'}:00`,
  };
}

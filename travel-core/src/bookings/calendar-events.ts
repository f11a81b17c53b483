import { getCountryName } from '@core/services/format/shared-formatters';
import type { CalendarDate } from '@core/services/time/calendar-date';
import { formatDate } from '@core/services/time/date-pattern';
import { parseInTimezone } from '@core/services/time/date-time';
import { isKnownZone } from '@core/services/time/zone-offset';
import { add } from 'date-fns/add';
import { parseISODuration } from '../flights/slices';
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
function getEndDateTime({
  departingAt = '',
  arrivingAt = '',
  origin,
  destination,
  duration,
}: Partial<Segment>): string {
  const [from, to] = [origin?.timeZone, destination?.timeZone];
  if (isKnownZone(from) && isKnownZone(to))
    return formatDate(parseInTimezone(parseInTimezone(arrivingAt, to), from), CLOCK_TIME);
  const [start, end] = [new Date(departingAt), new Date(arrivingAt)];
  if (end > start) return formatDate(end, CLOCK_TIME);
  // Across the date line a flight lands before it left, which no calendar accepts.
  return formatDate(add(start, parseISODuration(duration)), CLOCK_TIME);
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
      endDateTime: getEndDateTime(segment),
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

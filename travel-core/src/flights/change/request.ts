import { type CalendarDate, toCalendarDate } from '@core/services/time/calendar-date';
import { PassengerType } from '../../travelers/enums';
import { type AirportOrAreaItem, toAirportItem } from '../airports';
import { getSliceDeparture } from '../itinerary';
import type { FlightBookingRecord, Itinerary, Slice } from '../types';
import { FlightChangeType } from './enums';
import type { FlightChangeFormValues, FlightChangeRequest } from './types';

function getDepartureDay(slice: Slice | undefined): CalendarDate | undefined {
  const departure = getSliceDeparture(slice);
  return departure && toCalendarDate(departure);
}

/** The days of departure at the airports, whatever the device's zone. */
export const getDatesFromBooking = ({ slices }: Itinerary) => ({
  departureDate: getDepartureDay(slices?.[0]),
  returnDate: getDepartureDay(slices?.[1]),
});

export function getPassengerCounts({ passengers }: Pick<FlightBookingRecord, 'passengers'>) {
  const count = (type: PassengerType) => passengers?.filter((passenger) => passenger.type === type).length ?? 0;
  return {
    adults: count(PassengerType.ADULT),
    children: count(PassengerType.CHILD),
    infants: count(PassengerType.INFANT),
  };
}

/** The change form, filled with the slice being changed; null when the booking has no such slice. */
export function getInitialFormValues(
  changeType: FlightChangeType,
  slices?: Slice[] | null,
): FlightChangeFormValues | null {
  const slice = slices?.[changeType === FlightChangeType.RETURN ? 1 : 0];
  const departureDate = getDepartureDay(slice);
  if (!slice || !departureDate) return null;
  return {
    from: toAirportItem(slice.origin),
    to: toAirportItem(slice.destination),
    departureDate,
    returnDate: changeType === FlightChangeType.BOTH ? getDepartureDay(slices?.[1]) : undefined,
  };
}

const toRequestSlice = (
  slice: Slice,
  from: AirportOrAreaItem,
  to: AirportOrAreaItem,
  date?: CalendarDate,
): FlightChangeRequest['slices'][number] => ({
  sliceId: slice.id ?? '',
  origin: from.iataCode,
  destination: to.iataCode,
  departureDate: date ?? '',
  cabinClass: null,
});

interface FlightChange {
  bookingId: string;
  booking: Itinerary;
  formData: FlightChangeFormValues;
  changeType: FlightChangeType;
}

export function formatFlightChangeRequest({
  bookingId,
  booking,
  formData,
  changeType,
}: FlightChange): FlightChangeRequest {
  const [outbound, inbound] = booking.slices ?? [];
  const { from, to, departureDate, returnDate } = formData;
  const slices: FlightChangeRequest['slices'] = [];
  if (outbound && changeType !== FlightChangeType.RETURN)
    slices.push(toRequestSlice(outbound, from, to, departureDate));
  if (inbound && changeType === FlightChangeType.BOTH) slices.push(toRequestSlice(inbound, to, from, returnDate));
  // For a change of the return alone, the form holds the return flight's own route.
  if (inbound && changeType === FlightChangeType.RETURN) slices.push(toRequestSlice(inbound, from, to, returnDate));
  return { bookingId, slices };
}

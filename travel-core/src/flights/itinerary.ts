import { addDays } from 'date-fns/addDays';
import { formatTravelTime, readAirportTime, toDeviceInstant } from '../dates';
import { getFlightNumberText } from './slice-texts';
import type { Itinerary, Slice } from './types';

/** The latest departure of any segment, as the service wrote it. Ages and passports are checked against it. */
export function getLastDepartureDate(itinerary?: Itinerary | null): string | null {
  let last: string | null = null;
  for (const { departingAt } of itinerary?.slices?.flatMap(({ segments }) => segments) ?? []) {
    // An unreadable time is NaN, which is never later.
    if (toDeviceInstant(departingAt) > (last ? toDeviceInstant(last) : 0)) last = departingAt;
  }
  return last;
}

export function getDayAfterLastDepartureDate(itinerary?: Itinerary | null): Date | undefined {
  const departure = getLastDepartureDate(itinerary);
  return departure ? addDays(toDeviceInstant(departure), 1) : undefined;
}

/** When a slice leaves, on the clocks at its airport. */
export function getSliceDeparture(slice: Slice | undefined) {
  const segment = slice?.segments[0];
  return segment?.departingAt ? readAirportTime(segment.departingAt, segment.origin.timeZone) : undefined;
}

export const getRoundTripText = (slices?: Slice[] | null) => (slices && slices.length > 1 ? 'Round trip' : 'One way');

/** "Thu, Mar 5 - Thu, Mar 12", or whichever of the two is known. */
export const formatTimeline = (departure?: string, returnArrival?: string): string =>
  [departure, returnArrival]
    .map((time) => formatTravelTime(time, 'ddd, MMM D'))
    .filter(Boolean)
    .join(' - ');

export function getFlightSummary(slices?: Slice[] | null) {
  const [first, ...later] = slices ?? [];
  if (!first)
    return { destinationIata: '', originToDestinationTitle: '', roundTripText: '', timelineText: '', title: '' };
  const destination = first.destination.cityName ?? first.destination.name;
  return {
    destinationIata: first.destination.iataCode,
    originToDestinationTitle: `${first.origin.cityName ?? first.origin.name} to ${destination}`,
    roundTripText: getRoundTripText(slices),
    timelineText: formatTimeline(first.segments[0]?.departingAt, later.at(-1)?.segments.at(-1)?.arrivingAt),
    title: `Trip to ${destination}`,
  };
}

/** "5 Mar", "5 - 12 Mar" or "28 Mar - 4 Apr". Only the months are compared, not the years. */
function formatDepartureRange(outbound: Slice, inbound: Slice | undefined): string {
  const start = getSliceDeparture(outbound);
  const end = getSliceDeparture(inbound);
  if (!start) return '';
  if (!end) return start.format('D MMM');
  return `${start.format(start.getMonth() === end.getMonth() ? 'D' : 'D MMM')} - ${end.format('D MMM')}`;
}

/** The header of a booked flight. Needs at least one slice. */
export function getFlightBookingDetails({ slices }: { slices: Slice[] }) {
  const [outbound, inbound] = slices as [Slice, ...Slice[]];
  return {
    itineraryText: `${outbound.origin.iataCode} - ${outbound.destination.iataCode}`,
    carrierLogo: outbound.segments[0]?.marketingCarrier?.logoSymbolUrl,
    flightNumberText: getFlightNumberText(outbound),
    departureText: getSliceDeparture(outbound)?.format('h:mm A') ?? '',
    dateRangeText: formatDepartureRange(outbound, inbound),
  };
}

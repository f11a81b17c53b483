import { isInactiveBookingStatus } from '../bookings/status';
import { type BookingStatus, BookingTypes } from '../bookings/types';
import { toDeviceInstant } from '../dates';
import { formatTimeline } from './itinerary';
import type { FlightBookingDetails, FlightBookingResponse, FlightOwner, Segment, Slice } from './types';

interface FlightLabels {
  /** "DL123" in a record built from a booking response, else the operating carrier's number. */
  flightNumber?: string;
  /** The carrier's code in a record built from a booking response, else its name. */
  marketingCarrier?: string;
}

export interface BookingListSegment extends FlightLabels, Pick<Segment, 'id' | 'origin' | 'destination' | 'duration'> {
  departureTime?: string;
  arrivalTime?: string;
}

export interface BookingListSlice {
  /** IATA codes. */
  origin: string;
  destination: string;
  originCityName?: string | null;
  destinationCityName?: string | null;
  segments: BookingListSegment[];
}

/** A flight in a list of bookings. */
export interface FlightBookingWithType {
  type: typeof BookingTypes.FLIGHT;
  id: string;
  status: BookingStatus;
  owner?: FlightOwner;
  bookingReference: string;
  slices: BookingListSlice[] | null;
  /** Only in a record built from a booking response. */
  rawSlices?: Slice[] | null;
}

const toListSlices = (
  slices: Slice[] | null | undefined,
  getLabels: (segment: Segment) => FlightLabels,
): BookingListSlice[] | null =>
  slices?.map(({ origin, destination, segments }) => ({
    origin: origin.iataCode,
    destination: destination.iataCode,
    originCityName: origin.cityName || origin.name,
    destinationCityName: destination.cityName || destination.name,
    segments: segments.map((segment) => ({
      id: segment.id,
      origin: segment.origin,
      destination: segment.destination,
      duration: segment.duration,
      departureTime: segment.departingAt,
      arrivalTime: segment.arrivingAt,
      ...getLabels(segment),
    })),
  })) ?? null;

export const convertFlightBookingDetailsToFlightBookingWithType = (
  booking: FlightBookingDetails,
): FlightBookingWithType => ({
  type: BookingTypes.FLIGHT,
  id: booking.id ?? '',
  status: booking.status,
  owner: booking.owner ?? undefined,
  bookingReference: booking.bookingReference ?? '',
  slices: toListSlices(booking.slices, (segment) => ({
    flightNumber: segment.operatingCarrierFlightNumber,
    marketingCarrier: segment.marketingCarrier?.name,
  })),
});

export const bookFlightResponseToFlightBookingWithType = (
  response: FlightBookingResponse,
  owner: FlightOwner,
): FlightBookingWithType => ({
  type: BookingTypes.FLIGHT,
  id: response.id,
  status: response.status === 'IN_PROGRESS' ? 'PENDING' : response.status,
  owner,
  bookingReference: response.bookingReference,
  slices: toListSlices(response.slices, ({ marketingCarrier, marketingCarrierFlightNumber }) => ({
    flightNumber: `${marketingCarrier?.iataCode ?? ''}${marketingCarrierFlightNumber ?? ''}`,
    marketingCarrier: marketingCarrier?.iataCode,
  })),
  rawSlices: response.slices,
});

/** What a trip's flights and those of the bookings list have in common. */
interface OrderedFlight {
  status: BookingStatus;
  slices: { segments: Pick<BookingListSegment, 'departureTime'>[] }[] | null;
}

function getDepartureInstant({ slices }: OrderedFlight): number {
  const departure = slices?.[0]?.segments[0]?.departureTime;
  return (departure && toDeviceInstant(departure)) || Number.MAX_SAFE_INTEGER;
}

/** Active bookings before canceled and failed ones; in each group by departure, those without one last. */
export const getOrderedFlightBookings = <Booking extends OrderedFlight>(bookings: readonly Booking[]): Booking[] =>
  bookings
    .map((booking) => ({
      booking,
      group: isInactiveBookingStatus(booking.status) ? 1 : 0,
      departure: getDepartureInstant(booking),
    }))
    .sort((a, b) => a.group - b.group || a.departure - b.departure)
    .map(({ booking }) => booking);

/** The labels of a flight in a list of bookings. */
export function getFormattedFlightData({ owner, slices }: Pick<FlightBookingWithType, 'owner' | 'slices'>) {
  const [first, ...later] = slices ?? [];
  if (!first) return { originDestination: '', timelineText: '', airlineName: '', destinationIata: '' };
  return {
    originDestination: `${first.originCityName || first.origin} to ${first.destinationCityName || first.destination}`,
    timelineText: formatTimeline(first.segments[0]?.departureTime, later.at(-1)?.segments.at(-1)?.arrivalTime),
    airlineName: first.segments[0]?.marketingCarrier || owner?.name || '',
    destinationIata: first.destination,
  };
}

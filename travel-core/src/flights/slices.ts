import { FlightStopsType } from './enums';
import type { FlightCarrier, FlightPlace, Segment, SegmentPassenger, Slice } from './types';

export interface FlightDuration {
  days: number;
  hours: number;
  minutes: number;
}

interface SliceEnd {
  iataCode: string;
  cityName: string;
}

interface FlightTimes {
  departure: string;
  /** Empty when it isn't known. */
  arrival: string;
}

export interface FormattedSlice
  extends Pick<Slice, 'id' | 'comparisonKey' | 'fareBrandName' | 'conditions' | 'segments'> {
  origin: SliceEnd;
  destination: SliceEnd;
  times: FlightTimes;
  /** Connections; pit stops are counted apart. */
  numberOfStops: number;
  numberOfPitStops: number;
  duration: FlightDuration;
  flightStopsType: FlightStopsType;
}

interface SegmentEnd extends SliceEnd {
  terminal?: string | null;
  airportName: string;
}

export interface FormattedSegment extends Pick<Segment, 'aircraft' | 'stops'> {
  segmentId: string;
  times: FlightTimes;
  origin: SegmentEnd;
  destination: SegmentEnd;
  carriers: {
    marketing?: FlightCarrier;
    operating?: FlightCarrier;
    marketingFlightNumber?: string;
    operatingFlightNumber?: string;
  };
  cabinName?: string | null;
  duration: FlightDuration;
}

export interface Layover {
  airportCode: string;
  cityName: string;
  arrivalTime?: string;
  departureTime: string;
  /** Only when the next flight leaves from another airport. */
  airportChange?: {
    arrivalAirportCode: string;
    departureAirportCode: string;
    arrivalAirportName: string;
    departureAirportName: string;
  };
}

export function parseISODuration(duration?: string | null): FlightDuration {
  const read = (pattern: RegExp) => Number(duration?.match(pattern)?.[1] ?? 0);
  // An M before the T would be months.
  return { days: read(/(\d+)D/), hours: read(/(\d+)H/), minutes: read(/T.*?(\d+)M/) };
}

export const getFlightStopsType = (numberOfStops: number, numberOfPitStops: number): FlightStopsType =>
  numberOfStops === 0 && numberOfPitStops === 0 ? FlightStopsType.NON_STOP : FlightStopsType.MULTI_STOP;

/** The passenger whose cabin, bags and amenities stand for the whole slice. */
export const getFirstPassenger = (slice: Slice | undefined): SegmentPassenger | undefined =>
  slice?.segments[0]?.passengers?.[0];

const toSliceEnd = ({ iataCode, cityName }: FlightPlace): SliceEnd => ({ iataCode, cityName: cityName ?? '' });

export function formatSliceData(slice: Slice): FormattedSlice {
  const { id, comparisonKey, fareBrandName, conditions, segments } = slice;
  const numberOfStops = Math.max(segments.length - 1, 0);
  const numberOfPitStops = segments.reduce((count, { stops }) => count + (stops?.length ?? 0), 0);
  return {
    id,
    comparisonKey,
    fareBrandName,
    conditions,
    segments,
    origin: toSliceEnd(slice.origin),
    destination: toSliceEnd(slice.destination),
    times: { departure: segments[0]?.departingAt ?? '', arrival: segments.at(-1)?.arrivingAt ?? '' },
    numberOfStops,
    numberOfPitStops,
    duration: parseISODuration(slice.duration),
    flightStopsType: getFlightStopsType(numberOfStops, numberOfPitStops),
  };
}

export const formatSegmentData = ({ segments }: Pick<Slice, 'segments'>): FormattedSegment[] =>
  segments.map((segment) => ({
    segmentId: segment.id,
    times: { departure: segment.departingAt, arrival: segment.arrivingAt ?? '' },
    origin: { ...toSliceEnd(segment.origin), terminal: segment.originTerminal, airportName: segment.origin.name },
    destination: {
      ...toSliceEnd(segment.destination),
      terminal: segment.destinationTerminal,
      airportName: segment.destination.name,
    },
    carriers: {
      marketing: segment.marketingCarrier,
      operating: segment.operatingCarrier,
      marketingFlightNumber: segment.marketingCarrierFlightNumber,
      operatingFlightNumber: segment.operatingCarrierFlightNumber,
    },
    aircraft: segment.aircraft,
    cabinName: segment.passengers?.[0]?.cabinClassMarketingName,
    stops: segment.stops,
    duration: parseISODuration(segment.duration),
  }));

function toLayover({ destination, arrivingAt }: Segment, { origin, departingAt }: Segment): Layover {
  const layover = {
    airportCode: destination.iataCode,
    cityName: destination.cityName ?? '',
    arrivalTime: arrivingAt,
    departureTime: departingAt,
  };
  if (origin.iataCode === destination.iataCode) return layover;
  return {
    ...layover,
    airportChange: {
      arrivalAirportCode: destination.iataCode,
      departureAirportCode: origin.iataCode,
      arrivalAirportName: destination.name,
      departureAirportName: origin.name,
    },
  };
}

export function getSegmentDetailsForSlice(slice: Pick<Slice, 'segments'>) {
  const layovers = slice.segments.flatMap((segment, index) => {
    const next = slice.segments[index + 1];
    return next ? [toLayover(segment, next)] : [];
  });
  return { segments: formatSegmentData(slice), layovers };
}

/** Pit stops and connections in travel order. */
export const getTransitAirportIataCodes = ({ segments }: Pick<Slice, 'segments'>): string[] =>
  segments.flatMap(({ stops, destination }, index) => {
    const codes = stops?.map(({ airport }) => airport.iataCode) ?? [];
    return index < segments.length - 1 ? [...codes, destination.iataCode] : codes;
  });

const toPlace = ({ iataCode, cityName }: SliceEnd): FlightPlace => ({
  id: iataCode,
  iataCode,
  iataCityCode: iataCode,
  name: cityName,
  cityName,
  city: { name: cityName, id: iataCode, iataCountryCode: '', iataCode },
  type: '',
  timeZone: '',
  icaoCode: '',
  iataCountryCode: '',
  longitude: 0,
  latitude: 0,
  airports: null,
});

/** Back to the service's shape. What formatting dropped, such as coordinates, comes back empty. */
export function formattedSliceToSlice(slice: FormattedSlice): Slice {
  const { id, conditions, segments, comparisonKey, fareBrandName } = slice;
  const { days, hours, minutes } = slice.duration;
  return {
    id,
    conditions,
    segments,
    comparisonKey,
    fareBrandName,
    origin: toPlace(slice.origin),
    destination: toPlace(slice.destination),
    duration: `P${days > 0 ? `${days}D` : ''}T${hours}H${minutes}M`,
    ngsShelf: 0,
    originType: '',
    destinationType: '',
  };
}

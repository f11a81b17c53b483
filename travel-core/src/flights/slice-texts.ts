import { pluralizeUnit } from '@core/services/text/words';
import { getCurrentTimestamp } from '@core/services/time/current-time';
import { calculateDayBoundariesCrossed, formatTravelTime, readAirportTime } from '../dates';
import { getPassengerTripTypeTextFromPassengers } from '../travelers/passenger-texts';
import { FlightStopsType } from './enums';
import {
  type FlightDuration,
  type FormattedSegment,
  type FormattedSlice,
  getFlightStopsType,
  getTransitAirportIataCodes,
  parseISODuration,
} from './slices';
import type { FlightCarrier, Itinerary, OfferPassenger, Segment, Slice } from './types';

/** Without minutes the text ends in a blank: "5h ". */
const formatShortDuration = ({ days, hours, minutes }: FlightDuration) =>
  `${days > 0 ? `${days}d ` : ''}${hours > 0 ? `${hours}h ` : ''}${minutes > 0 ? `${minutes}m` : ''}`;

/** "1d 2h 5m" */
export const getStringFromDuration = (duration: FlightDuration): string => formatShortDuration(duration).trim();

interface StopsInput {
  /** A formatted slice brings its own counts. */
  slice?: Slice | FormattedSlice;
  numberOfStops?: number;
  numberOfPitStops?: number;
  showTransitStops?: boolean;
}

/** "Nonstop", "2 stops" or "1 stop (ORD)". */
export function getNumStopsText({ slice, showTransitStops = false, ...counts }: StopsInput): string {
  const { numberOfStops = 0, numberOfPitStops = 0 } = slice && 'numberOfStops' in slice ? slice : counts;
  if (getFlightStopsType(numberOfStops, numberOfPitStops) === FlightStopsType.NON_STOP) return 'Nonstop';
  const text = pluralizeUnit({ count: numberOfStops + numberOfPitStops, singularUnitName: 'stop', showCount: true });
  return showTransitStops && slice ? `${text} (${getTransitAirportIataCodes(slice).join(', ')})` : text;
}

/** One line a pit stop, as in "1h 5m stop • Dakar (DSS)"; null without any. */
export function getPitStopTextForSegment({ stops }: Pick<Segment, 'stops'>): string[] | null {
  if (!stops?.length) return null;
  return stops.map(
    ({ airport, duration }) =>
      `${formatShortDuration(parseISODuration(duration))} stop • ${airport.cityName ?? airport.name} (${airport.iataCode})`,
  );
}

/** Without both codes, the names tell two airlines apart. */
const getOtherOperatorName = (marketing?: FlightCarrier, operating?: FlightCarrier) =>
  marketing && operating && operating.iataCode !== marketing.iataCode && operating.name !== marketing.name
    ? operating.name
    : undefined;

export function getCarrierTextForSegment(
  { carriers, cabinName, aircraft }: Partial<Pick<FormattedSegment, 'carriers' | 'cabinName' | 'aircraft'>>,
  hideCabin = false,
): string {
  if (!carriers) return '';
  const { marketing, operating, marketingFlightNumber, operatingFlightNumber } = carriers;
  const { name, iataCode } = marketing ?? operating ?? {};
  const operator = getOtherOperatorName(marketing, operating);
  return [
    [name, iataCode, marketingFlightNumber ?? operatingFlightNumber].filter(Boolean).join(' '),
    operator && `Operated by ${operator}`,
    !hideCabin && cabinName,
    aircraft?.name,
  ]
    .filter(Boolean)
    .join(' • ');
}

/** "UA 123", or "UA 123, UA 456" with a connection. */
export const getFlightNumberText = ({ segments }: Pick<Slice, 'segments'>): string =>
  segments
    .map((segment) =>
      [segment.marketingCarrier?.iataCode, segment.marketingCarrierFlightNumber].filter(Boolean).join(' '),
    )
    .filter(Boolean)
    .join(', ');

export const getDayBoundariesCrossedForFlight = ({ times }: Pick<FormattedSlice, 'times'>): number =>
  calculateDayBoundariesCrossed(times.departure, times.arrival);

/** The day of a slice's departure or arrival; today when that isn't known. */
export function getFlightDate({
  slice,
  format = 'ddd, MMM D',
  forArrival = false,
}: {
  slice?: Pick<FormattedSlice, 'times'> | null;
  format?: string;
  forArrival?: boolean;
}): string {
  const time = forArrival ? slice?.times.arrival : slice?.times.departure;
  return formatTravelTime(time || new Date(getCurrentTimestamp()), format);
}

function formatAdditionalDays(days: number): string | null {
  if (days === 0) return null;
  return days > 0 ? `+${days}` : String(days);
}

export function extractSliceInfo(slice: FormattedSlice) {
  const { departure, arrival } = slice.times;
  const { marketingCarrier, operatingCarrier, passengers, origin } = slice.segments[0] ?? {};
  const carrier = marketingCarrier?.name || operatingCarrier?.name || '';
  const operator = getOtherOperatorName(marketingCarrier, operatingCarrier);
  const departureAtAirport = readAirportTime(departure, origin?.timeZone);
  return {
    originIataCode: slice.origin.iataCode,
    originCity: slice.origin.cityName,
    destinationIataCode: slice.destination.iataCode,
    destinationCity: slice.destination.cityName,
    stopsText: getNumStopsText({ slice }),
    departureTimeWithTimezone: departureAtAirport.format(departureAtAirport.zone ? 'h:mm A (z)' : 'h:mm A'),
    departureTime: formatTravelTime(departure, 'h:mm a'),
    departureTimeCaps: formatTravelTime(departure, 'h:mm A'),
    departureDate: formatTravelTime(departure, 'ddd, MMM D'),
    arrivalTime: formatTravelTime(arrival, 'h:mm a'),
    arrivalTimeCaps: formatTravelTime(arrival, 'h:mm A'),
    arrivalDate: formatTravelTime(arrival, 'ddd, MMM D'),
    durationText: formatShortDuration(slice.duration),
    numberOfTravelers: passengers?.length ?? 0,
    marketingCarrier,
    operatingCarrier,
    carrierLabel: operator ? `${carrier} (Operated by ${operator})` : carrier,
    carrierName: operator ? `${carrier} • Operated by ${operator}` : carrier,
    additionalDays: formatAdditionalDays(getDayBoundariesCrossedForFlight(slice)),
  };
}

export function getFareNamePassengerTextForSlices({
  slices,
  passengers,
}: Itinerary & { passengers?: OfferPassenger[] | null }) {
  const numPassengerText = getPassengerTripTypeTextFromPassengers(passengers ?? []);
  return {
    outboundSlice: { fareName: slices?.[0]?.fareBrandName ?? '', numPassengerText },
    inboundSlice: { fareName: slices?.[1]?.fareBrandName ?? '', numPassengerText },
  };
}

import type { ParamsOf } from '@core/services/navigation/route-params';
import { isCalendarDate } from '@core/services/time/calendar-date';
import { type AirportOrAreaItem, createAirportOrAreaItemFromCode, isSamePlace } from '@travel/flights/airports';
import { CabinClass } from '@travel/flights/enums';
import { clampPassengers, MAX_PASSENGERS } from '@travel/search/party-size';

export interface FlightSearch {
  origin: AirportOrAreaItem;
  destination: AirportOrAreaItem;
  departureDate: string;
  /** Only for a round trip. */
  returnDate?: string;
  adults: number;
  children: number;
  infants: number;
  tripId?: string;
  showAwardPrice: boolean;
  awardPriceCabinClass?: CabinClass;
}

/** Names of the airports that were searched for, since an address holds only their codes. */
const knownAirports = new Map<string, AirportOrAreaItem>();

function readAirport(airport: AirportOrAreaItem | string | undefined): AirportOrAreaItem | undefined {
  if (!airport) return undefined;
  if (typeof airport === 'string') return knownAirports.get(airport) ?? createAirportOrAreaItemFromCode(airport);
  knownAirports.set(airport.iataCode, airport);
  return airport;
}

/** Reads the parameters of other screens and those of a link; undefined when they name no whole search. */
export function readFlightSearch(params: ParamsOf<'FlightSearch'>): FlightSearch | undefined {
  const { departureDate = '', returnDate, tripId, showAwardPrice = false, awardPriceCabinClass } = params ?? {};
  const origin = readAirport(params?.origin);
  const destination = readAirport(params?.destination);
  if (!origin || !destination || isSamePlace(origin, destination) || !isCalendarDate(departureDate)) return;
  const count = (value: number | string | undefined, defaultValue = 0, max?: number) =>
    clampPassengers({ value: value?.toString(), defaultValue, min: defaultValue, max });
  const adults = count(params?.adults, 1);
  return {
    origin,
    destination,
    departureDate,
    ...(returnDate && isCalendarDate(returnDate) && returnDate >= departureDate && { returnDate }),
    adults,
    children: count(params?.children, 0, MAX_PASSENGERS - adults),
    infants: count(params?.infants, 0, adults),
    ...(tripId && { tripId }),
    showAwardPrice,
    ...(awardPriceCabinClass && { awardPriceCabinClass }),
  };
}

/** The search in the form that a browser's address can hold, so that a reload finds it again. */
export const toAddressParams = ({ origin, destination, adults, children, infants, ...search }: FlightSearch) => ({
  ...search,
  origin: origin.iataCode,
  destination: destination.iataCode,
  adults: String(adults),
  children: String(children),
  infants: String(infants),
});

export const getPartySize = ({ adults, children, infants }: FlightSearch) => adults + children + infants;

/** What a list's prices cover. Before the return flight is chosen, they are those of the cheapest one. */
export function getTotalNote(search: FlightSearch, isOutbound: boolean): string {
  const party = getPartySize(search) > 1 ? ` for ${getPartySize(search)}` : '';
  if (!search.returnDate) return `Total${party}, with taxes`;
  return `${isOutbound ? 'Lowest round trip total' : 'Round trip total'}${party}, with taxes`;
}

export const CABIN_SECTIONS = [
  { id: CabinClass.ECONOMY, label: 'Economy' },
  { id: CabinClass.PREMIUM_ECONOMY, label: 'Premium Economy' },
  { id: CabinClass.BUSINESS, label: 'Business/First' },
] as const;

export const AWARD_SECTION = { id: 'award', label: 'Award' } as const;

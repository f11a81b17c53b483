/** The queries of travel links. Names, order and date format are read by the website too. */
import { IS_LOWER_ENVIRONMENT } from '@core/services/config/environment';
import { toCalendarDate } from '@core/services/time/calendar-date';
import { formatDate } from '@core/services/time/date-pattern';
import { addDays } from 'date-fns/addDays';
import type { AirportOrAreaItem } from '../flights/airports';

export const ZELK_TRAVEL_SEARCH_DATE_FORMAT = 'YYYY-MM-DD';

/** Loyalty programs and partners, as travel links name them. */
export const loyaltyIds = {
  ZELK_TRAVEL: 'zelk-travel-portal',
  AWAYZ: 'awayz',
  BLADE: 'blade',
  AADVANTAGE: '0061',
  AEROPLAN: '0062',
  SKYWARDS: '4616',
  FLYING_BLUE: '5011',
  HAWAIIAN: '2053',
  TURKISH: '2362',
  VIRGIN: '5010',
  UNITED: '5003',
} as const;

type Day = Date | string;

const toDay = (day: Day) => (typeof day === 'string' ? day : formatDate(day, ZELK_TRAVEL_SEARCH_DATE_FORMAT));

/** Form-encoded, in the given order. */
const toQuery = (parameters: Record<string, string | number | false | undefined>) =>
  new URLSearchParams(
    Object.entries(parameters).flatMap(([name, value]) =>
      value === undefined || value === false ? [] : [[name, String(value)]],
    ),
  ).toString();

interface FlightCriteria {
  from: Pick<AirportOrAreaItem, 'iataCode'>;
  to: Pick<AirportOrAreaItem, 'iataCode'>;
  departDate: Day;
  returnDate?: Day;
  numAdults: number;
  numChildren: number;
  numInfants: number;
  tripId?: string;
}

export const constructZelkFlightSearchQueryParams = (criteria: FlightCriteria): string =>
  toQuery({
    origin: criteria.from.iataCode,
    destination: criteria.to.iataCode,
    departureDate: toDay(criteria.departDate),
    adults: criteria.numAdults,
    children: criteria.numChildren,
    infants: criteria.numInfants,
    returnDate: criteria.returnDate && toDay(criteria.returnDate),
    tripId: criteria.tripId || undefined,
  });

export interface HotelCriteria {
  checkInDate: Day;
  checkOutDate: Day;
  numGuestAdults: number;
  numRooms: number;
  /** As in "4,7". */
  childrenAges?: string;
  /** The destination's location search. */
  searchId?: string;
  destinationName?: string;
  tripId?: string;
  showFees?: boolean;
}

export const HOTEL_DEFAULT_SEARCH_PARAMS = { numGuestAdults: 2, numRooms: 1 } as const;
/** The fewest stars, which takes every hotel. */
export const DEFAULT_MIN_RATING = 1;

export const constructZelkHotelSearchQueryParams = (criteria: HotelCriteria): string =>
  toQuery({
    checkInDate: toDay(criteria.checkInDate),
    checkOutDate: toDay(criteria.checkOutDate),
    numGuestAdults: criteria.numGuestAdults,
    childrenAges: criteria.childrenAges ?? '',
    numRooms: criteria.numRooms,
    searchId: criteria.searchId ?? '',
    destinationName: criteria.destinationName ?? '',
    minRating: DEFAULT_MIN_RATING,
    tripId: criteria.tripId || undefined,
  });

export const constructZelkHotelDrillinQueryParams = (criteria: HotelCriteria): string =>
  toQuery({
    checkInDate: toDay(criteria.checkInDate),
    checkOutDate: toDay(criteria.checkOutDate),
    numGuestAdults: criteria.numGuestAdults,
    childrenAges: criteria.childrenAges ?? '',
    numRooms: criteria.numRooms,
    tripId: criteria.tripId || undefined,
    showFees: criteria.showFees && 'true',
  });

/** To be appended to a query. */
export const buildSegmentQueryParam = (segmentId?: string | null): string =>
  segmentId ? `&segmentId=${encodeURIComponent(segmentId)}` : '';

/** One night, two weeks ahead, in the default destination. */
export function generateDefaultHotelSearchParams(today = new Date()): HotelCriteria {
  return {
    searchId: 'dXJuOm1ieHBsYzpEZTVJN0E',
    checkInDate: toCalendarDate(addDays(today, 14)),
    checkOutDate: toCalendarDate(addDays(today, 15)),
    ...HOTEL_DEFAULT_SEARCH_PARAMS,
  };
}

const BLADE_HOSTS = { production: 'https://www.blade.example', test: 'https://qa.blade.example' };

interface BladeLink {
  airportCode: string;
  direction: string;
  date: string;
  time: string;
  flightType: string;
  numberOfAdults: number;
  isProd?: boolean;
}

/** The partner's booking site. Only builds for testing can reach its test site. */
export function constructBladeSearchUrl({ isProd = true, ...search }: BladeLink): string {
  const host = IS_LOWER_ENVIRONMENT && !isProd ? BLADE_HOSTS.test : BLADE_HOSTS.production;
  const query = toQuery({
    airport: search.airportCode,
    direction: search.direction.toLowerCase(),
    date: search.date,
    time: search.time,
    flight_type: search.flightType,
    adults: search.numberOfAdults,
  });
  return `${host}/partner_booking/flight_search?${query}`;
}

import { zoomLevelToRegion } from '@core/features/map/geometry';
import type { ParamsOf } from '@core/services/navigation/route-params';
import { isCalendarDate, toCalendarDate } from '@core/services/time/calendar-date';
import { getNumberOfNights } from '@travel/hotels/stays';
import type { LocationSearchResult } from '@travel/hotels/types';
import { normalizeCoordinates } from '@travel/search/coordinates';
import { HOTEL_DEFAULT_SEARCH_PARAMS } from '@travel/search/links';
import { getChildrenAgesAsArray } from '@travel/search/party-size';
import { addDays } from 'date-fns/addDays';
import { HotelSortOptions, type RouteFilters } from './filters';
import type { HotelStay } from './requests';

/** Links carry texts in place of numbers and lists. */
export interface HotelStayParams {
  checkInDate?: string;
  checkOutDate?: string;
  numGuestAdults?: number | string;
  numRooms?: number | string;
  childrenAges?: number[] | string;
  /** The trip that a booking will join. */
  tripId?: string;
}

export const MAX_ROOMS = 8;
export const MAX_ADULTS = 16;
export const MAX_CHILDREN = 8;
export const MAX_CHILD_AGE = 17;
const DAYS_AHEAD = 14;

const readCount = (value: number | string | undefined, fallback: number, max: number) =>
  Math.min(Math.max(Math.trunc(Number(value)) || fallback, 1), max);

const readAges = (ages: HotelStayParams['childrenAges']) =>
  (typeof ages === 'string' ? getChildrenAgesAsArray(ages) : (ages ?? []))
    .filter((age) => Number.isInteger(age) && age >= 0 && age <= MAX_CHILD_AGE)
    .slice(0, MAX_CHILDREN);

/**
 * Without usable dates the stay is one night, two weeks ahead. One that has begun, as in results that were left open past
 * midnight, begins today with as many nights.
 */
function readDates({ checkInDate = '', checkOutDate = '' }: HotelStayParams, today: Date) {
  const startIn = (days: number, nights: number) => ({
    checkInDate: toCalendarDate(addDays(today, days)),
    checkOutDate: toCalendarDate(addDays(today, days + nights)),
  });
  const now = toCalendarDate(today);
  const isStay = isCalendarDate(checkInDate) && isCalendarDate(checkOutDate) && checkInDate < checkOutDate;
  if (!isStay || checkOutDate < now) return startIn(DAYS_AHEAD, 1);
  return checkInDate < now ? startIn(0, getNumberOfNights(checkInDate, checkOutDate)) : { checkInDate, checkOutDate };
}

export function readHotelStay(params: HotelStayParams = {}, today = new Date()): HotelStay {
  const { numGuestAdults, numRooms, childrenAges } = params;
  const defaults = HOTEL_DEFAULT_SEARCH_PARAMS;
  return {
    ...readDates(params, today),
    numGuestAdults: readCount(numGuestAdults, defaults.numGuestAdults, MAX_ADULTS),
    childrenAges: readAges(childrenAges),
    numRooms: readCount(numRooms, defaults.numRooms, MAX_ROOMS),
  };
}

/** A stay in the form that a browser's address can hold, so that a reload finds it again. */
export const toStayAddress = ({ checkInDate, checkOutDate, numGuestAdults, childrenAges, numRooms }: HotelStay) => ({
  checkInDate,
  checkOutDate,
  numGuestAdults: String(numGuestAdults),
  numRooms: String(numRooms),
  childrenAges: childrenAges.join(','),
});

export interface HotelSearchRegion {
  latitude: number;
  longitude: number;
  /** Kilometers. */
  radius: number;
  latitudeDelta: number;
  longitudeDelta: number;
}

const DEFAULT_ZOOM = 12;
const DEFAULT_RADIUS_KM = 5;

export interface HotelSearch {
  stay: HotelStay;
  searchId?: string;
  destination?: LocationSearchResult;
  destinationName: string;
  tripId?: string;
  view: 'list' | 'map';
  filters: RouteFilters;
  region?: HotelSearchRegion;
}

const readNumber = (value: number | string | undefined) => {
  const number = value === undefined || value === '' ? Number.NaN : Number(value);
  return Number.isFinite(number) ? number : undefined;
};

/** Names of the places that were searched for, since an address holds only their ids. */
const knownDestinations = new Map<string, LocationSearchResult>();

/** Reads the parameters of other screens and those of a link; undefined when they name no place. */
export function readHotelSearch(params: ParamsOf<'HotelSearch'> = {}, today = new Date()): HotelSearch | undefined {
  const { searchId, destinationName = '', tripId, amenities, sort, dvra, listView, zoom, radius } = params;
  const center = normalizeCoordinates(readNumber(params.latitude), readNumber(params.longitude));
  if (!searchId && !center) return undefined;
  if (searchId && params.destination) knownDestinations.set(searchId, params.destination);
  return {
    stay: readHotelStay(params, today),
    searchId,
    destination: params.destination ?? knownDestinations.get(searchId ?? ''),
    destinationName,
    tripId,
    view: listView === false ? 'map' : 'list',
    filters: {
      amenities,
      minPrice: readNumber(params.minPrice),
      maxPrice: readNumber(params.maxPrice),
      // Links write 0 for every rating.
      minRating: readNumber(params.minRating) || undefined,
      sort: sort && Object.hasOwn(HotelSortOptions, sort) ? (sort as HotelSortOptions) : undefined,
      dvra,
    },
    region: center && {
      ...zoomLevelToRegion(center.latitude, center.longitude, readNumber(zoom) ?? DEFAULT_ZOOM),
      radius: readNumber(radius) ?? DEFAULT_RADIUS_KM,
    },
  };
}

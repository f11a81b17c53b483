/*
 * Finds destinations and hotels and describes them for the app. The places are built once when the
 * module loads; a search picks one of them, or a circle around a point, then filters and sorts its
 * hotels. Prices come from the rates module and are worked out only when a filter or sort needs
 * them, while availability asks for the lowest price of each hotel. Reading a single hotel also
 * creates a quote, whose rate ids can then be booked. The only state kept here is the list of
 * recent search times for each member.
 */
import type { Point } from '@core/features/location/distance';
import { hasWords, wordsOf } from '@core/services/text/words';
import type { Hotel, HotelAvailability, LocationSearchResult } from '@travel/hotels/types';
import { refuse } from '../../kit/answer.ts';
import { DAY_MS, MINUTE_MS } from '../../kit/clock.ts';
import { piece, type World } from '../../kit/world.ts';
import { type PictureKind, type PictureSize, pictureUrl } from '../pictures/catalog.ts';
import { distanceKm } from '../town/geo.ts';
import { CITIES, type City } from './cities.ts';
import { findProperty, PROPERTIES, type Property, slugOf, streetOf } from './directory.ts';
import { countNights, DVRA_BENEFITS, lowestPriceOf, quoteRooms, type Stay } from './rates.ts';

/**
 * The upper limit in `checkStay`, in nights.
 */
const MAX_NIGHTS = 30;
const MAX_SEARCHES_A_MINUTE = 30;

/**
 * Something that can be searched by `searchId`. Its hotels are listed in advance, and their order
 * is what a search returns when no sort is given.
 */
interface Place extends Point {
  searchId: string;
  name: string;
  type: 'CITY_SEARCH' | 'REGION_SEARCH' | 'LANDMARK_SEARCH';
  city: City;
  properties: Property[];
  /** Also found by these words. */
  alias?: string;
}

/**
 * Returns a new array each time, which is why the landmarks below may sort it in place without
 * disturbing `PROPERTIES`.
 */
const inCity = (city: City) => PROPERTIES.filter((property) => property.city === city);
/**
 * Keyed by city id. The words only help in matching and aren't shown as part of the name.
 */
const ALIASES: Record<string, string> = {
  nyc: 'City NYC Manhattan Big Apple',
  mia: 'Beach South Beach',
  lax: 'LA Hollywood',
  sfo: 'SF',
  msy: 'NOLA',
};

/**
 * The order here is also the order of suggestions: cities, landmarks, regions. Hotels of a
 * landmark are sorted nearest first. A region is listed once, at the position of its first city,
 * and is left out when it shares that city's name, since the suggestion would look like a double.
 */
const PLACES: Place[] = [
  ...CITIES.map(
    (city): Place => ({
      ...{ searchId: `city-${city.id}`, name: city.name, type: 'CITY_SEARCH', city, alias: ALIASES[city.id] },
      ...{ latitude: city.latitude, longitude: city.longitude, properties: inCity(city) },
    }),
  ),
  ...CITIES.flatMap((city) =>
    city.landmarks.map(
      ({ name, latitude, longitude }): Place => ({
        ...{ searchId: `landmark-${slugOf(name)}`, name, type: 'LANDMARK_SEARCH', city, latitude, longitude },
        properties: inCity(city).sort(
          (a, b) => distanceKm(a, { latitude, longitude }) - distanceKm(b, { latitude, longitude }),
        ),
      }),
    ),
  ),
  ...CITIES.filter(
    ({ region, name }, index) =>
      region.name !== name && CITIES.findIndex((city) => city.region.name === region.name) === index,
  ).map(
    (city): Place => ({
      ...{ searchId: `region-${slugOf(city.region.name)}`, name: city.region.name, type: 'REGION_SEARCH', city },
      ...{ latitude: city.latitude, longitude: city.longitude },
      properties: PROPERTIES.filter((property) => property.city.region.name === city.region.name),
    }),
  ),
];

/**
 * Needs the exact name of a city; aliases, landmarks and regions don't match.
 */
export const findCitySearchId = (name: string): string | undefined =>
  PLACES.find((place) => place.type === 'CITY_SEARCH' && place.name === name)?.searchId;

/** Where links lead that were made without a search. */
const DEFAULT_SEARCH_ID = 'dXJuOm1ieHBsYzpEZTVJN0E';

const addressOf = (property: Property) => ({
  street: streetOf(property),
  city: property.city.name,
  stateProvince: property.city.region.name,
  countryCode: property.city.country.code,
});

function toSuggestion({ searchId, name, type, city, latitude, longitude }: Place): LocationSearchResult {
  // A region is its own name already, so repeating it as the surrounding region is avoided.
  const region = type === 'REGION_SEARCH' ? undefined : city.region;
  return {
    id: searchId,
    searchType: type,
    locationSuggestion: { name, searchId, country: city.country, ...(region && { region }) },
    hotelSuggestion: null,
    geolocation: { latitude, longitude },
  };
}

const toHotelSuggestion = (property: Property): LocationSearchResult => ({
  id: property.id,
  searchType: 'HOTEL_SEARCH',
  locationSuggestion: null,
  hotelSuggestion: {
    id: property.id,
    name: property.name,
    isDvra: property.isDvra,
    address: addressOf(property),
  },
  geolocation: { latitude: property.latitude, longitude: property.longitude },
});

/** Places and hotels by their names, such as "Rome"; else also by what they are in: "Rome, Italy" or "Austin, TX". */
export function findDestinations(query: string): LocationSearchResult[] {
  // Without any words there is nothing to match, so the answer is empty and not the whole list.
  const typed = wordsOf(query);
  if (typed.length === 0) return [];
  // Runs one pass over places and hotels, with `describe` supplying the extra words about the city
  // that may match.
  function find(describe: (city: City) => string) {
    const places = PLACES.filter(({ name, alias = '', city }) => hasWords(`${name} ${alias} ${describe(city)}`, typed));
    const named = PROPERTIES.filter(({ name, city }) => hasWords(`${name} ${describe(city)}`, typed));
    // Hotels are cut to five and follow the places, so a city name shared by many hotels doesn't
    // bury the city itself.
    return [...places.map(toSuggestion), ...named.slice(0, 5).map(toHotelSuggestion)];
  }
  // Names alone come first. If "Rome" matched on location words at once, every hotel and landmark
  // in the city would be found as well.
  const found = find(() => '');
  if (found.length > 0) return found;
  // Reached only when no name matched, so "Rome, Italy" finds the city through its country.
  return find(({ name, region, country }) => `${name} ${region.name} ${region.code} ${country.name} ${country.code}`);
}

/** The hotel from outside, in the surroundings of its city. */
export const frontOf = ({ name, city }: Property, size: PictureSize) =>
  pictureUrl('hotel', city.motif === 'destination/beach' ? 'seafront' : 'front', name, size);

const IMAGE_SIZE: PictureSize = { width: 800, height: 480 };
/**
 * `toHotel` leaves out the pool picture for a hotel without that amenity.
 */
const INSIDE: PictureKind<'hotel'>[] = ['room', 'lobby', 'pool'];

/**
 * The part of a hotel that doesn't depend on dates or member. Search results use it as it is, and
 * `readHotel` adds the texts and rooms.
 */
export function toHotel(property: Property): Hotel {
  const { id, name, city, area, latitude, longitude, stars, isDvra, amenities } = property;
  return {
    id,
    name,
    address: addressOf(property),
    neighborhood: area.name,
    geolocation: { latitude, longitude },
    timezone: city.timeZone,
    checkInTime: '15:00',
    checkOutTime: stars > 3 ? '12:00' : '11:00',
    rating: stars,
    isDvra,
    amenities,
    images: [
      { url: frontOf(property, IMAGE_SIZE) },
      ...INSIDE.filter((kind) => kind !== 'pool' || amenities.includes('pool')).map((kind) => ({
        url: pictureUrl('hotel', kind, name, IMAGE_SIZE),
      })),
    ],
  };
}

/**
 * Indexed by the number of stars, so the first entry only fills position 0 and the order must
 * follow the rating.
 */
const CHARACTERS = ['', 'simple, well-run', 'friendly', 'characterful', 'polished', 'quietly luxurious'];

const describe = ({ name, city, area, stars, amenities }: Property) =>
  `${name} is a ${CHARACTERS[stars]} hotel in ${area.name}, ${city.name}. ${
    amenities.includes('restaurant')
      ? 'Guests come back for the restaurant, the bar and rooms that stay calm even when the street doesn’t.'
      : 'Rooms are compact and comfortable, with good beds and a warm welcome at any hour.'
  }`;

const informationOf = ({ amenities }: Property) => [
  {
    title: 'Arriving',
    description: 'Bring a photo ID and the card you booked with. The front desk is open 24 hours.',
  },
  {
    title: 'Pets',
    description: amenities.includes('pets')
      ? 'Dogs and cats are welcome for a fee. Please tell the hotel before you arrive.'
      : 'Pets aren’t allowed. Service animals are always welcome.',
  },
  {
    title: 'Parking',
    description: amenities.includes('parking')
      ? 'You can park at the hotel for a fee.'
      : 'The hotel has no parking of its own. The front desk can point you to a garage nearby.',
  },
];

/**
 * Throws for a stay that can't be searched and returns nothing otherwise, so callers run it before
 * any other work.
 */
export function checkStay(world: World, stay: Stay) {
  const nights = countNights(stay);
  // Somewhere it is still yesterday.
  const yesterday = new Date(world.now().getTime() - DAY_MS).toISOString().slice(0, 10);
  // At noon UTC on June 2, a check-in on June 1 still passes. Whether that day is over at the
  // hotel itself is decided later, by `offersOf`.
  if (nights >= 1 && nights <= MAX_NIGHTS && stay.checkInDate >= yesterday) return;
  throw refuse({ status: 422, code: 'INVALID_SEARCH', message: 'These dates can’t be searched.' });
}

/**
 * Either `searchId` or a latitude with a longitude says where to look. The price limits are in
 * dollars for the whole stay, with taxes and fees.
 */
export interface SearchRequest extends Stay {
  searchId?: string;
  latitude?: number;
  longitude?: number;
  /** Kilometers. */
  radius?: number;
  isDvra?: boolean;
  amenities?: string;
  sort?: string;
  minPrice?: number;
  maxPrice?: number;
  minRating?: number;
}

/**
 * The times of recent searches, in milliseconds, by member id.
 */
const searches = piece('hotels.searches', () => new Map<string, number[]>());

function countSearch(world: World, memberId: string) {
  const now = world.now().getTime();
  // A sliding window: only searches of the last 60 seconds count, and older times are dropped when
  // the list is saved again.
  const recent = (searches(world).get(memberId) ?? []).filter((at) => now - at < MINUTE_MS);
  // Thirty searches pass and the next one is refused. A refused search isn't recorded, so trying
  // again doesn't prolong the wait.
  if (recent.length >= MAX_SEARCHES_A_MINUTE) {
    throw refuse({ status: 429, code: 'TOO_MANY_SEARCHES', message: 'Too many attempts' });
  }
  searches(world).set(memberId, [...recent, now]);
}

/**
 * Each order receives the price lookup but calls it only if it sorts by price, so sorting by
 * rating never works out a price. Two hotels without a price compare as NaN, which sorting treats
 * as equal.
 */
const ORDERS: Record<string, (price: (property: Property) => number) => (a: Property, b: Property) => number> = {
  PRICE_ASCENDING: (price) => (a, b) => price(a) - price(b),
  // Hotels without a price come last in both directions.
  PRICE_DESCENDING: (price) => (a, b) =>
    Number(price(a) === Infinity) - Number(price(b) === Infinity) || price(b) - price(a),
  RATING_ASCENDING: () => (a, b) => a.stars - b.stars,
  RATING_DESCENDING: () => (a, b) => b.stars - a.stars,
};

function placeOf({ searchId, latitude, longitude, radius = 5 }: SearchRequest) {
  // Coordinates take precedence over a `searchId`, and both are needed. The comparison with
  // undefined keeps 0, which is a valid latitude and longitude.
  if (latitude !== undefined && longitude !== undefined) {
    const center = { latitude, longitude };
    // Within 5 kilometers unless the request gives a radius, including hotels exactly at the edge.
    const nearby = PROPERTIES.filter((property) => distanceKm(property, center) <= radius);
    return { name: undefined, ...center, properties: nearby };
  }
  const place = PLACES.find(
    (candidate) => candidate.searchId === (searchId === DEFAULT_SEARCH_ID ? 'city-nyc' : searchId),
  );
  if (!place) throw refuse({ status: 404, code: 'DESTINATION_NOT_FOUND', message: 'This destination is unknown.' });
  return place;
}

/** The hotels of a place, without prices: the app asks for those by hotel. */
export function searchHotels(world: World, request: SearchRequest, memberId: string) {
  // Dates are checked before the search is counted, so a request with impossible dates doesn't use
  // up the member's limit.
  checkStay(world, request);
  countSearch(world, memberId);
  const { name, latitude, longitude, properties } = placeOf(request);
  const { sort = '', minPrice = 0, maxPrice = Infinity, minRating = 0, isDvra, amenities = '' } = request;
  // Splitting an empty text gives one empty piece. Dropping it means that no amenity is required,
  // where otherwise no hotel would match.
  const wanted = amenities.split(',').filter(Boolean);
  const prices = new Map<Property, number>();
  // Remembers each price for this search, because filtering and sorting ask for the same hotel
  // repeatedly and every lookup builds all its offers. A hotel with nothing to offer gets
  // Infinity.
  const priceOf = (property: Property) => {
    const known =
      prices.get(property) ?? lowestPriceOf(world, property, request, memberId)?.usdAmounts.total ?? Infinity;
    prices.set(property, known);
    return known;
  };
  // Without a price limit the filter doesn't price the hotels at all.
  const isPriced = minPrice > 0 || maxPrice < Infinity;
  // The price comes last, so hotels already ruled out by stars or amenities aren't priced. All
  // wanted amenities must be present, not just one.
  const found = properties.filter(
    (property) =>
      property.stars >= minRating &&
      (!isDvra || property.isDvra) &&
      wanted.every((code) => (property.amenities as string[]).includes(code)) &&
      (!isPriced || (priceOf(property) >= minPrice && priceOf(property) <= maxPrice)),
  );
  // An absent or unknown sort gives undefined, and the hotels then keep the order of their place,
  // such as nearest first for a landmark.
  const order = ORDERS[sort]?.(priceOf);
  // The amenities are collected from all hotels of the place and not only from those found, so
  // choosing one filter doesn't make the others disappear.
  return {
    hotels: (order ? found.toSorted(order) : found).map((property) => ({ hotel: toHotel(property) })),
    searchLocation: { name, geolocation: { latitude, longitude } },
    availableAmenities: [...new Set(properties.flatMap((property) => property.amenities))].sort(),
    isPaginated: false,
  };
}

interface AvailabilityRequest extends Stay {
  hotelIds: string[];
}

/** A hotel without a free room is left out. */
export const findAvailability = (world: World, request: AvailabilityRequest, memberId: string): HotelAvailability[] =>
  request.hotelIds.flatMap((hotelId) => {
    const property = findProperty(hotelId);
    // An unknown hotel id gives undefined here and is left out like a full hotel, so one wrong id
    // doesn't fail the whole request.
    const lowestRate = property && lowestPriceOf(world, property, request, memberId);
    return lowestRate ? [{ hotelId, lowestRate }] : [];
  });

/**
 * Every call stores a new quote through `quoteRooms`, so the same hotel read twice has different
 * rate ids. The checks come first, and a refused request leaves no quote behind.
 */
export function readHotel(world: World, hotelId: string, stay: Stay, memberId: string): Hotel {
  checkStay(world, stay);
  const property = findProperty(hotelId);
  if (!property) throw refuse({ status: 404, code: 'HOTEL_NOT_FOUND', message: 'This hotel is unknown.' });
  return {
    ...toHotel(property),
    description: describe(property),
    additionalInformation: informationOf(property),
    ...(property.isDvra && { dvraBenefits: DVRA_BENEFITS }),
    rooms: quoteRooms(world, property, stay, memberId),
  };
}

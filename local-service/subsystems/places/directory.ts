/*
 * Finds places for search fields, by text, by id or by coordinates. searchPlaces puts several
 * sources in ranking order, and suggestPlaces runs it on variants of the typed text before it
 * accepts an address as typed. findPlace turns an id back into a place, so an id format made here
 * has to stay readable there. Fixed and travel places are built once on load, while homes are read
 * from the world at each call and so follow its members.
 */
import type { Point } from '@core/features/location/distance';
import { hasWords, wordsOf } from '@core/services/text/words';
import type { World } from '../../kit/world.ts';
import { CITIES as HOTEL_CITIES } from '../hotels/cities.ts';
import { PROPERTIES, streetOf } from '../hotels/directory.ts';
import { BUILDINGS } from '../residence/buildings.ts';
import { BIRCH_HOLLOW } from '../residence/homes.ts';
import { DEMO_MEMBERS, type Home, members } from '../start/members.ts';
import { addressAt, findAddress, type Road, type StreetAddress, TOWN_ROADS } from '../town/addresses.ts';
import { AIRPORTS, CITIES, type City, cityAt, cityNamed } from '../town/cities.ts';
import { within } from '../town/geo.ts';
import { MERCHANTS, type Merchant } from '../town/merchants.ts';
import { slugOf } from '../town/names.ts';
import { TOWN_CENTER } from '../town/plan.ts';
import { findTypedAddress, tidyAddress, typedAddress, withLongRoads } from './typed-addresses.ts';

/** Anything that a place search can find. */
export interface Place extends Point {
  id: string;
  name: string;
  /** The primary type comes first. */
  types: string[];
  city: City;
  street?: string;
  neighborhood?: string;
}

const TOWN = cityNamed('Brooklyn');
const MOST_RESULTS = 5;

/**
 * The house number goes to the end before the slug is made, "48 Alder Court" becoming "Alder Court
 * 48", because findPlace reads the road and the trailing number back out of the id.
 */
function addressPlace({ street, latitude, longitude, neighborhood }: StreetAddress, city: City): Place {
  const id = `place-${slugOf(street.replace(/^(\d+) (.*)/, '$2 $1'))}`;
  return { id, name: street, street, neighborhood, latitude, longitude, city, types: ['street_address'] };
}

/** Out in the country, a home is in the place that its address names. */
function homePlace(home: Point & { street: string } & Partial<Pick<Home, 'city' | 'state' | 'zipCode'>>) {
  // The town fills in whatever the address leaves out. These values count only where cityAt finds
  // no city at the coordinates; a city found there wins over the one that the address names.
  const { city: name = TOWN.name, state = TOWN.state, zipCode = TOWN.zipCode } = home;
  const city = cityAt(home) ?? { ...TOWN, name, state, zipCode };
  return addressPlace({ ...home, neighborhood: addressAt(home).neighborhood }, city);
}

/** A home stays on the map when its member switches to another. */
const homesOf = (world: World) =>
  [
    ...members(world),
    ...DEMO_MEMBERS,
    { home: BIRCH_HOLLOW },
    ...BUILDINGS.map(({ address }) => ({ home: address })),
  ].flatMap(({ home }) => (home ? [homePlace(home)] : []));

function merchantPlace({ id, name, kind, street, neighborhood, latitude, longitude, city }: Merchant): Place {
  // A hotel gets the same type as the travel hotels, so that one filter finds both; other kinds
  // serve as types unchanged.
  const types = [kind === 'hotel' ? 'lodging' : kind, 'establishment'];
  return { id: `place-${id}`, name, street, neighborhood, latitude, longitude, city: cityNamed(city), types };
}

/** Hotels and sights in the cities that members travel to. */
const TRAVEL_PLACES: Place[] = HOTEL_CITIES.flatMap((destination) => {
  // A destination is matched by name to the town's own list of cities, and one that isn't there
  // adds no places at all.
  const city = CITIES.find(({ name }) => name === destination.name);
  if (!city) return [];
  const sights = destination.landmarks.map((sight) => ({
    ...sight,
    id: `sight-${slugOf(sight.name)}`,
    city,
    types: ['tourist_attraction', 'establishment'],
  }));
  // This compares objects and not names: a property counts only if it holds the very entry of
  // HOTEL_CITIES.
  const hotels = PROPERTIES.filter((property) => property.city === destination).map((property) => ({
    id: `hotel-${property.id}`,
    name: property.name,
    types: ['lodging', 'establishment'],
    latitude: property.latitude,
    longitude: property.longitude,
    city,
    street: streetOf(property),
    neighborhood: property.area.name,
  }));
  return [...sights, ...hotels];
});

const FIXED_PLACES: Place[] = [
  ...CITIES.map((city) => ({ ...city, id: `city-${slugOf(city.name)}`, city, types: ['locality', 'political'] })),
  ...AIRPORTS.map(({ code, name, ...airport }) => ({
    ...airport,
    id: `airport-${code}`,
    name: `${name} (${code})`,
    types: ['airport', 'establishment'],
  })),
  // Goods aren't shipped to this one.
  homePlace({ street: '9 Palm Walk', latitude: 21.2793, longitude: -157.8292 }),
  ...within(MERCHANTS, TOWN_CENTER, Number.POSITIVE_INFINITY).map(merchantPlace),
];

/** Offered for a street that is typed without a house number. */
const SAMPLE_NUMBERS = [52, 71, 118, 210];

/**
 * "71 alder" tries number 71 on the roads that match "alder", while "alder" alone tries each
 * sample number. A number that findAddress doesn't know on a road is dropped.
 */
function townAddresses(typed: string[]): Place[] {
  const hasNumber = /^\d+$/.test(typed[0] ?? '');
  const [numbers, words] = hasNumber ? [[Number(typed[0])], typed.slice(1)] : [SAMPLE_NUMBERS, typed];
  // "Avenue C" is not Carver Avenue.
  const isTyped = ({ name }: Road) =>
    name.toLowerCase().startsWith(words[0] ?? '') &&
    hasWords(`${name} ${TOWN.name} ${TOWN.state} ${TOWN.zipCode} USA`, words);
  // Ten roads for at most five results leave some to spare when a road lacks the number.
  const roads = TOWN_ROADS.filter(isTyped).slice(0, 2 * MOST_RESULTS);
  // Numbers are the outer loop, so number 52 on every matching road comes before number 71 on the
  // first one.
  return numbers
    .flatMap((number) => roads.flatMap((road) => findAddress(road, number) ?? []))
    .map((address) => addressPlace(address, TOWN));
}

/** No types means all of them. */
export function searchPlaces(world: World, query: string, types: string[] = []): Place[] {
  const typed = wordsOf(query);
  if (typed.length === 0) return [];
  const named = [...homesOf(world), ...FIXED_PLACES];
  const byName = named.filter(({ name }) => hasWords(name, typed));
  // homesOf lists a building under its street, so the building's own name has to be matched here.
  // What comes back is still its street address.
  const buildings = BUILDINGS.filter(({ name }) => hasWords(name, typed)).map(({ address }) => homePlace(address));
  const awayFromHome = TRAVEL_PLACES.filter(({ name }) => hasWords(name, typed));
  const byNameAndCity = [...named, ...TRAVEL_PLACES].filter(({ name, city }) =>
    hasWords(`${name} ${city.name} ${city.state} ${city.zipCode} USA`, typed),
  );
  // The order of the lists is the ranking, from names to the widest match, which includes city and
  // zip code. A place can be in several lists, and the first one counts. Types are filtered before
  // the cut, or places of the wrong type would use up the five results.
  return [...byName, ...buildings, ...townAddresses(typed), ...awayFromHome, ...byNameAndCity]
    .filter((place) => types.length === 0 || place.types.some((type) => types.includes(type)))
    .filter((place, index, all) => all.findIndex(({ id }) => id === place.id) === index)
    .slice(0, MOST_RESULTS);
}

/** "JFK Terminal 4" and "LGA T" are the airport. */
const withoutTerminal = (text: string) => text.replace(/[\s,]+t(er?|erm[a-z]*)?\.?\s*[a-z\d]?$/i, '');

/** What an address field offers. A street that the town doesn't have is taken as it was typed. */
export function suggestPlaces(world: World, query: string, types: string[] = []): Place[] {
  const address = tidyAddress(query);
  // The tidied text is tried first, then the same text with road kinds written out, as "Ct" to
  // "Court". The first search with any result wins.
  const [found = []] = [address, withLongRoads(address)]
    .map((text) => searchPlaces(world, text, types))
    .filter(({ length }) => length > 0);
  if (found.length > 0) return found;
  const airports = searchPlaces(world, withoutTerminal(address), types).filter((place) =>
    place.types.includes('airport'),
  );
  // An address as typed is offered only to a caller that accepts street addresses. A search for
  // other types ends here, possibly with an empty list.
  if (airports.length > 0 || (types.length > 0 && !types.includes('street_address'))) return airports;
  return [typedAddress(address) ?? []].flat();
}

export function findPlace(world: World, id: string): Place | undefined {
  const typed = findTypedAddress(id);
  if (typed) return typed;
  const named = [...homesOf(world), ...FIXED_PLACES, ...TRAVEL_PLACES].find((place) => place.id === id);
  if (named) return named;
  // Addresses made by townAddresses are stored nowhere, so they are built again from the id:
  // "place-alder-court-71" gives the slug "alder-court" and the number 71. An id of another form
  // matches no road and finds nothing.
  const [, roadSlug, number] = /^place-(.+)-(\d+)$/.exec(id) ?? [];
  const road = TOWN_ROADS.find(({ name }) => slugOf(name) === roadSlug);
  const address = road && findAddress(road, Number(number));
  return address && addressPlace(address, TOWN);
}

/**
 * Fifteen metres.
 */
const SAME_BUILDING_KM = 0.015;

/** The address at a point; none out in the country. */
export function placeAt(world: World, point: Point): Place | undefined {
  // A listed home this close wins over the address worked out for the point, and it is found even
  // where no city covers the point.
  const [home] = within(homesOf(world), point, SAME_BUILDING_KM);
  const city = cityAt(point);
  return home ?? (city && addressPlace(addressAt(point), city));
}

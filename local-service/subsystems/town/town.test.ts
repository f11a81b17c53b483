/** @jest-environment node */
import type { Exchange } from '../../kit/types.ts';
import { World } from '../../kit/world.ts';
import { findPlace, placeAt, searchPlaces, suggestPlaces } from '../places/directory.ts';
import { localAddressOf } from '../places/views.ts';
import { members } from '../start/members.ts';
import { drawTile } from '../tiles/draw.ts';
import { createTile } from '../tiles/tile.ts';
import { addressAt, addressNear } from './addresses.ts';
import { AIRPORTS, CITIES } from './cities.ts';
import { distanceKm, toMercator, WORLD_WIDTH_M } from './geo.ts';
import { getMerchant, MERCHANTS } from './merchants.ts';
import { AVENUE_NAMES, NEIGHBORHOOD_NAMES, STREET_NAMES } from './names.ts';
import { isBuildable, TOWN_CENTER, toPlan } from './plan.ts';
import { townRoutes } from './routes.ts';

/**
 * One world serves every test in this file, so whatever one test changed in it would be there for
 * the tests that run after it.
 */
const world = new World();
/**
 * A member may have no home. The empty list in its place makes `flatMap` drop that member, so
 * `homes` holds only actual places and needs no checks below.
 */
const homes = members(world).flatMap(({ home }) => home ?? []);

test('merchants are distinct, and the map shows each on the street of its address', () => {
  expect(new Set(MERCHANTS.map(({ id }) => id)).size).toBe(MERCHANTS.length);
  // The same street may occur in two cities, but not twice in one city, so it is the pair that has
  // to be unique.
  expect(new Set(MERCHANTS.map(({ street, city }) => street + city)).size).toBe(MERCHANTS.length);
  // `addressAt` derives the street anew, and the result is compared with the stored one. Both
  // lists keep the order of `MERCHANTS`, so a failure shows which merchant is off.
  expect(MERCHANTS.map((merchant) => addressAt(merchant).street)).toEqual(MERCHANTS.map(({ street }) => street));
});

test('no merchant, home, city or airport is in the water or in a park', () => {
  const places = [...MERCHANTS, ...homes, ...CITIES, ...AIRPORTS];
  // Collecting the offenders and expecting none makes a failure print the places concerned, where
  // a plain true or false would not name them.
  expect(places.filter((place) => !isBuildable(toPlan(place)))).toEqual([]);
});

test('the lists of names fill the town exactly, so that house numbers are unique', () => {
  // A set drops repeated names, so a duplicate shows up as a smaller size: 72 street names with
  // one of them repeated would count as 71.
  const sizes = [STREET_NAMES, AVENUE_NAMES, NEIGHBORHOOD_NAMES].map((names) => new Set(names).size);
  expect(sizes).toEqual([72, 36, 36]);
});

test('there are addresses around every city', () => {
  for (const city of CITIES) expect(distanceKm(city, addressNear(city, 1, 'hotel'))).toBeLessThan(1.5);
});

test('street names on the tiles are those of the addresses', () => {
  const { x, y } = toMercator(TOWN_CENTER);
  // Dividing by the width of the world gives a share from -0.5 to 0.5, the shift moves it to 0 to
  // 1, and zoom 18 has 2 ** 18 tiles per side. At 0 meters that is 0.5 * 262144, tile 131072.
  const index = (meters: number) => Math.floor((meters / WORLD_WIDTH_M + 0.5) * 2 ** 18);
  // The angle brackets demand the name as the whole text of an element, so a longer label that
  // merely contains it would not pass.
  expect(drawTile(createTile('light', 18, index(x), index(y)))).toContain('>Alder Court<');
});

test.each([
  ['48 alder', [], '48 Alder Court'],
  ['52 Alder Court, Brooklyn, NY', ['street_address'], '52 Alder Court'],
  ['cafe almendra', ['establishment'], 'Café Almendra'],
  ['jfk', [], 'John F. Kennedy International Airport (JFK)'],
  ['canal and sand', [], 'Canal & Sand'],
  ['la guardia', [], 'LaGuardia Airport (LGA)'],
  ['chicago', ['airport'], 'O’Hare International Airport (ORD)'],
  ['osteria', ['street_address'], undefined],
  ['99999 alder', [], undefined],
])('a search for %j among %j finds %s, whose id leads back to it', (query, types, name) => {
  // Only the first hit counts. With no hits `found` is undefined, which is what the last two rows
  // expect.
  const [found] = searchPlaces(world, query, types);
  expect(found?.name).toBe(name);
  // In the rows without a hit, the lookup by the fallback id has to come back empty as well.
  expect(findPlace(world, found?.id ?? '')).toEqual(found);
});

// What the rows pin down: a unit, floor or mailbox is dropped, "st" and "ave" are written out, a
// letter in the house number stays ("12b"), and a missing city becomes Brooklyn. A stated ZIP code
// is kept, so "New York, NY 10005" stays while a bare "New York" gets 10019.
test.each([
  ['350 5th ave', '350 5th Avenue, Brooklyn, NY 11201'],
  ['100 Broadway, New York, NY 10005', '100 Broadway, New York, NY 10005'],
  ['12b elm st chicago', '12b Elm Street, Chicago, IL 60614'],
  ['7 High Street, Columbus, OH 43004', '7 High Street, Columbus, OH 43004'],
  ['48 alder', '48 Alder Court, Brooklyn, NY 11201'],
  ['48 Alder Court Apt 5B, Brooklyn', '48 Alder Court, Brooklyn, NY 11201'],
  ['48 Alder Court Bldg 2 Unit B-204, Brooklyn', '48 Alder Court, Brooklyn, NY 11201'],
  ['48 Alder Court PMB 204, Brooklyn', '48 Alder Court, Brooklyn, NY 11201'],
  ['48 Alder Court, Apt', '48 Alder Court, Brooklyn, NY 11201'],
  ['7 High Street #2, Columbus, OH 43004', '7 High Street, Columbus, OH 43004'],
  ['12 Elm Street, 5th floor', '12 Elm Street, Brooklyn, NY 11201'],
  ['12 Elm Street, Floor 5, Miami, FL 33101', '12 Elm Street, Miami, FL 33101'],
  ['48 Alder Ct 5B', '48 Alder Court, Brooklyn, NY 11201'],
  ['juniper house', '214 Juniper Row, Brooklyn, NY 11201'],
  ['12 harbor ln.', '12 Harbor Lane, Chicago, IL 60614'],
  ['48 Alder Court, Brooklyn, New York 11201, USA', '48 Alder Court, Brooklyn, NY 11201'],
  ['7 High St, Charleston, West Virginia 25301', '7 High Street, Charleston, WV 25301'],
  ['1 Main St, Washington, D.C. 20005', '1 Main Street, Washington, DC 20005'],
  ['12 Avenue C', '12 Avenue C, Brooklyn, NY 11201'],
  ['9 County Road 12A, Albany, NY 12208', '9 County Road 12A, Albany, NY 12208'],
  ['350 5th Ave, New York', '350 5th Avenue, New York, NY 10019'],
  ['22-15 31st St, Astoria, NY 11105', '22-15 31st Street, Astoria, NY 11105'],
  ['nowhere', undefined],
])('the address field offers a newcomer’s own home: %s', (typed, address) => {
  const [found] = suggestPlaces(world, typed, ['street_address']);
  // The `&&` passes undefined through, so the row "nowhere" never calls `localAddressOf` without a
  // place.
  expect(found && localAddressOf(found)).toBe(address);
  expect(findPlace(world, found?.id ?? '')).toEqual(found);
});

// The whole list of ids is compared, so the airport must be the sole suggestion and not merely the
// first.
test.each(['JFK Terminal 4', 'jfk airport, terminal 8', 'jfk t4', 'JFK Term', 'jfk terminal'])(
  'an address field takes %j for the airport',
  (typed) => expect(suggestPlaces(world, typed).map(({ id }) => id)).toEqual(['airport-JFK']),
);

test.each([
  ['Times Square', 'Times Square, New York, NY'],
  ['Chicago', 'Chicago, IL'],
])('a place without a street is called by its name: %s', (typed, address) => {
  const [found] = suggestPlaces(world, typed);
  expect(found && localAddressOf(found)).toBe(address);
});

test('a sight that nobody knows is not taken for the terminal of an airport', () => {
  // Both words begin with a "t", as do the short forms "t4" and "Term" that the airport test
  // accepts.
  expect(suggestPlaces(world, 'Tokyo Tower')).toEqual([]);
});

test('a point resolves to the nearest address, and the open sea to none', () => {
  const { street, latitude, longitude } = getMerchant('osteria-lina');
  expect(placeAt(world, { latitude, longitude })?.street).toBe(street);
  expect(homes.map((home) => placeAt(world, home)?.street)).toEqual(homes.map((home) => home.street));
  expect(placeAt(world, { latitude: 30, longitude: -40 })).toBeUndefined();
});

/**
 * Calls a route's handler directly. `path` is compared with the route's pattern as written,
 * placeholders included, so their values go in `params`. The cast hides that the exchange has
 * nothing but `params` and `query`; a handler that reads more would get undefined. An unknown path
 * returns undefined instead of throwing.
 */
function get(path: string, query: string, params = {}) {
  const route = townRoutes.find((candidate) => candidate.path === path);
  return route?.handle({ params, query: new URLSearchParams(query) } as Exchange<never>);
}

test('a nearby search is limited, filtered and sorted by distance', () => {
  const nearby = (query: string) => get('/public/merchants/nearby', `latitude=40.6943&longitude=-73.9903&${query}`);
  // `toMatchObject` requires arrays of equal length, so this also proves that the limit of 2 is
  // reached and not exceeded.
  expect(nearby('radiusKm=8&limit=2&category=PHARMACY')).toMatchObject({
    entities: [{ id: 'alder-pharmacy' }, { entityData: { category: 'PHARMACY' } }],
  });
  expect(nearby('radiusKm=0.02&limit=2')).toEqual({ entities: [] });
  // A parameter that is present but empty must be refused, and the message must name it. The arrow
  // function lets `toThrow` catch the error.
  expect(() => nearby('radiusKm=&limit=2')).toThrow(/radiusKm/);
});

test('a catalog id works only as a catalog id', () => {
  // Both calls send the same catalog id and differ only in the query, so the flag alone decides
  // between a hit and an error.
  const merchant = (query: string) => get('/public/merchants/:merchantId', query, { merchantId: 'catalog-sora-table' });
  expect(merchant('useCatalogId=true')).toMatchObject({ id: 'sora-table', booking_provider: { name: 'sevenrooms' } });
  expect(() => merchant('')).toThrow('MERCHANT_NOT_FOUND');
});

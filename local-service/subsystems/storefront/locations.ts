import type { DeliveryAddress } from '@core/features/storefront/types';
import { z } from 'zod';
import { decline, refuse } from '../../kit/answer.ts';
import { HOUR_MS } from '../../kit/clock.ts';
import type { Exchange, Route } from '../../kit/types.ts';
import type { World } from '../../kit/world.ts';
import { findPlace, type Place, placeAt, suggestPlaces } from '../places/directory.ts';
import { coordinatesQuery, parseQuery } from '../town/query.ts';
import { type Store, storeFor } from './stores.ts';

const lookup = z.strictObject({
  latitude: z.number().min(-90).max(90),
  longitude: z.number().min(-180).max(180),
  addressLine1: z.string(),
  addressLine2: z.string().optional(),
  city: z.string(),
  state: z.string(),
  postalCode: z.string(),
  locality: z.string().optional(),
});

const OUT_OF_AREA = -1;

/** Today's hours as the store's own clock shows them. */
function hoursOf({ opens, closes, timeZone }: Store, now: Date) {
  const today = now.toLocaleDateString('en-CA', { timeZone });
  const at = (hour: number) => new Date(Date.parse(`${today}T00:00:00Z`) + hour * HOUR_MS).toISOString().slice(0, 19);
  return { openFrom: at(opens), openTo: at(closes) };
}

function findNearest({ body, now }: Exchange<z.infer<typeof lookup>>) {
  const store = storeFor(body);
  if (!store) return { id: OUT_OF_AREA };
  return { id: store.id, deliveryHours: hoursOf(store, now()), deliveryEnabled: true, timezone: store.timeZone };
}

const named = z.strictObject({ name: z.string() });
const coded = z.strictObject({ code: z.string() });
const geocode = z.strictObject({
  address: z.strictObject({ streetAddress: named, city: named, state: coded, postalCode: coded }),
  permanent: z.literal(false),
  cacheFilters: z.strictObject({ locationTypes: z.array(z.string()), locationProvider: z.literal('MAPBOX') }),
});

const toPoint = ({ latitude, longitude }: Place) => ({ latitude, longitude });

/** Knows every address that the address field offers. */
function locate(world: World, { addressLine1, city, state, postalCode }: DeliveryAddress) {
  const [place] = suggestPlaces(world, `${addressLine1}, ${city}, ${state} ${postalCode}`, ['street_address']);
  if (!place) throw refuse({ status: 404, code: 'UNABLE_TO_PROCESS_ADDRESS' });
  return toPoint(place);
}

const geocodeAddress = ({ world, body: { address } }: Exchange<z.infer<typeof geocode>>) =>
  locate(world, {
    addressLine1: address.streetAddress.name,
    city: address.city.name,
    state: address.state.code,
    postalCode: address.postalCode.code,
  });

/** Where the address is, if this store delivers there. */
export function requireDeliverable(world: World, storeId: number, address: DeliveryAddress) {
  const point = locate(world, address);
  if (storeFor(point)?.id === storeId) return point;
  throw decline('ADDRESS_OUT_OF_AREA', 'This store doesn’t deliver to your address. Please choose another one.');
}

function reverseGeocode({ world, query }: Exchange) {
  const place = placeAt(world, parseQuery(z.strictObject(coordinatesQuery), query));
  if (!place) return { address: null };
  const { street = '', city, neighborhood } = place;
  const area = { city: city.name, state: city.state, postalCode: city.zipCode, locality: neighborhood ?? city.name };
  return { address: { ...toPoint(place), addressLine1: street, ...area } };
}

export const locationRoutes: Route[] = [
  { host: 'api', method: 'POST', path: '/storefront/locations/nearest', body: lookup, handle: findNearest },
  { host: 'api', method: 'POST', path: '/storefront/locations/geocode', body: geocode, handle: geocodeAddress },
  { host: 'api', method: 'GET', path: '/storefront/locations/reverse', handle: reverseGeocode },
  {
    host: 'api',
    method: 'GET',
    path: '/storefront/places/:placeId',
    handle({ world, params }) {
      const place = findPlace(world, params.placeId ?? '');
      return place ? { coordinates: toPoint(place) } : {};
    },
  },
];

/*
 * Serves place search, place details and reverse geocoding over HTTP. The handlers get a place
 * from the directory and leave its shape to the views: the `/places` routes answer in one format,
 * the `/property` routes in another. Ids offered by either autocomplete go to the details routes,
 * which share getPlace and its 404.
 */
import { z } from 'zod';
import { refuse } from '../../kit/answer.ts';
import type { Exchange, Route } from '../../kit/types.ts';
import type { World } from '../../kit/world.ts';
import { members } from '../start/members.ts';
import { addressAt } from '../town/addresses.ts';
import { coordinatesQuery, parseQuery } from '../town/query.ts';
import { findPlace, placeAt, suggestPlaces } from './directory.ts';
import { localAddressOf, toPlacesDetails, toPrediction, toPropertyDetails, toSuggestion } from './views.ts';

const sessionToken = z.string().min(1);

/**
 * Strict objects refuse unknown keys, so a new request field has to be added here before a client
 * sends it.
 */
const placesSearch = z.strictObject({
  query: z.string(),
  sessionToken,
  provider: z.literal('google').optional(),
  includedPrimaryTypes: z.array(z.string()).optional(),
});
const propertySearch = z.strictObject({ input: z.string(), sessionToken });
const reverseGeocodeQuery = z.strictObject({ ...coordinatesQuery, type: z.literal('place') });

/**
 * A missing id is looked up as an empty one, so it ends in the same refusal as an unknown id.
 */
function getPlace(world: World, id: string | null | undefined) {
  const place = findPlace(world, id ?? '');
  if (!place) throw refuse({ status: 404, code: 'PLACE_NOT_FOUND' });
  return place;
}

const placesServiceRoutes = (prefix: string): Route[] => [
  {
    host: 'api',
    method: 'POST',
    path: `${prefix}/autocomplete`,
    auth: false,
    body: placesSearch,
    handle: ({ world, body }: Exchange<z.infer<typeof placesSearch>>) => ({
      suggestions: suggestPlaces(world, body.query, body.includedPrimaryTypes).map(toSuggestion),
    }),
  },
  {
    host: 'api',
    method: 'GET',
    path: `${prefix}/details/:placeId`,
    auth: false,
    handle: ({ world, params }) => toPlacesDetails(getPlace(world, params.placeId)),
  },
];

/**
 * Asking for street addresses alone leaves out cities, airports and sights, but still lets
 * suggestPlaces fall back to an address as it was typed.
 */
const propertyAutocompleteRoute = (path: string): Route => ({
  host: 'api',
  method: 'GET',
  path,
  handle: ({ world, query }) => ({
    predictions: suggestPlaces(world, parseQuery(propertySearch, query).input, ['street_address']).map(toPrediction),
  }),
});

export const placeRoutes: Route[] = [
  ...placesServiceRoutes('/places'),
  ...placesServiceRoutes('/public/places'),
  propertyAutocompleteRoute('/property/autocomplete'),
  propertyAutocompleteRoute('/property/v2/autocomplete'),
  {
    host: 'api',
    method: 'GET',
    path: '/property/details',
    // Here the id comes from the `place_id` query parameter; the other details routes take it from
    // the path.
    handle: ({ world, query }) => toPropertyDetails(getPlace(world, query.get('place_id'))),
  },
  {
    host: 'api',
    method: 'GET',
    path: '/property/v2/details/:placeId',
    handle: ({ world, params }) => toPropertyDetails(getPlace(world, params.placeId)),
  },
  {
    host: 'api',
    method: 'GET',
    path: '/external/property/details/:placeId',
    auth: false,
    handle: ({ world, params }) => toPropertyDetails(getPlace(world, params.placeId)),
  },
  {
    host: 'api',
    method: 'GET',
    path: '/property/homes/locations/default',
    handle: ({ world, memberId }) => {
      const home = members(world).find(({ id }) => id === memberId)?.home;
      // An unknown member and a member without a home get the same refusal.
      if (!home) throw refuse({ status: 404, code: 'NO_HOME' });
      return { latitude: home.latitude, longitude: home.longitude, neighborhood: addressAt(home).neighborhood };
    },
  },
  {
    host: 'api',
    method: 'GET',
    path: '/public/location/reverse-geocode',
    auth: false,
    handle: ({ world, query }) => {
      const place = placeAt(world, parseQuery(reverseGeocodeQuery, query));
      // A point without an address is an ordinary answer with an empty `address`, not a 404 as for
      // an unknown id.
      if (!place) return { address: {} };
      return {
        address: {
          fullAddress: localAddressOf(place),
          streetAddress: { name: place.street },
          neighborhood: { name: place.neighborhood },
        },
      };
    },
  },
];

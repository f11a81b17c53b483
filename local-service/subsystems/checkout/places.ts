/*
 * Answers address searches from a fixed list plus the members' homes. Autocomplete returns
 * suggestions with a place id, and the details route finds the place again by that id and splits
 * it into address components. Nothing is stored between the two calls: the list is rebuilt for
 * each, so an id has to come out the same both times.
 */
import { z } from 'zod';
import { refuse } from '../../kit/answer.ts';
import type { Exchange, Route } from '../../kit/types.ts';
import type { World } from '../../kit/world.ts';
import { type Home, members } from '../start/members.ts';

/**
 * The short text equals the long one unless given, as for New York and NY.
 */
const part = (type: string, longText: string, shortText = longText) => ({ longText, shortText, types: [type] });
const STATES: Readonly<Record<string, string>> = { NY: 'New York', IL: 'Illinois', HI: 'Hawaii' };

/**
 * The Honolulu address can be found here, but `deliverTo` refuses its state.
 */
const around: Omit<Home, 'unit'>[] = [
  { street: '52 Alder Court', city: 'Brooklyn', state: 'NY', zipCode: '11201', latitude: 40.6945, longitude: -73.9901 },
  {
    street: '210 Court Street',
    city: 'Brooklyn',
    state: 'NY',
    zipCode: '11201',
    latitude: 40.6861,
    longitude: -73.9936,
  },
  { street: '9 Palm Walk', city: 'Honolulu', state: 'HI', zipCode: '96815', latitude: 21.2793, longitude: -157.8292 },
];

/** The members' own addresses and a few others. */
const placesOf = (world: World) =>
  [...members(world).flatMap(({ home }) => home ?? []), ...around].map((home) => ({
    ...home,
    id: `place-${home.street.toLowerCase().replaceAll(' ', '-')}`,
    fullAddress: `${home.street}, ${home.city}, ${home.state} ${home.zipCode}, USA`,
  }));

const search = z.strictObject({
  query: z.string(),
  sessionToken: z.string().min(1),
  provider: z.literal('google'),
  includedPrimaryTypes: z.array(z.string()),
});

export const placeRoutes: Route[] = [
  {
    host: 'api',
    method: 'POST',
    path: '/places/autocomplete',
    auth: false,
    body: search,
    handle: ({ world, body }: Exchange<z.infer<typeof search>>) => {
      const typed = body.query.trim().toLowerCase();
      // Matches any part of the street: 'court' finds 52 Alder Court and 210 Court Street. A blank
      // query finds nothing, though every street would include it.
      const found = typed ? placesOf(world).filter(({ street }) => street.toLowerCase().includes(typed)) : [];
      return {
        suggestions: found.map(({ id, street, fullAddress }) => ({
          name: street,
          fullAddress,
          locationProviderPlaceId: id,
          types: ['street_address'],
        })),
      };
    },
  },
  {
    host: 'api',
    method: 'GET',
    path: '/places/details/:placeId',
    auth: false,
    handle: ({ world, params }) => {
      // An id comes from the street alone, as in `place-9-palm-walk`.
      const place = placesOf(world).find(({ id }) => id === params.placeId);
      if (!place) throw refuse({ status: 404, code: 'PLACE_NOT_FOUND' });
      const { id, street, city, state, zipCode, fullAddress, latitude, longitude } = place;
      // '210 Court Street' gives '210' and 'Court Street'; the first word is taken as the house
      // number.
      const [number = '', ...name] = street.split(' ');
      return {
        id,
        formattedAddress: fullAddress,
        addressComponents: [
          part('street_number', number),
          part('route', name.join(' ')),
          part('locality', city),
          part('administrative_area_level_1', STATES[state] ?? state, state),
          part('postal_code', zipCode),
          part('country', 'United States', 'US'),
        ],
        location: { latitude, longitude },
        types: ['street_address'],
      };
    },
  },
];

import { answer, refuse } from '../../kit/answer.ts';
import type { Exchange, Route } from '../../kit/types.ts';
import { members } from '../start/members.ts';
import { homeOf } from './homes.ts';

/** A place as the maps service describes it; known are the places of the members' homes. */
function placeDetails({ params, query, world }: Exchange) {
  const placeId = params.placeId ?? query.get('place_id') ?? '';
  const member = members(world).find(({ id }) => homeOf(world, id)?.googlePlaceId === placeId);
  if (!member?.home) throw refuse({ status: 404, code: 'PLACE_NOT_FOUND', message: 'No such place.' });
  const { street, city, state, zipCode, latitude, longitude } = member.home;
  const [number = '', ...route] = street.split(' ');
  const part = (type: string, text: string) => ({ types: [type], long_name: text, short_name: text });
  return {
    result: {
      place_id: placeId,
      formatted_address: `${street}, ${city}, ${state} ${zipCode}, USA`,
      address_components: [
        part('street_number', number),
        part('route', route.join(' ')),
        part('locality', city),
        part('administrative_area_level_1', state),
        part('postal_code', zipCode),
        part('country', 'US'),
      ],
      geometry: { location: { lat: latitude, lng: longitude } },
      types: ['street_address'],
    },
  };
}

export const residenceRoutes: Route[] = [
  {
    host: 'api',
    method: 'GET',
    path: '/resident/unit',
    handle: ({ world, memberId }: Exchange) => homeOf(world, memberId) ?? answer({ status: 200, body: null }),
  },
  { host: 'api', method: 'GET', path: '/property/details', handle: placeDetails },
  { host: 'api', method: 'GET', path: '/property/v2/details/:placeId', handle: placeDetails },
  { host: 'api', method: 'GET', path: '/external/property/details/:placeId', auth: false, handle: placeDetails },
];

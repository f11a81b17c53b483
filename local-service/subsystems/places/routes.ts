import { refuse } from '../../kit/answer.ts';
import type { Route } from '../../kit/types.ts';
import { members } from '../start/members.ts';

export const placeRoutes: Route[] = [
  {
    host: 'api',
    method: 'GET',
    path: '/property/homes/locations/default',
    handle: ({ world, memberId }) => {
      const home = members(world).find(({ id }) => id === memberId)?.home;
      if (!home) throw refuse({ status: 404, code: 'NO_HOME' });
      return { latitude: home.latitude, longitude: home.longitude, neighborhood: home.city };
    },
  },
  {
    // The world has the members' own addresses only; the nearest one answers for its surroundings.
    host: 'api',
    method: 'GET',
    path: '/public/location/reverse-geocode',
    auth: false,
    handle: ({ world, query }) => {
      const [latitude, longitude] = [Number(query.get('latitude')), Number(query.get('longitude'))];
      const [nearest] = members(world)
        .flatMap(({ home }) => home ?? [])
        .map((home) => ({ home, distance: Math.hypot(home.latitude - latitude, home.longitude - longitude) }))
        .sort((a, b) => a.distance - b.distance);
      if (!nearest || nearest.distance > 1) return { address: {} };
      const { street, city, state, zipCode } = nearest.home;
      return {
        address: {
          fullAddress: `${street}, ${city}, ${state} ${zipCode}`,
          streetAddress: { name: street },
          neighborhood: { name: city },
        },
      };
    },
  },
];

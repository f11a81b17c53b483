import { z } from 'zod';
import type { Route } from '../../kit/types.ts';
import { coordinatesQuery, parseQuery, queryNumber } from '../town/query.ts';
import { nearestAirports, searchAirports } from './directory.ts';

const { latitude, longitude } = coordinatesQuery;

const airportsQuery = z.strictObject({
  query: z.string().min(2),
  limit: queryNumber(z.number().int().min(1).max(50)).optional(),
  lounges_only: z.enum(['true', 'false']).optional(),
  latitude: latitude.optional(),
  longitude: longitude.optional(),
});

export const airportRoutes: Route[] = [
  {
    host: 'api',
    method: 'GET',
    path: '/public/airports/autocomplete',
    auth: false,
    handle({ query }) {
      const { query: text, limit = 10, lounges_only, ...position } = parseQuery(airportsQuery, query);
      const options = { limit, loungesOnly: lounges_only === 'true' };
      const isNearest = position.latitude !== undefined && position.longitude !== undefined;
      return {
        airports: isNearest
          ? nearestAirports({ latitude: position.latitude ?? 0, longitude: position.longitude ?? 0 }, options)
          : searchAirports(text, options),
      };
    },
  },
];

/*
 * Tells the service's current time as an ISO string, without sign-in.
 */
import type { Route } from '../../kit/types.ts';

export const timeRoutes: Route[] = [
  {
    host: 'api',
    method: 'GET',
    path: '/public/time',
    auth: false,
    handle: ({ now }) => ({ now: now().toISOString() }),
  },
];

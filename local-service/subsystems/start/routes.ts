import type { Route } from '../../kit/types.ts';

export const startRoutes: Route[] = [
  {
    host: 'web',
    method: 'GET',
    path: '/version.json',
    handle: () => ({ minimumVersion: '4.100.0' }),
  },
];

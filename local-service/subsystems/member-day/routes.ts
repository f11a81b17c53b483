import type { Route } from '../../kit/types.ts';
import { memberDayPeriod } from './period.ts';

export const memberDayRoutes: Route[] = [
  {
    host: 'api',
    method: 'GET',
    path: '/public/vellora/period',
    auth: false,
    handle: ({ now }) => memberDayPeriod(now()),
  },
];

import { answer } from '../../kit/answer.ts';
import type { Exchange, Route } from '../../kit/types.ts';
import { homeOf } from './homes.ts';

export const residenceRoutes: Route[] = [
  {
    host: 'api',
    method: 'GET',
    path: '/resident/unit',
    handle: ({ world, memberId }: Exchange) => homeOf(world, memberId) ?? answer({ status: 204 }),
  },
];

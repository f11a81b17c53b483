import { answer } from '../../kit/answer.ts';
import type { Route } from '../../kit/types.ts';
import { apiRoute, connectionRoutes } from './connection-routes.ts';
import { homeOf } from './homes.ts';
import { landlordRoutes } from './landlord-routes.ts';
import { leaseRoutes } from './lease-routes.ts';
import { reviewRoutes } from './review-routes.ts';

export const residenceRoutes: Route[] = [
  apiRoute('GET', '/resident/unit', ({ world, memberId }) => homeOf(world, memberId) ?? answer({ status: 204 })),
  ...connectionRoutes,
  ...landlordRoutes,
  ...leaseRoutes,
  ...reviewRoutes,
];

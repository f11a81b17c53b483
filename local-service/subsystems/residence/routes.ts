import { answer } from '../../kit/answer.ts';
import { page } from '../../kit/page.ts';
import type { Route } from '../../kit/types.ts';
import { apiRoute, connectionRoutes } from './connection-routes.ts';
import { homeOf } from './homes.ts';
import { landlordRoutes } from './landlord-routes.ts';
import { leaseRoutes } from './lease-routes.ts';
import { removeHomeRoutes } from './remove-home.ts';
import { reviewRoutes } from './review-routes.ts';

const QUILLANE = `<p>Resident-only events, perks, and private access.</p>
<div class="card"><p>Stop by your building’s front desk to pick up your member card.</p></div>`;

export const residenceRoutes: Route[] = [
  { host: 'web', method: 'GET', path: '/quillane', handle: () => page('Quillane', QUILLANE) },
  apiRoute('GET', '/resident/unit', ({ world, memberId }) => homeOf(world, memberId) ?? answer({ status: 204 })),
  ...connectionRoutes,
  ...landlordRoutes,
  ...leaseRoutes,
  ...removeHomeRoutes,
  ...reviewRoutes,
];

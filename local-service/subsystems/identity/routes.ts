import type { Route } from '../../kit/types.ts';
import { accountRoutes } from './account-routes.ts';
import { proofRoutes } from './proof-routes.ts';
import { sessionRoutes } from './session-routes.ts';
import { signInRoutes } from './sign-in-routes.ts';

export const identityRoutes: Route[] = [...signInRoutes, ...proofRoutes, ...sessionRoutes, ...accountRoutes];

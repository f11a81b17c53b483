import type { Route } from '../../kit/types.ts';
import { accountRoutes } from './account-routes.ts';
import { magicLinkRoutes } from './magic-links.ts';
import { proofRoutes } from './proof-routes.ts';
import { sessionRoutes } from './session-routes.ts';
import { signInRoutes } from './sign-in-routes.ts';
import { signUpRoutes } from './sign-up.ts';
import { smartCardRoutes } from './smart-cards.ts';

export const identityRoutes: Route[] = [
  ...signInRoutes,
  ...magicLinkRoutes,
  ...smartCardRoutes,
  ...signUpRoutes,
  ...proofRoutes,
  ...sessionRoutes,
  ...accountRoutes,
];

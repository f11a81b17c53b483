import type { Route } from '../../kit/types.ts';
import { bankRoutes } from './bank-routes.ts';
import { cardRoutes } from './card-routes.ts';
import { issuerRoutes } from './issuer-routes.ts';
import { loanRoutes } from './loan-routes.ts';
import { merchantRoutes } from './merchant-routes.ts';
import { vaultRoutes } from './vault-routes.ts';
import { venmoRoutes } from './venmo-routes.ts';

export const memberWalletRoutes: Route[] = [
  ...bankRoutes,
  ...cardRoutes,
  ...vaultRoutes,
  ...issuerRoutes,
  ...merchantRoutes,
  ...venmoRoutes,
  ...loanRoutes,
];

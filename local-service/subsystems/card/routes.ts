import type { Route } from '../../kit/types.ts';
import { accountRoutes } from './account-routes.ts';

/** One line a feature of the card. */
export const zelkCardRoutes: Route[] = [...accountRoutes];

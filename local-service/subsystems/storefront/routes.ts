import type { Route } from '../../kit/types.ts';
import { cartRoutes } from './cart.ts';
import { catalogRoutes } from './catalog.ts';
import { locationRoutes } from './locations.ts';
import { orderRoutes } from './orders.ts';

export const storefrontRoutes: Route[] = [...catalogRoutes, ...cartRoutes, ...locationRoutes, ...orderRoutes];

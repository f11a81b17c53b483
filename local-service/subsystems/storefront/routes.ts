import { z } from 'zod';
import type { Exchange, Route } from '../../kit/types.ts';
import { cartRoutes } from './cart.ts';
import { catalogRoutes } from './catalog.ts';
import { locationRoutes } from './locations.ts';
import { orderRoutes } from './orders.ts';
import { placeOrderRoute } from './place-order.ts';
import { setStock } from './stores.ts';

const stockBody = z.strictObject({ storeId: z.number(), productId: z.string(), units: z.number().int().min(0) });

export const storefrontRoutes: Route[] = [
  ...catalogRoutes,
  ...cartRoutes,
  ...locationRoutes,
  ...orderRoutes,
  placeOrderRoute,
  {
    host: 'partner',
    method: 'POST',
    path: '/delivery/stock',
    testOnly: true,
    body: stockBody,
    handle: ({ world, body }: Exchange<z.infer<typeof stockBody>>) =>
      setStock(world, body.storeId, body.productId, body.units),
  },
];

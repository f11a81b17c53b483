import type { StorefrontOrderRecord } from '@core/features/storefront/types';
import { refuse } from '../../kit/answer.ts';
import type { Route } from '../../kit/types.ts';
import { piece } from '../../kit/world.ts';

/** By member, newest first. */
export const orders = piece('storefrontOrders', (): Record<string, StorefrontOrderRecord[]> => ({}));

export const orderRoutes: Route[] = [
  {
    host: 'api',
    method: 'GET',
    path: '/storefront/orders',
    handle: ({ world, memberId }) => ({ orders: orders(world)[memberId] ?? [] }),
  },
  {
    host: 'api',
    method: 'GET',
    path: '/storefront/orders/:orderId',
    handle({ world, memberId, params }) {
      const order = orders(world)[memberId]?.find(({ id }) => id === params.orderId);
      if (!order) throw refuse({ status: 404, code: 'ORDER_NOT_FOUND' });
      return order;
    },
  },
];

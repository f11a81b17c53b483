import { z } from 'zod';
import { MINUTE_MS } from '../../kit/clock.ts';
import type { Exchange, Route } from '../../kit/types.ts';
import { piece, type World } from '../../kit/world.ts';
import { publishOrder } from './live.ts';
import { findOrder, isSplitLocked, type Order } from './orders.ts';

/** After the check was opened on a phone. */
const FIRST_DISH_MS = 30_000;
const BETWEEN_DISHES_MS = MINUTE_MS;

const kitchen = piece('dining.kitchen', () => ({ busyWith: new Set<string>(), isPaused: false }));

/** Adds the next dish to the check. Nothing is added once somebody has begun to pay. */
function bringNext(world: World, order: Order) {
  const next = isSplitLocked(order) ? undefined : order.coming.shift();
  if (!next) return;
  order.lines.push({ id: `${order.displayNumber}-${order.lines.length + 1}`, ...next });
  publishOrder(world, order);
}

/** Brings the order's remaining dishes one by one, at a pace that a person can watch. */
export function bringDishes(world: World, orderId: string) {
  const { busyWith } = kitchen(world);
  const order = findOrder(world, orderId);
  if (busyWith.has(orderId) || order.coming.length === 0) return;
  busyWith.add(orderId);
  const bring = () => {
    // The world may have been reset meanwhile.
    if (kitchen(world).busyWith !== busyWith) return;
    if (!kitchen(world).isPaused) bringNext(world, order);
    if (order.coming.length > 0) setTimeout(bring, BETWEEN_DISHES_MS).unref();
  };
  setTimeout(bring, FIRST_DISH_MS).unref();
}

const command = z.strictObject({ orderId: z.string(), action: z.enum(['bring', 'pause']) });

/** Lets a test decide when a dish arrives. */
export const kitchenRoutes: Route[] = [
  {
    host: 'partner',
    method: 'POST',
    path: '/point-of-sale/kitchen',
    testOnly: true,
    body: command,
    handle({ world, body }: Exchange<z.infer<typeof command>>) {
      kitchen(world).isPaused = true;
      if (body.action === 'bring') bringNext(world, findOrder(world, body.orderId));
    },
  },
];

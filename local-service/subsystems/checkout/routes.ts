/*
 * Maps the checkout's HTTP paths to the functions that read, change and pay an order. `both`
 * registers each session path twice, for members and for guests, and resolves the order with
 * `ownOrder` before the handler runs. Handlers for changes wrap their step in `change`, which
 * compares the version from the body with the order's. The partner route stands apart: it skips
 * those checks and adds a line directly.
 */
import type { DeliveryAddress, PointsAllocation } from '@core/features/checkout/types';
import { z } from 'zod';
import { decline, refuse } from '../../kit/answer.ts';
import type { Exchange, Method, Route } from '../../kit/types.ts';
import {
  applyCash,
  applyCredit,
  applyPoints,
  change,
  choosePaymentMethod,
  confirm,
  deliverTo,
  dropSpentRewards,
} from './changes.ts';
import { findOrder, keepTime, type Order, paymentMethodsOf } from './orders.ts';
import { showOrder } from './session-view.ts';

const version = z.int().positive();
const cents = z.int().nonnegative();
const text = z.string().min(1);

/**
 * `pointsApplied` is positive, so a line without points is left out of the list; an empty list
 * with a total of 0 takes all points off.
 */
const points = z.strictObject({
  version,
  pointsAmount: z.int().nonnegative(),
  lineItemPointsAllocations: z.array(z.strictObject({ lineItemSkuId: text, pointsApplied: z.int().positive() })),
});
const paymentMethod = z.strictObject({ version, selectedPaymentMethodId: text });
/**
 * Leaving out `creditId` removes the credit.
 */
const credit = z.strictObject({ version, creditId: text.optional() });
const zelkCash = z.strictObject({ version, amountCents: cents });
const delivery = z.strictObject({
  version,
  address: z.strictObject({ lineOne: text, lineTwo: text.optional(), city: text, state: text.length(2), zip: text }),
});

type Handle<Body> = (order: Order, exchange: Exchange<Body>) => unknown;

/** A member's order is theirs alone; a guest shows the order's secret in place of a sign-in. */
function ownOrder({ world, params, memberId, headers }: Exchange<never>, isGuest: boolean): Order {
  const order = findOrder(world, params.sessionId ?? '');
  const secret = headers.authorization?.replace(/^Bearer /, '');
  // An order without a secret can't be opened on the public path, whatever the header says.
  const isOwn = isGuest ? order?.clientSecret && order.clientSecret === secret : order?.memberId === memberId;
  // Someone else's order gets the same answer as one that doesn't exist, so the answer doesn't
  // reveal which it is.
  if (!order || !isOwn) {
    throw decline('SESSION_NOT_FOUND', 'This order doesn’t exist.', 404);
  }
  // Chooses the first available method when none is set, and leaves the version alone. Later
  // requests keep the choice.
  order.paymentMethodId ??= paymentMethodsOf(world, order)[0]?.id;
  return order;
}

/** The path of a member and its public twin. */
function both<Body>(method: Method, path: string, handle: Handle<Body>, body?: z.ZodType): Route[] {
  const route = (isGuest: boolean): Route => ({
    host: 'api',
    method,
    path: `${isGuest ? '/public' : ''}/v1/checkout/sessions/:sessionId${path}`,
    auth: !isGuest,
    body,
    // The cast isn't checked here: the `body` schema and the type argument of `both` have to
    // agree.
    handle: (exchange) => handle(ownOrder(exchange, isGuest), exchange as Exchange<Body>),
  });
  return [route(false), route(true)];
}

type Changed<Body> = Body & { version: number };

export const checkoutRoutes: Route[] = [
  ...both('GET', '', (order, { world, now }) => {
    // Comes first, so that an order whose time has run out keeps its rewards as they were:
    // `dropSpentRewards` touches OPEN orders only.
    keepTime(order, now());
    dropSpentRewards(world, order);
    return showOrder(world, order);
  }),
  ...both<Changed<PointsAllocation>>(
    'PATCH',
    '/points',
    (order, { world, now, body }) => change(world, order, now(), body.version, () => applyPoints(world, order, body)),
    points,
  ),
  ...both<Changed<{ selectedPaymentMethodId: string }>>(
    'PATCH',
    '/payment-method',
    (order, { world, now, body }) =>
      change(world, order, now(), body.version, () => choosePaymentMethod(world, order, body.selectedPaymentMethodId)),
    paymentMethod,
  ),
  ...both<Changed<{ creditId?: string }>>(
    'PATCH',
    '/credit',
    (order, { world, now, body }) =>
      change(world, order, now(), body.version, () => applyCredit(world, order, body.creditId)),
    credit,
  ),
  ...both<Changed<{ amountCents: number }>>(
    'PATCH',
    '/zelk-cash',
    (order, { world, now, body }) =>
      change(world, order, now(), body.version, () => applyCash(world, order, body.amountCents)),
    zelkCash,
  ),
  ...both<Changed<{ address: DeliveryAddress }>>(
    'PATCH',
    '/delivery',
    (order, { world, now, body }) => change(world, order, now(), body.version, () => deliverTo(order, body.address)),
    delivery,
  ),
  ...both('POST', '/confirmation', (order, { world, now }) => confirm(world, order, now())),
  {
    // The restaurant's side: a person or a test adds to an order while the member looks at it.
    host: 'partner',
    method: 'POST',
    path: '/checkout/orders/:sessionId/lines',
    testOnly: true,
    body: z.strictObject({ name: text, details: z.string(), amountCents: cents.positive() }),
    handle: ({ world, params, body }: Exchange<{ name: string; details: string; amountCents: number }>) => {
      const order = findOrder(world, params.sessionId ?? '');
      if (!order) throw refuse({ status: 404, code: 'ORDER_NOT_FOUND' });
      // With two lines on the order, the new one becomes `added-3`.
      const skuId = `added-${order.lines.length + 1}`;
      order.lines.push({ skuId, quantity: 1, takesPoints: false, ...body });
      // Makes the version that the member knows outdated, so a payment or change gets a 409 with
      // the new total first.
      order.version += 1;
      return order;
    },
  },
];

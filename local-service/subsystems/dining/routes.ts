/*
 * Defines the dining endpoints and joins them with those of the bar tab, document, kitchen and
 * loyalty modules into one list. Routes with auth off find an order by its order and check ids
 * alone, whereas a member's payment routes go through orderOfMember, which also requires a visit
 * at that order. The schemas settle only the shape of a request; amounts and payment rules are
 * worked out by the order and payment functions. Handlers change the order and visit objects held
 * in the world directly, so a change has to be followed by publishOrder for listeners to learn of
 * it.
 */
import type { DiningPaymentRequest } from '@core/features/dining/types';
import { toCents } from '@core/services/format/money';
import { z } from 'zod';
import { decline, refuse } from '../../kit/answer.ts';
import type { Exchange, Route } from '../../kit/types.ts';
import { piece } from '../../kit/world.ts';
import { members } from '../start/members.ts';
import { getMerchant } from '../town/merchants.ts';
import { barTabRoutes } from './bar-tabs.ts';
import { documentRoutes } from './documents.ts';
import { kitchenRoutes } from './kitchen.ts';
import { publishOrder } from './live.ts';
import { loyaltyRoutes } from './loyalty.ts';
import {
  checkOf,
  dining,
  findOrder,
  isClosed,
  isSplitLocked,
  orderOfMember,
  splitPaymentOf,
  totalsOf,
  visitsOf,
  visitWithChecks,
} from './orders.ts';
import { payCheck, pointsFor, refuseClosed } from './pay.ts';
import { seatGuest } from './seating.ts';

const cents = z.int().nonnegative();
const splitType = z.enum(['NONE', 'EVEN_SPLIT', 'CUSTOM_AMOUNTS', 'BY_ITEM', 'REMAINING_BALANCE']);

/**
 * Strict objects refuse unknown keys. The required amount must be above zero, while the tip and
 * each single tender may be 0.
 */
const payment = z.strictObject({
  requestId: z.uuid(),
  paymentRequest: z.strictObject({
    amountDetails: z.strictObject({ requiredAmountCents: cents.positive(), electiveTipAmountCents: cents }),
    checkDetails: z.strictObject({ requiredTotalAmountCents: cents, dueAmountCents: cents }),
    methodDetails: z.strictObject({
      cardCharge: z.strictObject({
        amountCents: cents,
        cardId: z.int().optional(),
        isZelkCard: z.boolean().optional(),
      }),
      pointsRedemption: z.strictObject({ pointAmount: cents }),
      zelkCashRedemption: z.strictObject({ amountCents: cents }).optional(),
      creditRedemptions: z.array(z.strictObject({ type: z.string(), valueCents: cents, amountCents: cents })),
    }),
    itemDetails: z.array(z.strictObject({ itemId: z.string() })).optional(),
  }),
  expectedSplitPaymentConfig: z
    .strictObject({ splitType, numberOfShares: z.int().optional(), sharesSelected: z.int().positive().optional() })
    .optional(),
});

/**
 * numberOfShares stays optional here because the other kinds of split don't need it; changeSplit
 * demands it for a new even split.
 */
const split = z.strictObject({ splitType, numberOfShares: z.int().min(2).max(16).optional() });

/** Whoever can name the order and the check may read it and choose its split: a guest has it from the printed check. */
const PUBLIC_CHECK = '/public/pos/orders/:orderId/checks/:checkId';

/**
 * findOrder skips the check comparison when checkId is undefined. Passing a string in every case
 * keeps the comparison on, so the order id alone isn't enough.
 */
const orderIn = ({ world, params }: Pick<Exchange, 'world' | 'params'>) =>
  findOrder(world, params.orderId, params.checkId ?? '');

/**
 * Sets how the table divides the check. Once a payment exists, only a request that repeats the
 * split in force gets through.
 */
function changeSplit({ world, params, body }: Exchange<z.infer<typeof split>>) {
  const order = orderIn({ world, params });
  refuseClosed(order);
  // A request without a count matches any count of the same kind. With an even split by 4 in
  // force, EVEN_SPLIT alone or with 4 is the same, and with 5 it is a change.
  const isSame =
    order.split?.splitType === body.splitType &&
    (body.numberOfShares === undefined || body.numberOfShares === order.split.numberOfShares);
  if (isSplitLocked(order) && !isSame) {
    throw decline('SPLIT_PAYMENT_MODE_LOCKED', 'Someone has already paid their share, so the split can’t change.', 409);
  }
  if (body.splitType === 'EVEN_SPLIT' && !body.numberOfShares && !isSame) {
    throw refuse({ status: 400, code: 'INVALID_REQUEST', message: 'An even split needs numberOfShares.' });
  }
  // NONE and REMAINING_BALANCE are stored as no split at all, which shareOf reads as NONE. A
  // repeated split isn't written, as its body may lack the count that the order holds.
  if (!isSame) order.split = ['NONE', 'REMAINING_BALANCE'].includes(body.splitType) ? undefined : body;
  publishOrder(world, order);
}

/**
 * Ties the member's visit to the open order at the table number they typed. Dev's reservation-5502
 * is at sora-table, so typing 7 links his visit to order-2207.
 */
function matchTable({ world, memberId, body }: Exchange<{ reservationId: string; tableId: string }>) {
  const visit = visitsOf(world, memberId).find(({ reservationId }) => reservationId === body.reservationId);
  // Without a visit the merchant comparison matches no order, so table is undefined too. Paid
  // checks are passed over.
  const table = dining(world).orders.find(
    (order) => order.merchantId === visit?.merchantId && order.tableNumber === body.tableId.trim() && !isClosed(order),
  );
  // Guests of one reservation may share an order, as Ada and Cora do; a different reservation on
  // it blocks the match. If no table was found, this may match visits without an order, which
  // makes no difference because the next check refuses anyway.
  const isTaken = dining(world).visits.some(
    (other) => other.orderId === table?.id && other.reservationId !== body.reservationId,
  );
  if (!visit || !table || isTaken) throw refuse({ status: 404, code: 'TABLE_NOT_MATCHED' });
  visit.orderId = table.id;
  publishOrder(world, table);
}

const rating = z.strictObject({
  overall: z.int().min(1).max(5),
  food: z.int().min(0).max(5),
  service: z.int().min(0).max(5),
  atmosphere: z.int().min(0).max(5),
  comment: z.string().max(1000),
});
/**
 * Keyed by visit id, so rating a visit again replaces the earlier rating.
 */
const ratings = piece('dining.ratings', () => new Map<string, z.infer<typeof rating>>());

export const diningRoutes: Route[] = [
  ...barTabRoutes,
  ...documentRoutes,
  ...kitchenRoutes,
  ...loyaltyRoutes,
  {
    host: 'api',
    method: 'GET',
    path: '/public/pos/checks',
    auth: false,
    // A filter that is missing or empty in the query lets every order pass. Closed checks appear
    // only when displayNumber is given.
    handle: ({ world, query }) => ({
      checks: dining(world)
        // A diner who names a closed check learns that it has been paid.
        .orders.filter((order) => !isClosed(order) || query.get('displayNumber'))
        .filter(({ merchantId }) => !query.get('merchantId') || merchantId === query.get('merchantId'))
        .filter(({ displayNumber }) => !query.get('displayNumber') || displayNumber === query.get('displayNumber'))
        .map((order) => ({
          id: order.checkId,
          merchantId: order.merchantId,
          merchantName: getMerchant(order.merchantId).name,
          orderId: order.id,
          displayNumber: order.displayNumber,
          totalAmount: totalsOf(order).totalCents,
        })),
    }),
  },
  {
    host: 'api',
    method: 'GET',
    path: PUBLIC_CHECK,
    auth: false,
    handle: (exchange) => ({ check: checkOf(orderIn(exchange)) }),
  },
  {
    host: 'api',
    method: 'GET',
    path: `${PUBLIC_CHECK}/member`,
    auth: false,
    // Several members can sit at one order, and the first visit in the list is taken: for
    // order-1042 in a new world that is Ada's. An order without a visit gives null in all three
    // fields.
    handle(exchange) {
      const order = orderIn(exchange);
      const visit = dining(exchange.world).visits.find(({ orderId }) => orderId === order.id);
      const member = members(exchange.world).find(({ id }) => id === visit?.memberId);
      return {
        zelkMemberId: member?.id ?? null,
        firstName: member?.firstName ?? null,
        visitId: visit?.id ?? null,
      };
    },
  },
  {
    host: 'api',
    method: 'GET',
    path: `${PUBLIC_CHECK}/split-payment`,
    auth: false,
    handle: (exchange) => splitPaymentOf(orderIn(exchange)),
  },
  { host: 'api', method: 'PUT', path: `${PUBLIC_CHECK}/split-payment`, auth: false, body: split, handle: changeSplit },
  {
    host: 'api',
    method: 'GET',
    path: '/pos/visits',
    handle({ world, memberId }) {
      // Runs before the visits are read, so that any change it makes to them shows in this answer.
      seatGuest(world, memberId);
      return { visits: visitsOf(world, memberId).map((visit) => visitWithChecks(world, visit)) };
    },
  },
  {
    host: 'api',
    method: 'POST',
    path: '/pos/order/match',
    body: z.strictObject({ reservationId: z.string(), tableId: z.string() }),
    handle: matchTable,
  },
  {
    host: 'api',
    method: 'POST',
    path: '/pos/order/:orderId/check/:checkId/payment',
    body: payment,
    // orderOfMember has to come first, because payCheck doesn't look at whether the member sits at
    // the table.
    handle: ({ world, memberId, params, body }: Exchange<DiningPaymentRequest>) =>
      payCheck(world, memberId, orderOfMember(world, memberId, params.orderId, params.checkId), body),
  },
  {
    // What became of a payment whose answer was lost.
    host: 'api',
    method: 'GET',
    path: '/pos/order/:orderId/check/:checkId/payment/:requestId',
    handle({ world, memberId, params }) {
      const order = orderOfMember(world, memberId, params.orderId, params.checkId);
      // The payer must match as well as the requestId, so a tablemate's payment gives 404 just
      // like one that was never recorded. A payment found returns the result that payCheck stored.
      const made = order.payments.find(
        ({ requestId, memberId: payer }) => requestId === params.requestId && payer === memberId,
      );
      if (!made) throw refuse({ status: 404, code: 'PAYMENT_NOT_FOUND' });
      return made.result;
    },
  },
  {
    host: 'api',
    method: 'POST',
    path: '/merchant/:merchantId/points',
    body: z.strictObject({ amount: z.number().nonnegative(), isZelkCard: z.boolean(), multiplier: z.number() }),
    // The rest of the exchange carries the world and memberId that pointsFor needs. The amount is
    // converted because pointsFor counts in cents.
    handle: ({ body, params, ...member }: Exchange<{ amount: number; isZelkCard: boolean }>) => ({
      points: pointsFor(member, toCents(body.amount), body.isZelkCard, params.merchantId ?? ''),
    }),
  },
  {
    host: 'api',
    method: 'POST',
    path: '/pos/visits/:visitId/rating',
    body: rating,
    handle({ world, memberId, params, body }: Exchange<z.infer<typeof rating>>) {
      // Searching only the member's own visits means that somebody else's visit id gives 404.
      const visit = visitsOf(world, memberId).find(({ id }) => id === params.visitId);
      if (!visit) throw refuse({ status: 404, code: 'VISIT_NOT_FOUND' });
      ratings(world).set(visit.id, body);
    },
  },
];

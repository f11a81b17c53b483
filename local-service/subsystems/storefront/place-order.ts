import { randomUUID } from 'node:crypto';
import type { StorefrontOrderRecord, StorefrontOrderRequest } from '@core/features/storefront/types';
import { toCents } from '@core/services/format/money';
import { z } from 'zod';
import { decline } from '../../kit/answer.ts';
import { idempotencyKeyOf } from '../../kit/replay.ts';
import type { Exchange, Route } from '../../kit/types.ts';
import type { World } from '../../kit/world.ts';
import { availableCreditsOf } from '../books/balances.ts';
import { cardPointsFor } from '../books/earning.ts';
import { charge } from '../books/transactions.ts';
import { centsOfPoints } from '../loyalty/rates.ts';
import { parse } from '../loyalty/routes.ts';
import { accountsOf } from '../wallet/accounts.ts';
import { eligibilityOf } from '../zelk-cash/rules.ts';
import { addressBody, type Cart, carts, cartWithId, priceCart, requireStock } from './cart.ts';
import { findProduct } from './catalog.ts';
import { requireDeliverable } from './locations.ts';
import { type Order, orders, toRecord } from './orders.ts';
import { PARTNER_NAME } from './past-orders.ts';
import { inStock, setStock, storeWithId } from './stores.ts';

const dollars = z.number().min(0).max(10_000);
const whole = z.int().min(0);

const orderBody = z.strictObject({
  cartId: z.string(),
  items: z.array(z.strictObject({ zelkProductId: z.string(), quantity: whole })).min(1),
  total: dollars,
  tip: dollars,
  address: addressBody,
  contact: z.strictObject({ name: z.string().trim().min(1), phoneNumber: z.string().trim().min(1) }),
  dropOffOption: z.enum(['HAND_TO_ME', 'LEAVE_AT_DOOR']),
  payment: z.strictObject({
    cardId: z.int().optional(),
    cvc: z
      .string()
      .regex(/^\d{3,4}$/)
      .optional(),
    points: whole,
    dollarValueOfPointsSpent: dollars,
    zelkCashCentsUsed: whole,
    creditId: z.string().optional(),
  }),
}) satisfies z.ZodType<StorefrontOrderRequest>;

const USE_CASE = 'HOME_DELIVERY';

/** What each way to pay covers. The card pays what is left. */
function splitTotal(world: World, memberId: string, totalCents: number, payment: StorefrontOrderRequest['payment']) {
  const { cardId, points, zelkCashCentsUsed: zelkCashCents, creditId } = payment;
  const credit = availableCreditsOf(world, memberId, USE_CASE).find(({ id }) => id === creditId);
  if (creditId && !credit) throw decline('CREDIT_NOT_FOUND', 'Your credit isn’t available anymore.', 404);
  const creditCents = credit?.valueCents ?? 0;
  const pointsCents = toCents(payment.dollarValueOfPointsSpent);
  const cardCents = totalCents - creditCents - pointsCents - zelkCashCents;
  if (cardCents < 0 || pointsCents > centsOfPoints(points, 'STOREFRONT')) {
    throw decline('INVALID_PAYMENT_AMOUNT', 'The total of your order has changed. Please review it.', 409);
  }
  if (zelkCashCents > 0) {
    const question = { useCase: USE_CASE, amountCents: zelkCashCents, creditCardId: cardId };
    if (zelkCashCents > (eligibilityOf(world, memberId, question).eligibleToUseAmountCents ?? 0)) {
      throw decline('INSUFFICIENT_ZELK_CASH', 'You can’t use that much Zelk Cash on this order.');
    }
  }
  if (cardCents > 0 && !cardId) throw decline('PAYMENT_METHOD_NOT_FOUND', 'Add a card to pay for your order.');
  if (cardCents > 0 && !payment.cvc) {
    throw decline('SECURITY_CODE_REQUIRED', 'Enter your card’s security code.');
  }
  return { credit, creditCents, points, pointsCents, zelkCashCents, cardCents };
}

const ALCOHOL_FROM_HOUR = 11;
const DAY_SECONDS = 86_400;

/** An order with alcohol waits for the hour from which it may be delivered. */
function startOf(world: World, { fulfillmentLocation, items }: Cart): number {
  const now = world.now();
  if (!items.some(({ productId }) => findProduct(productId).isAlcohol)) return now.getTime();
  const { timeZone } = storeWithId(fulfillmentLocation) ?? {};
  const clock = now.toLocaleTimeString('en-GB', { timeZone, hourCycle: 'h23' });
  const seconds = (Date.parse(`1970-01-01T${clock}Z`) / 1000) % DAY_SECONDS;
  return now.getTime() + Math.max(0, ALCOHOL_FROM_HOUR * 3600 - seconds) * 1000;
}

/** Nothing is charged unless the cart, its total and the address are what the member has seen. */
function placeOrder(exchange: Exchange): StorefrontOrderRecord {
  const { world, memberId, headers } = exchange;
  const { payment, address, contact, dropOffOption, ...request } = parse(orderBody, exchange.body);
  const cart = cartWithId(exchange, request.cartId);
  requireStock(world, cart, (productId) => findProduct(productId).name);
  const home = requireDeliverable(world, cart.fulfillmentLocation, address);

  const tip = toCents(request.tip);
  const costs = priceCart(world, memberId, cart);
  const totalCents = costs.total + tip;
  const seen = new Map(request.items.map(({ zelkProductId, quantity }) => [zelkProductId, quantity]));
  const isSameCart =
    seen.size === cart.items.length && cart.items.every(({ productId, quantity }) => seen.get(productId) === quantity);
  if (!isSameCart || toCents(request.total) !== totalCents) {
    throw decline('ORDER_CHANGED', 'Your order has changed. Please review it.', 409);
  }

  const { credit, ...paid } = splitTotal(world, memberId, totalCents, payment);
  const card = accountsOf(world, memberId).wallet.creditCards.find(({ id }) => id === payment.cardId);
  const entry = charge(world, memberId, {
    description: PARTNER_NAME,
    category: 'GROCERY',
    useCase: USE_CASE,
    totalCents,
    tenders: {
      points: paid.points,
      zelkCashCents: paid.zelkCashCents,
      ...(credit && { credit: { id: credit.id, cents: credit.valueCents } }),
      ...(paid.cardCents > 0 && { card: { id: payment.cardId ?? 0, cents: paid.cardCents } }),
    },
    earn: { points: card ? cardPointsFor(card, 'GROCERY', paid.cardCents) : 0 },
  });

  for (const { productId, quantity } of cart.items) {
    setStock(
      world,
      cart.fulfillmentLocation,
      productId,
      inStock(world, cart.fulfillmentLocation, productId) - quantity,
    );
  }
  const cardName = card && `${card.alias ?? card.brand} ••••${card.cardNumberLastFour}`;
  const order: Order = {
    id: randomUUID(),
    key: idempotencyKeyOf(headers, undefined) || undefined,
    placedAt: world.now().toISOString(),
    startsAt: startOf(world, cart),
    storeId: cart.fulfillmentLocation,
    items: cart.items,
    address,
    home,
    contact,
    dropOffOption,
    costs: { ...costs, tip, total: totalCents },
    paid: { ...paid, ...(paid.cardCents > 0 && { cardName }) },
    entryId: entry.id,
  };
  orders(world)[memberId] = [order, ...(orders(world)[memberId] ?? [])];
  delete carts(world)[memberId];
  return toRecord(world, order);
}

export const placeOrderRoute: Route = {
  host: 'api',
  method: 'POST',
  path: '/storefront/orders',
  body: orderBody,
  handle: placeOrder,
};

/** What the card vault may send here. */
export const storefrontVaultReceivers: Record<string, (exchange: Exchange) => unknown> = {
  'storefront/orders': placeOrder,
};

import type { PharmacyOrder } from '@core/features/pharmacy/types';
import type { Cents } from '@core/services/format/money';
import { z } from 'zod';
import { decline, refuse } from '../../kit/answer.ts';
import type { Exchange, Route } from '../../kit/types.ts';
import { charge } from '../books/transactions.ts';
import { accountsOf } from '../wallet/accounts.ts';
import { POSTS_AFTER_MS } from './claims.ts';
import { applyPharmacyCredit } from './credit.ts';
import { merchantIdOf, PARTNER, pointsFor, totalOf } from './purchases.ts';
import { recordsOf, toItem } from './records.ts';

const orderBody = z.strictObject({
  transactionId: z.string(),
  itemIds: z.array(z.string()).min(1),
  creditCardId: z.int(),
  totalCents: z.int().positive(),
  requestId: z.uuid(),
});

function findCard({ world, memberId }: Exchange, cardId: number) {
  const card = accountsOf(world, memberId).wallet.creditCards.find(({ id }) => id === cardId);
  if (!card) throw decline('PAYMENT_METHOD_NOT_FOUND', 'This card is no longer in your wallet.', 404);
  if (card.isZelkCard || card.thirdPartyCardType === 'CREDIT_CARD') return card;
  throw decline('PAYMENT_METHOD_NOT_ACCEPTED', 'Walgreens orders take Zelk Cards and credit cards.');
}

/** Buys eligible items of an earlier purchase again. The new purchase can be claimed like any other. */
export function placeOrder(exchange: Exchange<z.infer<typeof orderBody>>): PharmacyOrder {
  const { world, memberId, body } = exchange;
  const { baskets, orders } = recordsOf(exchange);
  const earlier = orders.find(({ id }) => id === body.requestId);
  if (earlier) return earlier;

  const source = baskets.find(({ id }) => id === body.transactionId);
  if (!source?.location.startsWith(PARTNER)) throw refuse({ status: 404, code: 'TRANSACTION_NOT_FOUND' });
  const items = source.items.filter(({ id, isEligible }) => isEligible && body.itemIds.includes(id));
  if (items.length !== body.itemIds.length) {
    throw decline('ITEM_UNAVAILABLE', 'One of these items is no longer available.', 409);
  }
  const totalCents = totalOf({ items });
  if (totalCents !== body.totalCents) {
    throw decline('PRICE_CHANGED', 'The price of these items has changed. Please review your order again.', 409);
  }
  const card = findCard(exchange, body.creditCardId);
  const merchantId = merchantIdOf(source);
  const points = pointsFor(card, totalCents, merchantId);
  const entry = charge(world, memberId, {
    description: PARTNER,
    category: 'PHARMACY',
    merchantId,
    totalCents,
    tenders: { card: { id: card.id, cents: totalCents } },
    earn: { points },
    postsAt: new Date(world.now().getTime() + POSTS_AFTER_MS).toISOString(),
  });
  applyPharmacyCredit(world, memberId, { id: card.id, cents: totalCents });
  baskets.push({ id: entry.id, location: source.location, items });
  const order: PharmacyOrder = {
    id: body.requestId,
    items: items.map(toItem),
    totalCents: totalCents as Cents,
    creditCardId: card.id,
    points,
    location: source.location,
  };
  orders.push(order);
  return order;
}

export const orderRoutes: Route[] = [
  { host: 'api', method: 'POST', path: '/pharmacy/orders', body: orderBody, handle: placeOrder },
  {
    host: 'api',
    method: 'GET',
    path: '/pharmacy/orders/:orderId',
    handle: (exchange) => recordsOf(exchange).orders.find(({ id }) => id === exchange.params.orderId) ?? null,
  },
];

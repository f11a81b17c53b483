import type { SwagOrder, SwagOrderLine, SwagOrdersPage, SwagShippingAddress } from '@core/features/merch/types';
import { refuse } from '../../kit/answer.ts';
import { DAY_MS } from '../../kit/clock.ts';
import type { Exchange } from '../../kit/types.ts';
import { piece, type World } from '../../kit/world.ts';
import { ADA_HOME, ADA_ID, CORA_ID, DEMO_MEMBERS } from '../start/members.ts';
import { productsOf } from './catalog.ts';

const PAGE_SIZE = 20;

interface Selection {
  variantId: string;
  quantity: number;
}

export function toOrderLines(world: World, selections: Selection[]): SwagOrderLine[] {
  const products = productsOf(world);
  return selections.flatMap(({ variantId, quantity }) => {
    const product = products.find(({ variants }) => variants.some(({ id }) => id === variantId));
    const variant = product?.variants.find(({ id }) => id === variantId);
    if (!product || !variant) return [];
    return {
      id: `line-${variantId}`,
      variantId,
      productSlug: product.slug,
      productTitle: product.title,
      variantDisplayName: variant.displayName,
      productImageUrl: product.media.find((media) => media.variantId === variantId)?.url ?? null,
      quantity,
      amountCents: (variant.priceCents ?? 0) * quantity,
    };
  });
}

/** In cents. Points pay for everything, shipping included. */
export function priceOf(lines: SwagOrderLine[]) {
  const subtotalCents = lines.reduce((sum, { amountCents = 0 }) => sum + amountCents, 0);
  const shippingCents = subtotalCents >= 75_00 ? 0 : 6_50;
  const taxCents = Math.round(subtotalCents * 0.08875);
  return { subtotalCents, shippingCents, taxCents, totalCents: subtotalCents + shippingCents + taxCents };
}

const addressOf = (memberId: string): Omit<SwagShippingAddress, 'country'> => {
  const member = DEMO_MEMBERS.find(({ id }) => id === memberId);
  const { street, unit, city, state, zipCode } = member?.home ?? ADA_HOME;
  return {
    recipientName: `${member?.firstName} ${member?.lastName}`,
    street1: street,
    street2: unit || null,
    city,
    state,
    postalCode: zipCode,
  };
};

function pastOrder(
  world: World,
  memberId: string,
  daysAgo: number,
  number: number,
  selections: Selection[],
): SwagOrder {
  const lineItems = toOrderLines(world, selections);
  return {
    id: `past-order-${number}`,
    orderNumber: `ZC-${number}`,
    placedAt: new Date(world.now().getTime() - daysAgo * DAY_MS).toISOString(),
    status: 'DELIVERED',
    lineItems,
    ...priceOf(lineItems),
    totalPoints: 0,
    paymentMethod: 'Zelk Card ••••4412',
    shippingAddress: addressOf(memberId),
  };
}

/** Cora's older orders, from before her activity begins. They fill more than a page. */
function ordersOfCora(world: World): SwagOrder[] {
  const variants = productsOf(world).map((product) => product.variants[0]?.id ?? '');
  return variants.map((variantId, index) =>
    pastOrder(world, CORA_ID, 370 + index * 31, 4180 - index * 37, [
      { variantId, quantity: 1 + (index % 3 === 0 ? 1 : 0) },
      ...(index % 4 === 1 ? [{ variantId: variants[(index + 7) % variants.length] ?? '', quantity: 1 }] : []),
    ]),
  );
}

/** The key ring that stands in Ada's activity. */
const keyRingOfAda = (world: World): SwagOrder => ({
  ...pastOrder(world, ADA_ID, 96, 6032, [{ variantId: 'brass-key-ring--brass', quantity: 1 }]),
  subtotalCents: 0,
  shippingCents: 0,
  taxCents: 0,
  totalCents: 0,
  totalPoints: 2620,
  paymentMethod: 'Zelk Points',
});

/** By member, newest first. */
const orders = piece(
  'merch-orders',
  (world): Record<string, SwagOrder[]> => ({ [ADA_ID]: [keyRingOfAda(world)], [CORA_ID]: ordersOfCora(world) }),
);

/** A parcel leaves the next day and arrives three days later. */
function withStatus(world: World, order: SwagOrder): SwagOrder {
  const days = (world.now().getTime() - Date.parse(order.placedAt ?? '')) / DAY_MS;
  if (days < 1) return { ...order, status: 'CONFIRMED' };
  return { ...order, status: days < 4 ? 'SHIPPED' : 'DELIVERED' };
}

export const ordersOf = (world: World, memberId: string) =>
  (orders(world)[memberId] ?? []).map((order) => withStatus(world, order));

export function addOrder(
  world: World,
  memberId: string,
  order: Omit<SwagOrder, 'orderNumber' | 'placedAt' | 'status'>,
) {
  const count = Object.values(orders(world)).flat().length;
  const placed: SwagOrder = {
    ...order,
    orderNumber: `ZC-${7000 + count}`,
    placedAt: world.now().toISOString(),
    status: 'CONFIRMED',
  };
  orders(world)[memberId] = [placed, ...(orders(world)[memberId] ?? [])];
  return placed;
}

/** The cursor is the last order of the page before, so a new order in between moves nothing. */
export function listOrders({ world, memberId, query }: Exchange): SwagOrdersPage {
  const all = ordersOf(world, memberId);
  const cursor = query.get('cursor');
  const start = cursor ? all.findIndex(({ id }) => id === cursor) + 1 : 0;
  const limit = Math.min(Number(query.get('limit')) || PAGE_SIZE, PAGE_SIZE);
  const data = all.slice(start, start + limit);
  const hasMore = start + limit < all.length;
  return { data, pagination: { hasMore, ...(hasMore && { nextCursor: data.at(-1)?.id }) } };
}

export function findOrder({ world, memberId, params }: Exchange): SwagOrder {
  const order = ordersOf(world, memberId).find(({ id }) => id === params.orderId);
  if (!order) throw refuse({ status: 404, code: 'ORDER_NOT_FOUND' });
  return order;
}

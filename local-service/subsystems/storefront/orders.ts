import type { Point } from '@core/features/location/distance';
import type {
  DeliveryAddress,
  DeliveryContact,
  DropOffOption,
  OrderStatusEnum,
  StorefrontOrderRecord,
} from '@core/features/storefront/types';
import { refuse } from '../../kit/answer.ts';
import type { Route } from '../../kit/types.ts';
import { piece, type World } from '../../kit/world.ts';
import { availableCreditsOf, booksOf } from '../books/balances.ts';
import { refund } from '../books/transactions.ts';
import { DEMO_MEMBERS } from '../start/members.ts';
import { findProduct } from './catalog.ts';
import { CARD_NAME, PAST_ORDERS, pricePastOrder } from './past-orders.ts';
import { type Costs, type Line, toDollars } from './prices.ts';
import { buildingOf, inStock, STORES, setStock, storeFor, storeWithId } from './stores.ts';

export interface Order {
  id: string;
  /** The idempotency key of the request. */
  key?: string;
  placedAt: string;
  /** When the store begins with it, in milliseconds. */
  startsAt: number;
  storeId: number;
  items: Line[];
  address: DeliveryAddress;
  home: Point;
  contact: DeliveryContact;
  dropOffOption: DropOffOption;
  costs: Costs & { tip: number };
  paid: Record<'cardCents' | 'creditCents' | 'points' | 'pointsCents' | 'zelkCashCents', number> & {
    cardName?: string;
  };
  /** The purchase in the member's books. */
  entryId: string;
  isCanceled?: boolean;
}

function seedOrders(world: World): Record<string, Order[]> {
  const seeded = DEMO_MEMBERS.map(({ id: memberId, firstName, lastName, phoneNumber, home }) => {
    const orders = (PAST_ORDERS[memberId] ?? []).flatMap((past): Order[] => {
      const entry = booksOf(world, memberId).entries.find(({ id }) => id === past.id);
      if (!entry || !home) return [];
      const { lines, costs, totalCents } = pricePastOrder(past);
      return [
        {
          id: past.id,
          placedAt: entry.at,
          startsAt: Date.parse(entry.at),
          storeId: (storeFor(home) ?? STORES[0])?.id ?? 0,
          items: lines,
          address: {
            addressLine1: home.street,
            addressLine2: home.unit,
            city: home.city,
            state: home.state,
            postalCode: home.zipCode,
          },
          home,
          contact: { name: `${firstName} ${lastName}`, phoneNumber },
          dropOffOption: 'LEAVE_AT_DOOR',
          costs: { ...costs, tip: past.tipCents, total: totalCents },
          paid: {
            cardCents: totalCents,
            cardName: CARD_NAME,
            creditCents: 0,
            points: 0,
            pointsCents: 0,
            zelkCashCents: 0,
          },
          entryId: past.id,
          isCanceled: past.isCanceled,
        },
      ];
    });
    return [memberId, orders];
  });
  return Object.fromEntries(seeded);
}

/** By member, newest first. */
export const orders = piece('storefrontOrders', seedOrders);

/** Seconds after the start at which each status begins: a delivery that takes under two minutes to watch. */
const STAGES: [OrderStatusEnum, number][] = [
  ['PLACED', 0],
  ['PACKING', 8],
  ['PACKED', 24],
  ['IN_DELIVERY', 32],
  ['DELIVERED', 100],
];
const startOf = (status: OrderStatusEnum) => (STAGES.find(([name]) => name === status)?.[1] ?? 0) * 1000;

const passed = (world: World, { startsAt }: Order) => world.now().getTime() - startsAt;

function statusOf(world: World, order: Order): OrderStatusEnum {
  if (order.isCanceled) return 'CANCELED';
  return STAGES.findLast(([, begins]) => passed(world, order) >= begins * 1000)?.[0] ?? 'PLACED';
}

/** The driver goes straight from the store to the door. */
function driverOf(world: World, order: Order): StorefrontOrderRecord['driver'] {
  const { home, storeId } = order;
  const store = storeWithId(storeId);
  if (!store || statusOf(world, order) !== 'IN_DELIVERY') return undefined;
  const from = buildingOf(store);
  const leftMs = startOf('DELIVERED') - passed(world, order);
  const share = 1 - leftMs / (startOf('DELIVERED') - startOf('IN_DELIVERY'));
  return {
    latitude: from.latitude + (home.latitude - from.latitude) * share,
    longitude: from.longitude + (home.longitude - from.longitude) * share,
    arrivesInSeconds: Math.ceil(leftMs / 1000),
  };
}

const toPoint = ({ latitude, longitude }: Point) => ({ latitude, longitude });

export function toRecord(world: World, order: Order): StorefrontOrderRecord {
  const { id, key, placedAt, startsAt, storeId, items, costs, paid, home } = order;
  const status = statusOf(world, order);
  const store = storeWithId(storeId);
  const hasEstimate = status !== 'PLACED' && status !== 'CANCELED';
  return {
    id,
    status,
    placedAt,
    ...(hasEstimate && { deliveryEtaStart: new Date(startsAt + startOf('DELIVERED')).toISOString() }),
    costInfo: toDollars(costs),
    paymentInfo: {
      chargedToCard: paid.cardCents / 100,
      cardName: paid.cardName,
      creditSpent: paid.creditCents / 100,
      pointsSpent: paid.points,
      dollarValueOfPointsSpent: paid.pointsCents / 100,
      zelkCashCentsUsed: paid.zelkCashCents,
    },
    items: items.map(({ productId, quantity }) => {
      const { name, imageUrl } = findProduct(productId);
      return { title: name, imageUrl, quantity };
    }),
    deliveryAddress: order.address,
    contact: order.contact,
    dropOffOption: order.dropOffOption,
    home: toPoint(home),
    store: store && buildingOf(store),
    driver: driverOf(world, order),
    idempotencyKey: key,
  };
}

/** The stores count these wrong: an order with any is canceled while it is packed. */
export const MISCOUNTED = 'fortune-cookies';

/** Runs before each request. A canceled order is refunded, and its products go back on the shelf. */
export function cancelUnpackableOrders(world: World) {
  for (const [memberId, placed] of Object.entries(orders(world))) {
    for (const order of placed) {
      const isMissing = order.items.some(({ productId }) => productId === MISCOUNTED);
      if (!isMissing || order.isCanceled || passed(world, order) < startOf('PACKED')) continue;
      order.isCanceled = true;
      refund(world, memberId, order.entryId);
      for (const { productId, quantity } of order.items) {
        setStock(world, order.storeId, productId, inStock(world, order.storeId, productId) + quantity);
      }
    }
  }
}

export const orderRoutes: Route[] = [
  {
    host: 'api',
    method: 'GET',
    path: '/storefront/orders',
    handle: ({ world, memberId }) => ({
      orders: (orders(world)[memberId] ?? []).map((order) => toRecord(world, order)),
    }),
  },
  {
    host: 'api',
    method: 'GET',
    path: '/storefront/orders/:orderId',
    handle({ world, memberId, params }) {
      const order = orders(world)[memberId]?.find(({ id }) => id === params.orderId);
      if (!order) throw refuse({ status: 404, code: 'ORDER_NOT_FOUND' });
      return toRecord(world, order);
    },
  },
  {
    host: 'api',
    method: 'GET',
    path: '/storefront/credits',
    handle: ({ world, memberId }) => ({
      credits: availableCreditsOf(world, memberId, 'HOME_DELIVERY').map(({ id, valueCents, expiresAt }) => ({
        id,
        amount: valueCents / 100,
        description: `$${valueCents / 100} off your next delivery. Use it by {{date}}.`,
        endTime: expiresAt,
      })),
    }),
  },
];

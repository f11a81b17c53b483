/** @jest-environment node */
import type { PlaceSuggestion } from '@core/features/places/types';
import type { StorefrontOrderRecord, StorefrontOrderRequest } from '@core/features/storefront/types';
import type { Exchange, Method } from '../../kit/types.ts';
import { World } from '../../kit/world.ts';
import { activityOf } from '../books/activity.ts';
import { balancesOf, booksOf } from '../books/balances.ts';
import { neighborhoodRoutes } from '../neighborhood/routes.ts';
import { ADA_ID, DEV_ID } from '../start/members.ts';
import { priceCart } from './cart.ts';
import { cancelUnpackableOrders, MISCOUNTED } from './orders.ts';
import { storefrontRoutes } from './routes.ts';
import { inStock, setStock } from './stores.ts';

const STORE = 1101;
const address = {
  addressLine1: '48 Alder Court',
  addressLine2: '5B',
  city: 'Brooklyn',
  state: 'NY',
  postalCode: '11201',
};
let now: number;
let world: World;
beforeEach(() => {
  now = Date.parse('2026-12-28T14:00:00Z');
  world = new World(() => new Date(now));
});

function call<Answer>(method: Method, path: string, exchange: Partial<Exchange> = {}): Answer {
  const route = [...storefrontRoutes, ...neighborhoodRoutes].find(
    (known) => known.method === method && known.path === path,
  );
  if (!route) throw new Error(`No route ${method} ${path}`);
  const context = { world, memberId: ADA_ID, headers: {}, params: {}, now: () => new Date(now), ...exchange };
  return route.handle(context as unknown as Exchange<never>) as Answer;
}

function fillCart(items: Record<string, number>): string {
  const { id } = call<{ id: string }>('POST', '/storefront/carts', {
    body: { vendorId: 'gopuff', fulfillmentLocation: STORE },
  });
  for (const [zelkProductId, quantity] of Object.entries(items)) {
    call('PUT', '/storefront/carts/:cartId/items/:zelkProductId', {
      params: { cartId: id, zelkProductId },
      body: { quantity },
    });
  }
  return id;
}

/** Two bags of apples are 7.98, with a small order fee of 1.99 and a tip of 4.00. */
const orderFor = (
  cartId: string,
  changes: Partial<StorefrontOrderRequest> = {},
  payment = {},
): StorefrontOrderRequest => ({
  cartId,
  items: [{ zelkProductId: 'red-apples', quantity: 2 }],
  total: 13.97,
  tip: 4,
  address,
  contact: { name: 'Ada Moreno', phoneNumber: '+12125550148' },
  dropOffOption: 'LEAVE_AT_DOOR',
  payment: { cardId: 2101, cvc: '123', points: 0, dollarValueOfPointsSpent: 0, zelkCashCentsUsed: 0, ...payment },
  ...changes,
});

const place = (body: StorefrontOrderRequest) => call<StorefrontOrderRecord>('POST', '/storefront/orders', { body });
const follow = ({ id }: StorefrontOrderRecord) =>
  call<StorefrontOrderRecord>('GET', '/storefront/orders/:orderId', { params: { orderId: id } });

test('an order is paid with credit, points, Zelk Cash and a card, in the amounts that its receipt shows', () => {
  const before = balancesOf(world, ADA_ID);
  const payment = { points: 200, dollarValueOfPointsSpent: 1.1, zelkCashCentsUsed: 150, creditId: 'home-delivery-10' };
  const order = place(orderFor(fillCart({ 'red-apples': 2 }), {}, payment));
  expect(order.paymentInfo).toMatchObject({
    chargedToCard: 1.37,
    creditSpent: 10,
    pointsSpent: 200,
    dollarValueOfPointsSpent: 1.1,
    zelkCashCentsUsed: 150,
  });
  const after = balancesOf(world, ADA_ID);
  expect([before.points - after.points, before.zelkCashCents - after.zelkCashCents]).toEqual([200 - 1, 150]);
  expect(activityOf(world, ADA_ID, ['CARD_TRANSACTIONS'])[0]).toMatchObject({
    title: 'GoPuff',
    transactionAmount: 1.37,
  });
  expect(booksOf(world, ADA_ID).entries.at(-1)?.spent.card).toEqual({ id: 2101, cents: 137 });
  expect(call('GET', '/storefront/carts')).toEqual({ cart: null });
  expect(inStock(world, STORE, 'red-apples')).toBe(22);
});

test.each<[string, Partial<StorefrontOrderRequest>, object, string]>([
  ['a total that was never shown', { total: 12.97 }, {}, 'Your order has changed. Please review it.'],
  [
    'another cart',
    { items: [{ zelkProductId: 'red-apples', quantity: 1 }] },
    {},
    'Your order has changed. Please review it.',
  ],
  [
    'an address of the other store',
    { address: { ...address, addressLine1: '400 Mill Street' } },
    {},
    'This store doesn’t deliver to your address. Please choose another one.',
  ],
  [
    'points that are worth less',
    {},
    { points: 100, dollarValueOfPointsSpent: 5 },
    'The total of your order has changed. Please review it.',
  ],
  [
    'more Zelk Cash than the month allows',
    {},
    { zelkCashCentsUsed: 1397, cardId: 2102 },
    'You can’t use that much Zelk Cash on this order.',
  ],
  ['a card without its code', {}, { cvc: undefined }, 'Enter your card’s security code.'],
])('%s is refused, and the cart stays', (_, changes, payment, message) => {
  const cartId = fillCart({ 'red-apples': 2 });
  const entries = booksOf(world, ADA_ID).entries.length;
  expect(() => place(orderFor(cartId, changes, payment))).toThrow(message);
  expect(booksOf(world, ADA_ID).entries).toHaveLength(entries);
  expect(call('GET', '/storefront/carts')).toMatchObject({ cart: { id: cartId, items: [{ quantity: 2 }] } });
});

test('an order goes to any address that the address field offers, also to one that only the member knows', () => {
  const query = new URLSearchParams({ query: '350 5th Ave Apt 12C', sessionToken: 'a', limit: '5', country: 'US' });
  const { suggestions } = call<{ suggestions: PlaceSuggestion[] }>('GET', '/public/location/autocomplete', { query });
  const ownAddress = { ...address, addressLine1: suggestions[0]?.name ?? '' };
  expect(ownAddress.addressLine1).toBe('350 5th Avenue');
  expect(place(orderFor(fillCart({ 'red-apples': 2 }), { address: ownAddress }))).toMatchObject({ status: 'PLACED' });
});

test.each([
  ['a Silver member', ADA_ID, 1, '2026-12-28', 0],
  ['a Blue member', DEV_ID, 1, '2026-12-28', 395],
  ['a Blue member with a large order', DEV_ID, 11, '2026-12-28', 0],
  ['a Blue member on the member day', DEV_ID, 1, '2027-01-01', 0],
])('%s pays the delivery fee that the store promises', (_, memberId, quantity, day, deliveryFee) => {
  now = Date.parse(`${day}T17:00:00Z`);
  const cart = { id: '', fulfillmentLocation: STORE, items: [{ productId: 'red-apples', quantity }] };
  expect(priceCart(world, memberId, cart)).toMatchObject({ deliveryFee });
});

test('a product that ran out stops the preview and the order', () => {
  const cartId = fillCart({ 'red-apples': 2 });
  setStock(world, STORE, 'red-apples', 1);
  const preview = () => call('POST', '/storefront/carts/:cartId/preview', { params: { cartId }, body: { address } });
  expect(preview).toThrow('Only 1 left of red-apples.');
  expect(() => place(orderFor(cartId))).toThrow('Only 1 left of Red Apples.');
});

test('an order reaches the door by itself; one that can’t be packed is refunded', () => {
  const order = place(orderFor(fillCart({ 'red-apples': 2 })));
  const seen = [0, 10, 25, 40, 101].map((seconds) => {
    now = Date.parse(order.placedAt ?? '') + seconds * 1000;
    const { status, driver, deliveryEtaStart } = follow(order);
    return [status, driver !== undefined, deliveryEtaStart !== undefined];
  });
  expect(seen).toEqual([
    ['PLACED', false, false],
    ['PACKING', false, true],
    ['PACKED', false, true],
    ['IN_DELIVERY', true, true],
    ['DELIVERED', false, true],
  ]);

  const before = balancesOf(world, ADA_ID).points;
  const items = [{ zelkProductId: MISCOUNTED, quantity: 1 }];
  // 3.49, 8.875 % tax, the fee of a small order and the tip.
  const paid = { points: 1780, dollarValueOfPointsSpent: 9.79 };
  const unlucky = place(orderFor(fillCart({ [MISCOUNTED]: 1 }), { items, total: 9.79 }, paid));
  expect(balancesOf(world, ADA_ID).points).toBe(before - 1780);
  now += 30_000;
  cancelUnpackableOrders(world);
  cancelUnpackableOrders(world);
  expect(follow(unlucky).status).toBe('CANCELED');
  expect(balancesOf(world, ADA_ID).points).toBe(before);
});

test('alcohol ordered in the early morning waits until eleven', () => {
  const items = [{ zelkProductId: 'pale-lager-beer', quantity: 1 }];
  const order = place(
    orderFor(fillCart({ 'pale-lager-beer': 1 }), { items, total: 19.04, dropOffOption: 'HAND_TO_ME' }),
  );
  now = Date.parse('2026-12-28T15:59:00Z');
  expect(follow(order).status).toBe('PLACED');
  now = Date.parse('2026-12-28T16:00:40Z');
  expect(follow(order).status).toBe('IN_DELIVERY');
});

test.each([
  ['cherry', 'Cherries'],
  ['candles', 'Beeswax Candle'],
  ['potatoes', 'Sweet Potatoes'],
  ['teas', 'Matcha'],
  ['half & half', 'Half and Half'],
  ['tooth paste', 'Mint Toothpaste'],
  ['icecream', 'Vanilla Ice Cream'],
  ['cough drops', 'Throat Lozenges'],
  ['bandaids', 'Bandages'],
])('a search for "%s" finds %s', (search, name) => {
  const query = new URLSearchParams({ locationId: String(STORE), search });
  const { products } = call<{ products: { name: string }[] }>('GET', '/storefront/partners/:partnerName/catalog', {
    params: { partnerName: 'gopuff' },
    query,
  });
  expect(products.map((product) => product.name)).toContain(name);
});

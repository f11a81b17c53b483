import { logoutUser } from '@core/features/auth/actions';
import type { SwagOrder, SwagOrdersPage, SwagProduct, SwagProductVariant } from '@core/features/merch/types';
import { createAppStore } from '@core/features/store/create-store';
import { isEndOfCheckout } from './checkout-page';
import { merchApi } from './requests';
import {
  allocatePoints,
  buildSwagCartItem,
  findVariantWith,
  formatOrderTotal,
  getFeaturedTarget,
  getOrderStatusLabel,
  getSwagCheckoutShippingAddress,
  getVariantQuantityBounds,
  groupOrders,
  mapOrderToCheckoutConfirmation,
  optimizeCollectionImageUrl,
  updateCartItems,
  withOptions,
} from './rules';
import {
  addSwagCartItem,
  selectSwagCartItems,
  selectSwagCartPrice,
  selectSwagCartTotals,
  updateSwagCartItemQuantity,
} from './state';
import type { SwagCartItem } from './types';
import { addPage } from './use-swag-order-history';

const makeVariant = (fields: Partial<SwagProductVariant> = {}): SwagProductVariant => ({
  id: 'tee-m',
  displayName: 'Ink / M',
  optionValues: ['Ink', 'M'],
  priceCents: 2500,
  redemptionTypes: ['CASH'],
  isSoldOut: false,
  ...fields,
});

const makeProduct = (...variants: SwagProductVariant[]): SwagProduct => ({
  id: 'tee',
  slug: 'everyday-tee',
  title: 'Everyday Tee',
  description: '',
  media: [{ url: 'first.jpg' }, { url: 'ink.jpg', variantId: 'tee-m' }],
  options: [],
  variants,
  specs: [],
});

const makeItem = (quantity: number, fields?: Partial<SwagProductVariant>) => {
  const variant = makeVariant(fields);
  return buildSwagCartItem(makeProduct(variant), variant, quantity);
};

test('a product without options offers its variants by name, and one of a kind offers no choice', () => {
  const [medium, large] = ['Ink / M', 'Ink / L'].map((displayName) =>
    makeVariant({ id: displayName, displayName, optionValues: [] }),
  ) as [SwagProductVariant, SwagProductVariant];
  expect(withOptions(makeProduct(medium, large))).toMatchObject({
    options: [{ values: [{ label: 'Ink / M' }, { label: 'Ink / L' }] }],
    variants: [{ optionValues: ['Ink / M'] }, { optionValues: ['Ink / L'] }],
  });
  expect(withOptions(makeProduct(medium)).options).toEqual([]);
});

test('a product whose variants have no names can be bought', async () => {
  const { displayName: _, ...variant } = makeVariant();
  const variants = [variant, { ...variant, id: 'other', optionValues: null }];
  const get = async () => ({ data: { ...makeProduct(), variants } });
  const store = createAppStore({ fetcher: { get }, handleError() {} } as never);
  const product = await store.dispatch(merchApi.endpoints.getSwagProduct.initiate('everyday-tee')).unwrap();
  expect(product.options).toMatchObject([{ values: [{ label: 'Ink / M' }, { label: 'Option 2' }] }]);
});

test('a variant has its own picture also where the service writes ids as numbers', async () => {
  const media = [{ url: 'first.jpg' }, { url: 'seven.jpg', variantId: 7 }];
  const get = async () => ({ data: { ...makeProduct(), media, variants: [{ ...makeVariant(), id: 7 }] } });
  const store = createAppStore({ fetcher: { get }, handleError() {} } as never);
  const product = await store.dispatch(merchApi.endpoints.getSwagProduct.initiate('everyday-tee')).unwrap();
  const [variant] = product.variants as [SwagProductVariant];
  expect(buildSwagCartItem(product, variant, 1).thumbnailUrl).toBe('seven.jpg');
});

test('every color can be chosen, also one that doesn’t come in the chosen size', () => {
  const variants = ['Red/S', 'Red/M', 'Blue/M', 'Green/L', 'Green/XL'].map((id) =>
    makeVariant({ id, optionValues: id.split('/'), isSoldOut: id === 'Green/L' }),
  );
  const [redSmall, redMedium] = variants as [SwagProductVariant, SwagProductVariant];
  const choose = (from: SwagProductVariant, color: string) => findVariantWith(variants, from, 0, color)?.id;
  expect(choose(redMedium, 'Blue')).toBe('Blue/M');
  expect(choose(redSmall, 'Blue')).toBe('Blue/M');
  expect(choose(redSmall, 'Green')).toBe('Green/XL');
  expect(choose(redSmall, 'Black')).toBeUndefined();
});

test.each([
  [{}, 1, 99],
  [{ availableInventory: 0 }, 1, 99],
  [{ availableInventory: 5, maxPurchaseQuantity: 10, limitPerMember: 3 }, 1, 3],
  [{ availableInventory: 5, limitPerMember: 3, minPurchaseQuantity: 4 }, 4, 4],
  [{ limitPerMember: 0 }, 1, 1],
])('a variant with %j can be bought from %i to %i times', (fields, minQuantity, maxQuantity) => {
  expect(getVariantQuantityBounds(makeVariant(fields))).toEqual({ minQuantity, maxQuantity });
});

describe('the cart', () => {
  const fill = (...actions: Parameters<ReturnType<typeof createAppStore>['dispatch']>[0][]) => {
    const store = createAppStore({} as never);
    for (const action of actions) store.dispatch(action);
    return store;
  };
  const quantitiesOf = (store: ReturnType<typeof createAppStore>) =>
    selectSwagCartItems(store.getState()).map(({ quantity }) => quantity);
  const change = (quantity: number, variantId = 'tee-m') => updateSwagCartItemQuantity({ variantId, quantity });

  test.each([
    ['more than the maximum', [addSwagCartItem(makeItem(3, { limitPerMember: 2 }))], [2]],
    [
      'the same variant twice',
      [makeItem(2), makeItem(2)].map((item) => addSwagCartItem({ ...item, maxQuantity: 3 })),
      [3],
    ],
    ['a lower maximum', [addSwagCartItem(makeItem(5)), addSwagCartItem(makeItem(1, { limitPerMember: 4 }))], [4]],
    ['none', [addSwagCartItem(makeItem(0))], [1]],
    ['two variants', [addSwagCartItem(makeItem(1)), addSwagCartItem(makeItem(2, { id: 'tee-l' }))], [1, 2]],
    ['a change above the maximum', [addSwagCartItem(makeItem(1, { limitPerMember: 2 })), change(7)], [2]],
    ['a change to none', [addSwagCartItem(makeItem(1)), change(0)], []],
    ['a change of something else', [addSwagCartItem(makeItem(1)), change(4, 'mug')], [1]],
  ])('holds the right quantities after %s', (_, actions, quantities) => {
    expect(quantitiesOf(fill(...actions))).toEqual(quantities);
  });

  test('has a price only in what pays for all of it', () => {
    const both = makeItem(2, { pricePoints: 5000 });
    const cash = makeItem(1, { id: 'mug' });
    const points = makeItem(1, { id: 'pin', priceCents: undefined, pricePoints: 1000 });
    const priceOf = (...items: SwagCartItem[]) =>
      selectSwagCartPrice(fill(...items.map((item) => addSwagCartItem(item))).getState());
    expect(priceOf(both)).toEqual({ priceCents: 5000, pricePoints: 10_000 });
    expect(priceOf(both, points)).toEqual({ priceCents: undefined, pricePoints: 11_000 });
    expect(priceOf(cash, points)).toEqual({ priceCents: undefined, pricePoints: undefined });
  });

  test('keeps money and points apart, and the price of the first time', () => {
    const store = fill(
      addSwagCartItem(makeItem(1)),
      addSwagCartItem(makeItem(1, { priceCents: 9900 })),
      addSwagCartItem(makeItem(1, { id: 'mug', priceCents: 1000, pricePoints: 5000 })),
    );
    expect(selectSwagCartTotals(store.getState())).toEqual({ subtotalCents: 6000, subtotalPoints: 5000 });
  });

  test('is empty for the next member', () => {
    const store = fill(addSwagCartItem(makeItem(1)), logoutUser.fulfilled(undefined as never, '', undefined as never));
    expect(quantitiesOf(store)).toEqual([]);
  });
});

test('a cart that is brought up to date says what changed', () => {
  const [soldOut, fewer, dearer, same] = [
    makeItem(1, { id: 'a', displayName: 'S' }),
    makeItem(5, { id: 'b', displayName: 'M' }),
    makeItem(1, { id: 'c', displayName: 'L' }),
    makeItem(2, { id: 'd', displayName: 'XL' }),
  ];
  const product = makeProduct(
    makeVariant({ id: 'a', displayName: 'S', isSoldOut: true }),
    makeVariant({ id: 'b', displayName: 'M', availableInventory: 2 }),
    makeVariant({ id: 'c', displayName: 'L', priceCents: 3000 }),
    makeVariant({ id: 'd', displayName: 'XL' }),
  );
  const { items, changes } = updateCartItems([soldOut, fewer, dearer, same] as never, [product]);
  expect(items.map(({ variantId, quantity, priceCents }) => [variantId, quantity, priceCents])).toEqual([
    ['b', 2, 2500],
    ['c', 1, 3000],
    ['d', 2, 2500],
  ]);
  expect(changes).toEqual([
    'Everyday Tee (S) sold out.',
    'You can now buy 2 of Everyday Tee (M).',
    'Everyday Tee (L) is now $30.00.',
  ]);
});

test.each([
  [[1, 1, 1], 3, 100, [34, 33, 33]],
  [[3000, 2000, 5000], 10_000, 1001, [300, 200, 501]],
  [[1, 1], 2, 3, [2, 1]],
  [[500, 500, 500], 1000, 10, [5, 5, 5]],
  [[1, 2], 3, 0, [0, 0]],
  [[0, 0], 0, 10, [0, 0]],
])('%j of %i shares %i points as %j', (amounts, total, points, shares) => {
  expect(allocatePoints(amounts, total, points)).toEqual(shares);
});

const home = { lineOne: '48 Alder Court', name: '5B', city: 'Brooklyn', state: 'NY', zip: '11201' };

test.each([
  [
    home,
    ' Ada Moreno ',
    { recipientName: 'Ada Moreno', street1: '48 Alder Court', street2: '5B', postalCode: '11201' },
  ],
  [{ ...home, name: '' }, 'Ada', { street2: null, country: 'US' }],
  [{ ...home, zip: '' }, 'Ada', null],
  [home, '  ', null],
])('the address %j for "%s" is shipped to as %j', (address, name, expected) => {
  const shipping = getSwagCheckoutShippingAddress(address, name);
  if (expected) expect(shipping).toMatchObject(expected);
  else expect(shipping).toBeNull();
});

test('a confirmation shows the order, the contact’s initials and the address in two lines', () => {
  const order = {
    id: 'o1',
    lineItems: [{ id: 'l1', productTitle: 'Mug', quantity: 2 }],
    shippingCents: 650,
    shippingAddress: { street1: '48 Alder Court', street2: '5B', city: 'Brooklyn', state: 'NY', postalCode: '11201' },
  } as unknown as SwagOrder;
  const initialsOf = (name: string) => mapOrderToCheckoutConfirmation(order, { name, phone: '' }).contact.initials;
  expect(['  ada  maria moreno ', 'cher', 'x', '  '].map(initialsOf)).toEqual(['AM', 'CH', 'X', '']);
  expect(mapOrderToCheckoutConfirmation(order, { name: 'Ada', phone: '' })).toMatchObject({
    items: [{ id: 'l1', productTitle: 'Mug', thumbnailUrl: null, quantity: 2 }],
    pricing: { deliveryFeeCents: 650 },
    shippingAddress: { line1: '48 Alder Court, 5B', line2: 'Brooklyn, NY 11201' },
  });
  const { shippingAddress } = mapOrderToCheckoutConfirmation(
    { ...order, shippingAddress: undefined },
    { name: '', phone: '' },
  );
  expect(shippingAddress).toEqual({ line1: '', line2: '' });
});

test.each([
  ['a card', { subtotalCents: 3800, totalCents: 4563, totalPoints: 0 }, '$45.63'],
  ['a credit', { subtotalCents: 3800, totalCents: 0, totalPoints: 0 }, '$0.00'],
  ['points', { subtotalCents: 0, totalCents: 0, totalPoints: 6910 }, '6,910 pts'],
  ['points that the service doesn’t name', { subtotalCents: 0, totalCents: 0, totalPoints: 0 }, ''],
])('the total of an order paid with %s', (_, order, total) => {
  expect(formatOrderTotal(order)).toBe(total);
});

test('a featured entry leads to its product or collection, or nowhere', () => {
  const entry = { title: 'New', subtitle: null, heroImageUrl: null };
  expect(getFeaturedTarget({ ...entry, type: 'PRODUCT', product: { slug: 'mug' } })?.params).toEqual({
    identifier: 'mug',
  });
  expect(getFeaturedTarget({ ...entry, type: 'COLLECTION', collection: { slug: 'art' } })?.params).toEqual({
    identifier: 'art',
    featuredTitle: 'New',
  });
  expect(getFeaturedTarget({ ...entry, type: 'PRODUCT' })).toBeUndefined();
  expect(getFeaturedTarget({ ...entry, type: 'VIDEO', product: { slug: 'mug' } })).toBeUndefined();
});

test('a page of orders is added once', () => {
  const pageOf = (...ids: string[]) => ({ data: ids.map((id) => ({ id })), pagination: {} }) as SwagOrdersPage;
  const first = addPage([], pageOf('1', '2'), undefined);
  const second = addPage(first, pageOf('2', '3'), '2');
  expect(addPage(second, pageOf('2', '3'), '2').map(({ id }) => id)).toEqual(['1', '2', '3']);
});

test('neither an order without a date nor one out of turn splits its month', () => {
  const dates = [
    '2026-12-20T12:00:00Z',
    undefined,
    '2026-12-05T12:00:00Z',
    '2026-11-05T12:00:00Z',
    '2026-12-01T12:00:00Z',
  ];
  const groups = groupOrders(dates.map((placedAt) => ({ placedAt }) as SwagOrder));
  expect(groups.map(({ dateLabel, orders }) => [dateLabel, orders.length])).toEqual([
    ['December 2026', 4],
    ['November 2026', 1],
  ]);
});

test.each([
  ['SHIPPED', 'On its way'],
  ['CANCELLED', 'Canceled'],
  ['PARTIALLY_REFUNDED', 'Partially refunded'],
  [undefined, ''],
])('an order that is %s says "%s"', (status, label) => {
  expect(getOrderStatusLabel({ status } as SwagOrder)).toBe(label);
});

test('picture addresses keep their own query', () => {
  expect(optimizeCollectionImageUrl('mug.jpg')).toBe('mug.jpg?q=90&dpr=3&sharp=3&auto=format');
  expect(optimizeCollectionImageUrl('mug.jpg?w=9')).toBe('mug.jpg?w=9&q=90&dpr=3&sharp=3&auto=format');
});

test.each([
  ['https://zelk.test/-/web/checkout/1/done', true],
  ['https://zelk.test/-/web/checkout/1/done?from=store', true],
  ['https://zelk.test/-/web/checkout/1', false],
  ['https://other.test/-/web/checkout/1/done', false],
  ['about:blank', false],
])('the checkout page has ended at %s: %s', (current, hasEnded) => {
  expect(isEndOfCheckout('https://zelk.test/-/web/checkout/1', current)).toBe(hasEnded);
});

import { formatAddressTwoLines, formatEstDelivery, formatShippingMethod } from '@core/features/storefront/shipping';
import type { PartnerProduct, StorefrontOrderRecord } from '@core/features/storefront/types';
import { mergeCartItems, toCartItem } from './cart';
import { joinCategories, startWithCategory } from './catalog';
import { getStorefrontErrorKey, getStorefrontErrorMessage } from './errors';
import { isWithinHours } from './locations';
import { urlEncodeQueryParams } from './requests';
import {
  calculateBundleInfo,
  calculateStockedBundle,
  getCheckoutButtonState,
  getCostTextForOrderListItem,
  getPaymentDetailsForOrder,
  getSimplifiedStorefrontProduct,
} from './rules';
import { StorefrontErrorMessages } from './texts';

const product = (fields: Partial<PartnerProduct> = {}): PartnerProduct => ({
  zelkProductId: 'p1',
  name: 'Milk',
  imageUrl: '',
  price: 3.29,
  priceInPoint: 1599,
  ...fields,
});

const order = (paymentInfo?: StorefrontOrderRecord['paymentInfo']): StorefrontOrderRecord => ({
  id: '1',
  status: 'DELIVERED',
  costInfo: { total: 12.5 },
  paymentInfo,
});

test.each([
  [undefined, '$12.50', 0],
  [{}, '$12.50', 12.5],
  [{ zelkCashCentsUsed: 1250 }, '$12.50 Zelk Cash', 0],
  [{ chargedToCard: 2.5, pointsSpent: 1819 }, '$2.50 and 1,819 pts', 10],
  [{ chargedToCard: 2.5, dollarValueOfPointsSpent: 0 }, '$2.50', 0],
  [
    { chargedToCard: 4.1, pointsSpent: 400, creditSpent: 5.2, zelkCashCentsUsed: 100 },
    '$4.10 and 400 pts and $5.20 credits and $1.00 Zelk Cash',
    2.2,
  ],
])('an order paid with %j costs "%s"', (paymentInfo, text, coveredByPoints) => {
  expect(getCostTextForOrderListItem(order(paymentInfo))).toBe(text);
  expect(getPaymentDetailsForOrder(order(paymentInfo)).costCoveredByPoints).toBe(coveredByPoints);
});

test('products and bundles are priced to the cent', () => {
  const bundleItems = [
    { product: product({ price: 0.1 }), quantity: 3 },
    { product: product({ price: 4.35 }), quantity: 1 },
  ];
  expect(calculateBundleInfo({ bundleItems })).toMatchObject({ totalUnits: 4, totalPriceInCash: 4.65 });
  expect(calculateBundleInfo({ bundleItems: [] })).toMatchObject({ totalUnits: 0, formattedTotalPriceInCash: '$0.00' });
  const soldOut = { product: product({ price: 2, available: false, amount: 0 }), quantity: 1 };
  const left = { product: product({ price: 4.35, available: true, amount: 5 }), quantity: 2 };
  expect(calculateStockedBundle({ bundleItems: [soldOut, left] })).toMatchObject({ totalPriceInCash: 8.7 });
  expect(getSimplifiedStorefrontProduct(product({ description: '<p>Cold &amp; <b>fresh</b></p>' }))).toMatchObject({
    cost: '$3.29 or 1,599 pts',
    description: 'Cold & fresh',
    images: [],
    isAlcohol: false,
    isAvailable: false,
  });
});

test('a description keeps its lines, and what only looks like a tag', () => {
  const describe = (description: string) => getSimplifiedStorefrontProduct(product({ description })).description;
  expect(describe('<p>Contains: milk.</p>\n<ul><li>Keep cold</li><li>Use soon</li></ul>')).toBe(
    'Contains: milk.\nKeep cold\nUse soon',
  );
  expect(describe('Rich<br/>and <b>creamy</b>, with <5g sugar')).toBe('Rich\nand creamy, with <5g sugar');
});

test('the checkout button names the first thing that is missing', () => {
  const contact = { name: 'Ada', phoneNumber: '+15550100' };
  const texts = [
    getCheckoutButtonState(false, true, undefined, undefined),
    getCheckoutButtonState(true, true, undefined, { name: 'Ada' }),
    getCheckoutButtonState(true, true, undefined, contact),
    getCheckoutButtonState(true, false, undefined, contact),
  ].map(({ buttonText }) => buttonText);
  expect(texts).toEqual([
    'Confirm your delivery address',
    'Add your contact info',
    'Choose or add a card',
    'Place order',
  ]);
});

test('chosen quantities go before those of the service', () => {
  const line = (id: string, quantity: number) => ({ ...toCartItem(product({ zelkProductId: id })), quantity });
  const cart = mergeCartItems([line('a', 1), line('b', 2)], {
    a: { quantity: 5 },
    b: { quantity: 0 },
    c: { quantity: 1, item: line('c', 0) },
  });
  expect(cart.map(({ zelkProductId, quantity }) => [zelkProductId, quantity])).toEqual([
    ['a', 5],
    ['c', 1],
  ]);
});

test('categories take the partner’s shelves by their exact key, and start with the one that the member came for', () => {
  const category = (title: string | null, key = '') => ({
    id: `${title}`,
    title,
    category: key,
    iconLink: null,
    image: null,
  });
  const shelf = (id: string, zelkCategory: string) => ({
    id,
    displayName: id,
    level: 2,
    zelkCategory,
    hideFromUi: false,
  });
  const joined = joinCategories(
    [category('Snacks'), category(null), category('Beer & Wine', 'ALCOHOL')],
    [shelf('beer', 'BEER_&_WINE'), shelf('chips', 'Snacks')],
  );
  expect(joined.map(({ partnersAssociatedCategories: shelves }) => shelves.map(({ id }) => id))).toEqual([
    [],
    ['beer'],
  ]);
  expect(joined[0]?.iconName).toBe('zelk-points-fill');
  const titlesFor = (wanted?: string) => startWithCategory(joined, wanted).map(({ title }) => title);
  for (const key of ['ALCOHOL', 'BEER_&_WINE']) expect(titlesFor(key)).toEqual(['Beer & Wine', 'Snacks']);
  for (const key of [undefined, 'PETS']) expect(titlesFor(key)).toEqual(['Snacks', 'Beer & Wine']);
});

test('query texts, opening hours and failures', () => {
  expect(urlEncodeQueryParams({})).toBe('');
  expect(urlEncodeQueryParams({ a: 1, b: 'x y' })).toBe('?a=1&b=x%20y');
  const [from, to] = [new Date(1000), new Date(2000)];
  expect([1000, 1001, 2000].map((now) => isWithinHours(now, from, to))).toEqual([false, true, false]);
  const { CHECKOUT_ERROR_INSUFFICIENT_FUNDS, DEFAULT } = StorefrontErrorMessages;
  expect(getStorefrontErrorMessage({ code: 'INSUFFICIENT_ZELK_CASH', message: 'No' })).toBe(
    CHECKOUT_ERROR_INSUFFICIENT_FUNDS,
  );
  expect(getStorefrontErrorMessage({ code: 'OTHER', message: '  ', humanReadableMessage: true })).toBe(DEFAULT);
  expect(getStorefrontErrorMessage({ code: 'OTHER', message: 'ECONNRESET' })).toBe(DEFAULT);
  expect(getStorefrontErrorKey({ httpError: { status: 503 } })).toBe('api_error:503:fetch_error');
  expect(getStorefrontErrorKey(new TypeError('x'))).toBe('TypeError');
  expect(getStorefrontErrorKey({ code: 'X1' })).toBe('error:X1');
});

test('shipping texts', () => {
  const method = { shortName: 'Express', price: 12.5, priceInPoints: 1250 };
  expect([formatShippingMethod(method, 'points'), formatShippingMethod(method, 'card')]).toEqual([
    'Express • 1,250 pts',
    'Express • $12.50',
  ]);
  const deliveries = [new Date(2024, 2, 5), '2024-03-05'].map(formatEstDelivery);
  expect(deliveries).toEqual(['Est. delivery Tue, Mar 5', 'Est. delivery Tue, Mar 5']);
  const address = { lineOne: '48 Alder Court', unitName: '', city: 'Brooklyn', state: 'NY', zip: '11201' };
  expect(formatAddressTwoLines(address)).toEqual({ lineOne: '48 Alder Court', lineTwo: 'Brooklyn, NY 11201' });
  expect(formatAddressTwoLines({ ...address, unitName: '5B' }).lineOne).toBe('48 Alder Court, 5B');
  expect(formatAddressTwoLines({ ...address, state: undefined }).lineTwo).toBe('Brooklyn, 11201');
  expect(formatAddressTwoLines()).toEqual({ lineOne: '', lineTwo: '' });
});

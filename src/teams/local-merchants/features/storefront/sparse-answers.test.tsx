import { renderScreen } from '@app/navigation/test-support';
import { setAuthTokens } from '@core/features/auth/state';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import type { DeliveryAddress } from '@core/features/storefront/types';
import { act, screen } from '@testing-library/react';
import { DeliveryInfo } from './parts/DeliveryInfo';
import { storefrontApi } from './requests';
import { toCostLines } from './rules';
import StorefrontOrderScreen from './screens/StorefrontOrderScreen';
import { setStorefrontDeliveryInfo } from './state';

function createStore(answer: object) {
  const send = async () => ({ data: answer });
  const store = createAppStore({ fetcher: { get: send, post: send }, handleError() {} } as unknown as ThunkExtra);
  store.dispatch(setAuthTokens({ idToken: 'i', accessToken: 'a' }));
  return store;
}

const place = { addressId: 'a', fulfillmentLocation: 1, deliveryTitle: '', coordinates: { latitude: 1, longitude: 1 } };
const address: DeliveryAddress = { addressLine1: '1 New St', city: 'Brooklyn', state: 'NY', postalCode: '11201' };
const line = { zelkProductId: 'p1', title: 'Milk', quantity: 1 };

test('what an answer leaves out makes no order cheaper, and hides no line and no credit', async () => {
  const { getCartCheckoutPreview, getStorefrontCart, getDeliveryCredits, getPartnersCategories } =
    storefrontApi.endpoints;
  const question = { cartId: 'c', address };
  const preview = (answer: object) => createStore(answer).dispatch(getCartCheckoutPreview.initiate(question));
  expect((await preview({ costInfo: { subtotal: 9 } })).isError).toBe(true);
  const { costInfo } = (await preview({ costInfo: { total: 9 }, items: [line] })).data ?? {};
  // Neither the products nor their delivery were free.
  expect(Object.values(toCostLines(costInfo ?? {}))).toEqual([undefined, undefined, undefined, undefined]);

  // A member may add more of it: nobody has said that there are none.
  const cart = createStore({ cart: { id: 'c', items: [{ ...line, price: 3 }] } });
  const { data } = await cart.dispatch(getStorefrontCart.initiate({ vendorId: 'v' }));
  expect(data?.cart?.items[0]?.amount).toBeGreaterThan(1);

  const product = { zelkProductId: 'p1', name: 'Milk', price: 3, priceInPoint: 900 };
  const shelf = createStore({ products: [product] });
  const { getPartnersCatalog } = storefrontApi.endpoints;
  const page = await shelf.dispatch(getPartnersCatalog.initiate({ partnerName: 'gopuff', locationId: 1 }));
  expect(page.data?.products).toEqual([product]);

  const nuts = { id: 'nuts', displayName: 'Nuts' };
  const shelves = createStore([{ id: 'snacks', subcategories: [{ id: 'nameless' }, nuts] }, { subcategories: null }]);
  const { data: categories } = await shelves.dispatch(getPartnersCategories.initiate({ partnerName: 'gopuff' }));
  expect(categories).toEqual([{ id: 'snacks', subcategories: [nuts] }, {}]);

  const credits = createStore({ credits: [{ id: 'k', amount: 10 }] });
  expect((await credits.dispatch(getDeliveryCredits.initiate())).data?.credits).toHaveLength(1);
});

test('the newest order comes first in any order the service lists them', async () => {
  const order = (id: string, placedAt?: string) => ({ id, placedAt, status: 'DELIVERED' });
  const orders = [order('undated'), order('old', '2026-03-01T17:00:00Z'), order('new', '2026-03-05T17:00:00Z')];
  const { data } = await createStore({ orders }).dispatch(storefrontApi.endpoints.getStorefrontOrders.initiate());
  expect(data?.orders.map(({ id }) => id)).toEqual(['new', 'old', 'undated']);
});

test('an order’s page states no other address, no payment of $0.00 and no time of delivery that its record doesn’t have', async () => {
  const store = createStore({
    id: '7',
    status: 'DELIVERED',
    deliveryEtaStart: '2026-03-05T17:00:00Z',
    costInfo: { total: 12.5 },
    paymentInfo: { cardName: 'Visa' },
  });
  store.dispatch(setStorefrontDeliveryInfo({ ...place, deliveryAddress: address, city: 'Brooklyn', isHome: false }));
  renderScreen(store, { StorefrontOrder: StorefrontOrderScreen }, { params: { orderId: '7' } });
  expect(await screen.findByText('$12.50')).toBeTruthy();
  expect(screen.getByText('March 5, 2026')).toBeTruthy();
  expect(screen.queryByText(/1 New St/)).toBeNull();
});

test.each([
  [{ deliveryEnabled: true }, /^Open until/],
  [{ deliveryEnabled: false }, /^Not delivering/],
  [{}, undefined],
])('a store that says %j of its deliveries is described by %s', async (says, text) => {
  const at = (hours: number) => new Date(Date.now() + hours * 3_600_000).toISOString();
  const deliveryHours = { openFrom: at(-1), openTo: at(1) };
  const store = createStore({ ...place.coordinates, id: 1, deliveryHours, ...says });
  store.dispatch(setStorefrontDeliveryInfo({ ...place, deliveryAddress: address, city: 'Brooklyn', isHome: false }));
  const { container } = renderScreen(store, { Tested: DeliveryInfo });
  await act(() => new Promise((resolve) => setTimeout(resolve, 50)));
  if (text) expect(container.textContent).toMatch(text);
  else expect(container.textContent).toBe('');
});

import { leaveAndReturn, renderScreen } from '@app/navigation/test-support';
import { setAuthTokens } from '@core/features/auth/state';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import type { StorefrontCartItem } from '@core/features/storefront/types';
import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import { CartActions } from './parts/CartActions';
import { QuantitySelector } from './parts/QuantitySelector';
import { StorefrontPage } from './parts/StorefrontPage';
import { setStorefrontDeliveryInfo } from './state';
import { useStoreCart } from './use-store-cart';

const address = { addressLine1: '1 New St', city: 'Brooklyn', state: 'NY', postalCode: '11201' };

function createStore(fetcher: object) {
  const store = createAppStore({ fetcher, handleError() {} } as unknown as ThunkExtra);
  store.dispatch(setAuthTokens({ idToken: 'i', accessToken: 'a' }));
  const place = { addressId: 'a', fulfillmentLocation: 1, deliveryTitle: '', city: 'Brooklyn', isHome: false };
  const coordinates = { latitude: 1, longitude: 1 };
  store.dispatch(setStorefrontDeliveryInfo({ ...place, coordinates, deliveryAddress: address }));
  return store;
}

const add = jest.fn();
afterEach(() => add.mockClear());

function Product() {
  const { addToCart, clearing } = useStoreCart(add);
  return (
    <button type="button" onClick={() => addToCart('bread')}>
      {clearing.isOpen ? 'asked' : 'Add'}
    </button>
  );
}

test.each([
  [1, 'added'],
  [2, 'asked about'],
])('pressed while the cart of store %i is loading, a product of store 1 is %s', async (cartStore, outcome) => {
  const line = { zelkProductId: 'p1', title: 'Milk', quantity: 1, price: 3 };
  const cart = { id: 'cart', fulfillmentLocation: cartStore, items: [line] };
  let answer = () => {};
  const get = () => new Promise((resolve) => (answer = () => resolve({ data: { cart } })));
  const store = createStore({ get });
  renderScreen(store, { Tested: Product });
  fireEvent.click(await screen.findByText('Add'));
  expect(add).not.toHaveBeenCalled();
  await act(async () => answer());
  expect(add.mock.calls).toEqual(outcome === 'added' ? [['bread']] : []);
  expect(screen.queryByText('asked') !== null).toBe(outcome !== 'added');
});

const milk = { zelkProductId: 'p1', title: 'Milk', quantity: 0, price: 3, amount: 9 } as StorefrontCartItem;

const Tile = () => (
  <CartActions>
    <QuantitySelector item={milk} variant="grid" />
  </CartActions>
);

const Store = () => (
  <StorefrontPage title="Delivery">
    <QuantitySelector item={milk} variant="grid" />
  </StorefrontPage>
);

test('back in the app, a member adds to what another phone has put into the cart', async () => {
  let quantity = 1;
  const get = async () => ({
    data: { cart: { id: 'cart', fulfillmentLocation: 1, items: [{ ...milk, quantity }] } },
  });
  const put = jest.fn(async (_request: object) => ({ data: {} }));
  renderScreen(createStore({ get, put }), { Store });
  await screen.findByRole('group', { name: 'Milk, 1 in cart' });
  await leaveAndReturn(() => {
    quantity = 3;
  });
  await screen.findByRole('group', { name: 'Milk, 3 in cart' });
  fireEvent.click(screen.getByRole('button', { name: 'Add one Milk' }));
  await waitFor(() => expect(put.mock.lastCall?.[0]).toMatchObject({ body: { quantity: 4 } }));
});

test('one more of a product shows at once while the cart is read again', async () => {
  const items = [{ ...milk, quantity: 1 }];
  const get = jest.fn(async () => ({ data: { cart: { id: 'cart', fulfillmentLocation: 1, items } } }));
  renderScreen(createStore({ get, put: () => new Promise(() => {}) }), { Store });
  await screen.findByRole('group', { name: 'Milk, 1 in cart' });
  await leaveAndReturn(() => get.mockReturnValue(new Promise(() => {})));
  fireEvent.click(screen.getByRole('button', { name: 'Add one Milk' }));
  await screen.findByRole('group', { name: 'Milk, 2 in cart' });
});

test('a double click on the plus of a product adds two, and a screen reader says how many there are', async () => {
  const get = async () => ({ data: { cart: { id: 'cart', fulfillmentLocation: 1, items: [] } } });
  renderScreen(createStore({ get, put: () => new Promise(() => {}) }), { Tile });
  const click = (name: string, detail: number) =>
    fireEvent(
      screen.getByRole('button', { name }),
      Object.assign(new MouseEvent('click', { bubbles: true, detail }), { pointerType: 'mouse' }),
    );
  await screen.findByRole('button', { name: 'Add Milk' });
  click('Add Milk', 1);
  await screen.findByRole('group', { name: 'Milk, 1 in cart' });
  screen.getByText('Milk, 1 in cart');
  click('Add one Milk', 2);
  await screen.findByRole('group', { name: 'Milk, 2 in cart' });
});

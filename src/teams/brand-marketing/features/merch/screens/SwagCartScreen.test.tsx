import { renderScreen } from '@app/navigation/test-support';
import { setAuthTokens } from '@core/features/auth/state';
import type { SwagProduct, SwagProductVariant } from '@core/features/merch/types';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { navigationRef } from '@core/services/navigation/navigation-ref';
import { CommonActions } from '@react-navigation/native';
import { act, fireEvent, screen } from '@testing-library/react';
import { SwagPdpActionBar } from '../parts/SwagPdpActionBar';
import { addSwagCartItem, selectSwagCartItemCount } from '../state';
import type { SwagCartItem } from '../types';
import SwagCartScreen from './SwagCartScreen';

const mockRefusal = 'There’s a limit of 2 per member for Tee (M), and you already have 2.';

jest.mock('../use-swag-checkout', () => ({
  ...jest.requireActual('../use-swag-checkout'),
  useSwagCheckout: () => ({ checkOut: async () => mockRefusal, isCheckingOut: false }),
}));

const variant = { id: 'tee-m', displayName: 'M', optionValues: [] } as unknown as SwagProductVariant;
const product = { id: 'tee', slug: 'tee', title: 'Tee', media: [] } as unknown as SwagProduct;
const Product = () => <SwagPdpActionBar product={product} variant={variant} />;

function openStore() {
  const store = createAppStore({ fetcher: {}, handleError() {} } as unknown as ThunkExtra);
  renderScreen(store, { HomeTabs: null, SwagProductDetail: Product, Swag: null, SwagCart: SwagCartScreen });
  const open = (...names: string[]) => {
    const routes = names.map((name) => ({ name }));
    act(() => navigationRef.dispatch(CommonActions.reset({ index: routes.length - 1, routes })));
  };
  return { store, open };
}

test('whoever keeps browsing stays in the store, also after signing in at the cart', async () => {
  const { open } = openStore();
  const browseFrom = async (...names: string[]) => {
    open(...names);
    fireEvent.click(await screen.findByText('Keep browsing'));
    return navigationRef.getCurrentRoute()?.name;
  };
  expect(await browseFrom('SwagProductDetail', 'SwagCart')).toBe('SwagProductDetail');
  expect(await browseFrom('SwagCart')).toBe('Swag');
  expect(await browseFrom('HomeTabs', 'SwagCart')).toBe('Swag');
});

test('a double tap puts one of a product into the cart', async () => {
  const { store, open } = openStore();
  open('SwagProductDetail');
  const add = await screen.findByRole('button', { name: 'Add to cart' });
  fireEvent.click(add);
  fireEvent.click(add);
  expect(selectSwagCartItemCount(store.getState())).toBe(1);
});

const line = {
  variantId: 'tee-m',
  productId: 'tee',
  productSlug: 'tee',
  productTitle: 'Tee',
  variantDisplayName: 'M',
  quantity: 1,
  minQuantity: 1,
  maxQuantity: 9,
} as SwagCartItem;

test('a line of the cart opens its product in the size that was chosen', async () => {
  const { store, open } = openStore();
  store.dispatch(addSwagCartItem(line));
  open('SwagCart');
  fireEvent.click(await screen.findByRole('button', { name: 'Tee' }));
  expect(navigationRef.getCurrentRoute()?.params).toMatchObject({ identifier: 'tee', variantId: 'tee-m' });
});

test('why checkout was refused goes with the item that it was about', async () => {
  const { store, open } = openStore();
  store.dispatch(setAuthTokens({ idToken: 'id', accessToken: 'access' } as Parameters<typeof setAuthTokens>[0]));
  store.dispatch(addSwagCartItem(line));
  open('SwagCart');
  fireEvent.click(await screen.findByText('Check out'));
  await screen.findByText(mockRefusal);
  fireEvent.click(screen.getByRole('button', { name: 'Remove Tee, M' }));
  expect(screen.queryByText(mockRefusal)).toBeNull();
});

test('a screen reader hears what the cart comes to, and that it is empty once its last item is removed', async () => {
  const { store, open } = openStore();
  store.dispatch(addSwagCartItem({ ...line, priceCents: 3800 }));
  open('SwagCart');
  fireEvent.click(await screen.findByRole('button', { name: /^(Increase|Add|More)/ }));
  expect(screen.getByText('Subtotal $76.00').closest('[aria-live]')).toBeTruthy();
  fireEvent.click(screen.getByRole('button', { name: 'Remove Tee, M' }));
  expect(screen.getByText('Nothing is left in your cart').closest('[aria-live]')).toBeTruthy();
});

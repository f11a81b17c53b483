import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { renderHook } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { addSwagCartItem, removeBoughtSwagItems, selectSwagCartItems } from './state';
import type { SwagCartItem } from './types';
import { useStoredCart } from './use-stored-cart';

const mug = { variantId: 'mug', quantity: 1, minQuantity: 1, maxQuantity: 9 } as SwagCartItem;

function startApp() {
  const store = createAppStore({} as ThunkExtra);
  const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;
  const readCart = () => selectSwagCartItems(store.getState()).map(({ variantId }) => variantId);
  return { store, readCart, openShop: () => renderHook(useStoredCart, { wrapper }) };
}

test('the cart is there after the next start, but not what was paid for once the member had left the shop', () => {
  const first = startApp();
  const shop = first.openShop();
  first.store.dispatch(addSwagCartItem(mug));
  first.store.dispatch(addSwagCartItem({ ...mug, variantId: 'tee' }));
  shop.unmount();
  const second = startApp();
  second.openShop().unmount();
  expect(second.readCart()).toEqual(['mug', 'tee']);

  second.store.dispatch(removeBoughtSwagItems([mug, { ...mug, variantId: 'tee' }]));
  second.openShop();
  expect(second.readCart()).toEqual([]);
  const third = startApp();
  third.openShop();
  expect(third.readCart()).toEqual([]);
});

import { getZelkUser } from '@core/features/auth/actions';
import type { SwagProduct, SwagProductVariant } from '@core/features/merch/types';
import { getCurrentUnitAndDetails } from '@core/features/residence/requests';
import type { ResidentUnit } from '@core/features/residence/types';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import type { OpenAttempt } from '@core/services/submission/types';
import { DAY_MS } from '@core/services/time/durations';
import { resolveServiceUrl } from '@platform/http/service-origin';
import { act, renderHook, waitFor } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { reportPageClosed } from './checkout-page';
import { merchApi } from './requests';
import { buildSwagCartItem } from './rules';
import { addSwagCartItem, selectSwagCartItems, updateSwagCartItemQuantity } from './state';
import { useCartUpdate } from './use-cart-update';
import { useCheckoutLookUp, useSwagCheckout } from './use-swag-checkout';

const mockNavigateTo = jest.fn();
jest.mock('@core/services/navigation/use-zelk-navigation', () => ({
  useZelkNavigation: () => ({
    navigation: { addListener: () => () => {}, isFocused: () => true },
    navigateTo: mockNavigateTo,
  }),
}));

const white = { id: 'mug-1', displayName: 'White', priceCents: 1800 } as SwagProductVariant;
const mug = { id: 'mug', slug: 'mug', title: 'Mug', media: [], variants: [white] } as unknown as SwagProduct;

const HOME = { uuid: 'home', lineOne: '48 Alder Court', city: 'Brooklyn', state: 'NY', zip: '11201' } as ResidentUnit;

/** With a mug in it. `answer` tells today's products. */
function openCart({ hasHome = true } = {}) {
  const put = jest.fn((_request: object): Promise<object> => new Promise(() => {}));
  const post = jest.fn((_request: object): Promise<object> => new Promise(() => {}));
  const answers: ((products: unknown) => void)[] = [];
  const get = jest.fn(() => new Promise((resolve) => answers.push((data) => resolve({ data }))));
  const store = createAppStore({ fetcher: { get, put, post }, handleError: () => {} } as unknown as ThunkExtra);
  store.dispatch(addSwagCartItem(buildSwagCartItem(mug, white, 1)));
  if (hasHome) store.dispatch(getCurrentUnitAndDetails.fulfilled(HOME, ''));
  const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;
  const { result } = renderHook(() => ({ ...useCartUpdate(), ...useSwagCheckout() }), { wrapper });
  const answer = async (products: unknown) => {
    await waitFor(() => expect(answers).toHaveLength(1));
    await act(async () => answers.pop()?.(products));
  };
  return { result, put, post, store, answer };
}

test('a product whose record can’t be read stays in the cart', async () => {
  const { result, store, answer } = openCart();
  const update = result.current.updateCart();
  await answer([
    { ...mug, variants: null },
    { ...mug, id: 'tee' },
  ]);
  expect([await update, selectSwagCartItems(store.getState()).length]).toEqual([[], 1]);
});

test('a cart that is brought up to date can hold as many as are left, without a word about it', async () => {
  const { result, store, answer } = openCart();
  const update = result.current.updateCart();
  await answer([{ ...mug, variants: [{ ...white, availableInventory: 3 }] }]);
  expect(await update).toEqual([]);
  expect(selectSwagCartItems(store.getState())).toMatchObject([{ quantity: 1, maxQuantity: 3 }]);
});

test('a product page that is open behind the cart is read again once the cart has found its product sold out', async () => {
  const { result, store, answer } = openCart();
  const { getSwagProduct } = merchApi.endpoints;
  void store.dispatch(getSwagProduct.initiate('mug'));
  await answer(mug);
  const update = result.current.updateCart();
  const soldOut = { ...mug, variants: [{ ...white, isSoldOut: true }] };
  await answer([soldOut]);
  expect(await update).toEqual(['Mug (White) sold out.']);
  await answer(soldOut);
  const page = () => getSwagProduct.select('mug')(store.getState() as never).data;
  await waitFor(() => expect(page()?.variants[0]?.isSoldOut).toBe(true));
});

test('a checkout that was paid counts without a readable record of its order', async () => {
  const post = async () => ({ data: { status: 'COMPLETED', order: { id: 'order-1', lineItems: null } } });
  const store = createAppStore({ fetcher: { post }, handleError: () => {} } as unknown as ThunkExtra);
  const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;
  const { lookUp, readAnswer } = renderHook(useCheckoutLookUp, { wrapper }).result.current;
  expect(readAnswer(await lookUp?.({ idempotencyKey: 'checkout-1' } as OpenAttempt))).toBe('accepted');
});

test('what is put into the cart while its checkout is open stays there once that is paid', async () => {
  const { result, put, post, store, answer } = openCart();
  const url = '/checkout/1';
  put.mockResolvedValue({ data: { id: '1', status: 'OPEN', url } });
  // Whatever the record of the order tells.
  post.mockResolvedValue({ data: { id: '1', status: 'COMPLETED', order: null } });
  const onEnd = jest.fn();
  act(() => void result.current.checkOut().then(onEnd));
  await answer([mug]);
  await waitFor(() => expect(put).toHaveBeenCalled());
  await act(async () => {});
  act(() => {
    store.dispatch(addSwagCartItem(buildSwagCartItem(mug, white, 2)));
    store.dispatch(addSwagCartItem(buildSwagCartItem(mug, { ...white, id: 'mug-2' }, 1)));
  });
  await act(async () => reportPageClosed(resolveServiceUrl(url)));
  await waitFor(() => expect(onEnd).toHaveBeenCalled());
  expect(selectSwagCartItems(store.getState())).toMatchObject([
    { variantId: 'mug-1', quantity: 2 },
    { variantId: 'mug-2', quantity: 1 },
  ]);
});

test('a phone that falls asleep while checkout opens shows no page hours later whose order nobody would hear of', async () => {
  mockNavigateTo.mockClear();
  const { result, put, answer } = openCart();
  const now = Date.now();
  put.mockImplementation(async () => {
    jest.spyOn(Date, 'now').mockReturnValue(now + DAY_MS / 3);
    return { data: { id: '1', status: 'OPEN', url: '/checkout/1' } };
  });
  let said: string | undefined;
  act(() => void result.current.checkOut().then((message) => (said = message)));
  await answer([mug]);
  await waitFor(() => expect(said).toContain('This didn’t go through'));
  expect(mockNavigateTo).not.toHaveBeenCalled();
  jest.restoreAllMocks();
});

test('checkout knows where to ship to, also if the home hadn’t loaded before', async () => {
  const { result, put, store, answer } = openCart({ hasHome: false });
  const onEnd = jest.fn();
  put.mockRejectedValue({});
  act(() => void store.dispatch(getZelkUser({ firstName: 'Ada', lastName: 'Moreno' })));
  act(() => void result.current.checkOut().then(onEnd));
  await answer([mug]);
  await answer(HOME);
  await waitFor(() => expect(onEnd).toHaveBeenCalled());
  expect(put.mock.lastCall).toMatchObject([{ body: { shippingAddress: { street1: '48 Alder Court' } } }]);
});

test('checkout opens only for what the cart still holds when its prices are known', async () => {
  const { result, put, store, answer } = openCart();
  const onEnd = jest.fn();
  act(() => void result.current.checkOut().then(onEnd));
  act(() => void store.dispatch(updateSwagCartItemQuantity({ variantId: white.id, quantity: 2 })));
  await answer([mug]);
  await waitFor(() => expect(onEnd).toHaveBeenCalled());
  expect(put).not.toHaveBeenCalled();

  act(() => void result.current.checkOut());
  await answer([mug]);
  await waitFor(() => expect(put).toHaveBeenCalledTimes(1));
  expect(put.mock.lastCall).toMatchObject([{ body: { lines: [{ quantity: 2 }] } }]);
});

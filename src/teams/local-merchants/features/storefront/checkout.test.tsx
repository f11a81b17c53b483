import { renderScreen } from '@app/navigation/test-support';
import { logoutUser } from '@core/features/auth/actions';
import { setAuthTokens } from '@core/features/auth/state';
import { useAvailablePoints } from '@core/features/loyalty/requests';
import { NO_POINTS } from '@core/features/points-to-cash/rules';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import type {
  CartCheckoutPreview,
  StorefrontOrderRecord,
  StorefrontOrderRequest,
} from '@core/features/storefront/types';
import { WalletProvider } from '@core/features/wallet/WalletProvider';
import { asCents, asPoints } from '@core/services/format/money';
import { resolveAttempt } from '@core/services/submission/look-up';
import { act, cleanup, renderHook, screen, waitFor } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { changeCartQuantity, clearCart, refreshCart, toCartItem, useGoPuffCart } from './cart';
import {
  getPresentPreview,
  getPreviewErrorMessage,
  useCartSubtotalPreview,
  useCheckoutInfo,
  useStorefrontAlcoholAndTaxToasts,
} from './checkout';
import { useOrderPayment } from './order-payment';
import { buildCreditDescription } from './parts/campaigns';
import { formatTip } from './parts/tip';
import { isNewlyUnderWay, useOrderStatusPolling } from './polling';
import { storefrontApi } from './requests';
import StorefrontOrderScreen from './screens/StorefrontOrderScreen';
import { useOrderChoices } from './state';
import { StorefrontErrorMessages } from './texts';
import { useOrderLookUp, usePlaceOrder } from './use-place-order';

function Orders() {
  useOrderStatusPolling();
  return `${useAvailablePoints()} points`;
}

test('points that a canceled order gave back can be spent, whichever screen finds out', async () => {
  let readings = 0;
  const orders = [
    { id: 'newer', status: 'DELIVERED' },
    { id: 'o', status: 'CANCELED' },
  ];
  const get = async ({ url }: { url: string }) => {
    if (url !== '/loyalty/user') return { data: { orders } };
    readings += 1;
    return { data: { availablePoints: readings > 1 ? 3000 : 1000 } };
  };
  const store = createAppStore({ fetcher: { get }, handleError() {} } as unknown as ThunkExtra);
  store.dispatch(setAuthTokens({ idToken: 'i', accessToken: 'a' }));
  renderScreen(store, { Orders });
  expect(await screen.findByText('3000 points')).toBeTruthy();
});

test('a delivery credit that can’t be read isn’t taken for none', async () => {
  const get = async ({ url }: { url: string }) => {
    if (url === '/storefront/credits') throw { code: 'ERR_NETWORK' };
    return { data: {} };
  };
  const store = createAppStore({ fetcher: { get }, handleError() {} } as unknown as ThunkExtra);
  store.dispatch(setAuthTokens({ idToken: 'i', accessToken: 'a' }));
  const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;
  const { result } = renderHook(() => useOrderPayment(asCents(4000)), { wrapper });
  expect(result.current.isSettled).toBe(false);
  await waitFor(() => expect(result.current.retryCredit).toBeDefined());
});

test('a credit that is too large for the order doesn’t keep a smaller one from it', async () => {
  const credits = [25, 10].map((amount) => ({ id: `${amount}`, amount }));
  const get = async ({ url }: { url: string }) => ({ data: url === '/storefront/credits' ? { credits } : {} });
  const store = createAppStore({ fetcher: { get }, handleError() {} } as unknown as ThunkExtra);
  store.dispatch(setAuthTokens({ idToken: 'i', accessToken: 'a' }));
  const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;
  const { result, rerender } = renderHook((cents: number) => useOrderPayment(asCents(cents)), {
    wrapper,
    initialProps: 2000,
  });
  await waitFor(() => expect(result.current).toMatchObject({ credit: { id: '10' }, cardCents: 1000 }));
  rerender(500);
  expect(result.current).toMatchObject({ credit: { id: '25' }, canUseCredit: false, cardCents: 500 });
});

test('a credit that was turned off stays off, and points stay chosen, until the order is placed', async () => {
  const get = async ({ url }: { url: string }) =>
    url === '/storefront/credits' ? { data: { credits: [{ id: 'c', amount: 10 }] } } : { data: {} };
  const post = async () => ({ data: { id: 'order', costInfo: { subtotal: 40, total: 40 }, items: [] } });
  const store = createAppStore({ fetcher: { get, post }, handleError() {} } as unknown as ThunkExtra);
  store.dispatch(setAuthTokens({ idToken: 'i', accessToken: 'a' }));
  const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;
  const openCheckout = (cartId: string) => renderHook(() => useOrderPayment(asCents(4000), { cartId }), { wrapper });
  const { result, unmount } = openCheckout('cart');
  await waitFor(() => expect(result.current.cardCents).toBe(3000));
  act(() => result.current.setIsCreditOn(false));
  act(() => result.current.setPoints({ points: asPoints(1000), valueCents: asCents(550) }));
  expect(result.current.cardCents).toBe(3450);
  unmount();
  expect(openCheckout('cart').result.current).toMatchObject({
    creditCents: 0,
    points: { applied: { points: 1000 } },
    cardCents: 3450,
  });
  expect(openCheckout('next cart').result.current).toMatchObject({ creditCents: 1000, points: { applied: NO_POINTS } });
  cleanup();

  const { result: order } = renderHook(() => usePlaceOrder(undefined, () => {}), { wrapper });
  const request = { cartId: 'cart', total: 40, tip: 0, payment: {} } as StorefrontOrderRequest;
  await act(() => order.current.submit(request));
  const { result: next } = openCheckout('cart');
  // The order may have used the credit up, so it is read again.
  await waitFor(() => expect(next.current).toMatchObject({ creditCents: 1000, points: { applied: NO_POINTS } }));
});

test('an order that the store has canceled is known as canceled, also while the cart can’t be read', async () => {
  const order = { id: 'o', status: 'CANCELED', idempotencyKey: 'lost' };
  async function get({ url }: { url: string }) {
    if (url.includes('cart')) throw { status: 503 };
    return { data: { orders: [order] } };
  }
  const store = createAppStore({ fetcher: { get }, handleError() {} } as unknown as ThunkExtra);
  const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;
  const { result } = renderHook(() => useOrderLookUp(), { wrapper });
  const attempt = { name: 'storefront-order', idempotencyKey: 'lost', contentHash: 'h', openedAt: 0, lastSentAt: 0 };
  const found = await act(() => resolveAttempt(result.current, attempt));
  expect(found?.verdict).toBe('canceled');
});

test('an order that was just placed shows although it can’t be read again', async () => {
  const get = async () => {
    throw { code: 'ERR_NETWORK' };
  };
  const store = createAppStore({ fetcher: { get }, handleError() {} } as unknown as ThunkExtra);
  const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;
  const { result } = renderHook(() => useOrderLookUp(), { wrapper });
  await act(() => Promise.allSettled([result.current.onAccepted({ id: 'o', status: 'PLACED' })]));
  renderScreen(store, { StorefrontOrder: StorefrontOrderScreen }, { params: { orderId: 'o' } });
  expect(await screen.findByText('We’ve got your order')).toBeTruthy();
  await act(async () => {});
  expect(screen.queryByText('We couldn’t load your order')).toBeNull();
});

test('groceries aren’t put on an HSA/FSA card by themselves', async () => {
  const creditCards = ['HSA_OR_FSA_DEBIT_CARD', 'DEBIT_CARD'].map((thirdPartyCardType, index) => ({
    id: index + 1,
    uuid: `${index}`,
    brand: 'VISA',
    cardNumber: 'token',
    cardNumberLastFour: '6789',
    issuer: 'thirdparty',
    thirdPartyCardType,
  }));
  const get = async () => ({ data: { creditCards, bankAccounts: [] } });
  const store = createAppStore({ fetcher: { get }, handleError() {} } as unknown as ThunkExtra);
  store.dispatch(setAuthTokens({ idToken: 'i', accessToken: 'a' }));
  const wrapper = ({ children }: { children: ReactNode }) => (
    <Provider store={store}>
      <WalletProvider>{children}</WalletProvider>
    </Provider>
  );
  const { result } = renderHook(() => useCheckoutInfo(), { wrapper });
  await waitFor(() => expect(result.current.creditCards).toHaveLength(2));
  expect(result.current.selectedCreditCard?.id).toBe(2);
});

test('whom the driver calls and the tip stay with the cart when the member leaves the checkout, and end with it', () => {
  const store = createAppStore({} as ThunkExtra);
  const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;
  const openCheckout = (cartId: string) => renderHook(() => useOrderChoices(cartId), { wrapper });
  const contact = { name: 'Maya Chen', phoneNumber: '+12125550199' };
  const { result, unmount } = openCheckout('cart');
  act(() => result.current.choose({ contact }));
  act(() => result.current.choose({ tip: 8 }));
  unmount();
  expect(openCheckout('cart').result.current.choices).toMatchObject({ contact, tip: 8 });
  const next = openCheckout('next cart').result;
  expect(next.current.choices).toEqual({});
  act(() => next.current.choose({ tip: 2 }));
  expect(next.current.choices.contact).toBeUndefined();
});

test('amounts are shown only while they belong to the present cart and address', () => {
  const currentData = { warnings: [] } as unknown as CartCheckoutPreview;
  const isShown = (isError: boolean, isFetching: boolean, isHeld: boolean) =>
    getPresentPreview({ currentData, isError, isFetching }, isHeld) !== undefined;
  expect(isShown(false, false, false)).toBe(true);
  expect(isShown(false, true, false)).toBe(false);
  expect(isShown(false, true, true)).toBe(true);
  expect(isShown(true, false, true)).toBe(false);
});

const address = { addressLine1: '48 Alder Court', city: 'Brooklyn', state: 'NY', postalCode: '11201' };
const useCheckout = () => ({ ...useGoPuffCart(), cost: useCartSubtotalPreview({ address, isAddressSet: true }) });

test('a cart that was ordered on another phone leaves the checkout', async () => {
  const get = jest.fn().mockResolvedValue({ data: {} });
  get.mockResolvedValueOnce({ data: { cart: { id: 'cart', items: [] } } });
  const post = jest.fn().mockRejectedValue({ isAxiosError: true, response: { status: 404, data: {} } });
  const store = createAppStore({ fetcher: { get, post }, handleError() {} } as unknown as ThunkExtra);
  store.dispatch(setAuthTokens({ idToken: 'i', accessToken: 'a' }));
  const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;
  const { result } = renderHook(useCheckout, { wrapper });
  await waitFor(() => expect(post).toHaveBeenCalled());
  await waitFor(() => expect(result.current.hasCart).toBe(false));
  expect(result.current.cost.error).toBeUndefined();
});

test('a cart that is gone already doesn’t keep the member from starting a new one', async () => {
  const get = async () => ({ data: { cart: { id: 'cart', items: [] } } });
  let status = 500;
  const remove = () => Promise.reject({ isAxiosError: true, response: { status, data: {} } });
  const store = createAppStore({ fetcher: { get, delete: remove }, handleError() {} } as unknown as ThunkExtra);
  await expect(store.dispatch(clearCart())).rejects.toBeDefined();
  status = 404;
  await expect(store.dispatch(clearCart())).resolves.toBeUndefined();
});

test('a cart that waits to be emptied when its member signs out isn’t taken for the next member’s', async () => {
  let answer = () => {};
  const held = new Promise<void>((resolve) => (answer = resolve));
  const get = () => held.then(() => ({ data: { cart: { id: 'cart', items: [] } } }));
  const remove = jest.fn().mockResolvedValue({});
  const store = createAppStore({ fetcher: { get, delete: remove }, handleError() {} } as unknown as ThunkExtra);
  const changes = [store.dispatch(refreshCart()), store.dispatch(clearCart())];
  await store.dispatch(logoutUser());
  answer();
  await Promise.allSettled(changes);
  expect(remove).not.toHaveBeenCalled();
});

test.each([
  ['hasn’t loaded', []],
  ['couldn’t be loaded at first', [{ code: 'ERR_NETWORK' }]],
])('what is added to a cart that %s joins what it has', async (_, failures) => {
  const milk = toCartItem({ zelkProductId: 'p7', name: 'Milk', imageUrl: '', price: 3, priceInPoint: 9, amount: 9 });
  const cart = { id: 'cart', fulfillmentLocation: 7, items: [{ ...milk, quantity: 3 }] };
  const get = jest.fn().mockResolvedValue({ data: { cart } });
  for (const failure of failures) get.mockRejectedValueOnce(failure);
  const put = jest.fn().mockResolvedValue({ data: cart });
  const store = createAppStore({ fetcher: { get, put }, handleError() {} } as unknown as ThunkExtra);
  store.dispatch(setAuthTokens({ idToken: 'i', accessToken: 'a' }));
  const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;
  renderHook(useGoPuffCart, { wrapper });
  if (failures.length > 0) await waitFor(() => expect(get).toHaveBeenCalled());
  await act(async () => void (await store.dispatch(changeCartQuantity(milk, 1, 7))));
  expect(put).toHaveBeenCalledWith(expect.objectContaining({ body: { quantity: 4 } }));
});

test('an answer without the total is no price', async () => {
  const post = async () => ({ data: { costInfo: { subtotal: 12.5 } } });
  const store = createAppStore({ fetcher: { post }, handleError: () => {} } as unknown as ThunkExtra);
  const question = storefrontApi.endpoints.getCartCheckoutPreview.initiate({ cartId: 'cart', address });
  expect(await store.dispatch(question)).toMatchObject({ isError: true });
});

test('a failed preview names the product, not its id', () => {
  const items = [{ ...toCartItem({ zelkProductId: 'p7', name: 'Milk', imageUrl: '', price: 3, priceInPoint: 9 }) }];
  const failure = (message: string) => ({ code: 'ITEM_OUT_OF_STOCK', message, humanReadableMessage: true });
  expect(getPreviewErrorMessage(failure('p7 just sold out.'), items)).toBe('Milk just sold out.');
  expect(getPreviewErrorMessage(failure('No answer'), items)).toBeUndefined();
});

describe('toasts', () => {
  afterEach(() => jest.useRealTimers());
  const { ALCOHOL_HOURS_RESTRICTED, TAX_ESTIMATE_UNAVAILABLE } = StorefrontErrorMessages;
  const wine = { items: [{ isAgeRestricted: true }] };

  test.each([
    [10, 59, wine, [ALCOHOL_HOURS_RESTRICTED]],
    [11, 0, wine, []],
    [9, 0, { items: [{}] }, []],
    [9, 0, {}, []],
  ])('at %i:%i', (hour, minute, cart, expected) => {
    jest.useFakeTimers({ now: new Date(2026, 2, 5, hour, minute) });
    const showToast = jest.fn();
    renderHook(() => useStorefrontAlcoholAndTaxToasts(cart, { showToast }));
    expect(showToast.mock.calls.flat()).toEqual(expected);
  });

  test('each time that tax becomes unavailable, and once', () => {
    const showToast = jest.fn();
    const { rerender } = renderHook(
      (isTaxEstimateUnavailable: boolean) =>
        useStorefrontAlcoholAndTaxToasts({}, { showToast, isTaxEstimateUnavailable }),
      { initialProps: true },
    );
    for (const isUnavailable of [true, false, true]) rerender(isUnavailable);
    expect(showToast.mock.calls.flat()).toEqual([TAX_ESTIMATE_UNAVAILABLE, TAX_ESTIMATE_UNAVAILABLE]);
  });
});

test.each<[string, string | undefined, string, string | undefined, boolean]>([
  ['PACKED', undefined, 'IN_DELIVERY', undefined, true],
  ['PACKING', undefined, 'PACKING', '12:00', true],
  ['PACKING', '12:00', 'PACKING', '12:10', false],
  ['PLACED', undefined, 'PACKING', undefined, false],
  ['IN_DELIVERY', '12:00', 'IN_DELIVERY', '12:00', false],
])('from %s (%s) to %s (%s), polling starts over: %s', (before, oldEta, after, newEta, expected) => {
  const order = (status: string, deliveryEtaStart?: string) => ({ status, deliveryEtaStart }) as StorefrontOrderRecord;
  expect(isNewlyUnderWay(order(after, newEta), order(before, oldEta))).toBe(expected);
  expect(isNewlyUnderWay(order(after, newEta))).toBe(false);
});

test('tips and credits say what they are', () => {
  expect([4, 3.5].map(formatTip)).toEqual(['$4', '$3.50']);
  const endTime = '2026-03-05T12:00:00Z';
  expect(buildCreditDescription({ description: '{{date}}, {{date}}', endTime })).toBe('March 5, March 5');
  expect(buildCreditDescription({ description: 'Until {{date}}', endTime: '2027-03-05' })).toBe('Until March 5');
  expect(buildCreditDescription({ description: 'Until {{date}}' })).toBe('Expires soon');
  expect(buildCreditDescription({})).toBe('Expires soon');
});

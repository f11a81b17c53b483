/*
 * Drives the checkout's hooks and parts over a real store whose network is replaced by two mocks,
 * and checks what is sent and what is then on show. `open` loads order s1 into the request cache,
 * and `Session` hands the cached order to `OpenSessionProvider`, so an answer, a reload or a
 * direct cache write reaches hooks and parts the same way. Changes and confirmations share the
 * mock `send`, which each test answers as it likes, while reads go to `get`. A test awaits `open`
 * first, renders with its `wrapper`, and may then swap what `get` returns to play a service that
 * has moved on.
 */
import { setAuthTokens } from '@core/features/auth/state';
import { DEFAULT_ADDRESS_COPY, DEFAULT_REWARDS_COPY } from '@core/features/checkout/copy';
import { checkoutApi } from '@core/features/checkout/requests';
import type { CheckoutSession } from '@core/features/checkout/types';
import { setCheckoutAuthContext } from '@core/features/checkout-guest/state';
import { useGetCreditsQuery } from '@core/features/loyalty-credits/requests';
import { createAppStore } from '@core/features/store/create-store';
import { setStore } from '@core/features/store/current-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { WalletProvider } from '@core/features/wallet/WalletProvider';
import type { FetcherRequest } from '@core/services/network/types';
import { getPrompt, subscribeToPrompts } from '@core/services/submission/prompts';
import type { SheetHandle } from '@kit/sheets/core/types';
import { toastPresenter } from '@kit/toasts/presenter';
import { zelkStorage } from '@platform/key-value/zelk-storage';
import { NavigationContext } from '@react-navigation/native';
import { act, fireEvent, render, renderHook, screen } from '@testing-library/react';
import { createRef, type ReactNode } from 'react';
import { Provider, useSelector } from 'react-redux';
import { closeTargetOf } from './close-target';
import { OpenSessionProvider, useChange, useOpenSession } from './open-session';
import { CheckoutFloatingRail } from './parts/CheckoutFloatingRail';
import { DeliverySection } from './parts/DeliverySection';
import { PaymentMethodSection } from './parts/PaymentMethodSection';
import { PointsSheet } from './parts/PointsSheet';
import { renderTerminalStatus } from './parts/StateMessage';

const { getCheckoutSession, patchCheckoutSessionPaymentMethod, patchCheckoutSessionZelkCash } = checkoutApi.endpoints;
/**
 * Maps the name that a part uses to the key in the order's `data`. A change with
 * `selectedPaymentMethodId: 'b'` therefore shows up as `data.method === 'b'`.
 */
const bondTo = { selectedPaymentMethodId: 'method' };
/**
 * `version` matters as much as the method: it goes out in the body of the next change. There are
 * no components here, so nothing says where a total would be found.
 */
const sessionWith = (version: number, method: string): CheckoutSession => ({
  id: 's1',
  status: 'OPEN',
  version,
  data: { method },
  uiComponents: [],
});

/**
 * Replaces the whole `data`, so the method is gone and the totals remain. The summary's `bondTo`
 * is what leads to them: 1000 makes the button read "Pay $10.00", while 0 makes it read "Confirm".
 */
const costing = (version: number, totalCents: number): CheckoutSession => ({
  ...sessionWith(version, 'a'),
  data: { totals: { totalCents } },
  uiComponents: [{ type: 'PAYMENT_SUMMARY', config: { bondTo: { totals: 'totals' } } }],
});

/**
 * Reads the order from the cache on every render instead of taking it once, so that the provider
 * follows reloads and writes made through the store.
 */
const Session = ({ children }: { children: ReactNode }) => {
  const session = useSelector(getCheckoutSession.select({ sessionId: 's1' }) as never) as { data: CheckoutSession };
  return <OpenSessionProvider session={session.data}>{children}</OpenSessionProvider>;
};

/**
 * `answer` may return a value, return a promise or throw. It is awaited inside an async function,
 * so a throw also ends as a rejected request.
 */
async function open(answer: (request: FetcherRequest) => unknown, session = sessionWith(1, 'a')) {
  const send = jest.fn(async (request: FetcherRequest) => ({ data: await answer(request) }));
  // Doesn't look at the address: until a test replaces it, each read gets this order, even a read
  // of something else.
  const get = jest.fn(async () => ({ data: session }));
  const fetcher = { get, patch: send, post: send };
  const store = createAppStore({ fetcher, handleError: () => {} } as unknown as ThunkExtra);
  // Must finish before anything renders, because `Session` reads `data` without a loading state.
  // It also subscribes to the order and nobody unsubscribes, so a later invalidation reloads it.
  await store.dispatch(getCheckoutSession.initiate({ sessionId: 's1' }));
  // Just enough for the parts to ask where they are. `isFocused` is a mock so that a test can let
  // the member leave while a request is under way.
  const navigation = {
    isFocused: jest.fn(() => true),
    getState: () => undefined,
    dispatch: () => {},
    addListener: () => () => {},
  };
  // Holds on to one store, so whatever is rendered with the same wrapper shares one cache.
  const wrapper = ({ children }: { children: ReactNode }) => (
    <Provider store={store}>
      <NavigationContext value={navigation as never}>
        <Session>{children}</Session>
      </NavigationContext>
    </Provider>
  );
  return { get, send, store, wrapper, navigation };
}

/**
 * An axios failure that did get a response. Code and message are the same text, so a test can look
 * for the code on the screen.
 */
const refusal = (status: number, code: string) => ({
  isAxiosError: true,
  response: { status, data: { error: { code, message: code } } },
});

test('choices count at once and go one after the other; a refused one is undone', async () => {
  // Requests stay open until the test settles them by index, which makes the order of events
  // exact.
  const answers: { resolve: (session: unknown) => void; reject: (failure: unknown) => void }[] = [];
  const { send, wrapper } = await open(() => new Promise((resolve, reject) => answers.push({ resolve, reject })));
  const { result } = renderHook(useOpenSession, { wrapper });
  const failed = jest.fn();
  const choose = (id: string) =>
    void result.current
      .change({ config: { bondTo }, values: { selectedPaymentMethodId: id } }, (key) =>
        patchCheckoutSessionPaymentMethod.initiate({ ...key, selectedPaymentMethodId: id }),
      )
      .catch(failed);

  act(() => choose('b'));
  act(() => choose('c'));
  // Neither request is answered yet: the latest choice covers both the earlier one and the cached
  // 'a'.
  expect(result.current.data.method).toBe('c');
  // Taken while both choices are open, with 'c' on show. It must not resolve until the second one
  // is settled too.
  const settled = result.current.whenSettled();
  await act(async () => {});
  // The second choice waits, since it needs the version that the first one's answer brings.
  expect(send).toHaveBeenCalledTimes(1);

  await act(async () => answers[0]?.resolve(sessionWith(2, 'b')));
  // Version 2 comes from the first answer. Had the body been built at the press, it would carry
  // version 1.
  expect(send.mock.calls[1]?.[0].body).toEqual({ version: 2, selectedPaymentMethodId: 'c' });
  await act(async () => answers[1]?.reject(refusal(422, 'NO')));
  // Just the refused choice is undone: the order falls back to 'b', which the service accepted,
  // and not to the 'a' it began with.
  expect(result.current.data.method).toBe('b');
  expect(failed).toHaveBeenCalledWith(expect.objectContaining({ code: 'NO' }));
  // 'c' was on show when this was asked for and 'b' is what remained, so it counts as changed.
  // Asked again, with 'b' on show, the same order is as seen.
  expect(await settled).toEqual({ kind: 'changed' });
  expect(await result.current.whenSettled()).toEqual({ kind: 'as-seen', data: { method: 'b' } });
});

test('a change that is answered without the order reads it before the next one', async () => {
  // The service accepts the changes but sends no order back, so the next version can't be learned
  // from the answer.
  const { get, send, wrapper } = await open(() => undefined);
  const { result } = renderHook(useOpenSession, { wrapper });
  const choose = (id: string) =>
    result.current.change({ config: { bondTo }, values: { selectedPaymentMethodId: id } }, (key) =>
      patchCheckoutSessionPaymentMethod.initiate({ ...key, selectedPaymentMethodId: id }),
    );
  get.mockResolvedValue({ data: sessionWith(2, 'b') });
  await act(async () => void (await Promise.all([choose('b'), choose('c')])));
  // Version 2 for the second change can only have come from `get`, which shows that the read
  // happened between the two.
  expect(send.mock.calls.map(([{ body }]) => body)).toMatchObject([{ version: 1 }, { version: 2 }]);
  // The read after the second change still says 'b', and what the service says outweighs the
  // choice of 'c'.
  expect(result.current.data.method).toBe('b');
});

test('a change whose answer was lost is looked up before anybody pays', async () => {
  const lost = { isAxiosError: true, code: 'ERR_NETWORK' };
  const { get, wrapper } = await open(() => Promise.reject(lost));
  const { result } = renderHook(useOpenSession, { wrapper });
  // Keeps version 1 for both attempts and ignores the key it is offered, since this test is about
  // what is read afterwards.
  const patch = { sessionId: 's1', version: 1, selectedPaymentMethodId: 'b' };
  const choose = () =>
    result.current
      .change({ config: { bondTo }, values: { selectedPaymentMethodId: 'b' } }, () =>
        patchCheckoutSessionPaymentMethod.initiate(patch),
      )
      .catch(() => {});

  // The read fails like the change did, so there is no way yet to learn whether the service made
  // it.
  get.mockRejectedValue(lost);
  await act(choose);
  // The choice is taken back on show although its outcome is open; `whenSettled` is what still
  // reports the doubt.
  expect(result.current.data.method).toBe('a');
  const settle = () => act(async () => (await result.current.whenSettled()).kind);
  expect(await settle()).toBe('unknown');
  // The version is still 1, so the change was not made and the order is the one on show.
  get.mockResolvedValue({ data: sessionWith(1, 'a') });
  expect(await settle()).toBe('as-seen');

  get.mockRejectedValue(lost);
  await act(choose);
  // This time the read brings version 2 with 'b': the change had been made and only its answer was
  // lost.
  get.mockResolvedValue({ data: sessionWith(2, 'b') });
  expect(await settle()).toBe('changed');
  expect(result.current.data.method).toBe('b');
  // The change is reported once. From then on 'b' is what the member sees, so nothing differs any
  // more.
  expect(await settle()).toBe('as-seen');
});

/** Its change tells what became of it. */
function OrderWithChange({ onChanged, onSuccess }: { onChanged: (message?: string) => void; onSuccess: () => void }) {
  const { session } = useOpenSession();
  // The text is what `attempt` resolves to when the change wasn't made and its failure has nothing
  // better to say. It resolves to undefined when the change was made.
  const { attempt } = useChange('Not changed');
  // Without values there is no preview, so the total on show moves only when the order is read
  // again.
  const choose = () =>
    attempt({ config: {}, values: {} }, (key) =>
      patchCheckoutSessionPaymentMethod.initiate({ ...key, selectedPaymentMethodId: 'b' }),
    );
  return (
    <>
      <button type="button" onClick={() => void choose().then(onChanged)}>
        Choose
      </button>
      <CheckoutFloatingRail session={session} onSuccess={onSuccess} />
    </>
  );
}

test('a change or a confirmation that was made is no failure, though its answer was lost', async () => {
  const { get, wrapper } = await open(() => Promise.reject(refusal(504, 'GATEWAY_TIMEOUT')), costing(1, 1000));
  const onChanged = jest.fn();
  const onSuccess = jest.fn();
  render(<OrderWithChange onChanged={onChanged} onSuccess={onSuccess} />, { wrapper });
  const press = (name: string) => act(async () => void fireEvent.click(screen.getByRole('button', { name })));
  await press('Choose');
  // The read after the lost answer still finds version 1, so the change counts as not made.
  expect(onChanged).toHaveBeenLastCalledWith('Not changed');
  // The request fails with 504 again, but the read now finds version 2. That is enough to report
  // success, and it brings the total down to $6.00.
  get.mockResolvedValue({ data: costing(2, 600) });
  await press('Choose');
  expect(onChanged).toHaveBeenLastCalledWith(undefined);

  await press('Pay $6.00');
  expect(screen.getByRole('alert').textContent).toMatch(/safe to try again/);
  // Two reads still find the order open at version 2, and those after them find it paid. No
  // request here is ever answered with success, so the payment is learned from a read alone.
  get.mockResolvedValueOnce({ data: costing(2, 600) }).mockResolvedValueOnce({ data: costing(2, 600) });
  get.mockResolvedValue({ data: { ...costing(3, 600), status: 'COMPLETED' } });
  await press('Pay $6.00');
  expect(onSuccess).toHaveBeenCalledTimes(1);
});

/** Believes that its reward brings the total down to $6.00. */
function OrderWithReward() {
  const { session, change } = useOpenSession();
  // Previews a total of 600 before the service has priced anything, so the button offers "Pay
  // $6.00" at once. The request itself says nothing of a total; the answer decides it.
  const spend = () =>
    change({ config: { bondTo: { totals: 'totals' } }, values: { totals: { totalCents: 600 } } }, (key) =>
      patchCheckoutSessionPaymentMethod.initiate({ ...key, selectedPaymentMethodId: 'b' }),
    );
  return (
    <>
      <button type="button" onClick={() => void spend()}>
        Spend
      </button>
      <CheckoutFloatingRail session={session} onSuccess={() => {}} />
    </>
  );
}

test('nobody pays another total than the one they pressed for', async () => {
  // Holds the resolver of the newest request: first the change, and after the second payment press
  // the confirmation.
  let settle = (_: unknown) => {};
  const { send, wrapper } = await open(() => new Promise((resolve) => (settle = resolve)), costing(1, 1000));
  render(<OrderWithReward />, { wrapper });
  const press = (name: string) => act(async () => void fireEvent.click(screen.getByRole('button', { name })));
  const unsubscribe = subscribeToPrompts(() => {});
  await press('Spend');
  // Pressed while the change is still open, so the payment has to wait for it.
  await press('Pay $6.00');
  // The service says 700 where the member pressed for 600. The one request counted below is the
  // change: the confirmation was held back and a prompt shown instead.
  await act(async () => settle(costing(2, 700)));
  expect(getPrompt()).toMatchObject({
    kind: 'changed',
    message: expect.stringMatching(/Please review it before you pay/),
  });
  unsubscribe();
  expect(send).toHaveBeenCalledTimes(1);
  await press('Pay $7.00');
  expect(send).toHaveBeenCalledTimes(2);
  // Lets the open confirmation finish inside `act`, so that nothing updates after the test has
  // ended.
  await act(async () => settle({ ...costing(2, 700), status: 'COMPLETED' }));
});

test('a confirmation is not repeated once the order was changed elsewhere, though its total is the same', async () => {
  const lost = { isAxiosError: true, code: 'ERR_NETWORK' };
  const { get, send, wrapper } = await open(() => Promise.reject(lost), costing(1, 1000));
  render(<OrderWithReward />, { wrapper });
  const pay = () => act(async () => void fireEvent.click(screen.getByRole('button', { name: 'Pay $10.00' })));
  const unsubscribe = subscribeToPrompts(() => {});
  // Sent, but the answer is lost and the read still finds version 1, so it stays open whether the
  // order was paid.
  await pay();
  // Another card was chosen. Looking up the first confirmation is what reads it.
  get.mockResolvedValue({ data: costing(2, 1000) });
  // The total is 1000 both times, so comparing totals would let this through. Version 2 is what
  // stops it, and `send` stays at one call.
  await pay();
  expect(getPrompt()).toMatchObject({ kind: 'changed' });
  expect(send).toHaveBeenCalledTimes(1);
  unsubscribe();
  // Each test has its own store, but this storage is shared by them all, and they all use order
  // s1. Clearing it keeps the unfinished confirmation out of the tests that follow.
  zelkStorage.clearAll();
});

test('nobody pays for an order whose total is unknown', async () => {
  const { send, wrapper } = await open(async () => sessionWith(2, 'a'));
  render(<CheckoutFloatingRail session={sessionWith(1, 'a')} onSuccess={() => {}} />, { wrapper });
  await act(async () => void fireEvent.click(screen.getByRole('button', { name: 'Confirm' })));
  // A missing total is not a total of nothing. An order costing 0 has the same "Confirm" button,
  // yet that one is sent.
  expect(send).not.toHaveBeenCalled();
  expect(screen.getByText(/couldn’t get the total/)).toBeTruthy();
});

test('points whose balance couldn’t be read can be asked for again where the member chooses how many to use', async () => {
  const { get, store, wrapper } = await open(async () => undefined);
  // Set after `open`, so the order itself is loaded and just the balance fails.
  get.mockRejectedValue(new Error('Not available'));
  store.dispatch(setAuthTokens({ idToken: 'id', accessToken: 'access' }));
  const sheet = createRef<SheetHandle>();
  // One line worth 100 points, at one cent a point, so points and cents are the same number.
  const order = { lineItems: [{ skuId: 'a', pointsValue: 100 }], centsOf: (points: number) => points };
  render(<PointsSheet ref={sheet} {...order} copy={DEFAULT_REWARDS_COPY} onApply={async () => undefined} />, {
    wrapper,
  });
  await act(async () => sheet.current?.open());
  const retry = await screen.findByRole('button', { name: 'Try again' });
  get.mockResolvedValue({ data: { availablePoints: 9000, currentTierName: 'Blue', nextTierName: null } } as never);
  await act(async () => void fireEvent.click(retry));
  await screen.findByRole('button', { name: DEFAULT_REWARDS_COPY.applyPoints });
});

test('an address that is refused stays in its sheet, to be tried again, and the refusal until there is another', async () => {
  // The address search goes through `send` as well, so it has to be answered before everything
  // else is refused.
  const { store, wrapper } = await open(({ url }) => {
    if (url === '/places/autocomplete') return { suggestions: [{ locationProviderPlaceId: 'pine', name: '210 Pine' }] };
    throw refusal(422, 'NO');
  });
  setStore(store);
  render(<DeliverySection type="DELIVERY" config={{ bondTo: { deliveryAddress: 'address' } }} />, { wrapper });
  fireEvent.click(screen.getByText(DEFAULT_ADDRESS_COPY.addAddress));
  const field = await screen.findByRole('textbox');
  fireEvent.change(field, { target: { value: '210' } });
  fireEvent.click(await screen.findByText('210 Pine'));
  fireEvent.click(screen.getByRole('button', { name: DEFAULT_ADDRESS_COPY.save }));
  // In the sheet alone: under the order's present address it would be wrong.
  await screen.findByText('NO');
  expect(field).toHaveProperty('value', '210 Pine');
  // The refusal belonged to 210 Pine. Typing another address is enough to remove it, before
  // anything is saved.
  fireEvent.change(field, { target: { value: '48 Alder' } });
  expect(screen.queryByText('NO')).toBeNull();
});

test('a paid order reloads the credits that it may have spent', async () => {
  const { get, wrapper } = await open(async () => ({ ...sessionWith(2, 'a'), status: 'COMPLETED' }), costing(1, 0));
  // `get` also serves reads of the order, so the calls are counted by address.
  const creditReads = () =>
    get.mock.calls.filter((call: unknown[]) => (call[0] as FetcherRequest).url.startsWith('/loyalty/credits')).length;
  // Keeps the credits subscribed to. Invalidated data that nobody uses would be dropped rather
  // than loaded again, and the second read would not come.
  renderHook(() => useGetCreditsQuery(), { wrapper });
  render(<CheckoutFloatingRail session={costing(1, 0)} onSuccess={() => {}} />, { wrapper });
  await act(async () => {});
  expect(creditReads()).toBe(1);
  await act(async () => void fireEvent.click(screen.getByRole('button', { name: 'Confirm' })));
  expect(creditReads()).toBe(2);
});

test('one order keeps its key until the service has plainly refused it', async () => {
  // The first four leave open whether the order was made, so the key must survive them. Note the
  // two uses of 409: the code tells "in progress" from "sold out", not the status.
  const failures = [
    { isAxiosError: true, code: 'ERR_NETWORK' },
    refusal(503, 'DOWN'),
    refusal(501, 'NOT_THERE'),
    refusal(409, 'CONFIRM_IN_PROGRESS'),
    refusal(408, 'TOO_SLOW'),
  ];
  // Five presses use up the list; the sixth and seventh are both refused as sold out.
  const answer = () => Promise.reject(failures.shift() ?? refusal(409, 'SOLD_OUT'));
  const { send, wrapper } = await open(answer, costing(1, 0));
  render(<CheckoutFloatingRail session={costing(1, 0)} onSuccess={() => {}} />, { wrapper });
  for (let press = 0; press < 7; press += 1) {
    await act(async () => void fireEvent.click(screen.getByRole('button', { name: 'Confirm' })));
  }
  const keys = send.mock.calls.map(([{ extraHeaders }]) => extraHeaders?.['Idempotency-Key']);
  // Presses 1 to 5 share a key, because answers 1 to 4 settled nothing.
  expect(new Set(keys.slice(0, 5)).size).toBe(1);
  // Presses 5, 6 and 7 have three different keys: the 408 to the fifth and the refusal of the
  // sixth each ended theirs. Keeping a key after a refusal would tie a new attempt to the old one.
  expect(new Set(keys.slice(4)).size).toBe(3);
  expect(screen.getByRole('alert').textContent).toBe('SOLD_OUT');
});

test('an address that the order was refused for is named no more once there is another one', async () => {
  const order = costing(1, 0);
  const delivery = { type: 'DELIVERY', config: { bondTo: { deliveryAddress: 'address' } } };
  const session = { ...order, uiComponents: [...order.uiComponents, delivery] };
  const { store, wrapper } = await open(() => Promise.reject(refusal(422, 'ADDRESS_REQUIRED')), session);
  render(<CheckoutFloatingRail session={session} onSuccess={() => {}} />, { wrapper });
  await act(async () => void fireEvent.click(screen.getByRole('button', { name: 'Confirm' })));
  expect(screen.getByRole('alert').textContent).toBe('ADDRESS_REQUIRED');
  const deliverTo = (address: string) => ({ ...session, data: { ...session.data, address } });
  // Writes the order straight into the cache, as a saved address would. The rail's `session` prop
  // stays the old one, so the refusal has to go because of the cached order.
  const save = checkoutApi.util.upsertQueryData('getCheckoutSession', { sessionId: 's1' }, deliverTo('210 Pine'));
  await act(async () => void (await store.dispatch(save)));
  expect(screen.queryByText('ADDRESS_REQUIRED')).toBeNull();
});

test('whoever has left hears that their order was refused', async () => {
  const showError = jest.spyOn(toastPresenter, 'error').mockReturnValue('');
  const { wrapper, navigation } = await open(() => Promise.reject(refusal(409, 'SOLD_OUT')), costing(1, 0));
  render(<CheckoutFloatingRail session={costing(1, 0)} onSuccess={() => {}} />, { wrapper });
  const press = () => fireEvent.click(screen.getByRole('button', { name: 'Confirm' }));
  await act(async () => void press());
  expect(showError).not.toHaveBeenCalled();
  // The press starts the request and the screen loses focus before the answer is handled. That
  // works because focus is asked for when the refusal arrives, not at the press.
  await act(async () => {
    press();
    navigation.isFocused.mockReturnValue(false);
  });
  expect(showError).toHaveBeenCalledWith('Your order didn’t go through', 'SOLD_OUT');
});

/**
 * Carries an older order's id and a parameter of its own: closing must replace the first and keep
 * `tab`.
 */
const home = { name: 'HomeTabs', params: { sessionId: 'old', tab: 1 } };
const again = { name: 'FitnessClass' };

// An expired order prefers `sessionEndedRoute` and falls back to `closeRoute`. A paid one doesn't
// use `sessionEndedRoute`, hence no target, and without an order there is no id to pass on.
test.each([
  [
    'an expired order',
    { id: 's1', status: 'EXPIRED' },
    { closeRoute: home, sessionEndedRoute: again },
    { name: 'FitnessClass', params: { sessionId: 's1' } },
  ],
  [
    'an expired order without a place of its own',
    { id: 's1', status: 'EXPIRED' },
    { closeRoute: home },
    { name: 'HomeTabs', params: { sessionId: 's1', tab: 1 } },
  ],
  ['a paid order', { id: 's1', status: 'COMPLETED' }, { sessionEndedRoute: again }, undefined],
  ['an order that never came', undefined, { closeRoute: again }, { name: 'FitnessClass', params: {} }],
] as const)('closing %s', (_, session, params, target) => expect(closeTargetOf(session, params)).toEqual(target));

test('a status that this version does not know is neither a success nor a failure', () => {
  // Looks at the element's props without rendering it, so an empty object will do for the second
  // argument.
  expect(renderTerminalStatus('PAUSED', {} as never, () => {}).props).toMatchObject({ status: 'pending' });
});

test.each([true, false])(
  'a card can be added to the wallet of a member, not of a guest (guest: %s)',
  async (isGuest) => {
    const { store, wrapper } = await open(() => undefined);
    // The wallet is unauthenticated in both runs, so this flag alone decides whether the button is
    // there.
    store.dispatch(setCheckoutAuthContext({ isGuest }));
    render(
      <WalletProvider isAuthenticated={false}>
        <PaymentMethodSection type="PAYMENT_METHOD" config={{}} />
      </WalletProvider>,
      { wrapper },
    );
    expect(screen.queryAllByText('Add a payment method')).toHaveLength(isGuest ? 0 : 1);
  },
);

const methodConfig = { bondTo: { ...bondTo, paymentMethods: 'methods' } };
/**
 * The ids are the methods offered, in that order, and `method` is the selected one.
 * `payableWith(2, 'a', 'b', 'a')` is version 2, offers b and a, and has a selected.
 */
const payableWith = (version: number, method: string, ...ids: string[]): CheckoutSession => ({
  ...costing(version, 1000),
  uiComponents: [...costing(version, 1000).uiComponents, { type: 'PAYMENT_METHOD', config: methodConfig }],
  data: { method, methods: ids.map((id) => ({ id, type: 'CARD' })), totals: { totalCents: 1000 } } as never,
});

function PayableOrder() {
  // Takes the order from the provider, so that the rail and the section both follow the cache.
  const { session } = useOpenSession();
  return (
    <WalletProvider isAuthenticated={false}>
      <PaymentMethodSection type="PAYMENT_METHOD" config={methodConfig} />
      <CheckoutFloatingRail session={session} onSuccess={() => {}} />
    </WalletProvider>
  );
}

test('the card that the member adds for the order pays it', async () => {
  const { get, send, store, wrapper } = await open(() => payableWith(3, 'b', 'b', 'a'), payableWith(1, 'a', 'a'));
  render(<PayableOrder />, { wrapper });
  fireEvent.click(screen.getByText('Add a payment method'));
  // The next read offers 'b' as well, with 'a' still selected.
  get.mockResolvedValue({ data: payableWith(2, 'a', 'b', 'a') });
  // They may be back long before the card's issuer agrees.
  await act(async () => void store.dispatch(checkoutApi.util.invalidateTags(['Wallet'])));
  // Nobody pressed on 'b': pressing "Add a payment method" beforehand is what lets the new card be
  // selected when it turns up. Version 2 shows that the reloaded order was used.
  expect(send.mock.calls.map(([{ body }]) => body)).toEqual([{ version: 2, selectedPaymentMethodId: 'b' }]);
});

test('an order says before the press that the card that is to pay is frozen', async () => {
  // The order names the card '5' as text while the wallet has the number 5, so the two must be
  // matched across types.
  const { get, wrapper } = await open(() => undefined, payableWith(1, '5', '5'));
  const card = { id: 5, uuid: 'c5', brand: 'ZELK', cardNumberLastFour: '0005', issuer: 'cardless' };
  const answer = async ({ url }: FetcherRequest) => ({
    data: url.startsWith('/zelk-card/')
      ? { cardId: 'c5', accountId: 'a5', cardStatus: 'FROZEN' }
      : { creditCards: [card], bankAccounts: [], preFetchedCreditCards: [] },
  });
  // Replaced after `open`, because this answer knows cards and wallets but no order.
  get.mockImplementation(answer as never);
  render(
    <WalletProvider isAuthenticated>
      <PaymentMethodSection type="PAYMENT_METHOD" config={methodConfig} />
    </WalletProvider>,
    { wrapper },
  );
  await screen.findByRole('radio', { name: /Can’t pay while it’s frozen$/ });
});

test('a refusal of one card goes once another is chosen', async () => {
  const answer = ({ url }: FetcherRequest) =>
    url.endsWith('/confirmation') ? Promise.reject(refusal(402, 'DECLINED')) : payableWith(2, 'b', 'a', 'b');
  const { wrapper } = await open(answer, payableWith(1, 'a', 'a', 'b'));
  render(<PayableOrder />, { wrapper });
  await act(async () => void fireEvent.click(screen.getByRole('button', { name: 'Pay $10.00' })));
  expect(screen.getByText('DECLINED')).toBeTruthy();
  // The methods are offered as a, b, so the second radio is the card that wasn't declined.
  await act(async () => void fireEvent.click(screen.getAllByRole('radio')[1] as HTMLElement));
  expect(screen.queryByText('DECLINED')).toBeNull();
});

test('why Zelk Cash was refused is said no more once another card is chosen', async () => {
  const answer = ({ url }: FetcherRequest) =>
    url.endsWith('/payment-method') ? sessionWith(2, 'b') : Promise.reject(refusal(422, 'NOT_WITH_THIS_CARD'));
  const { wrapper } = await open(answer);
  // Two changes under one provider, each with an error of its own, as two sections of the same
  // order would have.
  const { result } = renderHook(() => ({ cash: useChange(''), card: useChange('') }), { wrapper });
  const preview = { config: {}, values: {} };
  await act(() =>
    result.current.cash.attempt(preview, (key) => patchCheckoutSessionZelkCash.initiate({ ...key, amountCents: 1500 })),
  );
  expect([result.current.cash.error, result.current.card.error]).toEqual(['NOT_WITH_THIS_CARD', undefined]);
  await act(() =>
    result.current.card.attempt(preview, (key) =>
      patchCheckoutSessionPaymentMethod.initiate({ ...key, selectedPaymentMethodId: 'b' }),
    ),
  );
  // The Zelk Cash change wasn't tried again: choosing another card is what made its refusal out of
  // date.
  expect(result.current.cash.error).toBeUndefined();
});

test('a card that comes while the order is being paid with another doesn’t take its place', async () => {
  // The confirmation is never answered, so the order is still being paid when the test ends.
  const { get, send, wrapper } = await open(() => new Promise(() => {}), payableWith(1, 'a', 'a'));
  render(<PayableOrder />, { wrapper });
  fireEvent.click(screen.getByText('Add a payment method'));
  get.mockResolvedValue({ data: payableWith(1, 'a', 'b', 'a') });
  await act(async () => void fireEvent.click(screen.getByRole('button', { name: 'Pay $10.00' })));
  // The one request is the confirmation. Selecting 'b' now would change the order under a payment
  // that was pressed for 'a'.
  expect(send.mock.calls.map(([{ url }]) => url)).toEqual(['/v1/checkout/sessions/s1/confirmation']);
});

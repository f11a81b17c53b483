/*
 * Follows a guest from looking up a check, through splitting it, to paying it and seeing the
 * receipt, with the ride home that may be paid along with it. Tests that need a store create a
 * real one over a fake fetcher, whose `get`, `post` and `put` play the service; a variable that
 * they read at call time lets the service change its mind halfway. Some tests call the hooks
 * directly, others press buttons on the rendered screen, and a few do both on one store. Amounts
 * on the buttons include the tip of 20% that is chosen beforehand: $30.00 reads as $36.00.
 */
import { leaveAndReturn, renderScreen } from '@app/navigation/test-support';
import { setAuthTokens } from '@core/features/auth/state';
import { type DiningCheck, type DiningCheckSummary, SplitType } from '@core/features/dining/types';
import {
  selectCheck,
  selectGuestCheckout,
  setGuestPaymentResponse,
  setGuestSplit,
} from '@core/features/restaurants/guest-checkout-state';
import { type CheckRide, readCheckRide, storeCheckRide } from '@core/features/rides/check-ride';
import { type AppStore, createAppStore } from '@core/features/store/create-store';
import { setStore } from '@core/features/store/current-store';
import { followDeviceSignals } from '@core/features/store/device-signals';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { HTTP_CONFIG } from '@core/services/config/network-config';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { navigationRef } from '@core/services/navigation/navigation-ref';
import { READING_MS } from '@core/services/submission/announcements';
import { hasOpenAttempts } from '@core/services/submission/open-attempts';
import { getPrompt } from '@core/services/submission/prompts';
import { useSubmission } from '@core/services/submission/use-submission';
import { DAY_MS } from '@core/services/time/durations';
import { showErrorBanner } from '@kit/toasts/banners';
import { showToast } from '@kit/toasts/show-toast';
import { zelkStorage } from '@platform/key-value/zelk-storage';
import { StackActions } from '@react-navigation/native';
import { act, fireEvent, render, renderHook, screen, waitFor } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { CardEntry } from './parts/CardEntry';
import { GuestCheck } from './parts/GuestCheck';
import { getGuestSplitType, PartChoice } from './parts/PartChoice';
import GuestCheckout from './screens/GuestCheckout';
import { useGuestCard } from './use-guest-card';
import { useLandingScreen } from './use-landing-screen';
import { type GuestPayment, useGuestPaymentOptions } from './use-pay-guest-check';

/**
 * Jest lifts `jest.mock` above the imports, and lets a factory use outer variables whose names
 * start with `mock`. This one is read when the hook is called, not when the factory runs, so it
 * has its value by then.
 */
const mockMoveOnTo = jest.fn();
jest.mock('@core/services/navigation/use-zelk-navigation', () => ({
  useRouteParams: () => ({ merchantId: 'lina', checkNumber: '1038' }),
  useZelkNavigation: () => ({
    navigation: { isFocused: () => true, getState: () => undefined },
    moveOnTo: mockMoveOnTo,
  }),
}));
jest.mock('@kit/toasts/banners');
jest.mock('@kit/toasts/show-toast');
/**
 * Plays the card form's submission. A test that reads a card sets the answer first: a status with
 * a response, a rejection, or a promise that stays open.
 */
const mockSubmit = jest.fn();
jest.mock('@app/shared/card-entry/use-vgs-collector', () => ({
  useVgsCollector: () => ({ collector: { submit: mockSubmit } }),
}));
// The fields count as valid from the start, so a test can press Pay without typing a card number,
// and the outcome depends on `mockSubmit` alone.
jest.mock('@app/shared/card-entry/use-vgs-field-validation', () => ({
  useVgsFieldValidation: () => ({ isValid: true, formState: {}, updateFieldState() {} }),
}));

// Renders the footer after the content, as plain siblings, so that queries find what a screen
// passes in either place.
jest.mock('@kit/screen/Page', () => ({
  Page: ({ children, footer }: Record<string, ReactNode>) => (
    <>
      {children}
      {footer}
    </>
  ),
}));
// Two plain texts tell which of the two ride parts is on the screen. The second carries the
// order's id, which shows that it was given the right order.
jest.mock('../dining-checkout/parts/RideHome', () => ({
  RideHome: () => <p>The form for a ride</p>,
  RideAfterMeal: ({ orderId }: { orderId: string }) => <p>{`The ride of ${orderId}`}</p>,
}));

// The tests share one check and one order, so a ride or an attempt that one of them left in
// storage could change what the next one sees.
beforeEach(() => zelkStorage.clearAll());

/**
 * The restaurant and number match the route parameters above. The total is in dollars here, while
 * the checks in the tests count in cents: 30 is the same amount as 3000 there.
 */
const summary = {
  id: 'check',
  orderId: 'order',
  merchantId: 'lina',
  merchantName: 'Osteria Lina',
  displayNumber: '1038',
  totalAmount: 30,
};

/**
 * Mounts the payment without its screen, so that a test can submit exact amounts. Given the store
 * of a rendered screen, it pays for that screen as well, which then shows the result.
 */
const openPayment = (store: AppStore) =>
  renderHook(() => useSubmission(useGuestPaymentOptions(summary as DiningCheckSummary)), {
    wrapper: ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>,
  });

test('a guest who has paid a part and comes back with Forward looks the check up and pays another', async () => {
  let routes = [{ key: 'guest', name: 'GuestCheckout' }];
  const listeners: (() => void)[] = [];
  // Replaces the open pages and tells the listeners, as the navigation would. The routes have to
  // change first, because a listener may ask for them at once.
  const show = (...open: typeof routes) => {
    routes = open;
    for (const listener of listeners) listener();
  };
  jest.spyOn(navigationRef, 'isReady').mockReturnValue(true);
  jest.spyOn(navigationRef, 'getRootState').mockImplementation(() => ({ routes }) as never);
  // Keeps listeners whatever event they ask for. Unsubscribing does nothing, so they hear of each
  // change until the test ends.
  jest.spyOn(navigationRef, 'addListener').mockImplementation((_, listener) => {
    listeners.push(listener as () => void);
    return () => {};
  });

  // The service's own record of what is left: each payment takes 1000 off, so it goes from 3000 to
  // 2000 and then 1000. `get` and `pay` read it anew at each call.
  let dueAmountCents = 3000;
  const get = async ({ url }: { url: string }) => {
    const checkAmounts = { subtotalAmountCents: 3000, requiredTotalAmountCents: 3000 };
    const check = { id: 'check', checkState: 'open', checkAmounts, taxAmountCents: 0, dueAmountCents };
    return { data: url === '/public/pos/checks' ? { checks: [summary] } : { check } };
  };
  const post = jest.fn(async () => {
    dueAmountCents -= 1000;
    return { data: { status: 'success', paidAmountCents: 1000, dueAmountCents } };
  });
  const store = createAppStore({ fetcher: { get, post }, handleError: () => {} } as unknown as ThunkExtra);
  // Both hooks run under one Provider, so the check that the landing page selects is the one that
  // the payment sees.
  const { result } = renderHook(
    () => ({
      landing: useLandingScreen(),
      payment: useSubmission(useGuestPaymentOptions(summary as DiningCheckSummary)),
    }),
    { wrapper: ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider> },
  );
  // Sends the amount due as it is at the press: 3000 the first time and 2000 the second.
  const pay = () =>
    act(() => result.current.payment.submit({ requiredAmountCents: 1000, dueAmountCents } as GuestPayment));

  expect(await pay()).toMatchObject({ kind: 'accepted' });
  // The page goes away and comes back with the same key, which is what Forward does. What was kept
  // for that key from the first payment mustn't stand in the way of another.
  const guest = routes;
  show();
  show(...guest);
  await act(() => result.current.landing.viewCheck());
  expect(await pay()).toMatchObject({ kind: 'accepted' });
  // Two accepted results alone could both come from the first payment. The count shows that the
  // second was really sent.
  expect(post).toHaveBeenCalledTimes(2);
});

test('a member whom a restaurant’s link leads to the check of their own visit pays it from their wallet', async () => {
  // The id of the check that belongs to the member's visit. Changing it later turns the same
  // number into somebody else's check.
  let visitedCheck = 'check';
  const get = async () => {
    const visit = { id: 'visit', merchantId: 'lina', orderId: 'order', status: 'ONGOING' };
    const checkAmounts = { subtotalAmountCents: 3000, requiredTotalAmountCents: 3000 };
    const check = { id: visitedCheck, checkState: 'open', checkAmounts, taxAmountCents: 0, dueAmountCents: 3000 };
    // One answer serves both questions, the checks with this number and the member's visits, so
    // `get` needn't look at the address.
    return { data: { checks: [summary], visits: [{ visit, checks: [check] }] } };
  };
  const store = createAppStore({ fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra);
  const { result } = renderHook(useLandingScreen, {
    wrapper: ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>,
  });
  // Returns what is selected for a guest's payment after the lookup. Undefined means that the
  // landing page led somewhere else instead.
  const select = async () => {
    await act(() => result.current.viewCheck());
    return selectGuestCheckout(store.getState()).selectedCheck?.id;
  };
  // Having tokens makes the guest a member, whose visits are then compared with the check that was
  // found.
  act(() => void store.dispatch(setAuthTokens({ idToken: 'i', accessToken: 'a' })));
  expect(await select()).toBeUndefined();
  expect(mockMoveOnTo).toHaveBeenCalledWith('DiningCheckoutStack', { visitId: 'visit' });
  // The visit has the same restaurant and order as before, but not the same check. That is enough
  // for the check to be paid as a guest's, so the check's id decides.
  visitedCheck = 'another of the table';
  expect(await select()).toBe('check');
});

test('a payment that ends after the guest has gone on to another check is told in passing', async () => {
  // A success without its record: what was sent says how much was paid.
  const post = async () => ({ data: {} });
  // `check` is declared further down. That works because `get` reads it when it is called, and
  // nothing calls it before then.
  const get = async () => ({ data: { check: { ...check, checkState: 'open', dueAmountCents: 3000 } } });
  const checkAmounts = { subtotalAmountCents: 3000, requiredTotalAmountCents: 3000 };
  const check = { id: 'check', checkAmounts, taxAmountCents: 0 };
  const store = createAppStore({ fetcher: { get, post }, handleError: () => {} } as unknown as ThunkExtra);
  store.dispatch(selectCheck(summary as DiningCheckSummary));
  const { result } = openPayment(store);
  const payment = { requiredAmountCents: 3000, electiveTipAmountCents: 0, dueAmountCents: 3000 } as GuestPayment;
  await act(async () => {
    // The payment isn't awaited yet, so the other check is selected while it is still on its way.
    // Awaiting it here would end it on the first check and test nothing.
    const paid = result.current.submit(payment);
    store.dispatch(selectCheck({ ...summary, id: 'other' } as DiningCheckSummary));
    expect(await paid).toMatchObject({ kind: 'accepted' });
  });
  // The response belongs to the first check. Kept in the state, it would show the second check as
  // paid, so the guest gets a toast instead.
  expect(selectGuestCheckout(store.getState()).paymentResponse).toBeUndefined();
  expect(showToast).toHaveBeenCalledWith({ title: 'You’ve paid $30.00 at Osteria Lina', type: 'positive' });
});

test('a payment that is found once the connection is back shows its receipt alone, and only once', async () => {
  // An error without a response: the request may or may not have reached the service. That is why
  // the result below is unknown and not a refusal.
  const offline = { isAxiosError: true, code: 'ERR_NETWORK' };
  let isOnline = true;
  const checkAmounts = { subtotalAmountCents: 3000, requiredTotalAmountCents: 3000 };
  const check = { id: 'check', checkState: 'open', checkAmounts, taxAmountCents: 0, dueAmountCents: 3000 };
  const get = async ({ url }: { url: string }) => {
    if (!isOnline) throw offline;
    return { data: url.includes('/payment/') ? { status: 'success', paidAmountCents: 3000 } : { check } };
  };
  const post = async () => {
    // The connection goes with the payment itself, so the look for its outcome right afterwards
    // fails as well. Were `get` still answering, the payment would be found at once and no prompt
    // would appear.
    isOnline = false;
    throw offline;
  };
  const store = createAppStore({ fetcher: { get, post }, handleError: () => {} } as unknown as ThunkExtra);
  store.dispatch(selectCheck(summary as DiningCheckSummary));
  const { result } = openPayment(store);
  const payment = { requiredAmountCents: 3000, electiveTipAmountCents: 0, dueAmountCents: 3000 } as GuestPayment;
  expect(await act(() => result.current.submit(payment))).toMatchObject({ kind: 'unknown' });
  expect(getPrompt()).toMatchObject({ kind: 'unknown' });
  isOnline = true;
  // The screen is rendered after the connection is back, and selecting the check again lets it
  // find the payment that was left open.
  const { unmount } = renderScreen(store, { GuestCheckout });
  act(() => void store.dispatch(selectCheck(summary as DiningCheckSummary)));
  await screen.findByText('You’re all set');
  // The receipt tells the outcome, so the prompt about the unknown payment has to be gone.
  // Otherwise the guest would hear of one payment twice.
  expect(getPrompt()).toBeUndefined();
  // Sets the clock ahead by the time that reading takes, so that leaving the page counts as having
  // seen the receipt. The inner `Date.now()` still gives the real time, because the spy has no
  // value of its own until the call is complete.
  jest.spyOn(Date, 'now').mockReturnValue(Date.now() + READING_MS);
  unmount();
  jest.mocked(Date.now).mockRestore();
  // With no attempt left open, a later visit has nothing to report again.
  expect(hasOpenAttempts()).toBe(false);
});

// The second row matters because a price of 0 is falsy: code that asks for the price to tell
// whether there is a ride would leave the complimentary one unpaid.
test.each([
  ['', 1240],
  ['complimentary ', 0],
])('a %sride that was paid with a part of the check isn’t added to the next one', async (_, priceCents) => {
  const rideDetails = { cost: { priceCents } };
  storeCheckRide('order', { bookingHandle: { bookingId: 'b' }, isPaid: false, rideDetails } as CheckRide);
  // The answer needn't name the ride.
  const post = async () => ({ data: { status: 'success', paidAmountCents: 1000 } });
  const checkAmounts = { subtotalAmountCents: 3000, requiredTotalAmountCents: 3000 };
  const check = { id: 'check', checkState: 'open', checkAmounts, taxAmountCents: 0, dueAmountCents: 3000 };
  const get = async () => ({ data: { check } });
  const store = createAppStore({ fetcher: { get, post }, handleError: () => {} } as unknown as ThunkExtra);
  const { result } = openPayment(store);
  // The same booking as the stored ride. As the answer says nothing about rides, what was sent is
  // the evidence that this one has been paid.
  const ride = { bookingId: 'b', priceCents };
  const part = { requiredAmountCents: 1000, electiveTipAmountCents: 0, dueAmountCents: 3000, ride } as GuestPayment;
  expect(await act(() => result.current.submit(part))).toMatchObject({ kind: 'accepted' });
  // The ride is marked although the check still has 2000 due. Left unpaid, its 1240 would be added
  // to the next part too.
  expect(readCheckRide('order')).toMatchObject({ isPaid: true, paidAtMs: expect.any(Number) });
});

test('a member who pays their check by its number isn’t refused for the ride that they have paid already', async () => {
  const rideDetails = { cost: { priceCents: 1240 } };
  // `isPaid` is what sets this ride apart from the one in the next test, which is still to be paid
  // and does go into the total.
  storeCheckRide('order', { bookingHandle: { bookingId: 'b' }, isPaid: true, rideDetails } as CheckRide);
  const response = { ok: true, json: async () => ({ cardToken: 'token', lastFour: '4242' }) };
  mockSubmit.mockResolvedValue({ status: 200, response });
  const checkAmounts = { subtotalAmountCents: 3000, requiredTotalAmountCents: 3000 };
  const check = { id: 'check', checkState: 'open', checkAmounts, taxAmountCents: 0, dueAmountCents: 3000, items: [] };
  // Null for the split means that the table hasn't split the check, so the whole amount is the
  // guest's.
  const get = async ({ url }: { url: string }) => ({ data: url.includes('split') ? null : { check } });
  const post = jest.fn(async (_: { body: GuestPayment }) => ({ data: { status: 'success' } }));
  const store = createAppStore({ fetcher: { get, post }, handleError: () => {} } as unknown as ThunkExtra);
  renderScreen(store, { GuestCheckout: <GuestCheck summary={summary as DiningCheckSummary} /> });
  // $30.00 and the tip of $6.00. With the ride's $12.40 it would read $48.40.
  fireEvent.click(await screen.findByText('Pay $36.00'));
  // Of the ride of another payment, the service says that it has changed.
  await waitFor(() => expect(post).toHaveBeenCalled());
  expect(post.mock.lastCall?.[0].body.ride).toBeUndefined();
});

test('a guest whose driver has canceled meanwhile is refused once, and then pays the check alone', async () => {
  const rideDetails = { cost: { priceCents: 1240 } };
  storeCheckRide('order', { bookingHandle: { bookingId: 'b' }, isPaid: false, rideDetails } as CheckRide);
  const response = { ok: true, json: async () => ({ cardToken: 'token', lastFour: '4242' }) };
  mockSubmit.mockResolvedValue({ status: 200, response });
  const checkAmounts = { subtotalAmountCents: 3000, requiredTotalAmountCents: 3000 };
  const check = { id: 'check', checkState: 'open', checkAmounts, taxAmountCents: 0, dueAmountCents: 3000, items: [] };
  // The state of the ride at the service. The booking stays booked and only points to the ride, so
  // a cancellation shows in the second lookup, by the ride's id.
  let status = 'scheduled';
  const get = async ({ url }: { url: string }) => {
    if (url.includes('/rides/')) return { data: { status } };
    if (url.includes('/bookings/')) return { data: { status: 'booked', rideId: 'r' } };
    return { data: url.includes('split') ? null : { check } };
  };
  // Refuses whatever is sent, as the service does when the ride in a payment is no longer what it
  // was.
  const post = () => Promise.reject({ isAxiosError: true, response: { status: 409, data: { code: 'RIDE_CHANGED' } } });
  const store = createAppStore({ fetcher: { get, post }, handleError: () => {} } as unknown as ThunkExtra);
  renderScreen(store, { GuestCheckout: <GuestCheck summary={summary as DiningCheckSummary} /> });
  const pay = await screen.findByText('Pay $48.40');
  // Changes after the button has its amount and before the press. The payment therefore still
  // carries the ride, and the guest sees $48.40 turn into $36.00: the $12.40 is gone, the check
  // and its tip remain.
  status = 'canceled';
  fireEvent.click(pay);
  await screen.findByText('Pay $36.00');
});

test('a guest hears whether the card or the connection was at fault, and pays with a card of any network', async () => {
  // One answer for each reading, in this order: details that can't be accepted, a service that is
  // down, and a card. `shift` takes them off one by one.
  const answers = [422, 503, 200].map((status) => ({
    status,
    response: { ok: status === 200, json: async () => ({ cardToken: 'token', lastFour: '4242' }) },
  }));
  mockSubmit.mockImplementation(async () => answers.shift());
  const { result } = renderHook(useGuestCard);
  // Turns a failure into the message that a guest would see. 'Offline?' is the fallback, so
  // getting it back means that the error had no message about the card, as with the 503.
  const read = () => act(() => result.current.readCard().catch((err: unknown) => getErrorMessage(err, 'Offline?')));
  expect(await read()).toBe('Please check your card details and try again.');
  expect(await read()).toBe('Offline?');
  // The answer has a token and the last four digits but doesn't name the card's network, and the
  // card is accepted all the same.
  expect(await read()).toMatchObject({ lastFour: '4242' });
  render(<CardEntry guestCard={result.current} isDisabled={false} onDrop={result.current.dropCard} />);
  fireEvent.click(screen.getByRole('button', { name: 'Change' }));
  // The fields for another card ask for nothing before the next press.
  expect(result.current).toMatchObject({ card: undefined, isChecked: false });
});

test('a guest who has gone on to another check hears that their card couldn’t be read, and the first isn’t paid', async () => {
  // Takes over the promise's `reject`, so the card stays in reading until the test lets it fail.
  let fail = (_: Error) => {};
  mockSubmit.mockReturnValue(new Promise((_, reject) => (fail = reject)));
  const checkAmounts = { subtotalAmountCents: 3000, requiredTotalAmountCents: 3000 };
  const check = { id: 'check', checkState: 'open', checkAmounts, taxAmountCents: 0, dueAmountCents: 3000, items: [] };
  const get = async ({ url }: { url: string }) => ({ data: url.includes('split') ? null : { check } });
  // There is no `post` here, so nothing could be paid even if the reading went through.
  const store = createAppStore({ fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra);
  store.dispatch(selectCheck(summary as DiningCheckSummary));
  renderScreen(store, { GuestCheckout: <GuestCheck summary={summary as DiningCheckSummary} /> });
  fireEvent.click(await screen.findByText('Pay $36.00'));
  await waitFor(() => expect(mockSubmit).toHaveBeenCalled());
  // The guest moves on while the card is being read. The form that would have shown the error is
  // then about another check, so the banner has to name the restaurant.
  act(() => void store.dispatch(selectCheck({ ...summary, id: 'other' } as DiningCheckSummary)));
  await act(async () => fail(new Error('Offline')));
  expect(showErrorBanner).toHaveBeenCalledWith(
    'Your check at Osteria Lina isn’t paid',
    expect.stringMatching(/couldn’t read your card/),
  );
});

test('a guest whose card gets no response can press again', async () => {
  jest.useFakeTimers();
  // A promise that never settles: without a time limit in the hook, the button would stay busy for
  // good.
  mockSubmit.mockReturnValue(new Promise(() => {}));
  const { result } = renderHook(useGuestCard);
  // The failure is caught right away, before the clock moves, so that the rejection doesn't count
  // as unhandled.
  const reading = result.current.readCard().catch(() => 'failed');
  await act(() => jest.advanceTimersByTimeAsync(HTTP_CONFIG.REQUEST_TIMEOUT));
  // A settled reading wins because it comes first in the list. One that is still open loses to the
  // plain string, so the test fails at once and doesn't hang.
  expect(await Promise.race([reading, 'still busy'])).toBe('failed');
  jest.useRealTimers();
});

test('a guest whose phone falls asleep while the card is read doesn’t pay hours later', async () => {
  jest.useFakeTimers();
  mockSubmit.mockImplementation(async () => {
    // Moves the clock by eight hours without running timers, as when a phone sleeps. A time limit
    // that relies on a timer alone wouldn't notice, so the hook has to refuse a good answer by
    // comparing times.
    jest.setSystemTime(Date.now() + DAY_MS / 3);
    return { status: 200, response: { ok: true, json: async () => ({ cardToken: 'token', lastFour: '4242' }) } };
  });
  const { result } = renderHook(useGuestCard);
  expect(await act(() => result.current.readCard().catch(() => 'failed'))).toBe('failed');
  jest.useRealTimers();
});

test('a guest who looks at their items and comes back sees the amount that they would pay', () => {
  // Choosing a part asks nothing of the service here, so the fetcher is empty.
  const store = createAppStore({ fetcher: {}, handleError: () => {} } as unknown as ThunkExtra);
  const check = { id: 'check', dueAmountCents: 6000, items: [] } as unknown as DiningCheck;
  render(
    <Provider store={store}>
      <PartChoice summary={summary as DiningCheckSummary} check={check} />
    </Provider>,
  );
  const choose = (part: string) => fireEvent.click(screen.getByText(part));
  choose('An amount');
  fireEvent.change(screen.getByRole('textbox'), { target: { value: '25' } });
  // Looking at the items takes the amount's field off the screen. On return, the field and the
  // state have to agree: '25' was typed, the field shows $25.00 and the state holds 2500 cents.
  choose('My items');
  choose('An amount');
  expect(screen.getByRole('textbox')).toHaveProperty('value', '$25.00');
  expect(selectGuestCheckout(store.getState()).paymentAmountCents).toBe(2500);
});

// Each row has the guest's choice, the table's split and what is paid. Choosing the remaining
// balance holds against the table's split. An amount or a share gives way to it, and no choice at
// all follows the table, or pays what remains when the table doesn't split either.
test.each([
  ['nothing yet', SplitType.NONE, SplitType.EVEN_SPLIT, SplitType.EVEN_SPLIT],
  ['nothing yet at a table that doesn’t split', SplitType.NONE, SplitType.NONE, SplitType.REMAINING_BALANCE],
  ['all of it', SplitType.REMAINING_BALANCE, SplitType.BY_ITEM, SplitType.REMAINING_BALANCE],
  ['an amount, which isn’t the whole check', SplitType.CUSTOM_AMOUNTS, SplitType.BY_ITEM, SplitType.BY_ITEM],
  ['a share, which isn’t either', SplitType.EVEN_SPLIT, SplitType.CUSTOM_AMOUNTS, SplitType.CUSTOM_AMOUNTS],
])('what is paid by a guest who chose %s', (_, chosen, table, paid) => {
  expect(getGuestSplitType(chosen, { splitType: table })).toBe(paid);
});

test('a guest who is about to pay the whole check hears first that the table has just split it', async () => {
  const checkAmounts = { subtotalAmountCents: 3000, requiredTotalAmountCents: 3000 };
  const check = { id: 'check', checkState: 'open', checkAmounts, taxAmountCents: 0, dueAmountCents: 3000 };
  // The table's split is there from the first read, but the payment below was made up without it,
  // as on a screen that was loaded a moment earlier.
  const split = { splitType: SplitType.EVEN_SPLIT, numberOfSharesRemaining: 3, splitPaymentsMade: [] };
  const get = async ({ url }: { url: string }) => ({ data: url.includes('split') ? split : { check } });
  const post = async () => ({ data: { status: 'success' } });
  const store = createAppStore({ fetcher: { get, post }, handleError: () => {} } as unknown as ThunkExtra);
  const { result } = openPayment(store);
  const whole = { intent: 'WHOLE_CHECK', requiredAmountCents: 3000, dueAmountCents: 3000 } as GuestPayment;
  // `post` would accept the payment, so being stopped shows that the split is read before anything
  // is sent.
  expect(await act(() => result.current.submit(whole))).toEqual({ kind: 'stopped' });
  // It may be what they want.
  store.dispatch(setGuestSplit({ splitType: SplitType.REMAINING_BALANCE }));
  // The same payment goes through now, because the guest's own choice of the whole amount holds
  // against the table's split.
  expect(await act(() => result.current.submit(whole))).toMatchObject({ kind: 'accepted' });
});

test('an even split that is answered late leaves the check alone that a guest has opened meanwhile', async () => {
  let answer = (_: object) => {};
  // Each call leaves its answer to the test, which can then select another check between the
  // request and the answer.
  const put = jest.fn(() => new Promise((resolve) => (answer = resolve)));
  const get = async () => ({ data: null });
  const store = createAppStore({ fetcher: { put, get }, handleError: () => {} } as unknown as ThunkExtra);
  setStore(store);
  const check = { id: 'check', dueAmountCents: 6000, items: [] } as unknown as DiningCheck;
  render(
    <Provider store={store}>
      <PartChoice summary={summary as DiningCheckSummary} check={check} />
    </Provider>,
  );
  // Splits the check in two and returns the split type that is selected once the answer has come.
  // With `next`, the guest opens that check while the request is on its way.
  const split = async (next?: DiningCheckSummary) => {
    act(() => void store.dispatch(selectCheck(summary as DiningCheckSummary)));
    fireEvent.click(screen.getByText('Split by person'));
    fireEvent.click(screen.getByText('Split 2 ways'));
    await waitFor(() => expect(put).toHaveBeenCalled());
    // Forgets the call but keeps the implementation. Otherwise the wait in the second round would
    // be over at once, thanks to the first round's call.
    put.mockClear();
    if (next) act(() => void store.dispatch(selectCheck(next)));
    await act(async () => answer({ data: null }));
    // The choice is back on the screen when the answer has been dealt with, which the next round
    // needs for its first click.
    await screen.findByText('Split by person');
    return selectGuestCheckout(store.getState()).splitType;
  };
  expect(await split()).toBe(SplitType.EVEN_SPLIT);
  // A newly selected check has no split. Were the late answer written to whatever check is
  // selected, this would read as an even split.
  expect(await split({ ...summary, id: 'another' } as DiningCheckSummary)).toBe(SplitType.NONE);
});

test('a check without anything on it asks a guest for no share, tip or card', async () => {
  const checkAmounts = { subtotalAmountCents: 0, requiredTotalAmountCents: 0 };
  const check = { id: 'check', checkState: 'open', checkAmounts, taxAmountCents: 0, dueAmountCents: 0 };
  const get = async ({ url }: { url: string }) => ({ data: url.includes('split') ? null : { check } });
  const store = createAppStore({ fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra);
  renderScreen(store, { GuestCheckout: <GuestCheck summary={summary as DiningCheckSummary} /> });
  // Waits for the loaded check first. While it loads, the texts below would be missing for the
  // wrong reason.
  await screen.findByText('There’s nothing to pay right now');
  expect(screen.queryByText(/Your share|tip|card number/i)).toBeNull();
});

test('a guest who comes back to the app sees what was ordered meanwhile', async () => {
  let dueAmountCents = 3000;
  const get = async ({ url }: { url: string }) => {
    const checkAmounts = { subtotalAmountCents: dueAmountCents, requiredTotalAmountCents: dueAmountCents };
    const check = { id: 'check', checkState: 'open', checkAmounts, taxAmountCents: 0, dueAmountCents, items: [] };
    return { data: url.includes('split') ? null : { check } };
  };
  const store = createAppStore({ fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra);
  // Connects the store to the device's signals, so that coming back to the app leads to a new read
  // of the check.
  followDeviceSignals(store);
  renderScreen(store, { GuestCheckout: <GuestCheck summary={summary as DiningCheckSummary} /> });
  await screen.findByText('Pay $36.00');
  await leaveAndReturn(() => {
    dueAmountCents = 4000;
  });
  // $40.00 and 20% of it, $8.00: the tip follows the new amount as well.
  await screen.findByText('Pay $48.00');
});

test('a guest keeps their tip when the split that they have just changed can’t be read at first', async () => {
  const checkAmounts = { subtotalAmountCents: 3000, requiredTotalAmountCents: 3000 };
  const check = { id: 'check', checkState: 'open', checkAmounts, taxAmountCents: 0, dueAmountCents: 3000, items: [] };
  let split: object | null = null;
  let isDown = false;
  const get = async ({ url }: { url: string }) => {
    if (!url.includes('split')) return { data: { check } };
    if (isDown) throw new Error('Down');
    return { data: split };
  };
  // The change is saved, and the reads of the split fail from then on. The check itself can still
  // be read, so it is the split alone that brings up the error.
  const put = async () => {
    split = { splitType: SplitType.EVEN_SPLIT, numberOfSharesRemaining: 2, splitPaymentsMade: [] };
    isDown = true;
    return {};
  };
  const store = createAppStore({ fetcher: { get, put }, handleError: () => {} } as unknown as ThunkExtra);
  renderScreen(store, { GuestCheckout: <GuestCheck summary={summary as DiningCheckSummary} /> });
  // Chosen before the split and different from the 20% set beforehand, so a lost tip would show in
  // the final amount.
  fireEvent.click(await screen.findByLabelText('22% tip'));
  fireEvent.click(screen.getByText('Split by person'));
  fireEvent.click(screen.getByText('Split 2 ways'));
  await screen.findByText('We couldn’t load your check');
  isDown = false;
  fireEvent.click(screen.getByText('Try again'));
  // Half of $30.00 is $15.00, and 22% of that is $3.30. Had the error reset the tip to 20%, the
  // button would say $18.00.
  await screen.findByText('Pay $18.30');
});

test('a guest who has paid their share is asked for no other one, and for no ride that would wait for it', async () => {
  const checkAmounts = { subtotalAmountCents: 3000, requiredTotalAmountCents: 3000 };
  const check = { id: 'check', checkState: 'open', checkAmounts, taxAmountCents: 0, dueAmountCents: 2000, items: [] };
  // One of three shares is paid, so the $20.00 due is for two more. The next share is $10.00, or
  // $12.00 with the tip.
  const split = { splitType: SplitType.EVEN_SPLIT, numberOfSharesRemaining: 2, splitPaymentsMade: [{ shares: 1 }] };
  const get = async ({ url }: { url: string }) => ({ data: url.includes('split') ? split : { check } });
  const post = async () => ({ data: { status: 'success', paidAmountCents: 1000 } });
  const store = createAppStore({ fetcher: { get, post }, handleError: () => {} } as unknown as ThunkExtra);
  renderScreen(store, { GuestCheckout: <GuestCheck summary={summary as DiningCheckSummary} /> });
  await screen.findByText('Pay $12.00');
  screen.getByText('The form for a ride');

  // Pays through the same store but not through the screen's own button, which needs no card and
  // leaves the screen to react to the state alone.
  const { result } = openPayment(store);
  const share = { requiredAmountCents: 1000, electiveTipAmountCents: 0, dueAmountCents: 2000 } as GuestPayment;
  await act(() => result.current.submit(share));
  await screen.findByText('Pay another share');
  screen.getByText('The ride of order');
  expect(screen.queryByText('The form for a ride')).toBeNull();

  const rideDetails = { cost: { priceCents: 1240 } };
  // A ride that isn't paid yet brings the payment back without a press: $10.00, the tip of $2.00
  // and the ride's $12.40.
  act(() => storeCheckRide('order', { bookingHandle: { bookingId: 'b' }, isPaid: false, rideDetails } as CheckRide));
  await screen.findByText('Pay $24.40');
  // Storing nothing for the order removes the ride, and with it the reason to pay again, so the
  // screen offers another share as before.
  act(() => storeCheckRide('order'));
  fireEvent.click(await screen.findByText('Pay another share'));
  await screen.findByText('Pay $12.00');
  // Even when the guest goes on to pay another share, the form for a ride stays away.
  screen.getByText('The ride of order');
  expect(screen.queryByText('The form for a ride')).toBeNull();
});

test('a guest who comes back for another share isn’t shown the check as it was before theirs', async () => {
  let dueAmountCents = 3000;
  const get = async ({ url }: { url: string }) => {
    const checkAmounts = { subtotalAmountCents: 3000, requiredTotalAmountCents: 3000 };
    const check = { id: 'check', checkState: 'open', checkAmounts, taxAmountCents: 0, dueAmountCents };
    return { data: url.includes('split') ? null : { check } };
  };
  const post = async () => {
    dueAmountCents = 2000;
    return { data: { status: 'success', paidAmountCents: 1000, dueAmountCents } };
  };
  const store = createAppStore({ fetcher: { get, post }, handleError: () => {} } as unknown as ThunkExtra);
  const open = () => renderScreen(store, { GuestCheckout: <GuestCheck summary={summary as DiningCheckSummary} /> });
  const { unmount } = open();
  await screen.findByText('Pay $36.00');
  // The store outlives the screen and may still hold the check with $30.00 due when the payment is
  // made.
  unmount();
  const { result } = openPayment(store);
  await act(() => result.current.submit({ requiredAmountCents: 1000, dueAmountCents } as GuestPayment));

  open();
  // Nothing is awaited after opening, so this looks at the very first render, before a new answer
  // can arrive. An old check shown there would offer a share based on the amount before the
  // payment.
  expect(screen.queryByText('Pay another share')).toBeNull();
  await screen.findByText('Already paid');
});

test('a guest whose check a friend has paid sees what became of the ride that they had added to it', async () => {
  const checkAmounts = { subtotalAmountCents: 3000, requiredTotalAmountCents: 3000 };
  // Completed with nothing due, although this store has made no payment of its own: the screen has
  // to learn from the check that it was paid.
  const check = { id: 'check', checkState: 'completed', checkAmounts, taxAmountCents: 0, dueAmountCents: 0 };
  const get = async ({ url }: { url: string }) => ({ data: url.includes('split') ? null : { check } });
  const store = createAppStore({ fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra);
  renderScreen(store, { GuestCheckout: <GuestCheck summary={summary as DiningCheckSummary} /> });
  await screen.findByText('Your bill has already been paid.');
  screen.getByText('The ride of order');
});

test('a restaurant’s link over the receipt of another check leads to a new one, and Back to the receipt', async () => {
  // Gives `navigationRef` its real methods back in place of the first test's spies, because this
  // test moves between real pages.
  jest.restoreAllMocks();
  const get = async () => ({ data: { checks: [] } });
  const store = createAppStore({ fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra);
  renderScreen(store, { GuestCheckout, DiningRide: null });
  await act(async () => void store.dispatch(selectCheck(summary as DiningCheckSummary)));
  // The answer may come while the guest looks at something else.
  await act(async () => navigationRef.dispatch(StackActions.push('DiningRide')));
  // The response arrives while another page lies on top. The page of the check has to keep it and
  // show its receipt on return.
  act(() => void store.dispatch(setGuestPaymentResponse({ dueAmountCents: 0 } as never)));
  await act(async () => navigationRef.dispatch(StackActions.pop()));
  // Counts receipts over all pages that are rendered, including those under the top one. Two would
  // mean that the new page shows the old receipt too.
  const receipts = () => screen.queryAllByText(/^The check is paid/).length;
  expect(receipts()).toBe(1);
  await act(async () => navigationRef.dispatch(StackActions.push('GuestCheckout')));
  // The first page keeps its receipt underneath, while the new one starts without a check.
  expect([receipts(), selectGuestCheckout(store.getState()).selectedCheck]).toEqual([1, undefined]);
  await act(async () => navigationRef.dispatch(StackActions.pop()));
  // Going back selects the first check again. Without that, the receipt would be on the screen
  // while the state spoke of no check.
  expect([receipts(), selectGuestCheckout(store.getState()).selectedCheck]).toEqual([1, summary]);
});

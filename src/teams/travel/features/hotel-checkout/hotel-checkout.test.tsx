import { renderScreen } from '@app/navigation/test-support';
import { sessionManager } from '@app/teams/platform/features/session/session-manager';
import { setAuthTokens } from '@core/features/auth/state';
import { createAppStore } from '@core/features/store/create-store';
import { saveFormDraft } from '@core/features/store/form-drafts';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { WalletProvider } from '@core/features/wallet/WalletProvider';
import { navigationRef } from '@core/services/navigation/navigation-ref';
import { closeAttempts } from '@core/services/submission/open-attempts';
import { IDEMPOTENCY_KEY, noteSent } from '@core/services/submission/sent-requests';
import type { ApiRequestArgs } from '@core/services-query/types';
import { presentedToasts } from '@kit/toasts/presenter';
import { fingerprintKit } from '@platform/fingerprint';
import { StackActions } from '@react-navigation/native';
import { act, fireEvent, renderHook, screen, waitFor } from '@testing-library/react';
import { RateSource } from '@travel/hotels/enums';
import type { HotelRate } from '@travel/hotels/types';
import { tripsApi, useGetTripsQuery } from '@travel/trips/requests';
import { Provider } from 'react-redux';
import { describeUpgradeChange, getPaymentSplit, getPolicyText, getPriceLines, getStayPrice } from './rules';
import HotelCheckoutScreen from './screens/HotelCheckoutScreen';
import HotelGuestFormScreen from './screens/HotelGuestFormScreen';
import { guestEntered, selectGuests } from './state';
import { type StayContent, useBookStay } from './use-book-stay';
import { type GuestsOf, getStayId, useGuests } from './use-guests';
import { useProgressiveAuthRetry } from './use-progressive-auth-retry';

afterEach(() => closeAttempts('hotel-booking'));

const rate = (total: number, paymentType: HotelRate['paymentType'] = 'PAY_NOW'): HotelRate => ({
  id: 'r',
  paymentType,
  priceDetails: { usdAmounts: { total } },
});

/** Without what only fills lines of the review. */
const quote = {
  quoteId: 'new',
  hotel: { id: 'h', name: 'Lumen' },
  stay: { checkInDate: '2031-05-01', checkOutDate: '2031-05-03', numRooms: 1, numGuestAdults: 2 },
  rate: rate(300),
};
const reviewed = { order: {}, rate: { rateId: 'r' }, price: 300, refund: 0, policyText: getPolicyText(rate(300)) };

test.each([
  ['a new stay', { rate: rate(300) }, [300, 0]],
  ['a dearer one in place of another', { rate: rate(300), alreadyPaidUsd: 180.1 }, [119.9, 0]],
  [
    'a cheaper one in place of another',
    { rate: rate(300), alreadyPaidUsd: 450, refund: { totalRefundAmountUsd: 150 } },
    [0, 150],
  ],
  ['one that the property charges', { rate: rate(300, 'GUARANTEE') }, [0, 0]],
  [
    'one that the property charges in place of a paid one',
    { rate: rate(300, 'DEPOSIT'), alreadyPaidUsd: 200, refund: { totalRefundAmountUsd: 200 } },
    [0, 200],
  ],
])('%s costs or returns its difference', (_name, quote, expected) => {
  const { payable, refund } = getStayPrice(quote);
  expect([payable, refund]).toEqual(expected);
});

test.each([
  ['the booked stay was changed elsewhere, since another amount would be due', { alreadyPaid: 500 }, 'stopped'],
  ['less would come back', { refund: 150 }, 'stopped'],
  ['the new stay can’t be canceled as the member read', { policyText: 'Fully refundable' }, 'stopped'],
  ['there is no device fingerprint', {}, 'refused'],
])('a change is held back if %s', async (_, read, kind) => {
  jest.spyOn(fingerprintKit, 'makeFingerprint').mockRejectedValue(new Error('No fingerprint'));
  const sent: string[] = [];
  const post = async ({ url }: { url: string }) => {
    sent.push(url);
    return { data: { ...quote, alreadyPaidUsd: 400, refund: { totalRefundAmountUsd: 100 } } };
  };
  const store = createAppStore({ fetcher: { post }, handleError: () => {} } as unknown as ThunkExtra);
  store.dispatch(setAuthTokens({ idToken: 'id', accessToken: 'access' }));
  const payment = { onRateGone: () => {}, recheckPayment: async () => undefined, onSend: () => {} };
  const { result } = renderHook(() => useBookStay(payment), {
    wrapper: ({ children }) => <Provider store={store}>{children}</Provider>,
  });
  const content = { ...reviewed, alreadyPaid: 400, refund: 100, ...read } as StayContent;
  await act(async () => expect(await result.current.submit(content)).toMatchObject({ kind }));
  expect(sent).toEqual(['/travel/hotels/quotes']);
});

test('a stay is booked by the quote of the check at the press, also when it is sent again', async () => {
  jest.spyOn(fingerprintKit, 'makeFingerprint').mockResolvedValue('device');
  let quotes = 0;
  const booked: unknown[] = [];
  const post = async ({ url, body, extraHeaders }: ApiRequestArgs) => {
    if (url === '/travel/hotels/quotes') return { data: { ...quote, quoteId: `quote ${++quotes}` } };
    noteSent(extraHeaders?.[IDEMPOTENCY_KEY]);
    booked.push((body as { quoteId: string }).quoteId);
    throw new Error('No connection');
  };
  const get = async () => {
    throw new Error('No connection');
  };
  const store = createAppStore({ fetcher: { post, get }, handleError: () => {} } as unknown as ThunkExtra);
  store.dispatch(setAuthTokens({ idToken: 'id', accessToken: 'access' }));
  const payment = { onRateGone: () => {}, recheckPayment: async () => undefined, onSend: () => {} };
  const { result } = renderHook(() => useBookStay(payment), {
    wrapper: ({ children }) => <Provider store={store}>{children}</Provider>,
  });
  const content = reviewed as StayContent;
  await act(async () => void (await result.current.submit(content)));
  await act(async () => void (await result.current.submit(content)));
  expect(quotes).toBeGreaterThan(1);
  expect(new Set(booked)).toEqual(new Set(['quote 1']));
});

test('a stay paid through the card vault is looked up when the response lacks what the receipt shows', async () => {
  const session = { accessToken: 'access', success: true } as never;
  jest.spyOn(sessionManager, 'getValidAccessToken').mockResolvedValue(session);
  jest.spyOn(fingerprintKit, 'makeFingerprint').mockResolvedValue('device');
  const stay = { quoteId: 'new', status: 'CONFIRMED', hotelName: 'Lumen', checkInDate: '2031-05-01' };
  const booked = { ...stay, checkOutDate: '2031-05-03' };
  const fetcher = {
    post: async () => ({ data: { ...quote, alreadyPaidUsd: 0 } }),
    get: async () => ({ data: [booked] }),
  };
  const response = { json: async () => ({ quoteId: 'new', status: 'CONFIRMED' }) };
  const collector = { setCustomHeaders: () => {}, submit: async () => ({ status: 200, response }) } as never;
  const store = createAppStore({ fetcher, handleError: () => {} } as unknown as ThunkExtra);
  const payment = { collector, onRateGone: () => {}, recheckPayment: async () => undefined, onSend: () => {} };
  const { result } = renderHook(() => useBookStay(payment), {
    wrapper: ({ children }) => <Provider store={store}>{children}</Provider>,
  });
  const content = { ...reviewed, order: { cvc: '{{cvv}}' }, alreadyPaid: 0 } as StayContent;
  await act(async () =>
    expect(await result.current.submit(content)).toMatchObject({ kind: 'accepted', answer: booked }),
  );
});

test('a guest who was typed for one hotel is nobody’s guest elsewhere, nor in a stay that is being changed', () => {
  const store = createAppStore({ handleError: () => {} } as unknown as ThunkExtra);
  const friend = { firstName: 'Noor', lastName: 'Haddad' };
  store.dispatch(guestEntered({ stayId: getStayId({ hotelId: 'lumen' }), index: 0, guest: friend }));
  const guestsAt = (stay: GuestsOf) => selectGuests(store.getState(), getStayId(stay));
  expect(guestsAt({ hotelId: 'lumen' })).toEqual({ 0: friend });
  expect(guestsAt({ hotelId: 'harbor' })).toEqual({});
  expect(guestsAt({ hotelId: 'lumen', oldQuoteId: 'booked' })).toEqual({});
  // A link can lead to another hotel while this one is being booked.
  store.dispatch(
    guestEntered({ stayId: getStayId({ hotelId: 'harbor' }), index: 0, guest: { ...friend, firstName: 'Sam' } }),
  );
  expect(guestsAt({ hotelId: 'lumen' })).toEqual({ 0: friend });
});

test('whoever comes back to the checkout of a rate that has expired is led to the hotel’s other rooms', async () => {
  const expired = { ...quote, rate: { ...quote.rate, expiresAt: '2020-01-01T00:00:00Z' } };
  const post = async () => ({ data: expired });
  const get = async () => ({ data: {} });
  const store = createAppStore({ fetcher: { get, post }, handleError: () => {} } as unknown as ThunkExtra);
  store.dispatch(setAuthTokens({ idToken: 'id', accessToken: 'access' }));
  const params = { rateId: 'r', originalRate: quote.rate };
  renderScreen(store, { HotelCheckoutScreen }, { params, wrapper: WalletProvider });
  await screen.findByRole('button', { name: 'Choose another room' });
  expect(screen.queryByRole('button', { name: 'Add the main guest' })).toBeNull();
});

test('a room upgrade whose price can’t be read isn’t booked unseen', async () => {
  const session = { accessToken: 'access', success: true } as never;
  jest.spyOn(sessionManager, 'getValidAccessToken').mockResolvedValue(session);
  jest.spyOn(fingerprintKit, 'makeFingerprint').mockResolvedValue('device');
  const curated = { ...quote, rate: { ...rate(0), source: RateSource.VIRTUOSO } };
  const orders: object[] = [];
  const post = async ({ url, body }: ApiRequestArgs) => {
    if (url === '/travel/hotels/quotes') return { data: curated };
    orders.push(body as object);
    throw new Error('No connection');
  };
  const get = async ({ url }: ApiRequestArgs) => {
    if (url === '/travel/hotels/dovrena-upgrade') throw new Error('No connection');
    return { data: {} };
  };
  const store = createAppStore({ fetcher: { get, post }, handleError: () => {} } as unknown as ThunkExtra);
  store.dispatch(setAuthTokens({ idToken: 'id', accessToken: 'access' }));
  const guest = { firstName: 'Noor', lastName: 'Haddad', email: 'noor@example.com', phoneNumber: '+14155552671' };
  store.dispatch(guestEntered({ stayId: getStayId({ hotelId: 'h' }), index: 0, guest }));
  store.dispatch(saveFormDraft({ formKey: 'HOTEL:upgrade:h', values: { choice: true, chosenAt: Date.now() } }));
  const params = { rateId: 'r', originalRate: curated.rate };
  renderScreen(store, { HotelCheckoutScreen }, { params, wrapper: WalletProvider });
  await screen.findByText(/We couldn’t load your room upgrade/);
  fireEvent.click(await screen.findByRole('button', { name: /^Book for/ }));
  await waitFor(() => expect(orders).toHaveLength(1));
  expect(orders[0]).not.toHaveProperty('hasRoomUpgrade');
});

test('a room upgrade leaves less Zelk Cash for the stay: together, the two took more than there is', async () => {
  const curated = { ...quote, rate: { ...rate(80), source: RateSource.VIRTUOSO } };
  const cash = { type: 'ZELK_CASH', typeId: '', amount: 100, totalBalance: 120 };
  const offer = { isEligible: true, costInZelkCash: 50, currentZelkCash: 120 };
  const get = async ({ url }: ApiRequestArgs) => ({ data: url.endsWith('-upgrade') ? offer : { credits: [cash] } });
  const fetcher = { get, post: async () => ({ data: curated }) };
  const store = createAppStore({ fetcher, handleError: () => {} } as unknown as ThunkExtra);
  store.dispatch(setAuthTokens({ idToken: 'id', accessToken: 'access' }));
  const guest = { firstName: 'Noor', lastName: 'Haddad', email: 'noor@example.com', phoneNumber: '+14155552671' };
  store.dispatch(guestEntered({ stayId: getStayId({ hotelId: 'h' }), index: 0, guest }));
  store.dispatch(saveFormDraft({ formKey: 'HOTEL:upgrade:h', values: { choice: true, chosenAt: Date.now() } }));
  const params = { rateId: 'r', originalRate: curated.rate };
  renderScreen(store, { HotelCheckoutScreen }, { params, wrapper: WalletProvider });
  await screen.findByRole('button', { name: 'Book for $80.00' });
  fireEvent.click(await screen.findByRole('switch', { name: /Zelk Cash/ }));
  await screen.findByRole('button', { name: 'Book for $10.00' });
});

test('the Zelk Cash that a member chose for one hotel also pays at the one that they take in its place', async () => {
  const hotel = { ...quote.hotel };
  const cash = { type: 'ZELK_CASH', typeId: '', amount: 100, totalBalance: 100 };
  const fetcher = {
    get: async () => ({ data: { credits: [cash] } }),
    post: async () => ({ data: { ...quote, hotel } }),
  };
  const store = createAppStore({ fetcher, handleError: () => {} } as unknown as ThunkExtra);
  store.dispatch(setAuthTokens({ idToken: 'id', accessToken: 'access' }));
  const guest = { firstName: 'Noor', lastName: 'Haddad', email: 'noor@example.com', phoneNumber: '+14155552671' };
  const open = (hotelId: string) => {
    hotel.id = hotelId;
    store.dispatch(guestEntered({ stayId: getStayId({ hotelId }), index: 0, guest }));
    const params = { rateId: hotelId, originalRate: quote.rate };
    return renderScreen(store, { HotelCheckoutScreen }, { params, wrapper: WalletProvider });
  };
  const { unmount } = open('lumen');
  fireEvent.click(await screen.findByRole('switch', { name: /Zelk Cash/ }));
  await screen.findByRole('button', { name: 'Book for $200.00' });
  unmount();
  open('harbor');
  await screen.findByRole('button', { name: 'Book for $200.00' });
});

test('a change that costs nothing can be confirmed while the credits that were chosen for a dearer room can’t be read', async () => {
  const cash = { type: 'ZELK_CASH', typeId: '', amount: 100, totalBalance: 100 };
  const change = { ...quote, alreadyPaidUsd: 0 };
  let readCredits = async (): Promise<object> => ({ data: { credits: [cash] } });
  const get = async ({ url }: ApiRequestArgs) => (url === '/travel/credits' ? readCredits() : { data: {} });
  const fetcher = { get, post: async () => ({ data: change }) };
  const store = createAppStore({ fetcher, handleError: () => {} } as unknown as ThunkExtra);
  store.dispatch(setAuthTokens({ idToken: 'id', accessToken: 'access' }));
  const guest = { firstName: 'Noor', lastName: 'Haddad', email: 'noor@example.com', phoneNumber: '+14155552671' };
  store.dispatch(guestEntered({ stayId: getStayId({ hotelId: 'h', oldQuoteId: 'old' }), index: 0, guest }));
  const open = (rateId: string) => {
    const params = { rateId, oldQuoteId: 'old', originalRate: change.rate };
    return renderScreen(store, { HotelCheckoutScreen }, { params, wrapper: WalletProvider });
  };
  const { unmount } = open('suite');
  fireEvent.click(await screen.findByRole('switch', { name: /Zelk Cash/ }));
  await screen.findByRole('button', { name: 'Change for $200.00' });
  unmount();
  Object.assign(change, { quoteId: 'cheaper', alreadyPaidUsd: 300 });
  readCredits = async () => {
    await new Promise((resolve) => setTimeout(resolve, 100));
    throw new Error('offline');
  };
  open('single');
  await screen.findByRole('button', { name: 'Confirm change', busy: true });
  const confirm = await screen.findByRole('button', { name: 'Confirm change', busy: false });
  expect(confirm.getAttribute('aria-disabled')).not.toBe('true');
});

const Trip = () => `Trip with ${useGetTripsQuery().data?.trips[0]?.hotelBookings?.[0]?.checkInDate}`;

test.each([
  ['CONFIRMED', 'Your stay has been changed.'],
  ['PENDING', 'We’re waiting for the hotel to confirm your change.'],
])('a changed stay that is %s leads back to its trip once that lists the new one', async (status, notice) => {
  jest.spyOn(fingerprintKit, 'makeFingerprint').mockResolvedValue('device');
  const change = { ...quote, rate: rate(0), alreadyPaidUsd: 0 };
  const stayOn = (checkInDate: string) => ({ ...quote.stay, quoteId: checkInDate, hotelName: 'Lumen', checkInDate });
  const days = { departureDate: '2031-05-01', returnDate: '2031-05-03' };
  let booked = stayOn('2031-05-01');
  const post = async ({ url }: ApiRequestArgs) => {
    if (url === '/travel/hotels/quotes') return { data: change };
    booked = stayOn('2031-05-02');
    return { data: { ...booked, status, tripId: 'trip' } };
  };
  const get = async ({ url }: ApiRequestArgs) => {
    if (url !== '/travel/trips') return { data: {} };
    await new Promise((resolve) => setTimeout(resolve, 200));
    return { data: { trips: [{ id: 'trip', ...days, hotelBookings: [booked] }] } };
  };
  const store = createAppStore({ fetcher: { get, post }, handleError: () => {} } as unknown as ThunkExtra);
  store.dispatch(setAuthTokens({ idToken: 'id', accessToken: 'access' }));
  const guest = { firstName: 'Noor', lastName: 'Haddad', email: 'noor@example.com', phoneNumber: '+14155552671' };
  store.dispatch(guestEntered({ stayId: getStayId({ hotelId: 'h', oldQuoteId: 'old' }), index: 0, guest }));
  // The Travel tab holds them.
  await store.dispatch(tripsApi.endpoints.getTrips.initiate());
  const screens = { HotelCheckout: HotelCheckoutScreen, HomeTabs: null, Trip };
  const params = { rateId: 'r', oldQuoteId: 'old', originalRate: change.rate };
  const routes = [{ name: 'HomeTabs' }, { name: 'HotelCheckout', params }];
  renderScreen(store, screens, { routes, wrapper: WalletProvider });
  fireEvent.click(await screen.findByRole('button', { name: 'Confirm change', busy: false }));
  const trip = await screen.findByText(/^Trip with/, {}, { timeout: 10_000 });
  expect(trip.textContent).toBe('Trip with 2031-05-02');
  expect(presentedToasts().at(-1)?.text).toBe(notice);
});

test('a stay whose answer was lost leads to its receipt once it is found, not back to the filled form', async () => {
  jest.spyOn(fingerprintKit, 'makeFingerprint').mockResolvedValue('device');
  const free = { ...quote, rate: rate(0) };
  const booked = { quoteId: 'new', status: 'CONFIRMED', hotelName: 'Lumen', ...quote.stay };
  let isFound = false;
  const post = async ({ url, extraHeaders }: ApiRequestArgs) => {
    if (url === '/travel/hotels/quotes') return { data: free };
    noteSent(extraHeaders?.[IDEMPOTENCY_KEY]);
    throw new Error('No connection');
  };
  const get = async ({ url }: ApiRequestArgs) => {
    if (url !== '/travel/hotels/bookings') return { data: {} };
    return { data: isFound ? [booked] : [] };
  };
  const store = createAppStore({ fetcher: { get, post }, handleError: () => {} } as unknown as ThunkExtra);
  store.dispatch(setAuthTokens({ idToken: 'id', accessToken: 'access' }));
  const guest = { firstName: 'Noor', lastName: 'Haddad', email: 'noor@example.com', phoneNumber: '+14155552671' };
  store.dispatch(guestEntered({ stayId: getStayId({ hotelId: 'h' }), index: 0, guest }));
  const screens = { HotelCheckout: HotelCheckoutScreen, HomeTabs: null, HotelConfirmation: 'The receipt' };
  renderScreen(store, screens, { params: { rateId: 'r', originalRate: free.rate }, wrapper: WalletProvider });
  fireEvent.click(await screen.findByRole('button', { name: /^Book for/ }));
  await screen.findByText('Your booking may still be going through', {}, { timeout: 10_000 });
  isFound = true;
  await screen.findByText('The receipt', {}, { timeout: 10_000 });
}, 25_000);

test('a guest’s phone number is kept with its country’s code, however it is shown', async () => {
  const fetcher = { get: async () => ({ data: [] }) };
  const store = createAppStore({ fetcher, handleError: () => {} } as unknown as ThunkExtra);
  const stayId = getStayId({ hotelId: 'lumen' });
  const guest = { firstName: 'Noor', lastName: 'Haddad', email: 'noor@example.com', phoneNumber: '+14155552671' };
  store.dispatch(guestEntered({ stayId, index: 0, guest }));
  const params = { guestIndex: 0, hotelId: 'lumen' };
  const routes = [{ name: 'HotelCheckout' }, { name: 'HotelGuestFormScreen', params }];
  renderScreen(store, { HotelCheckout: null, HotelGuestFormScreen }, { routes });
  const findName = () => screen.findByRole<HTMLInputElement>('textbox', { name: /First name/ });
  fireEvent.change(await findName(), { target: { value: 'Ada' } });
  // A guest who was saved is shown as they will be booked.
  act(() => navigationRef.goBack());
  act(() => navigationRef.dispatch(StackActions.push('HotelGuestFormScreen', params)));
  expect((await findName()).value).toBe('Noor');
  fireEvent.change(await findName(), { target: { value: 'Nora' } });
  fireEvent.click(screen.getByRole('button', { name: 'Save guest' }));
  await waitFor(() => expect(selectGuests(store.getState(), stayId)).toEqual({ 0: { ...guest, firstName: 'Nora' } }));
});

test('the saved traveler whom a member chose for a room, and what they typed, are there again after a look back at the stay', async () => {
  const fetcher = { get: async () => ({ data: [{ id: 'sami', firstName: 'Sami', lastName: 'Haddad' }] }) };
  const store = createAppStore({ fetcher, handleError: () => {} } as unknown as ThunkExtra);
  const params = { guestIndex: 1, hotelId: 'lumen' };
  const routes = [{ name: 'HotelCheckout' }, { name: 'HotelGuestFormScreen', params }];
  renderScreen(store, { HotelCheckout: null, HotelGuestFormScreen }, { routes });
  function lookBack() {
    act(() => navigationRef.goBack());
    act(() => navigationRef.dispatch(StackActions.push('HotelGuestFormScreen', params)));
  }
  fireEvent.click(await screen.findByText('Sami Haddad'));
  lookBack();
  fireEvent.change(await screen.findByDisplayValue('Sami'), { target: { value: 'Samir' } });
  lookBack();
  await screen.findByDisplayValue('Samir');
});

test('a guest is booked under a plain name, whatever the phone’s keyboard made of it', () => {
  const store = createAppStore({ handleError: () => {} } as unknown as ThunkExtra);
  const guest = { firstName: 'Maeve ', lastName: 'O’Neil' };
  store.dispatch(guestEntered({ stayId: getStayId({ hotelId: 'lumen' }), index: 1, guest }));
  const { result } = renderHook(() => useGuests({ hotelId: 'lumen' }), {
    wrapper: ({ children }) => <Provider store={store}>{children}</Provider>,
  });
  expect(result.current(1)).toEqual({ firstName: 'Maeve', lastName: "O'Neil" });
});

test('a price is written in the currency that is charged', () => {
  const price = {
    currencyCode: 'EUR',
    usdAmounts: { total: 500, taxes: 40 },
    foreignAmounts: { total: 460, taxes: 36.8 },
  };
  expect(getPriceLines(price, false)).toMatchObject({ room: 460, total: 500, currency: 'USD' });
  expect(getPriceLines(price, true)).toMatchObject({ room: 423.2, total: 460, currency: 'EUR' });
  const { room } = getPriceLines({ usdAmounts: { taxes: 40 } }, false);
  expect(room).toBeUndefined();
});

test.each([
  ['without a currency', {}],
  ['without a total in its own', { currencyCode: 'EUR' }],
])('what a property charges is told in dollars for a price %s', (_, currency) => {
  const priceDetails = { ...currency, usdAmounts: { total: 500 } };
  expect(getPaymentSplit({ priceDetails, paymentType: 'GUARANTEE' })).toMatchObject({
    dueAtPropertyAmount: 500,
    dueAtPropertyCurrency: 'USD',
  });
});

test.each([
  ['is still there', {}, undefined],
  ['is spent by the stay itself', { currentZelkCash: 60 }, /can’t pay for the room upgrade/],
  ['was spent on another upgrade', { isEligible: false }, /can’t pay for the room upgrade/],
  ['has to pay more', { costInZelkCash: 75 }, /now costs \$75\.00/],
])('a room upgrade whose Zelk Cash %s', (_, change, message) => {
  const offer = { isEligible: true, costInZelkCash: 50, currentZelkCash: 100, ...change };
  const told = describeUpgradeChange({ cost: 50, zelkCashAmount: 20 }, offer);
  if (message) expect(told).toMatch(message);
  else expect(told).toBeUndefined();
});

describe('a verification that the member abandoned', () => {
  const refetch = jest.fn();
  const onCancel = jest.fn();
  beforeEach(() => {
    refetch.mockClear();
    onCancel.mockClear();
  });
  const open = (message?: string) =>
    renderHook(useProgressiveAuthRetry, {
      initialProps: { error: message && { message }, isFetching: false, refetch, onCancel },
    });

  test('is asked for once more, then leads back once', () => {
    const { rerender } = open('Progressive auth cancelled');
    expect([refetch, onCancel].map(({ mock }) => mock.calls.length)).toEqual([1, 0]);
    const error = { message: 'Otp verification cancelled' };
    rerender({ error, isFetching: true, refetch, onCancel });
    rerender({ error, isFetching: false, refetch, onCancel });
    rerender({ error, isFetching: true, refetch, onCancel });
    rerender({ error, isFetching: false, refetch, onCancel });
    expect([refetch, onCancel].map(({ mock }) => mock.calls.length)).toEqual([1, 1]);
  });

  test('leads back at once when it happens on the open screen; other errors don’t', () => {
    const { rerender } = open();
    rerender({ error: { message: 'Timeout' }, isFetching: false, refetch, onCancel });
    expect(onCancel).not.toHaveBeenCalled();
    rerender({ error: { message: 'Progressive auth cancelled' }, isFetching: false, refetch, onCancel });
    expect([refetch, onCancel].map(({ mock }) => mock.calls.length)).toEqual([0, 1]);
  });
});

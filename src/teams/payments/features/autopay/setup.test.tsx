/*
 * Tests the set-up and settings screens, and the hooks behind the form, against a real store with
 * a fake fetcher. Screen tests go through openSetup, which answers each request from a table keyed
 * by URL; several of them change that table midway to play a lost connection or a change on
 * another device. Hook tests build their own store, so that they can refuse a save, count the
 * saves or look at the request body. The fixtures at the top are shared, so tests spread them into
 * new objects instead of changing them.
 */
import { TextDecoder } from 'node:util';
import { leaveAndReturn, renderScreen } from '@app/navigation/test-support';
import { getZelkUser } from '@core/features/auth/actions';
import { createAutopaymentByUser, findAutopaymentByUser, NO_AUTOPAY } from '@core/features/autopay/requests';
import { tenantLedgerGet } from '@core/features/pay-rent/requests';
import { forgetFormerHome } from '@core/features/residence/forget-home';
import { getCurrentUnitAndDetails } from '@core/features/residence/requests';
import type { ResidentUnit } from '@core/features/residence/types';
import { createAppStore } from '@core/features/store/create-store';
import { setStore } from '@core/features/store/current-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { useWallet, WalletProvider } from '@core/features/wallet/WalletProvider';
import type { FetcherRequest } from '@core/services/network/types';
import { presentedToasts } from '@kit/toasts/presenter';
import { retryFailed } from '@platform/connectivity/failed-requests';
import { act, fireEvent, renderHook, screen, waitFor } from '@testing-library/react';
import type { ComponentType, ReactNode } from 'react';
import { useFormState } from 'react-hook-form';
import { Provider } from 'react-redux';
import AutopaySettings from './screens/AutopaySettings';
import AutopaySetup from './screens/AutopaySetup';
import { useAutopayForm } from './use-corvanta-autopay';
import { useSaveAutopay } from './use-save-autopay';

// Jest's browser-like environment has no TextDecoder among its globals, so Node's is put there
// before the tests run.
Object.assign(globalThis, { TextDecoder });

/**
 * Used wherever the service sends a status or kind, to prove that an unfamiliar one doesn't break
 * the screens.
 */
const NEW = 'NEW_VALUE';
/**
 * A symbol can't be confused with a response. Put in place of an answer, it makes the request
 * throw as if there were no network.
 */
const UNREACHABLE = Symbol('unreachable');
const home = {
  uuid: 'unit',
  inNetwork: true,
  propertyStatus: NEW,
  parameters: { AUTOPAY_ALLOW_AUTOPAYMENTS: { value: true } },
};
const card = { id: 1, uuid: 'card', brand: NEW, issuer: NEW, thirdPartyCardType: NEW, cardNumberLastFour: '1111' };
/**
 * Keys must equal the requested URL exactly. A URL that isn't listed gets an empty object, not an
 * error.
 */
const ANSWERS: Record<string, unknown> = {
  '/resident/unit': home,
  '/wallet': {
    creditCards: [card],
    bankAccounts: [{ id: 2, name: 'Checking', achAccount: '4321', verificationStatus: NEW }],
  },
  '/payment/autopay': { status: NEW, autopaymentMethod: NEW, payWithPointsStrategy: NEW, payInFull: true },
  '/payment/tenant-ledger': { total: 900, standingState: NEW, acceptablePaymentMethods: [NEW] },
  '/payment/rent/fee-schedule': {
    feeSchedule: [{ paymentMethod: NEW, chargeType: NEW, feeValue: 3 }],
    walletFeeSchedule: [{ cardId: 1, paymentMethod: NEW, chargeType: NEW, feeValue: 3 }],
  },
};

/**
 * Mounts a screen with the member and home already in the store, and returns the store for tests
 * that act on it further.
 */
function openSetup(answers: Record<string, unknown>, unit: ResidentUnit, Screen: ComponentType = AutopaySetup) {
  // Looks the answer up at each request rather than once, which is why a test can alter its table
  // after rendering and have the next read see it. Reads and posts get the same answers.
  const ask = async ({ url }: FetcherRequest) => {
    if (answers[url] === UNREACHABLE) throw new Error('Network request failed');
    return { data: answers[url] ?? {} };
  };
  const store = createAppStore({ fetcher: { get: ask, post: ask }, handleError: () => {} } as unknown as ThunkExtra);
  // Done before rendering, so that the screen's first frame already has a home.
  store.dispatch(getCurrentUnitAndDetails.fulfilled(unit, 'home', undefined));
  store.dispatch(getZelkUser({ zelkMemberId: 'me' }));
  renderScreen(store, { Screen }, { wrapper: WalletProvider });
  return store;
}

test('the set-up opens with statuses and kinds that this version doesn’t know, and again after a change of home', async () => {
  const store = openSetup(ANSWERS, home);
  await screen.findByText('Change autopay');

  // The member has switched homes on another device.
  act(() => forgetFormerHome(store));
  // Checked without waiting: the form has to go at once when the home is forgotten. The line after
  // waits for it to come back from fresh requests.
  expect(screen.queryByText('Change autopay')).toBeNull();
  await screen.findByText('Change autopay');
});

test('the set-up says why a card or bank account can’t pay, also where another one is chosen', async () => {
  // The spread keeps the id 1, which the autopay below refers to as zelkCardId '1'. The frozen
  // card is therefore the chosen method.
  const zelkCard = { ...card, issuer: 'cardless', isZelkCard: true };
  const bankAccounts = [
    { id: 2, name: 'Checking', achAccount: '4321', verificationStatus: 'PENDING_MICRODEPOSIT_ACH' },
  ];
  openSetup(
    {
      ...ANSWERS,
      '/wallet': { creditCards: [zelkCard], bankAccounts },
      '/zelk-card/cards/card': { cardId: 'card', accountId: 'account', cardStatus: 'FROZEN' },
      '/payment/autopay': { status: 'ACTIVE', autopaymentMethod: 'CARDLESS_CARD', zelkCardId: '1', payInFull: true },
      '/payment/tenant-ledger': { total: 900, acceptablePaymentMethods: ['ZELK_PROTECT_ON'] },
    },
    home,
  );
  // The same reason is looked for twice: on the button showing the chosen method, then on the
  // option in the list that it opens. The bank account, which still awaits its deposits, must give
  // its own reason there.
  fireEvent.click(await screen.findByRole('button', { name: /Can’t pay while it’s frozen/ }));
  await screen.findByRole('radio', { name: /Can’t pay while it’s frozen/ });
  await screen.findByRole('button', { name: /^Verification required/ });
});

test('a monthly amount below what the property takes is refused, as it would be at each run', async () => {
  // With a minimum of 500, the typed 499 is the highest whole amount that has to be refused.
  const ledger = { total: 900, minimumAmount: 500, acceptablePaymentMethods: ['ACH'] };
  openSetup({ ...ANSWERS, '/payment/tenant-ledger': ledger }, home);
  fireEvent.click(await screen.findByRole('radio', { name: 'Fixed amount' }));
  fireEvent.change(screen.getByLabelText('Monthly amount'), { target: { value: '499' } });
  await screen.findByText('Your property requires that you may not pay less than $500.00');
});

test.each([
  ['set-up page', 'Set up autopay', AutopaySetup],
  ['settings page, which notifications open,', 'Autopay is off', AutopaySettings],
])('without autopay at a new home, the %s leads to that of the former one', async (_, title, Screen) => {
  // Its unitUuid differs from the current home's 'unit', which makes it a payment of another home
  // and brings up “See all”.
  const former = { id: 'former', title: 'Rent autopay', unitUuid: 'former' };
  const answers = { ...ANSWERS, '/payment/autopay': NO_AUTOPAY, '/payment/scheduled': { payments: [former] } };
  openSetup(answers, home, Screen);
  await screen.findByText(title);
  await screen.findByRole('button', { name: 'See all' });
});

// The order matters: the screen first shows autopay as on, the read upon returning fails, and only
// the retry of failed requests finds that it is off.
test('the settings show what became of autopay while the phone slept, also if its connection comes back late', async () => {
  const autopay = { status: 'ACTIVE', autopaymentMethod: 'BANK_ACCOUNT', payInFull: true };
  const answers: Record<string, unknown> = { ...ANSWERS, '/payment/autopay': autopay };
  openSetup(answers, home, AutopaySettings);
  await screen.findByText('Autopay on');
  // Set before leaving, so that the refetch on return is the one that fails.
  answers['/payment/autopay'] = UNREACHABLE;
  await leaveAndReturn();
  answers['/payment/autopay'] = NO_AUTOPAY;
  await act(async () => retryFailed());
  await screen.findByText('Autopay is off');
});

// Unlike the test before, the failed read comes from a dispatch and not from returning to the app.
// The retry must bring in the points all the same.
test('the settings show points that were saved while the connection went down', async () => {
  const autopay = { status: 'ACTIVE', autopaymentMethod: 'BANK_ACCOUNT', payInFull: true };
  const answers: Record<string, unknown> = { ...ANSWERS, '/payment/autopay': autopay };
  const store = openSetup(answers, home, AutopaySettings);
  await screen.findByText('Autopay on');
  // From here the read fails until the answer is replaced two steps later. The service has the
  // points by then, but the screen can learn of them only through the retry.
  answers['/payment/autopay'] = UNREACHABLE;
  // The save reads it when it gets no answer.
  await act(async () => void (await store.dispatch(findAutopaymentByUser())));
  answers['/payment/autopay'] = { ...autopay, payWithPointsStrategy: 'FIXED_AMOUNT', pointAmount: 1000 };
  await act(async () => retryFailed());
  await screen.findByText(/^1,000 points each month/);
});

test('nobody sets up autopay for a property that takes no payments, also where it gives no reason', async () => {
  // The unit goes both into the store and into the answers, because the screens fetch it again and
  // would otherwise get the original home back.
  const unit = { ...home, propertyStatus: 'OFFBOARDED' };
  openSetup({ ...ANSWERS, '/resident/unit': unit }, unit);
  await screen.findByText(/^Your property isn’t accepting payments in the app/);
});

test('who pays by check learns where to set up autopay, although their property has left the app', async () => {
  const check = { propertyManagerPaymentMethod: 'PHYSICAL_CHECK' };
  // Being outside the network, this home skips the notice on paused payments in AutopaySetup and
  // reaches the invitation, even though its status is the same as in the test before.
  const unit = { uuid: 'unit', inNetwork: false, propertyStatus: 'OFFBOARDED', ...check };
  openSetup({ ...ANSWERS, '/resident/unit': unit }, unit);
  await screen.findByRole('button', { name: 'Set up autopay' });
});

/**
 * Opens the set-up with one roommate per number given, each with that percentage and the same
 * status. [60, 40] makes roommate-0 with 60 and roommate-1 with 40.
 */
function openSplitSetup(roommatesShares: number[], status = 'ACTIVE') {
  // The amount is null because these shares are percentages of the balance.
  const share = { paymentDayOfMonth: 1, amount: null, status };
  const household = roommatesShares.map((percentageOfBalance, index) => {
    const id = `roommate-${index}`;
    return { ...share, id, zelkMemberId: id, percentageOfBalance };
  });
  // Both settings are needed here: one for the kind of autopay that knows households, the other
  // for shares that add up to 100.
  const splits = { CORVANTA_AUTOPAY_ENABLED: { value: true }, AUTOPAY_PERCENTAGE_SPLIT_ALLOWED_100: { value: true } };
  const unit = { ...home, leaseId: 'lease', parameters: { ...home.parameters, ...splits } };
  openSetup({ ...ANSWERS, '/resident/unit': unit, '/property/rentals/autopay': household }, unit);
}

test('a member whose roommates already pay the whole rent reads that, in place of a form that no share fits', async () => {
  // 60 and 40 leave nothing, and neither roommate pays it all, so the text has to name the total
  // instead of a person.
  openSplitSetup([60, 40]);
  await screen.findByText('Your rent is covered');
  screen.getByText(/have set up Autopay for 100% of the balance/);
});

test('the share of a roommate who has turned autopay off is the member’s to pay', async () => {
  // The 100 percent would fill the rent if it counted. As it is INACTIVE, the whole balance has to
  // be on offer again.
  openSplitSetup([100], 'INACTIVE');
  await screen.findByRole('radio', { name: 'Full balance' });
});

// Both inputs come down to 33: the sign is dropped, and so is the fraction. Of the ledger's 900
// that makes 297.00, where 33.3 percent would have made 299.70.
test.each(['33%', '33.3'])('a share typed as %s is 33 percent', async (typed) => {
  openSplitSetup([40]);
  fireEvent.change(await screen.findByLabelText('Your share (%)'), { target: { value: typed } });
  await screen.findByText(/^That’s \$297.00 of today’s/);
});

test('the button that lowers a share to what the roommates leave is gone afterwards, so the new share is said', async () => {
  openSplitSetup([40]);
  // The roommate's 40 leaves 60, so typing 80 goes over by 20 and brings up the button.
  fireEvent.change(await screen.findByLabelText('Your share (%)'), { target: { value: '80' } });
  fireEvent.click(screen.getByText('Use 60%'));
  screen.getByText('Your share is 60%');
  expect(screen.queryByText('Use 60%')).toBeNull();
});

/**
 * Joins the form, the wallet and the form's root error in one result, so that a test can refetch
 * the wallet and see what the form makes of it. useFormState subscribes to the errors; without it
 * a new message might not cause a render.
 */
function useSetup() {
  const setup = useAutopayForm(jest.fn(), jest.fn());
  const message = useFormState({ control: setup.form.control }).errors.root?.message;
  return { ...setup, ...useWallet(), message };
}

test('autopay charges the method that the member goes to add, and none in its place once it is gone', async () => {
  const bank = (id: number) => ({ id, name: `Bank ${id}`, achAccount: '4321', verificationStatus: 'VERIFIED' });
  // Bank 1 is the default account. That makes it the tempting replacement later on, when the
  // chosen account disappears and none may take its place.
  const wallet = { creditCards: [], bankAccounts: [{ ...bank(1), defaultAccount: true }] };
  // Everything but the wallet gets one merged answer, which serves as ledger and as an autopay
  // that is off. The wallet is spread into a new object, so each read returns the accounts of that
  // moment.
  const ask = async ({ url }: FetcherRequest) => ({
    data: url === '/wallet' ? { ...wallet } : { total: 900, acceptablePaymentMethods: ['ACH'], status: 'INACTIVE' },
  });
  // Every save is refused with the code for a missing bank account, which is how the form is to
  // find out about the removal.
  const post = () => Promise.reject({ status: 422, code: 'DEFAULT_BANK_ACCOUNT_NOT_FOUND' });
  const store = createAppStore({ fetcher: { get: ask, post }, handleError: () => {} } as unknown as ThunkExtra);
  setStore(store);
  await store.dispatch(tenantLedgerGet());
  const wrapper = ({ children }: { children: ReactNode }) => (
    <Provider store={store}>
      <WalletProvider>{children}</WalletProvider>
    </Provider>
  );
  const { result } = renderHook(useSetup, { wrapper });
  // Adds an account on the service's side and refetches, as happens when the member returns from
  // adding one.
  const addBank = async (id: number) => {
    wallet.bankAccounts = [...wallet.bankAccounts, { ...bank(id), defaultAccount: false }];
    await act(async () => void (await result.current.refetchZelkWallet()));
  };
  await waitFor(() => expect(result.current.methods).toHaveLength(1));
  act(() => result.current.setMethod(bank(1) as never));

  // An account that turns up unannounced doesn't replace the chosen one. After expectMethod the
  // next new one does: 2 leaves the choice at 1, while 3 takes it over.
  await addBank(2);
  expect(result.current.account?.id).toBe(1);
  act(() => result.current.expectMethod());
  expect(result.current.account?.id).toBe(1);
  await addBank(3);
  expect(result.current.account?.id).toBe(3);

  // Removed on another device, which the app learns from the refusal.
  wallet.bankAccounts = wallet.bankAccounts.slice(0, 2);
  // The first submit is refused by the service and clears the account. The second finds none
  // chosen and asks for one, and choosing bank 1 by hand then removes the message.
  await act(() => result.current.form.submit());
  await waitFor(() => expect(result.current.account).toBeUndefined());
  expect(result.current.message).toBeDefined();
  await act(() => result.current.form.submit());
  expect(result.current.message).toBe('Choose a payment method.');
  act(() => result.current.setMethod(bank(1) as never));
  expect(result.current.message).toBeUndefined();
});

// The card and the bank account both have the id 1, and the bank account is the default. A choice
// remembered by id alone could pick the wrong one.
test('autopay charges the chosen card, not the bank account that has the same id', async () => {
  const bank = { id: 1, name: 'Checking', achAccount: '4321', verificationStatus: 'VERIFIED', defaultAccount: true };
  const debitCard = { ...card, issuer: 'thirdparty', thirdPartyCardType: 'DEBIT_CARD' };
  const get = async ({ url }: FetcherRequest) => ({
    data: url === '/wallet' ? { creditCards: [debitCard], bankAccounts: [bank] } : { total: 900, status: 'INACTIVE' },
  });
  const post = jest.fn(async (_: FetcherRequest) => ({ data: { status: 'ACTIVE' } }));
  const store = createAppStore({ fetcher: { get, post }, handleError: () => {} } as unknown as ThunkExtra);
  setStore(store);
  const wrapper = ({ children }: { children: ReactNode }) => (
    <Provider store={store}>
      <WalletProvider>{children}</WalletProvider>
    </Provider>
  );
  const { result } = renderHook(() => useAutopayForm(jest.fn(), jest.fn()), { wrapper });
  // Both methods must be there before one is chosen, or the test wouldn't show that the two are
  // told apart.
  await waitFor(() => expect(result.current.methods).toHaveLength(2));
  act(() => result.current.setMethod(debitCard as never));
  await act(() => result.current.form.submit());
  // The body names the kind of method and carries the id as a string in the field for cards, so
  // the shared number can't point to the bank account.
  const { body } = post.mock.calls[0]?.[0] ?? {};
  expect(body).toMatchObject({ autopaymentMethod: 'THIRD_PARTY_CARD', thirdPartyCreditCardId: '1' });
});

// The saved autopay has useZelkCash false in both rows. From a bank account that doesn't count as
// the member's choice and the form starts with it on; from the Zelk card it does, and it stays
// off.
test.each([
  ['BANK_ACCOUNT', true],
  ['CARDLESS_CARD', false],
] as const)('Zelk Cash starts off only if the member turned it off: an autopay from %s', (autopaymentMethod, isOn) => {
  const get = async () => ({ data: {} });
  const store = createAppStore({ fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra);
  const saved = { status: 'ACTIVE', payInFull: true, autopaymentMethod, useZelkCash: false };
  // Puts the saved autopay in the store as if a save had just succeeded, so the form starts from
  // it without a request.
  store.dispatch(createAutopaymentByUser.fulfilled(saved, 'save', {}));
  const wrapper = ({ children }: { children: ReactNode }) => (
    <Provider store={store}>
      <WalletProvider>{children}</WalletProvider>
    </Provider>
  );
  const { result } = renderHook(() => useAutopayForm(jest.fn(), jest.fn()), { wrapper });
  expect(result.current.zelkCashEnabled).toBe(isOn);
});

test('a form that would turn autopay on again no longer says that it changes it', () => {
  const get = async () => ({ data: {} });
  const store = createAppStore({ fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra);
  store.dispatch(createAutopaymentByUser.fulfilled({ status: 'ACTIVE', payInFull: true }, 'save', {}));
  const wrapper = ({ children }: { children: ReactNode }) => (
    <Provider store={store}>
      <WalletProvider>{children}</WalletProvider>
    </Provider>
  );
  const { result } = renderHook(() => useAutopayForm(jest.fn(), jest.fn()), { wrapper });
  expect(result.current.isChange).toBe(true);
  // Pending and fulfilled are dispatched by hand under one request id, to imitate a read that
  // finds autopay gone while the form is open.
  act(() => {
    store.dispatch(findAutopaymentByUser.pending('read', undefined));
    store.dispatch(findAutopaymentByUser.fulfilled(NO_AUTOPAY, 'read', undefined));
  });
  expect(result.current.isChange).toBe(false);
});

// The last column is the number of saves expected. The first two rows differ from what the member
// was shown in a way that they didn't ask for, so nothing may be sent. In the last row the service
// already holds what the request asks for, which is no conflict, and the save goes ahead.
test.each([
  ['turned off on another device', { status: 'INACTIVE' }, 0],
  ['moved to another account on another device', { bankAccountId: '2' }, 0],
  ['left as it was', {}, 1],
  ['changed by a press whose response was lost', { payWithPointsStrategy: 'FIXED_AMOUNT', pointAmount: 1000 }, 1],
])('a change to an autopay that was %s meanwhile', async (_, change, saves) => {
  const shown = { status: 'ACTIVE', payInFull: true, autopaymentMethod: 'BANK_ACCOUNT', bankAccountId: '1' } as const;
  // The read before saving returns the shown autopay with the row's change laid over it.
  const get = async () => ({ data: { ...shown, ...change } });
  const post = jest.fn(async () => ({ data: shown }));
  const store = createAppStore({ fetcher: { get, post }, handleError: () => {} } as unknown as ThunkExtra);
  setStore(store);
  store.dispatch(createAutopaymentByUser.fulfilled(shown, 'save', {}));
  const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;
  const { result } = renderHook(useSaveAutopay, { wrapper });
  const request = { ...shown, payWithPointsStrategy: 'FIXED_AMOUNT', pointAmount: 1000 } as const;
  // The second argument is the autopay as the member saw it, against which the fresh one is
  // judged. With bankAccountId '2' read and '1' shown, the save is called off and saved is
  // undefined.
  const saved = await act(() => result.current(request, shown));
  expect(post).toHaveBeenCalledTimes(saves);
  expect(saved.saved === undefined).toBe(saves === 0);
  // The form says it.
  expect(presentedToasts()).toEqual([]);
});

// A save without an answer may still have gone through, so the hook reads the autopay afterwards.
// It may take it for the new one only if it belongs to the current home: 'unit' is that home's
// uuid, 'former' isn't.
test.each([
  ['unit', true],
  ['former', false],
])(
  'without an answer, the autopay that is then read of the home “%s” passes for the new one: %s',
  async (unitUuid, isSaved) => {
    const terms = { payInFull: true, autopaymentMethod: 'BANK_ACCOUNT', bankAccountId: '1' } as const;
    const autopay = { ...terms, status: 'ACTIVE', unitUuid };
    const get = async ({ url }: FetcherRequest) => ({ data: url === '/payment/autopay' ? autopay : home });
    // A gateway timeout leaves open whether the service acted, unlike the 422 above, which is a
    // clear refusal.
    const post = () => Promise.reject({ isAxiosError: true, response: { status: 504 } });
    const store = createAppStore({ fetcher: { get, post }, handleError: () => {} } as unknown as ThunkExtra);
    setStore(store);
    store.dispatch(getCurrentUnitAndDetails.fulfilled(home, 'home', undefined));
    const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;
    const { result } = renderHook(useSaveAutopay, { wrapper });
    // Passing undefined says that there was no autopay before. The terms match what is read back
    // in both rows, so the home alone makes the difference.
    const { saved } = await act(() => result.current({ ...terms, payWithPointsStrategy: 'DISABLED' }, undefined));
    expect(saved !== undefined).toBe(isSaved);
  },
);

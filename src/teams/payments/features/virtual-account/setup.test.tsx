import { renderScreen, type TestScreen } from '@app/navigation/test-support';
import { getCurrentUnitAndDetails } from '@core/features/residence/requests';
import { createAppStore } from '@core/features/store/create-store';
import { setStore } from '@core/features/store/current-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import type { VirtualAccount } from '@core/features/virtual-account/requests';
import { walletApi } from '@core/features/wallet/requests';
import type { WalletAccount } from '@core/features/wallet/types';
import { WalletProvider } from '@core/features/wallet/WalletProvider';
import type { ScreenProps } from '@core/services/navigation/route-params';
import type { FetcherRequest } from '@core/services/network/types';
import { zelkApiSlice } from '@core/services-query/zelk-api';
import { presentedToasts } from '@kit/toasts/presenter';
import { identityCheckKit } from '@platform/identity-check';
import { act, fireEvent, render, renderHook, screen, waitFor } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { useUpdateVirtualAccountRTKQ } from '../housing-checkout/engine/use-update-virtual-account';
import PaymentSelectorScreen from '../payment-method/screens/PaymentSelectorScreen';
import { VAccountPaymentBlock } from './parts/VAccountPaymentBlock';
import { VirtualAccountNumberBlock } from './parts/VirtualAccountNumberBlock';
import VAccountConfirmationScreen from './screens/VAccountConfirmationScreen';
import { useChangeFundingMethod, usePreferredFundingMethod, useVAccountSetup } from './use-virtual-account';

test('a member whose SSN is asked for again hears that the first one wasn’t accepted', async () => {
  const request = async () => ({ data: { success: false, kycAssessmentNeeded: true } });
  const store = createAppStore({ fetcher: { post: request, put: request }, handleError() {} } as never as ThunkExtra);
  setStore(store);
  const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;
  const bank = { id: 31, name: 'Checking', achAccount: '4321' } as WalletAccount;
  const { result } = renderHook(() => useVAccountSetup(bank), { wrapper });
  await act(() => result.current.provision());
  expect(result.current.sheetProps.verification).toEqual({ needsSsn: true });
  expect(presentedToasts()).toEqual([]);
  expect(await act(() => result.current.sheetProps.onComplete({ encryptedSsn: 'sealed' }))).toContain(
    'couldn’t verify',
  );
  expect(JSON.stringify(presentedToasts())).toContain('couldn’t verify');
});

const POINTS = { payWithPointsStrategy: 'FIXED_AMOUNT', pointAmount: 1000 } as const;

test.each<[string, VirtualAccount, VirtualAccount, string]>([
  ['was made', POINTS, POINTS, 'saved'],
  ['never arrived', POINTS, { payWithPointsStrategy: 'FIXED_AMOUNT' }, 'LOST'],
  [
    'turned off what the record then leaves out',
    { payWithPointsStrategy: 'DISABLED', useZelkCash: false },
    {},
    'saved',
  ],
])('a change of the account whose answer is lost and that %s', async (_, change, record, outcome) => {
  const patch = async () => {
    throw { status: 504, code: 'LOST' };
  };
  const get = async () => ({ data: record });
  const store = createAppStore({ fetcher: { get, patch }, handleError() {} } as never as ThunkExtra);
  setStore(store);
  const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;
  const { result } = renderHook(useUpdateVirtualAccountRTKQ, { wrapper });
  const said = await act(() =>
    result.current.updateVaccount(change).then(
      () => 'saved',
      ({ code }) => code,
    ),
  );
  expect(said).toBe(outcome);
});

test.each([
  ['is open', { accountNumber: '900031' }, 1],
  ['isn’t', {}, 0],
])('after a lost answer, an account that %s counts as that', async (_, account, opened) => {
  const post = async () => {
    throw { status: 504, code: 'LOST' };
  };
  const fetcher = { post, get: async () => ({ data: account }) };
  const store = createAppStore({ fetcher, handleError() {} } as never as ThunkExtra);
  const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;
  const onOpened = jest.fn();
  const { result } = renderHook(() => useVAccountSetup({ id: 31 } as WalletAccount, onOpened), { wrapper });
  await act(() => result.current.provision());
  expect(onOpened).toHaveBeenCalledTimes(opened);
});

test.each([
  ['is still the home on screen', 'home', ''],
  ['was switched on another device', 'other', 'switched to another home'],
  ['can’t be read', undefined, "couldn't fetch your account details"],
])('“Show” at a home that %s', async (_, held, refusal) => {
  const address = { lineOne: '163 Mill Street', city: 'Brooklyn', state: 'NY', zip: '11201' };
  const home = { ...address, uuid: 'home', inNetwork: false };
  const post = jest.fn(async () => ({ data: { success: true } }));
  const get = async ({ url }: FetcherRequest) => {
    if (url === '/virtual-account') return { data: {} };
    return held ? { data: { ...home, uuid: held } } : Promise.reject(new Error('offline'));
  };
  const store = createAppStore({ fetcher: { get, post }, handleError() {} } as never as ThunkExtra);
  setStore(store);
  store.dispatch(getCurrentUnitAndDetails.fulfilled(home, 'home', undefined));
  render(
    <Provider store={store}>
      <VirtualAccountNumberBlock paymentMethod={{ id: 31 } as WalletAccount} />
    </Provider>,
  );
  fireEvent.click(await screen.findByLabelText('Show account number'));
  if (refusal) await waitFor(() => expect(JSON.stringify(presentedToasts())).toContain(refusal));
  else await waitFor(() => expect(post).toHaveBeenCalled());
  expect(post).toHaveBeenCalledTimes(refusal ? 0 : 1);
});

test('why the account wasn’t opened goes once its numbers are there: only the response was lost', async () => {
  const offline = { isAxiosError: true, message: 'Network Error' };
  let account: object = {};
  let isDown = false;
  const get = async ({ url }: FetcherRequest) => {
    if (isDown) throw offline;
    return { data: url === '/virtual-account' ? account : { uuid: 'home', inNetwork: false } };
  };
  const post = async () => {
    account = { accountNumber: '900031', routingNumber: '021000021' };
    isDown = true;
    throw offline;
  };
  const store = createAppStore({ fetcher: { get, post }, handleError() {} } as never as ThunkExtra);
  setStore(store);
  store.dispatch(getCurrentUnitAndDetails.fulfilled({ uuid: 'home', inNetwork: false }, 'home', undefined));
  renderScreen(store, { Numbers: <VirtualAccountNumberBlock paymentMethod={{ id: 31 } as WalletAccount} /> });
  fireEvent.click(await screen.findByLabelText('Show account number'));
  await screen.findByText(/^We couldn't fetch your account details/);
  isDown = false;
  act(() => void store.dispatch(zelkApiSlice.internalActions.onFocus()));
  await screen.findByRole('group', { name: 'Account number900031' });
  expect(screen.queryByText(/^We couldn't fetch your account details/)).toBeNull();
});

test('a member who uses a screen reader hears of each further check, and that the numbers are shown', async () => {
  const answers: object[] = [
    { success: false, kycAssessmentNeeded: true },
    { success: false, alloyToken: 'token' },
    { success: true },
  ];
  let account = {};
  const post = async ({ url }: FetcherRequest) => {
    if (url.includes('ssn')) return { data: { encryptedSsn: 'sealed' } };
    const data = answers.shift();
    if (!answers.length) account = { accountNumber: '900031', routingNumber: '021000021' };
    return { data };
  };
  const get = async () => ({ data: account });
  const store = createAppStore({ fetcher: { get, post }, handleError() {} } as never as ThunkExtra);
  setStore(store);
  renderScreen(store, { Numbers: <VirtualAccountNumberBlock paymentMethod={{ id: 31 } as WalletAccount} /> });
  jest.spyOn(identityCheckKit, 'run').mockResolvedValue('approved');
  const findSaid = async (text: string) => expect((await screen.findByText(text)).closest('[aria-live]')).toBeTruthy();
  fireEvent.click(await screen.findByLabelText('Show account number'));
  fireEvent.change(await screen.findByLabelText(/^SSN/), { target: { value: '123456789' } });
  expect(screen.queryByText('There’s another step')).toBeNull();
  fireEvent.click(screen.getByRole('button', { name: 'Verify' }));
  await findSaid('There’s another step');
  fireEvent.click(screen.getByRole('button', { name: 'Verify with my ID' }));
  await findSaid('Showing your account numbers');
  screen.getByRole('group', { name: 'Account number900031' });
});

const SHARED_CARD = { id: 3, uuid: 'c3', brand: 'MASTERCARD', issuer: 'cardless', cardNumber: 'tok', role: 'PARTNER' };

test.each([
  ['only a bank account added by its numbers', []],
  ['also somebody else’s Zelk Card', [{ ...SHARED_CARD, cardNumberLastFour: '3333' }]],
])('a member with %s pays the portal with an account that the list of methods offers', async (_, creditCards) => {
  const account = { id: 1, name: 'Checking', achAccount: '1111', bankAccountSource: 'MANUALLY_LINKED' };
  const bankAccounts = [{ ...account, verificationStatus: 'VERIFIED' }];
  const get = async ({ url }: FetcherRequest) => ({
    data: url === '/wallet' ? { creditCards, bankAccounts, preFetchedCreditCards: [] } : {},
  });
  const store = createAppStore({ fetcher: { get }, handleError() {} } as never as ThunkExtra);
  const wrapper = ({ children }: { children: ReactNode }) => (
    <Provider store={store}>
      <WalletProvider>{children}</WalletProvider>
    </Provider>
  );
  const { result } = renderHook(usePreferredFundingMethod, { wrapper });
  await waitFor(() => expect(result.current?.id).toBe(1));
});

test('the account’s payment method can be changed again once the last choice is saved, not before', async () => {
  const bankAccounts = ['Checking', 'Savings'].map((name, index) => ({
    ...{ id: index + 1, name, achAccount: `${index}111`, bankAccountSource: 'PLAID', verificationStatus: 'VERIFIED' },
  }));
  let account: object = { accountNumber: '9', paymentPartyId: 1, paymentPartyType: 'BANK_ACCOUNT' };
  let goOn = () => {};
  const patch = async ({ body }: FetcherRequest) => {
    await new Promise<void>((resolve) => (goOn = resolve));
    account = { ...account, ...(body as object) };
    return { data: account };
  };
  const get = async ({ url }: FetcherRequest) => {
    if (url === '/wallet') return { data: { creditCards: [], bankAccounts, preFetchedCreditCards: [] } };
    return { data: url === '/virtual-account' ? account : {} };
  };
  const store = createAppStore({ fetcher: { get, patch }, handleError() {} } as never as ThunkExtra);
  renderScreen(store, { VAccountPaymentBlock }, { wrapper: WalletProvider });
  const choose = async (current: RegExp, next: RegExp) => {
    fireEvent.click(await screen.findByRole('button', { name: current }));
    fireEvent.click(await screen.findByRole('radio', { name: next }));
  };
  await choose(/^Checking/, /^Savings/);
  const row = await screen.findByRole('button', { name: /^Savings/ });
  expect(row.getAttribute('aria-disabled')).toBe('true');
  await act(async () => goOn());
  await waitFor(() => expect(row.getAttribute('aria-disabled')).not.toBe('true'));
  await choose(/^Savings/, /^Checking/);
  await act(async () => goOn());
  expect(account).toMatchObject({ paymentPartyId: 1 });
});

test('a change of what the account draws on isn’t made at another home, to which the member has switched elsewhere', async () => {
  const home = { uuid: 'home', inNetwork: false };
  const patch = jest.fn(async () => ({ data: {} }));
  const get = async () => ({ data: { ...home, uuid: 'other' } });
  const store = createAppStore({ fetcher: { get, patch }, handleError() {} } as never as ThunkExtra);
  setStore(store);
  store.dispatch(getCurrentUnitAndDetails.fulfilled(home, 'home', undefined));
  const wrapper = ({ children }: { children: ReactNode }) => (
    <Provider store={store}>
      <WalletProvider>{children}</WalletProvider>
    </Provider>
  );
  const { result } = renderHook(useChangeFundingMethod, { wrapper });
  await act(() => result.current.changeFunding({ id: 31 } as WalletAccount));
  expect(patch).not.toHaveBeenCalled();
  expect(JSON.stringify(presentedToasts())).toContain('switched to another home');
});

test('what a payment told of the account is replaced by the next one, and goes once the member changes it again', async () => {
  const bankAccounts = ['Checking', 'Savings'].map((name, index) => ({
    ...{ id: index + 1, name, achAccount: `${index}111`, bankAccountSource: 'PLAID', verificationStatus: 'VERIFIED' },
  }));
  let account: VirtualAccount = { accountNumber: '9', paymentPartyId: 3, paymentPartyType: 'BANK_ACCOUNT' };
  const home = { uuid: 'home', inNetwork: false };
  const get = async ({ url }: FetcherRequest) => {
    if (url === '/wallet') return { data: { creditCards: [], bankAccounts, preFetchedCreditCards: [] } };
    return { data: { '/virtual-account': account, '/resident/unit': home }[url] ?? {} };
  };
  const patch = async ({ body }: FetcherRequest) => {
    account = { ...account, ...(body as VirtualAccount) };
    return { data: account };
  };
  const store = createAppStore({ fetcher: { get, patch }, handleError() {} } as never as ThunkExtra);
  setStore(store);
  store.dispatch(getCurrentUnitAndDetails.fulfilled(home, 'home', undefined));
  await store.dispatch(walletApi.endpoints.getWallet.initiate());
  const wrapper = ({ children }: { children: ReactNode }) => (
    <Provider store={store}>
      <WalletProvider>{children}</WalletProvider>
    </Provider>
  );
  const { result } = renderHook(() => ({ ...useUpdateVirtualAccountRTKQ(), ...useChangeFundingMethod() }), { wrapper });
  const payFrom = (paymentPartyId: number) =>
    act(() => result.current.fundPayment(account, { paymentPartyId, paymentPartyType: 'BANK_ACCOUNT' }));
  const told = () => presentedToasts().flatMap(({ text }) => /^Bills paid with .* now use (\w+)/.exec(text)?.[1] ?? []);
  await payFrom(1);
  expect(told()).toEqual(['Checking']);
  await payFrom(2);
  expect(told()).toEqual(['Savings']);
  await act(() => result.current.changeFunding(bankAccounts[0] as WalletAccount));
  expect(account.paymentPartyId).toBe(1);
  expect(told()).toEqual([]);
});

test('a member who returns to the app reads what the account draws on since they chose it on another device', async () => {
  const bankAccounts = ['Checking', 'Savings'].map((name, index) => ({
    ...{ id: index + 1, name, achAccount: `${index}111`, bankAccountSource: 'PLAID', verificationStatus: 'VERIFIED' },
  }));
  const account = { accountNumber: '9', paymentPartyId: 1, paymentPartyType: 'BANK_ACCOUNT' };
  const answers: Record<string, object> = {
    '/wallet': { creditCards: [], bankAccounts, preFetchedCreditCards: [] },
    '/virtual-account': account,
  };
  const get = async ({ url }: FetcherRequest) => ({ data: { ...answers[url] } });
  const store = createAppStore({ fetcher: { get }, handleError() {} } as never as ThunkExtra);
  renderScreen(store, { VAccountPaymentBlock }, { wrapper: WalletProvider });
  await screen.findByRole('button', { name: /^Checking/ });
  account.paymentPartyId = 2;
  act(() => void store.dispatch(zelkApiSlice.internalActions.onFocus()));
  await screen.findByRole('button', { name: /^Savings/ });
});

const FROZEN = 'Payments from this account can’t go through while your Zelk Card is frozen.';
const PAYOFF = 'Checking ••••1111 pays off housing charges on your Zelk Card within 24 hours.';

test.each<[string, string, string, string[], TestScreen, role?: string]>([
  ['funds the account', 'FROZEN', 'ZELK_CARD', [FROZEN], VAccountPaymentBlock],
  ['funds the account whose numbers are shown', 'FROZEN', 'ZELK_CARD', [FROZEN, PAYOFF], VAccountConfirmationScreen],
  ['could take over from a bank account', 'FROZEN', 'BANK_ACCOUNT', [], VAccountPaymentBlock],
  ['could take over from a bank account', 'ACTIVE', 'BANK_ACCOUNT', ['Switch to Zelk Card'], VAccountPaymentBlock],
  ['belongs to somebody else', 'ACTIVE', 'BANK_ACCOUNT', [], VAccountPaymentBlock, 'PARTNER'],
])('a Zelk Card that %s, and is %s', async (_, cardStatus, paymentPartyType, shown, Shown, role = 'OWNER') => {
  const card = { id: 3, uuid: 'card', brand: 'MASTERCARD', issuer: 'cardless', isZelkCard: true, cardNumber: 'tok' };
  const bank = {
    id: 3,
    name: 'Checking',
    achAccount: '1111',
    bankAccountSource: 'PLAID',
    verificationStatus: 'VERIFIED',
    defaultAccount: true,
  };
  const answers: Record<string, object> = {
    '/wallet': {
      creditCards: [{ ...card, cardNumberLastFour: '4412', role }],
      bankAccounts: [bank],
      preFetchedCreditCards: [],
    },
    '/virtual-account': { accountNumber: '9', paymentPartyId: 3, paymentPartyType },
    '/zelk-card/cards/card': { cardId: 'card', accountId: 'account', cardStatus },
    '/zelk-card/cards/account/attributes': { isActiveCardholder: true },
  };
  const get = async ({ url }: FetcherRequest) => ({ data: answers[url] ?? {} });
  const store = createAppStore({ fetcher: { get }, handleError() {} } as never as ThunkExtra);
  store.dispatch(getCurrentUnitAndDetails.fulfilled({ uuid: 'home', inNetwork: false }, 'home', undefined));
  renderScreen(store, { HomeTabs: Shown }, { wrapper: WalletProvider });
  await screen.findByText(/^Your Zelk account/);
  // Whether the card is frozen is known last.
  await act(() => new Promise((resolve) => setTimeout(resolve, 100)));
  const texts = [FROZEN, PAYOFF, 'Switch to Zelk Card'];
  expect(texts.filter((text) => screen.queryByText(text))).toEqual(shown);
});

test('a switch to the Zelk Card is told once it is saved, since the pressed button is gone', async () => {
  const card = {
    ...{ id: 3, uuid: 'card', brand: 'MASTERCARD', issuer: 'cardless', isZelkCard: true, role: 'OWNER' },
    ...{ cardNumber: 'tok', cardNumberLastFour: '4412' },
  };
  const bank = { id: 3, name: 'Checking', achAccount: '1111', verificationStatus: 'VERIFIED' };
  const account = { accountNumber: '9', paymentPartyId: 3, paymentPartyType: 'BANK_ACCOUNT' };
  const home = { uuid: 'home', inNetwork: false };
  const answers: Record<string, object> = {
    '/resident/unit': home,
    '/wallet': { creditCards: [card], bankAccounts: [bank], preFetchedCreditCards: [] },
    '/virtual-account': account,
    '/zelk-card/cards/card': { cardId: 'card', accountId: 'account', cardStatus: 'ACTIVE' },
    '/zelk-card/cards/account/attributes': { isActiveCardholder: true },
  };
  const get = async ({ url }: FetcherRequest) => ({ data: { ...answers[url] } });
  const saving = Promise.withResolvers<void>();
  async function patch() {
    await saving.promise;
    account.paymentPartyType = 'ZELK_CARD';
    return { data: account };
  }
  const store = createAppStore({ fetcher: { get, patch }, handleError() {} } as never as ThunkExtra);
  store.dispatch(getCurrentUnitAndDetails.fulfilled(home, 'home', undefined));
  renderScreen(store, { HomeTabs: VAccountPaymentBlock }, { wrapper: WalletProvider });
  fireEvent.click(await screen.findByText('Switch to Zelk Card'));
  await waitFor(() => expect(screen.queryByText('Switch to Zelk Card')).toBeNull());
  expect(screen.queryByText('Now paying with your Zelk Card')).toBeNull();
  saving.resolve();
  await screen.findByText('Now paying with your Zelk Card');
});

test.each(['RENT', 'MORTGAGE'] as const)(
  'account numbers for the %s are added to the home as such',
  async (unitType) => {
    const home = { uuid: 'home', inNetwork: false };
    const bank = { id: 1, name: 'Checking', achAccount: '1111', verificationStatus: 'VERIFIED' };
    const answers: Record<string, object> = {
      '/resident/unit': home,
      '/wallet': { creditCards: [], bankAccounts: [bank], preFetchedCreditCards: [] },
      '/virtual-account': { accountNumber: '9', paymentPartyId: 1, paymentPartyType: 'BANK_ACCOUNT' },
    };
    const get = async ({ url }: FetcherRequest) => ({ data: answers[url] ?? {} });
    const put = jest.fn(async (_request: FetcherRequest) => ({ data: { unitType, paymentMethods: ['VACCOUNT'] } }));
    const store = createAppStore({ fetcher: { get, put }, handleError() {} } as never as ThunkExtra);
    setStore(store);
    store.dispatch(getCurrentUnitAndDetails.fulfilled(home, 'home', undefined));
    const props = { route: { params: { unitType } } } as ScreenProps<'VAccountConfirmation'>;
    renderScreen(store, { Numbers: <VAccountConfirmationScreen {...props} /> }, { wrapper: WalletProvider });
    fireEvent.click(await screen.findByRole('button', { name: 'Done' }));
    await waitFor(() => expect(put).toHaveBeenCalled());
    expect(put.mock.calls[0]?.[0]).toMatchObject({ url: '/unit/home/checkout-settings/VACCOUNT', body: { unitType } });
  },
);

test('what the member chooses for open account numbers pays from then on, also if they copy them and leave without “Done”', async () => {
  const home = { uuid: 'home', inNetwork: false };
  const bankAccounts = ['Checking', 'Savings'].map((name, index) => ({
    ...{ id: index + 1, name, achAccount: `${index}111`, bankAccountSource: 'PLAID', verificationStatus: 'VERIFIED' },
  }));
  let account: VirtualAccount = { accountNumber: '9', paymentPartyId: 1, paymentPartyType: 'BANK_ACCOUNT' };
  let isDown = true;
  const get = async ({ url }: FetcherRequest) => {
    if (isDown && url === '/virtual-account') throw { isAxiosError: true, response: { status: 503 } };
    if (url === '/wallet') return { data: { creditCards: [], bankAccounts, preFetchedCreditCards: [] } };
    return { data: { '/virtual-account': account, '/resident/unit': home }[url] ?? {} };
  };
  const patch = async ({ body }: FetcherRequest) => {
    account = { ...account, ...(body as object) };
    return { data: account };
  };
  const store = createAppStore({ fetcher: { get, patch }, handleError() {} } as never as ThunkExtra);
  store.dispatch(getCurrentUnitAndDetails.fulfilled(home, 'home', undefined));
  const screens = { PaymentSelector: PaymentSelectorScreen, VAccountConfirmation: VAccountConfirmationScreen };
  renderScreen(store, screens, { params: { flow: 'rent-vaccount' }, wrapper: WalletProvider });

  // Without the account, the choice would be taken for the first one and dropped.
  const retry = await screen.findByRole('button', { name: 'Try again' });
  isDown = false;
  fireEvent.click(retry);
  fireEvent.click(await screen.findByRole('radio', { name: /^Savings/ }));
  fireEvent.click(screen.getByRole('button', { name: 'Continue' }));
  const row = await screen.findByRole('button', { name: /^Savings/ });
  expect(account).toMatchObject({ paymentPartyId: 2 });

  fireEvent.click(row);
  fireEvent.click((await screen.findAllByRole('radio', { name: /^Checking/ })).at(-1) as HTMLElement);
  await waitFor(() => expect(account).toMatchObject({ paymentPartyId: 1 }));
});

import { renderScreen } from '@app/navigation/test-support';
import { getZelkUser } from '@core/features/auth/actions';
import { loadAutopay } from '@core/features/autopay/state';
import { lenderLoansApi } from '@core/features/bill-pay/use-mortgage-loans';
import { selectFormDrafts } from '@core/features/store/form-drafts';
import { walletApi } from '@core/features/wallet/requests';
import { WalletProvider } from '@core/features/wallet/WalletProvider';
import { navigateUnchecked, navigationRef } from '@core/services/navigation/navigation-ref';
import type { FetcherRequest } from '@core/services/network/types';
import { timeService } from '@core/services/time/time-service';
import { presentedToasts } from '@kit/toasts/presenter';
import { retryFailed } from '@platform/connectivity/failed-requests';
import { act, cleanup, fireEvent, screen, waitFor } from '@testing-library/react';
import type { ComponentType } from 'react';
import { createPaymentStore, showPayment } from '../../parts/test-support';
import { CheckPaymentBlock } from '../bill-pay/parts/kind-blocks';
import CheckAutoPayScreen from '../bill-pay-check/screens/CheckAutoPayScreen';
import LenderAutopaySettings from '../bill-pay-lender/screens/MortgageAutopaySettingsScreen';
import LenderAutopaySetup from '../bill-pay-lender/screens/MortgageAutopaySetupScreen';
import OneTimePaymentScreen from '../mortgage-pay/screens/OneTimePaymentScreen';
import AutopaySettings from './screens/AutopaySettings';
import AutopaySetup from './screens/AutopaySetup';
import { HAS_CHANGED } from './use-save-autopay';

const CARD = { id: 7, uuid: 'card', issuer: 'cardless', isZelkCard: true, brand: 'MASTERCARD', cardNumber: 'token' };
const HOME = {
  uuid: 'unit',
  inNetwork: false,
  propertyManagerPaymentMethod: 'PHYSICAL_CHECK',
  landlord: {
    name: 'Mill Street LLC',
    address: { lineOne: '1 Mill Street', city: 'Denver', state: 'CO', zip: '80202' },
  },
};
const ANSWERS = {
  '/resident/unit': HOME,
  '/wallet': { creditCards: [{ ...CARD, cardNumberLastFour: '0087' }], bankAccounts: [], preFetchedCreditCards: [] },
  '/payment/autopay': { status: 'INACTIVE' },
  '/unit/unit/rpps-loans': { claimedLoans: [{ id: 'loan' }] },
  '/virtual-account': { paymentPartyId: 7, paymentPartyType: 'ZELK_CARD' },
};

const LenderSetup = () => <LenderAutopaySetup route={{ params: { loanId: 'loan' } } as never} />;

afterEach(() => jest.restoreAllMocks());

type Post = (request: FetcherRequest) => Promise<unknown>;

async function pressTurnOn() {
  fireEvent.change(await screen.findByLabelText('Monthly amount'), { target: { value: '900' } });
  await screen.findAllByText(/0087/);
  fireEvent.click(screen.getByRole('button', { name: 'Turn on autopay' }));
}

function turnOn(component: ComponentType, post: Post) {
  showPayment(createPaymentStore({ home: HOME, answers: ANSWERS, post }), component);
  return pressTurnOn();
}

const lastToast = () => presentedToasts().at(-1)?.text;

test('whoever goes back before autopay is sent is told that it wasn’t saved', async () => {
  const post = jest.fn();
  await turnOn(CheckAutoPayScreen, post);
  cleanup();
  await waitFor(() => expect(lastToast()).toBe('We couldn’t save your autopay. Please try again.'));
  expect(post).not.toHaveBeenCalled();
});

test('whoever opens another screen while a lender’s autopay is saved is told that it is on', async () => {
  let answer: (value: object) => void = () => {};
  const post = jest.fn(() => new Promise<object>((resolve) => (answer = resolve)));
  await turnOn(LenderSetup, post);
  fireEvent.click(await screen.findByRole('button', { name: 'I understand' }));
  await waitFor(() => expect(post).toHaveBeenCalled());
  act(() => navigateUnchecked('Elsewhere'));
  await act(async () => answer({ data: { amountCents: 900_00 } }));
  await waitFor(() => expect(lastToast()).toBe('Autopay is on'));
});

test('whoever opens another screen while a check’s autopay is saved doesn’t return to the form of what is on', async () => {
  let answer: (value: object) => void = () => {};
  const post = jest.fn(() => new Promise<object>((resolve) => (answer = resolve)));
  const store = createPaymentStore({ home: HOME, answers: ANSWERS, post });
  const screens = { HomeTabs: <></>, Form: CheckAutoPayScreen, Elsewhere: null };
  renderScreen(store, screens, { routes: [{ name: 'HomeTabs' }, { name: 'Form' }], wrapper: WalletProvider });
  await pressTurnOn();
  await waitFor(() => expect(post).toHaveBeenCalled());
  act(() => navigateUnchecked('Elsewhere'));
  await act(async () => answer({ data: { status: 'ACTIVE' } }));
  await waitFor(() => expect(lastToast()).toBe('Autopay is on'));
  act(() => navigationRef.goBack());
  await waitFor(() => expect(navigationRef.getCurrentRoute()?.name).toBe('HomeTabs'));
});

test.each([
  ['settings', AutopaySettings, 'Autopay is off', 'Autopay on'],
  ['Rent tab', CheckPaymentBlock, 'Off', 'On'],
])('the %s shows an autopay that was saved without an answer, once the member goes back', async (_, page, off, on) => {
  const answers = { ...ANSWERS };
  showPayment(createPaymentStore({ home: HOME, answers }), page);
  await screen.findByText(off);
  act(() => navigateUnchecked('Elsewhere'));
  answers['/payment/autopay'] = { status: 'ACTIVE', autopaymentMethod: 'CARDLESS_CARD', zelkCardId: '7' } as never;
  act(() => navigationRef.goBack());
  await screen.findByText(on);
});

test('a check’s autopay shows as off if the connection went down while it was turned off', async () => {
  const answers = { ...ANSWERS, '/payment/autopay': { id: 'autopay', status: 'ACTIVE', zelkCardId: '7', amount: 900 } };
  const delays: Record<string, Promise<void>> = {};
  const store = createPaymentStore({ home: HOME, answers, delays });
  showPayment(store, CheckAutoPayScreen);
  await screen.findByRole('button', { name: 'Turn off autopay' });
  delays['/payment/autopay'] = Promise.reject(new Error('Network request failed'));
  // The page reads it when the turn-off gets no answer.
  await act(async () => void (await store.dispatch(loadAutopay())));
  Object.assign(answers, { '/payment/autopay': { status: 'INACTIVE' } });
  delete delays['/payment/autopay'];
  await act(async () => retryFailed());
  await screen.findByRole('button', { name: 'Turn on autopay' });
});

test('checks that autopay mails in a way of their own still go that way after a change', async () => {
  const autopay = {
    status: 'ACTIVE',
    autopaymentMethod: 'CARDLESS_CARD',
    zelkCardId: '7',
    amount: 900,
    paymentDayOfMonth: 20,
    checkMailType: 'FEDEX_OVERNIGHT',
  };
  const post = jest.fn<ReturnType<Post>, Parameters<Post>>(async () => ({ data: autopay }));
  const fees: object[] = [];
  const answers = { ...ANSWERS, '/payment/autopay': autopay, '/payment/check/fee': fees };
  showPayment(createPaymentStore({ home: HOME, answers, post }), CheckAutoPayScreen);
  // Nobody agrees to a price that they can't see.
  await screen.findByText('Try again to see what shipping costs');
  fees.push({ mailType: 'FEDEX_OVERNIGHT', fee: 25 });
  fireEvent.click(screen.getByRole('button', { name: 'Try again' }));
  await screen.findByText('$25.00');
  fireEvent.change(screen.getByLabelText('Monthly amount'), { target: { value: '950' } });
  fireEvent.click(screen.getByRole('button', { name: 'Save changes' }));
  await waitFor(() => expect(post).toHaveBeenCalled());
  expect(post.mock.calls[0]?.[0].body).toMatchObject({ amount: 950, checkMailType: 'FEDEX_OVERNIGHT' });
});

test('a form doesn’t undo what another device has changed about a lender’s autopay', async () => {
  const autopay = { id: 'autopay', paymentMethodId: 'card', scheduleDay: 5 };
  const path = '/rpps/loans/loan/autopay';
  const answers: Record<string, unknown> = { ...ANSWERS, [path]: { config: { ...autopay, amountCents: 500_00 } } };
  const post = jest.fn<ReturnType<Post>, Parameters<Post>>(async () => ({ data: autopay }));
  showPayment(createPaymentStore({ home: HOME, answers, post }), LenderSetup);
  await screen.findByDisplayValue('$500.00');
  await screen.findAllByText(/0087/);

  answers[path] = { config: { ...autopay, amountCents: 800_00 } };
  fireEvent.click(screen.getByRole('button', { name: 'Save changes' }));
  fireEvent.click(await screen.findByRole('button', { name: 'I understand' }));
  await screen.findByDisplayValue('$800.00');
  expect(lastToast()).toBe(HAS_CHANGED);
  expect(post).not.toHaveBeenCalled();
});

const RENTAL = { uuid: 'unit', inNetwork: true, parameters: { AUTOPAY_ALLOW_AUTOPAYMENTS: { value: true } } };

test.each([
  ['rent', RENTAL, AutopaySetup],
  ['a check', HOME, CheckAutoPayScreen],
])('a form doesn’t undo what another device has changed about the autopay for %s', async (_, home, Screen) => {
  const autopay = { status: 'ACTIVE', autopaymentMethod: 'CARDLESS_CARD', zelkCardId: '7', paymentDayOfMonth: 20 };
  const post = jest.fn<ReturnType<Post>, Parameters<Post>>(async () => ({ data: autopay }));
  const answers: Record<string, unknown> = {
    ...ANSWERS,
    '/resident/unit': home,
    '/payment/autopay': { ...autopay, amount: 500 },
    '/payment/tenant-ledger': { total: 900 },
    '/payment/rent/fee-schedule': { feeSchedule: [], walletFeeSchedule: [] },
  };
  const store = createPaymentStore({ home, answers, post });
  showPayment(store, Screen);
  await screen.findByDisplayValue('$500.00');
  await screen.findAllByText(/0087/);

  answers['/payment/autopay'] = { ...autopay, amount: 800 };
  // As the list of all autopays does, which opens over the form.
  await act(() => store.dispatch(loadAutopay()));
  fireEvent.click(screen.getByRole('button', { name: 'Save changes' }));
  await screen.findByDisplayValue('$800.00');
  expect(presentedToasts().map(({ text }) => text)).toContain(HAS_CHANGED);
  fireEvent.click(screen.getByRole('button', { name: 'Save changes' }));
  const findSaved = () => post.mock.calls.find(([{ url }]) => url === '/payment/autopay')?.[0].body;
  await waitFor(() => expect(findSaved()).toMatchObject({ amount: 800 }));
});

test('a new cardholder whose lender’s autopay needs a bank account can link one from there', async () => {
  const post = () => Promise.reject({ status: 422, code: 'DEFAULT_BANK_ACCOUNT_NOT_FOUND' });
  const store = createPaymentStore({ home: HOME, answers: ANSWERS, post });
  renderScreen(store, { HomeTabs: LenderSetup, AddBank: null }, { wrapper: WalletProvider });
  await pressTurnOn();
  fireEvent.click(await screen.findByRole('button', { name: 'I understand' }));
  fireEvent.click(await screen.findByRole('button', { name: 'Link a bank account' }));
  await waitFor(() => expect(navigationRef.getCurrentRoute()?.name).toBe('AddBank'));
  act(() => navigationRef.goBack());
  await screen.findByRole('button', { name: 'Turn on autopay' });
  expect(screen.queryByText(/^You need to link your bank account/)).toBeNull();
});

const rent = {
  '/resident/unit': RENTAL,
  '/payment/tenant-ledger': { total: 900 },
  '/payment/rent/fee-schedule': { feeSchedule: [], walletFeeSchedule: [] },
};

test('a bank account that is linked to pay off the Zelk Card doesn’t pay the rent in its place', async () => {
  const post = () => Promise.reject({ status: 422, code: 'DEFAULT_BANK_ACCOUNT_NOT_FOUND' });
  const autopay = { status: 'ACTIVE', autopaymentMethod: 'CARDLESS_CARD', zelkCardId: '7', amount: 500 };
  const answers = { ...ANSWERS, ...rent, '/payment/autopay': { ...autopay, paymentDayOfMonth: 20 } };
  const store = createPaymentStore({ home: RENTAL, answers, post });
  renderScreen(store, { AutopaySetup, AddBank: null, AddPaymentScreenV2: null }, { wrapper: WalletProvider });
  // A look at the form for another method leaves nothing behind.
  fireEvent.click((await screen.findAllByText(/0087/))[0] as HTMLElement);
  fireEvent.click(await screen.findByText('Add a card or bank account'));
  act(() => navigationRef.goBack());
  fireEvent.click(screen.getByRole('button', { name: 'Save changes' }));
  fireEvent.click(await screen.findByRole('button', { name: 'Link a bank account' }));
  const linked = { id: 31, name: 'Checking', achAccount: '4321', verificationStatus: 'VERIFIED', defaultAccount: true };
  answers['/wallet'] = { ...ANSWERS['/wallet'], bankAccounts: [linked] as never[] };
  await act(async () => void store.dispatch(walletApi.util.invalidateTags(['Wallet'])));
  act(() => navigationRef.goBack());
  await screen.findByText(/^Checking ••••4321 pays off/);
  expect(screen.getByTestId('autopay-method').textContent).toMatch(/0087/);
  expect(screen.queryByText(/^You need to link your bank account/)).toBeNull();
});

test.each([
  ['rent', RENTAL, AutopaySetup],
  ['a check', HOME, CheckAutoPayScreen],
  ['a lender', HOME, LenderSetup],
])('a new autopay for %s stays as the member had set it while they look something up', async (_, home, Setup) => {
  const rent = {
    '/payment/tenant-ledger': { total: 900 },
    '/payment/rent/fee-schedule': { feeSchedule: [], walletFeeSchedule: [] },
  };
  const store = createPaymentStore({ home, answers: { ...ANSWERS, '/resident/unit': home, ...rent } });
  const screens = { HomeTabs: null, Setup };
  renderScreen(store, screens, { routes: [{ name: 'HomeTabs' }, { name: 'Setup' }], wrapper: WalletProvider });
  if (home === RENTAL) fireEvent.click(await screen.findByRole('radio', { name: 'Fixed amount' }));
  fireEvent.change(await screen.findByLabelText('Monthly amount'), { target: { value: '650' } });
  act(() => navigationRef.goBack());
  act(() => navigateUnchecked('Setup'));
  await screen.findByDisplayValue('$650');
});

test('an autopay that was turned off leaves its day and Zelk Cash to no other', async () => {
  const autopay = { id: 'old', status: 'ACTIVE', autopaymentMethod: 'CARDLESS_CARD', zelkCardId: '7', amount: 500 };
  const terms = { paymentDayOfMonth: 5, useZelkCash: true };
  const answers: Record<string, unknown> = { ...ANSWERS, '/payment/autopay': { ...autopay, ...terms } };
  const post = async () => {
    answers['/payment/autopay'] = { status: 'INACTIVE' };
    return { data: {} };
  };
  const store = createPaymentStore({ home: HOME, answers, post });
  const routes = [{ name: 'HomeTabs' }, { name: 'Form' }];
  renderScreen(store, { HomeTabs: null, Form: CheckAutoPayScreen }, { routes, wrapper: WalletProvider });
  await screen.findByDisplayValue('$500.00');
  fireEvent.click(screen.getByRole('button', { name: 'Turn off autopay' }));
  fireEvent.click(await screen.findByRole('button', { name: 'Yes, turn it off' }));
  await waitFor(() => expect(navigationRef.getCurrentRoute()?.name).toBe('HomeTabs'));
  expect(selectFormDrafts(store.getState())).toEqual({});
});

test('a lender’s autopay that is turned on again has nothing of what was entered for the first one', async () => {
  const path = '/rpps/loans/loan/autopay';
  const claimedLoans = [{ id: 'loan', suggestedPaymentCents: 1180_00 }];
  const answers: Record<string, unknown> = { ...ANSWERS, '/unit/unit/rpps-loans': { claimedLoans } };
  const sent: unknown[] = [];
  async function post({ url, body }: FetcherRequest) {
    if (url === path) answers[path] = {};
    if (url !== '/rpps/autopay') return { data: answers[url] ?? {} };
    sent.push(body);
    const config = { ...(body as object), id: 'autopay' };
    answers[path] = { config };
    return { data: config };
  }
  const screens = {
    HomeTabs: null,
    OONMortgageAutopaySetup: LenderSetup,
    OONMortgageAutopaySettings: LenderAutopaySettings,
    OONMortgageAutopaySuccess: null,
  };
  renderScreen(createPaymentStore({ home: HOME, answers, post }), screens, { wrapper: WalletProvider });
  const open = (name: string) => act(async () => navigateUnchecked(name, { loanId: 'loan' }));
  const goBack = () => act(async () => navigationRef.goBack());
  async function turnOn() {
    await screen.findAllByText(/0087/);
    fireEvent.click(screen.getByRole('button', { name: 'Turn on autopay' }));
    fireEvent.click(await screen.findByRole('button', { name: 'I understand' }));
    await waitFor(() => expect(navigationRef.getCurrentRoute()?.name).toBe('OONMortgageAutopaySuccess'));
    await goBack();
  }

  await open('OONMortgageAutopaySetup');
  fireEvent.change(await screen.findByLabelText('Monthly amount'), { target: { value: '650' } });
  fireEvent.click(await screen.findByRole('switch', { name: /Use Zelk Cash/ }));
  await goBack();
  await open('OONMortgageAutopaySetup');
  await turnOn();
  await open('OONMortgageAutopaySettings');
  fireEvent.click(await screen.findByRole('button', { name: 'Turn off autopay' }));
  fireEvent.click(await screen.findByRole('button', { name: 'Yes, turn off autopay' }));
  await waitFor(() => expect(navigationRef.getCurrentRoute()?.name).toBe('HomeTabs'));
  await open('OONMortgageAutopaySetup');
  await turnOn();
  expect(sent).toMatchObject([
    { amountCents: 650_00, useZelkCash: true },
    { amountCents: 1180_00, useZelkCash: false },
  ]);
});

const roommateWith = (percentageOfBalance: number) => [
  { id: 'noor', zelkMemberId: 'noor', paymentDayOfMonth: 1, amount: null, status: 'ACTIVE', percentageOfBalance },
];
const walletWith = (first: number, second: number) => ({
  creditCards: [first, second].map((id) => ({ ...CARD, id, uuid: `card${id}`, cardNumberLastFour: `008${id}` })),
  bankAccounts: [1, 2].map((id) => ({
    id,
    name: `Bank ${id}`,
    achAccount: `000${id}`,
    verificationStatus: 'VERIFIED',
    defaultAccount: id === first,
  })),
  preFetchedCreditCards: [],
});
const feeOf = (reason: string, amount: number) => ({ type: 'LATE', reason, charge: { amount }, amount: { amount } });
const payableDays = (...days: string[]) => ({
  restrictions: Object.fromEntries(days.map((day) => [day, { contractualPayment: { payment: { allowed: true } } }])),
});
const splits = { CORVANTA_AUTOPAY_ENABLED: { value: true }, AUTOPAY_PERCENTAGE_SPLIT_ALLOWED_100: { value: true } };
const SHARED = { ...RENTAL, leaseId: 'lease', parameters: { ...RENTAL.parameters, ...splits } };
const MORTGAGE = { uuid: 'unit', inNetwork: false, isMortgage: true, loanUuid: 'loan' };
const MortgagePayment = () => <OneTimePaymentScreen route={{ params: undefined } as never} />;

test.each([
  ['rent autopay', SHARED, AutopaySetup, /^60.*Bank 1/, /^75.*Bank 2/],
  ['a check’s autopay', HOME, CheckAutoPayScreen, /0081/, /0082/],
  ['a lender’s autopay', HOME, LenderSetup, /^\$1,180.*0081/, /^\$1,210.*0082/],
  ['a mortgage payment', MORTGAGE, MortgagePayment, /20, 2027.*\$2,140/, /21, 2027.*\$2,165/],
])('the form of %s that was left as offered has the new offer', async (_, home, Form, first, then) => {
  jest.spyOn(timeService, 'unixTimestamp', 'get').mockReturnValue(Date.parse('2027-03-10T15:00:00Z'));
  const due = { id: 'due', dueDate: '2027-04-01', total: { amount: 2100 } };
  const answers: Record<string, unknown> = {
    ...ANSWERS,
    ...rent,
    '/resident/unit': home,
    '/wallet': walletWith(1, 2),
    '/property/rentals/autopay': roommateWith(40),
    '/unit/unit/rpps-loans': { claimedLoans: [{ id: 'loan', suggestedPaymentCents: 1180_00 }] },
    '/mortgage/fee-schedule': { feeSchedule: [{ paymentMethod: 'ACH', chargeType: 'FIXED_AMOUNT', feeValue: 0 }] },
    '/mortgage/loans/loan/amount-due': { ...due, fees: [feeOf('Late', 40)] },
    '/mortgage/loans/loan/payment-restrictions': payableDays('2027-03-20', '2027-03-21'),
  };
  const store = createPaymentStore({ home, answers });
  store.dispatch(getZelkUser({ zelkMemberId: 'me' }));
  const routes = [{ name: 'HomeTabs' }, { name: 'Form' }];
  renderScreen(store, { HomeTabs: null, Form }, { routes, wrapper: WalletProvider });
  const readForm = () => `${document.querySelector('input')?.value}${document.body.textContent}`;
  await waitFor(() => expect(readForm()).toMatch(first));

  act(() => navigationRef.goBack());
  Object.assign(answers, {
    '/wallet': walletWith(2, 1),
    '/property/rentals/autopay': roommateWith(25),
    '/unit/unit/rpps-loans': { claimedLoans: [{ id: 'loan', suggestedPaymentCents: 1210_00 }] },
    '/mortgage/loans/loan/amount-due': { ...due, fees: [feeOf('Late', 40), feeOf('Returned', 25)] },
    '/mortgage/loans/loan/payment-restrictions': payableDays('2027-03-21'),
  });
  await act(async () => {
    store.dispatch(walletApi.util.invalidateTags(['Wallet']));
    store.dispatch(lenderLoansApi.util.invalidateTags(['LenderLoans']));
  });
  act(() => navigateUnchecked('Form'));
  await waitFor(() => expect(readForm()).toMatch(then));
});

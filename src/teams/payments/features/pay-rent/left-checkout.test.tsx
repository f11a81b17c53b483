import { renderScreen } from '@app/navigation/test-support';
import { setAuthTokens } from '@core/features/auth/state';
import { tenantLedgerGet } from '@core/features/pay-rent/requests';
import { selectBalanceLeft } from '@core/features/pay-rent/selectors';
import type { TenantLedger } from '@core/features/pay-rent/types';
import { paymentRefusedForFunds, selectPaymentReceipt } from '@core/features/payment/state';
import { setPaymentAmountInCents } from '@core/features/payment-checkout/actions';
import { setPaymentMethod } from '@core/features/payment-checkout/choices';
import { getCurrentUnitAndDetails } from '@core/features/residence/requests';
import type { ResidentUnit } from '@core/features/residence/types';
import { getUserGroups } from '@core/features/user/requests';
import { walletApi } from '@core/features/wallet/requests';
import type { WalletBankAccount } from '@core/features/wallet/types';
import { WalletProvider } from '@core/features/wallet/WalletProvider';
import { zelkCardServicingApi } from '@core/features/zelk-card/requests';
import { asCents } from '@core/services/format/money';
import { navigateUnchecked, navigationRef } from '@core/services/navigation/navigation-ref';
import { presentedToasts, toastPresenter } from '@kit/toasts/presenter';
import { StackActions } from '@react-navigation/native';
import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import { createPaymentStore, showPayment, ZELK_CARD } from '../../parts/test-support';
import { withHousingCheckout } from '../housing-checkout/engine/with-housing-checkout';
import { replaceCheckoutBy } from '../housing-checkout/submission/leave-checkout';
import NoFundsScreen from './screens/NoFundsScreen';
import { ReviewAndPayScreen } from './screens/ReviewAndPayScreen';

const Review = withHousingCheckout(ReviewAndPayScreen, { checkoutType: 'inn-rent' });
const bank: WalletBankAccount = {
  id: 31,
  name: 'Checking',
  achAccount: '4321',
  verificationStatus: 'VERIFIED',
  bankAccountSource: 'PLAID',
  defaultAccount: true,
};
const HOME = { uuid: 'home', inNetwork: true };
const ANSWERS: Record<string, unknown> = {
  '/resident/unit': HOME,
  '/wallet': { creditCards: [], bankAccounts: [bank], preFetchedCreditCards: [] },
  '/loyalty/credits/rent': { totalValue: 0 },
  '/loyalty/user': { availablePoints: 0, currentTierName: 'Blue' },
  '/payment/tenant-ledger': { total: 2140, charges: [] },
  '/payment/history/v2': { payments: [], processingPaymentRequests: [] },
  '/payment/rent/fee-schedule': { feeSchedule: [], walletFeeSchedule: [] },
  '/payment/autopay': { status: 'INACTIVE' },
};

function beginPayment(answers: typeof ANSWERS, post: () => Promise<object>) {
  const store = createPaymentStore({ home: HOME, answers, post });
  store.dispatch(setAuthTokens({ idToken: 'id', accessToken: 'access' }));
  store.dispatch(tenantLedgerGet.fulfilled({ total: 2140 }, '1', undefined));
  store.dispatch(setPaymentAmountInCents(asCents(2140_00)));
  store.dispatch(setPaymentMethod(bank));
  return store;
}

beforeEach(() => {
  for (const { key } of presentedToasts()) toastPresenter.dismiss(key);
});

test.each([
  ['all that is due follows a roommate’s payment', 2140_00, 1640, '$1,640.00'],
  ['all that is due takes in a late fee', 2140_00, 2190, '$2,190.00'],
  ['an amount of the member’s own stays', 700_00, 1640, '$700.00'],
  ['the whole rent stays, to be asked about, once nothing is due', 2140_00, 0, '$2,140.00'],
])('at the review, %s', async (_, cents, balanceThen, shown) => {
  const answers = { ...ANSWERS };
  const post = jest.fn(async () => ({ data: {} }));
  const store = beginPayment(answers, post);
  store.dispatch(setPaymentAmountInCents(asCents(cents)));
  showPayment(store, Review);
  const button = await screen.findByRole('button', { name: /^Pay \$/ });
  answers['/payment/tenant-ledger'] = { total: balanceThen, charges: [] };
  fireEvent.click(button);
  await waitFor(() => expect(selectBalanceLeft(store.getState())).toBe(balanceThen));
  await screen.findByRole('button', { name: `Pay ${shown}` });
  expect(post).not.toHaveBeenCalled();
});

test.each(['EnterRent', 'CheckoutV2CustomPaymentAmount'])('nobody goes back from the receipt to %s', (amount) => {
  const steps = { HomeTabs: null, [amount]: null, PaymentSummary: null, PaymentSuccess: null };
  const routes = ['HomeTabs', amount, 'PaymentSummary'].map((name) => ({ name }));
  renderScreen(createPaymentStore({ home: HOME, answers: ANSWERS }), steps, { routes });
  act(() => replaceCheckoutBy('PaymentSuccess'));
  expect(navigationRef.getRootState()?.routes.map(({ name }) => name)).toEqual(['HomeTabs', 'PaymentSuccess']);
});

test.each([
  ['the receipt', 'home', 'after', 2140],
  ['the checkout of the home that they chose meanwhile', 'other', 'after', undefined],
  ['that checkout and hears there of the payment', 'other', 'before', undefined],
])('whoever leaves a checkout while it pays returns to %s', async (_, homeThen, returns, paid) => {
  let answer: (value: object) => void = () => {};
  const post = () =>
    new Promise<object>((resolve) => {
      answer = resolve;
    });
  const store = beginPayment(ANSWERS, post);
  showPayment(store, Review);
  fireEvent.click(await screen.findByRole('button', { name: 'Pay $2,140.00' }));
  await screen.findByTestId('checkout-loader');
  // Nor can a screen reader reach the page meanwhile.
  expect(screen.queryAllByRole('button')).toEqual([]);
  act(() => navigateUnchecked('Elsewhere'));
  function comeBack() {
    const home = { ...HOME, uuid: homeThen } as ResidentUnit;
    act(() => store.dispatch(getCurrentUnitAndDetails.fulfilled(home, 'then', undefined)));
    act(() => navigationRef.goBack());
  }
  if (returns === 'before') comeBack();
  await act(async () => answer({ data: { id: 'p1', status: 'Processing' } }));
  // The checkout doesn't go on saying that it is paying.
  await waitFor(() => expect(screen.queryByTestId('checkout-loader')).toBeNull(), { timeout: 10_000 });
  expect(presentedToasts().at(-1)).toMatchObject({ text: 'Your payment was submitted' });
  if (returns === 'after') comeBack();
  expect(selectPaymentReceipt(store.getState())?.netPaymentAmount).toBe(paid);
});

test('whoever leaves a checkout while it pays, and pays in another one, hears that the first payment is still on its way', async () => {
  let answer: (value: object) => void = () => {};
  const post = jest.fn(() => new Promise<object>((resolve) => (answer = resolve)));
  showPayment(beginPayment(ANSWERS, post), Review);
  fireEvent.click(await screen.findByRole('button', { name: 'Pay $2,140.00' }));
  await waitFor(() => expect(post).toHaveBeenCalled());
  act(() => navigationRef.dispatch(StackActions.replace('HomeTabs')));
  fireEvent.click(await screen.findByRole('button', { name: 'Pay $2,140.00' }));
  await waitFor(() => expect(presentedToasts().at(-1)?.text).toMatch(/^Your last payment is still on its way/));
  expect(post).toHaveBeenCalledTimes(1);
  await act(async () => answer({ data: { id: 'p1', status: 'Processing' } }));
  await waitFor(() => expect(presentedToasts().at(-1)?.text).toBe('Your payment was submitted'));
});

const CASH = { '/v1/checkout/zelk-cash': { eligibleToUseAmountCents: 1500 } };
const walletWith = (card: object) => ({ '/wallet': { ...(ANSWERS['/wallet'] as object), creditCards: [card] } });

test.each<[what: string, isAsked: boolean, answers: typeof ANSWERS, ledger: TenantLedger]>([
  ['could pay their rent', true, {}, {}],
  ['has no Zelk Cash for it', false, { '/v1/checkout/zelk-cash': { eligibleToUseAmountCents: 0 } }, {}],
  ['has nothing left to pay', false, { '/loyalty/credits/rent': { totalValue: 2140 } }, {}],
  ['isn’t taken by their property', false, {}, { acceptablePaymentMethods: ['ACH'] }],
  ['is frozen', false, { '/zelk-card/cards/c21': { cardId: 'c21', accountId: 'a', cardStatus: 'FROZEN' } }, {}],
  ['is somebody else’s', false, walletWith({ ...ZELK_CARD, role: 'PARTNER' }), {}],
])(
  'from a bank account, a member whose Zelk Card %s is asked whether to pay without it: %s',
  async (_, isAsked, answers, ledger) => {
    // An answer would show its receipt seconds later, in another test.
    const post = () => new Promise<object>(() => {});
    const store = beginPayment({ ...ANSWERS, ...walletWith(ZELK_CARD), ...CASH, ...answers }, post);
    store.dispatch(tenantLedgerGet.fulfilled({ total: 2140, ...ledger }, '2', undefined));
    store.dispatch(getUserGroups.fulfilled({ isCardholder: true, groups: [] } as never, 'groups', undefined));
    await store.dispatch(walletApi.endpoints.getWallet.initiate());
    await store.dispatch(zelkCardServicingApi.endpoints.getZelkCard.initiate({ cardId: 'c21' }));
    showPayment(store, Review);
    fireEvent.click(await screen.findByRole('button', { name: /^Pay \$/ }));
    if (isAsked) await screen.findByRole('button', { name: 'Pay without Zelk Mastercard' });
    await act(() => new Promise((resolve) => setTimeout(resolve, 100)));
    expect(screen.queryByRole('button', { name: 'Pay without Zelk Mastercard' }) !== null).toBe(isAsked);
  },
);

test('a card whose fee the service refuses to name is refused with its reason', async () => {
  const message = 'Your property takes up to $2,000.00 a payment by card.';
  const answers = {
    ...ANSWERS,
    get '/payment/rent/fee-schedule'(): never {
      throw { code: 'TOO_MUCH', status: 422, message, humanReadableMessage: true };
    },
  };
  const store = beginPayment(answers, async () => ({ data: {} }));
  store.dispatch(setPaymentMethod({ ...ZELK_CARD, issuer: 'thirdparty', isZelkCard: false }));
  showPayment(store, Review);
  await screen.findByText(message);
});

test('an account that was removed on another phone can’t pay at the review', async () => {
  const answers = { ...ANSWERS };
  const post = jest.fn(async () => ({ data: {} }));
  const store = beginPayment(answers, post);
  showPayment(store, Review);
  await screen.findByRole('button', { name: 'Pay $2,140.00' });
  answers['/wallet'] = { creditCards: [], bankAccounts: [], preFetchedCreditCards: [] };
  await act(() => store.dispatch(walletApi.endpoints.getWallet.initiate(undefined, { forceRefetch: true })));
  await screen.findByText(/can’t be used anymore/);
  fireEvent.click(screen.getByRole('button', { name: 'Pay $2,140.00' }));
  expect(post).not.toHaveBeenCalled();
});

test('rent that was paid meanwhile isn’t paid again from another account without a question', async () => {
  const post = jest.fn(async () => ({ data: { id: 'p1', status: 'Processing' } }));
  const answers = { ...ANSWERS, '/payment/tenant-ledger': { total: 0, charges: [] } };
  const store = beginPayment(answers, post);
  store.dispatch(tenantLedgerGet.fulfilled({ total: 0 }, '2', undefined));
  showPayment(store, NoFundsScreen);
  await screen.findByText('There’s no payment to retry');
  act(() => void store.dispatch(paymentRefusedForFunds({ amount: 2140, accountId: 32, points: 0 })));
  fireEvent.click(await screen.findByRole('radio', { name: /^Checking/ }));
  fireEvent.click(await screen.findByRole('button', { name: 'Pay $2,140.00' }));
  await screen.findByText('You’re paying more than your balance due');
  expect(post).not.toHaveBeenCalled();
});

test('whoever adds an account for rent that theirs had too little for pays from it', async () => {
  const added = { ...bank, id: 32, name: 'Savings', defaultAccount: false };
  const answers = { ...ANSWERS };
  const store = beginPayment(answers, jest.fn());
  store.dispatch(paymentRefusedForFunds({ amount: 2140, accountId: bank.id, points: 0 }));
  renderScreen(store, { NoFundsScreen, AddBank: null }, { wrapper: WalletProvider });
  fireEvent.click(await screen.findByRole('button', { name: 'Add a bank account' }));
  expect(navigationRef.getCurrentRoute()?.name).toBe('AddBank');
  answers['/wallet'] = { creditCards: [], bankAccounts: [bank, added], preFetchedCreditCards: [] };
  await act(async () => void store.dispatch(walletApi.util.invalidateTags(['Wallet'])));
  act(() => navigationRef.goBack());
  await screen.findByRole('button', { name: 'Pay $2,140.00' });
});

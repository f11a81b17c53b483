import { checkoutSettingsApi } from '@core/features/bill-pay/use-checkout-settings';
import { setPaymentAmountInCents } from '@core/features/payment-checkout/actions';
import { setPaymentMethod } from '@core/features/payment-checkout/choices';
import { getCurrentUnitAndDetails } from '@core/features/residence/requests';
import { type AppStore, createAppStore } from '@core/features/store/create-store';
import { setStore } from '@core/features/store/current-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { walletApi } from '@core/features/wallet/requests';
import type { WalletAccount, WalletBankAccount } from '@core/features/wallet/types';
import { asCents } from '@core/services/format/money';
import type { FetcherRequest } from '@core/services/network/types';
import { DAY_MS } from '@core/services/time/durations';
import { presentedToasts } from '@kit/toasts/presenter';
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { Pressable, Text } from 'react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { Provider } from 'react-redux';
import { ZELK_CARD as card } from '../../../parts/test-support';
import { HousingCheckoutProvider, type SubmitPaymentOptions, useHousingCheckout } from './HousingCheckoutProvider';
import type { HousingCheckoutType } from './housing-config';
import { dismissFundingNotice } from './use-update-virtual-account';

const mockVerify = jest.fn();
const mockGoBack = jest.fn();
jest.mock('@core/services/navigation/use-zelk-navigation', () => ({
  useAddPaymentNavigation: () => ({ navigateToBankAccountVerify: mockVerify }),
  useNavigationGoBack: () => mockGoBack,
  useZelkNavigation: () => ({ navigation: { isFocused: () => true, getState() {} } }),
}));

const bank = (verificationStatus: string): WalletBankAccount => ({
  id: 31,
  name: 'Checking',
  achAccount: '4321',
  verificationStatus,
  defaultAccount: true,
});
const PARTY: SubmitPaymentOptions = { paymentPartyId: 21, paymentPartyType: 'ZELK_CARD', useZelkCash: true };

let store: AppStore;
let asked: string[];
let answers: Record<string, unknown>;
const pay = jest.fn(async (_results: object) => {});

async function answer({ url }: FetcherRequest) {
  asked.push(url);
  if (!(url in answers)) throw new Error('out of reach');
  return { data: answers[url] };
}

function PayButton({ options }: { options?: SubmitPaymentOptions }) {
  const { submitPayment, error } = useHousingCheckout();
  return (
    <>
      <Text>{error}</Text>
      <Pressable role="button" onPress={() => void submitPayment(pay, options)}>
        <Text>Pay</Text>
      </Pressable>
    </>
  );
}

/** Draws a checkout and presses its button twice, as a hurried member does. */
async function pressPay(checkoutType: HousingCheckoutType, options?: SubmitPaymentOptions, skipsBalance = false) {
  render(
    <GestureHandlerRootView>
      <Provider store={store}>
        <HousingCheckoutProvider checkoutType={checkoutType} skipPlaidBalanceCheck={skipsBalance}>
          <PayButton options={options} />
        </HousingCheckoutProvider>
      </Provider>
    </GestureHandlerRootView>,
  );
  const button = screen.getByRole('button', { name: 'Pay' });
  await act(async () => {
    fireEvent.click(button);
    fireEvent.click(button);
  });
}

const paidWith = () => pay.mock.calls.map(([results]) => results);
const press = async (name: string) => {
  const button = await screen.findByRole('button', { name });
  await act(async () => void fireEvent.click(button));
};

beforeEach(async () => {
  asked = [];
  answers = { '/wallet': { bankAccounts: [bank('VERIFIED')], creditCards: [card], preFetchedCreditCards: [] } };
  pay.mockClear();
  mockVerify.mockClear();
  store = createAppStore({
    fetcher: { get: answer, patch: answer, post: answer },
    handleError: () => {},
  } as unknown as ThunkExtra);
  setStore(store);
  await store.dispatch(walletApi.endpoints.getWallet.initiate());
  store.dispatch(setPaymentAmountInCents(asCents(200_000)));
  store.dispatch(setPaymentMethod(bank('VERIFIED')));
  asked = [];
});

test('two presses pay rent once, and a bank account is not asked for its balance', async () => {
  await pressPay('inn-rent');
  await waitFor(() => expect(paidWith()).toEqual([{}]));
  expect(asked).toEqual([]);
});

test('why a payment failed stands at its button until the member chooses another method', async () => {
  const message = 'Your bank declined this payment.';
  pay.mockRejectedValueOnce({ status: 409, code: 'DECLINED', message, humanReadableMessage: true });
  await pressPay('inn-rent');
  await screen.findByText(message);
  act(() => void store.dispatch(setPaymentMethod(card)));
  expect(screen.queryByText(message)).toBeNull();
});

test.each(['PENDING_PAYMENT_EXISTS', 'LEASE_VERIFICATION_NEEDED'])(
  'a sheet answers %s, so the button says nothing',
  async (code) => {
    const message = 'Upload your lease first.';
    pay.mockRejectedValueOnce({ status: 409, code, message, humanReadableMessage: true });
    const onError = jest.fn(() => true);
    await pressPay('inn-rent', { onError });
    await waitFor(() => expect(onError).toHaveBeenCalled());
    expect(screen.queryByText(message)).toBeNull();
  },
);

test('a flow that pays through the virtual account needs to know what it draws on', async () => {
  await pressPay('oon-venmo', { paymentPartyId: 21 });
  expect(paidWith()).toEqual([]);
  expect(asked).toEqual([]);
  expect(presentedToasts().map(({ text }) => text)).toContain('Missing payment party information');
});

test('the virtual account is brought in line, and the member knows of the card without a limit', async () => {
  store.dispatch(setPaymentMethod(card));
  answers['/virtual-account'] = { paymentPartyId: 31, paymentPartyType: 'BANK_ACCOUNT' };
  answers['/virtual-account/config'] = {};
  await pressPay('oon-ai', PARTY);
  await press('I understand');
  await waitFor(() => expect(paidWith()).toEqual([{ userConsent: true }]));
  expect(asked.filter((url) => url === '/virtual-account')).toHaveLength(3);

  // The service may have refused it for something else. The member knows by now.
  await press('Pay');
  await waitFor(() => expect(paidWith()).toEqual([{ userConsent: true }, { userConsent: true }]));
});

const FROM_BANK = { paymentPartyId: 31, paymentPartyType: 'BANK_ACCOUNT' };
const WITH_NUMBERS = { ...FROM_BANK, accountNumber: '7712345678' };
const NEW_CARD_NOTICE = /^Bills paid with your Zelk account numbers now use .*, too.$/;

test.each([
  ['CHECK', FROM_BANK, undefined],
  ['CHECK', WITH_NUMBERS, NEW_CARD_NOTICE],
  ['AI', WITH_NUMBERS, undefined],
  ['AI, VACCOUNT', WITH_NUMBERS, NEW_CARD_NOTICE],
  [
    'CHECK',
    { ...PARTY, useZelkCash: false, accountNumber: '7712345678' },
    'Bills paid with your Zelk account numbers now use Zelk Cash, too.',
  ],
])(
  'at a home paid by %s, a member whose account is %j and who pays by card is told %s',
  async (kinds, account, notice) => {
    const home = { uuid: 'home', inNetwork: false };
    store.dispatch(getCurrentUnitAndDetails.fulfilled(home, 'home', undefined));
    answers['/resident/unit'] = home;
    answers['/unit/home/checkout-settings'] = { paymentMethods: kinds.split(', ') };
    await store.dispatch(checkoutSettingsApi.endpoints.getCheckoutSettings.initiate('home'));
    dismissFundingNotice();
    store.dispatch(setPaymentMethod(card));
    answers['/virtual-account'] = account;
    answers['/virtual-account/config'] = {};
    await pressPay('oon-check', PARTY, true);
    await waitFor(() => expect(paidWith()).toHaveLength(1));
    const texts = presentedToasts().map(({ text }) => text);
    if (notice) expect(texts).toContainEqual(expect.stringMatching(notice));
    else expect(texts).not.toContainEqual(expect.stringMatching(/^Bills paid with/));
  },
);

test('a payment that says nothing of Zelk Cash leaves the virtual account’s setting as it is', async () => {
  store.dispatch(setPaymentMethod(card));
  answers['/virtual-account'] = PARTY;
  await pressPay('oon-check', { ...PARTY, useZelkCash: undefined });
  await waitFor(() => expect(paidWith()).toHaveLength(1));
  expect(asked.filter((url) => url === '/virtual-account')).toHaveLength(1);
});

test('turning back from a sheet pays nothing, and the button works again', async () => {
  store.dispatch(setPaymentMethod(card));
  answers['/plaid/account/balance'] = { accountId: 31, availableBalance: 2000 };
  await pressPay('inn-rent', { feeCents: asCents(1) });
  expect(await screen.findByText(/\$2,000.00 available, and you’re paying \$2,000.01/)).toBeTruthy();
  await press('Choose another way to pay');
  expect(paidWith()).toEqual([]);
  expect(mockGoBack).toHaveBeenCalledTimes(1);

  await press('Pay');
  await press('Pay anyway');
  await waitFor(() => expect(paidWith()).toEqual([{}]));
});

test.each<[string, string, HousingCheckoutType]>([
  ['balance', '/plaid/account/balance', 'inn-rent'],
  ['virtual account', '/virtual-account', 'oon-check'],
])('a phone that falls asleep while the %s is read pays nothing hours later, and says so', async (_, url, type) => {
  store.dispatch(setPaymentMethod(card));
  const now = Date.now();
  function wakeUp() {
    jest.spyOn(Date, 'now').mockReturnValue(now + DAY_MS / 3);
    return { ...PARTY, availableBalance: 9000 };
  }
  Object.defineProperty(answers, url, { get: wakeUp });
  await pressPay(type, PARTY);
  await waitFor(() =>
    expect(presentedToasts().map(({ text }) => text)).toContain(
      'Your payment didn’t go through. Nothing was charged. Please try again.',
    ),
  );
  expect(paidWith()).toEqual([]);
  jest.restoreAllMocks();
});

test('the balance of an account that another phone has made the default one is told as that account’s', async () => {
  const household = { ...bank('VERIFIED'), id: 32, name: 'Household', defaultAccount: false };
  answers['/wallet'] = { bankAccounts: [bank('VERIFIED'), household], creditCards: [card], preFetchedCreditCards: [] };
  await store.dispatch(walletApi.endpoints.getWallet.initiate(undefined, { forceRefetch: true }));
  answers['/virtual-account'] = PARTY;
  answers['/plaid/account/balance'] = { accountId: 32, availableBalance: 50 };
  await pressPay('oon-check', PARTY);
  await waitFor(() => expect(paidWith()).toEqual([{}]));

  await act(async () => void store.dispatch(setPaymentMethod(card)));
  await press('Pay');
  expect(await screen.findByText(/^Household/)).toBeTruthy();

  answers['/plaid/account/balance'] = { accountId: 33, availableBalance: 40 };
  await press('Change payment');
  await press('Pay');
  await screen.findByText(/has \$40.00 available/);
  expect(screen.queryByText(/^(Household|Checking)/)).toBeNull();
});

test('a checkout that has its methods on the page stays open when the member wants to change the payment', async () => {
  store.dispatch(setPaymentMethod(card));
  mockGoBack.mockClear();
  answers['/virtual-account'] = PARTY;
  answers['/plaid/account/balance'] = { accountId: 31, availableBalance: 50 };
  await pressPay('oon-check', PARTY);
  await press('Change payment');
  expect([paidWith(), mockGoBack.mock.calls]).toEqual([[], []]);
});

test.each<[string, WalletAccount]>([
  ['another bank account', { ...bank('VERIFIED'), id: 32, defaultAccount: false }],
  ['a debit card', { ...card, id: 22, issuer: 'thirdparty', isZelkCard: false, thirdPartyCardType: 'DEBIT_CARD' }],
])('what the default bank account holds is no reason not to pay with %s', async (_, method) => {
  store.dispatch(setPaymentMethod(method));
  answers['/virtual-account'] = PARTY;
  answers['/plaid/account/balance'] = { accountId: 31, availableBalance: 50 };
  await pressPay('oon-check', PARTY);
  await waitFor(() => expect(paidWith()).toEqual([{}]));
});

test.each<[what: string, flow: HousingCheckoutType, skipsBalance: boolean, sheet: RegExp | undefined]>([
  ['goes on', 'inn-rent', false, undefined],
  ['looks at the card instead', 'oon-venmo', false, /Your card has \$50.00/],
  ['is not even asked', 'oon-venmo', true, undefined],
])('a balance that can not be read %s', async (_, flow, skipsBalance, sheet) => {
  store.dispatch(setPaymentMethod(card));
  answers['/virtual-account'] = PARTY;
  answers['/payment/credit-limit'] = { availableCredit: 50 };
  await pressPay(flow, PARTY, skipsBalance);
  if (flow !== 'inn-rent') await press('I understand');
  if (sheet) expect(await screen.findByText(sheet)).toBeTruthy();
  else await waitFor(() => expect(paidWith()).toHaveLength(1));
  expect(asked.includes('/plaid/account/balance')).toBe(!skipsBalance);
});

test.each<[what: string, method: WalletAccount]>([
  ['pays', bank('PENDING_MICRODEPOSIT_ACH')],
  ['pays off the Zelk Card', card],
])('an account that %s leads to its verification first, and the payment is made after it', async (_, method) => {
  const readWallet = (status: string) => {
    // No account is the default one before it is verified.
    const account = { ...bank(status), defaultAccount: status === 'VERIFIED' };
    answers['/wallet'] = { bankAccounts: [account], creditCards: [card], preFetchedCreditCards: [] };
    return act(() => store.dispatch(walletApi.endpoints.getWallet.initiate(undefined, { forceRefetch: true })));
  };
  await readWallet('PENDING_MICRODEPOSIT_ACH');
  store.dispatch(setPaymentMethod(method));
  await pressPay('inn-rent');
  expect(mockVerify).toHaveBeenCalledWith({ accountId: '31', verificationStatus: 'PENDING_MICRODEPOSIT_ACH' });
  expect(paidWith()).toEqual([]);
  await readWallet('VERIFIED');
  await press('Pay');
  await waitFor(() => expect(paidWith()).toEqual([{}]));
});

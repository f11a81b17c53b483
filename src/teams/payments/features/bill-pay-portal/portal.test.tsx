import { leaveAndReturn } from '@app/navigation/test-support';
import { reset, setPaymentAmountInCents } from '@core/features/payment-checkout/actions';
import { selectPaymentAmountInCents, selectPaymentMethod } from '@core/features/payment-checkout/selectors';
import { asCents } from '@core/services/format/money';
import { navigateUnchecked, navigationRef } from '@core/services/navigation/navigation-ref';
import type { FetcherRequest } from '@core/services/network/types';
import { DAY_MS } from '@core/services/time/durations';
import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import type { ComponentType } from 'react';
import { createPaymentStore, showPayment, ZELK_CARD } from '../../parts/test-support';
import { AIPaymentBlock } from './parts/AIPaymentBlock';
import { portalApi } from './requests';
import AIPaymentCheckoutScreen from './screens/AIPaymentCheckoutScreen';

const HOME = { uuid: 'home', inNetwork: false };
const FETCHED_AT = '2027-04-01T12:00:00Z';

const BANK = { id: 31, name: 'Checking', achAccount: '4321', verificationStatus: 'VERIFIED', defaultAccount: true };

const job = { jobId: 'job', success: true };

const ANSWERS: Record<string, object> = {
  '/resident/unit': HOME,
  '/wallet': { creditCards: [], bankAccounts: [], preFetchedCreditCards: [] },
  '/bill-pay/connection': {
    portalUrl: 'portal.test',
    jobInfo: job,
    lastFetchedBalanceTime: FETCHED_AT,
    isVaccountVerified: true,
  },
  '/bill-pay/connection/balance': { balanceCents: -50_00, accessToken: 'token' },
};

function open(component: ComponentType) {
  const post = jest.fn(async (_: FetcherRequest) => ({ data: {} }));
  const store = createPaymentStore({ home: HOME, answers: ANSWERS, post });
  showPayment(store, component);
  return { post, store };
}

test('a credit at the property’s portal isn’t offered for payment', async () => {
  open(AIPaymentCheckoutScreen);
  expect(await screen.findByRole('button', { name: 'Enter an amount' })).toBeTruthy();
  expect(screen.getByText('Balance due $0.00')).toBeTruthy();
  expect(screen.queryByText('This is more than your balance due.')).toBeNull();
});

test.each(['/wallet', '/virtual-account'])(
  'nobody is asked to choose a method while theirs is loading (%s)',
  async (path) => {
    let answer = () => {};
    const answers = {
      ...ANSWERS,
      '/wallet': { creditCards: [], bankAccounts: [BANK], preFetchedCreditCards: [] },
      '/virtual-account': {},
      '/payment/autopay': { status: 'INACTIVE' },
      '/loyalty/credits/rent': { totalValue: 0 },
      '/payment/rent/fee-schedule': { feeSchedule: [], walletFeeSchedule: [] },
      '/bill-pay/connection/balance': { balanceCents: 1000_00, accessToken: 'token' },
    };
    const delays = { [path]: new Promise<void>((resolve) => (answer = resolve)) };
    showPayment(createPaymentStore({ home: HOME, answers, delays }), AIPaymentCheckoutScreen);
    await screen.findByText('Balance due $1,000.00');
    await act(() => new Promise((resolve) => setTimeout(resolve, 50)));
    const button = () => screen.getByRole('button', { name: /^(Pay|Calculating)/ });
    expect(button().getAttribute('aria-disabled')).toBe('true');
    answer();
    await waitFor(() => expect(button().getAttribute('aria-disabled')).not.toBe('true'));
    expect(screen.getByText(/^Checking/)).toBeTruthy();
  },
);

test('the default bank account doesn’t take the place of the card that pays the portal when that can’t be read', async () => {
  const failure = Promise.reject(new Error('down'));
  failure.catch(() => {});
  const answers = {
    ...ANSWERS,
    '/wallet': { creditCards: [ZELK_CARD], bankAccounts: [BANK], preFetchedCreditCards: [] },
    '/bill-pay/connection/balance': { balanceCents: 1000_00, accessToken: 'token' },
  };
  const store = createPaymentStore({ home: HOME, answers, delays: { '/virtual-account': failure } });
  showPayment(store, AIPaymentCheckoutScreen);
  expect(await screen.findByRole('button', { name: 'Select payment method' })).toBeTruthy();
  await act(() => new Promise((resolve) => setTimeout(resolve, 100)));
  expect(selectPaymentMethod(store.getState())).toBeUndefined();
});

test('the Rent tab calls a credit at the portal a credit, not a negative balance', async () => {
  open(AIPaymentBlock);
  expect(await screen.findByText('You have $50.00 in credit.')).toBeTruthy();
  expect(screen.queryByText(/^-\$/)).toBeNull();
});

test.each([
  ['screen', undefined],
  ['payment of the same amount', 1000_00],
  ['payment of another amount', 250_00],
])('the amount follows a balance that changes while another %s is open', async (_, otherCents) => {
  const path = '/bill-pay/connection/balance';
  const credit = ANSWERS[path] ?? {};
  ANSWERS[path] = { ...credit, balanceCents: 1000_00 };
  const { store } = open(AIPaymentCheckoutScreen);
  const amount = () => selectPaymentAmountInCents(store.getState());
  await waitFor(() => expect(amount()).toBe(1000_00));
  act(() => navigateUnchecked('Elsewhere'));
  if (otherCents !== undefined) {
    act(() => {
      store.dispatch(reset());
      store.dispatch(setPaymentAmountInCents(asCents(otherCents)));
    });
  }
  ANSWERS[path] = { ...credit, balanceCents: 600_00 };
  await act(async () => {
    store.dispatch(portalApi.util.invalidateTags(['PaymentHistory']));
    await new Promise((resolve) => setTimeout(resolve, 50));
  });
  if (otherCents !== undefined) expect(amount()).toBe(otherCents);
  act(() => navigationRef.goBack());
  expect(amount()).toBe(600_00);
  ANSWERS[path] = credit;
});

test('an old balance is fetched anew when the member comes back to the tab, until that fails', async () => {
  const clock = jest.spyOn(Date, 'now').mockReturnValue(Date.parse(FETCHED_AT) + DAY_MS);
  const { post } = open(AIPaymentBlock);
  await screen.findByText('Balance due');
  await leaveAndReturn(() => {
    expect(post).not.toHaveBeenCalled();
    clock.mockReturnValue(Date.parse(FETCHED_AT) + 6 * DAY_MS);
    job.success = false;
  });
  await waitFor(() =>
    expect(post).toHaveBeenCalledWith(expect.objectContaining({ url: '/bill-pay/connection/refresh' })),
  );

  await screen.findByRole('button', { name: 'Log in again' });
  await leaveAndReturn();
  await act(() => new Promise((resolve) => setTimeout(resolve, 50)));
  expect(post).toHaveBeenCalledTimes(1);
  jest.restoreAllMocks();
});

test('a screen reader says the balance that “Refresh” has brought, and not the former one', async () => {
  jest.spyOn(Date, 'now').mockReturnValue(Date.parse(FETCHED_AT) + DAY_MS);
  job.success = true;
  const { store } = open(AIPaymentBlock);
  await screen.findByText('Balance due');
  fireEvent.click(await screen.findByRole('button', { name: 'Refresh' }));
  expect(screen.queryByText(/^Balance due: /)).toBeNull();
  const [path, balancePath] = ['/bill-pay/connection', '/bill-pay/connection/balance'];
  ANSWERS[path] = { ...ANSWERS[path], lastFetchedBalanceTime: '2027-04-02T12:00:00Z' };
  ANSWERS[balancePath] = { ...ANSWERS[balancePath], balanceCents: 600_00 };
  await act(async () => {
    await store.dispatch(portalApi.endpoints.getUserConnectionInfo.initiate(undefined, { forceRefetch: true }));
  });
  expect((await screen.findByText('Balance due: $600.00')).closest('[aria-live=polite]')).toBeTruthy();
  jest.restoreAllMocks();
});

test('a portal’s code that the member put off isn’t asked for again whenever they open the Rent page', async () => {
  const answers = {
    ...ANSWERS,
    '/bill-pay/connection': {
      ...ANSWERS['/bill-pay/connection'],
      jobInfo: { ...job, currentJob: 'EnsureConnection', success: null, mfaRequired: true, updateTime: FETCHED_AT },
    },
  };
  const store = createPaymentStore({ home: HOME, answers });
  const page = showPayment(store, AIPaymentBlock);
  fireEvent.click(await screen.findByRole('button', { name: 'Not now' }));
  await waitFor(() => expect(screen.queryByText('Enter your one-time code')).toBeNull());
  page.unmount();

  showPayment(store, AIPaymentBlock);
  const enterCode = await screen.findByRole('button', { name: 'Enter code' });
  expect(screen.queryByText('Enter your one-time code')).toBeNull();
  fireEvent.click(enterCode);
  expect(await screen.findByText('Enter your one-time code')).toBeTruthy();
});

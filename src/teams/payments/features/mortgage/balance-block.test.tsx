/*
 * Renders mortgage screens and sheets on a store with a faked fetcher, and checks what the member
 * reads and where a press leads. Tests go through one opener, which answers requests from
 * module-level variables and from the autopay and payments that it is given. Most answers are
 * worked out when a request arrives, so a test can change a variable or the payments array in
 * place and have the next read differ. The variables outlive a test, which is why failure switches
 * and loan details are put back at the end.
 */
import { TextDecoder } from 'node:util';
import { renderScreen } from '@app/navigation/test-support';
import { setFlags } from '@core/features/flags/state';
import { invalidateLoan, toPaymentRecord } from '@core/features/mortgage/requests';
import { getCurrentUnitAndDetails } from '@core/features/residence/requests';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { walletApi } from '@core/features/wallet/requests';
import { WalletProvider } from '@core/features/wallet/WalletProvider';
import { navigationRef } from '@core/services/navigation/navigation-ref';
import type { FetcherRequest } from '@core/services/network/types';
import { timeService } from '@core/services/time/time-service';
import { presentedToasts } from '@kit/toasts/presenter';
import { StackActions } from '@react-navigation/native';
import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import { AccessibilityInfo } from 'react-native';
import MortgageAutopaySettings from '../mortgage-autopay/screens/MortgageAutopaySettings';
import MortgageAutopaySetup from '../mortgage-autopay/screens/MortgageAutopaySetup';
import OneTimePaymentScreen from '../mortgage-pay/screens/OneTimePaymentScreen';
import CancelPaymentSheet from './parts/CancelPaymentSheet';
import { MortgageBalanceBlock } from './parts/MortgageBalanceBlock';
import MyLoanScreen from './screens/MyLoanScreen';
import PaymentHistoryScreen from './screens/PaymentHistoryScreen';

// Imports are evaluated before this line, so it serves code that needs the decoder when it runs,
// not while its module loads.
Object.assign(globalThis, { TextDecoder });

/**
 * The loan's id has to match the paths in the table of answers below, which contain
 * "/loans/loan/".
 */
const home = { inNetwork: false, isMortgage: true, loanUuid: 'loan' };
const config = { id: 'autopay', firstPaymentDate: '2027-04-05', nextPaymentDate: '2027-04-05' };

/**
 * The base that tests spread and override: the monthly payment for April 1, scheduled for March
 * 20. It names no account, so tests about payment methods add a paymentAccountId.
 */
const OWN_PAYMENT = {
  id: 'own',
  status: 'scheduled',
  method: 'BANK_ACCOUNT',
  paymentSource: 'ONE_TIME',
  paymentDate: '2027-03-20',
  dueDate: '2027-04-01',
  paymentMode: 'contractual',
  isZelk: true,
  total: { amount: 2100 },
  breakdown: {},
  fees: [],
};

/**
 * This switch and the two after it make one endpoint throw as if offline. They are looked at on
 * each request, so a test can also flip one after a first read has succeeded.
 */
let isAmountDueLost = false;
let arePaymentsLost = false;
let isAutopayLost = false;
/**
 * While this is set, reads of the payments wait for it, which lets a test look at the screen
 * between a change and the refreshed list.
 */
let paymentsRead: Promise<void> | undefined;
/**
 * Unlike the switches, this is read once, when the block is opened. A test has to assign it before
 * that.
 */
let details = {};
/**
 * Answers the DELETE request of a cancellation. Tests replace it to refuse the request or to hold
 * it open.
 */
let cancel = async () => ({ data: {} });
let cardSettings: object[] = [];
/**
 * Called for each wallet request, so a replacement takes effect with the next read. Tests that
 * replace it leave it that way, so a test further down that needs a certain wallet sets its own.
 */
let wallet: () => Promise<{ data: object }> = async () => ({
  data: { creditCards: [], bankAccounts: [], preFetchedCreditCards: [] },
});

function openBlock(
  autopay: Promise<object>,
  payments: { paymentDate?: string; paymentAccountId?: string }[] = [],
  block = <MortgageBalanceBlock />,
) {
  // Built once per call, which fixes the loan details and card settings for this store. Assigning
  // those variables later doesn't change its answers.
  const answers: Record<string, object> = {
    '/mortgage/loans/loan/amount-due': {
      id: 'due',
      dueDate: '2027-04-01',
      lateDate: '2027-04-17',
      total: { amount: 2100 },
    },
    '/mortgage/loans/loan/details': details,
    '/mortgage/fee-schedule': {},
    '/resident/unit': home,
    '/zelk-card/cards/frozen': { cardId: 'frozen', accountId: 'account', cardStatus: 'FROZEN' },
    '/zelk-card/cards/frozen/account/settings': cardSettings,
  };
  async function get({ url, params }: FetcherRequest) {
    if (url.endsWith('/autopay') && isAutopayLost) throw new Error('offline');
    if (url.endsWith('/autopay')) return autopay;
    if (url === '/wallet') return wallet();
    if (url.endsWith('/amount-due') && isAmountDueLost) throw new Error('offline');
    if (url.endsWith('/payments') && arePaymentsLost) throw new Error('offline');
    // Only waits, then goes on to the filter below. Payments that a test removes before it
    // resolves the promise are therefore missing from the answer.
    if (url.endsWith('/payments')) await paymentsRead;
    const [since, until] = [String(params?.startDate), String(params?.endDate)];
    // The end is exclusive: asked from 2027-04-01 until 2027-05-01, a payment of April 30 is
    // returned and one of May 1 isn't. ISO dates sort correctly as text. A payment without a date
    // is treated as dated on the first day asked for.
    const isAsked = ({ paymentDate = since }) => paymentDate >= since && paymentDate < until;
    // A URL that has no entry in the table is answered with the payments, so a new endpoint needs
    // an entry or a condition of its own.
    return { data: answers[url] ?? { payments: payments.filter(isAsked) } };
  }
  // The cast allows a fake with only these members. The arrow function around `cancel` looks the
  // variable up on each call, so a test can replace it after the store has been created.
  const store = createAppStore({
    fetcher: { get, delete: () => cancel() },
    // Reported errors are dropped, so tests of failures go by what the screen shows.
    handleError: () => {},
  } as unknown as ThunkExtra);
  store.dispatch(setFlags({ appMortgageAutopaySheets: true }));
  // Stores the home as if its request had succeeded, so that the first render already has a loan
  // to ask about.
  store.dispatch(getCurrentUnitAndDetails.fulfilled(home, '1'));
  // The texts given for the two other routes are what tests look for to tell where a press has
  // led. A test that passes its own block has it shown in place of the Rent tab's.
  renderScreen(
    store,
    { HomeTabs: block, MortgageOneTimePayment: 'Payment form', MortgageAutopaySetup: 'Autopay setup' },
    { wrapper: WalletProvider },
  );
  return store;
}

test('the loan waits until it is known whether autopay is on, so that the first press is answered', async () => {
  const { promise, resolve } = Promise.withResolvers<object>();
  openBlock(promise);
  // Autopay is still unanswered here. The search has to fail for a whole second, which shows that
  // the loan is held back and not merely slow to appear.
  await expect(screen.findByText('Next payment', {}, { timeout: 1000 })).rejects.toThrow();
  resolve({ data: { isAllowed: true, autopaymentConfig: config } });
  fireEvent.click(await screen.findByRole('button', { name: 'Make a payment' }));
  expect(await screen.findByText('Autopay is on for this loan')).toBeTruthy();
});

// Cancelling is possible in all three rows, editing only for the autopay of a delinquent loan. The
// advice to choose another account goes with editing, since it would be of no use to someone who
// can't follow it.
test.each([
  ['payment', 'ONE_TIME', 'DELINQUENT', false],
  ['autopay', 'AUTO_PAY', 'DELINQUENT', true],
  ['autopay', 'AUTO_PAY', 'OUTBOUND_TRANSFER', false],
])(
  'a %s that will still be drawn shows with a loan that can’t be paid in the app',
  async (noun, paymentSource, status, canEdit) => {
    // March 10 lies before the payment's date of March 20, so the payment is still to come.
    const clock = jest.spyOn(timeService, 'unixTimestamp', 'get').mockReturnValue(Date.parse('2027-03-10T15:00:00Z'));
    details = { status };
    // The wallet has no account "gone", so the payment lacks a usable payment method.
    const payment = { ...OWN_PAYMENT, paymentSource, paymentAccountId: 'gone' };
    openBlock(Promise.resolve({ data: { isAllowed: false } }), [payment]);
    await screen.findByText('Important Notice');
    fireEvent.click(await screen.findByText('$2,100.00'));
    expect(await screen.findByRole('button', { name: `Cancel ${noun}` })).toBeTruthy();
    expect(screen.queryByRole('button', { name: `Edit ${noun}` }) !== null).toBe(canEdit);
    expect(screen.queryByText(/Choose another one so/) !== null).toBe(canEdit);
    details = {};
    clock.mockRestore();
  },
);

test('with a loan that can’t be paid in the app, payments that couldn’t be loaded aren’t passed over', async () => {
  details = { status: 'DELINQUENT' };
  arePaymentsLost = true;
  // The fetcher throws for the payments only. The loan itself loads, and the message has to appear
  // although the loan can't be paid here anyway.
  openBlock(Promise.resolve({ data: { isAllowed: false } }));
  expect(await screen.findByText(/^We couldn’t load your upcoming payments/)).toBeTruthy();
  arePaymentsLost = false;
  details = {};
});

test('a payment is past due from midnight in New York on, also on a tab that stays open', async () => {
  // New York is four hours behind UTC in April, so this is 23:59:59 on April 1, the last second of
  // the due date.
  const clock = jest.spyOn(timeService, 'unixTimestamp', 'get').mockReturnValue(Date.parse('2027-04-02T03:59:59Z'));
  openBlock(Promise.resolve({ data: { isAllowed: true } }));
  expect(await screen.findByText('Due April 1')).toBeTruthy();
  clock.mockReturnValue(Date.parse('2027-04-02T04:00:00Z'));
  // Nothing is pressed or dispatched after the clock moves on, so the block has to notice the new
  // day by itself. The longer timeout gives it time to do so.
  expect(await screen.findByText('Was due April 1', {}, { timeout: 5000 })).toBeTruthy();
  clock.mockRestore();
});

/**
 * An autopay that runs at the servicer. It comes under a key of its own, apart from the
 * `autopaymentConfig` of an autopay that was set up here.
 */
const externalOn = (nextPaymentDate: string) => ({
  externalAutopaymentConfig: { recurrence: 'MONTHLY', nextPaymentDate },
});
/**
 * Called without a month, it overrides the due date of the base payment with undefined rather than
 * keeping April 1.
 */
const onItsWay = (dueDate?: string) => [{ ...OWN_PAYMENT, status: 'pending', paymentDate: '2027-04-02', dueDate }];

// On April 3 the payment is two days past due and late from April 17. An autopay on April 5 comes
// in time, one on May 5 doesn't. A payment on its way counts unless it is known to be for another
// month, so a missing month gets the benefit of the doubt.
test.each<[string, object, object[], boolean]>([
  ['the servicer’s autopay in time', externalOn('2027-04-05'), [], false],
  ['the servicer’s autopay too late', externalOn('2027-05-05'), [], true],
  ['this month’s payment on its way', {}, onItsWay('2027-04-01'), false],
  ['a payment on its way that doesn’t say for which month', {}, onItsWay(), false],
  ['last month’s payment on its way', {}, onItsWay('2027-03-01'), true],
])('past the due date, with %s, a late fee is warned of', async (_, autopay, payments, isWarned) => {
  const clock = jest.spyOn(timeService, 'unixTimestamp', 'get').mockReturnValue(Date.parse('2027-04-03T15:00:00Z'));
  openBlock(Promise.resolve({ data: { isAllowed: true, ...autopay } }), payments);
  // Some rows expect no warning, and a query for something absent would pass on an empty screen.
  // Waiting for the list first gives it meaning.
  await screen.findByText('Upcoming payments');
  expect(screen.queryByText(/^Pay before April 17/) !== null).toBe(isWarned);
  clock.mockRestore();
});

// As long as the money may still arrive, the month counts as taken care of and a second payment is
// held up by a notice. From the start of a return on, the month is open again, and the press goes
// straight to the form.
test.each([
  ['pending', 'Due April 1', 'Your payment is on its way'],
  ['initiated', 'Due April 1', 'Your payment is on its way'],
  ['retry scheduled', 'Due April 1', 'Your payment is on its way'],
  ['return started', 'Was due April 1', 'Payment form'],
  ['return completed', 'Was due April 1', 'Payment form'],
])(
  'while this month’s payment is “%s”, the loan says “%s”, and another payment leads to “%s”',
  async (status, due, next) => {
    const clock = jest.spyOn(timeService, 'unixTimestamp', 'get').mockReturnValue(Date.parse('2027-04-03T15:00:00Z'));
    openBlock(
      Promise.resolve({ data: { isAllowed: true } }),
      onItsWay('2027-04-01').map((payment) => ({ ...payment, status })),
    );
    await screen.findByText(due);
    // This text comes from the autopay row and shows that autopay has been read before the button
    // is pressed.
    await screen.findByText('Off');
    fireEvent.click(screen.getByRole('button', { name: 'Make a payment' }));
    await screen.findByText(next);
    clock.mockRestore();
  },
);

test.each([
  [true, 'Autopay setup'],
  [false, 'Zelk autopay isn’t available right now'],
])('the servicer’s monthly autopay is offered to be moved only if that is allowed: %s', async (isAllowed, next) => {
  openBlock(Promise.resolve({ data: { isAllowed, ...externalOn('2027-04-05') } }));
  const row = await screen.findByRole('button', { name: /^Autopay with UWM/ });
  // The row can be pressed in both cases. Without permission it must not promise the move, and the
  // press explains instead of opening the setup.
  expect(row.textContent?.includes('Move it to Zelk')).toBe(isAllowed);
  fireEvent.click(row);
  await screen.findByText(next);
});

test('a monthly payment that was scheduled with the servicer counts, too', async () => {
  const clock = jest.spyOn(timeService, 'unixTimestamp', 'get').mockReturnValue(Date.parse('2027-04-03T15:00:00Z'));
  // Drawn on April 6, before the loan is late on the 17th, so no warning is due although the
  // payment wasn't made here.
  const payment = { ...OWN_PAYMENT, isZelk: false, paymentDate: '2027-04-06', paymentAccountId: 'servicer' };
  openBlock(Promise.resolve({ data: { isAllowed: true } }), [payment]);
  await screen.findByText('Off');
  expect(screen.queryByText(/^Pay before April 17/)).toBeNull();
  fireEvent.click(screen.getByRole('button', { name: 'Make a payment' }));
  await screen.findByText('You already have a payment scheduled');
  clock.mockRestore();
});

test('a payment scheduled for more than a month ahead shows, and comes up before another one', async () => {
  // The fetcher returns only payments within the dates asked for, so the payment of April 1
  // appears only if the block asks far enough ahead. The autopay run of May 5 must stay out of the
  // list all the same.
  const clock = jest.spyOn(timeService, 'unixTimestamp', 'get').mockReturnValue(Date.parse('2027-03-01T15:00:00Z'));
  const autopayRun = { ...OWN_PAYMENT, id: 'later', paymentSource: 'AUTO_PAY', paymentDate: '2027-05-05' };
  openBlock(Promise.resolve({ data: { isAllowed: true } }), [
    { ...OWN_PAYMENT, paymentDate: '2027-04-01' },
    autopayRun,
  ]);
  await screen.findByRole('button', { name: /Apr 1, 2027/ });
  expect(screen.queryByText(/May 5, 2027/)).toBeNull();
  await screen.findByText('Off');
  fireEvent.click(screen.getByRole('button', { name: 'Make a payment' }));
  await screen.findByText('You already have a payment scheduled');
  clock.mockRestore();
});

const statusMessage = 'Your bank declined this payment.';
/**
 * Failed on April 2 for the month due on April 1. The message is what the notice has to show once
 * it is pressed.
 */
const FAILED = { ...OWN_PAYMENT, paymentDate: '2027-04-02', status: 'failed', statusMessage };

// Only a payment of the same day that is on its way silences the notice. A canceled one or one
// that is merely scheduled for later leaves the failure worth telling.
test.each([
  ['nothing else', [], true],
  ['a canceled one', [{ paymentDate: '2027-04-03', status: 'cancellation completed' }], true],
  ['a scheduled one', [{ paymentDate: '2027-04-05' }], true],
  ['another of the same day', [{ status: 'pending' }], false],
])('a failed payment, followed by %s, is told of: %s', async (_, others, isTold) => {
  const clock = jest.spyOn(timeService, 'unixTimestamp', 'get').mockReturnValue(Date.parse('2027-04-03T15:00:00Z'));
  // The order of the spreads matters: the row's own values override the default status
  // "scheduled", and the id comes last so that it differs from the failed payment's. The last row
  // thus keeps the date of April 2 and is pending.
  const later = others.map((other) => ({ ...FAILED, status: 'scheduled', ...other, id: 'later' }));
  openBlock(Promise.resolve({ data: { isAllowed: true } }), [FAILED, ...later]);
  await screen.findByText('Off');
  const notice = screen.queryByText('There was an issue processing your payment.');
  expect(notice !== null).toBe(isTold);
  if (notice) {
    fireEvent.click(notice);
    expect(await screen.findByText(statusMessage)).toBeTruthy();
  }
  clock.mockRestore();
});

test.each([
  ['AUTO_PAY', true],
  ['ONE_TIME', false],
])('autopay’s own page tells of a failed payment that was made by %s: %s', async (paymentSource, isTold) => {
  const clock = jest.spyOn(timeService, 'unixTimestamp', 'get').mockReturnValue(Date.parse('2027-04-03T15:00:00Z'));
  const autopay = { isAllowed: true, autopaymentConfig: config };
  const run = { ...FAILED, paymentSource };
  openBlock(Promise.resolve({ data: autopay }), [run], <MortgageAutopaySettings />);
  await screen.findByText('Next payment April 5');
  // Lets reads that are still under way finish, so that a missing notice is not just one that
  // hasn't appeared yet.
  await act(async () => {});
  const notice = screen.queryByText('There was an issue processing your payment.');
  expect(notice !== null).toBe(isTold);
  if (notice) {
    fireEvent.click(notice);
    await screen.findByText(statusMessage);
  }
  clock.mockRestore();
});

// Autopay on April 5 pays April before it is late, so a press brings up the notice about autopay.
// A run on May 5 would come too late for April, so the member gets to the form directly.
test.each([
  ['2027-04-05', 'Autopay is on for this loan'],
  ['2027-05-05', 'Payment form'],
])(
  'with autopay’s next payment on %s and April’s late on the 17th, a payment leads to “%s”',
  async (nextPaymentDate, next) => {
    const autopaymentConfig = { ...config, nextPaymentDate };
    // The run in the list has the same date as the autopay configuration, so both sources tell the
    // same story.
    const run = { ...OWN_PAYMENT, paymentSource: 'AUTO_PAY', paymentDate: nextPaymentDate };
    openBlock(Promise.resolve({ data: { isAllowed: true, autopaymentConfig } }), [run]);
    await screen.findByText('On');
    fireEvent.click(screen.getByRole('button', { name: 'Make a payment' }));
    await screen.findByText(next);
  },
);

test.each([
  ['is still due', '2027-04-01', true],
  ['has been paid', '2027-03-01', false],
])('a payment that was returned weeks ago is told of while its month %s', async (_, dueDate, isTold) => {
  // Three weeks after the failed payment of April 2. The loan asks for April's amount, so a
  // returned payment for April is still open, while March must have been paid in the meantime.
  const clock = jest.spyOn(timeService, 'unixTimestamp', 'get').mockReturnValue(Date.parse('2027-04-23T15:00:00Z'));
  const returned = { ...FAILED, status: 'return completed', dueDate };
  openBlock(Promise.resolve({ data: { isAllowed: true } }), [returned]);
  await screen.findByText('Off');
  expect(screen.queryByText('There was an issue processing your payment.') !== null).toBe(isTold);
  clock.mockRestore();
});

/**
 * The uuid matches the card paths in the opener's table, whose answer there has the status FROZEN.
 * The wallet itself doesn't say that the card is frozen.
 */
const card = { id: 21, uuid: 'frozen', brand: 'MASTERCARD', cardNumberLastFour: '4412', issuer: 'cardless' };
const loadFrozenCard = async () => ({
  data: { creditCards: [{ ...card, isZelkCard: true }], bankAccounts: [], preFetchedCreditCards: [] },
});

test('an autopay whose Zelk Card is frozen doesn’t count as taking care of the payment', async () => {
  const clock = jest.spyOn(timeService, 'unixTimestamp', 'get').mockReturnValue(Date.parse('2027-04-03T15:00:00Z'));
  wallet = loadFrozenCard;
  // By its date this run would come before April 17 and prevent the warning. Only the frozen card
  // makes it not count.
  const run = { ...OWN_PAYMENT, paymentSource: 'AUTO_PAY', paymentDate: '2027-04-05', paymentAccountId: 'frozen' };
  const autopaymentConfig = { ...config, paymentAccountId: 'frozen' };
  openBlock(Promise.resolve({ data: { isAllowed: true, autopaymentConfig } }), [run]);
  await screen.findByText(/^Pay before April 17/);
  // In the list of upcoming payments and in the autopay row.
  expect(await screen.findAllByText('Zelk Card is frozen')).toHaveLength(2);
  fireEvent.click(screen.getByRole('button', { name: /Apr 5, 2027/ }));
  await screen.findByText('This payment can’t be made while your Zelk Card is frozen.');
  // The sheet from the press before is still open over the page. With `hidden`, the query also
  // finds a button that is outside the accessibility tree.
  fireEvent.click(screen.getByRole('button', { name: 'Make a payment', hidden: true }));
  await screen.findByText('Payment form');
  clock.mockRestore();
});

test('whoever pays bi-weekly can’t add a monthly autopay, also by a link', async () => {
  const clock = jest.spyOn(timeService, 'unixTimestamp', 'get').mockReturnValue(Date.parse('2027-03-10T15:00:00Z'));
  const half = { ...OWN_PAYMENT, paymentSource: 'BI_WEEKLY', isZelk: false };
  // The setup screen is rendered directly, as when it is reached by a link, so no button on the
  // way there could have stopped the member.
  openBlock(Promise.resolve({ data: { isAllowed: true } }), [half], <MortgageAutopaySetup />);
  expect(await screen.findByText('You’re on a bi-weekly schedule')).toBeTruthy();
  clock.mockRestore();
});

// The canceled payment was for April 1, and the loan is late from April 17. A run on April 15 for
// the same month takes over in time, one on April 20 does so too late, and one for May 1 leaves
// April unpaid. The last two rows keep the good date and fail on the account instead.
test.each([
  ['2027-04-15', '2027-04-01', undefined, 'Autopay will make this monthly payment on April 15 instead.'],
  ['2027-05-15', '2027-05-01', undefined, 'Autopay won’t make this monthly payment. Make another one for April 1.'],
  [
    '2027-04-20',
    '2027-04-01',
    undefined,
    'Autopay won’t make this monthly payment until April 20. Make it yourself to avoid a late fee.',
  ],
  ['2027-04-15', '2027-04-01', 'frozen', 'Autopay can’t make this monthly payment while your Zelk Card is frozen.'],
  [
    '2027-04-15',
    '2027-04-01',
    'gone',
    'Autopay can’t make this monthly payment until you choose a new payment method for it.',
  ],
])(
  'canceling a payment that autopay left to the member, whose next one is on %s for %s from account %s',
  async (paymentDate, dueDate, paymentAccountId, text) => {
    wallet = loadFrozenCard;
    const clock = jest.spyOn(timeService, 'unixTimestamp', 'get').mockReturnValue(Date.parse('2027-03-10T15:00:00Z'));
    const autopay = { ...OWN_PAYMENT, id: 'next', paymentSource: 'AUTO_PAY', paymentDate, dueDate, paymentAccountId };
    // Before the cancellation the list holds a run for May. The expected text of most rows differs
    // from what this list would give, so it has to come from a list that is read afterwards.
    const payments = [OWN_PAYMENT, { ...autopay, paymentDate: '2027-05-15', dueDate: '2027-05-01' }];
    const sheet = <CancelPaymentSheet show payment={toPaymentRecord(OWN_PAYMENT)} onClose={() => {}} />;
    openBlock(Promise.resolve({ data: { isAllowed: true } }), payments, sheet);
    const confirm = await screen.findByText('Yes, cancel payment');
    // Changed in place, because the fetcher filters this same array on each read. Both payments
    // go, and the run that the row describes takes their place.
    payments.splice(0, 2, autopay);
    fireEvent.click(confirm);
    expect(await screen.findByText(text)).toBeTruthy();
    clock.mockRestore();
  },
);

test('whoever cancels a payment for a month that they also scheduled with the servicer isn’t asked for another', async () => {
  const clock = jest.spyOn(timeService, 'unixTimestamp', 'get').mockReturnValue(Date.parse('2027-03-10T15:00:00Z'));
  // Its next run is for May, so on its own it would lead to the advice to make another payment for
  // April.
  const autopay = { ...OWN_PAYMENT, id: 'next', paymentSource: 'AUTO_PAY', dueDate: '2027-05-01' };
  // The servicer doesn't always say for which month one is.
  const other = { ...OWN_PAYMENT, id: 'servicer', isZelk: false, dueDate: undefined };
  const payments = [OWN_PAYMENT, other, autopay];
  const sheet = <CancelPaymentSheet show payment={toPaymentRecord(OWN_PAYMENT)} onClose={() => {}} />;
  openBlock(Promise.resolve({ data: { isAllowed: true } }), payments, sheet);
  const confirm = await screen.findByText('Yes, cancel payment');
  // Takes out the canceled payment, which is the first. The servicer's payment stays and has to
  // count for April although it names no month.
  payments.shift();
  fireEvent.click(confirm);
  expect(await screen.findByText('You won’t be charged.')).toBeTruthy();
  clock.mockRestore();
});

test('whoever leaves the page while their payment is being canceled hears that it wasn’t', async () => {
  // Holds the cancellation open, so that the member can leave while it is still undecided.
  const { promise, reject } = Promise.withResolvers<{ data: object }>();
  cancel = () => promise;
  const sheet = <CancelPaymentSheet show payment={toPaymentRecord(OWN_PAYMENT)} onClose={() => {}} />;
  openBlock(Promise.resolve({ data: { isAllowed: true } }), [OWN_PAYMENT], sheet);
  fireEvent.click(await screen.findByText('Yes, cancel payment'));
  // Replacing the route, rather than putting another on top of it, takes the page with the sheet
  // away before the answer comes.
  await act(async () => navigationRef.dispatch(StackActions.replace('MortgageOneTimePayment')));
  reject({ isAxiosError: true, response: { status: 409, data: {} } });
  // The sheet is gone by now, so the failure has to reach the member as a toast, and the list of
  // presented toasts is checked instead of the screen.
  await waitFor(() => expect(JSON.stringify(presentedToasts())).toContain('Your cancellation didn’t go through'));
  cancel = async () => ({ data: {} });
});

// The refusal is the same 409 in both rows. What the member reads depends on the payment's status:
// one that is already canceled is as good as a success, one that is being drawn is not.
test.each([
  ['a co-borrower has canceled meanwhile', 'cancellation completed', 'Payment canceled'],
  ['is already being drawn', 'pending', 'We had trouble canceling this payment'],
])('a refused cancellation of a payment that %s says so', async (_, status, title) => {
  const clock = jest.spyOn(timeService, 'unixTimestamp', 'get').mockReturnValue(Date.parse('2027-03-10T15:00:00Z'));
  cancel = () => Promise.reject({ isAxiosError: true, response: { status: 409, data: {} } });
  const sheet = <CancelPaymentSheet show payment={toPaymentRecord(OWN_PAYMENT)} onClose={() => {}} />;
  const payments = [{ ...OWN_PAYMENT, status }];
  openBlock(Promise.resolve({ data: { isAllowed: true } }), payments, sheet);
  fireEvent.click(await screen.findByText('Yes, cancel payment'));
  await screen.findByText(title);
  cancel = async () => ({ data: {} });
  clock.mockRestore();
});

test('after canceling, also a phone’s screen reader says so, and nothing of autopay from a list of before', async () => {
  const say = jest.spyOn(AccessibilityInfo, 'announceForAccessibility');
  const clock = jest.spyOn(timeService, 'unixTimestamp', 'get').mockReturnValue(Date.parse('2027-03-10T15:00:00Z'));
  // This list is never changed, so a read after the cancellation still contains the canceled
  // payment. Its autopay run for May must not lead to a remark about April.
  const payments = [OWN_PAYMENT, { ...OWN_PAYMENT, id: 'next', paymentSource: 'AUTO_PAY', dueDate: '2027-05-01' }];
  const sheet = <CancelPaymentSheet show payment={toPaymentRecord(OWN_PAYMENT)} onClose={() => {}} />;
  openBlock(Promise.resolve({ data: { isAllowed: true } }), payments, sheet);
  fireEvent.click(await screen.findByText('Yes, cancel payment'));
  await screen.findByText('Payment canceled');
  await act(async () => {});
  expect(screen.queryByText(/^Autopay won’t/)).toBeNull();
  // Searching for "ancel" catches the word with a large or a small first letter. The exact list
  // also fails if the same news is announced twice.
  expect(say.mock.calls.flat().filter((text) => text.includes('ancel'))).toEqual(['Payment canceled']);
  clock.mockRestore();
});

test('whoever turns autopay off returns to a list without its next payment', async () => {
  const clock = jest.spyOn(timeService, 'unixTimestamp', 'get').mockReturnValue(Date.parse('2027-03-10T15:00:00Z'));
  const payments = [{ ...OWN_PAYMENT, paymentSource: 'AUTO_PAY' }];
  openBlock(Promise.resolve({ data: { isAllowed: true, autopaymentConfig: config } }), payments);
  fireEvent.click(await screen.findByText('Mar 20, 2027'));
  fireEvent.click(await screen.findByRole('button', { name: 'Cancel autopay' }));
  const { promise, resolve } = Promise.withResolvers<void>();
  // The list has been read once by now. The next read, after autopay is turned off, hangs until
  // the promise is resolved.
  paymentsRead = promise;
  fireEvent.click(await screen.findByText('Yes, turn off autopay'));
  await screen.findByText('Autopay is off');
  fireEvent.click(screen.getByRole('button', { name: /Done/ }));
  await act(async () => {});
  // The press on Done came while the list was still being read, so the sheet has to stay open.
  // This query throws if it has closed.
  screen.getByText('Autopay is off');
  // Removed before the promise is resolved, because the fetcher filters the array only after
  // waiting. The refreshed list then no longer has the run.
  payments.pop();
  await act(async () => resolve());
  fireEvent.click(await screen.findByRole('button', { name: 'Done' }));
  await waitFor(() => expect(screen.queryByText('Autopay is off')).toBeNull());
  expect(screen.queryByText('Mar 20, 2027')).toBeNull();
  paymentsRead = undefined;
  clock.mockRestore();
});

test('autopay from a bank that needs the member to sign in again says so on the Rent tab and on its own page', async () => {
  const bank = { id: 1, accountId: 31, name: 'Checking', achAccount: '1111', verificationStatus: 'VERIFIED' };
  const bankAccounts = [{ ...bank, plaidErrorCode: 'ITEM_LOGIN_REQUIRED' }];
  wallet = async () => ({ data: { creditCards: [], bankAccounts, preFetchedCreditCards: [] } });
  // The wallet gives the account as the number 31 and autopay names it as the text "31". The two
  // have to be recognized as the same account.
  const autopay = { isAllowed: true, autopaymentConfig: { ...config, paymentAccountId: '31' } };
  // Both are rendered together on one store, so they show the same bank and must not disagree
  // about it.
  const both = (
    <>
      <MortgageBalanceBlock />
      <MortgageAutopaySettings />
    </>
  );
  openBlock(Promise.resolve({ data: autopay }), [], both);
  await screen.findByRole('button', { name: /^Autopay\s*Relink required/ });
  await screen.findByRole('button', { name: /^Relink required for Checking/ });
});

test('a payment that is scheduled from such a bank says so in the list, and leads there', async () => {
  const clock = jest.spyOn(timeService, 'unixTimestamp', 'get').mockReturnValue(Date.parse('2027-03-10T15:00:00Z'));
  const bank = { id: 1, accountId: 31, name: 'Checking', achAccount: '1111', verificationStatus: 'VERIFIED' };
  const bankAccounts = [{ ...bank, plaidErrorCode: 'ITEM_LOGIN_REQUIRED' }];
  wallet = async () => ({ data: { creditCards: [], bankAccounts, preFetchedCreditCards: [] } });
  openBlock(Promise.resolve({ data: { isAllowed: true } }), [{ ...OWN_PAYMENT, paymentAccountId: '31' }]);
  // Pressing the row has to lead to a place where this very bank can be linked again, which the
  // button with its name shows.
  fireEvent.click(await screen.findByRole('button', { name: /Relink required/ }));
  await screen.findByRole('button', { name: /^Relink required for Checking/ });
  clock.mockRestore();
});

test('autopay that was off doesn’t read as off after a change that couldn’t be read again', async () => {
  const store = openBlock(Promise.resolve({ data: { isAllowed: true } }), [], <MortgageAutopaySettings />);
  await screen.findByText('Autopay is off');
  // The first read has succeeded and says that autopay is off. The next one fails, and the earlier
  // answer must not be shown as if it still held.
  isAutopayLost = true;
  store.dispatch(invalidateLoan());
  await screen.findByText('We couldn’t load your autopay');
  expect(screen.queryByText('Autopay is off')).toBeNull();
  isAutopayLost = false;
});

test('a wallet that failed to load doesn’t read as one without autopay’s account', async () => {
  wallet = async () => Promise.reject(new Error('offline'));
  const autopay = { isAllowed: true, autopaymentConfig: { ...config, paymentAccountId: '31' } };
  openBlock(Promise.resolve({ data: autopay }), [], <MortgageAutopaySettings />);
  expect(await screen.findByText('We couldn’t load your payment method')).toBeTruthy();
  // An account that can't be looked up is not the same as one that is missing. Asking for a new
  // payment method here would make the member replace one that may be fine.
  expect(screen.queryByText('Choose a new payment method so autopay can run.')).toBeNull();
});

test.each([
  ['here can be edited or canceled', true, 'Edit payment'],
  ['with the servicer is changed there', false, /^This payment was scheduled with UWM/],
])('a payment of the history that was scheduled %s', async (_, isZelk, shown) => {
  const clock = jest.spyOn(timeService, 'unixTimestamp', 'get').mockReturnValue(Date.parse('2027-03-10T15:00:00Z'));
  // The servicer's payment is by mailed check, and its details are expected to leave out the
  // payment method.
  const payment = { ...OWN_PAYMENT, isZelk, method: isZelk ? 'BANK_ACCOUNT' : 'MAILED_CHECK' };
  openBlock(Promise.resolve({ data: { isAllowed: true } }), [payment], <PaymentHistoryScreen />);
  fireEvent.click(await screen.findByRole('button', { name: /Mar 20, 2027/ }));
  expect(await screen.findByText(shown)).toBeTruthy();
  expect(screen.queryByText('Select a scheduled payment to edit or cancel') !== null).toBe(isZelk);
  expect(screen.queryByText('Payment method') !== null).toBe(isZelk);
  clock.mockRestore();
});

test.each([
  ['GOOD_STANDING', 100],
  ['DELINQUENT', 0],
])('the autopay of a loan in %s is said to earn %i points', async (status, points) => {
  // Has to come before the opener, which fixes the loan details for its store. The bank and the
  // autopay are the same in both rows, so the status alone decides on the points.
  details = { status };
  const bank = { id: 1, accountId: 31, name: 'Checking', achAccount: '1111', verificationStatus: 'VERIFIED' };
  wallet = async () => ({ data: { creditCards: [], bankAccounts: [bank], preFetchedCreditCards: [] } });
  const autopay = { isAllowed: true, autopaymentConfig: { ...config, paymentAccountId: '31' } };
  openBlock(Promise.resolve({ data: autopay }), [], <MortgageAutopaySettings />);
  expect(await screen.findByText(`${points} Zelk Points`)).toBeTruthy();
  details = {};
});

// The card would otherwise seem to earn nothing. The first row turns that around by a field of the
// autopay configuration, the second by a setting of the card.
test.each([
  ['Zelk Cash', true, []],
  ['housing rewards', false, [{ key: 'rewards.earn_option', value: 'HOUSING_ONLY' }]],
])('autopay that earns points with %s isn’t said to earn none', async (_, useZelkCash, settings) => {
  wallet = loadFrozenCard;
  cardSettings = settings;
  const autopay = { ...config, paymentAccountId: 'frozen', useZelkCash };
  openBlock(
    Promise.resolve({ data: { isAllowed: true, autopaymentConfig: autopay } }),
    [],
    <MortgageAutopaySettings />,
  );
  await screen.findByText('Use Zelk Cash');
  // Retries, because a 0 may stand there until the card's settings have been read.
  await waitFor(() => expect(screen.queryByText('0 Zelk Points')).toBeNull());
});

// The wallet is empty in both rows. An account that the servicer describes exists, even if it
// belongs to someone else, so autopay counts as on. With no description, nothing shows that it can
// still pay.
test.each([
  ['describes, as a co-borrower’s,', 'On', { type: 'BANK_ACCOUNT', accountInformation: { last4: '5120' } }],
  ['doesn’t know', 'Needs a payment method', undefined],
])('autopay from an account outside this wallet that the servicer %s reads %s', async (_, status, paymentAccount) => {
  wallet = async () => ({ data: { creditCards: [], bankAccounts: [], preFetchedCreditCards: [] } });
  const clock = jest.spyOn(timeService, 'unixTimestamp', 'get').mockReturnValue(Date.parse('2027-04-03T15:00:00Z'));
  const account = { paymentAccountId: 'other', paymentAccount };
  const run = { ...OWN_PAYMENT, paymentSource: 'AUTO_PAY', paymentDate: '2027-04-05', paymentAccountId: 'other' };
  const autopay = { isAllowed: true, autopaymentConfig: { ...config, ...account } };
  openBlock(Promise.resolve({ data: autopay }), [run]);
  // Anchored at both ends, so the row's name may hold nothing besides the title and this one
  // status.
  await screen.findByRole('button', { name: new RegExp(`^Autopay ?${status}$`) });
  const isWell = status === 'On';
  expect(screen.queryByText(isWell ? 'Scheduled' : /^Pay before April 17/)).toBeTruthy();
  // The problem shows twice, on the run in the list and in the autopay row, just as with a frozen
  // card.
  expect(screen.queryAllByText('Needs a payment method')).toHaveLength(isWell ? 0 : 2);
  clock.mockRestore();
});

// A payment from an account that isn't in the wallet may well go through, so the member is asked
// to check it and not told that it lacks a payment method. With the status undefined, the details
// say nothing against the loan.
test.each([
  ['a loan', undefined],
  ['a loan that has moved to another servicer', 'OUTBOUND_TRANSFER'],
])('a co-borrower’s scheduled payment for %s doesn’t read as one that can’t be made', async (_, status) => {
  details = { status };
  const clock = jest.spyOn(timeService, 'unixTimestamp', 'get').mockReturnValue(Date.parse('2027-03-10T15:00:00Z'));
  wallet = async () => ({ data: { creditCards: [], bankAccounts: [], preFetchedCreditCards: [] } });
  openBlock(Promise.resolve({ data: { isAllowed: true } }), [{ ...OWN_PAYMENT, paymentAccountId: 'other' }]);
  fireEvent.click(await screen.findByText('Check payment method'));
  await screen.findByText(/^This payment is from an account that isn’t in your wallet/);
  expect(screen.queryByText('Needs a payment method')).toBeNull();
  details = {};
  clock.mockRestore();
});

// The edited payment's id is that of the base payment, so the form finds it in the list. The
// member's only own account is the checking account, which the form fills in and which would take
// the place of the other one.
test.each([
  ['Autopay', <MortgageAutopaySetup key="autopay" />],
  ['This payment', <OneTimePaymentScreen key="pay" route={{ params: { editPaymentId: 'own' } } as never} />],
])('whoever edits what a co-borrower’s account pays is told that theirs would replace it: %s', async (what, form) => {
  const clock = jest.spyOn(timeService, 'unixTimestamp', 'get').mockReturnValue(Date.parse('2027-03-10T15:00:00Z'));
  const bank = { id: 1, accountId: 31, name: 'Checking', achAccount: '1111', verificationStatus: 'VERIFIED' };
  wallet = async () => ({ data: { creditCards: [], bankAccounts: [bank], preFetchedCreditCards: [] } });
  const account = { paymentAccountId: 'other', paymentAccount: { type: 'BANK_ACCOUNT' } };
  const autopay = { isAllowed: true, autopaymentConfig: { ...config, ...account } };
  openBlock(Promise.resolve({ data: autopay }), [{ ...OWN_PAYMENT, paymentAccountId: 'other' }], form);
  // Waits until the form shows the member's own bank, because the hint makes sense only once there
  // is something to replace the other account with.
  await screen.findByText(/^Checking/);
  expect(screen.queryByText(new RegExp(`^${what} is paid from an account that isn’t in your wallet`))).toBeTruthy();
  clock.mockRestore();
});

test('autopay goes on with the number that took the place of its card', async () => {
  const autopayOn = (paymentAccountId: string) => ({
    data: { isAllowed: true, autopaymentConfig: { ...config, paymentAccountId } },
  });
  const walletWith = (uuid: string) => async () => ({
    data: {
      creditCards: [{ id: 21, uuid, brand: 'MASTERCARD', cardNumberLastFour: '4412', issuer: 'cardless' }],
      bankAccounts: [],
      preFetchedCreditCards: [],
    },
  });
  // Kept in a variable because the promise resolves to this very object: changing it later changes
  // what the next read of autopay returns.
  const autopay = autopayOn('former');
  wallet = walletWith('former');
  const { dispatch } = openBlock(Promise.resolve(autopay));
  await screen.findByText('On');
  // Autopay and the wallet change to the new number together, as when a card is replaced.
  Object.assign(autopay, autopayOn('new'));
  wallet = walletWith('new');
  // Only the wallet is marked as outdated. Autopay must not go on being matched by the former
  // number, which the new wallet no longer has.
  await act(async () => void dispatch(walletApi.util.invalidateTags(['Wallet'])));
  // Gives reads that follow from the first one time to finish, so that the check sees the settled
  // state.
  await act(async () => {});
  expect(screen.queryByText('On')).toBeTruthy();
});

// The loan's own page remains of use without the amount due, since it still leads to the servicer.
// The other two have nothing to show without it and say so.
test.each([
  ['the loan’s page', 'Manage with UWM', <MyLoanScreen key="page" />],
  ['its autopay', 'We couldn’t load your loan', <MortgageAutopaySettings key="autopay" />],
  ['the Rent tab', 'We couldn’t load your loan', <MortgageBalanceBlock key="block" />],
])('where the amount due couldn’t be loaded, %s shows “%s”', async (_, text, block) => {
  isAmountDueLost = true;
  openBlock(Promise.resolve({ data: { isAllowed: true } }), [], block);
  expect(await screen.findByText(text)).toBeTruthy();
  isAmountDueLost = false;
});

test.each([
  ['GOOD_STANDING', true],
  ['PAID_IN_FULL', false],
])('the page of a loan in %s leads to what paying it off takes: %s', async (status, isOffered) => {
  details = { status };
  openBlock(Promise.resolve({ data: { isAllowed: true } }), [], <MyLoanScreen />);
  // Shows that the page has loaded, so that the missing payoff entry of a loan that is already
  // paid means something.
  await screen.findByText('Documents');
  expect(screen.queryByText('Payoff') !== null).toBe(isOffered);
  details = {};
});

test.each([
  ['a payment', <OneTimePaymentScreen key="pay" route={{ params: undefined } as never} />],
  ['autopay', <MortgageAutopaySetup key="autopay" />],
])('while an older app may not pay a mortgage, a link to %s leads to the reason', async (_, form) => {
  const { dispatch } = openBlock(Promise.resolve({ data: { isAllowed: true } }), [], form);
  // No real version reaches 999.0.0, so the running app counts as too old. The payload of the
  // variant is itself JSON text, hence the separate stringify.
  const value = JSON.stringify({ minAppVersion: '999.0.0', outagePayments: ['inn-mortgage'] });
  const variant = { name: 'on', enabled: true, payload: { type: 'json', value } };
  const name = 'appIsPaymentOutageEnabled';
  // The flag changes after the form has been opened, so a form that is already showing has to give
  // way to the reason as well.
  act(() => void dispatch(setFlags({ [name]: { name, enabled: true, variant } })));
  expect(await screen.findByText('Update your app to continue making payments.')).toBeTruthy();
});

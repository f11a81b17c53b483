/*
 * Runs the hooks and functions behind paying rent against a scripted service, and checks which
 * requests go out, what the store holds and what the member is told. Each test gets a new store
 * whose reads are answered from a table by path and whose writes are recorded before they succeed
 * or fail. Changing the table between two steps stands for something that happened elsewhere, such
 * as a payment on another phone. The store goes both to the React provider and to setStore,
 * because hooks read the one and plain functions the other. Toasts and the focus flag live outside
 * it and are put back separately.
 */
import { TextDecoder } from 'node:util';
import { updatePM } from '@app/shared/payee/requests';
import { useSaveAutopay } from '@app/teams/payments/features/autopay/use-save-autopay';
import { useFeeAmount } from '@app/teams/payments/features/fees/use-fee-amount';
import { useBalanceRecheck } from '@app/teams/payments/features/pay-by-check/use-balance-recheck';
import { useAmountEntry } from '@app/teams/payments/features/payment-amount/use-amount-entry';
import { logoutUser } from '@core/features/auth/actions';
import { setAuthTokens } from '@core/features/auth/state';
import { tenantLedgerGet } from '@core/features/pay-rent/requests';
import { selectPendingPaymentsTotal } from '@core/features/pay-rent/selectors';
import { paymentRefusedForFunds, selectPaymentReceipt, selectRefusedPayment } from '@core/features/payment/state';
import { reset, setPaymentAmountInCents } from '@core/features/payment-checkout/actions';
import { setPaymentMethod } from '@core/features/payment-checkout/choices';
import { selectPaymentAmountInCents, selectPaymentMethod } from '@core/features/payment-checkout/selectors';
import { getRentCreditTotal } from '@core/features/rent-credits/requests';
import { getCurrentUnitAndDetails } from '@core/features/residence/requests';
import { selectUnitUuid } from '@core/features/residence/selectors';
import { type AppStore, createAppStore } from '@core/features/store/create-store';
import { setStore } from '@core/features/store/current-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { useGetWalletQuery } from '@core/features/wallet/requests';
import type { WalletAccount, WalletBankAccount } from '@core/features/wallet/types';
import { mapVenmoBalanceToPaymentMethod } from '@core/features/wallet/venmo';
import { asCents, asDollars, ZERO_POINTS } from '@core/services/format/money';
import type { FetcherRequest } from '@core/services/network/types';
import { closeAttempt, saveAttempt } from '@core/services/submission/open-attempts';
import type { OpenAttempt } from '@core/services/submission/types';
import { DAY_MS } from '@core/services/time/durations';
import { presentedToasts, toastPresenter } from '@kit/toasts/presenter';
import { fingerprintKit } from '@platform/fingerprint';
import { act, renderHook, waitFor } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { useDuplicatePaymentDetection } from '../use-duplicate-payment-detection';
import { PaymentMayBeProcessingError, PaymentNotSentError, PendingPaymentExistsError } from './errors';
import { dismissPaymentFailure, handlePaymentError } from './handle-payment-error';
import { recheckRent } from './recheck';
import { getRentSubmission, useIsOtherHomeAwaited } from './rent-submission';
import { useRefusedPayment } from './use-refused-payment';
import { useRentPaymentQuote } from './use-rent-payment-quote';
import { useSubmitOneTimeRentPayment } from './use-submit-one-time-payment';
import { useSubmitRentPayment } from './use-submit-payment';
// Reads the wallet again after a refusal.
import '@app/teams/platform/features/submission/SubmissionSheet';

// Jest’s browser-like environment lacks this global. Imports are evaluated before this line, so it
// helps code that decodes while a test runs, not code that does so on loading.
Object.assign(globalThis, { TextDecoder });

/**
 * The id has to match bankAccountId in the fee schedule below, or no fee would be found for this
 * account. Tests of a refused payment use 32 for the account that had too little money.
 */
const bank: WalletBankAccount = { id: 31, name: 'Checking', achAccount: '4321', verificationStatus: 'VERIFIED' };

const mockNavigateTo = jest.fn();
/**
 * Read each time isFocused is called, so a test can leave the screen and come back without
 * rendering again. The setup before each test doesn’t restore it.
 */
let mockIsFocused = true;
jest.mock('@core/services/navigation/use-zelk-navigation', () => ({
  useZelkNavigation: () => ({
    navigateTo: mockNavigateTo,
    navigation: { isFocused: () => mockIsFocused, getState: () => undefined },
  }),
}));

let store: AppStore;
let answers: Record<string, unknown>;
let isDown: Set<string>;
let paid: unknown[];
/** The service books a payment, but its response is lost. */
let isAnswerLost: boolean;
let isRefused: boolean;

/**
 * Looks up the store on rendering, not on definition, so each test’s hooks get the store that its
 * own setup has made.
 */
const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;

/**
 * Serves the reads only; writes go through post and ignore isDown. An answer may be a function of
 * the query, as the fee schedule is, because the fee depends on the amount that is asked about.
 */
async function answer({ url, params }: FetcherRequest) {
  if (isDown.has(url)) throw Object.assign(new Error('down'), { response: { status: 422 } });
  const given = answers[url];
  return { data: typeof given === 'function' ? given(params) : given };
}

// Toasts are dismissed by hand since they outlive the store. The answers are built anew because
// tests overwrite single entries.
beforeEach(() => {
  isDown = new Set();
  paid = [];
  isAnswerLost = false;
  isRefused = false;
  mockNavigateTo.mockClear();
  for (const { key } of presentedToasts()) toastPresenter.dismiss(key);
  // The figures fit together: rent credit takes $40 off, 1000 points are worth $5.50 and the bank
  // account costs 1%. A payment of 600 is thus charged as 560 plus a fee of 5.60. The conversion
  // gives $5.50 whatever number of points is asked about.
  answers = {
    '/resident/unit': { uuid: 'home', inNetwork: true },
    '/loyalty/credits/rent': { totalValue: 40 },
    '/loyalty/user': { availablePoints: 1000, currentTierName: 'Blue' },
    '/loyalty/points/conversion': { pointsValue: 5.5 },
    '/payment/tenant-ledger': { total: 2140, charges: [] },
    '/payment/autopay': { status: 'INACTIVE' },
    '/payment/history/v2': { payments: [], processingPaymentRequests: [] },
    '/payment/rent/fee-schedule': ({ chargeAmount }: { chargeAmount: number }) => ({
      feeSchedule: [],
      walletFeeSchedule: [
        {
          paymentMethod: 'ACH',
          chargeType: 'PERCENTAGE',
          feeValue: 1,
          bankAccountId: 31,
          netFeeAmount: chargeAmount / 100,
        },
      ],
    }),
  };
  const post = async ({ body }: FetcherRequest) => {
    // Recorded before the outcome is decided, so refused requests and those with a lost answer
    // count as sent too.
    paid.push(body);
    if (isRefused) throw Object.assign(new Error('gone'), { response: { status: 404 } });
    if (isAnswerLost) throw Object.assign(new Error('Network Error'), { code: 'ERR_NETWORK' });
    return { data: { id: 'p1', status: 'Processing' } };
  };
  store = createAppStore({ fetcher: { get: answer, post }, handleError: () => {} } as unknown as ThunkExtra);
  // Functions such as recheckRent take the store from getStore, not from React. Were this another
  // store than the provider’s, their changes would never reach the hooks under test.
  setStore(store);
  // Needed for more than the requests: recheckRent throws and the receipt is withheld when nobody
  // is signed in.
  store.dispatch(setAuthTokens({ idToken: 'id', accessToken: 'access' }));
  // Puts the ledger and the home in the store as if already loaded, so hooks have them on their
  // first render. The minimum of 500 is what the amount entry is tested against.
  store.dispatch(tenantLedgerGet.fulfilled({ total: 2140, minimumAmount: 500 }, '1', undefined));
  store.dispatch(getCurrentUnitAndDetails.fulfilled({ uuid: 'home', inNetwork: true }, '1'));
});

// Once the change to 2040 has been told, that is the balance to compare with, so the same press
// then passes. The 900 belongs to another home and says nothing about the one the check was
// written for, so no change is reported.
test('a check is held back once for each change of the balance, unless another home is selected by now', async () => {
  const { result } = renderHook(useBalanceRecheck, { wrapper });
  const press = () => act(() => result.current());
  expect(await press()).toBeUndefined();
  answers['/payment/tenant-ledger'] = { total: 2040 };
  expect(await press()).toBe('Your balance due changed from $2,140.00 to $2,040.00.');
  expect(await press()).toBeUndefined();
  answers['/resident/unit'] = { uuid: 'other', inNetwork: true };
  answers['/payment/tenant-ledger'] = { total: 900 };
  expect(await press()).toBeUndefined();
});

// 49,999 cents is one cent below the minimum of $500, and a refused amount must leave the store as
// it was. An accepted one is kept twice in different units: 600 dollars in payRent and 60,000
// cents in paymentCheckout.
test('an amount is stored in both forms or refused with its reason', () => {
  const { result } = renderHook(() => useAmountEntry(), { wrapper });
  act(() => expect(result.current.confirm(49_999)).toBeUndefined());
  expect(result.current.error).toMatch(/not pay less than \$500.00/);
  expect(store.getState().paymentCheckout.amountInCents).toBe(0);
  act(() => expect(result.current.confirm(60_000)).toBe('checkout'));
  expect(result.current.error).toBeUndefined();
  const { payRent, paymentCheckout } = store.getState();
  expect([payRent.oneTimePaymentForm.amount, paymentCheckout.amountInCents]).toEqual([600, 60_000]);
});

describe('what paying waits for', () => {
  // Enters $600 through the same hook as the screen does, and leaves the method open so that each
  // test can choose when to set it.
  const open = () => {
    const entry = renderHook(() => useAmountEntry(), { wrapper });
    act(() => void entry.result.current.confirm(60_000));
    return renderHook(useRentPaymentQuote, { wrapper }).result;
  };

  test('amount, method, credit and fee, each for the payment as it stands', async () => {
    const result = open();
    expect(result.current.waitsFor).toBe('method');
    act(() => void store.dispatch(setPaymentMethod(bank)));
    // Choosing the method isn’t enough for a quote: the credit decides what is charged, and the
    // fee is asked for that amount. The result is 600 − 40 = 560 with a fee of 5.60.
    expect(result.current.quote).toBeUndefined();
    await waitFor(() =>
      expect(result.current.quote).toMatchObject({
        amount: 600,
        rentCreditAmount: 40,
        netPaymentAmount: 560,
        feeAmount: 5.6,
        unitUuid: 'home',
      }),
    );
  });

  // A failed read must not count as a credit of zero by itself, or the member would pay $40 more
  // without knowing. After their consent the fee is 1% of the whole 600, so 6 and not 5.60.
  test('a credit that can not be read is left out only when the member says so', async () => {
    isDown.add('/loyalty/credits/rent');
    const result = open();
    act(() => void store.dispatch(setPaymentMethod(bank)));
    await waitFor(() => expect(result.current).toMatchObject({ waitsFor: 'rentCredit', hasFailed: true }));
    act(() => void result.current.payWithoutRentCredit());
    await waitFor(() =>
      expect(result.current.quote).toMatchObject({ rentCreditAmount: 0, feeAmount: 6, isRentCreditLeftOut: true }),
    );
  });

  test('an unknown fee is no fee of zero', async () => {
    isDown.add('/payment/rent/fee-schedule');
    const result = open();
    act(() => void store.dispatch(setPaymentMethod(bank)));
    await waitFor(() => expect(result.current).toMatchObject({ waitsFor: 'fee', hasFailed: true }));
    // The outage ends first, and only then does the retry ask again. Until that succeeds there is
    // no quote, so nobody can agree to a price without its fee.
    isDown.clear();
    act(() => result.current.retry());
    await waitFor(() => expect(result.current.quote?.feeAmount).toBe(5.6));
  });
});

describe('what a member is told', () => {
  const navigateTo = jest.fn();
  // Returns only the toasts that this one call has added. The former failure is dismissed before
  // counting, so that its removal can’t shift where the slice begins.
  const told = (e: unknown, account?: typeof bank) => {
    dismissPaymentFailure();
    const before = presentedToasts().length;
    handlePaymentError({ e, amount: 2140, account, pointAmount: 1000, navigateTo, dispatch: store.dispatch });
    return presentedToasts()
      .slice(before)
      .map(({ text }) => text);
  };
  const noFunds = { code: 'INSUFFICIENT_FUNDS', status: 402, message: 'Too little', humanReadableMessage: true };

  // The service’s own words are shown when it marks them as readable; the 500 lacks that mark and
  // gets the general text. An unknown outcome shows no failure at all but leads to the Rent tab,
  // where the payment may yet turn up.
  test('after a refusal, a lost answer and a second press', () => {
    expect(told({ code: 'X', status: 422, message: 'Your card expired', humanReadableMessage: true })).toEqual([
      'Your payment didn’t go through. Your card expired',
    ]);
    expect(told({ code: 'X', status: 500, message: 'stack trace' })[0]).toMatch(/Nothing was charged/);
    expect(told(new PaymentMayBeProcessingError())).toEqual([]);
    expect(navigateTo).toHaveBeenCalledWith('RentHome');
    expect(told(new PaymentNotSentError())).toEqual([]);
  });

  // Only a refusal that names its account can offer to pay from another one. Without the account
  // the same error is an ordinary toast, even though its code says that money was short.
  test('too little money leads to another account, with what was refused', () => {
    expect(told(noFunds, bank)).toEqual([]);
    expect(navigateTo).toHaveBeenCalledWith('NoFunds');
    expect(selectRefusedPayment(store.getState())).toMatchObject({ amount: 2140, accountId: 31, points: 1000 });
    expect(told(noFunds)).toEqual(['Your payment didn’t go through. Too little']);
  });

  // The logout is dispatched before the payment is awaited, so it falls between the press and the
  // end. Neither a receipt nor a refused payment may be left in the store for whoever signs in
  // next.
  test('nothing of a payment that ends after they have signed out', async () => {
    store.dispatch(paymentRefusedForFunds({ amount: 2140, accountId: 32, points: 0 }));
    const { result } = renderHook(() => useRefusedPayment({ openWarningSheet: () => {} }), { wrapper });
    await act(async () => {
      const paying = result.current.payFrom(bank);
      store.dispatch(logoutUser.fulfilled(undefined, '1', undefined));
      await paying;
    });
    expect(told(noFunds, bank)).toEqual([]);
    expect([selectPaymentReceipt, selectRefusedPayment].map((select) => select(store.getState()))).toEqual([
      undefined,
      undefined,
    ]);
  });
});

test.each([
  ['rent-payment:home', false],
  ['rent-payment:cabin', true],
  ['mortgage-payment:loan', false],
  ['mortgage-payment:cabin-loan', true],
])('without an answer, %s is for another home: %s', (name, isOther) => {
  // This home has both a unit and a loan, so an open attempt under either name is its own. Only
  // the two names with a cabin in them belong elsewhere.
  store.dispatch(getCurrentUnitAndDetails.fulfilled({ uuid: 'home', isMortgage: true, loanUuid: 'loan' }, '1'));
  const now = Date.now();
  saveAttempt({ name, idempotencyKey: name, contentHash: 'h', openedAt: now, lastSentAt: now });
  expect(renderHook(useIsOtherHomeAwaited, { wrapper }).result.current).toBe(isOther);
  closeAttempt(name);
});

// An empty history proves that a payment was never made only if it is the right home’s.
// getRentSubmission fixed the home before the switch, so the second look-up notices the difference
// and throws, which leaves the outcome unknown instead of calling the payment unsent.
test('a payment that only another home’s history lacks may still have gone through', async () => {
  const { lookUp } = getRentSubmission();
  const attempt = { idempotencyKey: 'lost' } as OpenAttempt;
  await expect(lookUp?.(attempt)).resolves.toBeUndefined();
  answers['/resident/unit'] = { uuid: 'other', inNetwork: true };
  await expect(lookUp?.(attempt)).rejects.toThrow('another home');
});

// The lost key isn’t in the history, but the history differs from what the store knew, which was
// nothing yet. That alone makes lookUp fetch the ledger again. It doesn’t wait for the ledger,
// hence the waitFor.
test('the balance no longer asks for what autopay has paid while a lost payment was looked up', async () => {
  const { lookUp } = getRentSubmission();
  answers['/payment/tenant-ledger'] = { total: 2140, pendingPaymentsTotal: 2140, charges: [] };
  answers['/payment/history/v2'] = { payments: [{ id: 'autopay', requestId: 'autopay', status: 'Processing' }] };
  await lookUp?.({ idempotencyKey: 'lost' } as OpenAttempt);
  await waitFor(() => expect(selectPendingPaymentsTotal(store.getState())).toBe(2140));
});

// Each row prepares its form and returns the function that saves it. The preparation has to run
// before the switch, while the store still shows the first home.
test.each<[string, () => () => Promise<unknown>]>([
  [
    'an autopay',
    () => {
      const { result } = renderHook(useSaveAutopay, { wrapper });
      return () =>
        result.current({ payWithPointsStrategy: 'DISABLED', payInFull: true, paymentDayOfMonth: 1 }, undefined);
    },
  ],
  ['a landlord', () => () => store.dispatch(updatePM({ propertyManagerName: 'Mill Street LLC' }))],
])('%s is saved only for the home on screen', async (_, open) => {
  const save = open();
  answers['/resident/unit'] = { uuid: 'other', inNetwork: true };
  await act(save);
  expect(paid).toEqual([]);
  // The app follows the switch, and the next save is meant for the home that it shows then.
  await waitFor(() => expect(selectUnitUuid(store.getState())).toBe('other'));
  // The same save now succeeds because the store shows the home that the service has selected.
  // Exactly one request in total means that the held-back one wasn’t sent later after all.
  await act(save);
  expect(paid).toHaveLength(1);
});

const VENMO_BACKUP = { secondaryFIType: 'CREDIT', secondaryFILast4: '5678' } as const;

// The payment is 220, and with a credit of 70 it charges 150, reviewed at a balance of $212.50. At
// $180 the balance still covers that. At $100 the backup card pays at 3%: 150 + 4.50 = 154.50.
// Without the credit, 220 exceeds even $212.50, so the total is 220 + 6.60 = 226.60. With no
// backup the price stays the same, and only the payer is at fault.
test.each([
  { what: 'a balance that still covers it', balance: '$180.00', credit: 70, change: undefined },
  {
    what: 'a balance that was spent elsewhere',
    balance: '$100.00',
    credit: 70,
    change: 'Your total changed from $150.00 to $154.50. Venmo would now pay from the account ending in 5678.',
  },
  {
    what: 'an amount that outgrew the balance',
    balance: '$212.50',
    credit: 0,
    change: 'Your total changed from $150.00 to $226.60. Venmo would now pay from the account ending in 5678.',
  },
  {
    what: 'a balance that no longer covers it, without a backup',
    balance: '$100.00',
    credit: 70,
    backup: {},
    change: 'Your Venmo balance won’t cover this payment.',
  },
])('a Venmo payment is checked against $what', async ({ balance, credit, change, backup = VENMO_BACKUP }) => {
  const account = { username: 'ada', venmoUserId: 'v1', primaryFIType: 'BALANCE' } as const;
  const method = mapVenmoBalanceToPaymentMethod({ ...account, ...backup, currentBalance: '$212.50' });
  if (!method) throw new Error('no method');
  answers['/venmo/linked-accounts'] = { ...account, ...backup, currentBalance: balance };
  answers['/loyalty/credits/rent'] = { totalValue: credit };
  const payment = { amount: 220, usedPoints: 0, zelkCashEnabled: false, selectedPaymentMethod: method };
  const review = { netPaymentAmount: 150, feeAmount: 0, balanceDue: 2140 };
  await expect(recheckRent(payment, review)).resolves.toBe(change);
  // No method was stored before, so undefined here means that an unchanged payment left the form
  // alone. After a change the form gets the method with the balance that was just read, so the
  // next press is compared with that.
  expect(selectPaymentMethod(store.getState())).toEqual(change && { ...method, currentBalance: balance });

  // recheckRent begins to follow the form as soon as it is called, before it waits for anything.
  // The reset therefore comes while it is under way, and its result must not put the old method
  // into the new payment.
  const late = recheckRent(payment, review);
  // The member begins another payment meanwhile.
  store.dispatch(reset());
  await late;
  expect(selectPaymentMethod(store.getState())).toBeUndefined();
});

// The review was 2140 − 40 = 2100 plus 21, so 2121. Without the credit the same amount costs 2140
// + 21.40 = 2161.40. Whoever pays all that is due gets 1640 in the form and hears nothing of that
// total, since it belongs to the former amount. An amount of 700 stays, so the totals are
// compared.
test.each([
  ['all that is due', 2140_00, 'Your balance due changed from $2,140.00 to $1,640.00.', 1640_00],
  [
    'an amount that they have entered since the press',
    700_00,
    'Your balance due changed from $2,140.00 to $1,640.00. Your total changed from $2,121.00 to $2,161.40.',
    700_00,
  ],
])(
  'once another phone has paid a part with the rent credit, the form of a member who pays %s follows that',
  async (...given) => {
    const [, cents, told, left] = given;
    answers['/payment/tenant-ledger'] = { total: 1640 };
    answers['/loyalty/credits/rent'] = { totalValue: 0 };
    const payment = { amount: 2140, usedPoints: 0, zelkCashEnabled: false, selectedPaymentMethod: bank };
    const recheck = recheckRent(payment, { netPaymentAmount: 2100, feeAmount: 21, balanceDue: 2140 });
    // Set after the recheck has started but before its answers arrive. The form’s amount is read
    // only after those, so this one counts and not the amount that was pressed.
    store.dispatch(setPaymentAmountInCents(asCents(cents)));
    expect(await recheck).toBe(told);
    expect(selectPaymentAmountInCents(store.getState())).toBe(left);
  },
);

// The balance of $12.50 is far below 220 and there is no backup, yet the request must still name
// Venmo’s balance as the source. The credit is zero so that the whole 220 is charged, as the price
// below says.
test('a Venmo payment beyond the balance is one from Venmo, also without a backup', async () => {
  const account = { username: 'ada', venmoUserId: 'v1', primaryFIType: 'BALANCE', currentBalance: '$12.50' } as const;
  answers['/venmo/linked-accounts'] = account;
  answers['/loyalty/credits/rent'] = { totalValue: 0 };
  const method = mapVenmoBalanceToPaymentMethod(account) as WalletAccount;
  const { result } = renderHook(() => useSubmitRentPayment(), { wrapper });
  const price = { amount: asDollars(220), netPaymentAmount: asDollars(220), feeAmount: 0, points: ZERO_POINTS };
  const choices = { method, zelkCashEnabled: false, isRentCreditLeftOut: false, unitUuid: 'home' };
  await act(() => result.current({ ...price, ...choices }));
  expect(paid).toEqual([expect.objectContaining({ venmoFundingSource: 'VENMO_BALANCE' })]);
});

test('a yes to a repeated payment counts for one submission', () => {
  const openWarningSheet = jest.fn();
  const setSubmitting = jest.fn();
  const { result } = renderHook(() => useDuplicatePaymentDetection({ openWarningSheet, setSubmitting }));
  act(() => result.current.handleDuplicatePaymentError(new PendingPaymentExistsError()));
  expect(result.current.backendDupeOverride).toMatch(/^You have a pending payment/);
  // Each list holds the calls of one mock: the sheet was opened once with no arguments, and
  // submitting was set once, to false, so that the button works again.
  expect([openWarningSheet, setSubmitting].map(({ mock }) => mock.calls)).toEqual([[[]], [[false]]]);
  expect(result.current.consumeForcePaymentInitiation()).toBe(false);
  act(() => result.current.prepareForceRetry());
  expect(result.current.backendDupeOverride).toBeNull();
  // Consuming the yes also clears it, so the first call gives true and the second false. A yes
  // that stayed would push the next duplicate through without a question.
  expect([1, 2].map(() => result.current.consumeForcePaymentInitiation())).toEqual([true, false]);
});

test('whoever has left hears that a repeated payment wasn’t sent', () => {
  const openWarningSheet = jest.fn();
  const { result } = renderHook(() => useDuplicatePaymentDetection({ openWarningSheet, setSubmitting() {} }));
  mockIsFocused = false;
  act(() => result.current.handleDuplicatePaymentError(new PendingPaymentExistsError()));
  // Restored at once because the flag is shared by the tests that follow. The sheet would open
  // over a screen that the member has left, so a toast tells them instead.
  mockIsFocused = true;
  expect(openWarningSheet).not.toHaveBeenCalled();
  expect(presentedToasts().at(-1)).toMatchObject({ text: expect.stringContaining('already on its way') });
});

// The second yes comes while the first payment is still on its way, and nothing is left for it to
// confirm. If it were kept, the next payment would carry the force flag, but that one must go out
// without it.
test('a yes that is pressed twice is none for the next payment', async () => {
  const { result } = renderHook(() => useRefusedPayment({ openWarningSheet: () => {} }), { wrapper });
  // With no credit to take off, the price that the press finds is the one on screen, so the
  // payment is sent at once.
  answers['/loyalty/credits/rent'] = { totalValue: 0 };
  const refuse = () => act(() => void store.dispatch(paymentRefusedForFunds({ amount: 70, accountId: 32, points: 0 })));
  refuse();
  await waitFor(() => expect(result.current.totalFor(bank)).toBeDefined());
  await act(async () => {
    result.current.prepareForceRetry();
    const paying = result.current.payFrom(bank);
    result.current.prepareForceRetry();
    await paying;
  });
  refuse();
  await waitFor(() => expect(result.current.totalFor(bank)).toBeDefined());
  await act(() => result.current.payFrom(bank));
  const forced = (paid as { forcePaymentInitiation?: true }[]).map((body) => body.forcePaymentInitiation);
  expect(forced).toEqual([true, undefined]);
});

test('another account pays what one had too little money for, once', async () => {
  // The points pay $5.50 of it; the account is charged the rest and the fee on that.
  store.dispatch(paymentRefusedForFunds({ amount: 2140, accountId: 32, points: 1000, netPaymentAmount: 2134.5 }));
  const { result } = renderHook(() => useRefusedPayment({ openWarningSheet: () => {} }), { wrapper });
  const other = bank;
  expect(result.current.totalFor(other)).toBeUndefined();
  // 2134.50 plus 1% is 2155.845. With the credit of 40 the charge falls to 2094.50, and 2094.50 +
  // 20.945 gives the 2115.445 below.
  await waitFor(() => expect(result.current.totalFor(other)).toBeCloseTo(2155.845));
  // Rent credit has appeared since: the first press only updates the total.
  await act(() => result.current.payFrom(other));
  expect(paid).toEqual([]);
  await waitFor(() => expect(result.current.totalFor(other)).toBeCloseTo(2115.445));
  // Both presses come before either has finished, so the second must be stopped by the one under
  // way and not by the cleared refusal.
  await act(() => Promise.all([result.current.payFrom(other), result.current.payFrom(other)]));
  expect(paid).toEqual([
    expect.objectContaining({ amount: 2140, accountId: 31, pointAmount: 1000, desiredUnitUuid: 'home' }),
  ]);
  expect(selectPaymentReceipt(store.getState())).toMatchObject({ netPaymentAmount: 2094.5, paymentAmount: 2140 });
  expect(result.current).toMatchObject({ refused: undefined, isSubmitting: false });
});

// The points can no longer be used, so the first press sends nothing and corrects the total. As
// the conversion would give $5.50 for whatever number is asked, 2161.40, which is 2140 plus 1%,
// shows that no points count at all.
test('points that were spent elsewhere no longer count on another account', async () => {
  answers['/loyalty/credits/rent'] = { totalValue: 0 };
  answers['/loyalty/user'] = { availablePoints: 400, currentTierName: 'Blue' };
  store.dispatch(paymentRefusedForFunds({ amount: 2140, accountId: 32, points: 1000, netPaymentAmount: 2134.5 }));
  const { result } = renderHook(() => useRefusedPayment({ openWarningSheet: () => {} }), { wrapper });
  await waitFor(() => expect(result.current.totalFor(bank)).toBeDefined());
  await act(() => result.current.payFrom(bank));
  expect(paid).toEqual([]);
  await waitFor(() => expect(result.current.totalFor(bank)).toBeCloseTo(2161.4));
  await act(() => result.current.payFrom(bank));
  expect(paid).toEqual([expect.not.objectContaining({ pointAmount: 1000 })]);
});

describe('the older checkout', () => {
  // Undoes the spies on the fingerprint and on the clock. A clock left hours ahead would upset the
  // tests that come later.
  afterEach(() => jest.restoreAllMocks());

  // Brings the form to the point where a member could press pay: amount, method, credit and fee
  // are all loaded. The returned function comes from that render, so it knows the price that was
  // on screen even if the answers change afterwards.
  async function open() {
    const entry = renderHook(() => useAmountEntry(), { wrapper });
    act(() => void entry.result.current.confirm(60_000));
    act(() => void store.dispatch(setPaymentMethod(bank)));
    await act(() => store.dispatch(getRentCreditTotal()));
    const { result } = renderHook(() => ({ ...useSubmitOneTimeRentPayment(), fee: useFeeAmount() }), { wrapper });
    await waitFor(() => expect(result.current.fee.netFeeAmount).toBe(5.6));
    return result.current.submitOneTimeRentPayment;
  }

  // The request carries the whole 600, while the receipt shows the 560 that the account was
  // charged after the credit. The two presses share one call stack, so neither can see the other’s
  // result.
  test('sends the form once for two presses, and shows what was paid', async () => {
    const pay = await open();
    await act(() => Promise.all([pay(), pay()]));
    expect(paid).toEqual([
      {
        requestId: expect.any(String),
        seonFingerprint: expect.any(String),
        desiredUnitUuid: 'home',
        amount: 600,
        accountId: 31,
        isDirectAch: true,
      },
    ]);
    expect(selectPaymentReceipt(store.getState())).toMatchObject({ netPaymentAmount: 560, feeAmount: 5.6 });
  });

  // Each change takes effect after the price was shown and before anything is sent. The third
  // column lists the toasts: the rows about price and home expect none here, while a failure to
  // identify the device in time is told as a payment that didn’t go through.
  test.each<[string, () => void, string[]]>([
    ['the rent credit has changed', () => Object.assign(answers, { '/loyalty/credits/rent': { totalValue: 10 } }), []],
    [
      'another home was selected elsewhere',
      () => Object.assign(answers, { '/resident/unit': { uuid: 'other', inNetwork: true } }),
      [],
    ],
    ['the price can’t be read again', () => isDown.add('/payment/rent/fee-schedule'), []],
    [
      'the device can’t be identified',
      () => jest.spyOn(fingerprintKit, 'makeFingerprint').mockRejectedValueOnce(new Error('blocked')),
      ['Your payment didn’t go through. Nothing was charged. Please try again.'],
    ],
    [
      'the phone falls asleep while the device is identified',
      () =>
        jest.spyOn(fingerprintKit, 'makeFingerprint').mockImplementationOnce(async () => {
          // The argument is worked out while the spy still passes calls on to the real clock. From
          // then on the time stands still, a third of a day ahead, so the submission finds itself
          // long out of date after the fingerprint.
          jest.spyOn(Date, 'now').mockReturnValue(Date.now() + DAY_MS / 3);
          return 'print';
        }),
      ['Your payment didn’t go through. Nothing was charged. Please try again.'],
    ],
  ])('sends nothing when %s', async (_, change, toasts) => {
    const pay = await open();
    change();
    await act(() => pay());
    expect(paid).toEqual([]);
    expect(selectPaymentReceipt(store.getState())).toBeUndefined();
    expect(presentedToasts().map(({ text }) => text)).toEqual(toasts);
  });

  // The wallet hook stays mounted, so it shows the list that is read after the refusal. The
  // account is taken out of the answers only once the form is ready, as if it had been removed on
  // another device.
  test('an account that was removed elsewhere leaves the wallet once it has been refused', async () => {
    answers['/wallet'] = { creditCards: [], bankAccounts: [bank] };
    const { result } = renderHook(() => useGetWalletQuery(), { wrapper });
    await waitFor(() => expect(result.current.data?.bankAccounts).toEqual([bank]));
    const pay = await open();
    answers['/wallet'] = { creditCards: [], bankAccounts: [] };
    isRefused = true;
    await act(() => pay());
    await waitFor(() => expect(result.current.data?.bankAccounts).toEqual([]));
  });

  test('a lost response leads to the Rent tab, and paying again can’t charge twice', async () => {
    const pay = await open();
    isAnswerLost = true;
    // The caller shows failures itself, but an unknown outcome is none.
    await act(() => pay({ skipNavigation: true }));
    // The member is taken to the Rent tab even though the caller asked for no navigation, because
    // only there can they see what became of the payment.
    expect(mockNavigateTo.mock.calls).toEqual([['RentHome']]);
    expect(presentedToasts()).toEqual([]);
    expect(selectPaymentReceipt(store.getState())).toBeUndefined();

    isAnswerLost = false;
    await act(() => pay());
    const [first, second] = paid as { requestId: string }[];
    // Equal bodies include an equal requestId. That is what lets the service recognise the second
    // request as the first one again; with a new id it would count as another payment.
    expect(second).toEqual(first);
    expect(selectPaymentReceipt(store.getState())).toMatchObject({ paymentAmount: 600 });
  });
});

/*
 * Tests the progress display and the hooks behind the payment form separately, without the whole
 * screen. Hooks that need the store run over a real one with a stubbed fetcher. Changing inputs
 * arrive through `rerender`, member actions through `act`, and changed server data through
 * variables that the stub reads on a request. Many checks look at the moment between a change and
 * its answer, when an old amount must not pass for the new one.
 */
import { setAuthTokens } from '@core/features/auth/state';
import { loyaltyUserApi } from '@core/features/loyalty/requests';
import { toPaymentRecord } from '@core/features/mortgage/requests';
import { selectMortgagePaymentForm } from '@core/features/mortgage/state';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import type { WalletAccount } from '@core/features/wallet/types';
import { act, render, renderHook, screen, waitFor } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { amountsForEdit } from '../mortgage/rules';
import { MortgagePaymentConfetti } from './parts/MortgagePaymentConfetti';
import { usePayWithPoints } from './use-pay-with-points';
import { type PaymentMode, usePaymentDate } from './use-payment-date';
import { selectMortgageMethod, usePreSelectPaymentMethod, useZelkCashChoice } from './use-payment-method';
import { useEditPaymentSummary, useFeeSelection } from './use-payment-summary';

// The real loader needs a navigator; only its title matters here.
jest.mock('../housing-checkout/parts/CheckoutLoader', () => ({
  // Returning the bare title lets the tests read the current step as plain text.
  CheckoutLoader: ({ currentStep }: { currentStep: { title: string } }) => currentStep.title,
}));

const lateFee = { type: 'BALANCE', description: 'Late fee', charge: { amount: 25 } };

// Some tests install fake timers, while later ones wait in real time and would hang if the fake
// ones stayed.
afterEach(() => jest.useRealTimers());

test('the progress display claims no success until the service has accepted', () => {
  jest.useFakeTimers();
  const onAnimationComplete = jest.fn();
  const props = { isLoading: true, paymentAmount: 2100, estimatedPoints: 0, paymentMethodId: 1, onAnimationComplete };
  const { rerender } = render(<MortgagePaymentConfetti {...props} />);
  // Far longer than the first step lasts, so only the missing `hasSucceeded` can be holding the
  // display there.
  act(() => jest.advanceTimersByTime(20_000));
  expect(screen.getByText('Processing your payment of $2,100.00...')).toBeTruthy();

  rerender(<MortgagePaymentConfetti {...props} hasSucceeded />);
  expect(screen.getByText('Payment successfully scheduled!')).toBeTruthy();
  // The second step began with the rerender, as the first had long run its time. Completion is due
  // 2,600 ms later, `MIN_STEP_MS` plus the 100 ms delay, so 2,599 must not be enough.
  act(() => jest.advanceTimersByTime(2599));
  expect(onAnimationComplete).not.toHaveBeenCalled();
  act(() => jest.advanceTimersByTime(1));
  expect(onAnimationComplete).toHaveBeenCalledTimes(1);

  // A member who returns to an accepted payment.
  rerender(<MortgagePaymentConfetti {...props} key="return" hasSucceeded />);
  expect(screen.getByText('Payment successfully scheduled!')).toBeTruthy();
});

// The columns are the label, the expected day, the mode, and whether April 11 takes extra
// principal. The monthly payment is allowed on both days, so without a mode today wins. Principal
// alone skips to the 11th, and falls back to today when neither day takes it.
test.each<[string, string, PaymentMode | undefined, boolean]>([
  ['any payment', '2027-04-05', undefined, true],
  ['one of principal alone', '2027-04-11', 'additional', true],
  ['one of principal alone that no day takes', '2027-04-05', 'additional', false],
])('the form for %s starts with %s', (_, day, mode, allowed) => {
  // 15:00 UTC is 11:00 in Eastern time, so the day is April 5 in both zones.
  jest.useFakeTimers({ now: new Date('2027-04-05T15:00:00Z') });
  const monthly = { contractualPayment: { payment: { allowed: true } } };
  const restrictions = {
    '2027-04-05': { ...monthly, additionalPrincipalPayment: { allowed: false } },
    '2027-04-11': { ...monthly, additionalPrincipalPayment: { allowed } },
  };
  const store = createAppStore({ fetcher: {}, handleError: () => {} } as unknown as ThunkExtra);
  const { result } = renderHook(() => usePaymentDate({ restrictions }, { mode }), {
    wrapper: ({ children }) => <Provider store={store}>{children}</Provider>,
  });
  expect(result.current.day).toBe(day);
});

test('an edit changes the scheduled total only by what the member changed', () => {
  // The base total already holds the extra 50 and the fee of 25. Taking out the fee and raising
  // the extra to 60 gives 2,175.10 − 25 + 10 = 2,160.10. The odd ten cents would be lost if the
  // total were rebuilt from a round monthly amount.
  const input = {
    baseTotal: 2175.1,
    includeContractualPayment: true,
    initialAdditionalPrincipal: 50,
    initialFees: [lateFee],
  };
  const { result } = renderHook(() => useEditPaymentSummary(input));
  expect(result.current.totalAmount).toBe(2175.1);
  act(() => {
    result.current.setSelectedFees([]);
    result.current.setPrincipalText('$60');
  });
  expect(result.current.totalAmount).toBe(2160.1);
});

test('a fee that the member took out of an edited payment stays out when the servicer changes it', () => {
  // The scheduled payment was made with a late fee of 25. The servicer's current fee comes in
  // through `lateFeeNow`.
  const payment = toPaymentRecord({
    paymentMode: 'contractual',
    status: 'scheduled',
    fees: [lateFee],
    breakdown: {},
  } as never);
  const { result, rerender } = renderHook(
    ({ lateFeeNow }: { lateFeeNow: number }) => {
      // A new object on each render, as after a refetch, so the member's choice can't hang on the
      // identity of the fee.
      const fee = { ...lateFee, charge: { amount: lateFeeNow } };
      const { fees, ...amounts } = amountsForEdit(payment, { total: { amount: 2100 }, fees: [fee] } as never);
      const summary = useEditPaymentSummary({ includeContractualPayment: true, ...amounts });
      return { summary, selection: useFeeSelection(fees, summary.setSelectedFees, fees) };
    },
    { initialProps: { lateFeeNow: 30 } },
  );
  // 2,100 plus the fee as it is now, 30, and not the 25 that the payment was scheduled with.
  expect(result.current.summary.totalAmount).toBe(2130);
  act(() => result.current.selection.toggleFeeSelection(0, false));
  rerender({ lateFeeNow: 35 });
  // Had the new amount counted as a new fee, it would be checked again and the total would be
  // 2,135.
  expect([result.current.selection.checkedStates, result.current.summary.totalAmount]).toEqual([[false], 2100]);
});

test('a fee is dropped from the payment on a day that can’t take it', () => {
  const onChange = jest.fn();
  const { result, rerender } = renderHook(
    ({ allowed }: { allowed: boolean }) => useFeeSelection([lateFee], onChange, undefined, { feePayment: { allowed } }),
    { initialProps: { allowed: true } },
  );
  rerender({ allowed: false });
  // Checking the fee by hand on such a day has no effect, which is why the list of calls below has
  // no third entry.
  act(() => result.current.toggleFeeSelection(0, true));
  // Each call is a list of arguments, and the one argument is itself a list: first the fee, then
  // no fees.
  expect(onChange.mock.calls).toEqual([[[lateFee]], [[]]]);
});

/** The points of a payment under edit that uses 5,000, with this balance. */
function editPoints(readBalance: () => Promise<number>) {
  const get = async ({ url }: { url: string }) => {
    // Whatever isn't the balance is answered with the worth of the 5,000 points, $27.50. The
    // balance goes through `readBalance` on each request, so a test can make it fail first and
    // succeed later.
    if (url !== '/loyalty/user') return { data: { pointsUsed: 5000, pointsValue: 27.5 } };
    return { data: { availablePoints: await readBalance(), currentTierName: 'Blue', nextTierName: null } };
  };
  const store = createAppStore({ fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra);
  store.dispatch(setAuthTokens({ idToken: 'id', accessToken: 'access' }));
  const { result } = renderHook(() => usePayWithPoints(100, true, 5000), {
    wrapper: ({ children }) => <Provider store={store}>{children}</Provider>,
  });
  // A function and not the value, since `result.current` is replaced on each render and a copy
  // would go stale.
  return () => result.current;
}

test('a payment under edit keeps its points while nobody knows the balance, and waits for it', async () => {
  let isDown = true;
  const points = editPoints(async () => {
    if (isDown) throw new Error('offline');
    return 8000;
  });
  // The worth of the points is known although the balance isn't. The two come from separate
  // requests, and the failure of one must not wipe out the other.
  await waitFor(() => expect([points().balanceError, points().cashValue]).toEqual([expect.any(String), 27.5]));
  // The 5,000 points stay in the payment, but it isn't ready to submit until the balance confirms
  // them.
  expect([points().points, points().isReady]).toEqual([5000, false]);

  isDown = false;
  await act(async () => void points().retry?.());
  await waitFor(() => expect([points().points, points().cashValue, points().isReady]).toEqual([5000, 27.5, true]));
});

// Both balances are below the 5,000 that the payment uses. The hook reports the shortage and holds
// the payment back until the member decides, because quietly dropping the points would raise what
// they pay in money.
test.each([500, 2000])('%i points left don’t silently take the points out of a payment under edit', async (left) => {
  const points = editPoints(async () => left);
  await waitFor(() => expect(points().errorMessage).toBe(`You have ${left.toLocaleString('en-US')} points available`));
  expect(points().isReady).toBe(false);
  act(() => points().toggle(false));
  // Turning points off makes the payment ready again. They can be turned back on with 2,000 left
  // but not with 500, as it takes at least 1,000.
  expect([points().points, points().isReady, points().canToggle]).toEqual([0, true, left >= 1000]);
});

test('points follow the principal and the balance until the member types their number', async () => {
  let availablePoints = 15_000;
  const get = async ({
    url,
    params = {},
  }: {
    url: string;
    params?: { pointAmount?: number; dollarAmount?: number };
  }) => {
    if (url === '/loyalty/user') return { data: { availablePoints } };
    // The stub's rate is 200 points to the dollar, whichever way it is asked: $60 gives 12,000
    // points, and 8,000 points give $40.
    const pointsUsed = params.pointAmount ?? (params.dollarAmount ?? 0) * 200;
    return { data: { pointsUsed, pointsValue: pointsUsed / 200 } };
  };
  const store = createAppStore({ fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra);
  store.dispatch(setAuthTokens({ idToken: 'id', accessToken: 'access' }));
  const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;
  const { result, rerender } = renderHook((principal) => usePayWithPoints(principal, true), {
    initialProps: 60,
    wrapper,
  });
  // All four values must hold in the same render, so points paired with the worth of an earlier
  // number don't pass.
  const settleAt = (points: number, cashValue: number) =>
    waitFor(() => expect(result.current).toMatchObject({ points, cashValue, isReady: true, errorMessage: undefined }));
  await waitFor(() => expect(result.current.canToggle).toBe(true));
  act(() => result.current.toggle(true));
  // Checked straight after the toggle, before an answer can arrive: points without a known worth
  // must not be submitted.
  expect(result.current.isReady).toBe(false);
  await settleAt(12_000, 60);
  rerender(50);
  expect(result.current.isReady).toBe(false);
  await settleAt(10_000, 50);
  rerender(100);
  // A principal of 100 would take 20,000 points, so the balance of 15,000 is the limit, worth $75.
  await settleAt(15_000, 75);
  // Some are spent elsewhere.
  availablePoints = 8000;
  // `forceRefetch` passes over the cached balance. The action can be dispatched again, which the
  // test does once the balance has risen.
  const readAgain = loyaltyUserApi.endpoints.loyaltyUser.initiate(undefined, { forceRefetch: true });
  await act(async () => void (await store.dispatch(readAgain)));
  await settleAt(8000, 40);
  availablePoints = 15_000;
  await act(async () => void (await store.dispatch(readAgain)));
  // So do those of a payment that the member comes back to.
  const { wantedPoints } = result.current;
  // A second form starts from the wanted points of the first, with a principal of 60. It settles
  // at 12,000, so what was carried over is still the wish to cover the principal and not a fixed
  // number.
  const again = renderHook((principal) => usePayWithPoints(principal, true, wantedPoints), {
    initialProps: 60,
    wrapper,
  });
  await waitFor(() => expect(again.result.current).toMatchObject({ points: 12_000, isReady: true }));

  act(() => result.current.setEntry(4000));
  // The principal drops from 100 to 60, yet the typed 4,000 stays: from here on the member's
  // number rules.
  rerender(60);
  await settleAt(4000, 20);
});

/** The choice to use Zelk Cash beside the Zelk Card. */
function renderCashChoice(
  get: (request: unknown) => Promise<unknown>,
  initialProps: { amount: number; isToday: boolean },
) {
  const store = createAppStore({ fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra);
  store.dispatch(setAuthTokens({ idToken: 'id', accessToken: 'access' }));
  const method = { id: 21, issuer: 'cardless', isZelkCard: true } as unknown as WalletAccount;
  // The method stays the same while `rerender` changes the amount or the day, so a new answer can
  // only be due to those.
  return renderHook((question) => useZelkCashChoice({ method, ...question }), {
    initialProps,
    wrapper: ({ children }) => <Provider store={store}>{children}</Provider>,
  });
}

// The balance is still $80, but none of it can be used now. The limit belongs to this month, so it
// rules out a payment made today and not one made later.
test.each([
  ['today', true, false],
  ['on a later day', false, true],
])(
  'once this month’s limit is used up, Zelk Cash for a payment made %s is offered: %s',
  async (_, isToday, isOffered) => {
    const cash = { zelkCashBalanceCents: 80_00, eligibleToUseAmountCents: 0, periodLimitReached: true };
    const { result } = renderCashChoice(async () => ({ data: cash }), { amount: 2100, isToday });
    // Gives the response time to arrive. Otherwise the case that expects no offer could pass while
    // the request was still open.
    await act(() => new Promise((resolve) => setTimeout(resolve, 50)));
    expect(result.current.isOffered).toBe(isOffered);
  },
);

test('what Zelk Cash pays of a new amount is pending until the service has said it', async () => {
  // Each request takes the next answer off the list: 60 dollars for the first amount, 63 for the
  // second.
  const answers = [60_00, 63_00].map((cents) => ({ zelkCashBalanceCents: 80_00, eligibleToUseAmountCents: cents }));
  const { result, rerender } = renderCashChoice(async () => ({ data: answers.shift() }), {
    amount: 2000,
    isToday: true,
  });
  await waitFor(() => expect(result.current.isOffered).toBe(true));
  act(() => result.current.setOn(true));
  expect([result.current.usable, result.current.isPending]).toEqual([60, false]);

  rerender({ amount: 2100, isToday: true });
  // The 60 belonged to an amount of 2,000. Until the service answers for 2,100, the form has to
  // treat it as unknown.
  expect(result.current.isPending).toBe(true);
  await waitFor(() => expect(result.current.isPending).toBe(false));
  expect(result.current.usable).toBe(63);
});

// The last column is the method id left in the form's state after the edit closes. The edited
// payment's own account 2 disappears with it, while account 3, picked by the member, stays.
test.each([
  ['nothing else is chosen', undefined, undefined],
  ['the member chooses another', 3, '3'],
])('the method of an edited payment isn’t that of the next one when %s', (_, chosenId, next) => {
  const store = createAppStore({ fetcher: {}, handleError: () => {} } as unknown as ThunkExtra);
  const allPaymentMethods = [2, 3].map((id) => ({ id, accountId: id, achAccount: '1111' }) as unknown as WalletAccount);
  const { unmount } = renderHook(
    () => usePreSelectPaymentMethod({ paymentAccountId: '2', allPaymentMethods, isEditMode: true }),
    { wrapper: ({ children }) => <Provider store={store}>{children}</Provider> },
  );
  const methodId = () => selectMortgagePaymentForm(store.getState()).paymentMethodId;
  expect(methodId()).toBe('2');
  const chosen = allPaymentMethods.find(({ id }) => id === chosenId);
  // The choice is made while the edit is still mounted, so the cleanup on unmount has to tell the
  // member's pick from the one it preselected.
  if (chosen) act(() => void store.dispatch(selectMortgageMethod(chosen)));
  unmount();
  expect(methodId()).toBe(next);
});

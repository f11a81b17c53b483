import { asCents, type Cents, ZERO_CENTS } from '@core/services/format/money';
import { useReducer } from 'react';

type Amounts<Method extends string> = Readonly<Record<Method, Cents>>;

export interface PaymentBreakdownState<Method extends string> {
  /** What was asked of each method. */
  amounts: Amounts<Method>;
  /** Methods with an amount, in the order in which they first got one. */
  applicationOrder: readonly Method[];
  /** What each method pays. */
  appliedAmounts: Amounts<Method>;
}

export type PaymentBreakdownAction<Method extends string> =
  { type: 'SET_AMOUNT'; method: Method; value: Cents } | { type: 'RECALCULATE' } | { type: 'RESET' };

const methodsOf = <Method extends string>(balances: Amounts<Method>) => Object.keys(balances) as Method[];

export const createEmptyBalances = <Method extends string>(balances: Amounts<Method>) =>
  Object.fromEntries(methodsOf(balances).map((method) => [method, ZERO_CENTS])) as Record<Method, Cents>;

/** The first method of the order pays first, and later ones only what is left. */
export function calculateAmountApplied<Method extends string>(
  total: Cents,
  balances: Amounts<Method>,
  amounts: Amounts<Method>,
  order: readonly Method[],
): { appliedAmounts: Amounts<Method>; totalRemaining: Cents } {
  const appliedAmounts = createEmptyBalances(balances);
  let totalRemaining = total;
  for (const method of order) {
    const applied = asCents(Math.max(0, Math.min(amounts[method], balances[method], totalRemaining)));
    appliedAmounts[method] = applied;
    totalRemaining = asCents(totalRemaining - applied);
  }
  return { appliedAmounts, totalRemaining };
}

/** What the other methods leave to pay. */
export const getRemainingForMethod = <Method extends string>(
  total: Cents,
  appliedAmounts: Amounts<Method>,
  method: Method,
): Cents =>
  asCents(
    methodsOf(appliedAmounts)
      .filter((other) => other !== method)
      .reduce<number>((remaining, other) => remaining - appliedAmounts[other], total),
  );

/** The most that can be asked of a method now. */
export const getMaxForMethod = <Method extends string>(
  total: Cents,
  balances: Amounts<Method>,
  appliedAmounts: Amounts<Method>,
  method: Method,
): Cents => asCents(Math.min(balances[method], getRemainingForMethod(total, appliedAmounts, method)));

function changeOrder<Method extends string>(order: readonly Method[], method: Method, value: Cents) {
  if (value <= 0) return order.filter((other) => other !== method);
  return order.includes(method) ? order : [...order, method];
}

export const createBreakdownReducer =
  <Method extends string>(total: Cents, balances: Amounts<Method>) =>
  (state: PaymentBreakdownState<Method>, action: PaymentBreakdownAction<Method>): PaymentBreakdownState<Method> => {
    if (action.type === 'RESET') return createInitialState(balances);
    const isChange = action.type === 'SET_AMOUNT';
    const amounts = isChange ? { ...state.amounts, [action.method]: action.value } : state.amounts;
    const applicationOrder = isChange
      ? changeOrder(state.applicationOrder, action.method, action.value)
      : state.applicationOrder;
    const { appliedAmounts } = calculateAmountApplied(total, balances, amounts, applicationOrder);
    return { amounts, applicationOrder, appliedAmounts };
  };

const createInitialState = <Method extends string>(balances: Amounts<Method>): PaymentBreakdownState<Method> => ({
  amounts: createEmptyBalances(balances),
  applicationOrder: [],
  appliedAmounts: createEmptyBalances(balances),
});

/** Splits a total over several balances. The methods are the keys of the balances. */
export function usePaymentBreakdown<Method extends string>(
  totalAmountCents: Cents,
  availableBalances: Amounts<Method>,
) {
  const [state, dispatch] = useReducer(
    createBreakdownReducer(totalAmountCents, availableBalances),
    availableBalances,
    createInitialState,
  );
  const { amounts, applicationOrder } = state;
  // Not the state's own amounts: those are one render late after the total or a balance has changed.
  const { appliedAmounts, totalRemaining } = calculateAmountApplied(
    totalAmountCents,
    availableBalances,
    amounts,
    applicationOrder,
  );

  return {
    availableBalances,
    totalAmountCents,
    totalRemainingCents: totalRemaining,
    amounts,
    appliedAmounts,
    applicationOrder,
    setAmount: (method: Method, value: Cents) => dispatch({ type: 'SET_AMOUNT', method, value }),
    getRemainingForMethod: (method: Method) => getRemainingForMethod(totalAmountCents, appliedAmounts, method),
    getMaxForMethod: (method: Method) => getMaxForMethod(totalAmountCents, availableBalances, appliedAmounts, method),
    recalculateAppliedAmounts: () => dispatch({ type: 'RECALCULATE' }),
    reset: () => dispatch({ type: 'RESET' }),
  };
}

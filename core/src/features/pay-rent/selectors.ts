/*
 * Reads the payRent slice for the screens and the checkout, and joins it with the cached payment
 * history to tell what is still owed. The balance shrinks in two steps: first by the pending
 * payments the ledger reports, then by the requests still processing in the history, converted
 * from cents to dollars. `selectLedger` gathers the ledger into one memoized object with its
 * display texts and limits.
 */
import { paymentHistoryApi } from '@core/features/payment-history/requests';
import type { RootState } from '@core/features/store/slices';
import { acceptsZelkCard } from '@core/features/wallet/vocabulary';
import { roundTo } from '@core/services/format/decimals';
import { toCurrencyString } from '@core/services/format/shared-formatters';
import { formatDate } from '@core/services/time/date-pattern';
import { createSelector } from '@reduxjs/toolkit';
import type { PayRentState } from './state';

const payRent = (state: RootState) => state.payRent;

export const selectOneTimePaymentForm = (state: RootState) => payRent(state).oneTimePaymentForm;
export const selectPaymentOption = (state: RootState) => selectOneTimePaymentForm(state).paymentOption;
export const selectPendingPayments = (state: RootState) => payRent(state).pendingPayments;
export const selectPendingPaymentsTotal = (state: RootState) => payRent(state).pendingPaymentsTotal;
/**
 * Not held at zero: 1000 due with 1200 pending gives -200.
 */
export const selectAdjustedBalanceDue = (state: RootState) =>
  payRent(state).balanceDue - payRent(state).pendingPaymentsTotal;

/**
 * The argument is part of the cache key, so this sees only the history queried with `{}`, not one
 * queried with a range. Selecting starts no query: until that entry has data, the processing total
 * is 0.
 */
const selectHistory = paymentHistoryApi.endpoints.getPaymentHistory.select({});

/** Dollars on their way that the ledger doesn't know of yet. */
export const selectProcessingTotal = (state: RootState) =>
  (selectHistory(state as never).data?.processingPaymentRequests ?? []).reduce(
    (sum, { amountCents }) => sum + amountCents,
    0,
  ) / 100;
/**
 * Rounding removes floating-point residue, which would upset exact comparisons of amounts. With
 * 1300 adjusted and 45050 cents processing, 1300 - 450.5 leaves 849.5.
 */
export const balanceLeft = (adjustedBalanceDue: number, processingTotal: number) =>
  roundTo(adjustedBalanceDue - processingTotal, 2);
/** What is left to pay once everything on its way has arrived. */
export const selectBalanceLeft = (state: RootState) =>
  balanceLeft(selectAdjustedBalanceDue(state), selectProcessingTotal(state));
export const selectOverPaymentAllowed = (state: RootState) => payRent(state).overPaymentAllowed;
export const selectUnderPaymentAllowed = (state: RootState) => payRent(state).underPaymentAllowed;
export const selectAcceptablePaymentMethods = (state: RootState) => payRent(state).acceptablePaymentMethods;
export const selectAcceptablePaymentMethodZelkCard = (state: RootState) =>
  acceptsZelkCard(selectAcceptablePaymentMethods(state));
/** Before the first answer for the current home the balance is a 0 that says nothing. */
export const selectHasLedger = (state: RootState) => payRent(state).isLedgerKnown;
export const selectLoadingLedger = (state: RootState) => payRent(state).loadingLedger;
export const selectLoadingLedgerError = (state: RootState) => payRent(state).loadingLedgerError;
export const selectBlockPaymentsMessage = (state: RootState) => payRent(state).paymentBlockedMessage;
export const selectIsPaymentBlocked = (state: RootState) => payRent(state).unitInMaintenanceMode;
export const selectBillPayState = (state: RootState) => payRent(state).billPayState;

/** Allowed to pay more, a member is stopped by the limits of the amount entry alone. */
const NO_LIMIT = 10_000_000;

/**
 * Loading is tested first because a new load doesn't clear the error of the one before: during a
 * retry both flags can be true.
 */
function statementDate({ loadingLedger, loadingLedgerError, lastRetrievedAt }: PayRentState): string {
  if (loadingLedger) return 'Loading';
  if (loadingLedgerError) return 'Refresh';
  return lastRetrievedAt ? `As of ${formatDate(new Date(lastRetrievedAt), 'MMM D, h:mm A')}` : '';
}

/**
 * A minimum from the ledger wins even where underpayment is not allowed. Without one, the least is
 * 1 dollar, or the whole balance if the property takes no partial payments.
 */
function leastAmount({ underPaymentAllowed, minimumAmount, balanceDue }: PayRentState): number {
  if (minimumAmount !== 0) return minimumAmount;
  return underPaymentAllowed ? 1 : balanceDue;
}

/** The ledger as every rent screen reads it; amounts are dollars. */
export const selectLedger = createSelector([payRent], (state) => {
  // `errorMessage` is never empty, as a general text stands in for a missing message or a bare
  // 'Network Error'. Use `error` to tell whether a load has failed.
  const { balanceDue, charges, creditsTotal, loadingLedgerErrorMessage: message } = state;
  return {
    balanceDue,
    total: balanceDue,
    balanceDueCurrency: toCurrencyString(balanceDue),
    charges,
    credits: creditsTotal,
    pendingCredits: creditsTotal ? toCurrencyString(creditsTotal) : undefined,
    isLoading: state.loadingLedger,
    error: state.loadingLedgerError,
    failure: state.ledgerError,
    lastStatementBalanceDate: statementDate(state),
    errorMessage:
      message && message !== 'Network Error' ? message : 'Please check back shortly to submit your rent payment',
    maximumAmount: state.overPaymentAllowed ? NO_LIMIT : balanceDue,
    minimumAmount: leastAmount(state),
  };
});

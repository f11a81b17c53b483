/*
 * Sends a payment of points toward a student loan and deals with each outcome. The payment hook
 * prices the points, fixes the order when the member presses, and hands it to the submission
 * together with a recheck of the loan and the points. The look-up options are a hook of their own,
 * so a payment's result can also be found without the form. Whichever way it is accepted, the same
 * handler drops the kept choice and refreshes points and loans.
 */
import { useRedemptionFailure } from '@app/shared/loyalty/redemption';
import { useReceipt } from '@app/teams/platform/features/submission/use-receipt';
import {
  type LiabilityAccount,
  type LiabilityPayment,
  liabilitiesApi,
  usePayLiabilityMutation,
} from '@core/features/liabilities/requests';
import { useLoyalty } from '@core/features/loyalty/LoyaltyProvider';
import { ConvertPointsUseCase } from '@core/features/loyalty/types';
import { type PricedPoints, usePointsRedemption } from '@core/features/points-to-cash/use-points-redemption';
import { clearFormDrafts } from '@core/features/store/form-drafts';
import { useAppDispatch } from '@core/features/store/hooks';
import { SegmentEventType } from '@core/services/analytics/event-types';
import { formatPoints } from '@core/services/format/amounts';
import { toCurrencyString } from '@core/services/format/shared-formatters';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { getOnlyRecord } from '@core/services/submission/find-by-key';
import { acceptAnyAnswer } from '@core/services/submission/outcome';
import type { LookUpOptions } from '@core/services/submission/types';
import { useSubmission } from '@core/services/submission/use-submission';
import { useState } from 'react';
import { trackLoanPayment } from './events';
import { describeLoanChange, STUDENT_LOAN_TYPES } from './rules';

/**
 * Asks the server even when the cache has an answer, and leaves no subscription that would have to
 * be ended by hand.
 */
const FRESH = { forceRefetch: true, subscribe: false };
/** At the start of the keys under which the chosen points are kept. */
export const LOAN_CHOICE = 'student-loan-points';

/** What the member agrees to. */
type LoanOrder = PricedPoints & { accountId: string };

/**
 * Refetches the mounted queries that provide this tag; unused cached ones are dropped.
 */
const refreshLoans = () => liabilitiesApi.util.invalidateTags(['OpenLiabilityPayments']);

export function useLoanPaymentLookUp(): LookUpOptions<Partial<LiabilityPayment>> {
  const dispatch = useAppDispatch();
  const { invalidateAvailablePoints } = useLoyalty();
  return {
    name: 'student-loan-payment',
    readAnswer: acceptAnyAnswer,
    // The idempotency key was sent as the payment's correlation id, so the same key finds that
    // payment again.
    async lookUp({ idempotencyKey: correlationId }) {
      const request = liabilitiesApi.endpoints.getOpenLiabilityPayments.initiate({ correlationId }, FRESH);
      return getOnlyRecord((await dispatch(request).unwrap()).payments);
    },
    onAccepted() {
      dispatch(clearFormDrafts(LOAN_CHOICE));
      invalidateAvailablePoints();
      dispatch(refreshLoans());
    },
  };
}

/**
 * Returns the price, the action and the failure text for the points now chosen. The loan's name is
 * used for wording, while its balance is read afresh before paying.
 */
export function usePayStudentLoan(loan: LiabilityAccount, points: number, maxPoints: number) {
  const dispatch = useAppDispatch();
  const { navigation } = useZelkNavigation();
  const showReceipt = useReceipt();
  const failure = useRedemptionFailure(points);
  const [payLiability] = usePayLiabilityMutation();
  const [shouldRetryLater, setShouldRetryLater] = useState(false);
  // The recheck is taken out of the price because the hook returns the rest of it to the form.
  const { recheck: recheckPoints, ...price } = usePointsRedemption(points, ConvertPointsUseCase.STUDENT_LOAN);

  // Gives the reason why the loan can't take the order any more, or undefined if it can. An
  // account missing from the fresh list counts as unavailable, and a failed request throws.
  async function recheckLoan(order: LoanOrder) {
    const request = liabilitiesApi.endpoints.getLiabilities.initiate({ types: STUDENT_LOAN_TYPES }, FRESH);
    const { accounts } = await dispatch(request).unwrap();
    return describeLoanChange(
      order,
      accounts.find(({ accountId }) => accountId === order.accountId),
    );
  }

  const { submit, isSubmitting } = useSubmission({
    ...useLoanPaymentLookUp(),
    // The amount is in points, not dollars, and comes from the order rather than from the form's
    // current value.
    send: (order: LoanOrder, { idempotencyKey: correlationId, headers }) =>
      payLiability({
        accountId: order.accountId,
        amount: order.points,
        sourceType: 'POINTS',
        correlationId,
        headers,
      }).unwrap(),
    describe: (order) => `${formatPoints(order.points)} points toward ${loan.name}`,
    // The loan's reason comes first. Only when there is none are the points rechecked.
    recheck: async (order) => (await recheckLoan(order)) ?? recheckPoints(order),
  });

  async function pay() {
    // Neither a missing price nor a value of zero can be agreed to, so nothing is sent.
    if (!price.dollars) return;
    failure.forget();
    const outcome = await submit({ accountId: loan.accountId, points, dollars: price.dollars });
    if (outcome.kind === 'accepted') {
      trackLoanPayment(SegmentEventType.SUCCESS, 'SUCCESS_REDEEM_PWP_STUDENT_LOAN', {
        pointsRedeemed: points,
        isMaxPoints: points === maxPoints,
      });
      // The answer may lack an amount, as any answer is accepted. The price the member agreed to
      // then stands in.
      const paymentAmount = outcome.answer?.paymentAmount ?? price.dollars;
      // Replacing the form means that going back from the success screen doesn't return to a
      // payment already made.
      showReceipt(`Your ${toCurrencyString(paymentAmount)} loan payment is on its way`, () =>
        navigation.replace('PayStudentLoanSuccess', { paymentAmount, loanName: loan.name }),
      );
    }
    if (outcome.kind === 'refused') {
      const canRetry = outcome.error.retry === true;
      trackLoanPayment(SegmentEventType.ERROR, 'ERROR_REDEEM_PWP_STUDENT_LOAN', { canRetry });
      // This press still reads the old value below, so the first refusal that can't be retried is
      // shown as usual. Refusals from later presses are marked as ones to try later.
      if (!canRetry) setShouldRetryLater(true);
      const title = `Your points weren’t put toward ${loan.name}`;
      failure.show({ title, error: outcome.error, duration: 3000, isLater: shouldRetryLater });
    }
    // An unknown outcome may still have changed the loan. An accepted one isn't listed because its
    // handler has already asked for the refresh.
    if (outcome.kind === 'refused' || outcome.kind === 'unknown') dispatch(refreshLoans());
  }

  return { ...price, pay, isSubmitting, failure: failure.message };
}

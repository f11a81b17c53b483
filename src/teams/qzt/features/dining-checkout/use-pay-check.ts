import { useCheckoutError } from '@app/shared/forms/use-checkout-error';
import { useTask } from '@app/shared/tasks/use-task';
import { useReceipt, useRefusalNotice } from '@app/teams/platform/features/submission/use-receipt';
import { forgetZelkCash } from '@core/features/checkout/KeptCashProvider';
import { REWARD_BALANCE_TAGS } from '@core/features/checkout/requests';
import { type DiningPayment, judgePayment, makePayment } from '@core/features/dining/payment';
import { addPaidToVisit, diningApi, getVisits } from '@core/features/dining/requests';
import { resetDiningCheckout } from '@core/features/dining/state';
import {
  CheckStatus,
  type DiningCheck,
  type DiningPaymentResult,
  type DiningVisit,
  PaymentErrorCode,
} from '@core/features/dining/types';
import { useAppDispatch } from '@core/features/store/hooks';
import { getUserCredits } from '@core/features/user-credits/requests';
import { getErrorMessage, isNotFound } from '@core/services/errors/error-checks';
import { format } from '@core/services/errors/zelk-error';
import { asCents, formatCents } from '@core/services/format/money';
import { announceOpenAttempts } from '@core/services/submission/look-up';
import { withdrawUnknown } from '@core/services/submission/prompts';
import { isRunning } from '@core/services/submission/submission';
import type { OpenAttempt, SubmissionOptions } from '@core/services/submission/types';
import { useSubmission } from '@core/services/submission/use-submission';
import { zelkApiSlice } from '@core/services-query/zelk-api';
import { showToast } from '@kit/toasts/show-toast';
import { crashReporting } from '@platform/crash-reporting';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { type DiningConfirmation, nameSubmission, showConfirmation } from './confirmation';

const LOOK_AGAIN_MS = 4000;
const NOT_PAID = 'Your payment didn’t go through. You weren’t charged.';
const CHECK_CHANGED = 'Your check just changed. Please review it before you pay.';

interface Input {
  visit: DiningVisit;
  check: DiningCheck;
  /** The card that pays. */
  cardId?: number;
  /** How else the member chose to pay. */
  choices: unknown;
  refetchSplit: () => unknown;
  describePaid: (result?: DiningPaymentResult) => DiningConfirmation;
  describeAlreadyPaid: () => DiningConfirmation;
}

/** Pays the check and leads on. The check may also turn out to be paid already, by someone else or by a lost attempt. */
export function usePayCheck({ visit, check, cardId, choices, refetchSplit, describePaid, describeAlreadyPaid }: Input) {
  const dispatch = useAppDispatch();
  const showReceipt = useReceipt();
  const showRefusal = useRefusalNotice();
  const { error, setError } = useCheckoutError(undefined, { cardId, details: choices });
  /** Stays true after a success, so that nothing else happens while the screen goes away. */
  const paying = useTask();
  const [hasPaid, setHasPaid] = useState(false);
  /** The same for a press that comes before the button has been drawn anew. */
  const isDone = useRef(false);
  const isPaying = paying.isRunning || hasPaid;
  const ids = { orderId: visit.orderId ?? '', checkId: check.id };
  const isClosed = check.checkState !== CheckStatus.OPEN;

  function reloadBalances() {
    dispatch(zelkApiSlice.util.invalidateTags(REWARD_BALANCE_TAGS));
    void dispatch(getUserCredits());
  }

  const options: SubmissionOptions<DiningPayment, DiningPaymentResult> = {
    name: nameSubmission(check.id),
    // A repeated request gets the first answer, so a lost one is usually found again right away.
    resends: 2,
    send: (payment, { idempotencyKey, headers }) =>
      dispatch(makePayment({ ...payment, requestId: idempotencyKey, extraHeaders: headers })).unwrap(),
    readAnswer: judgePayment,
    describe: ({ requiredAmountCents, tip }) => `${formatCents(requiredAmountCents + tip)} at ${visit.merchantName}`,
    async recheck(payment) {
      const query = diningApi.endpoints.getCheckDetails.initiate(ids, { forceRefetch: true, subscribe: false });
      const { check: now } = await dispatch(query).unwrap();
      // The service refuses the payment as `ORDER_CLOSED`, which has its own way on.
      if (now.checkState !== CheckStatus.OPEN) return undefined;
      const isSame =
        now.checkAmounts.requiredTotalAmountCents === payment.requiredTotalAmountCents &&
        now.dueAmountCents === payment.dueAmountCents;
      if (!isSame) void dispatch(getVisits());
      return isSame ? undefined : CHECK_CHANGED;
    },
    async lookUp({ idempotencyKey }) {
      const query = diningApi.endpoints.getDiningPayment.initiate(
        { ...ids, requestId: idempotencyKey },
        { forceRefetch: true, subscribe: false },
      );
      const { data, error: failure } = await dispatch(query);
      // Only 404 says that no payment was made. One that is gone (410) may have been.
      if (failure && format(failure).status !== 404) throw failure;
      return failure ? undefined : data;
    },
    onAccepted: reloadBalances,
  };
  const { openAttempts, submit } = useSubmission(options);

  function leaveFor(confirmation: DiningConfirmation, notice?: string) {
    setHasPaid(true);
    isDone.current = true;
    void dispatch(getVisits());
    showReceipt(notice, () => showConfirmation(confirmation));
    dispatch(resetDiningCheckout(check.id));
    dispatch(forgetZelkCash(check.id));
  }

  function succeed(result?: DiningPaymentResult) {
    const confirmation = describePaid(result);
    const { visitId, checkId, total, tip, pointsUsed } = confirmation;
    dispatch(addPaidToVisit(visit.id, asCents(total - tip)));
    // What the card was charged for the check, without a ride that was booked with it.
    const amountPaid = result?.methodDetails?.cardCharge?.amountCents ?? 0;
    crashReporting.addBreadcrumb({
      category: 'payment',
      message: 'Payment succeeded, navigating to confirmation',
      level: 'info',
      data: { visitId, checkId, amountPaid, pointsUsed },
    });
    leaveFor(confirmation, `You’ve paid at ${visit.merchantName}`);
  }

  function endAsAlreadyPaid() {
    showToast({
      title: "Your bill has already been paid. You can get up and go when you're ready.",
      type: 'positive',
      animationType: 'TOP',
      requireDismiss: true,
    });
    leaveFor(describeAlreadyPaid());
  }

  const isShown = useRef(false);
  useEffect(() => {
    isShown.current = true;
    return () => {
      isShown.current = false;
    };
  }, []);

  const hasOpenAttempt = openAttempts.length > 0;
  const isLooking = useRef(false);
  // The check closes for everyone at the table, and a payment whose answer was lost may be the one that closed it.
  const look = useEffectEvent(async (isCurrent: () => boolean) => {
    // A payment that is found is no longer open, which starts the effect below again. A second look would miss it.
    if (isLooking.current) return;
    isLooking.current = true;
    let hasFailed = false;
    const lookUp = async (attempt: OpenAttempt) => {
      try {
        return await options.lookUp?.(attempt);
      } catch (failure) {
        hasFailed ||= !isNotFound(failure);
        throw failure;
      }
    };
    const canTell = () => isShown.current && !isRunning(options.name);
    const attempts = await announceOpenAttempts({ ...options, lookUp }, canTell);
    isLooking.current = false;
    const own = attempts.find(({ verdict }) => verdict === 'accepted');
    // Whoever has heard of a refusal learns nothing new from it.
    const found = own ?? attempts.find(({ attempt }) => !attempt.wasRefused);
    if (found) withdrawUnknown(options.name);
    if (own) return succeed(own.answer);
    if (found) setError(found.verdict === 'canceled' ? 'Your payment was refunded. You can pay again.' : NOT_PAID);
    // Without a connection, the payment that closed the check may still turn out to be the member's own.
    if (isClosed && !hasFailed && isCurrent()) endAsAlreadyPaid();
  });
  useEffect(() => {
    if (isPaying || !(isClosed || hasOpenAttempt)) return undefined;
    let isCurrent = true;
    const lookNow = () => void look(() => isCurrent);
    lookNow();
    const timer = setInterval(lookNow, LOOK_AGAIN_MS);
    return () => {
      isCurrent = false;
      clearInterval(timer);
    };
  }, [isClosed, hasOpenAttempt, isPaying]);

  async function pay(payment: DiningPayment) {
    // A lost payment was found just before the press.
    if (isDone.current) return;
    setError(undefined);
    const outcome = await submit(payment);
    if (outcome.kind === 'accepted') return succeed(outcome.answer);
    if (outcome.kind === 'refused' && outcome.error.code === PaymentErrorCode.ORDER_CLOSED) return endAsAlreadyPaid();
    if (outcome.kind !== 'refused') return;
    const message = getErrorMessage(outcome.error, NOT_PAID);
    setError(message);
    showRefusal(`Your check at ${visit.merchantName} isn’t paid`, message);
    // The check, its split or a balance is usually not what the member saw.
    void dispatch(getUserCredits());
    void refetchSplit();
    void dispatch(getVisits());
  }

  return { pay: (payment: DiningPayment) => paying.run(() => pay(payment)), error, isPaying: isPaying || isClosed };
}

/*
 * Shows the pay button and takes the order from press to outcome. A press notes the order version
 * that the member has seen, then submits; the recheck compares that version and the total with a
 * fresh read and stops with a message if they differ. A lost answer is looked up in the session
 * before it counts as a failure. Shared session state comes from `useOpenSession`, while the
 * attempts are kept under the name from `confirmationName`.
 */
import { useCheckoutError } from '@app/shared/forms/use-checkout-error';
import { CHECKOUT_COPY_SECTION, DEFAULT_ACTIONS_COPY } from '@core/features/checkout/copy';
import {
  getCheckoutErrorMessage,
  isUnexpectedCheckoutError,
  shouldRotateCheckoutIdempotencyKey,
} from '@core/features/checkout/errors';
import { checkoutApi, REWARD_BALANCE_TAGS } from '@core/features/checkout/requests';
import { findOrderTotal, resolveBondTo } from '@core/features/checkout/rules';
import { useCheckoutCopyFor } from '@core/features/checkout/session-context';
import type { CheckoutSession, SessionData } from '@core/features/checkout/types';
import { useAppDispatch } from '@core/features/store/hooks';
import { reportError } from '@core/services/errors/report-error';
import type { ZelkErrorDetails } from '@core/services/errors/zelk-error';
import { formatCents } from '@core/services/format/money';
import { acceptAnyAnswer } from '@core/services/submission/outcome';
import { useSubmission } from '@core/services/submission/use-submission';
import { ConfirmButton } from '@kit/screen/ReviewPage';
import { useRef, useState } from 'react';
import { useRefusalNotice } from '../../submission/use-receipt';
import { confirmationName } from '../confirmation';
import { useOpenSession } from '../open-session';

interface Props {
  session: CheckoutSession;
  onSuccess: () => void;
}

/** Confirms the order. It keeps one idempotency key until the service refuses it, so a retry can't buy it twice. */
export function CheckoutFloatingRail({ session, onSuccess }: Props) {
  const dispatch = useAppDispatch();
  const copy = useCheckoutCopyFor(CHECKOUT_COPY_SECTION.ACTIONS, DEFAULT_ACTIONS_COPY);
  // `data` already includes the changes on their way, so the button shows the total that the
  // member expects to pay.
  const { data, getSeenVersion, whenSettled } = useOpenSession();
  /** Of the last press. */
  const seenVersion = useRef<ReturnType<typeof getSeenVersion>>(undefined);
  // Keeps the button loading after success, so that it can't be pressed again before the screen
  // moves on.
  const [isConfirmed, setIsConfirmed] = useState(false);
  const showRefusal = useRefusalNotice();
  const { id: sessionId } = session;
  const totalOf = (order: SessionData) => findOrderTotal(order, session.uiComponents);
  const totalCents = totalOf(data);
  const readPart = (part: string) =>
    resolveBondTo(data, session.uiComponents.find(({ type }) => type === part)?.config.bondTo);
  const { selectedPaymentMethodId } = readPart('PAYMENT_METHOD');
  const { deliveryAddress } = readPart('DELIVERY');
  const { error, setError } = useCheckoutError(undefined, {
    cardId: selectedPaymentMethodId,
    details: deliveryAddress,
  });

  // Forces a request even when the session is cached, and leaves no subscription behind.
  const refetchSession = () =>
    dispatch(
      checkoutApi.endpoints.getCheckoutSession.initiate({ sessionId }, { forceRefetch: true, subscribe: false }),
    );

  // Only a paid status counts; an order in any other state gives undefined. A failed read throws,
  // so the caller can tell "not paid" from "not known".
  async function findPaidOrder() {
    const current = await refetchSession().unwrap();
    return current.status === 'COMPLETED' || current.status === 'CAPTURED' ? current : undefined;
  }

  /** The confirmation has no body, so the service charges whatever the order is by then. */
  async function recheck() {
    // Uses the version noted at the press. Asking for it here would take whatever has been read
    // since as already seen.
    const settled = await whenSettled(seenVersion.current);
    if (settled.kind === 'unknown') throw new Error('The checkout session could not be read');
    if (settled.kind === 'ended') return copy.endedBody;
    // The total is compared as well as the version: if the screen shows 4200 and the fresh session
    // comes to 4500, the member is told of the change and not charged.
    return settled.kind === 'changed' || totalOf(settled.data) !== totalCents ? copy.changedBody : undefined;
  }

  const { isSubmitting, openAttempts, submit } = useSubmission({
    name: confirmationName(sessionId),
    recheck,
    async send(order: { sessionId: string }, { idempotencyKey }) {
      const request = checkoutApi.endpoints.confirmCheckoutSession.initiate(
        { ...order, idempotencyKey },
        { track: false },
      );
      try {
        return await dispatch(request).unwrap();
      } catch (failure) {
        // Only the answer may have been lost. Sending again could pay for an order that has changed meanwhile.
        const paid = isUnexpectedCheckoutError(failure) && (await findPaidOrder().catch(() => undefined));
        // A lookup that fails counts as no paid order, and the first failure is thrown on for
        // `readError` to judge.
        if (paid) return paid;
        throw failure;
      }
    },
    readAnswer: acceptAnyAnswer,
    // An error that calls for a new key means that the service said no. Anything else leaves the
    // outcome unknown, so the attempt stays open.
    readError: (failure) => (shouldRotateCheckoutIdempotencyKey(failure) ? 'refused' : 'unknown'),
    lookUp: findPaidOrder,
    onAccepted(answer) {
      dispatch(checkoutApi.util.invalidateTags(REWARD_BALANCE_TAGS));
      // An accepted order without an answer has brought no session along, so it is read again.
      if (!answer) void refetchSession();
    },
    hasOwnUnknownMessage: 'on-screen',
    describe: () => (totalCents ? `Order of ${formatCents(totalCents)}` : 'Order'),
  });
  // Zero is a known total, for instance when credits cover the order: the button then stays on and
  // shows the confirm text without an amount. Only undefined switches it off.
  const isTotalKnown = totalCents !== undefined;
  // After a reload the error is gone, but the attempt is still open.
  const openMessage = openAttempts.length > 0 && !isSubmitting ? copy.errorBody : undefined;

  function fail(failure: ZelkErrorDetails) {
    setIsConfirmed(false);
    if (isUnexpectedCheckoutError(failure)) {
      reportError(failure, { tags: { component: 'CheckoutFloatingRail', action: 'confirm' } });
    }
    // Shown on the button, also after a refusal that has raised a notice.
    setError(getCheckoutErrorMessage(failure, copy.errorBody));
    // The order may have changed or ended.
    if (shouldRotateCheckoutIdempotencyKey(failure)) void refetchSession();
  }

  async function confirm() {
    setError(undefined);
    // Has to be set before `submit`, because the recheck reads it. The promise is stored without
    // waiting, so pending changes don't delay the start of the submission.
    seenVersion.current = getSeenVersion();
    const outcome = await submit({ sessionId });
    // These two end without an error to show, so the button is left as it is.
    if (outcome.kind === 'busy' || outcome.kind === 'stopped') return;
    if (outcome.kind === 'refused') {
      showRefusal('Your order didn’t go through', getCheckoutErrorMessage(outcome.error, copy.errorBody));
    }
    // A refusal arrives here too, after its notice; an unknown outcome gets only the message on
    // the button.
    if (outcome.kind !== 'accepted') return fail(outcome.error);
    setIsConfirmed(true);
    onSuccess();
  }

  return (
    <ConfirmButton
      content={totalCents ? `${copy.pay} ${formatCents(totalCents)}` : copy.confirm}
      error={error ?? openMessage}
      isLoading={isSubmitting || isConfirmed}
      offReason={!isTotalKnown && copy.totalUnknownBody}
      onPress={() => void confirm()}
    />
  );
}

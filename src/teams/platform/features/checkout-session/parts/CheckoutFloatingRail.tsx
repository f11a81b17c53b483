import { CHECKOUT_COPY_SECTION, DEFAULT_ACTIONS_COPY } from '@core/features/checkout/copy';
import {
  getCheckoutErrorMessage,
  isUnexpectedCheckoutError,
  shouldRotateCheckoutIdempotencyKey,
} from '@core/features/checkout/errors';
import { formatCurrencyFromCents, getCheckoutTotalSummary } from '@core/features/checkout/rules';
import { useCheckoutCopyFor } from '@core/features/checkout/session-context';
import type { CheckoutSession, SessionData } from '@core/features/checkout/types';
import { PROGRESSIVE_AUTH_CANCELLED_ERROR_MESSAGES } from '@core/features/otp/cancellation';
import { useAppDispatch } from '@core/features/store/hooks';
import { reportError } from '@core/services/errors/report-error';
import type { ZelkErrorDetails } from '@core/services/errors/zelk-error';
import { useSubmission } from '@core/services/submission/submission';
import { checkoutApi } from '@core/services-query/checkout';
import { ConfirmButton } from '@kit/screen/ReviewPage';
import { useState } from 'react';
import { useOpenSession } from '../open-session';

interface Props {
  session: CheckoutSession;
  onSuccess: () => void;
  /** True from the press until it is known whether the order went through. */
  onUncertain?: (isUncertain: boolean) => void;
}

/**
 * Confirms the order. One order has one idempotency key, until the service has plainly refused it: after a lost answer
 * the next press asks for the same order again and can't buy it twice.
 */
export function CheckoutFloatingRail({ session, onSuccess, onUncertain }: Props) {
  const dispatch = useAppDispatch();
  const copy = useCheckoutCopyFor(CHECKOUT_COPY_SECTION.ACTIONS, DEFAULT_ACTIONS_COPY);
  const { data, whenSettled } = useOpenSession();
  const [error, setError] = useState<string>();
  const [isChecking, setIsChecking] = useState(false);
  const [isConfirmed, setIsConfirmed] = useState(false);
  const { id: sessionId } = session;
  const summary = session.uiComponents.find(({ type }) => type === 'PAYMENT_SUMMARY');
  const totalOf = (order: SessionData) => (summary ? getCheckoutTotalSummary(order, summary.config).totalCents : 0);
  const totalCents = totalOf(data);

  const { isSubmitting, submit } = useSubmission({
    name: `checkout-session:${sessionId}`,
    send: (order: { sessionId: string }, { idempotencyKey }) =>
      dispatch(
        checkoutApi.endpoints.confirmCheckoutSession.initiate({ ...order, idempotencyKey }, { track: false }),
      ).unwrap(),
    isRefusal: shouldRotateCheckoutIdempotencyKey,
  });

  function fail(failure: ZelkErrorDetails) {
    setIsConfirmed(false);
    if (PROGRESSIVE_AUTH_CANCELLED_ERROR_MESSAGES.includes(failure.message)) return;
    if (isUnexpectedCheckoutError(failure)) {
      reportError(failure, { tags: { component: 'CheckoutFloatingRail', action: 'confirm' } });
    }
    setError(getCheckoutErrorMessage(failure, copy.errorBody));
    // A refusal may be about an order that looks different by now, and the next attempt is a new one.
    if (shouldRotateCheckoutIdempotencyKey(failure)) {
      void dispatch(
        checkoutApi.endpoints.getCheckoutSession.initiate({ sessionId }, { forceRefetch: true, subscribe: false }),
      );
    }
  }

  /** The member pays what they pressed for: the total that was shown may have been worked out here. */
  async function findObstacle(): Promise<string | undefined> {
    setIsChecking(true);
    const settled = await whenSettled();
    setIsChecking(false);
    if (settled.kind === 'unknown') return copy.uncheckedBody;
    return settled.kind === 'changed' || totalOf(settled.data) !== totalCents ? copy.changedBody : undefined;
  }

  async function confirm() {
    setError(undefined);
    const obstacle = await findObstacle();
    if (obstacle) return setError(obstacle);
    onUncertain?.(true);
    const outcome = await submit({ sessionId });
    if (outcome.kind === 'busy') return;
    onUncertain?.(outcome.kind === 'unknown');
    if (outcome.kind !== 'accepted') return fail(outcome.error);
    setIsConfirmed(true);
    onSuccess();
  }

  return (
    <ConfirmButton
      content={totalCents > 0 ? `${copy.pay} ${formatCurrencyFromCents(totalCents)}` : copy.confirm}
      error={error}
      isLoading={isSubmitting || isChecking}
      isDisabled={isConfirmed}
      onPress={() => void confirm()}
    />
  );
}

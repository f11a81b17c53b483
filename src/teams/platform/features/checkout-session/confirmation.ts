/*
 * Gives the confirmation of a checkout session its submission name and tells whether that
 * submission is still open. The pay button submits under the same name, so both see the same
 * attempts. When a status other than OPEN is passed in, the leftover attempts are closed and the
 * reward balances are fetched anew.
 */
import { checkoutApi, REWARD_BALANCE_TAGS } from '@core/features/checkout/requests';
import type { CheckoutSession } from '@core/features/checkout/types';
import { useAppDispatch } from '@core/features/store/hooks';
import { closeAttempts } from '@core/services/submission/open-attempts';
import { useSubmissionStatus } from '@core/services/submission/use-submission';
import { useEffect } from 'react';

export const confirmationName = (sessionId: string) => `checkout-session:${sessionId}`;

/** Whether a confirmation is running or has an unknown outcome. A session that has ended settles it. */
export function useIsConfirmationOpen(sessionId: string, status?: CheckoutSession['status']): boolean {
  const name = confirmationName(sessionId);
  const { isSubmitting, openAttempts } = useSubmissionStatus(name);
  const hasEnded = status !== undefined && status !== 'OPEN';
  const dispatch = useAppDispatch();
  // A request still in flight is left to its own answer.
  const isSettledByRead = hasEnded && !isSubmitting && openAttempts.length > 0;
  useEffect(() => {
    if (!isSettledByRead) return;
    closeAttempts(name);
    dispatch(checkoutApi.util.invalidateTags(REWARD_BALANCE_TAGS));
  }, [isSettledByRead, name, dispatch]);
  return !hasEnded && (isSubmitting || openAttempts.length > 0);
}

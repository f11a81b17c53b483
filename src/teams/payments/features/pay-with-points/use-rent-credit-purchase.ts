import {
  HousingCheckoutActionEvents,
  HousingCheckoutFailureEvents,
} from '@core/constants/analytics-events/payments-housing-events';
import { pointsApplied } from '@core/features/payment-checkout/actions';
import { leaveOutRentCredit } from '@core/features/payment-checkout/state';
import { getRentCreditTotal, purchaseRentCredit, type RentCreditTotal } from '@core/features/rent-credits/requests';
import { getStore } from '@core/features/store/current-store';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { format, type ZelkErrorDetails } from '@core/services/errors/zelk-error';
import { ZERO_DOLLARS, ZERO_POINTS } from '@core/services/format/money';
import { formatNumber, toCurrencyString } from '@core/services/format/shared-formatters';
import { getOpenAttempts } from '@core/services/submission/open-attempts';
import { acceptAnyAnswer } from '@core/services/submission/outcome';
import { submit } from '@core/services/submission/submission';
import type { SubmissionOptions } from '@core/services/submission/types';
import { ZelkApiSliceTags } from '@core/services-query/tags';
import { zelkApiSlice } from '@core/services-query/zelk-api';
import { showToast } from '@kit/toasts/show-toast';
import { useRef } from 'react';
import { useCheckoutTracking } from '../housing-checkout/engine/use-checkout-tracking';
import { isV2PaymentMayBeProcessingError, PaymentNotSentError } from '../housing-checkout/submission/errors';
import type { RentPaymentQuote } from '../housing-checkout/submission/use-rent-payment-quote';

const rentCredit: SubmissionOptions<{ points: number }, RentCreditTotal> = {
  name: 'rent-credit',
  send: ({ points }, { idempotencyKey: requestId }) =>
    getStore().dispatch(purchaseRentCredit({ points, requestId })).unwrap(),
  readAnswer: acceptAnyAnswer,
  describe: ({ points }) => `${formatNumber(points)} points for credit`,
  hasOwnUnknownMessage: true,
  resends: 1,
  // The points are spent even if the payment after them fails.
  onAccepted() {
    const { dispatch } = getStore();
    dispatch(zelkApiSlice.util.invalidateTags([ZelkApiSliceTags.LOYALTY_AVAILABLE_POINTS]));
    void dispatch(getRentCreditTotal());
  },
};

/** By a press whose response was lost, points may have become credit already. */
export const mayHaveBoughtCredit = () => getOpenAttempts(rentCredit.name).length > 0;

const forMember = (code: string, message: string): ZelkErrorDetails => ({ code, message, humanReadableMessage: true });

/** The points are credit now. Left in the form they would count twice, and a form without credit would waste them. */
function takePointsOutOfForm() {
  const { dispatch } = getStore();
  dispatch(pointsApplied({ points: ZERO_POINTS, cashValue: ZERO_DOLLARS }));
  dispatch(leaveOutRentCredit(false));
}

/** What became of a payment's points, for the member to read; nothing when it used none. */
export function creditNoteOf(
  { points, pointsCashValue }: RentPaymentQuote,
  use = 'We’ll use it when you pay.',
): string | undefined {
  if (points <= 0) return undefined;
  const credit = `a credit of ${toCurrencyString(pointsCashValue)}`;
  return `Your ${formatNumber(points)} points are now ${credit}. ${use}`;
}

const IF_IT_FAILS = 'If this payment doesn’t go through, we’ll use it for your next one.';

/**
 * For a payment that fails once its points are credit: adds what became of them, as "nothing was charged" would be half
 * of the truth.
 */
export function tellOfCredit(error: unknown, quote: RentPaymentQuote): unknown {
  const isUnknown = isV2PaymentMayBeProcessingError(error);
  const note = creditNoteOf(quote, isUnknown ? IF_IT_FAILS : undefined);
  if (!note) return error;
  if (isUnknown || error instanceof PaymentNotSentError) {
    showToast({ title: note });
    return error;
  }
  const details = format(error);
  return { ...details, ...forMember(details.code, [getErrorMessage(error), note].filter(Boolean).join(' ')) };
}

/**
 * Buys rent credit right before a payment, once a screen: a payment that fails afterwards is tried again with the credit
 * that is there. More points chosen since then are taken out of the form and the member is told, so that no payment
 * counts points that were never bought.
 */
export function useRentCreditPurchase(source: { screen: string; baseMetadata?: Record<string, unknown> }) {
  const track = useCheckoutTracking(source);
  const bought = useRef(0);

  /** `recheck` says why the payment after it won't be sent, if anything. The points then stay points. */
  async function purchaseCredits(points: number, recheck: () => Promise<string | undefined>): Promise<void> {
    if (points <= 0) return;
    if (bought.current > 0) {
      takePointsOutOfForm();
      const known = `${formatNumber(bought.current)} points are already part of this payment, and no more can be added. `;
      throw forMember('RENT_CREDIT_ALREADY_BOUGHT', `${known}Check the amount and pay again.`);
    }
    track.started(HousingCheckoutActionEvents.RENT_CREDITS_PURCHASE_STARTED, { points });
    const outcome = await submit({ ...rentCredit, recheck }, { points });
    if (outcome.kind === 'accepted') {
      bought.current = points;
      takePointsOutOfForm();
      track.success(HousingCheckoutActionEvents.RENT_CREDITS_PURCHASE_SUCCEEDED, { points });
      return;
    }
    if (outcome.kind === 'stopped') throw new PaymentNotSentError();
    if (outcome.kind === 'busy')
      throw forMember('RENT_CREDIT_BUSY', 'Your points are on their way. Please wait a moment.');
    const { code, message } = outcome.error;
    track.error(HousingCheckoutFailureEvents.RENT_CREDITS_PURCHASE_FAILED, {
      points,
      errorCode: code,
      errorMessage: message,
    });
    if (outcome.kind === 'refused') throw outcome.error;
    const unknown = 'We couldn’t confirm that your points were redeemed.';
    throw forMember('RENT_CREDIT_UNKNOWN', `${unknown} It’s safe to try again. Your points won’t be used twice.`);
  }

  return { purchaseCredits };
}

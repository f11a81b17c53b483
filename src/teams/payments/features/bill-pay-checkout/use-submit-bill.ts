import { displayMethod } from '@app/shared/wallet/method-display';
import type { PaymentRecord } from '@core/features/payment-history/types';
import { asCents, formatCents, toCents } from '@core/services/format/money';
import { submit } from '@core/services/submission/submission';
import type { Outcome, SubmissionOptions } from '@core/services/submission/types';
import { notSent, PaymentMayBeProcessingError } from '../housing-checkout/submission/errors';
import { getRentSubmission } from '../housing-checkout/submission/rent-submission';
import type { RentPaymentQuote } from '../housing-checkout/submission/use-rent-payment-quote';
import { tellOfCredit, useRentCreditPurchase } from '../pay-with-points/use-rent-credit-purchase';

interface BillSubmission<Content> {
  /** Says what has changed since the review. `points` are those that aren't credit yet. */
  recheck: (points: number) => Promise<string | undefined>;
  send: SubmissionOptions<Content, Partial<PaymentRecord>>['send'];
}

/** Charged to the method, with the fee. */
export const chargeOf = ({ netPaymentAmount, feeAmount }: RentPaymentQuote) =>
  asCents(toCents(netPaymentAmount) + toCents(feeAmount));

function errorOf(outcome: Exclude<Outcome<Partial<PaymentRecord>>, { kind: 'accepted' }>) {
  if (outcome.kind === 'refused') return outcome.error;
  return outcome.kind === 'unknown' ? new PaymentMayBeProcessingError(outcome.error) : notSent(outcome);
}

/**
 * Sends a payment outside the network. Its points become rent credit right before, once nothing speaks against sending it.
 * Throws unless it went through.
 */
export function useSubmitBill(source: Parameters<typeof useRentCreditPurchase>[0]) {
  const { purchaseCredits } = useRentCreditPurchase(source);
  return async function submitBill<Content>(
    quote: RentPaymentQuote,
    { recheck, send }: BillSubmission<Content>,
    content: Content,
  ) {
    let points: number = quote.points;
    async function prepare() {
      await purchaseCredits(points, () => recheck(points));
      points = 0;
    }
    const outcome = await submit(
      {
        // Shares the rent's submission, so the Rent tab looks up a payment whose answer was lost.
        ...getRentSubmission(),
        hasOwnUnknownMessage: true,
        describe: () => `${formatCents(chargeOf(quote))} with ${displayMethod(quote.method).title}`,
        recheck: () => recheck(points),
        prepare: points > 0 ? prepare : undefined,
        send,
      },
      content,
    );
    if (outcome.kind === 'accepted') return outcome.answer;
    const error = errorOf(outcome);
    throw points < quote.points ? tellOfCredit(error, quote) : error;
  };
}

import { readIsZelkCardFrozen, ZELK_CARD_FROZEN } from '@app/shared/wallet/delinquency';
import { displayMethod } from '@app/shared/wallet/method-display';
import type { PaymentRecord } from '@core/features/payment-history/types';
import { recheckHome } from '@core/features/residence/recheck-home';
import type { ZelkErrorDetails } from '@core/services/errors/zelk-error';
import { asCents, formatCents, toCents } from '@core/services/format/money';
import { whileAwake } from '@core/services/submission/sent-requests';
import { submit } from '@core/services/submission/submission';
import type { Outcome, SubmissionOptions } from '@core/services/submission/types';
import { notSent, PaymentMayBeProcessingError } from '../housing-checkout/submission/errors';
import { recheckRent } from '../housing-checkout/submission/recheck';
import { getRentSubmission } from '../housing-checkout/submission/rent-submission';
import type { RentPaymentQuote } from '../housing-checkout/submission/use-rent-payment-quote';
import { mayHaveBoughtCredit, tellOfCredit, useRentCreditPurchase } from '../pay-with-points/use-rent-credit-purchase';
import { followPaymentForm } from '../payment-method/follow-payment-form';
import { paymentTermsOf } from './rules';

interface BillSubmission<Content> {
  send: SubmissionOptions<Content, Partial<PaymentRecord>>['send'];
  /** Says what has changed since the review, beside home and price. */
  recheck?: () => Promise<string | undefined>;
  /** Before points become credit: throws what the service would refuse the payment with. */
  checkRefusal?: () => Promise<void>;
}

const CARD_FROZEN: ZelkErrorDetails = {
  code: 'ZELK_CARD_FROZEN',
  message: ZELK_CARD_FROZEN,
  humanReadableMessage: true,
};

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
    { send, recheck: recheckBill, checkRefusal }: BillSubmission<Content>,
    content: Content,
  ) {
    const inForm = followPaymentForm();
    const { useCredit, useZelkCash } = paymentTermsOf(quote);
    /** Those that aren't credit yet. */
    let points: number = quote.points;
    function recheckPrice() {
      // The same press completes the purchase. Until then, neither points nor credit can be counted.
      if (points > 0 && mayHaveBoughtCredit()) return undefined;
      const priced = {
        amount: quote.amount,
        usedPoints: points,
        zelkCashEnabled: useZelkCash,
        isRentCreditLeftOut: !useCredit || (points > 0 && quote.isRentCreditLeftOut),
        selectedPaymentMethod: quote.method,
      };
      return recheckRent(priced, { ...quote, balanceDue: 0 }, { inForm });
    }
    const recheck = async () =>
      (await recheckHome(quote.unitUuid)) ?? (await recheckBill?.()) ?? (await recheckPrice());
    async function prepare() {
      await whileAwake(async () => {
        // The payment itself would be refused only once its points are credit. It isn't when they pay for everything.
        if (chargeOf(quote) > 0 && (await readIsZelkCardFrozen(quote.method))) throw CARD_FROZEN;
        await checkRefusal?.();
      });
      await purchaseCredits(points, recheck);
      points = 0;
    }
    const outcome = await submit(
      {
        // Shares the rent's submission, so the Rent tab looks up a payment whose answer was lost.
        ...getRentSubmission(),
        hasOwnUnknownMessage: true,
        describe: () => `${formatCents(chargeOf(quote))} with ${displayMethod(quote.method).title}`,
        recheck,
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

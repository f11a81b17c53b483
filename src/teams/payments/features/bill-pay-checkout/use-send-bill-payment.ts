import { trackPaymentEvent } from '@app/shared/wallet/payment-events';
import { useReturnToRent } from '@app/teams/payments/parts/use-return-to-rent';
import type { PaymentRecord } from '@core/features/payment-history/types';
import { getPaymentPartyTypeFromWalletAccount } from '@core/features/virtual-account/payment-party';
import { useWallet } from '@core/features/wallet/WalletProvider';
import { ZelkEventType } from '@core/services/analytics/product-analytics';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { format, type ZelkErrorDetails } from '@core/services/errors/zelk-error';
import { convertDollarsToCentsTyped, toCents } from '@core/services/format/money';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import type { Attempt } from '@core/services/submission/types';
import { useZelkSheet } from '@kit/sheets/use-sheet-controller';
import { showToast } from '@kit/toasts/show-toast';
import { DUPE_SHEET_DEFAULT_MESSAGE } from '../housing-checkout/duplicate-payments';
import type { StepResults } from '../housing-checkout/engine/run-checkout';
import {
  isV2PaymentMayBeProcessingError,
  PaymentErrors,
  PaymentNotSentError,
  PendingPaymentExistsError,
} from '../housing-checkout/submission/errors';
import { fetchPaymentHistory } from '../housing-checkout/submission/rent-submission';
import type { RentPaymentQuote } from '../housing-checkout/submission/use-rent-payment-quote';
import { useDuplicatePaymentDetection } from '../housing-checkout/use-duplicate-payment-detection';
import { creditNoteOf } from '../pay-with-points/use-rent-credit-purchase';
import { matchesStatus } from '../payment-history/rules';
import { useGetPaymentAccountId } from '../payment-method/payment-account-id';
import { expectedPoints } from '../payment-method/use-earning-points';
import { type PaymentTerms, paymentTermsOf } from './rules';
import type { ReceiptScreen } from './state';
import type { BillPayCheckout } from './use-bill-pay-checkout';
import { useSubmitBill } from './use-submit-bill';

/** The member knows that a like payment is on its way. */
interface ConfirmedDuplicate {
  forcePaymentInitiation?: true;
}

interface Options<Body> {
  screen: string;
  failureEvent: string;
  baseMetadata?: Record<string, unknown>;
  receiptScreen: ReceiptScreen;
  recipient: string;
  buildBody: (terms: PaymentTerms) => Body;
  send: (request: { body: Body & ConfirmedDuplicate; headers: Attempt['headers'] }) => Promise<Partial<PaymentRecord>>;
  /** True if the screen has dealt with the refusal. */
  onRefused?: (error: ZelkErrorDetails) => boolean;
}

/** The service asks before it sends the same amount again, but only once the points are credit. */
async function refuseRepeat({ amount }: RentPaymentQuote) {
  const { data } = await fetchPaymentHistory();
  const isRepeat = data?.payments.some(
    (payment) => payment.amountCents === toCents(amount) && matchesStatus(payment, 'In progress'),
  );
  if (isRepeat) {
    const { PENDING_PAYMENT_EXISTS: code } = PaymentErrors;
    throw { code, message: DUPE_SHEET_DEFAULT_MESSAGE, humanReadableMessage: true };
  }
}

/** Pays by Venmo or to a lender: points become rent credit first, then the payment is sent. */
export function useSendBillPayment<Body>(checkout: BillPayCheckout, options: Options<Body>) {
  const { screen, failureEvent, baseMetadata, receiptScreen, recipient, buildBody, send, onRefused } = options;
  const { quote } = checkout;
  const { navigation } = useZelkNavigation();
  const returnToRent = useReturnToRent();
  const submitBill = useSubmitBill({ screen, baseMetadata });
  const accountId = String(useGetPaymentAccountId(quote?.method));
  const defaultBankAccountId = String(useGetPaymentAccountId(useWallet().defaultBankAccount));

  const duplicateSheet = useZelkSheet();
  const duplicates = useDuplicatePaymentDetection({ openWarningSheet: duplicateSheet.open, setSubmitting() {} });

  async function pay(quote: RentPaymentQuote, consent: StepResults, confirmed: ConfirmedDuplicate) {
    const terms = { ...paymentTermsOf(quote), ...consent, accountId, defaultBankAccountId };
    const chargedCents = convertDollarsToCentsTyped(quote.netPaymentAmount);
    const payment = await submitBill(
      quote,
      {
        checkRefusal: confirmed.forcePaymentInitiation ? undefined : () => refuseRepeat(quote),
        send: (body: Body, { headers, pin }) => send({ body: { ...body, ...pin(confirmed) }, headers }),
      },
      buildBody(terms),
    );
    checkout.showReceipt({
      screen: receiptScreen,
      amountCents: payment?.amountCents ?? terms.amountCents,
      chargedCents: payment?.chargedCents ?? chargedCents,
      recipient,
      paymentMethod: quote.method,
      earnsPoints: expectedPoints(quote) > 0,
    });
  }

  function fail(quote: RentPaymentQuote, error: unknown): boolean {
    const { method, amount, points } = quote;
    if (error instanceof PaymentNotSentError) return true;
    const isUnknown = isV2PaymentMayBeProcessingError(error);
    const details = format(isUnknown ? error.cause : error);
    trackPaymentEvent(ZelkEventType.ERROR, {
      code: failureEvent,
      screen,
      metadata: {
        ...baseMetadata,
        paymentMethodType: getPaymentPartyTypeFromWalletAccount(method),
        paymentMethodId: method.id,
        originalAmount: amount,
        payWithPointsAmount: points,
        errorCode: details.code,
        errorMessage: details.message,
      },
    });
    if (details.code === PaymentErrors.PENDING_PAYMENT_EXISTS) {
      duplicates.handleDuplicatePaymentError(new PendingPaymentExistsError(getErrorMessage(error)));
      return true;
    }
    // Whoever has left the checkout keeps their screen and gets a toast.
    if (!navigation.isFocused()) return false;
    if (!isUnknown) {
      const isDealtWith = onRefused?.(details) === true;
      const note = creditNoteOf(quote);
      // The screen shows its own text in place of the error's, which would have said so.
      if (isDealtWith && note) showToast({ title: note });
      return isDealtWith;
    }
    // The Rent tab shows the open attempt and looks it up; a pay button here would invite a second payment.
    returnToRent();
    return true;
  }

  async function submitQuote() {
    const confirmed = duplicates.consumeForcePaymentInitiation() ? ({ forcePaymentInitiation: true } as const) : {};
    if (!quote) return;
    await checkout.submitPayment((consent) => pay(quote, consent, confirmed), {
      paymentPartyId: quote.method.id,
      paymentPartyType: getPaymentPartyTypeFromWalletAccount(quote.method),
      useZelkCash: checkout.accountZelkCash,
      feeCents: toCents(quote.feeAmount),
      onError: (error) => fail(quote, error),
    });
  }

  return {
    pay: submitQuote,
    /** For a `DuplicatePaymentSheet`. */
    duplicateSheet: {
      ref: duplicateSheet.ref,
      message: duplicates.backendDupeOverride,
      cancel: duplicateSheet.close,
      confirm() {
        // A double press would leave the flag armed for the next payment.
        if (checkout.isBusy) return;
        duplicateSheet.close();
        duplicates.prepareForceRetry();
        void submitQuote();
      },
    },
  };
}

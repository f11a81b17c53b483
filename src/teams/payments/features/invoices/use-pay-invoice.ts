import { useCheckoutError } from '@app/shared/forms/use-checkout-error';
import { trackPaymentEvent } from '@app/shared/wallet/payment-events';
import { SUBMITTED, useShowConfirmation } from '@app/teams/payments/parts/use-return-to-rent';
import { InvoiceEvents, InvoiceScreens } from '@core/constants/analytics-events/payments-housing-events';
import { usePayInvoiceMutation } from '@core/features/invoices/requests';
import { getInvoiceAmountCents } from '@core/features/invoices/rules';
import type { HousingInvoice, InvoicePayment } from '@core/features/invoices/types';
import { recheckShownHome } from '@core/features/residence/recheck-home';
import type { WalletBankAccount } from '@core/features/wallet/types';
import { ZelkEventType } from '@core/services/analytics/product-analytics';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { getCustomProperties } from '@core/services/errors/readers';
import { formatCents } from '@core/services/format/money';
import { acceptAnyAnswer } from '@core/services/submission/outcome';
import { useSubmission } from '@core/services/submission/use-submission';
import { showErrorBanner } from '@kit/toasts/banners';

const screen = InvoiceScreens.INVOICE_DETAILS;

/** `chosenId`: of the account that the member has chosen. */
export function usePayInvoice(invoiceId: string, fallbackError: string, chosenId?: number) {
  const { error: refusal, setError } = useCheckoutError(undefined, { cardId: chosenId, details: invoiceId });
  const [payInvoice] = usePayInvoiceMutation();
  const showConfirmation = useShowConfirmation();
  const { submit, isSubmitting } = useSubmission({
    name: `invoice:${invoiceId}`,
    recheck: recheckShownHome,
    send: (payment: InvoicePayment, { headers }) => payInvoice({ ...payment, headers }).unwrap(),
    readAnswer: acceptAnyAnswer,
    resends: 1,
    isOnceOnly: true,
    describe: ({ amountCents }) => `${formatCents(amountCents)} invoice payment`,
  });

  async function pay(invoice: HousingInvoice, paymentMethod: WalletBankAccount) {
    const amountCents = getInvoiceAmountCents(invoice);
    trackPaymentEvent(ZelkEventType.OBJECT_CLICK, {
      code: InvoiceEvents.INVOICE_PAY_NOW_CLICKED,
      screen,
      metadata: { invoiceId, amountCents, paymentMethodType: 'ach' },
    });
    setError(undefined);
    const { id, accountId: bankAccountId = id } = paymentMethod;
    const outcome = await submit({ invoiceId, bankAccountId, amountCents });
    if (outcome.kind === 'accepted') showConfirmation('InvoicePaymentSuccess', { invoice, paymentMethod }, SUBMITTED);
    if (outcome.kind !== 'refused' && outcome.kind !== 'unknown') return;
    const { error } = outcome;
    trackPaymentEvent(ZelkEventType.ERROR, {
      code: InvoiceEvents.INVOICE_PAY_NOW_ERROR,
      screen,
      metadata: {
        invoiceId,
        amountCents,
        errorCode: error.code,
        errorMessage: error.message,
        errorCustomProperties: getCustomProperties(error),
      },
    });
    if (outcome.kind !== 'refused') return;
    const reason = getErrorMessage(error, fallbackError);
    setError(reason);
    showErrorBanner(reason);
  }

  return { pay, isSubmitting, error: refusal };
}

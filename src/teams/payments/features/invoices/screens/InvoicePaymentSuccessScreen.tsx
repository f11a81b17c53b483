/*
 * Shows the receipt of an invoice payment from the route params alone, without reading anything.
 * When the invoice or the payment method is missing, it renders nothing and returns to Rent.
 */
import { SummaryList } from '@app/teams/payments/parts/SummaryList';
import { useReturnToRent } from '@app/teams/payments/parts/use-return-to-rent';
import {
  getInvoiceAmountCents,
  getInvoiceReturnFeeCents,
  getPaymentMethodLabel,
  MISSING_VALUE,
} from '@core/features/invoices/rules';
import { useHousingCopyFor } from '@core/services/content/housing-copy';
import { ACCOUNT_MASK } from '@core/services/format/account-number';
import { formatCents } from '@core/services/format/money';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { ResultPage } from '@kit/screen/ResultPage';
import { useEffect, useEffectEvent } from 'react';
import { INVOICE_SUCCESS_COPY } from '../texts';

export default function InvoicePaymentSuccessScreen({ route }: ScreenProps<'InvoicePaymentSuccess'>) {
  // Params may be undefined as a whole, and the empty object lets both values come out undefined
  // instead of throwing.
  const { invoice, paymentMethod } = route.params ?? {};
  const copy = useHousingCopyFor('invoices.invoicePaymentSuccess', INVOICE_SUCCESS_COPY);
  const returnToRent = useReturnToRent();
  // Always calls the latest returnToRent without being a dependency, so a new function on a later
  // render doesn't run the effect again.
  const leave = useEffectEvent(returnToRent);
  const hasReceipt = invoice !== undefined && paymentMethod !== undefined;
  // Leaving is a navigation, so it waits for the effect instead of happening during render.
  useEffect(() => {
    if (!hasReceipt) leave();
  }, [hasReceipt]);
  // Comes after all hooks, whose order must not change. Below it both values are known to be
  // present.
  if (!hasReceipt) return null;

  // Already part of the amount due, hence "(included)"; at 0 the row is left out.
  const feeCents = getInvoiceReturnFeeCents(invoice);
  return (
    <ResultPage
      testID="invoice-payment-success"
      status="success"
      title={copy.title}
      text={copy.description}
      doneLabel={copy.close}
      onDone={returnToRent}
    >
      <SummaryList
        size="small"
        items={[
          { label: copy.invoiceNumber, value: invoice.invoiceNumber ?? MISSING_VALUE },
          { label: copy.amountDue, value: formatCents(getInvoiceAmountCents(invoice)) },
          ...(feeCents > 0 ? [{ label: copy.returnFee, value: `${formatCents(feeCents)} (included)` }] : []),
          { label: copy.paymentTo, value: copy.recipient },
          { label: copy.paymentMethod, value: getPaymentMethodLabel(paymentMethod, ` ${ACCOUNT_MASK}`) },
        ]}
      />
    </ResultPage>
  );
}

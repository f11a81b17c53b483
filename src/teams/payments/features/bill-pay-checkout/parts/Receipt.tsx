import { Redirect } from '@app/navigation/Redirect';
import { formatDeduction } from '@app/teams/payments/parts/format-deduction';
import { formatCents } from '@core/services/format/money';
import { useState } from 'react';
import { useSelector } from 'react-redux';
import { paymentProcessingMessage, processingWithoutPoints } from '../../mortgage/texts';
import { type ReceiptScreen, selectBillPayReceipt } from '../state';
import PaymentSuccess, { PAYMENT_SUBMITTED, PaymentSuccessSummary } from './PaymentSuccess';

interface Props {
  screen: ReceiptScreen;
  description?: string;
  /** Adds how long the payment takes, and the points if it earns some. */
  hasProcessingNote?: boolean;
  recipientLabel?: string;
}

/** The receipt of the payment that was just made. Opened without one, it leads to the payment history. */
export function Receipt({ screen, description, hasProcessingNote, recipientLabel = 'Recipient' }: Props) {
  // Kept, because the store drops it while this screen is still closing.
  const [receipt] = useState(useSelector(selectBillPayReceipt));
  if (receipt?.screen !== screen) return <Redirect to="PaymentHistory" />;
  const { amountCents, shippingCents = 0, chargedCents, recipient, paymentMethod } = receipt;
  const note = hasProcessingNote && (receipt.earnsPoints ? paymentProcessingMessage : processingWithoutPoints);
  const coveredCents = amountCents + shippingCents - chargedCents;
  const summaryRows = [
    { label: 'Payment amount', value: formatCents(amountCents) },
    ...(recipient ? [{ label: recipientLabel, value: recipient }] : []),
    ...(shippingCents ? [{ label: 'Shipping', value: formatCents(shippingCents) }] : []),
    ...(coveredCents > 0 ? [{ label: 'Points and credits', value: formatDeduction(coveredCents / 100) }] : []),
    ...(chargedCents === amountCents ? [] : [{ label: 'Total charged', value: formatCents(chargedCents) }]),
  ];
  return (
    <PaymentSuccess title={PAYMENT_SUBMITTED}>
      <PaymentSuccessSummary
        description={[description, note].filter(Boolean).join(' ')}
        summaryRows={summaryRows}
        paymentMethod={chargedCents > 0 ? paymentMethod : undefined}
      />
    </PaymentSuccess>
  );
}

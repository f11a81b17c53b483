import { useReturnToRent } from '@app/teams/payments/parts/use-return-to-rent';
import { selectLastPaymentConfirmation } from '@core/features/mortgage/state';
import type { MortgagePaymentConfirmation } from '@core/features/mortgage/types';
import { toCurrencyString } from '@core/services/format/shared-formatters';
import { ResultPage } from '@kit/screen/ResultPage';
import { useSelector } from 'react-redux';
import { LoanUnavailable } from '../../mortgage/parts/LoanView';
import { PaymentDetailsCard } from '../../mortgage/parts/PaymentDetailsCard';
import { amountPaidOf, isScheduled } from '../../mortgage/rules';
import {
  formatMonthDay,
  getPaymentConfirmationTitle,
  paymentProcessingMessage,
  processingWithoutPoints,
} from '../../mortgage/texts';
import { usePaymentPoints } from '../../mortgage/use-payment-points';

function Confirmation({ payment, borrowerName }: MortgagePaymentConfirmation) {
  const returnToRent = useReturnToRent();
  const editable = isScheduled(payment) ? 'You can edit or cancel it until the day before. ' : '';
  const processing = usePaymentPoints(payment) > 0 ? paymentProcessingMessage : processingWithoutPoints;
  return (
    <ResultPage
      status="success"
      testID="mortgage-confirmation"
      title={getPaymentConfirmationTitle({ formattedPaymentDate: formatMonthDay(payment.paymentDate), borrowerName })}
      amount={toCurrencyString(amountPaidOf(payment))}
      text={`${editable}${processing}`}
      onDone={returnToRent}
    >
      <PaymentDetailsCard payment={payment} />
    </ResultPage>
  );
}

export default function PaymentConfirmationScreen() {
  const confirmation = useSelector(selectLastPaymentConfirmation);
  if (confirmation) return <Confirmation {...confirmation} />;
  const text = 'You can find all of your payments in your payment history.';
  return <LoanUnavailable title="Payment" heading="Looking for a receipt?" text={text} />;
}

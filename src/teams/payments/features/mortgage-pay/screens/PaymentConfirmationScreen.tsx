import { useReturnToRent } from '@app/teams/payments/parts/use-return-to-rent';
import { selectLastPaymentConfirmation } from '@core/features/mortgage/state';
import { toCurrencyString } from '@core/services/format/shared-formatters';
import { ResultPage } from '@kit/screen/ResultPage';
import { useSelector } from 'react-redux';
import { LoanUnavailable } from '../../mortgage/parts/LoanView';
import { PaymentDetailsCard } from '../../mortgage/parts/PaymentDetailsCard';
import { amountPaidOf, isScheduled } from '../../mortgage/rules';
import { formatMonthDay, getPaymentConfirmationTitle, paymentProcessingMessage } from '../../mortgage/texts';

export default function PaymentConfirmationScreen() {
  const confirmation = useSelector(selectLastPaymentConfirmation);
  const returnToRent = useReturnToRent();
  if (!confirmation) {
    const text = 'You can find all of your payments in your payment history.';
    return <LoanUnavailable title="Payment" heading="Looking for a receipt?" text={text} />;
  }
  const { payment, borrowerName } = confirmation;
  const editable = isScheduled(payment) ? 'You can edit or cancel it until the day before. ' : '';
  return (
    <ResultPage
      status="success"
      testID="mortgage-confirmation"
      title={getPaymentConfirmationTitle({ formattedPaymentDate: formatMonthDay(payment.paymentDate), borrowerName })}
      amount={toCurrencyString(amountPaidOf(payment))}
      text={`${editable}${paymentProcessingMessage}`}
      onDone={returnToRent}
    >
      <PaymentDetailsCard payment={payment} />
    </ResultPage>
  );
}

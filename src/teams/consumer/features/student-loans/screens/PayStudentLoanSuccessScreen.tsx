/*
 * Confirms a redemption with the amount and loan name handed over in the route, without loading
 * anything itself.
 */
import { Redirect } from '@app/navigation/Redirect';
import { toCurrencyString } from '@core/services/format/shared-formatters';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { useNavigationGoBack } from '@core/services/navigation/use-zelk-navigation';
import { ResultPage } from '@kit/screen/ResultPage';

export default function PayStudentLoanSuccessScreen({ route: { params } }: ScreenProps<'PayStudentLoanSuccess'>) {
  const goBack = useNavigationGoBack();
  // Opened without an amount, or with zero, there is no payment to confirm, so the member lands on
  // the list of loans.
  if (!params?.paymentAmount) return <Redirect to="StudentLoans" />;
  return (
    <ResultPage
      status="success"
      title="Points redeemed"
      amount={toCurrencyString(params.paymentAmount)}
      text={`Your payment is on its way to ${params.loanName}. It may take 10 business days to appear on your loan account.`}
      onDone={goBack}
    />
  );
}

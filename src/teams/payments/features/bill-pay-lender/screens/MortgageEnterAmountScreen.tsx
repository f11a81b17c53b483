import { setPaymentMetadata } from '@core/features/payment-checkout/state';
import { useAppDispatch } from '@core/features/store/hooks';
import type { Cents } from '@core/services/format/money';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { BillPayAmountPage } from '../../bill-pay-checkout/parts/BillPayAmountPage';
import { useGoToCheckout } from '../../bill-pay-checkout/use-go-to-checkout';
import { withBillPayHome } from '../../bill-pay-checkout/with-bill-pay-home';
import { useNewPayment } from '../../payment-method/use-kept-payment';
import { LoanCard, WithLoan } from '../parts/loan';

const TITLE = 'Pay your mortgage';

function MortgageEnterAmountScreen({ route }: ScreenProps<'MortgageEnterAmount'>) {
  const { loanId } = route.params;
  const dispatch = useAppDispatch();
  useNewPayment();
  const goToCheckout = useGoToCheckout('mortgage-checkout');

  function goOn(cents: Cents) {
    dispatch(setPaymentMetadata({ loanId }));
    goToCheckout(cents);
  }

  return (
    <WithLoan loanId={loanId} title={TITLE}>
      {(loan) => (
        <BillPayAmountPage
          testID="lender-amount"
          title={TITLE}
          suggestion={{ label: 'Monthly payment', cents: loan.suggestedPaymentCents }}
          onContinue={goOn}
        >
          <LoanCard loan={loan} />
        </BillPayAmountPage>
      )}
    </WithLoan>
  );
}

export default withBillPayHome(MortgageEnterAmountScreen);

import { useReturnToRent } from '@app/teams/payments/parts/use-return-to-rent';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { ResultPage } from '@kit/screen/ResultPage';
import { Box } from '@kit/styles/Box';
import { withBillPayHome } from '../../bill-pay-checkout/with-bill-pay-home';
import { LoanCard, WithLoan } from '../parts/loan';
import { SvgMortgage } from '../parts/SvgMortgage';

function MortgageSetupCompleteScreen({ route }: ScreenProps<'MortgageSetupComplete'>) {
  const { loanId } = route.params;
  const { navigateTo } = useZelkNavigation();
  const returnToRent = useReturnToRent();
  return (
    <WithLoan loanId={loanId} title="Your loan">
      {(loan) => (
        <ResultPage
          testID="lender-setup-complete"
          status="success"
          title="Your loan is connected"
          text="Pay your mortgage with your Zelk Card, once or every month."
          action={{ label: 'Make a payment', onPress: () => navigateTo('MortgageEnterAmount', { loanId }) }}
          onDone={returnToRent}
        >
          <LoanCard loan={loan} />
          <Box alignItems="center" pt="padding-3xl">
            <SvgMortgage />
          </Box>
        </ResultPage>
      )}
    </WithLoan>
  );
}

export default withBillPayHome(MortgageSetupCompleteScreen);

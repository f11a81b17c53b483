import { NotificationBanner } from '@app/shared/notices/NotificationBanner';
import { useReturnToRent } from '@app/teams/payments/parts/use-return-to-rent';
import type { MortgageLoan } from '@core/features/bill-pay/types';
import { useMortgageLoans } from '@core/features/bill-pay/use-mortgage-loans';
import { formatAccountName } from '@core/services/format/account-number';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { ButtonLink } from '@kit/controls/buttons/ButtonLink';
import { ResultPage } from '@kit/screen/ResultPage';
import { Box } from '@kit/styles/Box';
import { withBillPayHome } from '../../bill-pay-checkout/with-bill-pay-home';
import { LoanCard, WithLoan } from '../parts/loan';
import { SvgMortgage } from '../parts/SvgMortgage';
import { useMortgageAutopay } from '../requests';

/** A loan that was sold to another lender is paid on until its autopay is turned off. */
function OtherAutopay({ loan: { id: loanId, billerName, loanNumberLastFour } }: { loan: MortgageLoan }) {
  const { navigateTo } = useZelkNavigation();
  if (!useMortgageAutopay({ loanId }).isActiveForLoan) return null;
  return (
    <NotificationBanner
      type="warning"
      description={`Autopay still pays ${formatAccountName(billerName, loanNumberLastFour)}, too. If your new loan replaces that one, turn it off.`}
    >
      <ButtonLink
        content="View autopay"
        size="small"
        onPress={() => navigateTo('OONMortgageAutopaySettings', { loanId })}
      />
    </NotificationBanner>
  );
}

function MortgageSetupCompleteScreen({ route }: ScreenProps<'MortgageSetupComplete'>) {
  const { loanId } = route.params;
  const { navigateTo } = useZelkNavigation();
  const returnToRent = useReturnToRent();
  const others = useMortgageLoans().loansData?.claimedLoans.filter(({ id }) => id !== loanId) ?? [];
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
          {others.map((other) => (
            <OtherAutopay key={other.id} loan={other} />
          ))}
          <Box alignItems="center" pt="padding-3xl">
            <SvgMortgage />
          </Box>
        </ResultPage>
      )}
    </WithLoan>
  );
}

export default withBillPayHome(MortgageSetupCompleteScreen);

import { NotificationBanner } from '@app/shared/notices/NotificationBanner';
import { useIsZelkCardFrozen } from '@app/shared/wallet/delinquency';
import { RelinkNotice } from '@app/shared/wallet/RelinkLink';
import { useReturnToRent } from '@app/teams/payments/parts/use-return-to-rent';
import { useIsTierCard } from '@core/features/autopay/use-is-tier-card';
import { buildPaymentBreakdown, sumDollars } from '@core/features/mortgage/amounts';
import { usePaymentMethodDetails } from '@core/features/mortgage/autopay';
import { formatMortgageApiDateEtLabel } from '@core/features/mortgage/eastern-time';
import { useGetMortgageAutopayQuery, useGetMortgageFeeScheduleQuery } from '@core/features/mortgage/requests';
import type { MortgageAutopayConfig } from '@core/features/mortgage/types';
import { useMortgageFees } from '@core/features/mortgage/use-mortgage-fees';
import { isPaymentSourceAutopay } from '@core/features/wallet/payment-labels';
import { useWallet } from '@core/features/wallet/WalletProvider';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Badge } from '@kit/controls/badges/Badge';
import { Button } from '@kit/controls/buttons/Button';
import { Page } from '@kit/screen/Page';
import { MissingRecord } from '@kit/screen/QueryView';
import { EmptyState, ErrorState } from '@kit/screen/states';
import { Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { useIsFocused } from '@react-navigation/native';
import { useState } from 'react';
import { OtherAutopays } from '../../autopay/parts/OtherAutopays';
import AutopayMessageSheets from '../../mortgage/parts/AutopayMessageSheets';
import { FailedPaymentNotice, useFailedPayment } from '../../mortgage/parts/FailedPaymentNotice';
import { LoanNotLoaded, LoanView } from '../../mortgage/parts/LoanView';
import { rewardMethodOf } from '../../mortgage/rules';
import { formatDay, formatMonthDay } from '../../mortgage/texts';
import { type Loan, useIsLoanMethodGone, useLoanPayableStatus, useWalletAccount } from '../../mortgage/use-loan';
import { AutopaySettingsBlock, AutopaySettingsBlockLoader } from '../parts/AutopaySettingsBlock';

const TITLE = 'Autopay';

function CurrentAutopay({
  config,
  loanId,
  balance,
}: Pick<Loan, 'loanId' | 'balance'> & { config: MortgageAutopayConfig }) {
  const failed = useFailedPayment({ loanId, balance });
  const account = useWalletAccount(config.paymentAccountId);
  const isMethodGone = useIsLoanMethodGone(config.paymentAccountId);
  const isCardFrozen = useIsZelkCardFrozen(account);
  const { isTierCard } = useIsTierCard(account);
  const { isLoanNotPayable } = useLoanPayableStatus();
  const { walletError, isIncomplete, refetchZelkWallet } = useWallet();
  const paymentAmount = sumDollars(balance.total.amount, config.additionalPrincipal);
  const { appliedFee, isZelkCard } = useMortgageFees({ paymentAmount, selectedPaymentMethod: account });
  const method = usePaymentMethodDetails({
    ...rewardMethodOf(account),
    paymentAccount: config.paymentAccount,
    matchedWalletAccount: account,
    paymentAmount,
  });
  const estimatedPoints = isTierCard ? undefined : method.estimatedPoints;
  return (
    <>
      <Box alignItems="flex-start" gap="between-xs">
        <Badge size="XS" leftIcon="circle-small-fill" content="On" color="status" />
        {config.nextPaymentDate && <Strong.Lg>{`Next payment ${formatMonthDay(config.nextPaymentDate)}`}</Strong.Lg>}
      </Box>
      <FailedPaymentNotice payment={isPaymentSourceAutopay(failed?.paymentSource) ? failed : undefined} />
      {isMethodGone && (
        <NotificationBanner type="warning" description="Choose a new payment method so autopay can run." />
      )}
      {isCardFrozen && (
        <NotificationBanner type="warning" description="Autopay can’t pay while your Zelk Card is frozen." />
      )}
      <RelinkNotice account={account} />
      {!account && isIncomplete ? (
        // Without the method, the total would lack its fee.
        <ErrorState title="We couldn’t load your payment method" onRetry={refetchZelkWallet} error={walletError} />
      ) : (
        <AutopaySettingsBlock
          recurringPaymentDate={`${formatMortgageApiDateEtLabel(config.nextPaymentDate ?? config.firstPaymentDate, 'Do')} of each month`}
          firstPaymentDate={formatDay(config.firstPaymentDate)}
          totalPaymentAmount={sumDollars(paymentAmount, appliedFee)}
          transactionFee={appliedFee}
          paymentMethodLabel={method.label}
          paymentMethodDetails={method.details}
          estimatedPoints={isLoanNotPayable ? '0' : estimatedPoints}
          breakdown={buildPaymentBreakdown(balance, config.additionalPrincipal)}
          useZelkCash={isZelkCard ? config.useZelkCash : undefined}
        />
      )}
    </>
  );
}

function Settings({ loanId, balance }: Loan) {
  const { navigateTo } = useZelkNavigation();
  const returnToRent = useReturnToRent();
  const { loadingWallet } = useWallet();
  // A form over this page keeps what it began with.
  const options = { refetchOnMountOrArgChange: true, refetchOnFocus: useIsFocused() };
  const state = useGetMortgageAutopayQuery({ loanId }, options);
  const feeSchedule = useGetMortgageFeeScheduleQuery();
  const [isTurningOff, setTurningOff] = useState(false);
  if (!state.currentData || !feeSchedule.data || loadingWallet) {
    return <LoanNotLoaded title={TITLE} queries={[state, feeSchedule]} loading={<AutopaySettingsBlockLoader />} />;
  }
  const { autopaymentConfig: config, externalAutopaymentConfig: external } = state.currentData;
  const openSetup = () => navigateTo('MortgageAutopaySetup');
  const offer = external
    ? { title: 'Your autopay is with UWM', text: 'See if you can move it to Zelk to earn points.', label: 'Continue' }
    : {
        title: 'Autopay is off',
        text: 'Turn it on and we’ll pay your mortgage for you every month.',
        label: 'Set up autopay',
      };
  return (
    <Page
      title={TITLE}
      testID="mortgage-autopay-settings"
      action={<OtherAutopays />}
      footer={
        config && (
          <>
            <Button content="Edit autopay" size="large" behavior="fill" onPress={openSetup} />
            <Button content="Turn off autopay" treatment="ghost" behavior="fill" onPress={() => setTurningOff(true)} />
          </>
        )
      }
    >
      {config ? (
        <CurrentAutopay config={config} loanId={loanId} balance={balance} />
      ) : (
        <MissingRecord
          query={state}
          errorTitle="We couldn’t load your autopay"
          empty={
            <EmptyState
              icon="calendar-check-regular"
              title={offer.title}
              text={offer.text}
              action={{ label: offer.label, onPress: openSetup }}
            />
          }
        />
      )}
      <AutopayMessageSheets show={isTurningOff} onClose={() => setTurningOff(false)} onTurnedOff={returnToRent} />
    </Page>
  );
}

export default function MortgageAutopaySettings() {
  return (
    <LoanView title={TITLE} loading={<AutopaySettingsBlockLoader />}>
      {(loan) => <Settings {...loan} />}
    </LoanView>
  );
}

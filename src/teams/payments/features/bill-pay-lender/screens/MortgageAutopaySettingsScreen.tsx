import { ConfirmDialog } from '@app/shared/sheets/ConfirmDialog';
import { useInlineTask } from '@app/shared/tasks/use-inline-task';
import { useLateGoBack } from '@app/teams/platform/features/submission/use-receipt';
import { useWallet } from '@core/features/wallet/WalletProvider';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Button } from '@kit/controls/buttons/Button';
import { Page } from '@kit/screen/Page';
import { MissingRecord } from '@kit/screen/QueryView';
import { EmptyState } from '@kit/screen/states';
import { Box } from '@kit/styles/Box';
import { showToast } from '@kit/toasts/show-toast';
import { useState } from 'react';
import { FailedRun, FrozenCard, Notice } from '../../autopay/parts/Notice';
import { OtherAutopays } from '../../autopay/parts/OtherAutopays';
import { AutopayStatusBadge } from '../../autopay/parts/settings-pieces';
import { useTurnOffText } from '../../autopay/use-turn-off-text';
import { withBillPayHome } from '../../bill-pay-checkout/with-bill-pay-home';
import { findByAccountId } from '../../payment-method/payment-account-id';
import { MortgageAutoPaySettingBlock } from '../parts/MortgageAutoPaySettingBlock';
import { useDeleteLenderAutopayMutation, useMortgageAutopay } from '../requests';

function MortgageAutopaySettingsScreen({ route }: ScreenProps<'OONMortgageAutopaySettings'>) {
  const { loanId } = route.params;
  const { navigateTo } = useZelkNavigation();
  const goBack = useLateGoBack();
  const { config, lastPaymentDate, needsMethod, autopayQuery } = useMortgageAutopay({ loanId });
  const { creditCards } = useWallet();
  const [deleteAutopay] = useDeleteLenderAutopayMutation();
  const turningOff = useInlineTask('We couldn’t confirm that autopay is off. Please try again.');
  const turnOffText = useTurnOffText('You’ll need to pay your mortgage yourself each month.', lastPaymentDate);
  const [isAsking, setAsking] = useState(false);
  const openSetup = () => navigateTo('OONMortgageAutopaySetup', { loanId });

  async function turnOff() {
    await deleteAutopay(loanId).unwrap();
    setAsking(false);
    showToast({ title: 'Successfully turned off autopay', type: 'positive', animationType: 'TOP' });
    goBack();
  }

  function stopAsking() {
    setAsking(false);
    turningOff.clearError();
  }

  return (
    <Page
      testID="lender-autopay-settings"
      action={<OtherAutopays />}
      title="Mortgage autopay"
      footer={
        config && (
          <>
            <Button content="Change autopay" size="large" behavior="fill" onPress={openSetup} />
            <Button content="Turn off autopay" treatment="ghost" behavior="fill" onPress={() => setAsking(true)} />
          </>
        )
      }
    >
      {config ? (
        <>
          <Box alignItems="flex-start">
            <AutopayStatusBadge status="ACTIVE" />
          </Box>
          {config.lastFailure && <FailedRun {...config.lastFailure} />}
          <FrozenCard account={findByAccountId(creditCards, config.paymentMethodId)} />
          {needsMethod && <Notice tone="warning" lines={['Choose a new payment method so autopay can run.']} />}
          <MortgageAutoPaySettingBlock config={config} />
        </>
      ) : (
        <MissingRecord
          query={autopayQuery}
          errorTitle="We couldn’t load your autopay"
          empty={
            <EmptyState
              icon="calendar-check-regular"
              title="Autopay is off"
              text="Turn it on and we’ll pay your lender every month."
              action={{ label: 'Set up autopay', onPress: openSetup }}
            />
          }
        />
      )}
      <ConfirmDialog
        show={isAsking && config !== undefined}
        title="Turn off autopay?"
        text={turnOffText}
        action={{
          label: 'Yes, turn off autopay',
          isLoading: turningOff.isRunning,
          onPress: () => void turningOff.run(turnOff),
        }}
        error={turningOff.error}
        onClose={stopAsking}
      />
    </Page>
  );
}

export default withBillPayHome(MortgageAutopaySettingsScreen);

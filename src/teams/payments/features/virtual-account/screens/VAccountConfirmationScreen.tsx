import { useTask } from '@app/shared/tasks/use-task';
import { keyOfMethod } from '@app/shared/wallet/use-added-method';
import { useReturnToRent } from '@app/teams/payments/parts/use-return-to-rent';
import { FAQBlock, FAQNameEnum } from '@app/teams/platform/features/content/FAQBlock';
import { useCurrentPaymentHome } from '@core/features/bill-pay/use-current-payment-home';
import { requireHomeOnScreen } from '@core/features/residence/recheck-home';
import { useAppDispatch } from '@core/features/store/hooks';
import { selectUIPaymentTabSelected, setPaymentTabSelected } from '@core/features/virtual-account/state';
import { useWallet } from '@core/features/wallet/WalletProvider';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { useBriefWait } from '@core/services/utilities/use-brief-wait';
import { ButtonSegmented } from '@kit/controls/switches/ButtonSegmented';
import { Thumbnail } from '@kit/controls/thumbnails/Thumbnail';
import { QueryView } from '@kit/screen/QueryView';
import { RowGroup } from '@kit/screen/rows';
import { Box } from '@kit/styles/Box';
import { Body } from '@kit/typography/families';
import { crashReporting } from '@platform/crash-reporting';
import { useState } from 'react';
import { View } from 'react-native';
import { useSelector } from 'react-redux';
import { BillPayScreenView } from '../../../parts/BillPayScreenView';
import { SvgOnlineBanking } from '../../../parts/bill-pay-pictures';
import { withBillPayHome } from '../../bill-pay-checkout/with-bill-pay-home';
import { PayoffNote } from '../../housing-checkout/parts/PayoffNote';
import { PaymentMethodSelectorVAccount } from '../../payment-method/housing-sheet/PaymentMethodSelector';
import { FundingNotice } from '../parts/FundingNotice';
import { VAccountZelkCashRow } from '../parts/VAccountZelkCashRow';
import { VirtualAccountNumberBlock } from '../parts/VirtualAccountNumberBlock';
import { useChangeFundingMethod, useVirtualAccountQuery } from '../use-virtual-account';

const TABS = ['online', 'form'];

function HowToPay({ payee }: { payee: string }) {
  const dispatch = useAppDispatch();
  const isOnline = useSelector(selectUIPaymentTabSelected) === 'online';
  const steps = [
    isOnline ? `Log in to your ${payee}’s payment site.` : `Ask your ${payee} for an ACH authorization form.`,
    'Enter the numbers above as a checking account.',
    isOnline
      ? 'Pay as usual. We’ll charge your payment method, plus any fee, and add any points you earn.'
      : 'Return the form. We’ll charge your payment method, plus any fee, for each payment.',
  ];
  return (
    <Box gap="between-md">
      <ButtonSegmented
        accessibilityLabel="How you pay"
        choices={2}
        size="small"
        segmentContent={['Pay online', 'Pay by form']}
        position={isOnline ? 0 : 1}
        onPositionChange={(position) => dispatch(setPaymentTabSelected(TABS[position] ?? 'online'))}
      />
      {steps.map((step, index) => (
        <Box accessible key={step} flexDirection="row" alignItems="center" gap="between-md">
          <Thumbnail variant="text-tile" text01={index + 1} />
          <Box flex={1}>
            <Body.Sm>{step}</Body.Sm>
          </Box>
        </Box>
      ))}
    </Box>
  );
}

function VAccountConfirmationScreen({ route }: ScreenProps<'VAccountConfirmation'>) {
  const unitType = route.params?.unitType === 'MORTGAGE' ? 'MORTGAGE' : 'RENT';
  const payee = unitType === 'RENT' ? 'property' : 'lender';
  const { query, hasVAccount, loadingAccount } = useVirtualAccountQuery();
  const isWaiting = useBriefWait(loadingAccount);
  const funding = useChangeFundingMethod();
  const { bankAccounts, creditCards } = useWallet();
  const [methodKey, setMethodKey] = useState(route.params?.methodKey);
  const chosen = [...bankAccounts, ...creditCards].find((account) => keyOfMethod(account) === methodKey);
  const { addPaymentMethod } = useCurrentPaymentHome();
  const returnToRent = useReturnToRent();
  const saving = useTask('We couldn’t save this way to pay. Please try again.');
  // The choice opens the account. Once it is open, the numbers may be in use, so each further choice is saved at once.
  const method = (!hasVAccount && chosen) || funding.fundingMethod;

  /** Whoever copies the numbers and goes back without "Done" finds them on the Rent tab all the same. */
  const keepAccount = () => addPaymentMethod('VACCOUNT', unitType).catch(() => {});

  async function finish() {
    // The account was read at the home that the service holds.
    await requireHomeOnScreen();
    await addPaymentMethod('VACCOUNT', unitType);
    returnToRent();
  }

  return (
    <BillPayScreenView
      testID="virtual-account"
      heading="Your Zelk account numbers"
      description={`Give these to your ${payee} in place of your bank details.`}
      action={{
        content: 'Done',
        offReason: (!hasVAccount && 'Show your account numbers first') || (!method && 'Choose how to pay'),
        isLoading: saving.isRunning || loadingAccount,
        onPress: () => void saving.run(finish),
      }}
      error={saving.error}
    >
      <SvgOnlineBanking />
      <QueryView query={query} errorTitle="We couldn’t load your account">
        {() => (
          <>
            <RowGroup>
              <VirtualAccountNumberBlock paymentMethod={method} onOpened={keepAccount} />
            </RowGroup>
            <FundingNotice method={method} />
            <RowGroup title="Pay with">
              <View>
                <PaymentMethodSelectorVAccount
                  unitType={unitType}
                  selectedPaymentMethod={method}
                  isDisabled={funding.isSaving}
                  onSelectPaymentMethod={(account) =>
                    hasVAccount ? void funding.changeFunding(account) : setMethodKey(keyOfMethod(account))
                  }
                />
                {hasVAccount && (
                  <VAccountZelkCashRow
                    method={method}
                    isOn={funding.isZelkCashOn}
                    isDisabled={funding.isSaving}
                    onChange={(isOn) => method && void funding.changeFunding(method, isOn)}
                  />
                )}
              </View>
            </RowGroup>
            <PayoffNote method={method} />
          </>
        )}
      </QueryView>
      {/* What loads above it would take its place under the finger. */}
      {!isWaiting && <HowToPay payee={payee} />}
      {!isWaiting && unitType === 'RENT' && <FAQBlock name={FAQNameEnum.VACCOUNT} title="Common questions" />}
    </BillPayScreenView>
  );
}

export default withBillPayHome(crashReporting.profiled(VAccountConfirmationScreen, 'VAccountConfirmation'));

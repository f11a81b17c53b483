import { useZelkCardObstacle } from '@app/shared/wallet/delinquency';
import { displayMethod } from '@app/shared/wallet/method-display';
import { useCurrentPaymentHome } from '@core/features/bill-pay/use-current-payment-home';
import { useAvailablePoints } from '@core/features/loyalty/requests';
import { useGetVirtualAccountConfigQuery } from '@core/features/virtual-account/requests';
import type { WalletAccount } from '@core/features/wallet/types';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Button } from '@kit/controls/buttons/Button';
import { ItemRow, LinkRow } from '@kit/screen/rows';
import { Strong } from '@kit/screen/text';
import { useZelkSheet } from '@kit/sheets/use-sheet-controller';
import { Box } from '@kit/styles/Box';
import { SpokenMessage } from '@kit/typography/SpokenMessage';
import { useState } from 'react';
import { PointsSettingSheet } from '../../pay-with-points/parts/PointsSettingSheet';
import { describePoints, usePointsSettings } from '../../pay-with-points/use-points-settings';
import { PaymentBlock } from '../../payment-block/PaymentBlock';
import { PaymentMethodSelectorVAccount } from '../../payment-method/housing-sheet/PaymentMethodSelector';
import { dismissAchUpsellForever, useAchUpsellData } from '../use-ach-upsell';
import { useChangeFundingMethod, useVirtualAccountQuery } from '../use-virtual-account';
import { FundingNotice } from './FundingNotice';
import { VAccountZelkCashRow } from './VAccountZelkCashRow';
import { VirtualAccountNumberBlock } from './VirtualAccountNumberBlock';

const note = (...labels: (string | undefined)[]) => labels.filter(Boolean).join(' · ');

interface AchUpsellProps {
  method?: WalletAccount;
  /** While the last choice is being saved. */
  isWaiting: boolean;
  onSwitch: (card: WalletAccount) => void;
}

function AchUpsell({ method, isWaiting, onSwitch }: AchUpsellProps) {
  const { selectedBankAccount: bank, zelkOwnerCard: card, ...upsell } = useAchUpsellData(method);
  const cardObstacle = useZelkCardObstacle(card);
  const [hasSwitched, setHasSwitched] = useState(false);
  if (!upsell.isAchUpsellEligible || !bank || !card || cardObstacle) {
    // The pressed button is gone with the rest.
    const hasCard = hasSwitched && !isWaiting && card !== undefined && method === card;
    return <SpokenMessage text={hasCard ? 'Now paying with your Zelk Card' : undefined} />;
  }
  function switchToCard(chosen: WalletAccount) {
    setHasSwitched(true);
    onSwitch(chosen);
  }
  return (
    <Box bg="element/background/container" radius="radius-lg" p="padding-3xl" gap="between-2xs">
      <Strong.Xs>Skip the fee with your Zelk Card</Strong.Xs>
      <ItemRow title={displayMethod(bank).title} note={note(upsell.achFeeLabel, upsell.achRewardsLabel)} />
      <ItemRow title={displayMethod(card).title} note={note(upsell.zelkCardFeeLabel, upsell.zelkCardRewardsLabel)} />
      <Button content="Switch to Zelk Card" behavior="fill" isWaiting={isWaiting} onPress={() => switchToCard(card)} />
      <Button content="Don’t show this again" treatment="ghost" behavior="fill" onPress={dismissAchUpsellForever} />
    </Box>
  );
}

/** Points that go toward every payment from the account. */
function VAccountPointsRow() {
  const { account } = useVirtualAccountQuery();
  const { currentData: config } = useGetVirtualAccountConfigQuery();
  const { save } = usePointsSettings({ context: 'vAccount' });
  const sheet = useZelkSheet();
  const availablePoints = useAvailablePoints();
  if (!account || config?.isPointsAllowed === false) return null;
  const saved = account.payWithPointsStrategy === 'FIXED_AMOUNT' ? (account.pointAmount ?? 0) : 0;
  return (
    <>
      <LinkRow
        icon="zelk-coins-fill"
        title="Pay with points"
        note={describePoints(account, 'on each payment', availablePoints)}
        onPress={sheet.open}
      />
      <PointsSettingSheet
        sheet={sheet}
        description="Put points toward every payment from this account. Enter 0 to turn this off."
        saved={saved}
        onSave={save}
      />
    </>
  );
}

export function VAccountPaymentBlock() {
  const { navigateTo } = useZelkNavigation();
  const { query, account, loadingAccount } = useVirtualAccountQuery();
  const { fundingMethod, isZelkCashOn, changeFunding, isSaving } = useChangeFundingMethod();
  const unitType = useCurrentPaymentHome().paysLender ? 'MORTGAGE' : 'RENT';

  return (
    <PaymentBlock
      kind="VACCOUNT"
      isLoading={loadingAccount}
      error={
        query.isError && account === undefined
          ? getErrorMessage(query.error, 'We couldn’t load your account numbers.')
          : undefined
      }
      onRetry={query.refetch}
      headerConfig={{ icon: 'bank-regular', title: 'Your Zelk account', subtitle: 'Use it like a checking account' }}
      onMakePayment={() => navigateTo('VAccountConfirmation', { unitType })}
    >
      <VirtualAccountNumberBlock paymentMethod={fundingMethod} />
      <FundingNotice method={fundingMethod} />
      <PaymentMethodSelectorVAccount
        unitType={unitType}
        selectedPaymentMethod={fundingMethod}
        isDisabled={isSaving}
        onSelectPaymentMethod={changeFunding}
      />
      <VAccountPointsRow />
      <VAccountZelkCashRow
        method={fundingMethod}
        isOn={isZelkCashOn}
        isDisabled={isSaving}
        onChange={(isOn) => fundingMethod && void changeFunding(fundingMethod, isOn)}
      />
      <AchUpsell method={fundingMethod} isWaiting={isSaving} onSwitch={changeFunding} />
    </PaymentBlock>
  );
}

import { WalletTrackingEvents } from '@core/constants/analytics-events/wallet-events';
import { hasAutoClaimConsent } from '@core/features/pharmacy/rules';
import { useHsaFsaRTKQ } from '@core/features/pharmacy/use-hsa-fsa';
import { useWallet } from '@core/features/wallet/WalletProvider';
import { trackButtonClick } from '@core/services/analytics/product-analytics';
import { asCents, convertCentsToDollarTyped } from '@core/services/format/money';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { Divider } from '@kit/layout/Divider';
import { Row } from '@kit/layout/Row';
import { LoadingState } from '@kit/screen/loading';
import { ErrorState } from '@kit/screen/states';
import { useZelkSheet } from '@kit/sheets/use-sheet-controller';
import { Box } from '@kit/styles/Box';
import { Card } from '@kit/surfaces/cards/Card';
import { showToast } from '@kit/toasts/show-toast';
import { useTextColumn } from '@kit/typography/use-text-column';
import { useState } from 'react';
import { View } from 'react-native';
import { ManageHealthAccountsSheet, type ManageView } from './ManageHealthAccountsSheet';
import { AutoReimburseConsentSheet } from './parts/AutoReimburseConsentSheet';
import { AutoReimburseRow, HsaFsaCardArt, HsaFsaCardTopRow } from './parts/card-pieces';
import {
  AccountOnlyState,
  BothLinkedState,
  CardOnlyState,
  EmptyState,
  MissingDetailsState,
} from './parts/state-bodies';
import { computeState } from './rules';
import { createSheetToastHandlers } from './sheet-toasts';
import { useAutoClaimSubmitRTKQ } from './use-auto-claim-submit';

const { handleSheetSuccess, handleSheetError } = createSheetToastHandlers(showToast);

export const HsaFsaCardSkeleton = () => (
  <Card>
    <LoadingState label="Loading your health accounts">
      <Row style={{ gap: 16 }}>
        <Skeleton width={92} height={58} borderRadius={8} />
        <Box flex={1} gap="between-sm">
          <Skeleton width="60%" height={18} />
          <Skeleton width="40%" height={14} />
        </Box>
      </Row>
      <Skeleton height={44} borderRadius={22} />
    </LoadingState>
  </Card>
);

/** Which health account and card the member has linked, and the way to link and manage them. */
export function HsaFsaCard() {
  const { navigateTo } = useZelkNavigation();
  const { userTPAData: account, userTPAError, refetchUserTPA, silverMigration } = useHsaFsaRTKQ();
  const [card] = useWallet().hsaFsaCards;
  const { autoClaimSubmitData: consent, updateAutoClaimSubmit } = useAutoClaimSubmitRTKQ();
  const consentSheet = useZelkSheet();
  const manageSheet = useZelkSheet();
  const [view, setView] = useState<ManageView>('all');
  const isEnabled = hasAutoClaimConsent(consent, 'instant');

  const manage = (shown: ManageView) => () => {
    setView(shown);
    manageSheet.open();
  };
  const linkAccount = () => {
    void trackButtonClick(WalletTrackingEvents.CLICK_LINK_HSA_FSA_PROVIDER);
    navigateTo('HealthcareProviderSearch');
  };
  const linkCard = () => navigateTo('AddHsaFsaCard');
  const balance = {
    balance: convertCentsToDollarTyped(account?.balanceCents ?? asCents(0)),
    isBalanceAvailable: account?.balanceCents !== undefined,
  };

  const bodies = {
    bothLinked: <BothLinkedState {...balance} onPressManageAccount={manage('all')} />,
    accountOnly: <AccountOnlyState {...balance} onPressLinkCard={linkCard} onPressManageAccount={manage('all')} />,
    cardOnly: <CardOnlyState onPressLinkAccount={linkAccount} onPressManageCard={manage('all')} />,
    empty: <EmptyState onPressLink={linkAccount} />,
  };

  function renderBody() {
    if (silverMigration) return <MissingDetailsState onPress={linkAccount} />;
    if (userTPAError)
      return <ErrorState title="We couldn’t load your health account" onRetry={refetchUserTPA} error={userTPAError} />;
    return bodies[computeState({ isAccountLinked: account !== undefined, isCardLinked: card !== undefined })];
  }

  return (
    <>
      <Card>
        <Box gap="between-lg">
          <Row style={{ flexWrap: 'wrap', columnGap: 16, rowGap: 12 }}>
            <HsaFsaCardArt hsaFsaCard={card} onPressView={manage('card')} />
            <View style={useTextColumn()}>
              <HsaFsaCardTopRow hsaFsaCard={card} onboardedUser={account} />
            </View>
          </Row>
          {renderBody()}
          {card && (
            <>
              <Divider />
              <AutoReimburseRow isEnabled={isEnabled} onPress={consentSheet.open} />
            </>
          )}
        </Box>
      </Card>
      <AutoReimburseConsentSheet
        sheet={consentSheet}
        isEnabled={isEnabled}
        onChange={(isOn) => updateAutoClaimSubmit(isOn, 'instant', card?.id)}
        onSuccess={handleSheetSuccess}
        onError={handleSheetError}
      />
      <ManageHealthAccountsSheet
        sheet={manageSheet}
        view={view}
        onSuccess={handleSheetSuccess}
        onError={handleSheetError}
      />
    </>
  );
}

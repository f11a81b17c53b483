// The Lyft account card of a member, linked or not.

import { LyftLogo } from '@app/teams/local-merchants/features/ride-booking/chrome/partner';
import { TierBenefitTable } from '@app/teams/member-loyalty/features/tier-benefits/TierBenefitTable';
import { useAvailablePoints } from '@core/features/loyalty/requests';
import type { DisplayKeyContent } from '@core/features/placements/category-display/types';
import { useWallet } from '@core/features/wallet/WalletProvider';
import { toCurrencyString } from '@core/services/format/shared-formatters';
import { Button } from '@kit/controls/buttons/Button';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { Icon } from '@kit/icons/Icon';
import { LoadingState } from '@kit/screen/loading';
import { Caret, ItemRow, Rows } from '@kit/screen/rows';
import { Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Card } from '@kit/surfaces/cards/Card';
import { StyleSheet, View } from 'react-native';
import { EmptyStateContent } from './account-states';
import { useRideshareTabData } from './content';
import { accountStatusEvents, ClickEventName } from './events';
import { MemberBenefits, RidePerks } from './MemberBenefits';
import { getEarningCopy } from './rules';
import { noLoyaltyInfoMessage } from './texts';
import { useLyftRedeemCash, useOpenLyftLinking } from './use-lyft-link';
import { usePointsToDollars } from './use-points-to-dollars';

export const PointsCopyLoader = ({ showTagline = false, tagline }: { showTagline?: boolean; tagline?: string }) => (
  <LoadingState label="Loading your earning rate">
    <Box gap="between-sm">
      <Skeleton width={180} height={20} />
      <Skeleton width={100} height={32} />
      {showTagline && tagline ? <Secondary.Sm>{tagline}</Secondary.Sm> : null}
    </Box>
  </LoadingState>
);

/** What the member earns on rides. */
export function LyftAccountCutout() {
  const { data, loading } = useRideshareTabData();
  const { creditCards, loadingWallet, isIncomplete } = useWallet();
  // The rate depends on the member's cards.
  const areCardsUnknown = isIncomplete && creditCards.length === 0;
  const tab = data?.rideshareTab;

  function renderCopy() {
    if (loading || loadingWallet) return <PointsCopyLoader />;
    if (!tab || areCardsUnknown) return <EmptyStateContent {...noLoyaltyInfoMessage} />;
    return (
      <>
        <Secondary.Sm>{tab.pointsMultiplierCaption}</Secondary.Sm>
        <Strong.Lg>{getEarningCopy(tab, creditCards)}</Strong.Lg>
        <Secondary.Xs>{tab.pointsValueCaption}</Secondary.Xs>
      </>
    );
  }
  return (
    <Box bg="element/background/container" radius="radius-md" p="padding-3xl" gap="between-3xs">
      {renderCopy()}
    </Box>
  );
}

const Header = ({ title, subtitle }: { title?: string; subtitle?: string }) => (
  <View style={styles.header}>
    <Box flex={1} gap="between-3xs">
      <Strong.Sm>{title}</Strong.Sm>
      <Secondary.Sm>{subtitle}</Secondary.Sm>
    </Box>
    <LyftLogo size={24} />
  </View>
);

/** What each status gets on rides. */
function RideTierTable() {
  const table = useRideshareTabData().data?.rideshareTab?.tiertable;
  return table && <TierBenefitTable {...table} />;
}

/** Leads to the Lyft app, where points become Lyft Cash. */
function RedeemCashRow() {
  const openLinking = useOpenLyftLinking();
  const { points, hasFailed, shouldShowRedeemCash, handleRedeemCashPress } = useLyftRedeemCash({
    onNeedsLink: openLinking,
  });
  const { pointAmount, dollarAmount } = usePointsToDollars(points);
  const hasNoPoints = useAvailablePoints() === 0;
  const isKnown = pointAmount === points && dollarAmount > 0;
  const worth = isKnown ? `Worth ${toCurrencyString(dollarAmount)} • ` : '';
  function describe() {
    if (hasNoPoints) return 'You don’t have points to turn in';
    return hasFailed ? 'Not available right now' : `${worth}Opens the Lyft app`;
  }
  function redeem() {
    accountStatusEvents.click(ClickEventName.RedeemLyftCashPressed);
    void handleRedeemCashPress();
  }
  // Disabled and not gone while the link is read again, so that the card keeps its height.
  return (
    <ItemRow
      leading={<Icon token="coins-regular" size="content-md" />}
      title="Turn points into Lyft Cash"
      note={describe()}
      isDisabled={!shouldShowRedeemCash}
      trailing={<Caret />}
      onPress={redeem}
    />
  );
}

interface Props {
  content?: DisplayKeyContent;
}

export function LinkedAccountContent({ content }: Props) {
  const caption = useRideshareTabData().data?.rideshareTab?.linkedLyftAccountCaption;
  return (
    <Box gap="between-lg">
      <Header title={content?.linkedTitle} subtitle={content?.linkedSubtitle} />
      <LyftAccountCutout />
      {caption && <Secondary.Sm>{caption}</Secondary.Sm>}
    </Box>
  );
}

export function LyftLinkedAccountStatus({ content }: Props) {
  const openLinking = useOpenLyftLinking();
  const { rideshareTab: tab, allRideshareBenefits = [] } = useRideshareTabData().data ?? {};
  function manage() {
    accountStatusEvents.click(ClickEventName.UnlinkLyftAccountButtonPressed);
    openLinking();
  }
  return (
    <Card shadowMode="xSmallBottom">
      <Box gap="between-lg">
        <LinkedAccountContent content={content} />
        <RideTierTable />
      </Box>
      <Rows>
        <RedeemCashRow />
        {tab?.memberBenefitsTitle && allRideshareBenefits.length > 0 && (
          <MemberBenefits title={tab.memberBenefitsTitle} caption={tab.memberBenefitsCaption} />
        )}
        <ItemRow
          leading={<Icon token="link-simple-regular" size="content-md" />}
          title="Manage link"
          trailing={<Caret />}
          onPress={manage}
        />
      </Rows>
    </Card>
  );
}

export function LyftNotLinkedAccountStatus({ content }: Props) {
  const openLinking = useOpenLyftLinking();
  function link() {
    accountStatusEvents.click(ClickEventName.LinkLyftAccountButtonPressed);
    openLinking();
  }
  return (
    <Card shadowMode="xSmallBottom">
      <Box gap="between-lg">
        <Header title={content?.title} subtitle={content?.subtitle} />
        <RidePerks />
        <RideTierTable />
        <Button content="Link account" size="large" behavior="fill" onPress={link} />
      </Box>
    </Card>
  );
}

const styles = StyleSheet.create({
  header: { flexDirection: 'row', alignItems: 'flex-start', gap: 12 },
});

/*
 * Shows one transfer partner, with a footer button whose label and effect follow the status of the
 * member's account there. The route brings a record id, which the loader turns into the partner's
 * content, and perhaps an amount of points, which is only handed on to the transfer form.
 * Membership, loyalty user and tier upgrade load separately, and the lower sections wait for them.
 * The header menu and the footer button share one `sheet` state, which AccountOptions receives
 * together with its setter.
 */
import { TextBlocks } from '@app/teams/platform/features/content/blocks/TextBlocks';
import { Markdown } from '@app/teams/platform/features/content/markdown/Markdown';
import {
  TransferPartnerScreens,
  TransferPartnersTrackingEvents,
} from '@core/constants/analytics-events/transfer-partner-events';
import { useLoyaltyUser } from '@core/features/loyalty/requests';
import { useGetTierUpgradeQuery } from '@core/features/transfer-partners/requests';
import { transferPartnerStrings } from '@core/features/transfer-partners/texts';
import type { PartnerContent } from '@core/features/transfer-partners/types';
import { type AccountStatus, useTransferPartnerMembership } from '@core/features/transfer-partners/use-partners';
import { useEventTracking } from '@core/services/analytics/use-event-tracking';
import { askToSignIn } from '@core/services/navigation/navigation-ref';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { useBriefWait } from '@core/services/utilities/use-brief-wait';
import { Button, type MainButtonProps } from '@kit/controls/buttons/Button';
import { ButtonIcon } from '@kit/controls/buttons/ButtonIcon';
import { CoreImage } from '@kit/images/CoreImage';
import { Page } from '@kit/screen/Page';
import { LinkRow, RowGroup } from '@kit/screen/rows';
import { SectionHeading } from '@kit/screen/SectionHeading';
import { Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';
import { openLoyaltyEnrollmentSheet } from '../linking-sheets';
import { AccountOptions, type AccountSheet } from '../parts/AccountOptions';
import { LinkingSheets } from '../parts/LinkingSheets';
import { OpenUpgradeNotice, TransferNotices } from '../parts/notices';
import { PartnerAccount } from '../parts/PartnerAccount';
import { PartnerIcon } from '../parts/PartnerIcon';
import { PartnerLoader } from '../parts/PartnerLoader';
import { PartnerTransferRatio } from '../parts/PartnerTransferRatio';
import { TierBonusTable } from '../parts/TierBonusTable';

/**
 * The hooks below take their arguments from a loaded partner, so this is a component of its own
 * that the loader's callback renders.
 */
function PartnerPage({ partner, points }: { partner: PartnerContent; points?: number }) {
  // Two ids are in play: `lpid` finds the membership and the upgrade, while `recordId` goes into
  // the routes of other screens.
  const { id: recordId, lpid, partnerType, name, statusMatch } = partner;
  const { navigateTo } = useZelkNavigation();
  const { trackScreenView, trackObjectClick } = useEventTracking();
  const { status } = useTransferPartnerMembership(lpid);
  const { loyaltyUser, loadingLoyaltyUser } = useLoyaltyUser();
  // A skipped query reports `isLoading` as false, so someone without a loyalty user isn't kept
  // waiting by it. Only the loading flag is read here.
  const upgrade = useGetTierUpgradeQuery({ lpId: lpid }, { skip: !loyaltyUser });
  // One flag for three loads: the tier table and the status match stay out while it is set, so
  // they aren't pushed about as the parts above them settle.
  const isWaiting = useBriefWait(status === 'loading' || loadingLoyaltyUser || upgrade.isLoading);
  // Undefined until a button picks a sheet: 'options' comes from the header and 'unlink' from the
  // footer.
  const [sheet, setSheet] = useState<AccountSheet>();

  // The metadata is built inside the effect, because an object made during render would be a new
  // dependency each time and count another view.
  useEffect(() => {
    const metadata = { lpId: lpid, partnerType, name, screen: TransferPartnerScreens.TRANSFER_PARTNER };
    void trackScreenView({ code: TransferPartnersTrackingEvents.VIEWED_TRANSFER_PARTNER, metadata });
  }, [lpid, partnerType, name, trackScreenView]);

  // Runs for a linked account only. `points` goes on as it came, even undefined, and the form
  // picks the amount to start with: 31,500 becomes 32,000 where transfers go in steps of 1,000.
  function transfer() {
    const metadata = { lpId: lpid, partnerType, name, recordId };
    void trackObjectClick({
      code: TransferPartnersTrackingEvents.NAVIGATE_TO_TRANSFER_POINTS,
      objectType: 'BUTTON',
      metadata,
    });
    navigateTo('TransferPoints', { recordId, points });
  }

  const { TRANSFER_POINTS, LINK_ACCOUNT, UNLINK_ACCOUNT, PENDING, COMING_SOON, TRY_RELINK } = transferPartnerStrings;
  // A Record over AccountStatus makes the compiler ask for a button when a status is added.
  // Entries with an `offReason` have no `onPress` and say why instead. A name mismatch leads to
  // the unlink sheet, and 'no-club' to the same enrollment sheet as an unlinked account.
  const actions: Record<AccountStatus, MainButtonProps> = {
    guest: { content: 'Sign in to transfer', onPress: askToSignIn },
    loading: { content: TRANSFER_POINTS, isLoading: true },
    error: { content: TRANSFER_POINTS, offReason: 'Try again to see your account' },
    unlinked: { content: LINK_ACCOUNT, onPress: openLoyaltyEnrollmentSheet },
    pending: { content: PENDING, offReason: PENDING },
    'name-mismatch': { content: UNLINK_ACCOUNT, onPress: () => setSheet('unlink') },
    'no-club': { content: TRY_RELINK, onPress: openLoyaltyEnrollmentSheet },
    linked: { content: TRANSFER_POINTS, onPress: transfer },
  };
  // Pending and mismatched accounts count too, so their holders can still reach the menu. Guests,
  // unlinked members and a status that is loading or failed get neither the menu nor the hint
  // about unlinking.
  const hasAccount = ['linked', 'name-mismatch', 'no-club', 'pending'].includes(status);
  // `comingSoon` outranks the status, so even a linked member can't start a transfer from this
  // button. `hideCtas` goes further and drops the button.
  const action = partner.comingSoon ? { content: COMING_SOON, offReason: COMING_SOON } : actions[status];

  // In the status match row, empty parts are dropped before joining: 'Gold' and '90 days' read
  // 'Gold for 90 days', while 'Gold' alone stays 'Gold' without a dangling 'for'.
  return (
    <Page
      title={partner.shortName}
      action={
        hasAccount && (
          <ButtonIcon
            icon="dots-three-bold"
            size="medium"
            treatment="ghost"
            accessibilityLabel={transferPartnerStrings.ACCOUNT_OPTIONS}
            onPress={() => setSheet('options')}
          />
        )
      }
      footer={!partner.hideCtas && <Button {...action} size="large" behavior="fill" />}
    >
      <TransferNotices partner={partner} />
      <OpenUpgradeNotice lpid={lpid} />
      {partner.heroImage && (
        <CoreImage source={{ uri: partner.heroImage.url }} useDynamicSizing={false} style={styles.hero} />
      )}
      <Box flexDirection="row" alignItems="center" gap="between-md">
        <PartnerIcon partner={partner} size="lg-h" />
        <Box flex={1} gap="between-3xs">
          <Strong.Sm>{partner.longName}</Strong.Sm>
          <Secondary.Xs>{partner.shortDescription}</Secondary.Xs>
        </Box>
      </Box>
      <PartnerTransferRatio partner={partner} />
      <PartnerAccount partner={partner} />
      {/* Without an account or an upgrade, what loads above goes away. */}
      {!isWaiting && (
        <>
          <TierBonusTable partner={partner} />
          {statusMatch && (
            <RowGroup>
              <LinkRow
                icon="star-regular"
                title="Status match"
                note={[statusMatch.statusName, statusMatch.statusLength].filter(Boolean).join(' for ')}
                onPress={() => navigateTo('StatusMatchPage', { recordId })}
              />
            </RowGroup>
          )}
        </>
      )}
      <Box gap="between-2xs">
        <SectionHeading title="How it works" />
        <Markdown>{partner.description}</Markdown>
        <TextBlocks blocks={partner.content} />
        {hasAccount && (
          <Secondary.Xs>To unlink, open the menu at the top of this page. {partner.unlinkingInstructions}</Secondary.Xs>
        )}
      </Box>
      <LinkingSheets partner={partner} />
      <AccountOptions partner={partner} sheet={sheet} setSheet={setSheet} />
    </Page>
  );
}

/**
 * Guests get past the loader here, which is why the page has a button for the 'guest' status.
 */
export default function TransferPartnerScreen({ route }: ScreenProps<'TransferPartner'>) {
  const { recordId, points } = route.params;
  return (
    <PartnerLoader recordId={recordId} isOpenToGuests>
      {(partner) => <PartnerPage partner={partner} points={points} />}
    </PartnerLoader>
  );
}

/**
 * The ratio derives the hero's height from its width, whatever the size of the image: 390 wide
 * makes 170 high.
 */
const styles = StyleSheet.create({
  hero: { width: '100%', aspectRatio: 780 / 340, borderRadius: 16 },
});

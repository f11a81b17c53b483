/*
 * Lists the transfer partners as a grid of tiles, with a notice about open transfers above and a
 * link to status matching below. Partners and memberships come from one hook, automatic transfers
 * from a query of their own, and both are combined per partner by lpid. Each tile derives its note
 * and its button from that mix and opens the partner's page or the transfer form. The grid gives
 * way to a skeleton, an error or an empty state when there are no partners to draw.
 */
import { isAuthenticatedSelector } from '@core/features/auth/selectors';
import { useAvailablePoints } from '@core/features/loyalty/requests';
import { useGetDirectEarnDetailsQuery } from '@core/features/transfer-partners/requests';
import { transferPartnerStrings } from '@core/features/transfer-partners/texts';
import type { LoyaltyPartnerRecord } from '@core/features/transfer-partners/types';
import { useSortedLinkedTransferPartners } from '@core/features/transfer-partners/use-partners';
import { formatPoints } from '@core/services/format/amounts';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Button } from '@kit/controls/buttons/Button';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { LoadingState } from '@kit/screen/loading';
import { Page } from '@kit/screen/Page';
import { LinkRow, RowGroup } from '@kit/screen/rows';
import { EmptyState, ErrorState } from '@kit/screen/states';
import { Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { useIsWidestText } from '@kit/typography/larger-text';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { OpenTransferNotice } from '../parts/notices';
import { PartnerIcon } from '../parts/PartnerIcon';

interface TileProps {
  partner: LoyaltyPartnerRecord;
  isLinked: boolean;
  isAutomatic: boolean;
}

/**
 * The first match wins, so the order is a ranking. A linked partner with automatic transfers and a
 * bonus reads 'Auto-transfer on'; its bonus shows only while it is not linked. Any loyaltyType
 * other than HOTEL counts as flights.
 */
function noteOf({ partner, isLinked, isAutomatic }: TileProps) {
  if (partner.comingSoon) return transferPartnerStrings.COMING_SOON;
  if (isAutomatic) return 'Auto-transfer on';
  if (isLinked) return transferPartnerStrings.LINKED;
  if (partner.transferBonus) return 'Bonus available';
  return partner.loyaltyType === 'HOTEL' ? 'Hotels' : 'Flights';
}

/**
 * The tile holds two separate press targets. The upper part opens the partner's page, even for a
 * partner that is coming soon. The button, left out for comingSoon or hideCtas, goes straight to
 * the transfer form if the account is linked and to the partner's page if not.
 */
function PartnerTile(props: TileProps) {
  const { partner, isLinked } = props;
  const { navigateTo } = useZelkNavigation();
  const recordId = partner.id;
  const note = noteOf(props);
  // The wide style comes last so that its width replaces the cell's 50%, which puts one tile on
  // each row for the largest text.
  return (
    <View style={[styles.cell, useIsWidestText() && styles.wide]}>
      <Box bg="element/background/container" radius="radius-lg" style={styles.tile}>
        <PressTarget onPress={() => navigateTo('TransferPartner', { recordId })} style={styles.identity}>
          <PartnerIcon partner={partner} size="lg" />
          <Strong.Xxs numberOfLines={1} style={styles.name}>
            {partner.shortName}
          </Strong.Xxs>
          <Secondary.Xs style={styles.note}>{note}</Secondary.Xs>
        </PressTarget>
        {!partner.comingSoon && !partner.hideCtas && (
          <Button
            content="Transfer"
            accessibilityLabel={`Transfer to ${partner.shortName}`}
            size="XS"
            color="context"
            treatment={isLinked ? 'solid' : 'outline'}
            style={styles.transfer}
            onPress={() => navigateTo(isLinked ? 'TransferPoints' : 'TransferPartner', { recordId })}
          />
        )}
      </Box>
    </View>
  );
}

export default function TransferPartnerHomeScreen() {
  const { navigateTo } = useZelkNavigation();
  // Signed-out visitors can see this screen too. The flag goes to the partner hook and decides
  // whether the automatic-transfer query runs.
  const isAuthenticated = useSelector(isAuthenticatedSelector);
  // With 0 points or none loaded, the description drops the number and says just 'Turn your points
  // into flights and hotel stays.'
  const points = useAvailablePoints();
  const {
    sortedPartners: partners,
    memberships,
    isLoading,
    hasError,
    membershipsLoading,
    error,
    refetchPartners,
  } = useSortedLinkedTransferPartners({ isAuthenticated });
  // Undefined while signed out, loading or failed. The grid doesn't wait for it: isAutomatic is
  // then false, and a linked tile shows its linked note until the details arrive.
  const directEarn = useGetDirectEarnDetailsQuery(undefined, { skip: !isAuthenticated }).currentData;

  // Waits for the memberships too, or the tiles would move under the member's finger.
  const isWaiting = isLoading || membershipsLoading;

  // The checks go from waiting to empty to filled. Empty must come after waiting, or the screen
  // would claim there are no partners before they have loaded.
  function renderPartners() {
    if (isWaiting) {
      return (
        <LoadingState>
          <Skeleton width="100%" height={176} borderRadius={16} />
        </LoadingState>
      );
    }
    // An error is shown only if it left nothing to list. Partners that are at hand are still drawn
    // when hasError is set.
    if (partners.length === 0) {
      return hasError ? (
        <ErrorState title="We couldn’t load our partners" onRetry={refetchPartners} error={error} />
      ) : (
        <EmptyState icon="airplane-tilt-regular" title="No partners right now" text="Check back soon." />
      );
    }
    // The provider sets the travel color for 'context', which the tiles' buttons use. A partner
    // without a membership entry counts as not linked.
    return (
      <ThemeProvider colorOptions={{ context: 'travel' }}>
        <View style={styles.grid}>
          {partners.map((partner) => (
            <PartnerTile
              key={partner.id}
              partner={partner}
              isLinked={memberships?.[partner.lpid]?.isRegistered ?? false}
              isAutomatic={directEarn?.enabledLpIds.includes(partner.lpid) ?? false}
            />
          ))}
        </View>
      </ThemeProvider>
    );
  }

  return (
    <Page
      heading="Transfer partners"
      description={`Turn your ${points ? `${formatPoints(points)} points` : 'points'} into flights and hotel stays.`}
    >
      <OpenTransferNotice />
      {renderPartners()}
      {!isWaiting && (
        <RowGroup>
          <LinkRow
            icon="star-regular"
            title="Status match"
            note="Bring your Zelk status to select partners"
            onPress={() => navigateTo('StatusMatchPage')}
          />
        </RowGroup>
      )}
    </Page>
  );
}

/**
 * The grid's margin of -6 cancels the cells' outer padding of 6, so the tiles line up with the
 * page's edges and stand 12 apart. On a content width of 360 the grid is 372 wide, each cell 186
 * and each tile 174. Change the two numbers together. The identity part grows, which keeps the
 * button at the bottom of a taller tile.
 */
const styles = StyleSheet.create({
  grid: { flexDirection: 'row', flexWrap: 'wrap', margin: -6 },
  cell: { width: '50%', padding: 6 },
  wide: { width: '100%' },
  /** Square on a standard phone; it grows with narrow screens and large text. */
  tile: { flexGrow: 1, minHeight: 169, paddingBottom: 14 },
  identity: { flexGrow: 1, alignItems: 'center', paddingHorizontal: 10, paddingTop: 16, paddingBottom: 10 },
  name: { marginTop: 8, maxWidth: '100%', textAlign: 'center' },
  note: { textAlign: 'center' },
  transfer: { alignSelf: 'center' },
});

import { BenefitThumbnail } from '@app/shared/loyalty/BenefitBlock';
import { useRecordSheet } from '@app/shared/loyalty/use-record-sheet';
import { useLoyaltyUser } from '@core/features/loyalty/requests';
import { hasZelkCardV2InWalletSelector } from '@core/features/wallet/selectors';
import { useWallet } from '@core/features/wallet/WalletProvider';
import { useContentQuery } from '@core/services/content/use-content-query';
import { RetryButton } from '@kit/controls/buttons/RetryButton';
import ActivityIndicator from '@kit/motion/ActivityIndicator';
import { ItemRow, LinkRow, RowGroup } from '@kit/screen/rows';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { useIsWidestText } from '@kit/typography/larger-text';
import { StyleSheet } from 'react-native';
import { useSelector } from 'react-redux';
import { FAST_TRACK_QUERY } from '../content';
import { getFastTrackItems } from '../rules';

/** Ways to reach the next tier sooner. Nothing for a member who has no next one. */
export function FastTrackSection() {
  const { data, loading, error, refetch } = useContentQuery(FAST_TRACK_QUERY, { useCache: true });
  const isCardholder = useSelector(hasZelkCardV2InWalletSelector);
  const { loadingWallet } = useWallet();
  const { sheet, openSheet } = useRecordSheet();
  const hasIcons = !useIsWidestText();
  const { loyaltyUser } = useLoyaltyUser();
  if (loyaltyUser && !loyaltyUser.nextTierName) return null;
  // Cardholders get other rows.
  if (loading || loadingWallet)
    return <ActivityIndicator accessibilityLabel="Loading ways to earn status" style={styles.loading} />;
  if (error) {
    return (
      <Box px="padding-3xl" gap="between-sm" alignItems="flex-start">
        <Secondary.Sm>Error loading fast track data</Secondary.Sm>
        <RetryButton size="small" color="secondary" onRetry={refetch} />
      </Box>
    );
  }

  const section = data?.allSections?.[0];
  const items = getFastTrackItems(section, isCardholder);
  if (items.length === 0) return null;
  return (
    <>
      <RowGroup title={section?.title ?? undefined}>
        {items.map(({ id, icon, title, description, sheet: details }) => {
          const row = {
            leading: hasIcons && <BenefitThumbnail url={icon?.url} />,
            title,
            note: description ?? undefined,
          };
          return details ? (
            <LinkRow key={id} {...row} onPress={() => openSheet(details)} />
          ) : (
            <ItemRow key={id} {...row} />
          );
        })}
      </RowGroup>
      {sheet}
    </>
  );
}

/** As tall as the rows that follow: otherwise they would push the tiers below from under the finger. */
const styles = StyleSheet.create({ loading: { minHeight: 240 } });

import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { Icon } from '@kit/icons/Icon';
import { CoreImage } from '@kit/images/CoreImage';
import { HorizontalScroller } from '@kit/layout/HorizontalScroller';
import { SectionHeading } from '@kit/screen/SectionHeading';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Label } from '@kit/typography/families';
import { StyleSheet, View } from 'react-native';
import type { SpendInsights } from '../requests';
import { formatSpendTick } from '../utils';

export default function TopMerchants({ merchants }: Pick<SpendInsights, 'merchants'>) {
  const shown = merchants.filter(({ merchantName, logoUrl }) => merchantName || logoUrl);
  if (shown.length === 0) return null;
  return (
    <Box gap="between-sm">
      <SectionHeading title="Top merchants" />
      <HorizontalScroller tabIndex={0} contentContainerStyle={styles.list}>
        {shown.map(({ merchantName, logoUrl, spend }, index) => (
          <View key={merchantName ?? logoUrl} style={styles.card}>
            <View>
              <Box bg="element/background/container" radius="radius-md" style={styles.logo}>
                {logoUrl ? (
                  <CoreImage source={{ uri: logoUrl }} accessibilityLabel="" style={styles.logo} />
                ) : (
                  <Icon token="store-regular" />
                )}
              </Box>
              <Box bg="element/foreground/content/on-surface" radius="radius-max" style={styles.rank}>
                <Label.Xs color="element/background/surface">{index + 1}</Label.Xs>
              </Box>
            </View>
            <Label.Sm numberOfLines={2} style={styles.name}>
              {merchantName}
            </Label.Sm>
            <Secondary.Xs tabular>{formatSpendTick(spend)}</Secondary.Xs>
          </View>
        ))}
      </HorizontalScroller>
    </Box>
  );
}

export const TopMerchantsSkeleton = () => (
  <Box gap="between-sm">
    <Skeleton width={140} height={24} borderRadius={4} />
    <View style={[styles.list, styles.clipped]}>
      {[1, 2, 3, 4, 5].map((card) => (
        <Box key={card} gap="between-xs" style={styles.card}>
          <Skeleton width={64} height={64} borderRadius={12} />
          <Skeleton width={60} height={14} />
          <Skeleton width={50} height={14} />
        </Box>
      ))}
    </View>
  </Box>
);

const styles = StyleSheet.create({
  list: { flexDirection: 'row', gap: 6, paddingTop: 8, paddingRight: 48 },
  clipped: { overflow: 'hidden' },
  card: { width: 104, alignItems: 'center' },
  logo: { width: 64, height: 64, alignItems: 'center', justifyContent: 'center', overflow: 'hidden' },
  rank: {
    position: 'absolute',
    top: -6,
    left: -6,
    width: 20,
    height: 20,
    alignItems: 'center',
    justifyContent: 'center',
  },
  name: { marginTop: 6, textAlign: 'center' },
});

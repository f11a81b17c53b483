import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { Icon } from '@kit/icons/Icon';
import { CoreImage } from '@kit/images/CoreImage';
import { HorizontalScroller } from '@kit/layout/HorizontalScroller';
import { SectionHeading } from '@kit/screen/SectionHeading';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { Label } from '@kit/typography/families';
import { useTextScale } from '@kit/typography/text-scale';
import { LinearGradient } from 'expo-linear-gradient';
import type { ReactNode } from 'react';
import { Platform, StyleSheet, View } from 'react-native';
import type { SpendInsights } from '../requests';
import { formatSpendTick } from '../ticks';

/** The row fades out at its right edge. In a browser the scroller does that itself. */
function MerchantListScroll({ children }: { children: ReactNode }) {
  const { color } = useZelkTheme().newTheme;
  return (
    <View>
      <HorizontalScroller tabIndex={0} contentContainerStyle={styles.list}>
        {children}
      </HorizontalScroller>
      {Platform.OS !== 'web' && (
        <LinearGradient
          pointerEvents="none"
          colors={[
            color['visual/background/scrim/scrim-harmony-alpha/scrim-harmony-0'],
            color['element/background/section'],
          ]}
          start={{ x: 0, y: 0 }}
          end={{ x: 1, y: 0 }}
          style={styles.fade}
        />
      )}
    </View>
  );
}

const CARD_WIDTH = 104;

export default function TopMerchants({ merchants }: Pick<SpendInsights, 'merchants'>) {
  const width = CARD_WIDTH * Math.min(useTextScale(), 1.5);
  const shown = merchants.filter(({ merchantName, logoUrl }) => merchantName || logoUrl);
  if (shown.length === 0) return null;
  return (
    <Box gap="between-sm">
      <SectionHeading title="Top merchants" />
      <MerchantListScroll>
        {shown.map(({ merchantName, logoUrl, spend }, index) => (
          <View accessible key={merchantName ?? logoUrl} style={[styles.card, { width }]}>
            <View>
              <Box bg="element/background/container" radius="radius-md" style={styles.logo}>
                {logoUrl ? (
                  <CoreImage source={{ uri: logoUrl }} accessibilityLabel="" style={styles.logo} />
                ) : (
                  <Icon token="store-regular" />
                )}
              </Box>
              <Box bg="element/foreground/content/on-surface" radius="radius-max" style={styles.rank}>
                <Label.Xs color="element/background/surface" maxFontSizeMultiplier={1.3}>
                  {index + 1}
                </Label.Xs>
              </Box>
            </View>
            <Label.Sm numberOfLines={2} style={styles.name}>
              {merchantName}
            </Label.Sm>
            {spend !== undefined && <Secondary.Xs tabular>{formatSpendTick(spend)}</Secondary.Xs>}
          </View>
        ))}
      </MerchantListScroll>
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
  fade: { position: 'absolute', top: 0, right: 0, bottom: 0, width: 48 },
  clipped: { overflow: 'hidden' },
  card: { width: CARD_WIDTH, alignItems: 'center' },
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
  name: { minHeight: 40, marginTop: 4, textAlign: 'center' },
});

import { getCategoryConfig } from '@app/shared/activity/spend-categories';
import { RingChart } from '@kit/charts/Ring';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { Icon } from '@kit/icons/Icon';
import { SectionHeading } from '@kit/screen/SectionHeading';
import { Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Card } from '@kit/surfaces/cards/Card';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { Label } from '@kit/typography/families';
import { StyleSheet, View } from 'react-native';
import Animated, { FadeIn, FadeOut, LinearTransition } from 'react-native-reanimated';
import type { SpendInsights } from '../requests';
import { formatSpendTick } from '../ticks';

const TITLE = 'Top spend categories';
const SIZE = 192;

type Entry = SpendInsights['categories'][number];

const formatShare = (percentage: number) => (percentage < 1 ? '<1%' : `${Math.round(percentage)}%`);

function CategoryLegendItem({ category, percentage, spend }: Entry) {
  const { label, iconName, colorOverride } = getCategoryConfig(category);
  return (
    <Animated.View
      accessible
      layout={LinearTransition.duration(200)}
      entering={FadeIn.duration(200)}
      exiting={FadeOut.duration(150)}
      style={styles.row}
    >
      <Box bg={colorOverride} radius="radius-max" style={styles.swatch} />
      <Icon token={iconName} size="content-xs-h" />
      <Label.Md style={styles.label}>{label}</Label.Md>
      {spend !== undefined && <Label.Md tabular>{formatSpendTick(spend)}</Label.Md>}
      <Secondary.Sm tabular style={styles.share}>
        {formatShare(percentage)}
      </Secondary.Sm>
    </Animated.View>
  );
}

export default function TopCategoriesChart({ categories }: { categories: Entry[] }) {
  const { color } = useZelkTheme().newTheme;
  const shown = categories.filter(({ percentage }) => percentage > 0);
  const amounts = shown.flatMap(({ spend }) => spend ?? []);
  const total = amounts.reduce((sum, spend) => sum + spend, 0);
  if (shown.length === 0) return null;
  const slices = shown.map(({ category, percentage }) => {
    const { label, colorOverride } = getCategoryConfig(category);
    return { label, value: percentage, formattedValue: formatShare(percentage), color: color[colorOverride] };
  });
  return (
    <Box gap="between-sm">
      <SectionHeading title={TITLE} />
      <Card layout="dense" shadowMode="xSmallBottom">
        <Box gap="between-md">
          <Box alignItems="center" py="padding-md">
            <RingChart
              accessibilityLabel={TITLE}
              slices={slices}
              size={SIZE}
              thickness={SIZE * 0.19}
              animationKey={shown.map(({ percentage }) => percentage).join()}
            >
              {amounts.length === shown.length && (
                <>
                  <Strong.Md tabular maxFontSizeMultiplier={1.3}>
                    {formatSpendTick(total)}
                  </Strong.Md>
                  <Secondary.Xs maxFontSizeMultiplier={1.3}>in total</Secondary.Xs>
                </>
              )}
            </RingChart>
          </Box>
          {shown.map((entry) => (
            <CategoryLegendItem key={entry.category} {...entry} />
          ))}
        </Box>
      </Card>
    </Box>
  );
}

export const TopCategoriesChartSkeleton = ({ title = TITLE }: { title?: string }) => (
  <Box gap="between-2xl">
    {title ? <Skeleton width={160} height={20} borderRadius={4} /> : null}
    <Box alignItems="center">
      <Skeleton width={SIZE} height={SIZE} borderRadius={SIZE / 2} />
    </Box>
    <Box gap="between-sm">
      {[1, 2, 3, 4, 5].map((row) => (
        <View key={row} style={styles.row}>
          <Skeleton width={20} height={20} borderRadius={4} />
          <View style={styles.label}>
            <Skeleton width={60} height={14} />
          </View>
          <Skeleton width={80} height={14} />
        </View>
      ))}
    </Box>
  </Box>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', justifyContent: 'flex-end', gap: 8 },
  swatch: { width: 12, height: 12 },
  label: { flexGrow: 1 },
  share: { minWidth: 40, textAlign: 'right' },
});

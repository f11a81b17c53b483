import { useLoyaltyUser } from '@core/features/loyalty/requests';
import { useTier } from '@core/features/loyalty/use-tier';
import { formatPoints } from '@core/services/format/amounts';
import { formatShortNumber } from '@core/services/format/locale-formatters';
import { ProgressBar } from '@kit/controls/steppers/ProgressBar';
import { Icon } from '@kit/icons/Icon';
import ActivityIndicator from '@kit/motion/ActivityIndicator';
import { SECONDARY_COLOR, Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { Label } from '@kit/typography/families';
import { StyleSheet, View } from 'react-native';
import { getMilestoneProgress } from '../rules';

export const useMilestoneProgress = () => getMilestoneProgress(useLoyaltyUser().loyaltyUser?.tierPoints ?? 0);

/** How far the member is from their next Zelk Cash reward. "detailed" also explains the program. */
export function ZelkCashMilestoneTracker({ variant = 'default' }: { variant?: 'default' | 'detailed' }) {
  const { backgroundTertiary } = useZelkTheme();
  const { loadingLoyaltyUser, loyaltyUserError } = useTier();
  const { progress, pointsToNext, ticks } = useMilestoneProgress();
  if (loadingLoyaltyUser) {
    return (
      <ActivityIndicator
        accessibilityLabel="Loading Milestone Rewards"
        color={backgroundTertiary}
        style={styles.loading}
      />
    );
  }
  if (loyaltyUserError) return <MilestoneError />;

  const summary = pointsToNext
    ? `${formatPoints(pointsToNext)} points to your next Milestone Reward`
    : 'You’ve reached every milestone';
  return (
    <Box gap="between-md">
      {variant === 'detailed' && (
        <Box gap="between-2xs">
          <Strong.Xs>Milestone Rewards</Strong.Xs>
          <Secondary.Sm>Get Zelk Cash each time the points you’ve earned pass a milestone.</Secondary.Sm>
        </Box>
      )}
      <Box gap="between-2xs">
        <View aria-hidden style={styles.labels}>
          {ticks.map(({ points, position, isPassed }) => (
            <View key={points} style={[styles.marker, { right: `${(1 - position) * 100}%` }]}>
              <Label.Xs color={isPassed ? 'visual/accent/accent-primary' : SECONDARY_COLOR} maxFontSizeMultiplier={1.2}>
                {formatShortNumber(points)}
              </Label.Xs>
              <Box bg="element/foreground/contour/outline" style={styles.tick} />
            </View>
          ))}
        </View>
        <ProgressBar progress={progress} accessibilityLabel="Milestone Rewards" />
      </Box>
      <Label.Sm color={SECONDARY_COLOR}>{summary}</Label.Sm>
    </Box>
  );
}

const MilestoneError = () => (
  <Box role="alert" alignItems="center" gap="between-md" px="padding-4xl">
    <Icon token="warning-circle-bold" color="action/foreground/content/secondary" />
    <Secondary.Sm style={styles.centered}>There was a problem loading Milestone Rewards progress.</Secondary.Sm>
  </Box>
);

const styles = StyleSheet.create({
  loading: { height: 50 },
  labels: { height: 28 },
  marker: { position: 'absolute', bottom: 0, alignItems: 'flex-end', gap: 2 },
  tick: { width: 1, height: 10 },
  centered: { textAlign: 'center' },
});

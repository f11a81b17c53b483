import { useBenefitDetails } from '@app/shared/loyalty/use-record-sheet';
import { withWidgetBoundary } from '@app/teams/platform/features/error-boundaries/ErrorBoundary';
import { useFeatureFlag } from '@core/features/flags/use-feature-flags';
import { useTier } from '@core/features/loyalty/use-tier';
import { useStatusLevels } from '@core/features/status-tracking/use-status-levels';
import type { StatusLevelRecord } from '@core/services/content/records';
import { formatPoints, formatWholeDollars } from '@core/services/format/amounts';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { trackColors } from '@kit/controls/switches/track-colors';
import ActivityIndicator from '@kit/motion/ActivityIndicator';
import { SectionHeading } from '@kit/screen/SectionHeading';
import { ErrorState } from '@kit/screen/states';
import { SECONDARY_COLOR, Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { createThemedStyleSheet, useThemedStyles } from '@kit/styles/themed-style-sheet';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { Label } from '@kit/typography/families';
import { useWordsWidth } from '@kit/typography/larger-text';
import { useState } from 'react';
import { View } from 'react-native';
import { canBeEarned } from '../rules';
import { describeThreshold } from '../texts';
import { useBenefitLevels } from '../use-benefit-levels';
import { StatusBenefitsGrid, StatusBenefitsList } from './StatusBenefitsList';

/** The member's own tier is selected until they pick another. */
function useBenefitBlocks() {
  const { currentTier, loadingLoyaltyUser } = useTier();
  const levels = useStatusLevels();
  const { currentData, isFetching, isError, error, refetch } = useBenefitLevels();
  const [pickedOrder, pick] = useState<number>();
  return {
    levels,
    selected: levels.find(({ order }) => order === pickedOrder) ?? currentTier,
    pick,
    isLoading: loadingLoyaltyUser || (!currentData && isFetching),
    hasFailed: isError,
    error,
    retry: refetch,
  };
}

/** What each tier takes and what it gives. */
function StatusBenefitsBlock() {
  const styles = useThemedStyles(statusBenefitBlocksStyles);
  const { levels, selected, pick, isLoading, hasFailed, error, retry } = useBenefitBlocks();
  const { sheet, openBenefit } = useBenefitDetails();
  const Benefits = useFeatureFlag('appStatusBenefitRows') ? StatusBenefitsList : StatusBenefitsGrid;
  if (hasFailed) return <ErrorState title="We couldn’t load the benefits" onRetry={retry} error={error} />;
  if (isLoading) return <ActivityIndicator accessibilityLabel="Loading benefits" style={styles.benefits} />;
  return (
    <Box gap="between-md" style={styles.benefits}>
      <SectionHeading title="Benefits by tier" />
      <TierButtons levels={levels} selected={selected} onPick={pick} />
      <StatusThreshold level={selected} />
      <Benefits benefits={selected.benefits ?? []} onBenefitPress={openBenefit} />
      {sheet}
    </Box>
  );
}

export default withWidgetBoundary(StatusBenefitsBlock);

interface TierButtonsProps {
  levels: StatusLevelRecord[];
  selected: StatusLevelRecord;
  onPick: (order: number) => void;
}

/** `ButtonSegmented` holds three choices at most. */
function TierButtons({ levels, selected, onPick }: TierButtonsProps) {
  const styles = useThemedStyles(statusBenefitBlocksStyles);
  const { track, raised } = trackColors(useZelkTheme());
  return (
    <View role="tablist" aria-label="Tier" style={[styles.tierButtons, { backgroundColor: track }]}>
      {levels.map(({ id, order, displayName }) => {
        const isSelected = order === selected.order;
        return (
          <PressTarget
            key={id}
            role="tab"
            aria-selected={isSelected}
            reach={4}
            onPress={() => onPick(order)}
            style={[styles.tierButton, isSelected && [styles.selectedTierButton, { backgroundColor: raised }]]}
          >
            <Label.Sm color={isSelected ? undefined : SECONDARY_COLOR} maxFontSizeMultiplier={1.2}>
              {displayName}
            </Label.Sm>
          </PressTarget>
        );
      })}
    </View>
  );
}

function StatusThreshold({ level }: { level: StatusLevelRecord }) {
  const { statusThreshold, statusThresholdSpend } = level;
  if (!statusThreshold && !statusThresholdSpend) {
    const label = canBeEarned(level) ? 'Yours from the day you join' : undefined;
    return (
      <Box flexDirection="row">
        <ThresholdItem value={describeThreshold(level)} label={label} />
      </Box>
    );
  }
  return (
    <Box accessible flexDirection="row" flexWrap="wrap" alignItems="center" gap="between-lg">
      {statusThreshold ? <ThresholdItem value={formatPoints(statusThreshold)} label="points earned" /> : null}
      {statusThreshold && statusThresholdSpend ? <Secondary.Xs>or</Secondary.Xs> : null}
      {statusThresholdSpend ? (
        <ThresholdItem value={formatWholeDollars(statusThresholdSpend)} label="card spend" />
      ) : null}
    </Box>
  );
}

const THRESHOLD_EDGES = 34;

const ThresholdItem = ({ value, label }: { value: string; label?: string }) => (
  <Box
    flex={1}
    alignItems="center"
    style={{ minWidth: useWordsWidth(THRESHOLD_EDGES) }}
    px="padding-3xl"
    py="padding-xl"
    radius="radius-xs"
    borderWidth="stroke-sm"
    borderColor="element/foreground/contour/outline-alternate"
  >
    <Strong.Xs tabular>{value}</Strong.Xs>
    <Secondary.Xs>{label}</Secondary.Xs>
  </Box>
);

const statusBenefitBlocksStyles = createThemedStyleSheet({
  /** Keeps the page from jumping when a tier with few benefits is picked. */
  benefits: { minHeight: 400 },
  tierButtons: { flexDirection: 'row', padding: 2, borderRadius: 'radius:radius-max' },
  tierButton: {
    flex: 1,
    minHeight: 36,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 'radius:radius-max',
  },
  selectedTierButton: { boxShadow: '0 1px 4px rgba(0, 0, 0, 0.12)' },
});

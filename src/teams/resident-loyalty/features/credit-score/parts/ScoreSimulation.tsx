import { trackModalView } from '@core/services/analytics/product-analytics';
import { Badge } from '@kit/controls/badges/Badge';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { Icon } from '@kit/icons/Icon';
import { SECONDARY_COLOR, Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Card } from '@kit/surfaces/cards/Card';
import { Display } from '@kit/typography/families';
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { RentReportingTrackingEvents } from '../../rent-reporting/events';
import { useGetRentalSimulationScoreQuery } from '../hooks';

const Score = ({ label, score }: { label: string; score?: number }) => (
  <Box flex={1} alignItems="center" gap="between-3xs">
    <Secondary.Xs maxFontSizeMultiplier={2} style={styles.centered}>
      {label}
    </Secondary.Xs>
    <Display.Sm tabular isHeading={false}>
      {score}
    </Display.Sm>
  </Box>
);

/** What reported rent could do for the score. Shows nothing without an estimate. */
export function ScoreSimulation() {
  const { currentData, isLoading, isDisabled } = useGetRentalSimulationScoreQuery();
  const difference = isDisabled ? undefined : currentData?.simulatedScoreDifference;
  const isShown = difference !== undefined;
  useEffect(() => {
    if (isShown) void trackModalView(RentReportingTrackingEvents.VIEW_SCORE_SIMULATOR);
  }, [isShown]);

  if (isLoading) return <Skeleton height={150} borderRadius={16} />;
  if (!currentData || difference === undefined) return null;
  return (
    <Card layout="dense">
      <Box flexDirection="row" alignItems="center">
        <Score label="Your score today" score={currentData.currentScore} />
        <Icon token="arrow-right-regular" size="content-sm" color={SECONDARY_COLOR} />
        <Score label="With rent reported" score={currentData.simulatedScore} />
      </Box>
      <Box alignItems="center" gap="between-sm">
        <View>
          <Badge
            size="small"
            color={difference > 0 ? 'success' : 'secondary'}
            content={`${difference > 0 ? '+' : ''}${difference} estimated`}
          />
        </View>
        <Secondary.Xs style={styles.centered}>
          {currentData.isHighCredit
            ? 'Your credit is already strong. On-time rent helps keep it that way.'
            : 'Based on your Experian credit report. Results vary.'}
        </Secondary.Xs>
      </Box>
    </Card>
  );
}

const styles = StyleSheet.create({ centered: { textAlign: 'center' } });

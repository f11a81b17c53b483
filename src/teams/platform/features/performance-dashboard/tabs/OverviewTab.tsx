import { performanceAnalytics } from '@core/services/performance/analytics';
import { PageContent } from '@kit/screen/Page';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Card } from '@kit/surfaces/cards/Card';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { Heading } from '@kit/typography/families';
import { appKeys } from '@platform/key-value/keys';
import { StyleSheet, View } from 'react-native';
import { StoredSwitch } from '../../../parts/developer/StoredSwitch';
import { sliceActivity } from '../activity';
import { ActivityChart } from '../parts/ActivityChart';
import { EmptyStateMessage } from '../parts/EmptyStateMessage';
import { MetricCard } from '../parts/MetricCard';
import { Panel } from '../parts/Panel';
import { ScoreRing } from '../parts/ScoreRing';
import { useRecorded } from '../recorded';

const SLICES = 30;

function Figures() {
  const { color } = useZelkTheme().newTheme;
  const { metrics, navigationEvents, networkEvents } = useRecorded();
  const { averageNavigationTime, totalNavigations, totalNetworkRequests, averageRequestTime, issueCount } = metrics;
  const activity = sliceActivity(navigationEvents, networkEvents, SLICES);
  const [suggestion] = performanceAnalytics.generateInsights().performance.improvementSuggestions;

  return (
    <>
      <Card>
        <Box flexDirection="row" alignItems="center" gap="between-xl">
          <ScoreRing score={metrics.performanceScore} />
          <View style={styles.words}>
            <Heading.Xs>Score</Heading.Xs>
            <Secondary.Sm>{suggestion}</Secondary.Sm>
          </View>
        </Box>
      </Card>
      <View style={styles.grid}>
        <MetricCard
          title="Tabs opened"
          value={totalNavigations}
          description={`${averageNavigationTime} ms on average`}
        />
        <MetricCard
          title="Network events"
          value={totalNetworkRequests}
          description={`${averageRequestTime} ms a request`}
        />
        <MetricCard
          title="Issues"
          value={issueCount}
          description="when this page was opened"
          color={issueCount > 0 ? color['validation/foreground/content/error'] : undefined}
        />
      </View>
      {activity && (
        <Panel title="Requests over time">
          <ActivityChart activity={activity} />
        </Panel>
      )}
    </>
  );
}

export function OverviewTab() {
  const { navigationEvents, networkEvents } = useRecorded();
  const isEmpty = navigationEvents.length === 0 && networkEvents.length === 0;
  return (
    <PageContent>
      <Card layout="dense">
        <View style={styles.row}>
          <StoredSwitch
            storageKey={appKeys.PERFORMANCE_MONITORING_ENABLED}
            title="Performance monitor"
            note="Records while it’s on. Closing the app clears the data."
          />
        </View>
      </Card>
      {isEmpty ? (
        <EmptyStateMessage message="Nothing recorded yet. Turn on the monitor, use the app, then come back." />
      ) : (
        <Figures />
      )}
    </PageContent>
  );
}

const styles = StyleSheet.create({
  words: { flex: 1, gap: 4 },
  grid: { flexDirection: 'row', flexWrap: 'wrap', gap: 12 },
  /** Rows bring their own height. */
  row: { marginVertical: -12 },
});

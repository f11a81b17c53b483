import { PERFORMANCE_CONFIG } from '@core/services/performance/config';
import { type ExportOptions, performanceReporter } from '@core/services/performance/reporter';
import { Button } from '@kit/controls/buttons/Button';
import { PageContent } from '@kit/screen/Page';
import { Box } from '@kit/styles/Box';
import { Paragraph } from '@kit/typography/families';
import { shareText } from '@platform/share';
import { orTell } from '../../../parts/developer/tell-failure';
import { useEnhancedNavigationEvents } from '../accessors';
import { Benchmarks } from '../parts/Benchmarks';
import { DurationChart } from '../parts/DurationChart';
import { EmptyStateMessage } from '../parts/EmptyStateMessage';
import { Figure } from '../parts/Figure';
import { Panel } from '../parts/Panel';
import { useRecorded } from '../recorded';

const SHOWN = 24;

const REPORTS: { label: string; fileName: string; options: ExportOptions }[] = [
  { label: 'JSON', fileName: 'navigation-reports.json', options: { includeNetworkDetails: true } },
  { label: 'CSV', fileName: 'navigation-reports.csv', options: { format: 'csv' } },
  { label: 'Summary', fileName: 'navigation-summary.json', options: { format: 'summary' } },
];

const shareReport = ({ fileName, options }: (typeof REPORTS)[number]) =>
  orTell('Export Failed', () =>
    shareText({ title: 'Navigation reports', text: performanceReporter.exportPerformanceData(options), fileName }),
  );

function SessionReport() {
  const { session, recommendations } = performanceReporter.generateSessionReport();
  return (
    <Panel title="Report" note="Everything recorded since the first event">
      <Box gap="between-2xs">
        <Figure name="Navigations" value={session.totalReports} />
        <Figure name="On average" value={`${session.averageNavigationTime} ms`} />
        <Figure name="Slow" value={session.slowNavigationCount} />
        <Figure name="With many requests" value={session.highConcurrencyCount} />
      </Box>
      {recommendations.map((text) => (
        <Paragraph.Sm key={text}>{text}</Paragraph.Sm>
      ))}
      <Box flexDirection="row" flexWrap="wrap" gap="between-sm">
        {REPORTS.map((report) => (
          <Button
            key={report.label}
            content={report.label}
            accessibilityLabel={`Share as ${report.label}`}
            leftIcon="share-network-regular"
            color="secondary"
            size="small"
            onPress={() => void shareReport(report)}
          />
        ))}
      </Box>
    </Panel>
  );
}

/** How long tabs took, the session's report, and timed tests. */
export function PerformanceTab() {
  const { navigationEvents } = useRecorded();
  const leaders = useEnhancedNavigationEvents(navigationEvents).filter(({ isGroupLeader }) => isGroupLeader);
  const durations = leaders
    .slice(0, SHOWN)
    .map(({ duration = 0 }) => duration)
    .reverse();
  return (
    <PageContent>
      {durations.length === 0 ? (
        <EmptyStateMessage message="No tab has been opened while the monitor was on." />
      ) : (
        <>
          <Panel title="Opening tabs" note="The latest, oldest first">
            <DurationChart
              durations={durations}
              limit={PERFORMANCE_CONFIG.NAVIGATION_TIMEOUT_THRESHOLD}
              subject={`${durations.length} opened tabs`}
            />
          </Panel>
          <SessionReport />
        </>
      )}
      <Benchmarks />
    </PageContent>
  );
}

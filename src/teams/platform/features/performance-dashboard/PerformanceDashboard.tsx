/*
 * Loads the recorded events, derives the metrics from them and puts both into a context around the
 * page. The tabs get no data as props and read it from that context, while the footer buttons
 * receive their handlers directly.
 */
import { PageFrame } from '@kit/screen/Page';
import { type Tab, Tabs } from '../../parts/developer/Tabs';
import { usePerformanceMetrics } from './accessors';
import { ActionButtons } from './parts/ActionButtons';
import { RecordedContext } from './recorded';
import { InsightsTab } from './tabs/InsightsTab';
import { NavigationTab } from './tabs/NavigationTab';
import { NetworkTab } from './tabs/NetworkTab';
import { OverviewTab } from './tabs/OverviewTab';
import { PerformanceTab } from './tabs/PerformanceTab';
import { usePerformanceActions } from './use-performance-actions';
import { usePerformanceData } from './use-performance-data';

/**
 * Contents are components, not elements, so `Tabs` decides when to render them.
 */
const tabs: Tab[] = [
  { title: 'Overview', content: OverviewTab },
  { title: 'Performance', content: PerformanceTab },
  { title: 'Navigation', content: NavigationTab },
  { title: 'Network', content: NetworkTab },
  { title: 'Insights', content: InsightsTab },
];

/** What the performance monitor has recorded. */
export function PerformanceDashboard() {
  // The order matters: the metrics need the network events, and the actions need both of them
  // along with `loadData`.
  const { navigationEvents, networkEvents, loadData } = usePerformanceData();
  const metrics = usePerformanceMetrics(networkEvents);
  const actions = usePerformanceActions({ navigationEvents, networkEvents, metrics, loadData });
  // The provider has to enclose `Tabs`, since `useRecorded` throws outside it.
  return (
    <RecordedContext value={{ navigationEvents, networkEvents, metrics }}>
      <PageFrame
        title="Performance"
        testID="performance-dashboard"
        footer={
          <ActionButtons
            onExport={() => void actions.handleExportData()}
            onClear={actions.handleClearData}
            onReset={actions.handleResetData}
          />
        }
      >
        <Tabs label="Performance" tabs={tabs} />
      </PageFrame>
    </RecordedContext>
  );
}

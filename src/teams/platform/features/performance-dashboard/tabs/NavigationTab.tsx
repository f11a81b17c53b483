import { PageContent } from '@kit/screen/Page';
import { ItemRow } from '@kit/screen/rows';
import { Body } from '@kit/typography/families';
import { View } from 'react-native';
import { useEnhancedNavigationEvents, usePerformanceAnalysis } from '../accessors';
import type { GroupedNavigation } from '../navigation-groups';
import { EmptyStateMessage } from '../parts/EmptyStateMessage';
import { Figure } from '../parts/Figure';
import { Panel } from '../parts/Panel';
import { SharesBar } from '../parts/SharesBar';
import { useRecorded } from '../recorded';
import type { TabAnalysis } from '../tab-analysis';

const SHOWN = 30;

function TabPanel({ tab }: { tab: TabAnalysis }) {
  const { immediate, quick, delayed, late } = tab.requestPatterns;
  return (
    <Panel title={tab.tabName}>
      <View style={{ gap: 4 }}>
        <Figure name="Opened" value={tab.navigations} />
        <Figure name="On average" value={`${tab.averageNavigationTime} ms · ${tab.performanceCategory}`} />
        <Figure name="Median" value={`${tab.medianNavigationTime} ms`} />
        <Figure name="Fastest to slowest" value={`${tab.fastestNavigation} to ${tab.slowestNavigation} ms`} />
        <Figure name="Requests each time" value={tab.averageApiCalls} />
      </View>
      <SharesBar
        shares={[
          { label: 'While it opened', count: immediate, color: 'visual/accent/accent-primary' },
          { label: 'Within 1 s', count: quick, color: 'visual/accent/accent-success' },
          { label: 'Within 3 s', count: delayed, color: 'visual/accent/accent-warning' },
          { label: 'Later', count: late, color: 'visual/accent/accent-secondary' },
        ]}
      />
    </Panel>
  );
}

function NavigationRow({ entry }: { entry: GroupedNavigation }) {
  const { tabName, event, duration, timestamp, performanceLevel } = entry;
  return (
    <ItemRow
      title={tabName || 'No tab yet'}
      note={`${new Date(timestamp).toLocaleTimeString()} · ${event}`}
      trailing={
        duration === undefined ? undefined : <Body.Sm tabular>{`${duration} ms · ${performanceLevel}`}</Body.Sm>
      }
    />
  );
}

/** How each tab opens, and every navigation. */
export function NavigationTab() {
  const { navigationEvents, networkEvents } = useRecorded();
  const entries = useEnhancedNavigationEvents(navigationEvents);
  const { tabs } = usePerformanceAnalysis(navigationEvents, networkEvents);
  if (entries.length === 0) {
    return (
      <PageContent>
        <EmptyStateMessage message="No tab has been opened while the monitor was on." />
      </PageContent>
    );
  }
  return (
    <PageContent>
      {tabs.map((tab) => (
        <TabPanel key={tab.tabName} tab={tab} />
      ))}
      <Panel title="Latest">
        <View>
          {entries.slice(0, SHOWN).map((entry, place) => (
            <NavigationRow key={place} entry={entry} />
          ))}
        </View>
      </Panel>
    </PageContent>
  );
}

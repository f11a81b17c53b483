import { InteractiveRow } from '@kit/controls/rows/InteractiveRow';
import { Body, Label } from '@kit/typography/families';
import { View } from 'react-native';
import { Column } from '../../developer/parts/Column';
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
    <InteractiveRow
      middle={
        <View>
          <Label.Md>{tabName || 'No tab yet'}</Label.Md>
          <Body.Xs color="element/foreground/content/on-surface-alternate">
            {`${new Date(timestamp).toLocaleTimeString()} · ${event}`}
          </Body.Xs>
        </View>
      }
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
      <Column>
        <EmptyStateMessage message="No tab has been opened while the monitor was on." />
      </Column>
    );
  }
  return (
    <Column>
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
    </Column>
  );
}

import * as startupProfiler from '@app/start-up/startup-profiler';
import { PageContent } from '@kit/screen/Page';
import { LinkRow, RowGroup } from '@kit/screen/rows';
import { showInfoBanner } from '@kit/toasts/banners';
import { showAlert } from '@platform/alert';
import { shareText } from '@platform/share';
import { orTell } from '../../../parts/developer/tell-failure';
import { getCurrentSessionTabs, resetSession } from '../../home-tabs/tab-navigation-marks';
import { SecuritySection } from '../parts/SecuritySection';
import { startupLines } from '../startup-summary';
import * as tabRuns from '../tab-runs';

const NO_DATA = 'No Data';
const tell = (title: string, lines: string[]) => showAlert(title, lines.join('\n'));

function showStartup() {
  const lines = startupLines(startupProfiler.getSummary());
  if (lines) tell('Startup Profiler', lines);
  else showAlert(NO_DATA, 'No startup runs recorded yet. Kill and restart the app.');
}

function showTabSummary() {
  const { runCount, latest, median } = tabRuns.getSummary();
  if (!latest) {
    showAlert(NO_DATA, 'No runs saved yet. Use "Save Current Session" after navigating tabs.');
    return;
  }
  tell('Tab Navigation — Summary', [
    `Saved runs: ${runCount}`,
    '',
    'Latest:',
    ...tabRuns.tabLines(latest.tabs),
    ...(median ? ['', 'Median:', ...tabRuns.tabLines(median)] : []),
  ]);
}

const NO_TABS = 'No tab navigations recorded this session. Navigate to different bottom tabs first.';

function showTabSession() {
  const lines = tabRuns.tabLines(getCurrentSessionTabs());
  if (lines.length === 0) showAlert(NO_DATA, NO_TABS);
  else tell('Tab Navigation — Current', ['Current Session (first visit per tab):', '', ...lines]);
}

function saveTabSession() {
  if (tabRuns.flushCurrentRun()) showInfoBanner('Session saved');
  else showAlert(NO_DATA, NO_TABS);
}

function share(title: string, text: string, fileName: string) {
  if (text === '') showAlert(NO_DATA, 'There are no runs to share yet.');
  else void orTell('Error', () => shareText({ title, text, fileName }));
}

function clear() {
  startupProfiler.clearRuns();
  tabRuns.clearRuns();
  resetSession();
  showInfoBanner('All runs are gone');
}

/** How fast the app started and its tabs opened, and whether the security partners answer. */
export function DiagnosticsRoute() {
  return (
    <PageContent>
      <RowGroup title="Start">
        <LinkRow icon="timer-regular" title="Start-up summary" onPress={showStartup} />
        <LinkRow
          icon="share-network-regular"
          title="Share start-up runs"
          onPress={() => share('Start-up runs', startupProfiler.getExportText(), 'start-up-runs.txt')}
        />
      </RowGroup>
      <RowGroup title="Tabs">
        <LinkRow icon="clock-regular" title="Current session" onPress={showTabSession} />
        <LinkRow icon="plus-regular" title="Save Current Session" onPress={saveTabSession} />
        <LinkRow icon="chart-bar-regular" title="Summary of saved sessions" onPress={showTabSummary} />
        <LinkRow
          icon="share-network-regular"
          title="Share saved sessions"
          onPress={() => share('Tab navigation', tabRuns.getExportText(), 'tab-navigation.txt')}
        />
      </RowGroup>
      <SecuritySection />
      <RowGroup>
        <LinkRow icon="trash-regular" title="Clear all runs" onPress={clear} />
      </RowGroup>
    </PageContent>
  );
}

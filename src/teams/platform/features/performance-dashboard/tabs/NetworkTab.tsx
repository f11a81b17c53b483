import { performanceAnalytics } from '@core/services/performance/analytics';
import { PERFORMANCE_CONFIG } from '@core/services/performance/config';
import type { NetworkEvent } from '@core/services/performance/types';
import { InteractiveRow } from '@kit/controls/rows/InteractiveRow';
import { PageContent } from '@kit/screen/Page';
import { Secondary } from '@kit/screen/text';
import type { ColorToken } from '@kit/theme/color-tokens';
import { Body, Label } from '@kit/typography/families';
import { View } from 'react-native';
import { DurationChart } from '../parts/DurationChart';
import { EmptyStateMessage } from '../parts/EmptyStateMessage';
import { Figure } from '../parts/Figure';
import { Panel } from '../parts/Panel';
import { SharesBar } from '../parts/SharesBar';
import { useRecorded } from '../recorded';

const SHOWN = 40;
const AREAS: ColorToken[] = [
  'visual/accent/accent-primary',
  'visual/accent/accent-success',
  'visual/accent/accent-warning',
  'visual/accent/accent-secondary',
  'visual/accent/accent-error',
];

const hasEnded = ({ status }: NetworkEvent) => status !== 'started';

function RequestRow({ event: { method, url, status, duration = 0, tabContext } }: { event: NetworkEvent }) {
  return (
    <InteractiveRow
      middle={
        <View>
          <Label.Sm mode="mono" numberOfLines={1}>{`${method} ${url}`}</Label.Sm>
          <Secondary.Xs>{`${status}${tabContext ? ` · ${tabContext}` : ''}`}</Secondary.Xs>
        </View>
      }
      trailing={<Body.Sm tabular>{`${duration} ms`}</Body.Sm>}
    />
  );
}

/** Every request: how long it took, how it ended, and from which tab it came. */
export function NetworkTab() {
  const { networkEvents, metrics } = useRecorded();
  const ended = networkEvents.filter(hasEnded);
  if (ended.length === 0) {
    return (
      <PageContent>
        <EmptyStateMessage message="No request has ended while the monitor was on." />
      </PageContent>
    );
  }
  const { requestsByStatus, requestsByTab, slowestRequest } = performanceAnalytics.generateInsights().network;
  const { completed = 0, failed = 0, cancelled = 0 } = requestsByStatus;
  const latest = ended.slice(-SHOWN);
  return (
    <PageContent>
      <Panel title="Requests" note={`${ended.length} have ended, ${metrics.averageRequestTime} ms on average`}>
        <DurationChart
          durations={latest.map(({ duration = 0 }) => duration)}
          limit={PERFORMANCE_CONFIG.SLOW_REQUEST_THRESHOLD}
          subject={`The latest ${latest.length} requests`}
        />
        <SharesBar
          shares={[
            { label: 'Completed', count: completed, color: 'visual/accent/accent-success' },
            { label: 'Failed', count: failed, color: 'visual/accent/accent-error' },
            { label: 'Cancelled', count: cancelled, color: 'visual/accent/accent-warning' },
          ]}
        />
        {slowestRequest && (
          <View>
            <Figure name="Slowest" value={`${slowestRequest.duration} ms`} />
            <Body.Xs mode="mono">{`${slowestRequest.method} ${slowestRequest.url}`}</Body.Xs>
          </View>
        )}
      </Panel>
      {Object.keys(requestsByTab).length > 0 && (
        <Panel title="By tab" note="Events of the last hour">
          <SharesBar
            shares={Object.entries(requestsByTab).map(([label, count], place) => ({
              label,
              count,
              color: AREAS[place % AREAS.length] as ColorToken,
            }))}
          />
        </Panel>
      )}
      <Panel title="Latest">
        <View>
          {latest.reverse().map((event) => (
            <RequestRow key={event.requestId} event={event} />
          ))}
        </View>
      </Panel>
    </PageContent>
  );
}

import { ActivityRow } from '@app/shared/activity/RecentActivityItem';
import { useGetActivityFeedInfiniteQuery } from '@app/shared/activity/requests';
import { SOURCES } from '@app/shared/activity/rules';
import { RowGroup } from '@kit/screen/rows';

/** The last three movements of points. Shows nothing while they load, or without any. */
export function LatestActivity() {
  const { currentData } = useGetActivityFeedInfiniteQuery(
    { activitySource: SOURCES.REWARDS_ACTIVITY, limit: 3 },
    { refetchOnFocus: true },
  );
  const entries = currentData?.pages[0]?.entries;
  if (!entries?.length) return null;
  return (
    <RowGroup title="Latest points">
      {entries.map((entry) => (
        <ActivityRow key={entry.uuid} item={entry} />
      ))}
    </RowGroup>
  );
}

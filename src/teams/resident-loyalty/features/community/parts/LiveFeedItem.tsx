import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import type { FeedActivity, FeedBookmark } from '@platform/activity-feeds/types';
import { ANNOUNCEMENTS } from '../groups';
import { useCommunityPostsContext } from '../posts-context';
import { useLiveActivity, useLiveState } from '../use-live';
import { ActivityFeedItem, type ActivityFeedItemProps } from './ActivityFeedItem';

type ItemProps = Omit<ActivityFeedItemProps, 'activity' | 'isAnnouncement' | 'isFullFeed' | 'onReported'>;

/** A post from a list that doesn't update by itself. It follows its own changes for as long as it is shown. */
export function LiveFeedItem({ activity: record, ...item }: ItemProps & { activity?: FeedActivity }) {
  const live = useLiveState(useLiveActivity(record?.id, record))?.activity;
  const { hideActivity } = useCommunityPostsContext();
  // A list reuses its rows, so the handle may still be the one of the row's previous post.
  const activity = live && live.id === record?.id ? live : record;
  if (!activity) return null;
  const isAnnouncement = activity.filter_tags?.includes(ANNOUNCEMENTS) ?? false;
  return (
    <ActivityFeedItem
      {...item}
      activity={activity}
      isAnnouncement={isAnnouncement}
      isFullFeed={isAnnouncement}
      onReported={() => hideActivity(activity.id)}
    />
  );
}

interface BookmarkProps {
  bookmark: FeedBookmark;
  onUnbookmarked?: () => void;
}

export function BookmarkActivityFeedItem({ bookmark: { activity }, onUnbookmarked }: BookmarkProps) {
  const { navigateTo } = useZelkNavigation();
  return (
    <LiveFeedItem
      activity={activity}
      isBookmarked
      onUnbookmarked={onUnbookmarked}
      onOpen={() => navigateTo('CommunityPostDetail', { activityId: activity.id })}
    />
  );
}

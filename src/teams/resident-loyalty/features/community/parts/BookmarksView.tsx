/*
 * Lists the member's saved posts, loaded afresh each time the screen gains focus. The fetched list
 * and the failure flag are held apart, so the empty list can tell loading, failure and nothing
 * saved from each other. Posts that the shared context has hidden are filtered out at render,
 * while a post unsaved here is cut from the held list at once, without another request.
 */
import { useRetryFailed } from '@core/services/network/use-retry-failed';
import { PageList } from '@kit/screen/PageList';
import { ErrorState } from '@kit/screen/states';
import { SpokenMessage } from '@kit/typography/SpokenMessage';
import type { FeedBookmark } from '@platform/activity-feeds/types';
import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useState } from 'react';
import { useFeedsClient } from '../access';
import { useCommunityPostsContext } from '../posts-context';
import { EmptyState } from './empty-states';
import { BookmarkActivityFeedItem } from './LiveFeedItem';
import { PostSkeletons } from './PostSkeletons';

/** The posts that the member has saved. */
export function BookmarksView() {
  const client = useFeedsClient();
  const { hiddenActivityIds } = useCommunityPostsContext();
  // Undefined until a load has brought a list. An empty array means that the member has saved
  // nothing, which renderEmpty shows differently.
  const [bookmarks, setBookmarks] = useState<FeedBookmark[]>();
  const [hasFailed, setHasFailed] = useState(false);
  const [removedCount, setRemovedCount] = useState(0);

  async function load() {
    try {
      // Without a client this sets undefined, so the skeletons stay until the effect runs again
      // with one. When the query throws, the line sets nothing, and a list loaded earlier stays on
      // screen.
      setBookmarks((await client?.queryBookmarks())?.bookmarks);
      setHasFailed(false);
    } catch (error) {
      console.warn('Failed to fetch bookmarks', error);
      setHasFailed(true);
    }
  }
  // Again after each post that was opened from here, because it may no longer be saved.
  useFocusEffect(
    useCallback(() => {
      void load();
    }, [client]),
  );
  useRetryFailed(hasFailed, () => void load());

  function leaveOut(activityId: string) {
    setBookmarks((all) => all?.filter(({ activity }) => activity.id !== activityId));
    // The count is the id of the spoken message, so a second removal gets a new id though its text
    // is the same.
    setRemovedCount((count) => count + 1);
  }

  function renderEmpty() {
    // The list is checked before the failure: after a failed refresh of an empty list, the member
    // still sees the hint and not an error. The hint also appears when every saved post is hidden.
    if (bookmarks) return <EmptyState icon="bookmark-regular" heading="Posts you save will show up here." />;
    if (hasFailed) return <ErrorState title="We couldn’t load your saved posts" onRetry={load} error={undefined} />;
    return <PostSkeletons />;
  }

  return (
    <>
      <SpokenMessage id={`${removedCount}`} text={removedCount > 0 ? 'Removed from your saved posts' : undefined} />
      <PageList
        data={bookmarks?.filter(({ activity }) => !hiddenActivityIds.includes(activity.id)) ?? []}
        keyExtractor={({ activity }) => activity.id}
        onRefresh={load}
        ListEmptyComponent={renderEmpty()}
        renderItem={({ item }) => (
          <BookmarkActivityFeedItem bookmark={item} onUnbookmarked={() => leaveOut(item.activity.id)} />
        )}
      />
    </>
  );
}

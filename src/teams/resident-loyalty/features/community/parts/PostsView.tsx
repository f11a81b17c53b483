import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { useRetryFailed } from '@core/services/network/use-retry-failed';
import { HorizontalScroller } from '@kit/layout/HorizontalScroller';
import { useChosenPlace } from '@kit/layout/use-chosen-place';
import { PageList } from '@kit/screen/PageList';
import { LinkRow, RowGroup } from '@kit/screen/rows';
import { SearchCount } from '@kit/screen/SearchCount';
import { ErrorState } from '@kit/screen/states';
import { Box } from '@kit/styles/Box';
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { countOf } from '../format';
import { ANNOUNCEMENTS, isOpenForPosts, keyOf } from '../groups';
import { useCommunityPostsContext } from '../posts-context';
import type { CommunityFeedGroup } from '../types';
import { useLiveState } from '../use-live';
import { ActivityFeedItem } from './ActivityFeedItem';
import { BadgeButton } from './BadgeButton';
import { ActivityFeedViewEmptyState, EmptyState } from './empty-states';
import { GroupInfoSheet } from './GroupInfoSheet';
import { PostSkeletons } from './PostSkeletons';

const GATHERING_TYPES = ['home', 'polls'];

/** The groups to choose from, and what the chosen one is about. */
function GroupPicker({ onShowInfo }: { onShowInfo: (group: CommunityFeedGroup) => void }) {
  const { feedGroupList, selectedGroup, selectGroup } = useCommunityPostsContext();
  // One that was chosen under “Groups” may stand at the row's end.
  const { chosenPlace, placeOf } = useChosenPlace(selectedGroup && keyOf(selectedGroup));
  const isRealGroup = selectedGroup && !GATHERING_TYPES.includes(selectedGroup.type);
  return (
    <Box gap="between-md" pb="padding-md">
      <HorizontalScroller chosenPlace={chosenPlace} contentContainerStyle={styles.groups}>
        {feedGroupList.map((group) => (
          <BadgeButton
            key={keyOf(group)}
            onLayout={placeOf(keyOf(group))}
            content={group.name}
            rightIcon={group.isPending ? 'clock-regular' : undefined}
            isSelected={selectedGroup && keyOf(group) === keyOf(selectedGroup)}
            onPress={() => (group.isPending ? onShowInfo(group) : selectGroup(group))}
          />
        ))}
      </HorizontalScroller>
      {isRealGroup && (
        <RowGroup>
          <LinkRow
            icon="users-three-regular"
            // The service may leave out how many there are.
            title={selectedGroup.memberCount ? countOf(selectedGroup.memberCount, 'member') : 'About this group'}
            note={selectedGroup.description}
            onPress={() => onShowInfo(selectedGroup)}
          />
        </RowGroup>
      )}
    </Box>
  );
}

function NoPosts({ openCreatePostSheet }: { openCreatePostSheet: () => void }) {
  const { currentFeed, selectedGroup } = useCommunityPostsContext();
  const state = useLiveState(currentFeed);
  if (!state?.activities && !state?.hasFailed) return <PostSkeletons />;
  if (!state.activities) {
    return (
      <ErrorState
        title="We couldn’t load the posts"
        onRetry={() => currentFeed?.load()}
        isRetrying={state.isLoading}
        error={undefined}
      />
    );
  }
  if (selectedGroup && !isOpenForPosts(selectedGroup) && selectedGroup.type !== ANNOUNCEMENTS)
    return <EmptyState icon="chart-bar-regular" heading="No polls yet" />;
  return <ActivityFeedViewEmptyState openCreatePostSheet={openCreatePostSheet} />;
}

/** Follows the posts while older ones load, and when they couldn't be loaded. */
function MorePosts() {
  const { currentFeed } = useCommunityPostsContext();
  const state = useLiveState(currentFeed);
  if (!state?.hasMore) return null;
  if (!state.hasFailed) return state.isLoading ? <PostSkeletons /> : null;
  return (
    <ErrorState
      title="We couldn’t load more posts"
      onRetry={() => currentFeed?.loadMore()}
      isRetrying={state.isLoading}
      error={undefined}
    />
  );
}

export function PostsView({ openCreatePostSheet }: { openCreatePostSheet: () => void }) {
  const { navigateTo } = useZelkNavigation();
  const { currentFeed, selectedGroup, hideActivity, hiddenActivityIds } = useCommunityPostsContext();
  const state = useLiveState(currentFeed);
  useRetryFailed(state?.hasFailed === true, () => void currentFeed?.load());
  const [shownGroup, setShownGroup] = useState<CommunityFeedGroup>();
  const posts = state?.activities?.filter(({ id }) => !hiddenActivityIds.includes(id)) ?? [];
  return (
    <>
      <PageList
        data={posts}
        keyExtractor={({ id }) => id}
        onRefresh={() => currentFeed?.load()}
        onEndReached={() => void currentFeed?.loadMore()}
        ListHeaderComponent={<GroupPicker onShowInfo={setShownGroup} />}
        ListEmptyComponent={<NoPosts openCreatePostSheet={openCreatePostSheet} />}
        ListFooterComponent={posts.length > 0 ? <MorePosts /> : null}
        renderItem={({ item }) => (
          <ActivityFeedItem
            activity={item}
            isAnnouncement={item.filter_tags?.includes(ANNOUNCEMENTS)}
            onReported={() => hideActivity(item.id)}
            onOpen={() => navigateTo('CommunityPostDetail', { activityId: item.id })}
          />
        )}
      />
      {selectedGroup && (
        <SearchCount search={keyOf(selectedGroup)} count={state?.activities && posts.length} hasMore={state?.hasMore} />
      )}
      {shownGroup && <GroupInfoSheet group={shownGroup} onClose={() => setShownGroup(undefined)} />}
    </>
  );
}

const styles = StyleSheet.create({ groups: { gap: 8, paddingVertical: 8 } });

/*
 * Lists the stories for members below a row of filter chips. Feed brings together the stories, the
 * filters and the record of what has been viewed, narrows the stories to the chosen tag and gives
 * each one to a PostCard, which leads to the detail screen. Loading, failure and an empty result
 * are all shown in the place of the empty list. The screen wraps Feed in the members' gate and
 * gives the gate a matching skeleton.
 */
import { BrandUpdateContainer } from '@app/shared/app-update/BrandUpdateContainer';
import { useContentQuery } from '@core/services/content/use-content-query';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { useTimestamp } from '@core/services/time/use-time';
import { useBriefWait } from '@core/services/utilities/use-brief-wait';
import { ChipGroup } from '@kit/controls/chips/ChipGroup';
import { ChipSelect } from '@kit/controls/chips/ChipSelect';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { LoadingState } from '@kit/screen/loading';
import { Page, PageFrame } from '@kit/screen/Page';
import { PageList } from '@kit/screen/PageList';
import { pageColumn } from '@kit/screen/page-layout';
import { QueryView } from '@kit/screen/QueryView';
import { SearchCount } from '@kit/screen/SearchCount';
import { EmptyState } from '@kit/screen/states';
import { Box } from '@kit/styles/Box';
import { Card } from '@kit/surfaces/cards/Card';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { AMBREL_FILTERS_QUERY } from '../content';
import { MembersGate } from '../parts/MembersGate';
import { PostContent } from '../parts/PostContent';
import { AmbrelFeedSimpleTile, AmbrelFeedTile } from '../parts/tiles';
import { isPostExpired } from '../rules';
import { trackCircleEvent } from '../track';
import type { BlogPost } from '../types';
import { useFeed } from '../use-feed';
import { useViewedPosts } from '../use-membership';
import { useOnceWithMember } from '../use-once';

const FeedItemSkeleton = () => (
  <Box gap="between-sm">
    <Skeleton width="55%" height={40} borderRadius={20} />
    <Skeleton width="80%" height={22} />
    <Skeleton height={160} borderRadius={8} />
    <Skeleton height={56} borderRadius={16} />
  </Box>
);

/**
 * Serves both the gate and the list, so the placeholder stays the same when one wait follows the
 * other.
 */
const AmbrelFeedSkeleton = () => (
  <LoadingState>
    <Box gap="between-3xl">
      {[0, 1, 2].map((post) => (
        <FeedItemSkeleton key={post} />
      ))}
    </Box>
  </LoadingState>
);

const Gap = () => <View style={styles.gap} />;

/**
 * PostCard spreads these into PostContent, so a field added here is passed on as well.
 */
interface PostCardProps {
  post: BlogPost;
  isExpired: boolean;
  isViewed: boolean;
  /**
   * While this is true, a false isViewed may only mean that the record hasn't been read yet.
   */
  isViewedLoading: boolean;
}

/**
 * The content and the button in the tile do the same thing. Even “See offer” only opens the story;
 * the benefit is claimed on the detail screen.
 */
function PostCard(props: PostCardProps) {
  const { post, isExpired } = props;
  const { navigateTo } = useZelkNavigation();
  // Hands over the story along with its ID, which lets the detail screen show it without asking
  // for the feed again.
  const open = () => navigateTo('AmbrelFeedDetail', { postId: post.id, blogPost: post, fromPage: 'list' });
  return (
    <Card testID={`circle-post-${post.id}`}>
      <PressTarget onPress={open}>
        <PostContent viewType="list" {...props} />
      </PressTarget>
      {post.campaignId ? (
        <AmbrelFeedTile
          title={post.benefitTileTitle}
          description={post.benefitTileDescription}
          leftIcon={post.benefitIcon?.name}
          campaignId={post.campaignId}
          buttonText="See offer"
          isExpired={isExpired}
          onPress={open}
        />
      ) : (
        <AmbrelFeedSimpleTile buttonText="Read more" isExpired={isExpired} onPress={open} />
      )}
    </Card>
  );
}

function Feed() {
  const feed = useFeed();
  const { data: filters, loading: areFiltersLoading } = useContentQuery(AMBREL_FILTERS_QUERY, { useCache: true });
  const { isViewed, isLoading: isViewedLoading } = useViewedPosts();
  // They lie above the stories, and would push another one under the finger.
  const isWaiting = useBriefWait(areFiltersLoading);
  // Renewed every minute, so a story that expires while the list is open changes without a
  // refresh.
  const now = useTimestamp({ every: 60_000 });
  // Holds the name, not the filter itself, so the choice survives a reload that brings new filter
  // objects.
  const [tagName, setTagName] = useState<string>();
  useOnceWithMember(true, (userId) => trackCircleEvent('FEED_VIEWED', 'AMBREL_FEED', { userId }));

  const tags = filters?.ambrelFeed?.filters ?? [];
  // Undefined for “All”, and also when the chosen name is missing from the filters. In that case
  // “All” is selected again and the stories are shown unfiltered, so the chips and the list agree.
  const tag = tags.find(({ name }) => name === tagName);
  // Undefined means that there is nothing to show yet, an empty array that there are no stories.
  // The difference carries through to posts, the count and QueryView, so don't default to an empty
  // array here.
  const stories = isWaiting ? undefined : feed.currentData;
  // With the tag 'dining', a story tagged 'dining' and 'travel' stays and one without tags drops
  // out. With no tag chosen, all of them stay.
  const posts = stories?.filter((post) => !tag || post.tags.some(({ name }) => name === tag.name));

  // PageList gets an empty array while posts is undefined, so its empty component also covers
  // loading and failure. QueryView receives the feed's query with the filtered posts in place of
  // the full ones. A tag without stories therefore shows its own empty text, even if the feed has
  // others.
  return (
    <PageFrame title="Ambrel" testID="ambrel-feed">
      {tags.length > 0 && (
        <View style={styles.filters}>
          <ChipGroup layout="row">
            <ChipSelect content="All" isSelected={!tag} onPress={() => setTagName(undefined)} />
            {tags.map(({ id, name, displayName, icon }) => (
              <ChipSelect
                key={id}
                content={displayName}
                leadingIcon={icon?.derizName ?? undefined}
                isSelected={name === tag?.name}
                onPress={() => setTagName(name)}
              />
            ))}
          </ChipGroup>
        </View>
      )}
      <SearchCount search={tag?.name ?? ''} count={posts?.length} />
      <PageList
        contentKey={tag?.name}
        data={posts ?? []}
        keyExtractor={({ id }) => id}
        ItemSeparatorComponent={Gap}
        onRefresh={feed.refetch}
        ListEmptyComponent={
          <QueryView
            query={{ ...feed, currentData: posts }}
            errorTitle="We couldn’t load the stories"
            loading={<AmbrelFeedSkeleton />}
            empty={
              <EmptyState
                icon="newspaper-regular"
                title={tag?.ambrelEmptyFeedTitle ?? 'Nothing here yet'}
                text={tag?.ambrelEmptyFeedDescription ?? 'New stories are on the way.'}
              />
            }
          />
        }
        renderItem={({ item }) => (
          <PostCard
            post={item}
            isExpired={isPostExpired(item, now)}
            isViewed={isViewed(item.id)}
            isViewedLoading={isViewedLoading}
          />
        )}
      />
    </PageFrame>
  );
}

export default function AmbrelFeedScreen() {
  return (
    <BrandUpdateContainer screenName="AmbrelFeed">
      <ThemeProvider colorOptions={{ context: 'home' }}>
        <MembersGate
          loading={
            <Page title="Ambrel">
              <AmbrelFeedSkeleton />
            </Page>
          }
        >
          <Feed />
        </MembersGate>
      </ThemeProvider>
    </BrandUpdateContainer>
  );
}

/**
 * pageColumn is spread first, so the paddings given here win over any it sets.
 */
const styles = StyleSheet.create({
  filters: { ...pageColumn, paddingTop: 4, paddingBottom: 16 },
  gap: { height: 16 },
});

/*
 * Shows a single story with its benefit and a card for sharing it. Post takes the story from the
 * route if it was handed over, and otherwise looks up its ID in the feed. PostPage then records
 * the view, keeps track of whether the story has expired and adds Benefit only if there is a
 * campaign. The members' gate stands around all of this.
 */
import { BrandUpdateContainer } from '@app/shared/app-update/BrandUpdateContainer';
import { shareLink } from '@app/shared/links/share-link';
import { SHARE_ORIGIN } from '@core/services/navigation/link-settings';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { useTimestamp } from '@core/services/time/use-time';
import { Button } from '@kit/controls/buttons/Button';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { ErrorText } from '@kit/screen/ErrorText';
import { LoadingState } from '@kit/screen/loading';
import { Page } from '@kit/screen/Page';
import { EmptyState, ErrorState } from '@kit/screen/states';
import { Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Card } from '@kit/surfaces/cards/Card';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { MembersGate } from '../parts/MembersGate';
import { PostContent } from '../parts/PostContent';
import { AmbrelFeedTile } from '../parts/tiles';
import { getAudienceIds, isPostExpired } from '../rules';
import { trackCircleEvent } from '../track';
import type { BlogPost } from '../types';
import { useFeed } from '../use-feed';
import { useViewedPosts } from '../use-membership';
import { useOffer } from '../use-offer';
import { useOnceWithMember } from '../use-once';

function Benefit({ post, isExpired }: { post: BlogPost; isExpired: boolean }) {
  const { cta, isOnlyStatus, isClaimed, isGone, isLoading, isSubmitting, failure, press } = useOffer(post);
  // Expiry ends the offer only for those who haven't claimed it, while isGone ends it for
  // everyone. A story that is expired but claimed gives false, so the button keeps its own text,
  // such as “How to use it”.
  const isOver = (isExpired && !isClaimed) || isGone;
  // The tile is given isOver as isExpired, not the expiry of the story, so that a claimed benefit
  // isn't presented as ended. An offer that isOnlyStatus is disabled too, but keeps its text.
  return (
    <Box gap="between-xs">
      <AmbrelFeedTile
        title={post.benefitTileTitle}
        description={post.benefitTileDescription}
        leftIcon={post.benefitIcon?.name}
        campaignId={post.campaignId}
        buttonText={isOver ? 'Ended' : cta?.ctaText}
        isLoading={isSubmitting || isLoading}
        isDisabled={isOver || isOnlyStatus}
        isExpired={isOver}
        onPress={press}
      />
      <ErrorText>{failure}</ErrorText>
    </Box>
  );
}

function AmbrelSharingCard({ post }: { post: BlogPost }) {
  // Nothing is put between the origin and the path, so SHARE_ORIGIN has to end with a slash.
  const text = `${post.title}\n${SHARE_ORIGIN}ambrel/feed/${post.id}`;
  const share = () => void shareLink({ title: post.title, text });
  // Any audience at all means that the story is limited, and the card then warns that it may not
  // open for the person it is sent to.
  const isForSome = getAudienceIds([post]).length > 0;
  return (
    <Card>
      <Box gap="between-3xs">
        <Strong.Xs>Know someone who’d love this?</Strong.Xs>
        <Secondary.Sm>
          {isForSome
            ? 'It’s for some members only, so it may not open for everyone.'
            : 'Members can open it right away. Everyone else can apply to join.'}
        </Secondary.Sm>
      </Box>
      <Button content="Share" color="secondary" leftIcon="share-regular" onPress={share} />
    </Card>
  );
}

/**
 * Used by the gate and by Post alike, so checking the membership and loading the story look like
 * one wait.
 */
const PostSkeleton = () => (
  <Page title="Ambrel">
    <LoadingState>
      <Skeleton width="55%" height={40} borderRadius={20} />
      <Skeleton width="80%" height={28} />
      <Skeleton height={160} borderRadius={8} />
      <Skeleton height={120} borderRadius={8} />
    </LoadingState>
  </Page>
);

function PostPage({ post }: { post: BlogPost }) {
  const { markAsViewed } = useViewedPosts();
  // The clock moves on every minute, so an offer can end while the page is open.
  const isExpired = isPostExpired(post, useTimestamp({ every: 60_000 }));
  // The view is marked and tracked in one callback, which receives the user's ID from the hook.
  useOnceWithMember(true, (userId) => {
    markAsViewed(post.id);
    trackCircleEvent('POST_VIEWED', 'AMBREL_POST_DETAIL', { blogPostTitle: post.title, blogPostId: post.id, userId });
  });
  // The story counts as viewed simply by being open here, so the content doesn't depend on what
  // markAsViewed has stored.
  return (
    <Page title="Ambrel" testID="ambrel-post">
      <PostContent viewType="detail" post={post} isExpired={isExpired} isViewed isViewedLoading={false} />
      {post.campaignId && <Benefit post={post} isExpired={isExpired} />}
      <AmbrelSharingCard post={post} />
    </Page>
  );
}

function Post({ postId, blogPost }: { postId: string; blogPost?: BlogPost }) {
  // A story from the route makes the feed unnecessary, so the request is skipped.
  const { currentData, isError, isFetching, error, refetch } = useFeed({ skip: blogPost !== undefined });
  const post = blogPost ?? currentData?.find(({ id }) => id === postId);
  // Comes before the checks for loading and failure, so a story that is present stays on the page
  // while a request runs or after it fails.
  if (post) return <PostPage post={post} />;
  if (isFetching) return <PostSkeleton />;
  // Reached when the story wasn't found and no request is running. A failure has to be kept apart
  // from an absence: as long as the feed or its audiences can't be read, nobody can say that the
  // story is gone.
  return (
    <Page title="Ambrel">
      {isError ? (
        <ErrorState title="We couldn’t load this story" onRetry={refetch} error={error} />
      ) : (
        <EmptyState
          icon="newspaper-regular"
          title="This story isn’t available"
          text="It may have been taken down, or it’s for other members."
        />
      )}
    </Page>
  );
}

export default function AmbrelFeedDetailScreen({ route }: ScreenProps<'AmbrelFeedDetail'>) {
  return (
    <BrandUpdateContainer screenName="AmbrelFeedDetail">
      <ThemeProvider colorOptions={{ context: 'home' }}>
        <MembersGate loading={<PostSkeleton />}>
          <Post {...route.params} />
        </MembersGate>
      </ThemeProvider>
    </BrandUpdateContainer>
  );
}

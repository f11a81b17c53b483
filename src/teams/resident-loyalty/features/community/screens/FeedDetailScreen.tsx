import { HelpRow } from '@app/shared/links/HelpRow';
import { selectFormDraft, useFormDraft } from '@core/features/store/form-drafts';
import type { RootState } from '@core/features/store/slices';
import { isNotFound } from '@core/services/errors/error-checks';
import { getInitialsFromFullName } from '@core/services/format/initials';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { useRetryFailed } from '@core/services/network/use-retry-failed';
import { useClock } from '@core/services/time/use-time';
import { ButtonIconCore } from '@kit/controls/buttons/ButtonIcon';
import { TextEntry } from '@kit/controls/text-entries/TextEntry';
import { ErrorText } from '@kit/screen/ErrorText';
import { Page } from '@kit/screen/Page';
import { SectionHeading } from '@kit/screen/SectionHeading';
import { ScrollToEndContext } from '@kit/screen/scroll-up-to';
import { ErrorState } from '@kit/screen/states';
import { Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { showErrorBanner } from '@kit/toasts/banners';
import { Body } from '@kit/typography/families';
import { SpokenMessage } from '@kit/typography/SpokenMessage';
import type { FeedComment, LiveActivity } from '@platform/activity-feeds/types';
import { use, useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStore } from 'react-redux';
import { useFeedsClient } from '../access';
import { formatRelativeTime } from '../format';
import { ANNOUNCEMENTS } from '../groups';
import { ActivityFeedItem } from '../parts/ActivityFeedItem';
import { Avatar } from '../parts/Avatar';
import { PostSkeletons } from '../parts/PostSkeletons';
import { PostActionsProvider } from '../parts/post-actions';
import { useCommunityPostsContext } from '../posts-context';
import { useLiveActivity, useLiveState } from '../use-live';

const LONGEST_COMMENT = 1000;

const Comment = ({ comment: { user, text, created_at } }: { comment: FeedComment }) => {
  const name = user?.name ?? 'Neighbor';
  const time = useClock(() => formatRelativeTime(created_at, true));
  return (
    <View style={styles.comment}>
      <Avatar size={32} imageUri={user?.image} initials={getInitialsFromFullName(name)} />
      <Box flex={1} gap="between-2xs">
        <View style={styles.commentHead}>
          <Strong.Xxs>{name}</Strong.Xxs>
          <Secondary.Xs>{time}</Secondary.Xs>
        </View>
        <Body.Md>{text}</Body.Md>
      </Box>
    </View>
  );
};

/** The oldest come first, so one that the member adds to many would stay out of sight. */
function Comments({ comments }: { comments: readonly FeedComment[] }) {
  const ownId = useLiveState(useFeedsClient()?.user)?.id;
  const ownCount = ownId ? comments.filter(({ user }) => user?.id === ownId).length : 0;
  const [shownCount] = useState(ownCount);
  const showEnd = useEffectEvent(use(ScrollToEndContext));
  useEffect(() => {
    if (ownCount > shownCount) showEnd();
  }, [ownCount, shownCount]);
  return (
    <Box gap="between-lg">
      <SectionHeading title="Comments" />
      {comments.length === 0 && <Secondary.Md>No comments yet. Say something nice.</Secondary.Md>}
      {comments.map((comment) => (
        <Comment key={comment.id} comment={comment} />
      ))}
    </Box>
  );
}

type CommentDraft = {
  text: string;
  isSending: boolean;
  /** What seemed to have failed, and how many such comments of the member the post had before. */
  failed?: { text: string; ownCount: number };
};

interface CommentFieldProps {
  activityId: string;
  comments: readonly FeedComment[];
}

/**
 * The field stays filled until the comment was added, also while the member looks at other posts, and keeps what they typed
 * in the meantime.
 */
function CommentField({ activityId, comments }: CommentFieldProps) {
  const client = useFeedsClient();
  const { navigation } = useZelkNavigation();
  const formKey = `community_comment:${activityId}`;
  // The draft says whether it is being sent, so that the post knows it when it is opened again.
  const { draft, save } = useFormDraft<CommentDraft>(formKey);
  const { text = '', isSending = false, failed } = draft ?? {};
  const store = useStore<RootState>();
  const [failure, setFailure] = useState<string>();
  const [sentCount, setSentCount] = useState(0);
  const ownId = useLiveState(client?.user)?.id;
  const countOwn = (said: string) => comments.filter((one) => one.user?.id === ownId && one.text === said).length;

  function endSending(isAdded: boolean, ownCount = 0) {
    const typed = String(selectFormDraft(formKey)(store.getState())?.text ?? '');
    save({
      text: isAdded && typed === text ? '' : typed,
      isSending: false,
      failed: isAdded ? undefined : { text: text.trim(), ownCount },
    });
  }

  // Only the answer was lost: the comment shows once the connection is back.
  const hasArrived = !isSending && failed !== undefined && countOwn(failed.text) > failed.ownCount;
  const takeOut = useEffectEvent(() => {
    save({ text: text.trim() === failed?.text ? '' : text, isSending: false });
    setFailure(undefined);
    setSentCount((count) => count + 1);
  });
  useEffect(() => {
    if (hasArrived) takeOut();
  }, [hasArrived]);

  async function send() {
    if (isSending || !text.trim()) return;
    const ownCount = countOwn(text.trim());
    save({ text, isSending: true });
    // A second failure is said again only if the first one's message was gone.
    setFailure(undefined);
    try {
      await client?.addComment(activityId, text.trim());
      endSending(true);
      setSentCount((count) => count + 1);
    } catch (error) {
      console.warn('Failed to add comment', error);
      // Whoever has gone back to the feed doesn't see the field.
      if (!navigation.isFocused()) showErrorBanner('We couldn’t add your comment');
      setFailure(
        isNotFound(error)
          ? 'This post was removed, so your comment can’t be added.'
          : 'We couldn’t add your comment. Please try again.',
      );
      endSending(false, ownCount);
    }
  }

  return (
    <>
      <ErrorText>{failure}</ErrorText>
      <SpokenMessage id={`${sentCount}`} text={sentCount > 0 ? 'Comment added' : undefined} />
      <View style={styles.field}>
        <TextEntry
          label="Add a comment"
          variant="simple"
          placeholder="Add a comment"
          maxLength={LONGEST_COMMENT}
          value={text}
          onChangeText={(next) => save({ text: next, isSending, failed })}
          onSubmitEditing={send}
          submitBehavior="submit"
          style={styles.entry}
        />
        <ButtonIconCore
          icon="paper-plane-right-fill"
          size="large"
          accessibilityLabel="Send comment"
          isDisabled={!text.trim() || isSending}
          onPress={send}
        />
      </View>
    </>
  );
}

interface DetailProps {
  activity: LiveActivity;
  isFromProfile?: boolean;
  profileUserId?: string;
}

function FeedDetail({ activity: handle, isFromProfile = false, profileUserId }: DetailProps) {
  const { goBack } = useZelkNavigation();
  const { hideActivity } = useCommunityPostsContext();
  const { activity } = useLiveState(handle);
  if (!activity) return null;
  const { id, user, comments = [], comment_count, filter_tags, moderation } = activity;
  const areCommentsKnown = comments.length > 0 || comment_count === 0;
  return (
    <Page
      title="Post"
      onRefresh={handle.load}
      footer={!moderation && <CommentField activityId={id} comments={comments} />}
    >
      <ActivityFeedItem
        activity={activity}
        isAnnouncement={filter_tags?.includes(ANNOUNCEMENTS)}
        isFullFeed
        onOpenAuthor={isFromProfile && user?.id === profileUserId ? goBack : undefined}
        onReported={() => {
          hideActivity(id);
          goBack();
        }}
      />
      {!moderation && areCommentsKnown && <Comments comments={comments} />}
      {/* Nobody can take back a post of their own here, or report a comment. */}
      <HelpRow subject="post" />
    </Page>
  );
}

export function FeedDetailScreen({ route }: ScreenProps<'CommunityPostDetail'>) {
  const { activityId, fromProfile, profileUserId } = route.params;
  const handle = useLiveActivity(activityId);
  const shownId = useLiveState(handle)?.activity?.id;
  const { currentFeed } = useCommunityPostsContext();
  const [loadedId, setLoadedId] = useState<string>();
  const [attempt, setAttempt] = useState(0);
  const [failedAttempt, setFailedAttempt] = useState<number>();
  const hasFailed = failedAttempt !== undefined;

  useEffect(() => {
    if (!handle) return;
    let isCurrent = true;
    const load = handle.getState().activity?.comments ? Promise.resolve() : handle.load();
    load.then(
      () => {
        if (!isCurrent) return;
        setLoadedId(activityId);
        setFailedAttempt(undefined);
      },
      () => isCurrent && setFailedAttempt(attempt),
    );
    return () => {
      isCurrent = false;
    };
  }, [handle, attempt]);

  const retry = () => setAttempt(attempt + 1);
  useRetryFailed(hasFailed, retry);

  if (handle && shownId && shownId === loadedId && currentFeed) {
    return (
      <PostActionsProvider>
        <FeedDetail activity={handle} isFromProfile={fromProfile} profileUserId={profileUserId} />
      </PostActionsProvider>
    );
  }
  return (
    <Page title="Post">
      {hasFailed ? (
        <ErrorState
          title="We couldn’t load this post"
          text="It may have been removed."
          onRetry={retry}
          isRetrying={failedAttempt !== attempt}
          error={undefined}
        />
      ) : (
        <PostSkeletons />
      )}
    </Page>
  );
}

const styles = StyleSheet.create({
  comment: { flexDirection: 'row', gap: 12 },
  commentHead: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 8 },
  field: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  entry: { flex: 1 },
});

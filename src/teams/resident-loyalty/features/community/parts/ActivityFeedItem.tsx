/*
 * Renders one post with its author, text, photos, polls and actions, and sends what the member
 * does to the feeds client. The client, the member's own id and the list of groups come from
 * contexts; without a client, votes, likes and bookmarks send nothing. The post is never changed
 * here: a like or bookmark shows the member's choice only while the request runs, and afterwards
 * the props count again. Failed requests are logged and reported through `showPostFailure`. Which
 * callbacks the caller passes decides whether a tap opens the post or the author's profile.
 */
import { useTask } from '@app/shared/tasks/use-task';
import { getInitialsFromFullName } from '@core/services/format/initials';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { useClock } from '@core/services/time/use-time';
import { ButtonIconCore } from '@kit/controls/buttons/ButtonIcon';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Icon } from '@kit/icons/Icon';
import type { IconToken } from '@kit/icons/icon-token';
import { CoreImage } from '@kit/images/CoreImage';
import { SECONDARY_COLOR, Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Body, Label } from '@kit/typography/families';
import { useIsWidestText } from '@kit/typography/larger-text';
import type { FeedActivity } from '@platform/activity-feeds/types';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useFeedsAccess, useFeedsClient } from '../access';
import { countOf, formatRelativeTime } from '../format';
import { nameOfPostGroup } from '../groups';
import { computePollVoteState, getPollIdsFromActivity, getPostSubtype, getShowResultsFromActivity } from '../polls';
import { useCommunityPostsContext } from '../posts-context';
import { Avatar } from './Avatar';
import { FlaggedPostBanner } from './FlaggedPostBanner';
import { PollDisplay } from './PollDisplay';
import { showPostFailure, usePostActions } from './post-actions';

const PREVIEW_LINES = 6;
const MOST_PHOTOS_SHOWN = 4;

/**
 * `openPhotos` gets the whole list with the index of the tapped photo, so it also receives those
 * that have no tile here.
 */
function PhotoGrid({ photos }: { photos: string[] }) {
  const { openPhotos } = usePostActions();
  if (photos.length === 0) return null;
  // With 6 photos, four are shown, `more` is 2, and the fourth tile carries "+2". With four or
  // fewer it is zero or negative, and no tile gets a number.
  const more = photos.length - MOST_PHOTOS_SHOWN;
  return (
    <View style={styles.photos}>
      {photos.slice(0, MOST_PHOTOS_SHOWN).map((uri, index) => (
        <PressTarget
          key={uri}
          aria-label={`Open photo ${index + 1} of ${photos.length}`}
          onPress={() => openPhotos(photos, index)}
          style={photos.length === 1 ? styles.onePhoto : styles.photo}
        >
          <CoreImage source={{ uri }} useDynamicSizing={false} alt="" style={styles.picture} />
          {more > 0 && index === MOST_PHOTOS_SHOWN - 1 && (
            <Box bg="visual/background/scrim/scrim-black-alpha/scrim-black-500" style={styles.more}>
              <Strong.Sm color="visual/fixed/neutral/neutral-fixed-white">{`+${more}`}</Strong.Sm>
            </Box>
          )}
        </PressTarget>
      ))}
    </View>
  );
}

/**
 * Shows nothing for a post without a subtype. Otherwise the polls follow the order of the ids in
 * the post, and an id without a matching entry in `activity.polls` is skipped.
 */
function PostPolls({ activity }: { activity: FeedActivity }) {
  const client = useFeedsClient();
  if (!getPostSubtype(activity)) return null;
  const vote = (pollId: string, optionId: string) =>
    client?.castPollVote(activity.id, pollId, optionId).catch((error) => {
      console.warn('Failed to vote', error);
      showPostFailure(error, 'We couldn’t count your vote. Please try again.');
    });
  return getPollIdsFromActivity(activity).map((pollId) => {
    const poll = activity.polls?.find(({ id }) => id === pollId);
    if (!poll) return null;
    // A closed poll gets no `onVote`, so no vote can be sent from it.
    const state = computePollVoteState(poll, pollId);
    return (
      <PollDisplay
        key={pollId}
        pollVoteState={state}
        showResults={getShowResultsFromActivity(activity)}
        onVote={state.isClosed ? undefined : vote}
      />
    );
  });
}

interface ActionProps {
  icon: IconToken;
  label: string;
  count?: number;
  isOn?: boolean;
  onPress: () => void;
}

/**
 * Without `isOn` this is a plain button: `aria-pressed` stays undefined instead of false, which
 * would present it as a toggle that is off. A count of zero isn't shown.
 */
const Action = ({ icon, label, count = 0, isOn, onPress }: ActionProps) => (
  <PressTarget
    aria-label={label}
    aria-pressed={isOn}
    onPress={onPress}
    style={styles.action}
    pressedStyle={styles.pressed}
  >
    <Icon token={`${icon}-${isOn ? 'fill' : 'regular'}`} size="content-sm" color={isOn ? undefined : SECONDARY_COLOR} />
    {count > 0 && (
      <Label.Sm tabular color={SECONDARY_COLOR}>
        {count}
      </Label.Sm>
    )}
  </PressTarget>
);

interface ToggleActionProps extends ActionProps {
  isOn: boolean;
  /**
   * Returns the promise of the change, so that `run` can tell when it has ended.
   */
  onPress: () => unknown;
}

/** Shows what was chosen while it is being saved, which can take seconds. Give it a `key`, because a list reuses its rows. */
function ToggleAction({ isOn: isSaved, count, onPress, ...action }: ToggleActionProps) {
  const { isRunning, run } = useTask();
  const [chosen, setChosen] = useState(isSaved);
  // The choice counts only while the task runs. Afterwards the saved value shows again, so a
  // failed change is taken back without further steps.
  const isOn = isRunning ? chosen : isSaved;
  function toggle() {
    setChosen(!isSaved);
    return onPress();
  }
  // With 5 likes, a new like shows 5 + 1 - 0 = 6 while it is being saved, and taking back a saved
  // one shows 5 + 0 - 1 = 4. When the task ends, the two terms cancel out, so the updated count
  // isn't changed twice. An undefined count stays undefined, as for bookmarks.
  return (
    <Action
      {...action}
      isOn={isOn}
      count={count === undefined ? undefined : count + Number(isOn) - Number(isSaved)}
      onPress={() => void run(toggle)}
    />
  );
}

export interface ActivityFeedItemProps {
  activity: FeedActivity;
  isAnnouncement?: boolean;
  /** Shows all of the text. */
  isFullFeed?: boolean;
  /**
   * Wins over the post's own `is_bookmarked`, which is the default.
   */
  isBookmarked?: boolean;
  /**
   * Runs once the removal of a bookmark has been saved, not when it fails or when a bookmark is
   * added.
   */
  onUnbookmarked?: () => void;
  onReported?: () => void;
  /** In place of opening the author's profile; null for a post on that profile. */
  onOpenAuthor?: (() => void) | null;
  /** Opens the post. Without it, the post is already open. */
  onOpen?: () => void;
}

/** One post, with everything that a neighbor can do with it. */
export function ActivityFeedItem({
  activity,
  isAnnouncement = false,
  isFullFeed = false,
  isBookmarked = activity.is_bookmarked,
  onUnbookmarked,
  onReported,
  onOpenAuthor,
  onOpen,
}: ActivityFeedItemProps) {
  const client = useFeedsClient();
  const ownId = useFeedsAccess()?.userId;
  const { navigateTo } = useZelkNavigation();
  const { askToReport } = usePostActions();
  const hasAvatar = !useIsWidestText();
  const groupName = nameOfPostGroup(activity.feeds, useCommunityPostsContext().feedGroupList);
  const time = useClock(() => formatRelativeTime(activity.created_at));
  const { id, user, text = '', like_count, comment_count, moderation } = activity;
  // The check for `user` matters: with neither an author nor an own id, comparing undefined with
  // undefined would make the post the member's own and hide the report button.
  const isOwn = Boolean(user && user.id === ownId);
  const name = user?.name ?? 'Neighbor';
  // Attachments without an image address drop out, because `flatMap` adds nothing for an empty
  // array.
  const photos = (activity.attachments ?? []).flatMap(({ image_url }) => image_url ?? []);

  // Resolves after a failure too, so the toggle's task ends normally. `onSaved` and the error
  // handler belong to the same `then`, so an error thrown in `onSaved` isn't reported as a failed
  // change.
  function save(change: Promise<unknown> | undefined, onSaved?: () => void) {
    return change?.then(onSaved, (error) => {
      console.warn('Failed to update post', error);
      showPostFailure(error, 'We couldn’t save that. Please try again.');
    });
  }

  function openProfile() {
    if (!user) return;
    // Passes the name as shown here, so that the fallback "Neighbor" goes along too.
    const profile = { userId: user.id, userName: name, imageUri: user.image, createdAt: user.created_at };
    navigateTo('CommunityPostProfile', profile);
  }

  // Shortened only where a tap opens the post; without `onOpen` there would be no way to the rest
  // of the text.
  const body = <Body.Md numberOfLines={isFullFeed || !onOpen ? undefined : PREVIEW_LINES}>{text}</Body.Md>;
  // `onOpenAuthor` has three cases: a function replaces the profile, undefined opens it, and null
  // turns the press off. The last needs `isInteractive`, because `??` falls back to `openProfile`
  // for null as well. A post with `moderation` shows a banner in place of the like, comment and
  // save actions, while neighbors can still report it. Both toggles send the opposite of the saved
  // value.
  return (
    <Box gap="between-md" style={styles.post} role="article" aria-label={`Post by ${name}`}>
      {moderation && <FlaggedPostBanner status={moderation.status} />}
      <View style={styles.head}>
        <PressTarget
          isInteractive={user !== undefined && onOpenAuthor !== null}
          onPress={onOpenAuthor ?? openProfile}
          style={styles.author}
          pressedStyle={styles.pressed}
        >
          {hasAvatar && (
            <Avatar
              size={40}
              imageUri={user?.image}
              icon={isAnnouncement ? 'megaphone-regular' : undefined}
              initials={getInitialsFromFullName(name)}
            />
          )}
          <View style={styles.names}>
            <Strong.Xxs>{name}</Strong.Xxs>
            <Secondary.Xs>{[time, groupName].filter(Boolean).join(' · ')}</Secondary.Xs>
          </View>
        </PressTarget>
        {!isOwn && (
          <ButtonIconCore
            icon="flag-regular"
            treatment="ghost"
            color="secondary"
            accessibilityLabel={`Report post by ${name}`}
            onPress={() => askToReport({ activityId: id, onReported })}
          />
        )}
      </View>
      {onOpen ? (
        <PressTarget role="link" onPress={onOpen} pressedStyle={styles.pressed}>
          {body}
        </PressTarget>
      ) : (
        body
      )}
      <PhotoGrid photos={photos} />
      <PostPolls activity={activity} />
      {!moderation && (
        <View style={styles.actions}>
          <ToggleAction
            key={`like-${id}`}
            icon="heart"
            label={`Like post by ${name}, ${countOf(like_count, 'like')}`}
            count={like_count}
            isOn={activity.is_liked}
            onPress={() => save(client?.setLiked(id, !activity.is_liked))}
          />
          {onOpen && (
            <Action
              icon="chat-circle"
              label={`Comment on post by ${name}, ${countOf(comment_count, 'comment')}`}
              count={comment_count}
              onPress={onOpen}
            />
          )}
          <View style={styles.space} />
          <ToggleAction
            key={`save-${id}`}
            icon="bookmark"
            label={`Save post by ${name}`}
            isOn={isBookmarked}
            onPress={() => save(client?.setBookmarked(id, !isBookmarked), isBookmarked ? onUnbookmarked : undefined)}
          />
        </View>
      )}
    </Box>
  );
}

/**
 * Two photos fit in a row, as three times 45% is more than the width, and `flexGrow` lets them
 * fill it; a third one alone in its row grows to the full width. The negative margin of `actions`
 * cancels the padding of 10 in each `action`, so the first icon lines up with the text above while
 * its press area stays at least 44 wide.
 */
const styles = StyleSheet.create({
  post: { paddingTop: 16, paddingBottom: 8 },
  head: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  author: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 12 },
  names: { flex: 1 },
  pressed: { opacity: 0.7 },
  photos: { flexDirection: 'row', flexWrap: 'wrap', gap: 4, borderRadius: 16, overflow: 'hidden' },
  onePhoto: { width: '100%', aspectRatio: 4 / 3 },
  photo: { flexGrow: 1, flexBasis: '45%', aspectRatio: 1 },
  picture: { width: '100%', height: '100%' },
  more: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
  actions: { flexDirection: 'row', alignItems: 'center', marginHorizontal: -10 },
  action: { flexDirection: 'row', alignItems: 'center', gap: 6, minWidth: 44, minHeight: 44, paddingHorizontal: 10 },
  space: { flex: 1 },
});

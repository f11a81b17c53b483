import type { CommunityGroupRequest } from '@core/features/community/types';
import { ownValue } from '@core/services/utilities/own-value';
import type { FeedRecord } from '@platform/activity-feeds/types';
import { capitalizeFirstLetter } from './format';
import type { CommunityFeedGroup } from './types';

export const ANNOUNCEMENTS = 'announcements';

/** The order in which groups are listed; any others follow by their type. */
export const GROUP_ORDER = [
  ANNOUNCEMENTS,
  'marketplace',
  'lost_and_found',
  'families',
  'pets',
  'food',
  'fitness',
  'garden',
];

/** Win over what a feed says about itself. */
export const DEFAULT_FEED_GROUP_DESCRIPTIONS: Record<string, string> = {
  [ANNOUNCEMENTS]: 'News from your property, such as repairs, closures and events.',
};

/** Gathers the posts that ask something, from all of the member's groups. */
export const POLLS_AND_SURVEYS_GROUP: CommunityFeedGroup = {
  type: 'polls',
  id: 'polls-and-surveys',
  name: 'Polls and surveys',
};

const UNLISTED_GROUPS = ['property', 'general', 'documents'];

export const keyOf = ({ type, id }: Pick<CommunityFeedGroup, 'type' | 'id'>) => `${type}:${id}`;

export const allPostsGroup = (userId: string, propertyUuid: string): CommunityFeedGroup => ({
  type: 'home',
  id: `${userId}-${propertyUuid}`,
  name: 'All posts',
});

/** "Pets - Dog owners" is shown as "Dog owners". */
export function groupNameOf(name = ''): string {
  const [, ...rest] = name.split(' - ');
  return rest.length > 0 ? rest.join(' - ') : name;
}

export const toFeedGroup = ({
  group,
  id,
  name,
  description,
  custom,
  member_count,
}: FeedRecord): CommunityFeedGroup => ({
  type: group,
  id,
  name: groupNameOf(name),
  description: ownValue(DEFAULT_FEED_GROUP_DESCRIPTIONS, group) ?? description ?? '',
  imageUrl: custom?.feed_group_image ?? '',
  memberCount: member_count ?? 0,
});

export const toPendingGroup = ({ id, name, ...request }: CommunityGroupRequest): CommunityFeedGroup => ({
  type: 'group_request',
  id,
  name: groupNameOf(name),
  description: request.description,
  imageUrl: request.imageUrl ?? '',
  memberCount: request.memberCount ?? 0,
  isPending: true,
});

function compareFeeds(a: FeedRecord, b: FeedRecord): number {
  const [placeOfA, placeOfB] = [GROUP_ORDER.indexOf(a.group), GROUP_ORDER.indexOf(b.group)];
  if (placeOfA < 0 && placeOfB < 0) return a.group.localeCompare(b.group);
  if (placeOfA < 0 || placeOfB < 0) return placeOfA < 0 ? 1 : -1;
  return placeOfA - placeOfB;
}

export interface JoinedFeed {
  feedId: string;
  feedType: string;
}

interface GroupSources {
  feeds: readonly FeedRecord[];
  /** Feeds that the member has joined, which the service may not yet list as such. */
  joinedFeeds: readonly JoinedFeed[];
  /** Entries that the feed query doesn't return, such as requests that wait for an approval. */
  furtherGroups: readonly CommunityFeedGroup[];
  userId: string;
  propertyUuid: string;
}

/** The member's own groups, from "All posts" to the polls, and the others in the building. */
export function listGroups({ feeds, joinedFeeds, furtherGroups, userId, propertyUuid }: GroupSources) {
  const joinedKeys = new Set(joinedFeeds.map(({ feedType, feedId }) => `${feedType}:${feedId}`));
  const isJoined = ({ own_membership, group, id }: FeedRecord) =>
    own_membership?.status === 'member' || joinedKeys.has(`${group}:${id}`);
  const listed = feeds.filter(({ group }) => !UNLISTED_GROUPS.includes(group)).sort(compareFeeds);
  const fetched = listed.filter(isJoined).map(toFeedGroup);
  const fetchedKeys = new Set(fetched.map(keyOf));
  return {
    feedGroupList: [
      allPostsGroup(userId, propertyUuid),
      ...fetched,
      ...furtherGroups.filter((group) => !fetchedKeys.has(keyOf(group))),
      POLLS_AND_SURVEYS_GROUP,
    ],
    otherGroups: listed.filter((feed) => !isJoined(feed)).map(toFeedGroup),
  };
}

/** The group that a post was written in; empty for posts to everyone. The post is in its author's own feed as well. */
export function nameOfPostGroup(feeds: readonly string[], groups: readonly CommunityFeedGroup[]): string {
  const feed = feeds.find((address) => !address.startsWith('user:')) ?? '';
  const type = feed.split(':')[0] ?? '';
  if (type === 'general') return '';
  return groups.find((group) => keyOf(group) === feed)?.name ?? capitalizeFirstLetter(type);
}

/** Where a post to the group goes. Nothing when the group or the property has no id. */
export function targetFeedOf(group: CommunityFeedGroup, propertyUuid?: string): string | undefined {
  const [type, id] = group.type === 'home' ? ['general', propertyUuid] : [group.type, group.id];
  return id ? `${type}:${id}` : undefined;
}

/** Groups that neighbors write in: announcements are the property's, and polls only gather posts. */
export const isOpenForPosts = ({ type, isPending }: CommunityFeedGroup) =>
  !isPending && type !== ANNOUNCEMENTS && type !== POLLS_AND_SURVEYS_GROUP.type;

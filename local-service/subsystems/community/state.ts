import { randomUUID } from 'node:crypto';
import type {
  CommunityGroupRequest,
  FeedActivity,
  FeedPoll,
  FeedRecord,
  FeedsUser,
} from '@core/features/community/types';
import { refuse } from '../../kit/answer.ts';
import { MINUTE_MS } from '../../kit/clock.ts';
import type { Exchange } from '../../kit/types.ts';
import { piece, type World } from '../../kit/world.ts';
import { publish } from '../realtime/channels.ts';
import { BUILDINGS } from '../residence/buildings.ts';
import { homeOf } from '../residence/homes.ts';
import { members } from '../start/members.ts';
import { seedCommunity, userIdOf } from './seed.ts';

export interface Poll {
  id: string;
  question: string;
  isMultiple: boolean;
  /** `votes` are those of the neighbors. */
  options: { id: string; text: string; votes: number }[];
  /** The options that each demo member chose, by user id. */
  votes: Record<string, string[]>;
}

export interface Activity {
  id: string;
  authorId: string;
  /** The address of the feed that it was posted to. */
  feed: string;
  text: string;
  createdAt: string;
  revision: number;
  photos: string[];
  polls: Poll[];
  subtype?: 'poll' | 'survey';
  neighborLikes: number;
  /** User ids. */
  likes: string[];
  bookmarks: string[];
  reports: string[];
  comments: { id: string; authorId: string; text: string; createdAt: string }[];
  /** Set once it was removed from every feed but its author's own. */
  moderation?: 'flagged' | 'flagged_by_ai';
}

export interface Group {
  type: string;
  id: string;
  name: string;
  description: string;
  image?: string;
  neighbors: number;
  /** User ids of demo members. */
  members: string[];
  isForEveryone?: boolean;
  needsApproval?: boolean;
}

interface GroupRequest extends CommunityGroupRequest {
  userId: string;
  createdAt: string;
}

/** The people, groups and posts of one building. */
export interface Community {
  propertyUuid: string;
  users: Record<string, FeedsUser>;
  groups: Group[];
  activities: Activity[];
  requests: GroupRequest[];
}

/** A member's access to the feed of one building. */
interface Access {
  token: string;
  memberId: string;
  userId: string;
  propertyUuid: string;
}

/** How long the property takes to approve a request. */
const APPROVAL_MS = 3 * MINUTE_MS;

const communities = piece('community', (): Record<string, Community> => ({}));
const accesses = piece('community.access', (): Access[] => []);

export function communityOf(world: World, propertyUuid: string): Community {
  const building = BUILDINGS.find(({ uuid }) => uuid === propertyUuid);
  if (!building) throw refuse({ status: 404, code: 'NO_COMMUNITY' });
  const all = communities(world);
  all[propertyUuid] ??= seedCommunity(building, world.now());
  return all[propertyUuid];
}

/** Approves the groups and memberships that have waited long enough, and tells the windows of whoever asked. */
export function approveGroupRequests(world: World) {
  for (const community of Object.values(communities(world))) approveRequests(world, community);
}

function approveRequests(world: World, community: Community) {
  const isDue = ({ createdAt }: GroupRequest) => world.now().getTime() - Date.parse(createdAt) >= APPROVAL_MS;
  const due = community.requests.filter(isDue);
  if (due.length === 0) return;
  for (const { id, feedId, userId, name, description } of due) {
    const group = community.groups.find((known) => known.id === feedId);
    if (group) group.members.push(userId);
    else community.groups.push({ type: 'neighbors', id, name, description, neighbors: 0, members: [userId] });
  }
  community.requests = community.requests.filter((request) => !isDue(request));
  for (const reader of readersOf(world, community)) {
    if (due.some(({ userId }) => userId === reader.userId)) groupsChanged(world, reader);
  }
}

/** The same access as before, as long as the member lives there. */
export function grantAccess(world: World, memberId: string, propertyUuid: string): Access {
  const community = communityOf(world, propertyUuid);
  const known = accesses(world).find((access) => access.memberId === memberId && access.propertyUuid === propertyUuid);
  if (known) return known;
  const userId = userIdOf(memberId);
  const member = members(world).find(({ id }) => id === memberId);
  community.users[userId] ??= {
    id: userId,
    name: `${member?.firstName} ${member?.lastName}`,
    created_at: world.now().toISOString(),
  };
  const access = { token: randomUUID(), memberId, userId, propertyUuid };
  accesses(world).push(access);
  return access;
}

const isCurrent = (world: World, { memberId, propertyUuid }: Access) =>
  homeOf(world, memberId)?.propertyUuid === propertyUuid;

/** Whoever reads one building's feed. */
export interface Reader extends Access {
  world: World;
  community: Community;
}

/** The token serves its building's feed only while the member's current home is there. */
export function requireReader({ world, headers }: Pick<Exchange, 'world' | 'headers'>): Reader {
  const token = headers.authorization?.replace(/^Bearer /, '');
  const access = accesses(world).find((known) => known.token === token);
  if (!access || !isCurrent(world, access)) throw refuse({ status: 401, code: 'ACCESS_ENDED' });
  return { ...access, world, community: communityOf(world, access.propertyUuid) };
}

export const addressOf = ({ type, id }: Pick<Group, 'type' | 'id'>) => `${type}:${id}`;
export const channelOf = ({ memberId, propertyUuid }: Access) => `community:${propertyUuid}#${memberId}`;
export const isMember = ({ userId }: Pick<Access, 'userId'>, group: Group) =>
  group.isForEveryone === true || group.members.includes(userId);

const generalFeed = ({ propertyUuid }: Community) => `general:${propertyUuid}`;

/** The feeds that the reader may read and, apart from announcements, post to. */
export const readableFeeds = (reader: Reader) => [
  generalFeed(reader.community),
  ...reader.community.groups.filter((group) => isMember(reader, group)).map(addressOf),
];

const userFeed = ({ authorId }: Activity, { propertyUuid }: Reader) => `user:${authorId}-${propertyUuid}`;

/** The addresses under which the reader finds an activity: none when it isn't theirs to see. */
export function shownIn(reader: Reader, activity: Activity): string[] {
  const isOwn = activity.authorId === reader.userId;
  if (activity.reports.includes(reader.userId)) return [];
  if (activity.moderation) return isOwn ? [userFeed(activity, reader)] : [];
  if (!isOwn && !readableFeeds(reader).includes(activity.feed)) return [];
  const home = `home:${reader.userId}-${reader.propertyUuid}`;
  const polls = activity.subtype ? [`polls:${reader.propertyUuid}`] : [];
  return [activity.feed, userFeed(activity, reader), home, ...polls];
}

export function requireActivity(reader: Reader, id: string | undefined): Activity {
  const activity = reader.community.activities.find((known) => known.id === id);
  if (!activity || shownIn(reader, activity).length === 0) throw refuse({ status: 404, code: 'ACTIVITY_NOT_FOUND' });
  return activity;
}

function viewPoll({ id, question, isMultiple, options, votes }: Poll, userId: string): FeedPoll {
  const cast = Object.values(votes).flat();
  const count = (optionId: string) => cast.filter((vote) => vote === optionId).length;
  return {
    id,
    name: question,
    options: options.map((option) => ({ id: option.id, text: option.text })),
    vote_counts_by_option: Object.fromEntries(options.map((option) => [option.id, option.votes + count(option.id)])),
    own_votes_by_option_id: Object.fromEntries(
      (votes[userId] ?? []).map((optionId) => [optionId, { id: `${userId}-${optionId}`, option_id: optionId }]),
    ),
    is_closed: false,
    enforce_unique_vote: !isMultiple,
  };
}

/** An activity as the reader sees it. */
export function viewActivity(reader: Reader, activity: Activity, hasComments = false): FeedActivity {
  const { userId, community } = reader;
  const author = (id: string) => community.users[id] ?? { id };
  return {
    id: activity.id,
    type: 'post',
    text: activity.text,
    user: author(activity.authorId),
    created_at: activity.createdAt,
    revision: activity.revision,
    feeds: [activity.feed, userFeed(activity, reader)],
    filter_tags: [activity.feed.split(':')[0] ?? ''],
    ...(activity.photos.length > 0 && {
      attachments: activity.photos.map((image_url) => ({ type: 'image' as const, image_url, custom: {} })),
    }),
    ...(activity.subtype && {
      custom: {
        post_subtype: activity.subtype,
        poll_ids: activity.polls.map(({ id }) => id),
        // Where one answer counts, the results wait for the member's own.
        show_results: activity.polls.some(({ isMultiple }) => isMultiple),
      },
      polls: activity.polls.map((poll) => viewPoll(poll, userId)),
    }),
    like_count: activity.neighborLikes + activity.likes.length,
    comment_count: activity.comments.length,
    is_liked: activity.likes.includes(userId),
    is_bookmarked: activity.bookmarks.includes(userId),
    ...(hasComments && {
      comments: activity.comments.map(({ id, authorId, text, createdAt }) => ({
        id,
        text,
        user: author(authorId),
        created_at: createdAt,
      })),
    }),
    ...(activity.moderation && { moderation: { status: activity.moderation } }),
  };
}

const viewChange = (reader: Reader, activity: Activity) => ({
  kind: 'activity',
  activity: viewActivity(reader, activity, true),
  shownIn: shownIn(reader, activity),
});

/** Everyone who has opened the building's feed and still lives there. */
const readersOf = (world: World, community: Community): Reader[] =>
  accesses(world)
    .filter((access) => access.propertyUuid === community.propertyUuid && isCurrent(world, access))
    .map((access) => ({ ...access, world, community }));

/** Tells everyone in the building who may see the activity, and returns what the caller is told. */
export function activityChanged(caller: Reader, activity: Activity) {
  activity.revision += 1;
  for (const reader of readersOf(caller.world, caller.community)) {
    const change = viewChange(reader, activity);
    if (change.shownIn.length > 0) publish(reader.world, channelOf(reader), change);
  }
  return viewChange(caller, activity);
}

export function userChanged({ world, community }: Reader, user: FeedsUser) {
  for (const reader of readersOf(world, community)) publish(world, channelOf(reader), { kind: 'user', user });
}

/** Tells a member's other windows that their groups have changed. */
export const groupsChanged = (world: World, access: Access) => publish(world, channelOf(access), { kind: 'feeds' });

export const viewGroup = (reader: Reader, group: Group): FeedRecord => ({
  group: group.type,
  id: group.id,
  name: group.name,
  description: group.description,
  member_count: group.neighbors + group.members.length,
  own_membership: { status: isMember(reader, group) ? 'member' : 'none' },
  custom: { feed_group_image: group.image, needs_approval: group.needsApproval === true },
});

export const requestsOf = ({ community, userId }: Pick<Reader, 'community' | 'userId'>): CommunityGroupRequest[] =>
  community.requests
    .filter((request) => request.userId === userId)
    .map(({ userId: _, createdAt: __, ...request }) => request);

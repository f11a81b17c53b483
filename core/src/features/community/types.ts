/** Records of the activity-feeds service, for the local service, which plays it. */
export type {
  FeedActivity,
  FeedPoll,
  FeedRecord,
  FeedsUser,
} from '@platform/activity-feeds/types';

/** A member's way into the activity-feeds service. */
export interface CommunityPostAccess {
  userId: string;
  token: string;
}

export interface CommunityUserDetails {
  displayName: string;
  imageUrl?: string;
}

/** A member's wish to join or start a group, until the property has approved it. */
export interface CommunityGroupRequest {
  id: string;
  /** The group to join. Absent when the member asked for a new one. */
  feedId?: string;
  name: string;
  description: string;
  imageUrl?: string;
  memberCount?: number;
}

export type JoinGroupResult =
  { status: 'member'; feedType: string; feedId: string } | { status: 'pending'; request: CommunityGroupRequest };

import type { LocalFile } from '../file-picker/types';

/** Records keep the field names of the activity-feeds service. */
export interface FeedsUser {
  id: string;
  name?: string;
  image?: string;
  created_at?: string;
}

export interface FeedAttachment {
  type: 'image';
  image_url?: string;
  custom: Record<string, unknown>;
}

export interface FeedComment {
  id: string;
  text: string;
  /** Absent when the author has left the service. */
  user?: FeedsUser;
  created_at: string;
}

export interface FeedPollVote {
  id?: string;
  option_id?: string;
}

export interface FeedPoll {
  id?: string;
  name?: string;
  options: { id: string; text: string }[];
  vote_counts_by_option?: Record<string, number>;
  own_votes_by_option_id?: Record<string, FeedPollVote>;
  own_votes?: FeedPollVote[];
  is_closed?: boolean;
  enforce_unique_vote?: boolean;
}

export interface FeedActivity {
  id: string;
  type: string;
  text?: string;
  /** Absent when the author has left the service. */
  user?: FeedsUser;
  created_at: string;
  /** Grows with every change, so that a late answer can't undo a newer one. */
  revision: number;
  /** Addresses such as "general:4f1c…": the feed group, a colon and the feed id. */
  feeds: string[];
  filter_tags?: string[];
  attachments?: FeedAttachment[];
  custom?: Record<string, unknown>;
  /** The records of the polls that `custom` names. */
  polls?: FeedPoll[];
  like_count: number;
  comment_count: number;
  is_liked: boolean;
  is_bookmarked: boolean;
  /** Present once the activity was loaded with its comments. */
  comments?: FeedComment[];
  moderation?: { status: string };
}

export interface FeedBookmark {
  activity: FeedActivity;
}

/** A feed of posts, such as one group of neighbors. */
export interface FeedRecord {
  group: string;
  id: string;
  name?: string;
  description?: string;
  member_count?: number;
  own_membership?: { status: string };
  custom?: { feed_group_image?: string; needs_approval?: boolean };
}

export interface NewActivity {
  type: string;
  feeds: string[];
  text: string;
  attachments?: FeedAttachment[];
}

export interface ImageUpload {
  file: Pick<LocalFile, 'uri' | 'name' | 'type'>;
  upload_sizes: { width: number; height: number; resize: 'clip'; crop: 'center' }[];
}

/** Follows a part of the service until it is released. `getState` returns the same object until something changes. */
export interface LiveHandle<State> {
  getState(): State;
  /** Returns the function that ends the subscription. */
  subscribe(onChange: () => void): () => void;
  release(): void;
}

export interface FeedState {
  /** Newest first. Undefined until the first page has loaded. */
  activities?: FeedActivity[];
  hasMore: boolean;
  isLoading: boolean;
  hasFailed: boolean;
}

export interface LiveFeed extends LiveHandle<FeedState> {
  group: string;
  id: string;
  /** Loads the first page, or again what is shown. A failure is part of the state. */
  load(): Promise<void>;
  loadMore(): Promise<void>;
}

export interface LiveActivity extends LiveHandle<{ activity?: FeedActivity }> {
  /** Loads the activity with its comments. */
  load(): Promise<void>;
}

/** A client of the activity-feeds service, connected as one user. Every method rejects when the service refuses. */
export interface CommunityFeedsClient {
  /** The connected user, as last saved. */
  user: LiveHandle<FeedsUser>;
  queryFeeds(query: { filter: { filter_tags: string[] }; limit: number }): Promise<{ feeds: FeedRecord[] }>;
  /** Called when feeds or memberships have changed. Returns the function that ends the subscription. */
  onFeedsChanged(listener: () => void): () => void;
  openFeed(group: string, id: string): LiveFeed;
  /** One page of a feed, which is created if it doesn't exist. */
  getFeed(group: string, id: string, options: { limit: number }): Promise<{ activities?: FeedActivity[] }>;
  openActivity(id: string, seed?: FeedActivity): LiveActivity;
  addActivity(activity: NewActivity): Promise<FeedActivity>;
  /** `file` is the address of the uploaded image. */
  uploadImage(upload: ImageUpload): Promise<{ file?: string }>;
  addComment(activityId: string, text: string): Promise<void>;
  setLiked(activityId: string, isLiked: boolean): Promise<void>;
  setBookmarked(activityId: string, isBookmarked: boolean): Promise<void>;
  queryBookmarks(): Promise<{ bookmarks: FeedBookmark[] }>;
  /** On a poll that allows one answer, a vote replaces the earlier one. */
  castPollVote(activityId: string, pollId: string, optionId: string): Promise<void>;
  /** Reports an activity or a feed to the moderators. */
  flag(target: { activityId: string } | { group: string; id: string }): Promise<void>;
  updateUser(id: string, set: { name?: string; image?: string }): Promise<void>;
  disconnect(): void;
}

export interface FeedsClientConfig {
  apiKey?: string;
  user: { id: string };
  /** Fixed for the life of the client. */
  token: string;
  timeoutMs: number;
  /** The service no longer accepts the token: the client has to be replaced by one with new access. */
  onTokenRejected?: () => void;
  /** Where the stand-in finds the local service. Its socket wants the member's own session. */
  localService: { apiHost: string; socketUrl: string; getSessionToken: () => Promise<string> };
}

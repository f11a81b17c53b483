/** One group as the screens list it. */
export interface CommunityFeedGroup {
  /** The feed group on the activity-feeds service. */
  type: string;
  /** The feed's id, or the request's for a group that is still to be approved. */
  id: string;
  name: string;
  description?: string;
  imageUrl?: string;
  memberCount?: number;
  isPending?: boolean;
}

export interface PollOptionState {
  id: string;
  text: string;
  voteCount: number;
  /** A whole number from 0 to 100. */
  percentage: number;
  isOwnVote: boolean;
}

/** A poll as the views show it. */
export interface PollVoteState {
  pollId: string;
  question: string;
  options: PollOptionState[];
  totalVotes: number;
  hasVoted: boolean;
  isClosed: boolean;
  allowMultipleAnswers: boolean;
  ownVoteIdsByOptionId: Record<string, string>;
}

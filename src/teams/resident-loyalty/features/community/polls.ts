import type { FeedActivity, FeedPoll } from '@platform/activity-feeds/types';
import type { PollVoteState } from './types';

type WithCustom = Pick<FeedActivity, 'custom'>;

export function getPostSubtype({ custom }: WithCustom): 'poll' | 'survey' | undefined {
  const subtype = custom?.post_subtype;
  return subtype === 'poll' || subtype === 'survey' ? subtype : undefined;
}

export const getPollIdsFromActivity = ({ custom }: WithCustom) => (custom?.poll_ids as string[] | undefined) ?? [];

export const getShowResultsFromActivity = ({ custom }: WithCustom) =>
  (custom?.show_results as boolean | undefined) ?? true;

/** The member's votes by option; the id is missing where the service gives none. */
function ownVotesOf({ own_votes_by_option_id, own_votes = [] }: FeedPoll): [optionId: string, voteId?: string][] {
  if (own_votes_by_option_id) return Object.entries(own_votes_by_option_id).map(([option, vote]) => [option, vote?.id]);
  return own_votes.flatMap(({ option_id, id }) => (option_id ? [[option_id, id]] : []));
}

export function computePollVoteState(poll: FeedPoll, pollId?: string): PollVoteState {
  const counts = poll.vote_counts_by_option ?? {};
  const totalVotes = Object.values(counts).reduce((sum, count) => sum + count, 0);
  const ownVotes = ownVotesOf(poll);
  return {
    pollId: pollId ?? poll.id ?? '',
    question: poll.name ?? '',
    options: poll.options.map(({ id, text }) => {
      const voteCount = counts[id] ?? 0;
      return {
        id,
        text,
        voteCount,
        percentage: totalVotes === 0 ? 0 : Math.round((voteCount * 100) / totalVotes),
        isOwnVote: ownVotes.some(([optionId]) => optionId === id),
      };
    }),
    totalVotes,
    hasVoted: ownVotes.length > 0,
    isClosed: poll.is_closed ?? false,
    allowMultipleAnswers: !(poll.enforce_unique_vote ?? true),
    ownVoteIdsByOptionId: Object.fromEntries(ownVotes.flatMap(([option, vote]) => (vote ? [[option, vote]] : []))),
  };
}

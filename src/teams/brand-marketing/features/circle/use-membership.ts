import { isNotFound } from '@core/services/errors/error-checks';
import {
  useCheckUserAudiencesQueryQuery,
  useGetIsAmbrelQuery,
  useGetUserTagsQuery,
  useSetMarketeerTagMutation,
} from './requests';
import { filterByAudience, getAudienceIds } from './rules';
import type { BlogPost } from './types';

export const AMBREL_RETURNING_USER_TAG = 'ambrel_returning_user';
const MEMBER_TAG = 'ambrel';

interface MembershipOptions {
  isAuthenticated: boolean;
  /** Asks again every so many milliseconds. */
  pollingInterval?: number;
}

/** Whether the member belongs to the circle. After a failure they count as outside it. */
export function useIsAmbrel({ isAuthenticated, pollingInterval = 0 }: MembershipOptions) {
  const query = useGetIsAmbrelQuery(undefined, {
    skip: !isAuthenticated,
    refetchOnMountOrArgChange: true,
    pollingInterval,
    skipPollingIfUnfocused: true,
  });
  const { currentData, isLoading, isFetching, error, refetch } = query;
  const wasAmbrel = currentData?.isAmbrel === true;
  return {
    isAmbrel: !error && wasAmbrel,
    /** Also while nobody can say otherwise, such as on a phone that slept and has no connection yet. */
    isStillAmbrel: wasAmbrel && !isNotFound(error),
    applicationStatus: currentData?.applicationStatus ?? undefined,
    isLoading,
    isFetching,
    error,
    refetch,
    isReady: isAuthenticated && !isLoading,
    /** A member whom the circle doesn't know is no failure. One without a status is: no connection, or no token yet. */
    hasError: error !== undefined && !isNotFound(error),
  };
}

/** For what shows to members of the circle, and to everyone for whom a flag is on. */
export function useAmbrelOrFeatureFlagGroup({ isFeatureFlagEnabled = false } = {}): boolean {
  const { currentData } = useGetUserTagsQuery();
  return isFeatureFlagEnabled || currentData?.tags[MEMBER_TAG] === true;
}

/** Leaves out the posts that are meant for others. */
export function useAudienceCheck<Post extends Partial<Pick<BlogPost, 'audienceId'>>>(posts: readonly Post[]) {
  const audienceIds = getAudienceIds(posts);
  const skip = audienceIds.length === 0;
  const { currentData, error, isFetching, refetch } = useCheckUserAudiencesQueryQuery({ audienceIds }, { skip });
  const isLoading = !skip && !currentData && !error;
  return {
    filteredBlogPosts: isLoading ? [] : filterByAudience(posts, error ? undefined : currentData?.memberships),
    isLoading,
    isFetching,
    error,
    refetch,
  };
}

/** A returning visitor doesn't see the introduction again. */
export function useAmbrelReturningUser() {
  const { currentData, isLoading, error } = useGetUserTagsQuery();
  const [setTag, { error: setError }] = useSetMarketeerTagMutation();
  return {
    isReturningUser: currentData?.tags[AMBREL_RETURNING_USER_TAG] === true,
    isLoading,
    error: error ?? setError,
    async markAsReturningUser() {
      try {
        await setTag({ tag: AMBREL_RETURNING_USER_TAG, isActive: true }).unwrap();
      } catch (cause) {
        console.warn('The visitor of the circle could not be marked as returning', cause);
        throw cause;
      }
    },
  };
}

const viewedTag = (postId: string) => `ambrel_viewed_${postId}`;

/** Which posts the member has opened, on any device. */
export function useViewedPosts() {
  const { currentData, isLoading } = useGetUserTagsQuery();
  const [setTag] = useSetMarketeerTagMutation();
  const isViewed = (postId: string) => currentData?.tags[viewedTag(postId)] === true;
  return {
    isViewed,
    isLoading,
    markAsViewed(postId: string) {
      // A post opened by a link is often there before the tags are.
      if (!isViewed(postId)) void setTag({ tag: viewedTag(postId), isActive: true });
    },
  };
}

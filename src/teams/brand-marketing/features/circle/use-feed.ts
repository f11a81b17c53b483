import { useContentQuery } from '@core/services/content/use-content-query';
import { AMBREL_FEED_QUERY } from './content';
import { sortPosts } from './rules';
import type { BlogPost } from './types';
import { useAudienceCheck } from './use-membership';

const NO_POSTS: BlogPost[] = [];

/** The posts that this member may see, in the form that `QueryView` takes. */
export function useFeed({ skip = false } = {}) {
  const content = useContentQuery(AMBREL_FEED_QUERY, { skip });
  const audience = useAudienceCheck(content.data?.ambrelFeed?.posts ?? NO_POSTS);
  const isReady = content.data !== undefined && !audience.isLoading;
  // Without the audiences, nobody can say that a post which is left out isn't for this member.
  const error = content.error ?? audience.error;
  return {
    currentData: isReady ? sortPosts(audience.filteredBlogPosts) : undefined,
    isError: error !== undefined,
    error,
    isFetching: content.loading || audience.isFetching,
    refetch() {
      void content.refetch();
      if (audience.error) void audience.refetch();
    },
  };
}

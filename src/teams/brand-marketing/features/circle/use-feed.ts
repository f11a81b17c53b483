import { useContentQuery } from '@core/services/content/use-content-query';
import { AMBREL_FEED_QUERY } from './content';
import { sortPosts } from './rules';
import type { BlogPost } from './types';
import { useAudienceCheck } from './use-membership';

const NO_POSTS: BlogPost[] = [];

/** The posts that this member may see, in the form that `QueryView` takes. */
export function useFeed({ skip = false } = {}) {
  const { data, loading, error, refetch } = useContentQuery(AMBREL_FEED_QUERY, { skip });
  const { filteredBlogPosts, isLoading } = useAudienceCheck(data?.ambrelFeed?.posts ?? NO_POSTS);
  const isReady = data !== undefined && !isLoading;
  return {
    currentData: isReady ? sortPosts(filteredBlogPosts) : undefined,
    isError: error !== undefined,
    error,
    isFetching: loading || isLoading,
    refetch,
  };
}

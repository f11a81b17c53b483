import { useEffect, useState } from 'react';

interface PagedQuery {
  hasNextPage: boolean;
  isFetching: boolean;
  isFetchingNextPage: boolean;
  isError: boolean;
  fetchNextPage: () => unknown;
}

/**
 * Loads the next page once the end of the list is reached. A list says that once, and a page that is asked for while the
 * others are read again never comes, so this one waits for them.
 */
export function useNextPage(query: PagedQuery) {
  const { hasNextPage, isFetching, isFetchingNextPage, isError, fetchNextPage } = query;
  const [isWanted, setIsWanted] = useState(false);
  useEffect(() => {
    if (!isWanted || isFetching) return;
    setIsWanted(false);
    if (hasNextPage && !isError) void fetchNextPage();
  }, [isWanted, isFetching, hasNextPage, isError, fetchNextPage]);
  return () => setIsWanted(hasNextPage && !isFetchingNextPage);
}

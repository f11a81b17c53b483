import type { SwagOrder, SwagOrdersPage } from '@core/features/merch/types';
import { useNextPage } from '@core/services-query/use-next-page';
import { useState } from 'react';
import { useGetOrdersQuery } from './requests';

const PAGE_SIZE = 20;

interface Gathered {
  /** The page that was added last, and the cursor at that time. */
  page?: SwagOrdersPage;
  cursor?: string;
  orders: SwagOrder[];
  hasMore: boolean;
}

/** Adds a page once, however often it is handed in. Without a cursor it replaces what was gathered. */
export function addPage(orders: SwagOrder[], page: SwagOrdersPage, cursor: string | undefined): SwagOrder[] {
  if (!cursor) return page.data;
  const known = new Set(orders.map(({ id }) => id));
  return [...orders, ...page.data.filter(({ id }) => !known.has(id))];
}

/** The member's orders, page by page. A page that fails leaves the others in place. */
export function useSwagOrderHistory() {
  const [cursor, setCursor] = useState<string>();
  const [gathered, setGathered] = useState<Gathered>({ orders: [], hasMore: false });
  const { data, currentData, isLoading, isFetching, isError, error, refetch } = useGetOrdersQuery(
    { limit: PAGE_SIZE, cursor },
    { refetchOnFocus: true },
  );

  if (data && (data !== gathered.page || cursor !== gathered.cursor)) {
    setGathered({
      page: data,
      cursor,
      orders: addPage(gathered.orders, data, cursor),
      hasMore: data.pagination.hasMore,
    });
  }

  const nextCursor = gathered.hasMore ? data?.pagination.nextCursor : undefined;
  const loadMore = useNextPage({
    hasNextPage: nextCursor !== undefined,
    isFetching,
    isFetchingNextPage: isFetching && !currentData,
    isError,
    fetchNextPage: () => setCursor(nextCursor),
  });

  return {
    orders: gathered.orders,
    isLoading: gathered.orders.length === 0 && isLoading,
    isFetchingMore: isFetching && cursor !== undefined,
    /** After a failure, asks for the same page again. */
    fetchNextPage: isError ? refetch : loadMore,
    hasMore: gathered.hasMore,
    error,
  };
}

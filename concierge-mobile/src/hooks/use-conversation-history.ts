import { useNextPage } from '@core/services-query/use-next-page';
import { useSelector } from 'react-redux';
import {
  CONVERSATIONS_CACHE_ARGS,
  useGetConversationsQuery,
  useLazyGetConversationsQuery,
} from '../service/conversations-api';
import { selectConcierge, selectConversationThinking } from '../state';
import type { ConciergeConversation } from '../types';
import { useCurrentConversation } from './conversation';

export type ConversationThinking = { isThinking: false } | { isThinking: true; thinkingStatus: string };

export function useConversationHistory({ onSelectConversation }: { onSelectConversation?: (id: string) => void } = {}) {
  const query = useGetConversationsQuery(CONVERSATIONS_CACHE_ARGS, {
    refetchOnFocus: true,
    refetchOnReconnect: true,
    refetchOnMountOrArgChange: true,
  });
  const { data, isLoading, isFetching, isError, error, refetch } = query;
  const [fetchPage] = useLazyGetConversationsQuery();
  const current = useCurrentConversation();
  const thinkingById = useSelector(selectConversationThinking);
  const pending = useSelector((state) => selectConcierge(state).pendingConversations);
  const conversations = data?.ids.map((id) => data.entities[id] as ConciergeConversation) ?? [];
  const hasMore = data?.hasMore ?? false;
  // All pages share one cache entry, whose arguments are those of the latest request.
  const isFurtherPage = (query.originalArgs?.offset ?? 0) > 0;
  const fetchNextPage = () => fetchPage({ offset: conversations.filter(({ id }) => !pending[id]).length });
  const fetchMore = useNextPage({
    hasNextPage: hasMore,
    isFetching,
    isFetchingNextPage: isFetching && isFurtherPage,
    // A page that failed is also asked for again when the member returns to the end.
    isError: false,
    fetchNextPage,
  });

  return {
    conversations,
    currentConversationId: current.id,
    setCurrentConversation(id: string) {
      current.setCurrentConversation(id);
      onSelectConversation?.(id);
    },
    getConversationThinking(id: string): ConversationThinking {
      const thinking = thinkingById[id];
      if (!thinking) return { isThinking: false };
      return { isThinking: true, thinkingStatus: thinking.status?.trim() || 'Thinking…' };
    },
    isLoading,
    /** The first page failed, so an empty list doesn't mean that there are no conversations. */
    isError: isError && !data,
    error,
    isFetchingMore: isFetching && conversations.length > 0,
    hasMore,
    fetchMore,
    /** The first conversations are there, but the next ones failed. */
    hasMoreFailed: hasMore && isError && isFurtherPage,
    retryMore: fetchNextPage,
    refetch,
  };
}

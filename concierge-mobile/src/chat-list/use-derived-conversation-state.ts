import { useAppDispatch, useShallowEqualSelector } from '@core/features/store/hooks';
import { useNextPage } from '@core/services-query/use-next-page';
import { skipToken } from '@reduxjs/toolkit/query/react';
import { useMemo } from 'react';
import { useSelector } from 'react-redux';
import { conversationsApi, useGetConversationMessagesQuery } from '../service/conversations-api';
import { getOlderOffset } from '../service/pages';
import { selectConcierge } from '../state';
import { deriveEscalationState } from './escalation';
import { buildChatListItems } from './items';
import { useEscalationPhase } from './use-escalation-phase';

/** Loads a conversation and gives what its list shows. It doesn't render again for a streamed chunk. */
export function useDerivedConversationState(conversationId: string | null) {
  const dispatch = useAppDispatch();
  const query = useGetConversationMessagesQuery(conversationId ? { conversationId } : skipToken, {
    // Attachment addresses expire, so opening a conversation fetches it again.
    refetchOnMountOrArgChange: true,
  });
  const { currentData: data, isFetching, error, refetch } = query;
  const key = conversationId ?? '';
  const thinking = useSelector((state) => selectConcierge(state).conversationThinking[key]);
  const isTyping = useSelector((state) => selectConcierge(state).conversationTyping[key]);
  const timedOutAt = useSelector((state) => selectConcierge(state).conversationTimedOutAt[key]);
  const streamingIds = useShallowEqualSelector((state) =>
    Object.entries(selectConcierge(state).streamingAnswers).flatMap(([id, answer]) =>
      answer.conversationId === key && answer.text ? id : [],
    ),
  );

  const escalation = useMemo(() => deriveEscalationState(data, data?.status), [data]);
  const { phase, reachedLive } = useEscalationPhase(escalation, data?.stableConversationId);
  const derived = useMemo(
    () => buildChatListItems({ data, escalation, phase, thinking, isTyping, timedOutAt, streamingIds }),
    [data, escalation, phase, thinking, isTyping, timedOutAt, streamingIds],
  );

  const isOlderPage = (query.originalArgs?.offset ?? 0) > 0;
  async function fetchOlderPage() {
    if (!conversationId || !data) return;
    const page = { conversationId, offset: getOlderOffset(data) };
    await dispatch(conversationsApi.endpoints.getConversationMessages.initiate(page, { subscribe: false }));
  }
  const fetchOlder = useNextPage({
    hasNextPage: data?.hasMore ?? false,
    isFetching,
    isFetchingNextPage: isFetching && isOlderPage,
    // A page that failed is also asked for again when the member returns to the oldest message.
    isError: false,
    fetchNextPage: fetchOlderPage,
  });

  return {
    ...derived,
    escalation,
    phase,
    reachedLive,
    stableConversationId: data?.stableConversationId,
    isLoading: !data && isFetching,
    /** Set only while there is nothing to show. */
    error: data ? undefined : error,
    refetch,
    hasOlder: data?.hasMore ?? false,
    isFetchingOlder: Boolean(data?.hasMore) && isFetching,
    fetchOlder,
    hasOlderFailed: Boolean(data?.hasMore) && query.isError && isOlderPage,
    retryOlder: fetchOlderPage,
  };
}

/** What has arrived of a partial answer; undefined for a finished message. */
export const useStreamingText = (messageId: string) =>
  useSelector((state) => selectConcierge(state).streamingAnswers[messageId]?.text);

import { useErrorHandler } from '@core/services/errors/use-error-handler';
import { useRetryFailed } from '@core/services/network/use-retry-failed';
import { ZelkApiSliceTags } from '@core/services-query/tags';
import { randomUuid } from '@platform/random';
import { useIsFocused } from '@react-navigation/native';
import { TravelTrackingEvents, TravelTrackingScreens } from '@travel/events';
import type { TripChatMessage, TripChatPage } from '@travel/trips/recommendations';
import { listChatMessages } from '@travel/trips/recommendations-chat';
import { tripsApi, useGetTripChatHistoryQuery } from '@travel/trips/requests';
import { ChatMessageSource, ChatMessageType } from '@travel/trips/types';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { useDispatch } from 'react-redux';
import { useLazyGetEarlierTripMessagesQuery, useSendTripMessageMutation } from './requests';

const PAGE_SIZE = 15;
const POLL_EVERY_MS = 3000;

/** The latest messages, followed while the screen is in front. */
function useLatestMessages(tripId: string, skip = false) {
  const isFocused = useIsFocused();
  const dispatch = useDispatch();
  const history = useGetTripChatHistoryQuery(
    { tripId, pageSize: PAGE_SIZE },
    {
      skip,
      pollingInterval: isFocused ? POLL_EVERY_MS : 0,
      skipPollingIfUnfocused: true,
      refetchOnMountOrArgChange: true,
    },
  );

  // What the advisor writes about comes with the trip.
  const latestFromAdvisor = listChatMessages(history.currentData?.messages ?? []).find(
    ({ messageSource }) => messageSource === ChatMessageSource.FROM_ADVISOR,
  )?.messageId;
  const followed = useRef<string>(undefined);
  const follow = useEffectEvent(() => {
    if (followed.current !== latestFromAdvisor) dispatch(tripsApi.util.invalidateTags([ZelkApiSliceTags.TRIPS]));
    followed.current = latestFromAdvisor;
  });
  useEffect(() => {
    if (latestFromAdvisor) follow();
  }, [latestFromAdvisor]);
  return history;
}

/** Whether the Advisor tab shows the chat or the way to an advisor. */
export function useAdvisorTabState({ tripId, skip = false }: { tripId: string; skip?: boolean }) {
  const { currentData, isLoading, isError, error, refetch } = useLatestMessages(tripId, skip);
  const [advisorChatEnabled, setAdvisorChatEnabled] = useState(false);
  const [contactAdvisor] = useState(() => () => setAdvisorChatEnabled(true));
  const hasPreviouslyContactedAdvisor = (currentData?.messages.length ?? 0) > 0;
  return {
    shouldDisplayChat: advisorChatEnabled || hasPreviouslyContactedAdvisor,
    advisorChatEnabled,
    hasPreviouslyContactedAdvisor,
    isLoadingChatHistory: isLoading,
    contactAdvisor,
    history: { currentData, isError, error, refetch },
  };
}

const mergeMessages = (known: TripChatMessage[], added: TripChatMessage[]): TripChatMessage[] => [
  ...new Map([...known, ...added].map((message) => [message.messageId, message])).values(),
];

interface Seen {
  /** The latest page. */
  page?: TripChatPage;
  messages: TripChatMessage[];
  /** There are messages before these. */
  hasMore: boolean;
}

/**
 * A chat that was out of sight for a while may lack messages between those it has and the latest page. It then starts over
 * with the page, and the earlier ones load again in order.
 */
function addLatestPage({ messages, hasMore }: Seen, page: TripChatPage): Seen {
  const [oldest] = page.messages;
  const isConnected = !page.hasMore || messages.some(({ messageId }) => messageId === oldest?.messageId);
  return isConnected
    ? { page, messages: mergeMessages(messages, page.messages), hasMore: hasMore && page.hasMore === true }
    : { page, messages: page.messages, hasMore: true };
}

interface Outgoing {
  message: TripChatMessage & { messageType: typeof ChatMessageType.TEXT };
  hasFailed: boolean;
}

interface Position {
  tripId: string;
  isNearBottom: boolean;
  scrollToBottom: () => void;
}

/** Pages through the chat, follows what arrives and sends. */
export function useTripAdvisorMessages({ tripId, isNearBottom, scrollToBottom }: Position) {
  const latest = useLatestMessages(tripId);
  const [seen, setSeen] = useState<Seen>({ messages: [], hasMore: false });
  if (latest.currentData && latest.currentData !== seen.page) setSeen(addLatestPage(seen, latest.currentData));

  const [loadEarlier, earlier] = useLazyGetEarlierTripMessagesQuery();
  const [sendMessage] = useSendTripMessageMutation();
  const { handleError } = useErrorHandler();
  const [outgoing, setOutgoing] = useState<Outgoing>();
  const sendingId = useRef<string>(undefined);

  /** Also while the response to it is still on its way. */
  const isDelivered = (messageId: string) => seen.messages.some((message) => message.messageId === messageId);
  const isUndelivered = outgoing !== undefined && !isDelivered(outgoing.message.messageId);
  const isWaiting = isUndelivered && !outgoing.hasFailed;
  const hasFailed = isUndelivered && outgoing.hasFailed;
  const messages = listChatMessages(isWaiting ? [...seen.messages, outgoing.message] : seen.messages);

  function loadMoreMessages() {
    const oldest = messages.at(-1);
    if (!seen.hasMore || earlier.isFetching || !oldest) return;
    void loadEarlier({ tripId, pageSize: PAGE_SIZE, before: oldest.messageId }).then(({ data }) => {
      if (!data) return;
      const { messages: added, hasMore = false } = data;
      setSeen((current) =>
        current.messages.some(({ messageId }) => messageId === oldest.messageId)
          ? { ...current, messages: mergeMessages(added, current.messages), hasMore }
          : current,
      );
    });
  }
  useRetryFailed(earlier.isError, loadMoreMessages);

  // A member who reads earlier messages stays there.
  const newestId = messages[0]?.messageId;
  const showNewest = useEffectEvent(() => {
    if (isNearBottom) scrollToBottom();
  });
  useEffect(() => {
    if (newestId) showNewest();
  }, [newestId]);

  async function send({ message }: Outgoing): Promise<boolean> {
    const { messageId } = message;
    try {
      const stored = await sendMessage({ tripId, messageId, text: message.message.text }).unwrap();
      setSeen((current) => ({ ...current, messages: mergeMessages(current.messages, [stored]) }));
      return true;
    } catch (error) {
      // Only the answer may have been lost. The page that was read before may show it, too.
      const { data } = await latest.refetch();
      if (data?.messages.some((stored) => stored.messageId === messageId)) return true;
      const [trackingCode, trackingScreen] = [TravelTrackingEvents.TRIP_ERROR, TravelTrackingScreens.TRIP];
      handleError({ error, trackingCode, trackingScreen, shouldShowToast: false });
      return false;
    }
  }

  return {
    messages,
    advisorName: seen.page?.advisor?.name,
    isLoadingChatHistory: latest.isLoading,
    hasHistoryError: latest.isError && seen.page === undefined,
    historyError: latest.error,
    reload: latest.refetch,
    isLoadingMore: earlier.isFetching,
    hasMore: seen.hasMore,
    hasEarlierFailed: seen.hasMore && earlier.isError,
    loadMoreMessages,
    isSendingMessage: isWaiting,
    hasSentMessageError: hasFailed,
    /** Of a message that seemed to have failed and shows in the chat since: only the answer to it was lost. */
    lateText: outgoing?.hasFailed && !isUndelivered ? outgoing.message.message.text : undefined,
    /** Returns whether the advisor got the message. The same text sent again counts as the same message. */
    async handleSendMessage(text: string): Promise<boolean> {
      if (sendingId.current && !isDelivered(sendingId.current)) return false;
      const isRepeated = hasFailed && outgoing.message.message.text === text;
      const next: Outgoing = {
        hasFailed: false,
        message: {
          messageId: isRepeated ? outgoing.message.messageId : randomUuid(),
          messageSource: ChatMessageSource.FROM_USER,
          messageType: ChatMessageType.TEXT,
          sendTime: new Date().toISOString(),
          message: { text },
        },
      };
      const { messageId } = next.message;
      sendingId.current = messageId;
      setOutgoing(next);
      scrollToBottom();
      const isSent = await send(next);
      // The member may have sent another one since this one arrived.
      if (sendingId.current !== messageId) return isSent;
      sendingId.current = undefined;
      setOutgoing(isSent ? undefined : { ...next, hasFailed: true });
      return isSent;
    },
  };
}

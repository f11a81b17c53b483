import { useIsConciergeConfigured } from './provider/config';
import { UNREAD_COUNT_PLACEHOLDER_ARGS, useGetUnreadCountQuery } from './service/api';

/** The header loads this at every start, so it imports neither the channel nor the other endpoints. */
export function useHasUnread(): boolean {
  const { data } = useGetUnreadCountQuery(UNREAD_COUNT_PLACEHOLDER_ARGS, {
    skip: !useIsConciergeConfigured(),
    refetchOnFocus: true,
    refetchOnReconnect: true,
  });
  return (data?.unreadConversationCount ?? 0) > 0;
}

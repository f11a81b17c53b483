import type { RestConversation } from '@core/features/concierge/types';
import { createEntityAdapter } from '@reduxjs/toolkit';
import { compareTimestamps } from './messages';
import type { ConciergeConversation } from './types';

export const conversationsAdapter = createEntityAdapter<ConciergeConversation>({
  sortComparer: (a, b) => compareTimestamps(b, a),
});

type ConversationFields = Pick<ConciergeConversation, 'id' | 'lastMessage'> &
  Partial<Omit<ConciergeConversation, 'title'>>;

export function makeConversation({ id, lastMessage, summary, ...rest }: ConversationFields): ConciergeConversation {
  return {
    id,
    title: summary || lastMessage || `Conversation ${id.slice(0, 8)}`,
    lastMessage,
    summary: summary || lastMessage,
    timestamp: rest.timestamp ?? new Date().toISOString(),
    status: rest.status ?? 'open',
    hasUnread: rest.hasUnread ?? false,
    metadata: rest.metadata ?? {},
  };
}

export const transformConversation = (row: RestConversation) =>
  makeConversation({
    id: row.conversationId,
    lastMessage: row.lastMessageBody ?? row.lastMessagePreview ?? '',
    summary: row.summary,
    timestamp: row.lastMessageTimestamp ?? row.lastMessageAt,
    hasUnread: row.hasUnread,
    metadata: {
      channel: row.channel,
      unreadCount: row.unreadCount ?? 0,
      messageCount: row.messageCount,
      lastMessageDirection: row.lastMessageDirection,
    },
  });

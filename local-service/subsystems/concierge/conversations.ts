import { randomUUID } from 'node:crypto';
import type { ConciergePublication, RestConversation, RestMessage } from '@core/features/concierge/types';
import { refuse } from '../../kit/answer.ts';
import type { Exchange } from '../../kit/types.ts';
import { piece, type World } from '../../kit/world.ts';
import { conciergeChannel, publish } from '../realtime/channels.ts';
import { issueDownloadUrl } from '../uploads/storage.ts';
import { demoConversations } from './seed.ts';

export interface StoredMessage extends RestMessage {
  feedbackComment?: string;
}

export type NewMessage = Omit<StoredMessage, 'messageId' | 'seq' | 'createdAt'> & { messageId?: string };

export interface Conversation {
  id: string;
  memberId: string;
  summary?: string;
  /** Who answers the member's next message. Nobody does in the `queue`. */
  handler: 'ai' | 'cx_agent' | 'queue' | 'agent';
  /** Oldest first. Empty while only an upload has named the conversation. */
  messages: StoredMessage[];
  unreadCount: number;
  closedAt?: string;
}

export const conversations = piece('concierge.conversations', (world): Conversation[] =>
  demoConversations(world.now()),
);

/** Newest first. */
export const conversationsOf = (world: World, memberId: string) =>
  conversations(world)
    .filter((conversation) => conversation.memberId === memberId && conversation.messages.length > 0)
    .sort((a, b) => lastMessageAt(b).localeCompare(lastMessageAt(a)));

const lastMessageAt = ({ messages }: Conversation) => messages.at(-1)?.createdAt ?? '';

/** Another member's conversation is not found either. */
export function requireConversation({ world, memberId }: Pick<Exchange, 'world' | 'memberId'>, id?: string) {
  const conversation = conversations(world).find((held) => held.id === id && held.memberId === memberId);
  if (!conversation) throw refuse({ status: 404, code: 'CONVERSATION_NOT_FOUND' });
  return conversation;
}

export function startConversation(world: World, memberId: string): Conversation {
  const conversation: Conversation = { id: randomUUID(), memberId, handler: 'ai', messages: [], unreadCount: 0 };
  conversations(world).push(conversation);
  return conversation;
}

type WithoutConversation<Event> = Event extends unknown ? Omit<Event, 'conversationId'> : never;

export function announce(world: World, conversation: Conversation, event: WithoutConversation<ConciergePublication>) {
  publish(world, conciergeChannel(conversation.memberId), { ...event, conversationId: conversation.id });
}

export function storeMessage(world: World, conversation: Conversation, fields: NewMessage): StoredMessage {
  const seq = conversation.messages.length + 1;
  const message = { messageId: randomUUID(), ...fields, seq, createdAt: world.now().toISOString() };
  conversation.messages.push(message);
  if (message.type === 'outbound') conversation.unreadCount += 1;
  return message;
}

/** Stores a message and sends it over the member's channel. */
export function postMessage(world: World, conversation: Conversation, fields: NewMessage): StoredMessage {
  const message = storeMessage(world, conversation, fields);
  announce(world, conversation, { type: 'message', message });
  return message;
}

export function closeConversation(world: World, conversation: Conversation): void {
  if (conversation.closedAt) return;
  conversation.closedAt = world.now().toISOString();
  announce(world, conversation, { type: 'conversation_closed', closedAt: conversation.closedAt });
}

/** Attachments get a fresh address at every read. */
export const toRestMessage = (exchange: Exchange, { feedbackComment: _, ...message }: StoredMessage): RestMessage => ({
  ...message,
  attachments: message.attachments?.map((file) => ({
    ...file,
    remoteUrl: issueDownloadUrl(exchange, file.attachmentId),
  })),
});

export function toRestConversation(conversation: Conversation): RestConversation {
  const { id, summary, messages, unreadCount } = conversation;
  const last = messages.findLast(({ type }) => type === 'inbound' || type === 'outbound');
  return {
    conversationId: id,
    summary,
    lastMessageBody: last?.body,
    lastMessageTimestamp: lastMessageAt(conversation),
    lastMessageDirection: last?.type,
    hasUnread: unreadCount > 0,
    unreadCount,
    messageCount: messages.length,
    channel: 'app',
  };
}

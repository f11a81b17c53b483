import type { RestMessagesPage } from '@core/features/concierge/types';
import { isObject } from '@core/services/utilities/value-by-path';
import { listMessages, messagesAdapter, toMessageFromRest } from '../messages';
import type { ConciergeMessage, ConversationMessagesData } from '../types';

export const MESSAGES_PAGE_SIZE = 50;
export const CONVERSATIONS_PAGE_SIZE = 20;

export function unwrapArray<Item>(value: unknown, keys: string[]): Item[] {
  const candidates = isObject(value) ? [value, ...keys.map((key) => value[key])] : [];
  const list = candidates.find(Array.isArray);
  if (list) return list;
  throw new Error(
    `Unexpected response shape: expected an array or an object with an array at one of [${keys.join(', ')}]`,
  );
}

/** The service leaves an empty list out. */
export const unwrapList = <Item>(response: unknown, key: string): Item[] =>
  isObject(response) && !Array.isArray(response) && response[key] === undefined ? [] : unwrapArray(response, [key]);

export const makeMessagesData = (conversationId: string, messages: ConciergeMessage[]): ConversationMessagesData =>
  messagesAdapter.getInitialState({ hasMore: false, stableConversationId: conversationId, status: 'open' }, messages);

export function toMessagesPage(response: RestMessagesPage | null, conversationId: string): ConversationMessagesData {
  const { messages, status, closedAt, hasUnread } = response ?? {};
  const sent = messages ?? [];
  return {
    ...makeMessagesData(
      conversationId,
      sent.flatMap((rest) => toMessageFromRest(rest, conversationId) ?? []),
    ),
    // Counts what the service sent: an item that the chat doesn't show must not end the paging.
    hasMore: sent.length === MESSAGES_PAGE_SIZE,
    status: status === 'closed' ? 'closed' : 'open',
    ...(closedAt && { closedAt }),
    ...(hasUnread !== undefined && { hasUnread }),
  };
}

/** Where the service's next older page begins. */
export function getOlderOffset(data: ConversationMessagesData): number {
  const messages = listMessages(data);
  // Messages that the chat dropped took places in the service's pages, so the numbers count and not the list.
  const seqs = messages.flatMap(({ seq }) => seq ?? []);
  const [oldest, newest] = [seqs[0], seqs.at(-1)];
  if (oldest !== undefined && newest !== undefined) return newest - oldest + 1;
  return messages.filter(({ state = 'sent' }) => state === 'sent').length;
}

/**
 * The number that the service will give the next message; none if it doesn't number them. Its receipt may not name it, and
 * an unnumbered question would stay below its answer.
 */
export function getNextSeq(data: ConversationMessagesData | undefined): number | undefined {
  if (!data) return undefined;
  const last = listMessages(data).findLast(({ state = 'sent' }) => state === 'sent');
  if (!last) return 1;
  return last.seq === undefined ? undefined : last.seq + 1;
}

/** Adds or updates a message. The service's copy of a member's message takes the place of the optimistic one. */
export function putMessage(data: ConversationMessagesData, message: ConciergeMessage): void {
  if (message.clientKey && message.clientKey !== message.id) messagesAdapter.removeOne(data, message.clientKey);
  messagesAdapter.setOne(data, message);
}

export function mergeMessagesPage(cached: ConversationMessagesData, page: ConversationMessagesData, offset = 0): void {
  const messages = listMessages(page);
  if (offset === 0) {
    const newestSeq = messages.at(-1)?.seq ?? 0;
    // What the page can't know stays: sends that failed or are on their way, and messages published since.
    const outdated = listMessages(cached).filter(({ seq }) => seq !== undefined && seq <= newestSeq);
    messagesAdapter.removeMany(
      cached,
      outdated.map(({ id }) => id),
    );
  }
  messagesAdapter.removeMany(
    cached,
    messages.flatMap(({ clientKey }) => clientKey ?? []),
  );
  messagesAdapter.setMany(cached, messages);
  cached.hasMore = page.hasMore;
  // A conversation never reopens, so a page that says otherwise is older than the news of its closing.
  if (page.status === 'closed') cached.status = 'closed';
  cached.closedAt = page.closedAt ?? cached.closedAt;
  cached.hasUnread = page.hasUnread ?? cached.hasUnread;
}

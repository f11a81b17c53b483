import { randomUUID } from 'node:crypto';
import type { ConciergeInfo, DeeplinkContext, RestMessagesPage } from '@core/features/concierge/types';
import { z } from 'zod';
import { refuse } from '../../kit/answer.ts';
import type { Exchange, Method, Route } from '../../kit/types.ts';
import { hasMortgage } from '../bill-pay/homes.ts';
import { channelOf, conciergeChannel } from '../realtime/channels.ts';
import { realtimeSocket } from '../realtime/connection.ts';
import { ADA_ID } from '../start/members.ts';
import { coverUrlOf, findMerchant } from '../town/merchants.ts';
import { parseQuery, queryNumber } from '../town/query.ts';
import {
  closeConversation,
  conversations,
  conversationsOf,
  requireConversation,
  toRestConversation,
  toRestMessage,
} from './conversations.ts';
import { settings, settingsBody } from './pace.ts';
import { search } from './search.ts';
import { numberedMessages, pastConversation } from './seed.ts';
import { attachmentBody, createAttachment, messageBody, receiveMessage } from './send.ts';

const CONCIERGE_ID = 'zelk-concierge';
const MIN_RECORDING_BYTES = 1024;

const PROMPTS = [
  ['DINING', 'What are the best Italian spots near me?'],
  ['HOME', 'When is my rent due?'],
  ['HOME', 'When is my mortgage due?'],
  ['DINING', 'Can I get a table for two?'],
  ['EVERYDAY', 'How many points do I have?'],
  ['FITNESS', 'Find a yoga class nearby'],
  ['TRAVEL', 'Show my upcoming bookings'],
  ['HOME', 'Help me submit a service request'],
  ['EVERYDAY', 'What’s my card balance?'],
].map(([category = '', text = ''], index) => ({ id: `prompt-${index + 1}`, category, text }));

function suggestPrompts(exchange: Exchange) {
  const others = hasMortgage(exchange) ? /\brent\b|service request/ : /\bmortgage\b/;
  const prompts = PROMPTS.filter(({ text }) => !others.test(text));
  return { prompts: prompts.slice(0, Number(exchange.query.get('count') ?? 10)) };
}

const pageQuery = z.object({
  offset: queryNumber(z.number().int().min(0)),
  limit: queryNumber(z.number().int().min(1)),
});

const conversationOf = (exchange: Exchange) => requireConversation(exchange, exchange.params.conversationId);

const conciergeInfo = ({ world }: Exchange): ConciergeInfo => ({
  id: CONCIERGE_ID,
  name: 'Concierge',
  isUnderMaintenance: settings(world).isUnderMaintenance === true,
});

function listConversations({ world, memberId, query }: Exchange) {
  const { offset, limit } = parseQuery(pageQuery, query);
  const all = conversationsOf(world, memberId);
  return {
    conversations: all.slice(offset, offset + limit).map(toRestConversation),
    hasMore: all.length > offset + limit,
  };
}

function listMessages(exchange: Exchange): RestMessagesPage {
  const { offset, limit } = parseQuery(pageQuery, exchange.query);
  const { messages, closedAt, unreadCount } = conversationOf(exchange);
  const page = messages.toReversed().slice(offset, offset + limit);
  return {
    // Notes between agents keep their place in the numbering, but not their text.
    messages: page.map((message) =>
      toRestMessage(exchange, message.type === 'agent-note' ? { ...message, body: '' } : message),
    ),
    status: closedAt ? 'closed' : 'open',
    closedAt,
    hasUnread: unreadCount > 0,
  };
}

const feedbackBody = z.strictObject({
  rating: z.enum(['positive', 'negative']).nullable(),
  comment: z.string().max(1000).optional(),
});

function saveFeedback(exchange: Exchange<z.infer<typeof feedbackBody>>) {
  const message = conversationOf(exchange).messages.find(({ messageId }) => messageId === exchange.params.messageId);
  if (message?.subtype !== 'ai') throw refuse({ status: 404, code: 'MESSAGE_NOT_FOUND' });
  Object.assign(message, { feedback: exchange.body.rating, feedbackComment: exchange.body.comment });
}

/** The demo's links: `merchant-<id>`, `rent`, and `expired`. */
function resolveContext({ params: { contextId = '' } }: Exchange): DeeplinkContext {
  if (contextId === 'expired') throw refuse({ status: 410, code: 'CONTEXT_EXPIRED' });
  if (contextId === 'rent') return { initialMessage: 'When is my rent due?' };
  const merchant = findMerchant(contextId.replace(/^merchant-/, ''));
  if (!merchant) throw refuse({ status: 404, code: 'CONTEXT_NOT_FOUND' });
  const { id, name, specialty, city, category } = merchant;
  const imageUrl = coverUrlOf(merchant, { width: 96, height: 96 });
  const subtitle = `${specialty}, ${city}`;
  return { pickup: { type: 'MERCHANT', id, title: name, subtitle, category: category.toUpperCase(), imageUrl } };
}

/** There is no speech recognition here: every recording that is long enough says the same. */
function transcribe({ body }: Exchange<{ file: Blob }>) {
  if (body.file.size < MIN_RECORDING_BYTES) throw refuse({ status: 422, code: 'NOTHING_TO_TRANSCRIBE' });
  return { text: 'Italian restaurants near me' };
}

const seedBody = z.strictObject({
  memberId: z.string().default(ADA_ID),
  messageCount: z.int().min(1),
  summary: z.string().default('A long conversation'),
  isUnread: z.boolean().default(false),
});

function seedConversation({ world, now, body }: Exchange<z.infer<typeof seedBody>>) {
  const { memberId, summary, messageCount, isUnread } = body;
  const seeded = pastConversation(randomUUID(), memberId, summary, now().getTime(), numberedMessages(messageCount));
  conversations(world).push({ ...seeded, unreadCount: Number(isUnread) });
  return { conversationId: seeded.id };
}

const cutBody = z.strictObject({ memberId: z.string().default(ADA_ID), losesHistory: z.boolean().default(false) });

function cutSockets({ world, body }: Exchange<z.infer<typeof cutBody>>) {
  realtimeSocket.reset();
  if (body.losesHistory) channelOf(world, conciergeChannel(body.memberId)).epoch = randomUUID();
}

const route = (method: Method, path: string, handle: Route['handle'], body?: Route['body']): Route => ({
  host: 'api',
  method,
  path: `/concierge/v1${path}`,
  body,
  handle,
});

const testRoute = (path: string, handle: Route['handle'], body: Route['body']): Route => ({
  ...route('POST', `/test${path}`, handle, body),
  auth: false,
  testOnly: true,
});

export const conciergeRoutes: Route[] = [
  route('GET', '/bootstrap', conciergeInfo),
  route('GET', `/concierges/${CONCIERGE_ID}`, conciergeInfo),
  route('GET', '/contexts/:contextId', resolveContext),
  route('GET', '/prompts/suggested', suggestPrompts),
  route('GET', '/search', search),
  route('GET', '/conversations', listConversations),
  route('GET', '/conversations/unread-count', ({ world, memberId }) => ({
    unreadConversationCount: conversationsOf(world, memberId).filter(({ unreadCount }) => unreadCount > 0).length,
  })),
  route('GET', '/conversations/:conversationId/messages', listMessages),
  route('PUT', '/conversations/:conversationId/messages/:messageId/feedback', saveFeedback, feedbackBody),
  route('POST', '/conversations/:conversationId/read', (exchange) => {
    conversationOf(exchange).unreadCount = 0;
  }),
  route('POST', '/conversations/:conversationId/close', (exchange) =>
    closeConversation(exchange.world, conversationOf(exchange)),
  ),
  route('POST', '/attachments', createAttachment, attachmentBody),
  route('POST', '/messages', receiveMessage, messageBody),
  route('POST', '/transcribe', transcribe, z.strictObject({ file: z.instanceof(Blob) })),

  testRoute('/settings', ({ world, body }) => Object.assign(settings(world), body), settingsBody),
  testRoute('/conversations', seedConversation, seedBody),
  testRoute('/cut-sockets', cutSockets, cutBody),
];

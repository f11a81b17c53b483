/*
 * Takes in a member's messages and attachment requests, and starts the Concierge's reply. Both
 * entry points get their conversation from openConversation, which starts one, finds one or
 * refuses. A message is stored and announced first; then the cards shown earlier are used to work
 * out what its text refers to. The reply runs in the background under whoever handles the
 * conversation at that moment, while the sender gets a receipt straight away. The clientKey ties a
 * repeated send to the message already stored.
 */
import type { ConciergeMessageCard, SendMessageResponse } from '@core/features/concierge/types';
import { z } from 'zod';
import { decline, refuse } from '../../kit/answer.ts';
import type { Exchange } from '../../kit/types.ts';
import { issueUploadUrl, requireUploadedFile } from '../uploads/storage.ts';
import { playAiTurn } from './ai-turn.ts';
import { inContext } from './answers/in-context.ts';
import type { Question } from './answers/types.ts';
import {
  announce,
  type Conversation,
  conversationsOf,
  requireConversation,
  type StoredMessage,
  startConversation,
  storeMessage,
  toRestMessage,
} from './conversations.ts';
import { inBackground, settings } from './pace.ts';
import { playAgentTurn, playCxAgentTurn } from './support.ts';

/**
 * Compared with the string's length, so an emoji usually counts as two or more.
 */
const MAX_MESSAGE_LENGTH = 4000;
const MAX_ATTACHMENT_BYTES = 10 * 1024 * 1024;

const record = z.record(z.string(), z.unknown());

/**
 * Unknown keys are rejected. The message itself may be empty, since attachments can be sent
 * without text, but a list of attachments that is present must hold at least one id.
 */
export const messageBody = z.strictObject({
  message: z.string(),
  clientKey: z.string().min(1),
  channel: z.string().optional(),
  conversationId: z.string().optional(),
  metadata: record.optional(),
  contextMetadata: record.optional(),
  attachmentIds: z.array(z.string()).min(1).optional(),
});

export const attachmentBody = z.strictObject({
  fileName: z.string().min(1),
  contentType: z.string().min(1),
  conversationId: z.string().optional(),
});

function openConversation(exchange: Exchange, id: string | undefined): Conversation {
  // Checked first, so maintenance also stops messages to conversations that are already open.
  if (settings(exchange.world).isUnderMaintenance) {
    throw decline('CONCIERGE_UNAVAILABLE', 'The Concierge is temporarily unavailable.', 503);
  }
  if (!id) return startConversation(exchange.world, exchange.memberId);
  const conversation = requireConversation(exchange, id);
  if (conversation.closedAt) throw decline('CONVERSATION_CLOSED', 'This conversation has been closed.', 409);
  return conversation;
}

export function createAttachment(exchange: Exchange<z.infer<typeof attachmentBody>>) {
  const { fileName, contentType, conversationId } = exchange.body;
  // Any image type passes, but a PDF must match to the end: "application/pdf; v=1" is declined.
  // The check comes before openConversation so that a declined file does not start a conversation.
  if (!/^(image\/|application\/pdf$)/.test(contentType)) {
    throw decline('UNSUPPORTED_ATTACHMENT', 'Only photos and PDFs can be attached.', 415);
  }
  // Without a conversationId this starts a conversation, and its id goes back to the client so
  // that the message can follow in the same one.
  const { id } = openConversation(exchange, conversationId);
  const { uploadId, signedUrl } = issueUploadUrl(exchange, { fileName, contentType, maxBytes: MAX_ATTACHMENT_BYTES });
  return { attachmentId: uploadId, conversationId: id, uploadUrl: signedUrl };
}

function receiptOf(exchange: Exchange, { id }: Conversation, message: StoredMessage): SendMessageResponse {
  const { messageId, seq, attachments } = toRestMessage(exchange, message);
  return { conversationId: id, messageId, seq, attachments };
}

/**
 * Parsing fails quietly on messages with no such context, which lets latestPickupId skip them and
 * take the newest id there is.
 */
const pickupDisplay = z.object({ pickupDisplay: z.object({ id: z.string() }) });

const latestPickupId = ({ messages }: Conversation) =>
  messages
    .map(({ contextMetadata }) => pickupDisplay.safeParse(contextMetadata).data?.pickupDisplay.id)
    .findLast(Boolean);

const ORDINALS = ['first', 'second', 'third'];
/**
 * Gives a zero-based place, or -1 when there is none: "book the second one" gives 1. The match is
 * case-sensitive and expects lower case.
 */
const ordinalIn = (text: string) => ORDINALS.findIndex((word) => text.includes(`the ${word}`));

type Said = Pick<Conversation, 'messages'>;

/** Of the last answer that had any: the member may have said thanks in between. */
const latestCards = ({ messages }: Said) => messages.findLast(({ cards }) => cards?.length)?.cards ?? [];

const merchantIdsIn = (cards: ConciergeMessageCard[]) =>
  cards.flatMap(({ action }) => /\/\/(?:merchant|restaurants)\/([\w-]+)/.exec(action.url)?.[1] ?? []);

/** The place of an earlier answer that "Is it open?" or "Book the second one" is about. */
export function referredMerchantId(text: string, said: Said): string | undefined {
  // An ordinal looks back to the last message that had cards, even if others came after it. A word
  // like "it" looks only at the latest outbound message, and then means its first merchant.
  const ordinal = ordinalIn(text);
  if (ordinal >= 0) return merchantIdsIn(latestCards(said))[ordinal];
  const [latest] = merchantIdsIn(said.messages.findLast(({ type }) => type === 'outbound')?.cards ?? []);
  // The lookbehinds keep out phrases that point to no place: "that's it" and "is there parking"
  // give undefined, while "do they have parking" gives the latest merchant.
  return /\b((?<!that's )it|they|their|that (one|place)|(?<!(is|are) )there)\b/.test(text) ? latest : undefined;
}

/** What "Book the second one" is about where no places were shown, such as a class or an event. */
export function pickedCard(text: string, said: Said): ConciergeMessageCard | undefined {
  const cards = latestCards(said);
  // A single card is no choice to pick from, and cards with merchants are left to
  // referredMerchantId. Without an ordinal the index is -1, which yields undefined.
  return cards.length < 2 || merchantIdsIn(cards).length > 0 ? undefined : cards[ordinalIn(text)];
}

export function receiveMessage(exchange: Exchange<z.infer<typeof messageBody>>): SendMessageResponse {
  const { world, memberId } = exchange;
  const { message: body, clientKey, conversationId, contextMetadata, attachmentIds = [] } = exchange.body;
  // Searches all of the member's conversations, because the first send may have started one whose
  // id the client never received. Returning here, ahead of the other checks, means that a retry
  // gets the same receipt and causes no second reply, even if the conversation has closed since.
  for (const earlier of conversationsOf(world, memberId)) {
    const repeated = earlier.messages.find((message) => message.clientKey === clientKey);
    if (repeated) return receiptOf(exchange, earlier, repeated);
  }
  if (!body.trim() && attachmentIds.length === 0) throw refuse({ status: 400, code: 'EMPTY_MESSAGE' });
  if (body.length > MAX_MESSAGE_LENGTH) throw decline('MESSAGE_TOO_LONG', 'That message is too long to send.');

  // Runs before openConversation, so an attachment that is refused leaves no new conversation
  // behind.
  const attachments = attachmentIds.map((attachmentId) => {
    const { fileName, contentType } = requireUploadedFile(exchange, attachmentId);
    return { attachmentId, name: fileName, mimeType: contentType };
  });
  const conversation = openConversation(exchange, conversationId);
  const message = storeMessage(world, conversation, { type: 'inbound', body, clientKey, contextMetadata, attachments });
  announce(world, conversation, { type: 'message', message: toRestMessage(exchange, message) });

  const text = inContext(conversation.messages.flatMap(({ type, body }) => (type === 'inbound' ? (body ?? '') : [])));
  const picked = pickedCard(text, conversation);
  // A picked card rules out a place. Otherwise a merchant named by the text wins over the one that
  // the member's latest context shows.
  const question: Question = {
    ...exchange,
    text,
    picked,
    pickupId: picked ? undefined : (referredMerchantId(text, conversation) ?? latestPickupId(conversation)),
    attachmentCount: attachments.length,
  };
  inBackground(world, conversation, async (pause) => {
    // The handler is read when the background work runs. During 'queue' no branch matches, so the
    // message stays stored without a reply of its own.
    if (conversation.handler === 'ai') await playAiTurn(question, conversation, clientKey, pause);
    else if (conversation.handler === 'cx_agent') await playCxAgentTurn(question, conversation, pause);
    else if (conversation.handler === 'agent') await playAgentTurn(question, conversation, pause);
  });
  return receiptOf(exchange, conversation, message);
}

import type { RestMessage } from '@core/features/concierge/types';
import { isRecord } from '@core/services/utilities/is-record';
import { createEntityAdapter, type Dispatch } from '@reduxjs/toolkit';
import { removeConversationThinking, removeConversationTyping } from './state';
import type {
  ConciergeMessage,
  ConciergePickup,
  ConversationMessagesData,
  EscalationState,
  PickupDisplay,
} from './types';
import { isSafeLink } from './utilities/links';

export const KnownMetadataMessageSubtypes = [
  'escalation_started',
  'escalation_routed',
  'agent_connected',
  'escalation_ended',
] as const;
export const EscalationTypes = ['cx_agent', 'live', 'ticket'] as const;
const OUTBOUND_SUBTYPES = ['ai', 'human-agent', 'quiq-system'] as const;

export const ESCALATION_STATE_AI: EscalationState = { status: 'ai' };

/** A message that the service hasn't numbered yet sorts after all that it has. */
export const messageSortValue = ({ seq, timestamp }: ConciergeMessage) =>
  typeof seq === 'number' ? seq : Date.parse(timestamp) || 0;

export const compareTimestamps = (a: { timestamp: string }, b: { timestamp: string }) =>
  Number(a.timestamp > b.timestamp) - Number(a.timestamp < b.timestamp);

export const messagesAdapter = createEntityAdapter<ConciergeMessage>({
  sortComparer: (a, b) => messageSortValue(a) - messageSortValue(b) || compareTimestamps(a, b),
});

/** Oldest first. */
export const listMessages = (data: ConversationMessagesData | undefined): ConciergeMessage[] =>
  data ? data.ids.map((id) => data.entities[id] as ConciergeMessage) : [];

/** A failed send stays at the end of the list, but the service never saw it. */
export const lastDeliveredMessage = (data: ConversationMessagesData | undefined) =>
  listMessages(data).findLast(({ state }) => state !== 'failed');

export const isInboundMessage = ({ type }: ConciergeMessage) => type === 'inbound';
export const isAiMessage = ({ type, subtype }: ConciergeMessage) => type === 'outbound' && subtype === 'ai';
export const isHumanAgentMessage = ({ type, subtype }: ConciergeMessage) =>
  type === 'outbound' && subtype === 'human-agent';
export const isMetadataMessage = ({ type }: ConciergeMessage) => type === 'outbound-metadata';
export const isFinalAiMessage = (message: ConciergeMessage) => isAiMessage(message) && !message.isIntermediate;

export const isAiFeedbackEligible = (message: ConciergeMessage) =>
  isFinalAiMessage(message) && !message.isError && message.text !== '';

const endsWaitForAgent = (message: ConciergeMessage) =>
  isMetadataMessage(message) && (message.subtype === 'agent_connected' || message.subtype === 'escalation_ended');

export const messageClearsThinking = (message: ConciergeMessage) =>
  isFinalAiMessage(message) ||
  endsWaitForAgent(message) ||
  (isMetadataMessage(message) && message.subtype === 'escalation_routed' && message.escalationType === 'ticket');

export const messageClearsTyping = (message: ConciergeMessage) =>
  isHumanAgentMessage(message) || isFinalAiMessage(message) || endsWaitForAgent(message);

export function isAwaitingAiReply({ status }: EscalationState, last: ConciergeMessage | undefined): boolean {
  if (status !== 'ai' || !last) return false;
  return isInboundMessage(last) || (isAiMessage(last) && last.isIntermediate === true);
}

export function clearWorkingIndicatorsForMessage(
  dispatch: Dispatch,
  conversationId: string,
  message: ConciergeMessage,
) {
  const clearedThinking = messageClearsThinking(message);
  const clearedTyping = messageClearsTyping(message);
  if (clearedThinking) dispatch(removeConversationThinking(conversationId));
  if (clearedTyping) dispatch(removeConversationTyping(conversationId));
  return { clearedThinking, clearedTyping };
}

export function buildPickupContextMetadata({ pickup }: ConciergePickup): Record<string, unknown> {
  const { type, id, title, subtitle, imageUrl, category, metafields } = pickup;
  return {
    context: [{ type, id, title }],
    pickupDisplay: { id, title, subtitle, imageUrl, category, type },
    ...(metafields && { metafields }),
  };
}

const textOf = (value: unknown) => (typeof value === 'string' ? value : '');

export function parsePickupFromContextMetadata(metadata?: Record<string, unknown> | null): PickupDisplay | null {
  if (!isRecord(metadata?.pickupDisplay)) return null;
  const { id, title, type, subtitle, category, imageUrl } = metadata.pickupDisplay;
  if (typeof id !== 'string' || typeof title !== 'string' || typeof type !== 'string') return null;
  return {
    id,
    title,
    type,
    subtitle: textOf(subtitle),
    category: textOf(category),
    ...(typeof imageUrl === 'string' && { imageUrl }),
  };
}

const listOf = <Item>(list: Item[] | undefined) => (Array.isArray(list) ? list.filter(isRecord) : []) as Item[];

/** Null for an item that the chat doesn't show. */
export function toMessageFromRest(rest: RestMessage, conversationId: string): ConciergeMessage | null {
  if (typeof rest?.messageId !== 'string') return null;
  const attachments = listOf(rest.attachments);
  const common = {
    id: rest.messageId,
    conversationId,
    text: textOf(rest.body),
    timestamp: textOf(rest.createdAt),
    seq: rest.seq,
    attachmentIds: attachments.length > 0 ? attachments.map(({ attachmentId }) => attachmentId) : null,
    attachments: attachments.length > 0 ? attachments : null,
  };

  if (rest.type === 'inbound') {
    const pickup = parsePickupFromContextMetadata(rest.contextMetadata);
    return { ...common, type: 'inbound', subtype: null, clientKey: rest.clientKey, state: 'sent', pickup };
  }
  const event = KnownMetadataMessageSubtypes.find((known) => known === rest.subtype);
  if (rest.type === 'outbound-metadata' && event) {
    const escalationType = EscalationTypes.find((known) => known === rest.escalationType);
    return { ...common, type: 'outbound-metadata', subtype: event, escalationType, agentName: rest.agentName };
  }
  const subtype = OUTBOUND_SUBTYPES.find((known) => known === rest.subtype);
  if (rest.type !== 'outbound' || !subtype) return null;
  const { isIntermediate, isError, agentName, feedback } = rest;
  const cards = listOf(rest.cards).filter(
    ({ title, action }) => textOf(title) && textOf(action?.label) && isSafeLink(textOf(action.url)),
  );
  return { ...common, type: 'outbound', subtype, isIntermediate, isError, agentName, feedback, cards };
}

type OptimisticFields = Pick<
  ConciergeMessage,
  'id' | 'conversationId' | 'clientKey' | 'text' | 'state' | 'seq' | 'pickup' | 'attachmentIds' | 'attachments'
>;

export const makeOptimisticInboundMessage = (fields: OptimisticFields): ConciergeMessage => ({
  ...fields,
  timestamp: new Date().toISOString(),
  type: 'inbound',
  subtype: null,
  pickup: fields.pickup ?? null,
  attachmentIds: fields.attachmentIds ?? null,
  attachments: fields.attachments ?? null,
});

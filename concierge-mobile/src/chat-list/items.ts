import { isAwaitingAiReply, isMetadataMessage, lastDeliveredMessage, listMessages } from '../messages';
import { CONCIERGE_TEXT } from '../texts';
import type { ConciergeMessage, ConversationMessagesData, EscalationState, ThinkingState } from '../types';
import { describeEscalationView, type EscalationPhase } from './escalation';

export type DividerType = 'agentConnected' | 'cxAgentHold' | 'conversationEnded';

export type ChatListItem = { key: string } & (
  | {
      kind: 'message';
      message: ConciergeMessage;
      /**
       * The answer is still arriving. Its row reads the text with `useStreamingText`, so that a chunk doesn't rebuild
       * the list. The finished message takes its place under the same key.
       */
      isPartial?: boolean;
    }
  | { kind: 'divider'; dividerType: DividerType; closedAt?: string }
  | { kind: 'thinking'; thinking: ThinkingState }
  | { kind: 'typing' }
  | { kind: 'escalationIndicator'; icon: string; text: string }
  | { kind: 'queueCard' }
  | { kind: 'ticket'; showCard: boolean }
);

export interface DerivedChatState {
  /** Oldest first. */
  items: ChatListItem[];
  lastMessageId?: string;
  lastOutbound?: ConciergeMessage;
  lastStreamableId?: string;
  showClosedFooter: boolean;
  lastInSenderRunIds: Set<string>;
}

export interface ChatListInput {
  data: ConversationMessagesData | undefined;
  escalation: EscalationState;
  phase: EscalationPhase;
  thinking?: ThinkingState;
  isTyping?: boolean;
  timedOutAt?: string;
  /** The ids of the answers that are arriving in chunks. */
  streamingIds?: string[];
}

const EMPTY_CHAT: DerivedChatState = { items: [], showClosedFooter: false, lastInSenderRunIds: new Set() };

export const makeCxaiHandoffMessage = (
  key: string,
  conversationId: string,
  timestamp: string,
  route: 'live' | 'ticket',
): ConciergeMessage => ({
  id: `cx-handoff-${key}`,
  conversationId,
  timestamp,
  type: 'outbound',
  subtype: 'human-agent',
  text: route === 'live' ? CONCIERGE_TEXT.CX_AI_HANDOFF_LIVE : CONCIERGE_TEXT.CX_AI_HANDOFF_TICKET,
  agentName: 'Zelk Agent',
  attachmentIds: null,
  attachments: null,
});

export const makeTimeoutNoticeMessage = (conversationId: string, timestamp: string): ConciergeMessage => ({
  id: `concierge-timeout-${conversationId}`,
  conversationId,
  timestamp,
  type: 'outbound',
  subtype: 'quiq-system',
  text: CONCIERGE_TEXT.THINKING_TIMEOUT,
});

export const isStreamable = ({ type, subtype }: ConciergeMessage) =>
  type === 'outbound' && (subtype === 'ai' || subtype === 'quiq-system');

/** Whether the newest answer is revealed gradually: only one that arrived after `streamStartMs` is. */
export function deriveStreamingTransition(
  { lastOutbound, lastStreamableId }: Pick<DerivedChatState, 'lastOutbound' | 'lastStreamableId'>,
  lastSeenOutboundId: string | null | undefined,
  streamStartMs: number | null,
) {
  if (streamStartMs === null || !lastOutbound || lastOutbound.id === lastSeenOutboundId) {
    return { lastSeenOutboundId, setStreaming: false };
  }
  const setStreaming = lastOutbound.id === lastStreamableId && Date.parse(lastOutbound.timestamp) >= streamStartMs;
  return { lastSeenOutboundId: lastOutbound.id, setStreaming };
}

interface Insertion<Item> {
  /** In the list as it was before any insertion. */
  index: number;
  items: Item[];
}

export function applyInsertionsDescending<Item>(list: Item[], insertions: Insertion<Item>[]): void {
  const fromTheEnd = [...insertions].reverse().sort((a, b) => b.index - a.index);
  for (const { index, items } of fromTheEnd) list.splice(index, 0, ...items);
}

const itemsByMessage = new WeakMap<ConciergeMessage, ChatListItem>();

/** The same item for the same message, so that rows that haven't changed don't render again. */
function messageItem(message: ConciergeMessage): ChatListItem {
  const item = itemsByMessage.get(message) ?? { kind: 'message', key: message.clientKey ?? message.id, message };
  itemsByMessage.set(message, item);
  return item;
}

/** What stands in the list where an escalation event happened. */
function eventItems(
  { id, conversationId, timestamp, subtype, escalationType }: ConciergeMessage,
  wasWithCxai: boolean,
) {
  const divider = (dividerType: DividerType): ChatListItem[] => [{ kind: 'divider', key: id, dividerType }];
  if (subtype === 'agent_connected') return divider('agentConnected');
  if (subtype !== 'escalation_routed' || !escalationType) return [];
  if (escalationType === 'cx_agent') return divider('cxAgentHold');
  return wasWithCxai ? [messageItem(makeCxaiHandoffMessage(id, conversationId, timestamp, escalationType))] : [];
}

function escalationItems({ data, escalation, phase }: ChatListInput, hasAgentWritten: boolean): ChatListItem[] {
  const { hasAgentConnected, route } = describeEscalationView(escalation, phase);
  const isClosed = escalation.status === 'closed';
  const isWaiting = !hasAgentConnected && !(escalation.status === 'cx_ai' && hasAgentWritten);
  // A ticket closes its conversation at once, and its steps play on.
  const showsProgress = isClosed ? route === 'ticket' : isWaiting;
  const items: ChatListItem[] = [];
  if (showsProgress && phase.indicator)
    items.push({ kind: 'escalationIndicator', key: 'progress', ...phase.indicator });
  if (showsProgress && phase.showQueueCard) items.push({ kind: 'queueCard', key: 'queue' });
  if (phase.ticketFlowStage) items.push({ kind: 'ticket', key: 'ticket', showCard: phase.ticketFlowStage === 'card' });
  if (isClosed && !phase.hideCloseDivider) {
    items.push({ kind: 'divider', key: 'ended', dividerType: 'conversationEnded', closedAt: data?.closedAt });
  }
  return items;
}

function waitingItems(input: ChatListInput, last: ConciergeMessage): ChatListItem[] {
  const { data, escalation, thinking, isTyping, timedOutAt, streamingIds = [] } = input;
  const { conversationId, timestamp } = last;
  const partials = streamingIds
    .filter((id) => !data?.entities[id])
    .map((id): ChatListItem => {
      const message = { id, conversationId, timestamp, type: 'outbound', subtype: 'ai', text: '' } as const;
      return { kind: 'message', key: id, message, isPartial: true };
    });
  if (partials.length > 0) return partials;
  // Once a person has taken over, the member has no reason to send it again.
  if (timedOutAt && isAwaitingAiReply(escalation, lastDeliveredMessage(data)))
    return [messageItem(makeTimeoutNoticeMessage(conversationId, timedOutAt))];
  if (thinking && escalation.status === 'ai') return [{ kind: 'thinking', key: 'thinking', thinking }];
  return isTyping ? [{ kind: 'typing', key: 'typing' }] : [];
}

const senderOf = (item: ChatListItem | undefined) =>
  item?.kind === 'message' && `${item.message.subtype} ${item.message.agentName}`;

export function buildChatListItems(input: ChatListInput): DerivedChatState {
  const messages = listMessages(input.data);
  const last = messages.at(-1);
  if (!last) return EMPTY_CHAT;

  const items: ChatListItem[] = [];
  const insertions: Insertion<ChatListItem>[] = [];
  let isWithCxai = false;
  let hasAgentWritten = false;
  for (const message of messages) {
    if (!isMetadataMessage(message)) {
      items.push(messageItem(message));
      hasAgentWritten ||= message.subtype === 'human-agent';
      continue;
    }
    insertions.push({ index: items.length, items: eventItems(message, isWithCxai) });
    if (message.subtype !== 'escalation_started') isWithCxai = message.escalationType === 'cx_agent';
    hasAgentWritten = false;
  }
  applyInsertionsDescending(items, insertions);
  items.push(...waitingItems(input, last), ...escalationItems(input, hasAgentWritten));

  const runEnds = items.flatMap((item, index) =>
    item.kind === 'message' && senderOf(item) !== senderOf(items[index + 1]) ? item.message.id : [],
  );
  return {
    items,
    lastMessageId: last.id,
    lastOutbound: messages.findLast(({ type }) => type === 'outbound'),
    lastStreamableId: messages.findLast(isStreamable)?.id,
    showClosedFooter: input.escalation.status === 'closed' && !input.phase.hideCloseDivider,
    lastInSenderRunIds: new Set(runEnds),
  };
}

// What the concierge service sends, over HTTP and over the real-time channel.

export type EscalationType = 'cx_agent' | 'live' | 'ticket';
export type OutboundSubtype = 'ai' | 'human-agent' | 'quiq-system';
export type MetadataSubtype = 'escalation_started' | 'escalation_routed' | 'agent_connected' | 'escalation_ended';
export type ConversationStatus = 'open' | 'closed';
export type FeedbackRating = 'positive' | 'negative';

export interface ConciergeAttachment {
  name: string;
  mimeType?: string;
  /** A signed address that expires. */
  remoteUrl?: string;
  /** The file on this device, while the upload runs. */
  localUri?: string;
}

/** Something to act on, shown under an answer. It has a picture or an icon. */
export interface ConciergeMessageCard {
  id: string;
  title: string;
  subtitle?: string;
  /** What the member gets, such as "3X points". */
  highlight?: string;
  imageUrl?: string;
  icon?: string;
  /** Open `url` with `onLinkPress`, like a link in the text. */
  action: { label: string; url: string };
}

export interface RestMessage {
  messageId: string;
  /** Counts from 1 within the conversation. */
  seq?: number;
  createdAt: string;
  /** The service also keeps other kinds, such as notes between agents, which the chat doesn't show. */
  type: 'inbound' | 'outbound' | 'outbound-metadata' | (string & {});
  subtype?: OutboundSubtype | MetadataSubtype | (string & {});
  body?: string;
  clientKey?: string;
  escalationType?: EscalationType;
  isIntermediate?: boolean;
  isError?: boolean;
  agentName?: string;
  contextMetadata?: Record<string, unknown>;
  attachments?: (ConciergeAttachment & { attachmentId: string })[];
  cards?: ConciergeMessageCard[];
  feedback?: FeedbackRating | null;
}

/** The newest messages come first; `offset` counts back from them. */
export interface RestMessagesPage {
  messages?: RestMessage[];
  status?: string;
  closedAt?: string;
  hasUnread?: boolean;
}

export interface RestConversation {
  conversationId: string;
  lastMessageBody?: string;
  lastMessagePreview?: string;
  summary?: string;
  lastMessageTimestamp?: string;
  lastMessageAt?: string;
  hasUnread?: boolean;
  channel?: string;
  unreadCount?: number;
  messageCount?: number;
  lastMessageDirection?: string;
}

export interface SendMessageResponse {
  conversationId: string;
  messageId: string;
  seq?: number;
  attachments?: RestMessage['attachments'];
}

/** `clientKey` names the send that a turn answers, so that it can be placed before that send's response arrives. */
export type ConciergePublication = { conversationId: string } & (
  | { type: 'message'; message: RestMessage }
  | { type: 'thinking'; clientKey?: string; status: string; states: string[] }
  | { type: 'typing' }
  /** One piece of the answer that will arrive whole as the message `messageId`. `seq` counts from 0. */
  | { type: 'answer_partial'; messageId: string; seq: number; delta: string }
  | { type: 'conversation_closed'; closedAt: string }
);

export interface ConciergeInfo {
  id: string;
  name: string;
  isUnderMaintenance?: boolean;
}

export interface SuggestedPrompt {
  id: string;
  text: string;
  /** One of the upper-case benefit categories, such as DINING, or "pickup". */
  category?: string;
}

export interface ConciergePickupRecord {
  type: string;
  id: string;
  title: string;
  subtitle: string;
  imageUrl?: string;
  category: string;
  thumbnailUrl?: string;
  metafields?: Record<string, unknown>;
}

/** What a link's `ctx` stands for. */
export interface DeeplinkContext {
  pickup?: ConciergePickupRecord;
  initialMessage?: string;
}

export interface ConciergeSearchResult {
  resultType: 'action' | 'routes' | 'merchant' | (string & {});
  id: string;
  name: string;
  description?: string;
  category?: string;
  imageUrl?: string;
  /** The description with the matching words in `<b>`. */
  extractiveSummary?: string;
  /** A destination has the app link that opens it in `url`. */
  resultData?: { subcategory?: string; url?: string };
}

import type {
  ConciergeAttachment,
  ConciergeMessageCard,
  ConciergePickupRecord,
  ConversationStatus,
  EscalationType,
  FeedbackRating,
  MetadataSubtype,
  OutboundSubtype,
  SuggestedPrompt,
} from '@core/features/concierge/types';
import type { LocalFile } from '@platform/file-picker/types';
import type { EntityState } from '@reduxjs/toolkit';

export interface ConciergeConversation {
  /** The client key of the first message, until the service has assigned an id. */
  id: string;
  title: string;
  lastMessage: string;
  summary: string;
  timestamp: string;
  status: ConversationStatus;
  hasUnread: boolean;
  metadata: {
    channel?: string;
    unreadCount?: number;
    messageCount?: number;
    lastMessageDirection?: string;
    closedAt?: string;
  };
}

export interface ConciergeMessage {
  id: string;
  conversationId: string;
  clientKey?: string;
  /** Markdown in an AI answer. */
  text: string;
  timestamp: string;
  seq?: number;
  /** From the service's side: `inbound` is what the member wrote. */
  type: 'inbound' | 'outbound' | 'outbound-metadata';
  subtype: OutboundSubtype | MetadataSubtype | null;
  escalationType?: EscalationType;
  /** An AI message of a turn that is still running. */
  isIntermediate?: boolean;
  /** The turn failed, and the member may retry it. */
  isError?: boolean;
  /** Delivery of the member's own message. */
  state?: 'sending' | 'sent' | 'failed';
  pickup?: ConciergePickupRecord | null;
  attachmentIds?: string[] | null;
  attachments?: ConciergeAttachment[] | null;
  agentName?: string;
  cards?: ConciergeMessageCard[];
  feedback?: FeedbackRating | null;
}

export type PickupDisplay = Omit<ConciergePickupRecord, 'thumbnailUrl' | 'metafields'>;

/** A merchant that a screen hands to the chat, with the prompts that go with it. */
export interface ConciergePickup {
  pickup: ConciergePickupRecord;
  prompts?: SuggestedPrompt[];
}

export interface ConciergeOpenParams {
  source?: string;
  pickup?: ConciergePickup;
  initialMessage?: { message: string; shouldSend: boolean };
  shouldOpenNewConversation?: boolean;
  conversationId?: string;
  ctx?: string;
}

export interface ThinkingState {
  status: string;
  states: string[];
}

export interface StreamingAnswer {
  conversationId: string;
  /** The chunks before `nextSeq`, joined. */
  text: string;
  nextSeq: number;
  /** Chunks that arrived ahead of their turn. */
  buffered: Record<number, string>;
}

export interface InputDraft {
  value: string;
  /** False while the composer has yet to show a text that the app put there. */
  hasConsumed: boolean;
  /** The chat was opened with this text, and the member hasn't changed it. */
  isSuggestion?: boolean;
  /** What the member was writing when a suggestion took its place. It comes back once that one is gone. */
  replaced?: string;
}

export interface PendingAttachment {
  /** The file's address on the device. */
  id: string;
  /** The chat whose next message it goes with; null for a new one. */
  conversationId: string | null;
  file: LocalFile;
  uploadState?: 'uploading' | 'failed';
  /** From 0 to 100. */
  uploadProgress?: number;
}

export interface ConnectionError {
  type: 'connection_lost' | 'auth_expired';
  message: string;
}

export type ConciergeFeatureName =
  | 'search'
  | 'interstitial'
  | 'thinkingTimeout'
  | 'unreadTracking'
  | 'closeConversation'
  | 'privacyPolicy'
  | 'deeplinks'
  | 'attachments'
  | 'settings';

export interface FeatureSettings {
  enabled?: boolean;
  /** Only `thinkingTimeout` has one. */
  timeoutMs?: number;
}

export interface ConciergeConfig {
  pathPrefix: string;
  /** The app's API host when absent. */
  baseUrl?: string;
  userFirstName?: string;
  /** `{name}` stands for the concierge's name. */
  welcomeSubtitle?: string;
  additionalContextMetadata?: Record<string, unknown>;
  merchantData?: { type?: string };
  features: Partial<Record<ConciergeFeatureName, FeatureSettings>> &
    Record<'search' | 'unreadTracking', FeatureSettings>;
  isZelkEmployee?: boolean;
  isPortalAdmin?: boolean;
}

export interface ConciergeAuth {
  accessToken: string;
  zelkMemberId?: string;
  merchantGroupCatalogId?: string;
  /** Resolves to a token that is valid now. Without it the channel uses the newest `accessToken`. */
  getAccessToken?: () => Promise<string>;
}

export interface ConversationListData extends EntityState<ConciergeConversation, string> {
  hasMore: boolean;
}

export interface ConversationMessagesData extends EntityState<ConciergeMessage, string> {
  hasMore: boolean;
  /** Stays the same when a new conversation gets its service id, so it can key the list. */
  stableConversationId: string;
  status: ConversationStatus;
  closedAt?: string;
  hasUnread?: boolean;
}

export interface EscalationState {
  status: 'ai' | 'cx_ai' | 'escalation_started' | 'escalation_routed' | 'closed';
  route?: 'live' | 'ticket';
  stage?: 'connected_to_agent';
  /** The escalation went through the support AI agent first. */
  viaCxai?: boolean;
  startedAt?: string;
  routedAt?: string;
}

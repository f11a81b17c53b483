import { safeLogger } from './utilities/log';

export interface ConciergeConversationEvent {
  type: 'conversationCreated' | 'aiTurnComplete' | 'agentMessageReceived';
  conversationId: string;
}

type Listener = (event: ConciergeConversationEvent) => void;

const listeners = new Set<Listener>();

export function subscribeConciergeConversationEvents(listener: Listener): () => void {
  listeners.add(listener);
  return () => void listeners.delete(listener);
}

export function emitConciergeConversationEvent(event: ConciergeConversationEvent): void {
  for (const listener of [...listeners]) {
    try {
      listener(event);
    } catch (error) {
      safeLogger.error('[ConversationEvents] A listener failed', error);
    }
  }
}

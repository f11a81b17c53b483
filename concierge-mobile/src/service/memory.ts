// What the service layer remembers outside the store. All of it is forgotten when the concierge is reset.

/** Conversation id to the JSON of the host's context metadata that the service already has. */
export const lastSentContextMetadata = new Map<string, string>();
/** Client key to the JSON of the host's context metadata that is on its way. */
export const pendingContextMetadata = new Map<string, string>();
/** Service id to the pending key under which the conversation's messages were first cached, and stay. */
export const messageCacheAliases = new Map<string, string>();

let sessionGeneration = 0;

export function _resetLastSentContextMetadata(): void {
  lastSentContextMetadata.clear();
  pendingContextMetadata.clear();
}

export const clearMessageCacheAliases = () => messageCacheAliases.clear();

export function endSession(): void {
  sessionGeneration += 1;
}

/** Returns a test that fails after a reset, so that late work can't reach the next member. */
export function watchSession(): () => boolean {
  const generation = sessionGeneration;
  return () => generation === sessionGeneration;
}

/** The service's id for a key that was pending, else the key itself. */
export function serviceIdOf(key: string): string {
  return [...messageCacheAliases].find(([, pendingKey]) => pendingKey === key)?.[0] ?? key;
}

import { useAppDispatch } from '@core/features/store/hooks';
import type { RootState } from '@core/features/store/slices';
import { useCallback, useEffect, useEffectEvent } from 'react';
import { useSelector } from 'react-redux';
import { type ConciergeConversationEvent, subscribeConciergeConversationEvents } from '../conversation-events';
import { selectConcierge, selectConnectionState, selectCurrentConversationId, setCurrentConversation } from '../state';

export function useSetCurrentConversation() {
  const dispatch = useAppDispatch();
  return useCallback((id: string | null) => void dispatch(setCurrentConversation(id)), [dispatch]);
}

export function useCurrentConversation() {
  const id = useSelector(selectCurrentConversationId);
  return { hasConversation: Boolean(id), id, setCurrentConversation: useSetCurrentConversation() };
}

export const useConnectionState = () => useSelector(selectConnectionState);

export type ViewState = 'loading' | 'chat' | 'search' | 'welcome';

export function selectViewState(root: RootState): ViewState {
  const { isCtxResolving, currentConversationId, pendingOpenParams, config, welcomeInput } = selectConcierge(root);
  if (isCtxResolving) return 'loading';
  if (currentConversationId || pendingOpenParams?.params.conversationId) return 'chat';
  return config?.features.search.enabled && welcomeInput.value.trim() ? 'search' : 'welcome';
}

export const useViewState = () => useSelector(selectViewState);

export const useConciergeContextualSummary = (key: string): string | undefined =>
  useSelector((state) => selectConcierge(state).contextualSummaries[key]);

type Handler = (conversationId: string) => void;

export function useConciergeConversationEvents(handlers: {
  onConversationCreated?: Handler;
  onAiTurnComplete?: Handler;
  onAgentMessageReceived?: Handler;
}): void {
  const onEvent = useEffectEvent(({ type, conversationId }: ConciergeConversationEvent) => {
    if (type === 'conversationCreated') handlers.onConversationCreated?.(conversationId);
    else if (type === 'agentMessageReceived') handlers.onAgentMessageReceived?.(conversationId);
    else handlers.onAiTurnComplete?.(conversationId);
  });
  useEffect(() => subscribeConciergeConversationEvents((event) => onEvent(event)), []);
}

/** Label and value of each line of the staff's debug sheet. It holds no token. */
export function useConciergeDebugInfo(): { label: string; value: string }[] {
  const { conciergeId, currentConversationId, isConnected, connectionError, config } = useSelector(selectConcierge);
  const features = Object.entries(config?.features ?? {}).flatMap(([name, { enabled }]) => (enabled ? name : []));
  return [
    { label: 'Concierge ID', value: conciergeId ?? 'None' },
    { label: 'Conversation ID', value: currentConversationId ?? 'None' },
    { label: 'Connection', value: isConnected ? 'Connected' : (connectionError?.message ?? 'Connecting') },
    { label: 'Service', value: `${config?.baseUrl ?? ''}${config?.pathPrefix ?? ''}` },
    { label: 'Features', value: features.join(', ') },
  ];
}

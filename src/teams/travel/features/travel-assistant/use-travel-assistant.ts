import { hasJsonWebTokenFormat } from '@travel/client-key';
import { useEffect, useEffectEvent, useState } from 'react';

interface Options {
  /** The booking's token for the chat. */
  componentClientKey?: string | null;
  /** The screen was opened to get help. */
  shouldOpenTravelAssistant: boolean;
}

/** Whether the chat about a booking is open. It opens only with a valid key, at once or when the key arrives. */
export function useTravelAssistant({ componentClientKey, shouldOpenTravelAssistant }: Options) {
  const [chatbotOpen, setChatbotOpen] = useState(false);
  const [chatIssueType, setChatIssueType] = useState<'other'>();

  function openChatbot() {
    if (hasJsonWebTokenFormat(componentClientKey)) setChatbotOpen(true);
  }

  const openAsAsked = useEffectEvent(() => {
    if (!shouldOpenTravelAssistant) return;
    setChatIssueType('other');
    openChatbot();
  });
  useEffect(() => openAsAsked(), [shouldOpenTravelAssistant, componentClientKey]);

  return { chatbotOpen, chatIssueType, openChatbot, closeChatbot: () => setChatbotOpen(false) };
}

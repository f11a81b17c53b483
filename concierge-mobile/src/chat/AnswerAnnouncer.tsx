import type { RootState } from '@core/features/store/slices';
import { Body } from '@kit/typography/families';
import { useState } from 'react';
import { AccessibilityInfo, Platform, StyleSheet } from 'react-native';
import { useStore } from 'react-redux';
import { useConciergeConversationEvents } from '../hooks/conversation';
import { removeMarkdown } from '../message/remove-markdown';
import { listMessages } from '../messages';
import { selectMessagesData } from '../service/conversations-api';

/** Has a screen reader say each answer, and what support writes. The list itself would repeat every streamed piece. */
export function AnswerAnnouncer({ conversationId }: { conversationId: string }) {
  const store = useStore<RootState>();
  const [answer, setAnswer] = useState('');
  function say(answeredId: string) {
    if (answeredId !== conversationId) return;
    // The member may have written on meanwhile.
    const messages = listMessages(selectMessagesData(store.getState(), conversationId));
    const text = removeMarkdown(messages.findLast(({ type }) => type === 'outbound')?.text);
    AccessibilityInfo.announceForAccessibility(text);
    setAnswer(text);
  }
  useConciergeConversationEvents({ onAiTurnComplete: say, onAgentMessageReceived: say });
  if (Platform.OS !== 'web') return null;
  return (
    <Body.Md aria-live="polite" style={styles.hidden}>
      {answer}
    </Body.Md>
  );
}

const styles = StyleSheet.create({
  hidden: { position: 'absolute', width: 1, height: 1, overflow: 'hidden', opacity: 0 },
});

import type { RootState } from '@core/features/store/slices';
import { SpokenMessage } from '@kit/typography/SpokenMessage';
import { useState } from 'react';
import { useStore } from 'react-redux';
import { useConciergeConversationEvents } from '../hooks/conversation';
import { removeMarkdown } from '../message/remove-markdown';
import { listMessages } from '../messages';
import { selectMessagesData } from '../service/conversations-api';
import type { ConciergeMessage } from '../types';

/** Has a screen reader say each answer with what can be done about it, and what support writes. The list itself would repeat every streamed piece. */
export function AnswerAnnouncer({ conversationId }: { conversationId: string }) {
  const store = useStore<RootState>();
  const [answer, setAnswer] = useState<ConciergeMessage>();
  function say(answeredId: string) {
    if (answeredId !== conversationId) return;
    // The member may have written on meanwhile.
    const messages = listMessages(selectMessagesData(store.getState(), conversationId));
    setAnswer(messages.findLast(({ type }) => type === 'outbound'));
  }
  useConciergeConversationEvents({ onAiTurnComplete: say, onAgentMessageReceived: say });
  const actions = (answer?.cards ?? []).map(({ title, action }) => `${action.label}, ${title}`);
  return <SpokenMessage id={answer?.id} text={[removeMarkdown(answer?.text), ...actions].filter(Boolean).join('\n')} />;
}

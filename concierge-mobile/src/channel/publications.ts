import type { ConciergePublication } from '@core/features/concierge/types';
import { withoutNulls } from '@core/services/network/without-nulls';
import { isRecord } from '@core/services/utilities/is-record';
import { emitConciergeConversationEvent } from '../conversation-events';
import { isFinalAiMessage, isHumanAgentMessage, toMessageFromRest } from '../messages';
import type { ConciergeThunk } from '../service/api';
import { settleTurn, storeMessage } from '../service/conversation-sync';
import { markConversationClosed, selectMessagesData } from '../service/conversations-api';
import {
  answerPartialApplied,
  isOnScreen,
  outboundMessageReceived,
  selectConcierge,
  setConversationTyping,
  updateConversationThinking,
} from '../state';
import type { ConciergeMessage } from '../types';

const receiveMessage =
  (message: ConciergeMessage): ConciergeThunk =>
  (dispatch, getState) => {
    const { conversationId } = message;
    // After a gap the channel catches up with answers that the member has opened and read meanwhile.
    const wasLoaded = selectMessagesData(getState(), conversationId)?.entities[message.id] !== undefined;
    dispatch(storeMessage(message));
    dispatch(settleTurn(message));
    const isNews = !wasLoaded || isOnScreen(selectConcierge(getState()), conversationId);
    if (message.type === 'outbound' && isNews) dispatch(outboundMessageReceived({ conversationId, message }));
    if (isFinalAiMessage(message)) emitConciergeConversationEvent({ type: 'aiTurnComplete', conversationId });
    if (isHumanAgentMessage(message)) emitConciergeConversationEvent({ type: 'agentMessageReceived', conversationId });
  };

/** Turns a publication into store actions. `received` collects message ids, because anything may arrive twice. */
export const receivePublication =
  (data: unknown, received: Set<string>): ConciergeThunk =>
  (dispatch, getState) => {
    if (!isRecord(data) || typeof data.conversationId !== 'string') return;
    // The fetcher does this for responses.
    const publication = withoutNulls(data) as ConciergePublication;
    const { conversationId } = publication;

    switch (publication.type) {
      case 'message': {
        const message = toMessageFromRest(publication.message, conversationId);
        if (!message || received.has(message.id)) return;
        received.add(message.id);
        return dispatch(receiveMessage(message));
      }
      case 'answer_partial': {
        const { messageId, seq, delta } = publication;
        const isFinished =
          received.has(messageId) || selectMessagesData(getState(), conversationId)?.entities[messageId];
        if (isFinished || !Number.isInteger(seq) || typeof delta !== 'string') return;
        return void dispatch(answerPartialApplied({ conversationId, messageId, seq, delta }));
      }
      case 'thinking': {
        const { clientKey, status = '', states = [] } = publication;
        return void dispatch(updateConversationThinking({ conversationId, clientKey, status, states }));
      }
      case 'typing':
        return void dispatch(setConversationTyping(conversationId));
      case 'conversation_closed':
        return dispatch(markConversationClosed(conversationId, publication.closedAt));
    }
  };

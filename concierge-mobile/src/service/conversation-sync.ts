import { clearDelivered } from '../composer/drafts';
import { emitConciergeConversationEvent } from '../conversation-events';
import { conversationsAdapter, makeConversation } from '../conversations';
import {
  clearWorkingIndicatorsForMessage,
  isMetadataMessage,
  lastDeliveredMessage,
  listMessages,
  messageClearsThinking,
  messagesAdapter,
} from '../messages';
import {
  clearConversationTimedOutAt,
  conversationAwaitingResponse,
  isPendingConversation,
  pendingConversationResolved,
  removeConversationThinking,
  selectConcierge,
  setConversationTimedOutAt,
  streamingAnswerCleared,
  updateConversationThinking,
} from '../state';
import type { ConciergeConversation, ConciergeMessage } from '../types';
import type { ConciergeThunk } from './api';
import {
  conversationsApi,
  editHistory,
  editMessages,
  markRead,
  refreshHistory,
  selectConversationRow,
  selectMessagesData,
} from './conversations-api';
import { messageCacheAliases, watchSession } from './memory';
import { putMessage } from './pages';

/** Moves a conversation from the client key of its first message to the id that the service gave it. */
export const replaceConversation =
  (pendingKey: string, conversation: ConciergeConversation, messages: ConciergeMessage[]): ConciergeThunk =>
  (dispatch, getState) => {
    const conversationId = conversation.id;
    const { conversationThinking, conversationTimedOutAt } = selectConcierge(getState());
    messageCacheAliases.set(conversationId, pendingKey);
    dispatch(
      editHistory((data) => {
        conversationsAdapter.removeOne(data, pendingKey);
        conversationsAdapter.upsertOne(data, conversation);
      }),
    );

    const thinking = conversationThinking[pendingKey];
    if (thinking) dispatch(updateConversationThinking({ conversationId, ...thinking }));
    dispatch(removeConversationThinking(pendingKey));
    dispatch(conversationAwaitingResponse({ conversationId }));
    // After the action above, which clears such a mark.
    if (conversationTimedOutAt[pendingKey]) {
      dispatch(clearConversationTimedOutAt(pendingKey));
      dispatch(setConversationTimedOutAt({ conversationId, timestamp: new Date().toISOString() }));
    }

    dispatch(pendingConversationResolved({ clientKey: pendingKey, conversationId }));
    dispatch(editMessages(conversationId, (data) => messagesAdapter.setAll(data, messages)));
    emitConciergeConversationEvent({ type: 'conversationCreated', conversationId });
  };

const runningMessagesRequest = (conversationId: string) =>
  conversationsApi.util.getRunningQueryThunk('getConversationMessages', { conversationId });

/** Puts a message into its conversation and its history row. */
export const storeMessage =
  (message: ConciergeMessage): ConciergeThunk =>
  (dispatch, getState) => {
    const { conversationId, clientKey, text, timestamp } = message;
    // The response to a first send and its echo on the channel both name the new id; the earlier one moves it.
    if (clientKey && clientKey !== conversationId && isPendingConversation(selectConcierge(getState()), clientKey)) {
      const messages = listMessages(selectMessagesData(getState(), clientKey)).map((m) => ({ ...m, conversationId }));
      dispatch(replaceConversation(clientKey, makeConversation({ id: conversationId, lastMessage: text }), messages));
    }

    const earlier = clientKey && selectMessagesData(getState(), conversationId)?.entities[clientKey];
    if (earlier && earlier.state === 'failed' && message.state === 'sent')
      dispatch(clearDelivered(earlier, conversationId));

    const put = editMessages(conversationId, (data) => putMessage(data, message));
    if (selectMessagesData(getState(), conversationId)) dispatch(put);
    // A first page that is on its way may have been read before this message existed.
    else dispatch(runningMessagesRequest(conversationId))?.then(() => dispatch(put));

    if (isMetadataMessage(message)) return;
    const changes = { lastMessage: text, timestamp };
    dispatch(editHistory((data) => conversationsAdapter.updateOne(data, { id: conversationId, changes })));
  };

/** Ends every sign of waiting that this message answers. */
export const settleTurn =
  (message: ConciergeMessage): ConciergeThunk =>
  (dispatch) => {
    dispatch(streamingAnswerCleared(message.id));
    clearWorkingIndicatorsForMessage(dispatch, message.conversationId, message);
    if (messageClearsThinking(message)) dispatch(clearConversationTimedOutAt(message.conversationId));
  };

const refetchConversation =
  (conversationId: string): ConciergeThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const isSameSession = watchSession();
    await dispatch(runningMessagesRequest(conversationId));
    if (!isSameSession()) return;
    const failed = listMessages(selectMessagesData(getState(), conversationId)).filter(
      ({ state }) => state === 'failed',
    );
    const { getConversationMessages } = conversationsApi.endpoints;
    const { data } = await dispatch(
      getConversationMessages.initiate({ conversationId }, { subscribe: false, forceRefetch: true }),
    );
    const latestRecoveredMessage = lastDeliveredMessage(data);
    if (!latestRecoveredMessage || !isSameSession()) return;
    for (const message of failed) {
      if (!data?.entities[message.id]) dispatch(clearDelivered(message, conversationId));
    }
    for (const messageId of Object.keys(selectConcierge(getState()).streamingAnswers)) {
      if (data?.entities[messageId]) dispatch(streamingAnswerCleared(messageId));
    }
    dispatch(settleTurn(latestRecoveredMessage));
  };

/** Catches up with what the channel missed, in the open conversation and in those that wait for an answer. */
export const recoverFromCentrifugoRecoveryFailure = (): ConciergeThunk<Promise<void>> => async (dispatch, getState) => {
  const state = selectConcierge(getState());
  const ids = new Set([state.currentConversationId ?? '', ...Object.keys(state.conversationThinking)]);
  const refetches = [...ids]
    .filter((id) => id && !isPendingConversation(state, id))
    .map((id) => dispatch(refetchConversation(id)));
  await Promise.allSettled([dispatch(refreshHistory()), ...refetches]);
  // What was missed is on screen now, and no publication will say so.
  const { isConversationVisible, currentConversationId: id } = selectConcierge(getState());
  if (isConversationVisible && id && selectConversationRow(getState(), id)?.hasUnread) dispatch(markRead(id));
};

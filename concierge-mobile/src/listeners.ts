/*
 * Reacts to concierge actions with what reducers can't do: it runs timeouts, marks conversations
 * as read or unread, and cleans up after a reset or logout. An action starts or replaces a timer,
 * the timer dispatches when it runs out, and the action that removes the state cancels the timer
 * again through its own listener. The timers live in module variables outside the store, so a
 * reset has to cancel them explicitly.
 */
import { logoutUser } from '@core/features/auth/actions';
import { queryMiddleware } from '@core/features/store/registry';
import { createListenerMiddleware, isAnyOf } from '@reduxjs/toolkit';
import { lastDeliveredMessage } from './messages';
import { type ConciergeThunk, zelkConciergeApi } from './service/api';
import {
  conversationAwaitingReply,
  markRead,
  refreshHistory,
  selectConversationRow,
  selectMessagesData,
  setUnread,
  tracksUnread,
} from './service/conversations-api';
import { _resetLastSentContextMetadata, clearMessageCacheAliases, endSession } from './service/memory';
import {
  answerPartialApplied,
  clearConversationTimedOutAt,
  connectionStateChanged,
  conversationAwaitingResponse,
  discardStreamingAnswer,
  isOnScreen,
  outboundMessageReceived,
  removeConversationThinking,
  removeConversationTyping,
  resetConciergeState,
  resolveThinkingKey,
  selectConcierge,
  setConversationTimedOutAt,
  setConversationTyping,
  setConversationVisible,
  setCurrentConversation,
  streamingAnswerCleared,
  updateConversationThinking,
} from './state';

const DEFAULT_THINKING_TIMEOUT_MS = 45_000;
const TYPING_TIMEOUT_MS = 5000;
const STREAM_TIMEOUT_MS = 30_000;
/** A timeout that fires this late was held up by the phone's sleep. */
const SLEPT_MS = 2000;

/** At most one timeout for each key: starting another replaces it. */
class Timers {
  private readonly running = new Map<string, ReturnType<typeof setTimeout>>();

  start(key: string, ms: number, onTimeout: () => void) {
    // Without this, the replaced timeout would still fire, and its key would no longer lead to it.
    this.cancel(key);
    const dueAt = Date.now() + ms;
    const fire = () => {
      // What came during the sleep arrives only now, when the channel is open again.
      if (Date.now() - dueAt > SLEPT_MS) return this.start(key, ms, onTimeout);
      // Removed before the callback runs, so that a timer which the callback starts for the same
      // key keeps its entry.
      this.running.delete(key);
      onTimeout();
    };
    this.running.set(key, setTimeout(fire, ms));
  }

  cancel(key: string) {
    clearTimeout(this.running.get(key));
    this.running.delete(key);
  }

  cancelAll() {
    // A Map allows its entries to be deleted while its keys are walked through.
    for (const key of this.running.keys()) this.cancel(key);
  }
}

/**
 * Thinking timers go by the resolved thinking key, typing timers by conversation id, and stream
 * timers by message id.
 */
const thinkingTimers = new Timers();
const typingTimers = new Timers();
const streamTimers = new Timers();

/**
 * Records a timeout only if a reply is still due, but removes the thinking state either way, which
 * also cancels the thinking timer through its listener.
 */
const giveUpWaiting =
  (conversationId: string): ConciergeThunk =>
  (dispatch, getState) => {
    if (conversationAwaitingReply(getState(), conversationId)) {
      dispatch(setConversationTimedOutAt({ conversationId, timestamp: new Date().toISOString() }));
    }
    dispatch(removeConversationThinking(conversationId));
  };

const restartThinkingTimer =
  (key: string): ConciergeThunk =>
  (dispatch, getState) => {
    const settings = selectConcierge(getState()).config?.features.thinkingTimeout;
    // Cancelled before the checks, so that no earlier timer runs on when the feature is off or a
    // message is still being sent.
    thinkingTimers.cancel(key);
    // Missing settings turn the timeout off, while settings that don't mention enabled leave it
    // on.
    if (!settings || settings.enabled === false) return;
    // The answer can't come before the message has arrived, and photos take their time.
    if (lastDeliveredMessage(selectMessagesData(getState(), key))?.state === 'sending') return;
    thinkingTimers.start(key, settings.timeoutMs ?? DEFAULT_THINKING_TIMEOUT_MS, () => dispatch(giveUpWaiting(key)));
  };

export const conciergeListenerMiddleware = createListenerMiddleware();
const listen = conciergeListenerMiddleware.startListening;

listen({
  actionCreator: outboundMessageReceived,
  effect({ payload: { conversationId } }, { dispatch, getState }) {
    if (!tracksUnread(getState())) return;
    // An answer that the member is looking at is marked as read instead of unread.
    if (isOnScreen(selectConcierge(getState()), conversationId)) return dispatch(markRead(conversationId));
    const row = selectConversationRow(getState(), conversationId);
    // Without the row, every further message of the conversation would be counted again.
    if (!row) dispatch(refreshHistory());
    else if (!row.hasUnread) dispatch(setUnread(conversationId, true));
  },
});

listen({ actionCreator: setCurrentConversation, effect: ({ payload }, { dispatch }) => dispatch(markRead(payload)) });

listen({
  actionCreator: setConversationVisible,
  effect({ payload: isVisible }, { dispatch, getState }) {
    if (isVisible) dispatch(markRead(selectConcierge(getState()).currentConversationId));
  },
});

listen({
  actionCreator: conversationAwaitingResponse,
  effect({ payload: { conversationId } }, { dispatch, getState }) {
    const hasTimedOut = selectConcierge(getState()).conversationTimedOutAt[conversationId];
    // A new wait must not begin with the timeout of the last one still showing.
    if (hasTimedOut) dispatch(clearConversationTimedOutAt(conversationId));
    dispatch(restartThinkingTimer(conversationId));
  },
});

listen({
  actionCreator: updateConversationThinking,
  effect({ payload: { conversationId, clientKey } }, { dispatch, getState }) {
    // A status may be filed under another key than its conversation id, and the timer has to use
    // the key that giveUpWaiting will later remove.
    dispatch(restartThinkingTimer(resolveThinkingKey(selectConcierge(getState()), conversationId, clientKey).key));
  },
});

listen({ actionCreator: removeConversationThinking, effect: ({ payload }) => thinkingTimers.cancel(payload) });

listen({
  actionCreator: setConversationTyping,
  effect({ payload: conversationId }, { dispatch }) {
    typingTimers.start(conversationId, TYPING_TIMEOUT_MS, () => dispatch(removeConversationTyping(conversationId)));
  },
});

listen({ actionCreator: removeConversationTyping, effect: ({ payload }) => typingTimers.cancel(payload) });

listen({
  actionCreator: answerPartialApplied,
  effect({ payload: { conversationId, messageId } }, { dispatch }) {
    // Each applied chunk starts the 30 seconds anew, so only a stream that falls silent is
    // dropped.
    streamTimers.start(messageId, STREAM_TIMEOUT_MS, () => {
      dispatch(discardStreamingAnswer(messageId));
      dispatch(giveUpWaiting(conversationId));
    });
  },
});

listen({ actionCreator: streamingAnswerCleared, effect: ({ payload }) => streamTimers.cancel(payload) });

listen({
  actionCreator: connectionStateChanged,
  effect({ payload }, { dispatch, getState }) {
    // Other connection errors leave the waits running, since their timers still end them if no
    // answer comes.
    if (payload.error?.type !== 'auth_expired') return;
    const { conversationThinking, conversationTyping } = selectConcierge(getState());
    // The keys come from the state as it was before the loop, so entries removed on the way don't
    // disturb it.
    for (const key of Object.keys(conversationThinking)) dispatch(giveUpWaiting(key));
    for (const key of Object.keys(conversationTyping)) dispatch(removeConversationTyping(key));
  },
});

listen({
  matcher: isAnyOf(resetConciergeState, logoutUser.fulfilled),
  effect(_action, { dispatch }) {
    // Timers go first, as one that fired later would dispatch into the state of the next session.
    for (const timers of [thinkingTimers, typingTimers, streamTimers]) timers.cancelAll();
    endSession();
    _resetLastSentContextMetadata();
    clearMessageCacheAliases();
    dispatch(zelkConciergeApi.util.resetApiState());
  },
});

// Runs when the module is loaded; until then no listener here receives an action.
queryMiddleware.addMiddleware(conciergeListenerMiddleware.middleware);

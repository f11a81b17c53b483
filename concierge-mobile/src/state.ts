import type { SuggestedPrompt } from '@core/features/concierge/types';
import { registerSlice } from '@core/features/store/registry';
import type { RootState } from '@core/features/store/slices';
import type { LocalFile } from '@platform/file-picker/types';
import { createSelector, createSlice, type PayloadAction } from '@reduxjs/toolkit';
import type {
  ConciergeConfig,
  ConciergeMessage,
  ConciergeOpenParams,
  ConciergePickup,
  ConnectionError,
  InputDraft,
  PendingAttachment,
  StreamingAnswer,
  ThinkingState,
} from './types';

export const suggestedPromptKeys = ['newChat', 'interstitial'] as const;
export type SuggestedPromptKey = (typeof suggestedPromptKeys)[number];

export interface ConciergeState {
  currentConversationId: string | null;
  /** Counts the chats that were opened. It stays while one only changes its id, to a pending key or the service's. */
  chatNumber: number;
  /** Conversations that have no service id yet, by the client key of their first message. */
  pendingConversations: Record<string, true>;
  /** Service id to the pending key that holds its thinking state. */
  pendingThinkingMap: Record<string, string>;
  conversationThinking: Record<string, ThinkingState>;
  conversationTyping: Record<string, true>;
  conversationTimedOutAt: Record<string, string>;
  /** By message id. */
  streamingAnswers: Record<string, StreamingAnswer>;
  inputDrafts: Record<string, InputDraft>;
  welcomeInput: InputDraft;
  pendingAttachments: PendingAttachment[];
  contextualSummaries: Record<string, string>;
  isConversationVisible: boolean;
  /** The member has used the concierge since signing in, so the host keeps the channel open. */
  isStarted: boolean;
  isConnected: boolean;
  connectionError: ConnectionError | null;
  config: ConciergeConfig | null;
  conciergeId: string | null;
  /** Null while a list is being fetched. */
  suggestedPromptsByKey: Partial<Record<SuggestedPromptKey, SuggestedPrompt[] | null>>;
  activePickup: ConciergePickup | null;
  pendingOpenParams: { params: Omit<ConciergeOpenParams, 'source'>; source?: string } | null;
  isCtxResolving: boolean;
  isChatOpen: boolean;
}

export const EMPTY_DRAFT: InputDraft = { value: '', hasConsumed: true };

const initialState: ConciergeState = {
  currentConversationId: null,
  chatNumber: 0,
  pendingConversations: {},
  pendingThinkingMap: {},
  conversationThinking: {},
  conversationTyping: {},
  conversationTimedOutAt: {},
  streamingAnswers: {},
  inputDrafts: {},
  welcomeInput: EMPTY_DRAFT,
  pendingAttachments: [],
  contextualSummaries: {},
  isConversationVisible: false,
  isStarted: false,
  isConnected: false,
  connectionError: null,
  config: null,
  conciergeId: null,
  suggestedPromptsByKey: {},
  activePickup: null,
  pendingOpenParams: null,
  isCtxResolving: false,
  isChatOpen: false,
};

export const isPendingConversation = (state: ConciergeState, key: string) => state.pendingConversations[key] === true;

/** Whether the member is looking at the conversation. */
export const isOnScreen = ({ isConversationVisible, currentConversationId }: ConciergeState, conversationId: string) =>
  isConversationVisible && currentConversationId === conversationId;

export function resolveThinkingKey(state: ConciergeState, conversationId: string, clientKey?: string) {
  if (clientKey && isPendingConversation(state, clientKey)) return { key: clientKey, isPending: true };
  return { key: conversationId, isPending: false };
}

export const draftOf = (state: ConciergeState, conversationId: string | null): InputDraft =>
  conversationId ? (state.inputDrafts[conversationId] ?? EMPTY_DRAFT) : state.welcomeInput;

/** What the member has typed and picked follows a chat to its new id. */
function renameChat(state: ConciergeState, from: string | null, to: string) {
  const { replaced, ...draft } = draftOf(state, from);
  state.inputDrafts[to] = draft;
  for (const attachment of state.pendingAttachments) {
    if (attachment.conversationId === from) attachment.conversationId = to;
  }
  if (from) {
    delete state.inputDrafts[from];
    delete state.pendingConversations[from];
  } else {
    state.welcomeInput = replaced ? { value: replaced, hasConsumed: false } : EMPTY_DRAFT;
  }
  if (state.currentConversationId === from) state.currentConversationId = to;
}

/**
 * Takes out what an opening suggested, which was about something of its own, unless the member has changed it. What it
 * replaced comes back, also if the member has deleted the suggestion themselves.
 */
function removeSuggestion(state: ConciergeState) {
  const { currentConversationId: id } = state;
  const { value, isSuggestion, replaced = '' } = draftOf(state, id);
  const isDeleted = value === '' && replaced !== '';
  if (!isSuggestion && !isDeleted) return;
  const draft = { value: replaced, hasConsumed: false };
  if (id) state.inputDrafts[id] = draft;
  else state.welcomeInput = draft;
}

const slice = createSlice({
  name: 'concierge',
  initialState,
  reducers: {
    setConciergeConfig(state, { payload }: PayloadAction<ConciergeConfig>) {
      state.config = payload;
    },
    conciergeStarted(state) {
      state.isStarted = true;
    },
    conciergeBootstrapped(state, { payload }: PayloadAction<{ conciergeId: string }>) {
      state.conciergeId = payload.conciergeId;
    },
    connectionStateChanged(
      state,
      { payload }: PayloadAction<{ isConnected: boolean; error?: ConnectionError | null }>,
    ) {
      state.isConnected = payload.isConnected;
      state.connectionError = payload.error ?? null;
    },
    setCurrentConversation(state, { payload }: PayloadAction<string | null>) {
      if (payload === state.currentConversationId) return;
      removeSuggestion(state);
      // A new chat may still be about the merchant that the concierge was opened for; an earlier one has its own subject.
      if (payload) state.activePickup = null;
      state.chatNumber += 1;
      state.currentConversationId = payload;
    },
    /** `replaces` is the key of a conversation whose first message failed. */
    pendingConversationStarted(state, { payload }: PayloadAction<{ clientKey: string; replaces?: string }>) {
      renameChat(state, payload.replaces ?? null, payload.clientKey);
      state.pendingConversations[payload.clientKey] = true;
      state.currentConversationId = payload.clientKey;
    },
    pendingConversationResolved(state, { payload }: PayloadAction<{ clientKey: string; conversationId: string }>) {
      renameChat(state, payload.clientKey, payload.conversationId);
      delete state.pendingThinkingMap[payload.conversationId];
    },
    setConversationVisible(state, { payload }: PayloadAction<boolean>) {
      state.isConversationVisible = payload;
    },
    setChatOpen(state, { payload }: PayloadAction<boolean>) {
      state.isChatOpen = payload;
    },
    /** Without a `conversationId` field it writes the current draft; with an empty one, the welcome view's. */
    setInputValue(
      state,
      {
        payload,
      }: PayloadAction<{
        conversationId?: string | null;
        value: string;
        noForceUpdate?: boolean;
        isSuggestion?: boolean;
      }>,
    ) {
      const target = 'conversationId' in payload ? payload.conversationId : state.currentConversationId;
      const earlier = draftOf(state, target ?? null);
      const isReplaced = payload.isSuggestion && !earlier.isSuggestion && earlier.value.trim();
      const draft = {
        value: payload.value,
        hasConsumed: payload.noForceUpdate === true,
        isSuggestion: payload.isSuggestion ?? (earlier.isSuggestion && earlier.value === payload.value),
        replaced: isReplaced ? earlier.value : earlier.replaced,
      };
      if (target) state.inputDrafts[target] = draft;
      else state.welcomeInput = draft;
    },
    dropSuggestion: removeSuggestion,
    /** To the current chat, unless another is named. Those that another chat held move there. */
    addPendingAttachments(state, { payload }: PayloadAction<{ files: LocalFile[]; conversationId?: string | null }>) {
      const { files, conversationId = state.currentConversationId } = payload;
      const added = files.map((file) => ({ id: file.uri, conversationId, file }));
      const kept = state.pendingAttachments.filter(({ id }) => !added.some((attachment) => attachment.id === id));
      state.pendingAttachments = [...kept, ...added];
    },
    updatePendingAttachments(
      state,
      { payload }: PayloadAction<{ ids: string[] } & Pick<PendingAttachment, 'uploadState' | 'uploadProgress'>>,
    ) {
      const { ids, ...changes } = payload;
      for (const attachment of state.pendingAttachments) {
        if (ids.includes(attachment.id)) Object.assign(attachment, changes);
      }
    },
    removePendingAttachments(state, { payload: ids }: PayloadAction<string[]>) {
      state.pendingAttachments = state.pendingAttachments.filter(({ id }) => !ids.includes(id));
    },
    updateConversationThinking(
      state,
      { payload }: PayloadAction<ThinkingState & { conversationId: string; clientKey?: string }>,
    ) {
      const { key, isPending } = resolveThinkingKey(state, payload.conversationId, payload.clientKey);
      state.conversationThinking[key] = { status: payload.status, states: payload.states };
      if (isPending) state.pendingThinkingMap[payload.conversationId] = key;
    },
    removeConversationThinking(state, { payload }: PayloadAction<string>) {
      delete state.conversationThinking[payload];
    },
    setConversationTyping(state, { payload }: PayloadAction<string>) {
      state.conversationTyping[payload] = true;
    },
    removeConversationTyping(state, { payload }: PayloadAction<string>) {
      delete state.conversationTyping[payload];
    },
    /** Only the listeners act on this one. */
    conversationAwaitingResponse(_state, _action: PayloadAction<{ conversationId: string }>) {},
    /** Only the listeners act on this one. */
    outboundMessageReceived(_state, _action: PayloadAction<{ conversationId: string; message: ConciergeMessage }>) {},
    setConversationTimedOutAt(state, { payload }: PayloadAction<{ conversationId: string; timestamp: string }>) {
      state.conversationTimedOutAt[payload.conversationId] = payload.timestamp;
    },
    clearConversationTimedOutAt(state, { payload }: PayloadAction<string>) {
      delete state.conversationTimedOutAt[payload];
    },
    answerPartialApplied(
      state,
      { payload }: PayloadAction<{ conversationId: string; messageId: string; seq: number; delta: string }>,
    ) {
      const { conversationId, messageId, seq, delta } = payload;
      const answer = state.streamingAnswers[messageId] ?? { conversationId, text: '', nextSeq: 0, buffered: {} };
      if (seq < answer.nextSeq) return;
      answer.buffered[seq] = delta;
      while (answer.nextSeq in answer.buffered) {
        answer.text += answer.buffered[answer.nextSeq];
        delete answer.buffered[answer.nextSeq];
        answer.nextSeq += 1;
      }
      state.streamingAnswers[messageId] = answer;
    },
    streamingAnswerCleared(state, { payload }: PayloadAction<string>) {
      delete state.streamingAnswers[payload];
    },
    setSuggestedPrompts(
      state,
      { payload }: PayloadAction<{ key: SuggestedPromptKey; prompts: SuggestedPrompt[] | null }>,
    ) {
      state.suggestedPromptsByKey[payload.key] = payload.prompts;
    },
    setContextualSummary(state, { payload }: PayloadAction<{ key: string; summary: string }>) {
      state.contextualSummaries[payload.key] = payload.summary;
    },
    setActivePickup(state, { payload }: PayloadAction<ConciergePickup>) {
      state.activePickup = payload;
    },
    clearActivePickup(state) {
      state.activePickup = null;
    },
    setPendingConciergeOpenParams(state, { payload }: PayloadAction<NonNullable<ConciergeState['pendingOpenParams']>>) {
      state.pendingOpenParams = payload;
      state.isCtxResolving = Boolean(payload.params.ctx);
    },
    /** Also ends the loading state of a `ctx`. */
    clearPendingConciergeOpen(state) {
      state.pendingOpenParams = null;
      state.isCtxResolving = false;
    },
    applyConciergeUrlChannel(
      state,
      { payload }: PayloadAction<Pick<ConciergeOpenParams, 'ctx' | 'conversationId' | 'source'>>,
    ) {
      const { ctx, conversationId, source } = payload;
      state.pendingOpenParams = { params: { ...(ctx && { ctx }), ...(conversationId && { conversationId }) }, source };
      state.isCtxResolving = Boolean(ctx);
    },
    resetConciergeState: () => initialState,
  },
});

export const conciergeReducer = slice.reducer;

export const {
  addPendingAttachments,
  answerPartialApplied,
  applyConciergeUrlChannel,
  clearActivePickup,
  clearConversationTimedOutAt,
  clearPendingConciergeOpen,
  conciergeBootstrapped,
  conciergeStarted,
  connectionStateChanged,
  conversationAwaitingResponse,
  dropSuggestion,
  outboundMessageReceived,
  pendingConversationResolved,
  pendingConversationStarted,
  removeConversationThinking,
  removeConversationTyping,
  removePendingAttachments,
  resetConciergeState,
  setActivePickup,
  setChatOpen,
  setConciergeConfig,
  setContextualSummary,
  setConversationTimedOutAt,
  setConversationTyping,
  setConversationVisible,
  setCurrentConversation,
  setInputValue,
  setPendingConciergeOpenParams,
  setSuggestedPrompts,
  streamingAnswerCleared,
  updateConversationThinking,
  updatePendingAttachments,
} = slice.actions;

/** Stops showing the partial text of an answer that stalled. */
export const discardStreamingAnswer = streamingAnswerCleared;

const selectSlice = registerSlice(slice, 'member');

/** Takes any state, because the query service's own hooks only know their part of it. */
export const selectConcierge = (state: unknown) => selectSlice(state as RootState);

export const selectCurrentConversationId = (state: RootState) => selectSlice(state).currentConversationId;
export const selectConversationThinking = (state: RootState) => selectSlice(state).conversationThinking;
export const selectConfig = (state: RootState) => selectSlice(state).config;
export const selectConciergeId = (state: RootState) => selectSlice(state).conciergeId;
export const selectActivePickup = (state: RootState) => selectSlice(state).activePickup;
export const selectIsConciergeCtxResolving = (state: RootState) => selectSlice(state).isCtxResolving;
export const selectSuggestedPrompts = (key: SuggestedPromptKey) => (state: RootState) =>
  selectSlice(state).suggestedPromptsByKey[key];

export const selectPendingConciergeOpenParams = createSelector(
  [(state: RootState) => selectSlice(state).pendingOpenParams],
  (pending): ConciergeOpenParams | null => pending && { ...pending.params, source: pending.source },
);

export const selectConnectionState = createSelector(
  [(state: RootState) => selectSlice(state).isConnected, (state: RootState) => selectSlice(state).connectionError],
  (isConnected, error) => ({ isConnected, error }),
);

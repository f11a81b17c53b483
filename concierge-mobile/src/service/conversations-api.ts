import type { FeedbackRating, RestConversation, RestMessagesPage } from '@core/features/concierge/types';
import { path } from '@core/services/network/path';
import { retryOnce } from '@core/services/network/retry';
import { deriveEscalationState } from '../chat-list/escalation';
import { conversationsAdapter, makeConversation, transformConversation } from '../conversations';
import { isAwaitingAiReply, isMetadataMessage, lastDeliveredMessage, listMessages } from '../messages';
import {
  isPendingConversation,
  removeConversationThinking,
  removeConversationTyping,
  selectConcierge,
  streamingAnswerCleared,
} from '../state';
import type { ConciergeConversation, ConciergeMessage, ConversationListData, ConversationMessagesData } from '../types';
import { type ConciergeThunk, UNREAD_COUNT_PLACEHOLDER_ARGS, zelkConciergeApi } from './api';
import { messageCacheAliases, serviceIdOf } from './memory';
import { undoOnFailure } from './optimistic';
import {
  CONVERSATIONS_PAGE_SIZE,
  MESSAGES_PAGE_SIZE,
  makeMessagesData,
  mergeMessagesPage,
  toMessagesPage,
  unwrapList,
} from './pages';

export const CONVERSATIONS_CACHE_ARGS = { offset: 0 };

interface OneConversation {
  conversationId: string;
}

interface MessageFeedback extends OneConversation {
  messageId: string;
  /** Null takes a rating back. */
  rating: FeedbackRating | null;
  comment?: string;
}

const messagesRequest = (conversationId: string, offset = 0) => ({
  url: path`/conversations/${conversationId}/messages`,
  params: { offset, limit: MESSAGES_PAGE_SIZE },
});

export const conversationsApi = zelkConciergeApi.injectEndpoints({
  endpoints: (build) => ({
    getConversations: build.query<ConversationListData, { offset: number }>({
      query: ({ offset }) => ({ url: '/conversations', params: { offset, limit: CONVERSATIONS_PAGE_SIZE } }),
      transformResponse: (response: { hasMore?: boolean }) =>
        conversationsAdapter.getInitialState(
          { hasMore: response.hasMore === true },
          unwrapList<RestConversation>(response, 'conversations')
            .filter((row) => row?.conversationId)
            .map(transformConversation),
        ),
      serializeQueryArgs: ({ endpointName }) => endpointName,
      merge(cached, page, { arg }) {
        // A refetch of the first page leaves the later ones, and what they said about more.
        if (arg.offset > 0 || cached.ids.length <= page.ids.length) cached.hasMore = page.hasMore;
        conversationsAdapter.setMany(cached, page.entities);
      },
      forceRefetch: ({ currentArg }) => (currentArg?.offset ?? 0) > 0,
      providesTags: ['ConversationsList'],
    }),

    getConversationMessages: build.query<ConversationMessagesData, OneConversation & { offset?: number }>({
      async queryFn({ conversationId: key, offset }, { getState }, _options, baseQuery) {
        if (isPendingConversation(selectConcierge(getState()), key)) return { data: makeMessagesData(key, []) };
        const conversationId = serviceIdOf(key);
        const { data, error } = await baseQuery(messagesRequest(conversationId, offset));
        return error ? { error } : { data: toMessagesPage(data as RestMessagesPage, conversationId) };
      },
      serializeQueryArgs: ({ queryArgs: { conversationId } }) => ({
        conversationId: messageCacheAliases.get(conversationId) ?? conversationId,
      }),
      merge: (cached, page, { arg }) => mergeMessagesPage(cached, page, arg.offset),
      forceRefetch: ({ currentArg }) => (currentArg?.offset ?? 0) > 0,
      // Failed sends exist only here, and the time-outs read conversations that are off screen.
      keepUnusedDataFor: Number.POSITIVE_INFINITY,
    }),

    getConversation: build.query<
      { conversation: ConciergeConversation; messages: ConciergeMessage[] },
      OneConversation
    >({
      query: ({ conversationId }) => messagesRequest(conversationId),
      transformResponse(response: RestMessagesPage, _meta, { conversationId }) {
        const page = toMessagesPage(response, conversationId);
        const messages = listMessages(page);
        const conversation = makeConversation({
          id: conversationId,
          lastMessage: messages.findLast((message) => !isMetadataMessage(message))?.text ?? '',
          timestamp: messages.at(-1)?.timestamp,
          status: page.status,
          hasUnread: page.hasUnread,
          metadata: page.closedAt ? { closedAt: page.closedAt } : {},
        });
        return { conversation, messages };
      },
    }),

    closeConversation: build.mutation<unknown, OneConversation>({
      query: ({ conversationId }) => ({
        url: path`/conversations/${conversationId}/close`,
        method: 'post',
        ...retryOnce,
      }),
      async onQueryStarted({ conversationId }, { dispatch, queryFulfilled }) {
        await queryFulfilled.then(
          () => dispatch(markConversationClosed(conversationId, new Date().toISOString())),
          () => {},
        );
      },
    }),

    markConversationAsRead: build.mutation<unknown, OneConversation & { skipCountUpdate?: boolean }>({
      query: ({ conversationId }) => ({
        url: path`/conversations/${conversationId}/read`,
        method: 'post',
        ...retryOnce,
      }),
      async onQueryStarted({ conversationId, skipCountUpdate }, { dispatch, getState, queryFulfilled }) {
        if (skipCountUpdate) return;
        const row = selectConversationRow(getState(), conversationId);
        const undoRow = row?.hasUnread && dispatch(setUnread(conversationId, false));
        try {
          await queryFulfilled;
          // Without the row it isn't known whether this conversation was counted.
          if (!row) dispatch(refreshHistory());
          else if (!undoRow) dispatch(recountUnread());
        } catch {
          if (undoRow) undoRow();
        }
      },
    }),

    submitMessageFeedback: build.mutation<unknown, MessageFeedback>({
      query: ({ conversationId, messageId, rating, comment }) => ({
        url: path`/conversations/${serviceIdOf(conversationId)}/messages/${messageId}/feedback`,
        method: 'put',
        body: { rating, comment },
      }),
      async onQueryStarted({ conversationId, messageId, rating }, { dispatch, queryFulfilled }) {
        const edit = editMessages(conversationId, ({ entities }) => {
          if (entities[messageId]) entities[messageId].feedback = rating;
        });
        await undoOnFailure(queryFulfilled, dispatch(edit));
      },
    }),
  }),
});

export const {
  useCloseConversationMutation,
  useGetConversationMessagesQuery,
  useGetConversationQuery,
  useGetConversationsQuery,
  useLazyGetConversationsQuery,
  useSubmitMessageFeedbackMutation,
} = conversationsApi;

type CacheEdit = ConciergeThunk<{ undo(): void }>;
type ApiState = Parameters<ReturnType<typeof zelkConciergeApi.endpoints.getUnreadCount.select>>[0];

export function selectMessagesData(
  state: unknown,
  conversationId: string | null,
): ConversationMessagesData | undefined {
  if (!conversationId) return undefined;
  return conversationsApi.endpoints.getConversationMessages.select({ conversationId })(state as ApiState).data;
}

export function selectConversationRow(state: unknown, conversationId: string): ConciergeConversation | undefined {
  const { data } = conversationsApi.endpoints.getConversations.select(CONVERSATIONS_CACHE_ARGS)(state as ApiState);
  return data?.entities[conversationId];
}

export function selectCurrentEscalationState(state: unknown) {
  const data = selectMessagesData(state, selectConcierge(state).currentConversationId);
  return deriveEscalationState(data, data?.status);
}

export function conversationAwaitingReply(state: unknown, conversationId: string): boolean {
  const data = selectMessagesData(state, conversationId);
  return isAwaitingAiReply(deriveEscalationState(data, data?.status), lastDeliveredMessage(data));
}

/** Whether an answer is on its way. One that a former run of the app was waiting for may never come. */
export function isWaitingForAnswer(state: unknown, conversationId: string): boolean {
  const { conversationThinking, streamingAnswers } = selectConcierge(state);
  const isStreaming = Object.values(streamingAnswers).some((answer) => answer.conversationId === conversationId);
  return conversationAwaitingReply(state, conversationId) && (conversationId in conversationThinking || isStreaming);
}

/** Does nothing when the conversation isn't cached. */
export function editMessages(conversationId: string, edit: (data: ConversationMessagesData) => unknown): CacheEdit {
  return (dispatch) =>
    dispatch(conversationsApi.util.updateQueryData('getConversationMessages', { conversationId }, (d) => void edit(d)));
}

/** Does nothing when the history isn't cached. */
export function editHistory(edit: (data: ConversationListData) => unknown): CacheEdit {
  return (dispatch) =>
    dispatch(conversationsApi.util.updateQueryData('getConversations', CONVERSATIONS_CACHE_ARGS, (d) => void edit(d)));
}

/** Returns whether the count changed: it never goes below zero, and may not be cached. */
export function changeUnreadCount(by: number): ConciergeThunk<boolean> {
  return (dispatch) => {
    const edit = zelkConciergeApi.util.updateQueryData('getUnreadCount', UNREAD_COUNT_PLACEHOLDER_ARGS, (data) => {
      data.unreadConversationCount = Math.max(0, (data.unreadConversationCount ?? 0) + by);
    });
    return dispatch(edit).patches.length > 0;
  };
}

/** Flips a row's unread mark together with the count. Returns the operation that flips back what was changed. */
export function setUnread(conversationId: string, hasUnread: boolean): ConciergeThunk<() => void> {
  const mark = (value: boolean) =>
    editHistory((data) => conversationsAdapter.updateOne(data, { id: conversationId, changes: { hasUnread: value } }));
  const step = hasUnread ? 1 : -1;
  return (dispatch, getState) => {
    dispatch(mark(hasUnread));
    const wasCounted = dispatch(changeUnreadCount(step));
    return () => {
      // A message that arrived meanwhile has marked and counted it already.
      if (selectConversationRow(getState(), conversationId)?.hasUnread !== hasUnread) return;
      dispatch(mark(!hasUnread));
      if (wasCounted) dispatch(changeUnreadCount(-step));
    };
  };
}

export const tracksUnread = (state: unknown) =>
  selectConcierge(state).config?.features.unreadTracking.enabled !== false;

export const markRead =
  (conversationId: string | null): ConciergeThunk =>
  (dispatch, getState) => {
    if (!conversationId || !tracksUnread(getState())) return;
    if (isPendingConversation(selectConcierge(getState()), conversationId)) return;
    const options = { fixedCacheKey: `markRead-${conversationId}` };
    dispatch(conversationsApi.endpoints.markConversationAsRead.initiate({ conversationId }, options));
  };

/**
 * After a phone was away or offline, the count can include an answer that the channel brings only then. Once that is read on
 * screen, the service counts anew.
 */
function recountUnread(): ConciergeThunk<Promise<void>> {
  const { getUnreadCount } = zelkConciergeApi.endpoints;
  return async (dispatch, getState) => {
    await dispatch(zelkConciergeApi.util.getRunningQueryThunk('getUnreadCount', UNREAD_COUNT_PLACEHOLDER_ARGS));
    const { data } = getUnreadCount.select(UNREAD_COUNT_PLACEHOLDER_ARGS)(getState() as ApiState);
    if (!data?.unreadConversationCount) return;
    await dispatch(getUnreadCount.initiate(UNREAD_COUNT_PLACEHOLDER_ARGS, { subscribe: false, forceRefetch: true }));
  };
}

/** Fetches the newest rows and the unread count again. */
export function refreshHistory(): ConciergeThunk<Promise<void>> {
  return async (dispatch) => {
    // Invalidating the list would repeat its last request, which may have been for a later page.
    await dispatch(conversationsApi.util.getRunningQueryThunk('getConversations', CONVERSATIONS_CACHE_ARGS));
    const options = { subscribe: false, forceRefetch: true };
    await Promise.all([
      dispatch(zelkConciergeApi.endpoints.getUnreadCount.initiate(UNREAD_COUNT_PLACEHOLDER_ARGS, options)),
      dispatch(conversationsApi.endpoints.getConversations.initiate(CONVERSATIONS_CACHE_ARGS, options)),
    ]);
  };
}

export function markConversationClosed(conversationId: string, closedAt: string): ConciergeThunk {
  const changes = { status: 'closed' } as const;
  return (dispatch, getState) => {
    dispatch(editHistory((data) => conversationsAdapter.updateOne(data, { id: conversationId, changes })));
    dispatch(editMessages(conversationId, (data) => Object.assign(data, changes, { closedAt })));
    // Nobody answers there anymore, and what was cut short isn't finished.
    dispatch(removeConversationThinking(conversationId));
    dispatch(removeConversationTyping(conversationId));
    for (const [messageId, answer] of Object.entries(selectConcierge(getState()).streamingAnswers)) {
      if (answer.conversationId === conversationId) dispatch(streamingAnswerCleared(messageId));
    }
  };
}

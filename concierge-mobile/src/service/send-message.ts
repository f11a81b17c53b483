import type { ConciergePickupRecord, SendMessageResponse } from '@core/features/concierge/types';
import { INVALID_RESPONSE, type ZelkErrorDetails } from '@core/services/errors/zelk-error';
import { retryOnce } from '@core/services/network/retry';
import { randomUuid } from '@platform/random';
import { deriveEscalationState } from '../chat-list/escalation';
import { conversationsAdapter, makeConversation } from '../conversations';
import { listMessages, makeOptimisticInboundMessage, messagesAdapter } from '../messages';
import {
  conversationAwaitingResponse,
  isPendingConversation,
  pendingConversationStarted,
  removeConversationThinking,
  selectConcierge,
  updateConversationThinking,
} from '../state';
import { CONCIERGE_TEXT } from '../texts';
import type { ConciergeMessage } from '../types';
import { type ConciergeThunk, zelkConciergeApi } from './api';
import { storeMessage } from './conversation-sync';
import {
  conversationAwaitingReply,
  conversationsApi,
  editHistory,
  editMessages,
  markConversationClosed,
  selectMessagesData,
} from './conversations-api';
import { lastSentContextMetadata, pendingContextMetadata, serviceIdOf, watchSession } from './memory';
import { getNextSeq, makeMessagesData } from './pages';
import {
  type OnUploadProgress,
  type ReadFile,
  type SendRequest,
  type UploadFile,
  uploadAttachmentsWithBaseQuery,
} from './upload-attachments';

export interface SendMessageArgs {
  message: string;
  /** The service stores a message once, however often its key is sent. */
  clientKey: string;
  /** Absent, or a pending key, for a new conversation. */
  conversationId?: string;
  metadata?: Record<string, unknown>;
  contextMetadata?: Record<string, unknown>;
  attachmentIds?: string[];
  _localAttachments?: UploadFile[];
  _localPickup?: ConciergePickupRecord;
  _readFile?: ReadFile;
  _onUploadProgress?: OnUploadProgress;
}

type SendOutcome = { data: SendMessageResponse } | { error: ZelkErrorDetails };

export const generateClientKey = () => randomUuid();

/** The composer gets a failed text back; sending it again replaces the failed copy. */
const isResentBy = (next: ConciergeMessage) => (earlier: ConciergeMessage) =>
  earlier.state === 'failed' && earlier.text === next.text && (!earlier.attachments || Boolean(next.attachments));

const startConversation =
  (message: ConciergeMessage, replaces: string | undefined): ConciergeThunk =>
  (dispatch, getState) => {
    const { conversationId, text } = message;
    const failed = listMessages(selectMessagesData(getState(), replaces ?? null));
    const value = makeMessagesData(
      conversationId,
      failed.map((earlier) => ({ ...earlier, conversationId })),
    );
    dispatch(
      conversationsApi.util.upsertQueryEntries([
        { endpointName: 'getConversationMessages', arg: { conversationId }, value },
      ]),
    );
    dispatch(
      editHistory((data) => {
        if (replaces) conversationsAdapter.removeOne(data, replaces);
        conversationsAdapter.setOne(data, makeConversation({ id: conversationId, lastMessage: text }));
      }),
    );
    if (replaces !== conversationId) dispatch(pendingConversationStarted({ clientKey: conversationId, replaces }));
  };

const showOptimistically =
  (message: ConciergeMessage): ConciergeThunk =>
  (dispatch, getState) => {
    const { conversationId } = message;
    const data = selectMessagesData(getState(), conversationId);
    const resentIds = listMessages(data)
      .filter(isResentBy(message))
      .map(({ id }) => id);
    dispatch(editMessages(conversationId, (cached) => messagesAdapter.removeMany(cached, resentIds)));
    dispatch(storeMessage(message));
    // A person answers in their own time.
    if (deriveEscalationState(data, data?.status).status !== 'ai') return;
    dispatch(updateConversationThinking({ conversationId, status: '', states: [] }));
    dispatch(conversationAwaitingResponse({ conversationId }));
  };

/** The host's metadata goes out with the first message of a conversation, and again when it has changed. */
function takeHostMetadata(state: unknown, clientKey: string, conversationId: string | undefined) {
  const metadata = selectConcierge(state).config?.additionalContextMetadata;
  const json = metadata ? JSON.stringify(metadata) : '';
  if (metadata && conversationId && lastSentContextMetadata.get(conversationId) === json) return undefined;
  pendingContextMetadata.set(clientKey, json);
  return metadata;
}

async function deliver(args: SendMessageArgs, state: unknown, request: SendRequest): Promise<SendOutcome> {
  const { message, clientKey, metadata, _localAttachments: files, _readFile, _onUploadProgress } = args;
  let { conversationId, attachmentIds } = args;
  if (files?.length && !attachmentIds?.length) {
    try {
      const uploads = await uploadAttachmentsWithBaseQuery(
        files,
        request,
        _readFile,
        conversationId,
        _onUploadProgress,
      );
      attachmentIds = uploads.map(({ attachmentId }) => attachmentId);
      conversationId ??= uploads[0]?.conversationId;
    } catch (failure) {
      return { error: { code: 'UPLOAD_FAILED', message: (failure as Error)?.message || 'Attachment upload failed' } };
    }
  }

  const hostMetadata = takeHostMetadata(state, clientKey, conversationId);
  const contextMetadata = (hostMetadata || args.contextMetadata) && { ...hostMetadata, ...args.contextMetadata };
  const { data, error } = await request({
    url: '/messages',
    method: 'post',
    // Stored once under its client key.
    ...retryOnce,
    body: {
      message,
      clientKey,
      channel: metadata?.channel,
      conversationId,
      metadata,
      contextMetadata,
      attachmentIds: attachmentIds?.length ? attachmentIds : undefined,
    },
  });
  if (error) return { error };
  const receipt = data as Partial<SendMessageResponse> | undefined;
  const sentTo = receipt?.conversationId ?? conversationId;
  // The service took it. What its answer leaves out comes over the channel, under the same client key.
  if (sentTo) return { data: { ...receipt, conversationId: sentTo, messageId: receipt?.messageId ?? clientKey } };
  return { error: { code: INVALID_RESPONSE, message: CONCIERGE_TEXT.GENERIC_ERROR } };
}

const settleSend =
  (optimistic: ConciergeMessage, outcome: SendOutcome, nextSeq?: number): ConciergeThunk<SendOutcome> =>
  (dispatch, getState) => {
    const key = optimistic.conversationId;
    const echo = listMessages(selectMessagesData(getState(), key)).find(
      ({ clientKey, state }) => clientKey === optimistic.clientKey && state === 'sent',
    );
    // The channel has confirmed it, so it arrived even if its response was lost.
    if (echo)
      return 'data' in outcome ? outcome : { data: { conversationId: echo.conversationId, messageId: echo.id } };

    if ('error' in outcome) {
      dispatch(storeMessage({ ...optimistic, state: 'failed' }));
      dispatch(removeConversationThinking(key));
      if (outcome.error.code === 'CONVERSATION_CLOSED') dispatch(markConversationClosed(key, new Date().toISOString()));
      return outcome;
    }
    const { conversationId, messageId, seq = nextSeq, attachments } = outcome.data;
    const uploaded = attachments?.length && { attachments, attachmentIds: attachments.map((a) => a.attachmentId) };
    dispatch(storeMessage({ ...optimistic, ...uploaded, id: messageId, conversationId, seq, state: 'sent' }));
    return outcome;
  };

export const sendMessageApi = zelkConciergeApi.injectEndpoints({
  endpoints: (build) => ({
    sendMessage: build.mutation<SendMessageResponse, SendMessageArgs>({
      async queryFn(args, { dispatch, getState }, _options, baseQuery): Promise<SendOutcome> {
        const { clientKey, message: text } = args;
        const isSameSession = watchSession();
        const givenId = args.conversationId && serviceIdOf(args.conversationId);
        const isNew = !givenId || isPendingConversation(selectConcierge(getState()), givenId);
        const optimistic = makeOptimisticInboundMessage({
          id: clientKey,
          clientKey,
          conversationId: isNew ? clientKey : givenId,
          text,
          state: 'sending',
          pickup: args._localPickup,
          attachmentIds: args.attachmentIds,
          attachments: args._localAttachments?.map(({ name, type, uri }) => ({ name, mimeType: type, localUri: uri })),
        });
        if (isNew) dispatch(startConversation(optimistic, givenId));
        const nextSeq = getNextSeq(selectMessagesData(getState(), optimistic.conversationId));
        dispatch(showOptimistically(optimistic));

        // An upload can outlast a logout. Its message must not go out in the next member's name.
        const ended = { error: { code: 'ABORTED', message: CONCIERGE_TEXT.GENERIC_ERROR } };
        const request: SendRequest = (next) => (isSameSession() ? baseQuery(next) : ended);
        const delivery = await deliver({ ...args, conversationId: isNew ? undefined : givenId }, getState(), request);
        const sentMetadata = pendingContextMetadata.get(clientKey);
        pendingContextMetadata.delete(clientKey);
        if (!isSameSession()) return ended;

        const outcome = dispatch(settleSend(optimistic, delivery, nextSeq));
        if ('error' in outcome) return outcome;
        const { conversationId } = outcome.data;
        if (sentMetadata !== undefined) lastSentContextMetadata.set(conversationId, sentMetadata);
        // From here on the silence counts, unless the answer came first.
        if (conversationAwaitingReply(getState(), conversationId)) {
          dispatch(conversationAwaitingResponse({ conversationId }));
        }
        return outcome;
      },
    }),
  }),
});

import { useAppDispatch } from '@core/features/store/hooks';
import type { LocalFile } from '@platform/file-picker/types';
import { buildPickupContextMetadata, isAiMessage, isInboundMessage, listMessages } from '../messages';
import { clearActivePickup, selectConcierge, setActivePickup } from '../state';
import { CONCIERGE_TEXT } from '../texts';
import { extractApiErrorMessage } from '../utilities/errors';
import type { ConciergeThunk } from './api';
import { editMessages, isWaitingForAnswer, selectMessagesData } from './conversations-api';
import { watchSession } from './memory';
import { generateClientKey, type SendMessageArgs, sendMessageApi } from './send-message';
import type { OnUploadProgress, ReadFile } from './upload-attachments';

export interface MessageSentSummary {
  text: string;
  conversationId: string;
  isNewConversation: boolean;
  hasPickup: boolean;
  hasAttachment: boolean;
  attachmentCount: number;
  pickupCategory?: string;
  pickupName?: string;
  pickupType?: string;
  source?: string;
}

export interface ChatActionOptions {
  onMessageSent?: (summary: MessageSentSummary) => void;
  /** Not called for a send that is refused before any request; read the result of `send` for those. */
  onSendError?: (errorMessage: string) => void;
  messageMetadata?: Record<string, unknown>;
  readFile?: ReadFile;
}

export interface SendOptions {
  attachments?: LocalFile[];
  contextMetadata?: Record<string, unknown>;
  /** What started the send, for analytics. */
  source?: string;
  onUploadProgress?: OnUploadProgress;
}

export type SendResult =
  /** With the conversation that took the message, unless there was nothing to send. */
  | { ok: true; conversationId?: string }
  /** `wasTried` is false for a message that has to wait. */
  | { ok: false; errorMessage: string; wasTried: boolean };

const refused = (errorMessage: string): SendResult => ({ ok: false, errorMessage, wasTried: false });
const failed = (errorMessage: string): SendResult => ({ ok: false, errorMessage, wasTried: true });

function refusalOf(state: unknown): SendResult | undefined {
  const id = selectConcierge(state).currentConversationId;
  if (!id) return undefined;
  if (selectMessagesData(state, id)?.status === 'closed') return refused(CONCIERGE_TEXT.CONVERSATION_CLOSED);
  return isWaitingForAnswer(state, id) ? refused(CONCIERGE_TEXT.WAIT_FOR_RESPONSE) : undefined;
}

interface Followers {
  onSuccess?: (conversationId: string) => void;
  onFailure?: () => void;
}

const run =
  (args: SendMessageArgs, options: ChatActionOptions, followers: Followers = {}): ConciergeThunk<Promise<SendResult>> =>
  async (dispatch) => {
    const isSameSession = watchSession();
    const request = { ...args, metadata: options.messageMetadata, _readFile: options.readFile };
    const { data, error } = await dispatch(sendMessageApi.endpoints.sendMessage.initiate(request, { track: false }));
    if (!isSameSession()) return failed(CONCIERGE_TEXT.GENERIC_ERROR);
    if (data) {
      followers.onSuccess?.(data.conversationId);
      return { ok: true, conversationId: data.conversationId };
    }
    const errorMessage = extractApiErrorMessage(error);
    options.onSendError?.(errorMessage);
    followers.onFailure?.();
    return failed(errorMessage);
  };

/** A message that seemed to fail may have arrived. Sent again as it was, it keeps its key, so that it is stored once. */
function findFailedCopy(state: unknown, text: string, attachments: LocalFile[]) {
  const { currentConversationId, activePickup } = selectConcierge(state);
  const files = attachments.map(({ uri }) => uri).join('\n');
  return listMessages(selectMessagesData(state, currentConversationId)).findLast(
    (message) =>
      message.state === 'failed' &&
      message.text === text &&
      message.pickup?.id === activePickup?.pickup.id &&
      (message.attachments ?? []).map(({ localUri }) => localUri).join('\n') === files,
  );
}

export const sendChatMessage =
  (
    input: string,
    sendOptions: SendOptions = {},
    options: ChatActionOptions = {},
  ): ConciergeThunk<Promise<SendResult>> =>
  async (dispatch, getState) => {
    const { attachments = [], contextMetadata, source, onUploadProgress } = sendOptions;
    const text = input.trim();
    if (!text && attachments.length === 0) return { ok: true };
    const refusal = refusalOf(getState());
    if (refusal) return refusal;

    const { currentConversationId, activePickup } = selectConcierge(getState());
    const pickupMetadata = activePickup ? buildPickupContextMetadata(activePickup) : undefined;
    const pickup = activePickup?.pickup;
    const args: SendMessageArgs = {
      message: text,
      clientKey: findFailedCopy(getState(), text, attachments)?.id ?? generateClientKey(),
      conversationId: currentConversationId ?? undefined,
      contextMetadata: (pickupMetadata || contextMetadata) && { ...pickupMetadata, ...contextMetadata },
      _localAttachments: attachments.length > 0 ? attachments : undefined,
      _localPickup: pickup,
      _onUploadProgress: onUploadProgress,
    };
    const summary = {
      text,
      isNewConversation: !currentConversationId,
      hasPickup: Boolean(pickup),
      hasAttachment: attachments.length > 0,
      attachmentCount: attachments.length,
      pickupCategory: pickup?.category,
      pickupName: pickup?.title,
      pickupType: pickup?.type,
      source,
    };
    function restorePickup() {
      const { currentConversationId: shownId, activePickup: newer } = selectConcierge(getState());
      // By now the member may be in another chat, or ask about another merchant.
      const isSameChat = shownId === args.clientKey || shownId === args.conversationId;
      if (activePickup && isSameChat && !newer) dispatch(setActivePickup(activePickup));
    }

    if (activePickup) dispatch(clearActivePickup());
    return dispatch(
      run(args, options, {
        onSuccess: (conversationId) => options.onMessageSent?.({ ...summary, conversationId }),
        onFailure: restorePickup,
      }),
    );
  };

/** Asks again what the newest failed answer was for. */
export const retryFailedAnswer =
  (options: ChatActionOptions = {}): ConciergeThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const conversationId = selectConcierge(getState()).currentConversationId;
    const messages = listMessages(selectMessagesData(getState(), conversationId));
    const failedAt = messages.findLastIndex((message) => isAiMessage(message) && message.isError);
    const failed = messages[failedAt];
    const question = messages.slice(0, failedAt).findLast(isInboundMessage);
    if (!conversationId || !failed || !question) return;

    const edit = dispatch(editMessages(conversationId, ({ entities }) => delete entities[failed.id]?.isError));
    const attachmentIds = question.attachmentIds ?? undefined;
    const args = { conversationId, message: question.text, clientKey: generateClientKey(), attachmentIds };
    await dispatch(run(args, options, { onFailure: edit.undo }));
  };

/** Sends a failed message of the member's again under its own key, in case the first one did arrive. */
export const resendFailedMessage =
  (messageId: string, options: ChatActionOptions = {}): ConciergeThunk<Promise<SendResult>> =>
  async (dispatch, getState) => {
    const { currentConversationId, activePickup } = selectConcierge(getState());
    const message = selectMessagesData(getState(), currentConversationId)?.entities[messageId];
    if (!currentConversationId || message?.state !== 'failed') return { ok: true };
    const refusal = refusalOf(getState());
    if (refusal) return refusal;

    const pickup = message.pickup ?? undefined;
    if (pickup && activePickup?.pickup.id === pickup.id) dispatch(clearActivePickup());
    const args: SendMessageArgs = {
      message: message.text,
      clientKey: message.id,
      conversationId: currentConversationId,
      contextMetadata: pickup && buildPickupContextMetadata({ pickup }),
      attachmentIds: message.attachmentIds ?? undefined,
      _localPickup: pickup,
      _localAttachments: message.attachments?.map(({ name, mimeType = '', localUri = '' }) => ({
        name,
        type: mimeType,
        uri: localUri,
      })),
    };
    return dispatch(run(args, options));
  };

/** The actions read the store when they are called, so they also work after the screen has closed. */
export function useChatActions(options: ChatActionOptions = {}) {
  const dispatch = useAppDispatch();
  return {
    send: (text: string, sendOptions?: SendOptions) => dispatch(sendChatMessage(text, sendOptions, options)),
    retryFailedResponse: () => dispatch(retryFailedAnswer(options)),
    retryFailedMessage: (messageId: string) => dispatch(resendFailedMessage(messageId, options)),
  };
}

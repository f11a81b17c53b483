import { useAppDispatch } from '@core/features/store/hooks';
import { clearDelivered } from '../composer/drafts';
import { usePendingAttachments } from '../composer/use-pending-attachments';
import { useConciergeAnalytics, useConciergeToast } from '../provider/host-contexts';
import { type MessageSentSummary, type SendOptions, type SendResult, useChatActions } from '../service/chat-actions';
import type { ConciergeMessage } from '../types';

const toEventProperties = (sent: MessageSentSummary) => ({
  platform: 'app',
  source: sent.source ?? 'composer',
  screen: sent.isNewConversation ? 'welcome' : 'convo',
  message_type: 'free_text',
  text: sent.text,
  has_pickup: sent.hasPickup,
  has_attachment: sent.hasAttachment,
  attachment_count: sent.attachmentCount,
});

/** The chat's ways to send. Each tells the member about a failure. */
export function useSending() {
  const dispatch = useAppDispatch();
  const toast = useConciergeToast();
  const { track } = useConciergeAnalytics();
  const attachments = usePendingAttachments();
  const actions = useChatActions({
    onMessageSent: (sent) => track('Concierge: message_sent_to_concierge', toEventProperties(sent)),
  });
  const { retryFailedResponse } = useChatActions({ onSendError: (message) => toast.show(message, 'error') });

  function report(result: SendResult) {
    if (!result.ok) toast.show(result.errorMessage, 'error');
    return result;
  }

  const sendText = async (text: string, options?: SendOptions) => report(await actions.send(text, options));

  /** With the pending photos, which stay in the composer if the send fails. */
  async function sendComposed(text: string, source?: string) {
    const ids = attachments.list.map(({ id }) => id);
    attachments.update(ids, { uploadState: 'uploading', uploadProgress: 0 });
    const result = await sendText(text, {
      source,
      attachments: attachments.list.map(({ file }) => file),
      onUploadProgress: (uri, uploadProgress) => attachments.update([uri], { uploadProgress }),
    });
    if (result.ok) attachments.remove(ids);
    else attachments.update(ids, { uploadState: result.wasTried ? 'failed' : undefined });
    return result;
  }

  async function resend(message: ConciergeMessage) {
    const result = report(await actions.retryFailedMessage(message.id));
    if (result.ok) dispatch(clearDelivered(message, result.conversationId));
  }

  return { attachments, sendText, sendComposed, resend, retryFailedResponse };
}

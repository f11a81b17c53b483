import type { ConciergeThunk } from '../service/api';
import { draftOf, removePendingAttachments, selectConcierge, setInputValue } from '../state';
import type { ConciergeMessage } from '../types';

// These go through the store, because the chat may have closed or moved on by the time a send settles.

/** Puts a text that couldn't be sent back, unless the member has typed something since. */
export const restoreDraft =
  (conversationId: string | null, value: string): ConciergeThunk =>
  (dispatch, getState) => {
    if (draftOf(selectConcierge(getState()), conversationId).value === '')
      dispatch(setInputValue({ conversationId, value }));
  };

/** Empties the conversation's draft if it still holds the text that was sent. */
export const clearSentDraft =
  (text: string, conversationId: string | undefined): ConciergeThunk =>
  (dispatch, getState) => {
    if (conversationId && draftOf(selectConcierge(getState()), conversationId).value.trim() === text.trim())
      dispatch(setInputValue({ conversationId, value: '' }));
  };

/** The composer got a failed message back, and must not offer it again once it is delivered. */
export const clearDelivered =
  ({ text, attachments }: ConciergeMessage, conversationId: string | undefined): ConciergeThunk =>
  (dispatch) => {
    dispatch(clearSentDraft(text, conversationId));
    dispatch(removePendingAttachments(attachments?.flatMap(({ localUri }) => localUri ?? []) ?? []));
  };

import type { ConciergeThunk } from '../service/api';
import {
  addPendingAttachments,
  draftOf,
  removePendingAttachments,
  selectConcierge,
  setCurrentConversation,
  setInputValue,
} from '../state';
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

/** What a closed conversation couldn't take moves on to a new one. */
export const leaveClosedConversation = (): ConciergeThunk => (dispatch, getState) => {
  const state = selectConcierge(getState());
  const { currentConversationId: closedId } = state;
  const { value } = draftOf(state, closedId);
  const attachments = state.pendingAttachments.filter(({ conversationId }) => conversationId === closedId);
  dispatch(setInputValue({ conversationId: closedId, value: '' }));
  dispatch(setCurrentConversation(null));
  const { value: written } = draftOf(selectConcierge(getState()), null);
  if (value) dispatch(setInputValue({ value: written ? `${written} ${value}` : value }));
  dispatch(addPendingAttachments({ files: attachments.map(({ file }) => file) }));
};

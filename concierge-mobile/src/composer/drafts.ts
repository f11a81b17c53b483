import type { ConciergeThunk } from '../service/api';
import { draftOf, selectConcierge, setInputValue } from '../state';

// These go through the store, because the chat may have closed or moved on by the time a send settles.

/** Puts a text that couldn't be sent back, unless the member has typed something since. */
export const restoreDraft =
  (conversationId: string | null, value: string): ConciergeThunk =>
  (dispatch, getState) => {
    if (draftOf(selectConcierge(getState()), conversationId).value === '')
      dispatch(setInputValue({ conversationId, value }));
  };

/** Empties the current draft if it still holds the text that was sent. */
export const clearSentDraft =
  (text: string): ConciergeThunk =>
  (dispatch, getState) => {
    const state = selectConcierge(getState());
    if (draftOf(state, state.currentConversationId).value.trim() === text.trim())
      dispatch(setInputValue({ value: '' }));
  };

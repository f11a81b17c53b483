/*
 * Holds the one error and the one loading text that are current, as a slice registered with the
 * app's store. A new message replaces the previous one of its kind.
 */
import { registerSlice } from '@core/features/store/registry';
import { createSlice, type PayloadAction } from '@reduxjs/toolkit';

/** A failure or a wait that a checkout has to tell the member about. */
export interface MessageState {
  errorTitle?: string;
  errorBody?: string;
  loading?: string;
}

export const initialState: MessageState = {};

const messageSlice = createSlice({
  name: 'message',
  initialState,
  reducers: {
    showErrorMessage(state, { payload }: PayloadAction<{ title: string; body: string }>) {
      state.errorTitle = payload.title;
      state.errorBody = payload.body;
    },
    // Returning the initial state drops the loading text along with the error.
    clearAllMessages: () => initialState,
    showLoadingMessage(state, { payload }: PayloadAction<string | undefined>) {
      // Only a missing payload gets the default; an empty string is kept.
      state.loading = payload ?? 'Loading';
    },
    clearLoadingMessage(state) {
      state.loading = undefined;
    },
  },
});

export const selectMessage = registerSlice(messageSlice, 'member');
export const { showErrorMessage, clearAllMessages, showLoadingMessage, clearLoadingMessage } = messageSlice.actions;

/*
 * Remembers which status messages have been viewed. Ids are the keys of one record, so viewing a
 * message again changes nothing and a lookup needs no search.
 */
import { registerSlice } from '@core/features/store/registry';
import { createSlice, type PayloadAction } from '@reduxjs/toolkit';

/** The status messages that have been seen, by id. */
export const initialState: Record<string, true> = {};

export const statusMessagesSlice = createSlice({
  name: 'statusMessages',
  initialState,
  reducers: {
    setViewedStatusMessage(state, { payload: id }: PayloadAction<string>) {
      state[id] = true;
    },
  },
});

export const { setViewedStatusMessage } = statusMessagesSlice.actions;

export const statusMessagesSelector = registerSlice(statusMessagesSlice, 'device');

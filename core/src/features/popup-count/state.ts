import { createSlice } from '@reduxjs/toolkit';
import { getPopupCountConfig, updatePopupCountConfig } from './requests';
import type { PopupCounts } from './types';

type PopupCountState = Record<string, number>;

export const initialState: PopupCountState = {};

function takeOver(state: PopupCountState, { payload }: { payload: PopupCounts | undefined }) {
  for (const { name, count } of payload?.popupConfigs ?? []) state[name] = count;
}

export const popupCountSlice = createSlice({
  name: 'popupCount',
  initialState,
  reducers: {},
  extraReducers: (builder) => {
    builder
      .addCase(getPopupCountConfig.fulfilled, takeOver)
      .addCase(updatePopupCountConfig.fulfilled, takeOver)
      // The member has seen it, whether or not the service could note it down.
      .addCase(updatePopupCountConfig.rejected, (state, { meta }) => {
        state[meta.arg.name] = meta.arg.count;
      });
  },
});

export const popupCountReducer = popupCountSlice.reducer;

interface PopupCountRoot {
  popupCount: PopupCountState;
}

const countOf = (name: string) => (state: PopupCountRoot) => state.popupCount[name];

export const popupCountSelector = (state: PopupCountRoot) => state.popupCount;
export const selectMethodPopupCount = countOf('methodPopup');
export const selectEmbeddedMethodPopupCount = countOf('methodPopupEmbedded');
export const selectRentReportingPopupCount = countOf('rentReportingPopup');
export const selectFeedbackPopupCount = countOf('feedbackPopup');
export const selectCreditScorePopupCount = countOf('creditScorePopup');
export const selectConfirmIncomePopupCount = countOf('confirmIncomePopup');

import { registerSlice } from '@core/features/store/registry';
import type { RootState } from '@core/features/store/slices';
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

export const popupCountSelector = registerSlice(popupCountSlice, 'device');

const countOf = (name: string) => (state: RootState) => popupCountSelector(state)[name];

export const selectMethodPopupCount = countOf('methodPopup');
export const selectEmbeddedMethodPopupCount = countOf('methodPopupEmbedded');
export const selectRentReportingPopupCount = countOf('rentReportingPopup');
export const selectFeedbackPopupCount = countOf('feedbackPopup');
export const selectCreditScorePopupCount = countOf('creditScorePopup');
export const selectConfirmIncomePopupCount = countOf('confirmIncomePopup');

import { registerSlice } from '@core/features/store/registry';
import { createSelector, createSlice, type PayloadAction } from '@reduxjs/toolkit';
import { type PaymentPartyType, type VirtualAccount, virtualAccountApi } from './requests';

interface VirtualAccountState {
  accountDetails?: VirtualAccount;
  /** A funding method that the member has picked and the service hasn't saved yet. */
  pendingCardType?: PaymentPartyType;
  pendingCardId?: VirtualAccount['paymentPartyId'];
  ui: { paymentTabSelected?: string };
}

const initialState: VirtualAccountState = { ui: {} };

const virtualAccountSlice = createSlice({
  name: 'virtualAccount',
  initialState,
  reducers: {
    setPendingCard(state, { payload }: PayloadAction<VirtualAccount | undefined>) {
      state.pendingCardType = payload?.paymentPartyType;
      state.pendingCardId = payload?.paymentPartyId;
    },
    setPaymentTabSelected(state, { payload }: PayloadAction<string>) {
      state.ui.paymentTabSelected = payload;
    },
  },
  extraReducers: (builder) =>
    builder.addMatcher(virtualAccountApi.endpoints.getVirtualAccount.matchFulfilled, (state, { payload }) => {
      state.accountDetails = payload ?? undefined;
    }),
});

export const { setPendingCard, setPaymentTabSelected } = virtualAccountSlice.actions;

const selectSlice = registerSlice(virtualAccountSlice, 'member');

export const selectVAccountCardType = createSelector(selectSlice, (state) => state.accountDetails?.paymentPartyType);
export const selectVAccountCardId = createSelector(selectSlice, (state) => state.accountDetails?.paymentPartyId);
export const selectPendingcardType = createSelector(selectSlice, (state) => state.pendingCardType);
export const selectPendingcardId = createSelector(selectSlice, (state) => state.pendingCardId);
export const selectUIPaymentTabSelected = createSelector(selectSlice, ({ ui }) => ui.paymentTabSelected ?? 'online');

import { type DiningCheckSummary, type PrepareForPaymentAction, SplitType } from '@core/features/dining/types';
import { registerSlice } from '@core/features/store/registry';
import type { RootState } from '@core/features/store/slices';
import { type Cents, ZERO_CENTS } from '@core/services/format/money';
import { createSlice, type PayloadAction } from '@reduxjs/toolkit';
import type { GuestPaymentResult } from './guest-payment';

/** From the choice of a check to the answer to its payment. */
export interface GuestCheckoutState {
  selectedCheck?: DiningCheckSummary;
  /** `NONE` until the guest chooses. `REMAINING_BALANCE` pays all that is left. */
  splitType: SplitType;
  /** Of an even split. */
  numberOfShares: number;
  /** Of a split by custom amounts. */
  paymentAmountCents: Cents;
  /** Of a split by item. */
  itemIds: string[];
  /** What the guest accepted before paying, such as a discount. */
  prepareForPaymentActions: PrepareForPaymentAction[];
  paymentResponse?: GuestPaymentResult;
}

export const NO_GUEST_CHECK: GuestCheckoutState = {
  splitType: SplitType.NONE,
  numberOfShares: 1,
  paymentAmountCents: ZERO_CENTS,
  itemIds: [],
  prepareForPaymentActions: [],
};

const guestCheckout = createSlice({
  name: 'guestCheckout',
  initialState: NO_GUEST_CHECK,
  reducers: {
    /** Starts over with another check, or with none. */
    selectCheck: (_, { payload }: PayloadAction<DiningCheckSummary | undefined>): GuestCheckoutState => ({
      ...NO_GUEST_CHECK,
      selectedCheck: payload,
    }),
    /** Unless it is still this check that the slice is about: it may have been paid meanwhile. */
    guestCheckBroughtBack: (state, { payload }: PayloadAction<GuestCheckoutState>) =>
      state.selectedCheck?.id === payload.selectedCheck?.id ? state : payload,
    setGuestSplit: (
      state,
      {
        payload,
      }: PayloadAction<
        Partial<Pick<GuestCheckoutState, 'splitType' | 'numberOfShares' | 'paymentAmountCents' | 'itemIds'>>
      >,
    ) => ({ ...state, ...payload }),
    setPrepareForPaymentActions: (state, { payload }: PayloadAction<PrepareForPaymentAction[]>) => {
      state.prepareForPaymentActions = payload;
    },
    setGuestPaymentResponse: (state, { payload }: PayloadAction<GuestPaymentResult>) => {
      state.paymentResponse = payload;
    },
  },
});

export const {
  selectCheck,
  guestCheckBroughtBack,
  setGuestSplit,
  setPrepareForPaymentActions,
  setGuestPaymentResponse,
} = guestCheckout.actions;

export const selectGuestCheckout = registerSlice(guestCheckout, 'member');

export const selectedCheckSelector = (state: RootState) => selectGuestCheckout(state).selectedCheck;
export const guestPrepareForPaymentActionsSelector = (state: RootState) =>
  selectGuestCheckout(state).prepareForPaymentActions;
export const guestPaymentResponseSelector = (state: RootState) => selectGuestCheckout(state).paymentResponse;

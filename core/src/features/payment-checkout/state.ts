/*
 * Holds the checkout's part of the store and keeps it in step with the older pay-rent form by
 * answering that form's actions too. Amounts arrive in cents from the checkout's own actions and
 * in dollars from the older ones. Each reset starts a new numbered payment.
 */
import { resetPaymentForm, resetPayRentState, setBankAccount, setInitPaymentForm } from '@core/features/pay-rent/state';
import { type Cents, convertDollarsToCentsTyped, ZERO_CENTS } from '@core/services/format/money';
import { createSlice, isAnyOf, type PayloadAction } from '@reduxjs/toolkit';
import { amountChanged, broughtBack, methodChanged, providerChanged, reset } from './actions';
import type { PaymentCheckoutState, PaymentMetadata, ZelkCashChoice } from './types';

export const initialState: PaymentCheckoutState = {
  paymentNumber: 0,
  lastPaymentNumber: 0,
  amountInCents: ZERO_CENTS,
  ownAmountInCents: ZERO_CENTS,
  isRentCreditLeftOut: false,
  metadata: {},
};

/**
 * Everything but the counter starts over. It counts on from the latest number, not the current
 * one, which may be that of an older payment brought back.
 */
function beginPayment({ lastPaymentNumber }: PaymentCheckoutState): PaymentCheckoutState {
  const number = lastPaymentNumber + 1;
  return { ...initialState, paymentNumber: number, lastPaymentNumber: number };
}

/**
 * An amount set for the member passes `isOwn` as false, so their own can be restored later.
 */
function takeAmount(state: PaymentCheckoutState, cents: Cents, isOwn = true) {
  state.amountInCents = cents;
  if (isOwn) state.ownAmountInCents = cents;
}

const paymentCheckoutSlice = createSlice({
  name: 'paymentCheckout',
  initialState,
  reducers: {
    leaveOutRentCredit(state, { payload }: PayloadAction<boolean>) {
      state.isRentCreditLeftOut = payload;
    },
    setPaymentZelkCash(state, { payload }: PayloadAction<ZelkCashChoice>) {
      state.zelkCash = payload;
    },
    setPaymentMetadata(state, { payload }: PayloadAction<PaymentMetadata>) {
      // Merges: fields absent from the payload keep their values.
      Object.assign(state.metadata, payload);
    },
  },
  extraReducers: (builder) =>
    builder
      .addCase(broughtBack, ({ lastPaymentNumber }, { payload }) => ({ ...payload.checkout, lastPaymentNumber }))
      .addCase(amountChanged, (state, { payload }) => takeAmount(state, payload.cents, payload.isOwn))
      .addCase(methodChanged, (state, { payload }) => {
        state.paymentMethod = payload;
        // Only a real choice clears the partner; clearing the method leaves it.
        if (payload) state.selectedBnplProvider = undefined;
      })
      .addCase(providerChanged, (state, { payload }) => {
        state.selectedBnplProvider = payload;
        if (payload) state.paymentMethod = undefined;
      })
      .addMatcher(isAnyOf(setInitPaymentForm, setBankAccount), (state, { payload }) => {
        // A missing or zero amount changes nothing here.
        if (payload.paymentAmount) takeAmount(state, convertDollarsToCentsTyped(payload.paymentAmount));
      })
      .addMatcher(isAnyOf(reset, resetPaymentForm, resetPayRentState), beginPayment),
});

export const { leaveOutRentCredit, setPaymentZelkCash, setPaymentMetadata } = paymentCheckoutSlice.actions;
export const paymentCheckoutReducer = paymentCheckoutSlice.reducer;

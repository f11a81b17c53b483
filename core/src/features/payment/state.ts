import type { FeeScheduleItem } from '@core/features/payment-fees/types';
import { homeChanged } from '@core/features/residence/actions';
import type { RootState } from '@core/features/store/slices';
import { createSlice, isAnyOf, type PayloadAction } from '@reduxjs/toolkit';
import { type CheckTracking, getFeeSchedule, getPaymentCheckTracking, paymentApi } from './requests';

/** A payment that an account had too little money for; another account may pay it. */
export interface RefusedPayment {
  /** In dollars. */
  amount: number;
  accountId?: number | string;
  points: number;
  /** What points and credit leave for the account, in dollars; all of it when it isn't said. */
  netPaymentAmount?: number;
  isRentCreditLeftOut?: boolean;
}

/** What was paid, for the confirmation: screens never take amounts from a link. */
export interface PaymentReceipt {
  /** Finds it in the history. */
  paymentId?: string;
  /** In dollars, like everything here. */
  netPaymentAmount: number;
  paymentAmount?: number;
  feeAmount?: number;
  estimatedPoints?: number;
  /** "Checking ••••4321" */
  paidWith?: string;
  /** An instant. */
  paidAt?: string;
  paymentOption?: string;
  flexAutopayEnabled?: boolean;
  flexPaymentCompleted?: boolean;
  showV2?: boolean;
}

export interface PaymentState {
  /** The home's fee rules by kind of method, and for each of the member's own accounts. */
  paymentFees: FeeScheduleItem[];
  walletFeeSchedule: FeeScheduleItem[];
  /** Only the newest question's answer counts. */
  feeRequestId?: string;
  recentCheckPaymentTracking?: CheckTracking;
  refusedPayment?: RefusedPayment;
  receipt?: PaymentReceipt;
}

const initialState: PaymentState = { paymentFees: [], walletFeeSchedule: [] };

const { getRentFeeSchedule } = paymentApi.endpoints;

const paymentSlice = createSlice({
  name: 'payment',
  initialState,
  reducers: {
    paymentRefusedForFunds(state, { payload }: PayloadAction<RefusedPayment>) {
      state.refusedPayment = payload;
    },
    paymentConfirmed(state, { payload }: PayloadAction<PaymentReceipt>) {
      state.receipt = payload;
      state.refusedPayment = undefined;
    },
  },
  extraReducers: (builder) =>
    builder
      .addCase(homeChanged, () => initialState)
      .addCase(getPaymentCheckTracking.fulfilled, (state, { payload }) => {
        state.recentCheckPaymentTracking = payload;
      })
      .addMatcher(isAnyOf(getFeeSchedule.pending, getRentFeeSchedule.matchPending), (state, { meta }) => {
        state.feeRequestId = meta.requestId;
      })
      .addMatcher(isAnyOf(getFeeSchedule.fulfilled, getRentFeeSchedule.matchFulfilled), (state, { payload, meta }) => {
        if (state.feeRequestId !== meta.requestId) return;
        state.paymentFees = payload.feeSchedule;
        state.walletFeeSchedule = payload.walletFeeSchedule;
      }),
});

export const { paymentRefusedForFunds, paymentConfirmed } = paymentSlice.actions;
export const paymentReducer = paymentSlice.reducer;

export const paymentSelector = (state: RootState) => state.payment;
export const paymentFeesSelector = (state: RootState) => state.payment.paymentFees;
export const walletFeeScheduleSelector = (state: RootState) => state.payment.walletFeeSchedule;
export const recentCheckPaymentTrackingSelector = (state: RootState) => state.payment.recentCheckPaymentTracking;
export const selectRefusedPayment = (state: RootState) => state.payment.refusedPayment;
export const selectPaymentReceipt = (state: RootState) => state.payment.receipt;
/** What other issuers' credit cards cost here, for the disclaimers. */
export const selectCreditFee = (state: RootState) =>
  state.payment.paymentFees.find(({ paymentMethod }) => paymentMethod === 'THIRD_PARTY_CREDIT_CARD');

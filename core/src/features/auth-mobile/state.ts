import { createSlice, isAnyOf, type PayloadAction } from '@reduxjs/toolkit';
import { sendAuthEmailOtp, sendAuthEmailOtpPublic, sendAuthSmsOtp, sendAuthSmsOtpPublic } from './actions';

export interface AuthMobileState {
  /** Of the code sent last; it travels with the next one and with the member's answer. */
  verificationId?: string;
  phoneReassignmentDataExchangeToken?: string;
}

const initialState: AuthMobileState = {};

const isCodeSent = isAnyOf(
  sendAuthSmsOtp.fulfilled,
  sendAuthSmsOtpPublic.fulfilled,
  sendAuthEmailOtp.fulfilled,
  sendAuthEmailOtpPublic.fulfilled,
);

const authMobile = createSlice({
  name: 'authMobile',
  initialState,
  reducers: {
    /** A fraud-check challenge brings an id of its own. */
    setVerificationId(state, { payload }: PayloadAction<string | undefined>) {
      state.verificationId = payload;
    },
    /** Whoever signs in another way proves nothing of a number. A code that was sent can still be typed. */
    forgetPhoneReassignment(state) {
      state.phoneReassignmentDataExchangeToken = undefined;
    },
    clearAuthMobile: () => initialState,
  },
  extraReducers: (builder) => {
    builder.addMatcher(isCodeSent, (state, { payload }) => {
      if (payload?.verificationId) state.verificationId = payload.verificationId;
      if (payload?.dataExchangeToken) state.phoneReassignmentDataExchangeToken = payload.dataExchangeToken;
    });
  },
});

export const { setVerificationId, forgetPhoneReassignment, clearAuthMobile } = authMobile.actions;
export const authMobileReducer = authMobile.reducer;

export interface AuthMobileRoot {
  authMobile: AuthMobileState;
}

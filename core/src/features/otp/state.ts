import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { createSlice, type PayloadAction, type ThunkAction, type UnknownAction } from '@reduxjs/toolkit';
import { cancelHeldRequests, getPromiseResolver } from './held-requests';

export interface OtpState {
  /** The held request that a code is being asked for; empty while none is. */
  requestHash: string;
}

const initialState: OtpState = { requestHash: '' };

export const otpSlice = createSlice({
  name: 'otp',
  initialState,
  reducers: {
    triggerOtpFlow(state, { payload }: PayloadAction<{ requestHash?: string }>) {
      if (payload.requestHash) state.requestHash = payload.requestHash;
    },
    clearOtpState(state) {
      state.requestHash = '';
    },
  },
});

export const { triggerOtpFlow, clearOtpState } = otpSlice.actions;
export const otpReducer = otpSlice.reducer;

interface OtpRoot {
  otp: OtpState;
}

export const selectRequestHash = (state: OtpRoot) => state.otp.requestHash;

/** The member proved it: the held request goes on with the token; any other that still waited ends as cancelled. */
export const handleOtpCompletion =
  (requestToken: unknown): ThunkAction<void, OtpRoot, ThunkExtra, UnknownAction> =>
  (dispatch, getState) => {
    const requestHash = selectRequestHash(getState());
    if (!requestHash) return;
    dispatch(clearOtpState());
    const resolve = getPromiseResolver(requestHash);
    if (!resolve) return;
    resolve(requestToken);
    cancelHeldRequests();
  };

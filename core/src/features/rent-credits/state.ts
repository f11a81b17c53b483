import { registerSlice } from '@core/features/store/registry';
import type { RootState } from '@core/features/store/slices';
import { createSlice } from '@reduxjs/toolkit';
import { getRentCreditTotal } from './requests';

export interface RentCreditsState {
  loading: boolean;
  error: boolean;
  /** In dollars; 0 while loading and after a failure, so check `loading` and `error` too. */
  totalValue: number;
  /** Only the latest request's response is stored: an older one may predate a purchase. */
  requestId?: string;
}

export const initialState: RentCreditsState = { loading: false, error: false, totalValue: 0 };

const rentCreditsSlice = createSlice({
  name: 'rentCredits',
  initialState,
  reducers: {},
  extraReducers: (builder) =>
    builder
      .addCase(getRentCreditTotal.pending, (_, { meta }) => ({
        loading: true,
        error: false,
        totalValue: 0,
        requestId: meta.requestId,
      }))
      .addCase(getRentCreditTotal.fulfilled, (state, { payload, meta }) => {
        if (state.requestId !== meta.requestId) return;
        state.loading = false;
        state.totalValue = payload?.totalValue ?? 0;
      })
      .addCase(getRentCreditTotal.rejected, (state, { meta }) => {
        if (state.requestId !== meta.requestId) return;
        state.loading = false;
        state.error = true;
      }),
});

const selectRentCredits = registerSlice(rentCreditsSlice, 'member');

export const selectAppliedRentCredit = (state: RootState) => selectRentCredits(state).totalValue;
export const selectRentCreditLoading = (state: RootState) => selectRentCredits(state).loading;
export const selectRentCreditError = (state: RootState) => selectRentCredits(state).error;

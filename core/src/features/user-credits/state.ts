import { registerSlice } from '@core/features/store/registry';
import { createSlice } from '@reduxjs/toolkit';
import { getUserCredits } from './requests';
import type { UserCredit } from './types';

export interface UserCreditsState {
  data: UserCredit[];
  isLoading: boolean;
  error: boolean;
}

export const initialState: UserCreditsState = { data: [], isLoading: false, error: false };

export const userCredits = createSlice({
  name: 'userCredits',
  initialState,
  reducers: {},
  extraReducers: (builder) => {
    builder
      .addCase(getUserCredits.pending, (state) => {
        state.isLoading = true;
        state.error = false;
      })
      .addCase(getUserCredits.fulfilled, (_, { payload }) => ({ data: payload, isLoading: false, error: false }))
      .addCase(getUserCredits.rejected, (state) => {
        state.isLoading = false;
        state.error = true;
      });
  },
});

export const selectUserCreditsState = registerSlice(userCredits, 'member');

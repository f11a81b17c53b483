import { createSlice } from '@reduxjs/toolkit';
import { homeChanged } from './actions';
import { getCurrentUnitAndDetails } from './requests';
import type { ResidentUnit } from './types';

export interface PropertyState {
  /** The current home as the last successful load returned it. */
  data?: ResidentUnit;
  loading: boolean;
  loadAttempted: boolean;
}

const initialState: PropertyState = { loading: false, loadAttempted: false };

const propertySlice = createSlice({
  name: 'property',
  initialState,
  reducers: {},
  extraReducers: (builder) =>
    builder
      .addCase(homeChanged, () => initialState)
      .addCase(getCurrentUnitAndDetails.pending, (state) => {
        state.loading = true;
      })
      .addCase(getCurrentUnitAndDetails.fulfilled, (_, { payload }) => ({
        data: payload,
        loading: false,
        loadAttempted: true,
      }))
      .addCase(getCurrentUnitAndDetails.rejected, (state) => {
        state.loading = false;
        state.loadAttempted = true;
      }),
});

export const propertyReducer = propertySlice.reducer;

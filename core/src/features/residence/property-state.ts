import { createSlice, type PayloadAction } from '@reduxjs/toolkit';
import { homeChanged } from './actions';
import { getCurrentUnitAndDetails, NO_HOME } from './requests';
import type { Landlord, ResidentUnit } from './types';

export interface PropertyState {
  /** The current home as the last successful load returned it. */
  data?: ResidentUnit;
  loading: boolean;
  loadAttempted: boolean;
  /** The service has answered that there is no home. A load that failed says nothing. */
  hasNone?: boolean;
}

const initialState: PropertyState = { loading: false, loadAttempted: false };

const propertySlice = createSlice({
  name: 'property',
  initialState,
  reducers: {
    landlordSaved({ data }, { payload }: PayloadAction<Landlord>) {
      const saved = Object.entries(payload).filter(([, value]) => value !== undefined);
      if (data) data.landlord = { ...data.landlord, ...Object.fromEntries(saved) };
    },
  },
  extraReducers: (builder) =>
    builder
      .addCase(homeChanged, () => initialState)
      .addCase(getCurrentUnitAndDetails.pending, (state) => {
        state.loading = true;
      })
      .addCase(getCurrentUnitAndDetails.fulfilled, ({ data }, { payload }) => ({
        // The service may leave out what the member saved, and a check needs it.
        data: { ...payload, landlord: payload.landlord ?? (payload.uuid === data?.uuid ? data?.landlord : undefined) },
        loading: false,
        loadAttempted: true,
      }))
      .addCase(getCurrentUnitAndDetails.rejected, (state, { payload }) => {
        state.loading = false;
        state.loadAttempted = true;
        state.hasNone ||= payload?.code === NO_HOME;
      }),
});

export const { landlordSaved } = propertySlice.actions;
export const propertyReducer = propertySlice.reducer;

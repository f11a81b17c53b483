import { homeChanged } from '@core/features/residence/actions';
import { registerSlice } from '@core/features/store/registry';
import type { RootState } from '@core/features/store/slices';
import { createSlice } from '@reduxjs/toolkit';

/** What the service asks of the member before it saves a landlord. */
const initialState: { sheet?: 'confirm-card' | 'step-up' } = {};

const landlordSlice = createSlice({
  name: 'landlord',
  initialState,
  reducers: {
    openConfirmCardSheet: () => ({ sheet: 'confirm-card' as const }),
    openConfirmLandlordMfaSheet: () => ({ sheet: 'step-up' as const }),
    closeLandlordSheet: () => initialState,
  },
  extraReducers: (builder) => builder.addCase(homeChanged, () => initialState),
});

export const { openConfirmCardSheet, openConfirmLandlordMfaSheet, closeLandlordSheet } = landlordSlice.actions;

const selectLandlord = registerSlice(landlordSlice, 'member');
export const selectLandlordSheet = (state: RootState) => selectLandlord(state).sheet;

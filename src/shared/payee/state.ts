import { homeChanged } from '@core/features/residence/actions';
import type { LandlordForm } from '@core/features/residence/types';
import { registerSlice } from '@core/features/store/registry';
import type { RootState } from '@core/features/store/slices';
import { createSlice, type PayloadAction } from '@reduxjs/toolkit';

interface LandlordState {
  /** What the service asks of the member before it saves a landlord. */
  sheet?: 'confirm-card' | 'step-up';
  /** The change that waits for it. */
  refused: LandlordForm;
}

const initialState: LandlordState = { refused: {} };

type Refusal = PayloadAction<LandlordForm>;

const landlordSlice = createSlice({
  name: 'landlord',
  initialState,
  reducers: {
    openConfirmCardSheet: (_, { payload: refused }: Refusal) => ({ sheet: 'confirm-card' as const, refused }),
    openConfirmLandlordMfaSheet: (_, { payload: refused }: Refusal) => ({ sheet: 'step-up' as const, refused }),
    closeLandlordSheet: () => initialState,
  },
  extraReducers: (builder) => builder.addCase(homeChanged, () => initialState),
});

export const { openConfirmCardSheet, openConfirmLandlordMfaSheet, closeLandlordSheet } = landlordSlice.actions;

const selectLandlord = registerSlice(landlordSlice, 'member');
export const selectLandlordSheet = (state: RootState) => selectLandlord(state).sheet;
export const selectRefusedLandlord = (state: RootState) => selectLandlord(state).refused;

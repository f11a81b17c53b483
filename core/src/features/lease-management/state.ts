import { homeChanged } from '@core/features/residence/actions';
import { registerSlice } from '@core/features/store/registry';
import type { RootState } from '@core/features/store/slices';
import { createSlice, type PayloadAction } from '@reduxjs/toolkit';
import type { LeaseVariant } from './types';

interface LeaseSelectionState {
  leaseId?: string;
  variant?: LeaseVariant;
  /** A default has been stored since the last reset. */
  hasInitialized: boolean;
}

const initialState: LeaseSelectionState = { hasInitialized: false };

export const leaseSelectionSlice = createSlice({
  name: 'leaseSelection',
  initialState,
  reducers: {
    setSelection(state, { payload }: PayloadAction<{ leaseId: string; type: LeaseVariant }>) {
      state.leaseId = payload.leaseId;
      state.variant = payload.type;
    },
    selectionBroughtBack: (_, { payload }: PayloadAction<LeaseSelectionState>) => payload,
    setVariant(state, { payload }: PayloadAction<LeaseVariant>) {
      state.variant = payload;
    },
    initializeDefaultSelection: (state, { payload }: PayloadAction<{ leaseId: string; variant: LeaseVariant }>) =>
      state.hasInitialized ? state : { ...payload, hasInitialized: true },
    resetLeaseSelection: () => initialState,
  },
  extraReducers: (builder) => builder.addCase(homeChanged, () => initialState),
});

export const { setSelection, selectionBroughtBack, setVariant, initializeDefaultSelection, resetLeaseSelection } =
  leaseSelectionSlice.actions;

export const selectLeaseSelection = registerSlice(leaseSelectionSlice, 'member');

export const selectSelectedLeaseId = (state: RootState) => selectLeaseSelection(state).leaseId;
export const selectVariant = (state: RootState) => selectLeaseSelection(state).variant;
export const selectHasInitialized = (state: RootState) => selectLeaseSelection(state).hasInitialized;

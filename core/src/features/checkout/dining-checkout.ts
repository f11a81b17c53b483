import { registerSlice } from '@core/features/store/registry';
import type { RootState } from '@core/features/store/slices';
import { type Dollars, type Points, ZERO_DOLLARS, ZERO_POINTS } from '@core/services/format/money';
import { createSlice, type PayloadAction } from '@reduxjs/toolkit';

/** What the member puts toward a restaurant's check beside their card. */
export interface DiningCheckoutState {
  appliedPoints: Points;
  appliedCredits: Dollars;
}

const initialState: DiningCheckoutState = { appliedPoints: ZERO_POINTS, appliedCredits: ZERO_DOLLARS };

const diningCheckout = createSlice({
  name: 'diningCheckout',
  initialState,
  reducers: {
    setAppliedPoints: (state, { payload }: PayloadAction<Points>) => {
      state.appliedPoints = payload;
    },
    setAppliedCredits: (state, { payload }: PayloadAction<Dollars>) => {
      state.appliedCredits = payload;
    },
  },
});

export const { setAppliedPoints, setAppliedCredits } = diningCheckout.actions;

const selectDiningCheckout = registerSlice(diningCheckout, 'member');

export const appliedPointsSelector = (state: RootState) => selectDiningCheckout(state).appliedPoints;
export const appliedCreditsSelector = (state: RootState) => selectDiningCheckout(state).appliedCredits;

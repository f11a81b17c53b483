import { registerSlice } from '@core/features/store/registry';
import type { RootState } from '@core/features/store/slices';
import { ownValue } from '@core/services/utilities/own-value';
import { createSlice, type PayloadAction } from '@reduxjs/toolkit';
import type { FitnessCartEntry } from './types';

interface FitnessCartState {
  /** By class id. */
  entries: Record<string, FitnessCartEntry>;
}

const initialState: FitnessCartState = { entries: {} };

const fitnessCart = createSlice({
  name: 'fitnessCart',
  initialState,
  reducers: {
    /** Adds to what was chosen before. */
    updateFitnessCart(state, { payload }: PayloadAction<{ zelkClassId: string } & FitnessCartEntry>) {
      const { zelkClassId, ...changes } = payload;
      state.entries[zelkClassId] = { ...ownValue(state.entries, zelkClassId), ...changes };
    },
    /** Call it once the class is booked, else the next booking would ask for the old seat. */
    clearFitnessCart(state, { payload }: PayloadAction<{ zelkClassId: string }>) {
      delete state.entries[payload.zelkClassId];
    },
  },
});

const selectCart = registerSlice(fitnessCart, 'member');

export const { updateFitnessCart, clearFitnessCart } = fitnessCart.actions;

export const selectFitnessCartEntry =
  (zelkClassId: string) =>
  (state: RootState): FitnessCartEntry | undefined =>
    ownValue(selectCart(state).entries, zelkClassId);

import { registerSlice } from '@core/features/store/registry';
import type { RootState } from '@core/features/store/slices';
import { createSlice, type PayloadAction } from '@reduxjs/toolkit';
import type { FitnessClassStateV2 } from './enums';

export interface FitnessCartSpot {
  id: string | number;
  /** What the seat map writes on it. */
  label?: string;
  /** A free member-day seat. */
  velloraSpot: boolean;
}

export interface FitnessCartAddOn {
  id: string;
  quantity: number;
  name?: string;
}

/** What the member has chosen for one class on the way to its checkout. */
export interface FitnessCartEntry {
  spot?: FitnessCartSpot;
  addOns?: FitnessCartAddOn[];
  /** The state that the class was opened in. */
  bookingStatus?: FitnessClassStateV2;
}

/** By class id. */
type FitnessCart = Record<string, FitnessCartEntry>;

interface CartChange {
  zelkClassId: string;
  entry: FitnessCartEntry;
}

/**
 * The seat map and the add-ons step write an entry before they lead on. A booking, or leaving the flow, removes it: the
 * next booking of the class must not take an old seat.
 */
const fitnessCartSlice = createSlice({
  name: 'fitnessCart',
  initialState: {} as FitnessCart,
  reducers: {
    updateFitnessCartEntry(cart, { payload: { zelkClassId, entry } }: PayloadAction<CartChange>) {
      cart[zelkClassId] = { ...cart[zelkClassId], ...entry };
    },
    clearFitnessCartEntry(cart, { payload: zelkClassId }: PayloadAction<string>) {
      delete cart[zelkClassId];
    },
  },
});

export const { updateFitnessCartEntry, clearFitnessCartEntry } = fitnessCartSlice.actions;

const selectFitnessCart = registerSlice(fitnessCartSlice, 'member');

export const selectFitnessCartEntry =
  (zelkClassId: string) =>
  (state: RootState): FitnessCartEntry | undefined =>
    selectFitnessCart(state)[zelkClassId];

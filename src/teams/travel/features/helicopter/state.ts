import { registerSlice } from '@core/features/store/registry';
import { createSlice, type PayloadAction } from '@reduxjs/toolkit';
import type { BladePassengerForms, BladePassengerFormValues } from '@travel/blade/passengers';

interface State {
  /** By form id. They outlive the flight, so that choosing another one loses nothing. Held in memory only. */
  passengers: BladePassengerForms;
  /** Where the car picks up or drops off. */
  address: string;
}

const initialState: State = { passengers: {}, address: '' };

const bladeSlice = createSlice({
  name: 'bladeCheckout',
  initialState,
  reducers: {
    passengerEntered(state, { payload }: PayloadAction<{ id: string; values: BladePassengerFormValues }>) {
      state.passengers[payload.id] = payload.values;
    },
    passengersBroughtBack(state, { payload }: PayloadAction<BladePassengerForms>) {
      state.passengers = payload;
    },
    addressEntered(state, { payload }: PayloadAction<string>) {
      state.address = payload;
    },
    bladeBooked: () => initialState,
  },
});

export const { passengerEntered, passengersBroughtBack, addressEntered, bladeBooked } = bladeSlice.actions;
export const selectBladeCheckout = registerSlice(bladeSlice, 'member');
export const selectBladePassengers = (state: Parameters<typeof selectBladeCheckout>[0]) =>
  selectBladeCheckout(state).passengers;

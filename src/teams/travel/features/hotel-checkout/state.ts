import { registerSlice } from '@core/features/store/registry';
import { createSlice, type PayloadAction } from '@reduxjs/toolkit';
import type { HotelGuest } from '@travel/hotels/types';

interface State {
  /** By room. They outlive the quote, so nobody types a name twice after a rate has expired. Held in memory only. */
  guests: Record<number, HotelGuest>;
}

const initialState: State = { guests: {} };

const hotelGuestsSlice = createSlice({
  name: 'hotelGuests',
  initialState,
  reducers: {
    guestEntered: (state, { payload }: PayloadAction<{ index: number; guest: HotelGuest }>) => {
      state.guests[payload.index] = payload.guest;
    },
    guestsBooked: () => initialState,
  },
});

export const { guestEntered, guestsBooked } = hotelGuestsSlice.actions;

const selectState = registerSlice(hotelGuestsSlice, 'member');

export const selectGuests = (state: Parameters<typeof selectState>[0]) => selectState(state).guests;

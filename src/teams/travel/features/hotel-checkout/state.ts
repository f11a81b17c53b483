import { registerSlice } from '@core/features/store/registry';
import { createSlice, type PayloadAction } from '@reduxjs/toolkit';
import type { HotelGuest } from '@travel/hotels/types';

interface State {
  /** Whose guests they are: a hotel's id, or the quote of the booked stay that is being changed. */
  stayId?: string;
  /** By room. They outlive the quote, so nobody types a name twice after a rate has expired. Held in memory only. */
  guests: Record<number, HotelGuest>;
}

interface EnteredGuest {
  stayId: string;
  index: number;
  guest: HotelGuest;
}

const initialState: State = { guests: {} };

const hotelGuestsSlice = createSlice({
  name: 'hotelGuests',
  initialState,
  reducers: {
    guestEntered: (state, { payload: { stayId, index, guest } }: PayloadAction<EnteredGuest>) => {
      if (state.stayId !== stayId) Object.assign(state, { stayId, guests: {} });
      state.guests[index] = guest;
    },
    guestsBooked: () => initialState,
  },
});

export const { guestEntered, guestsBooked } = hotelGuestsSlice.actions;

const selectState = registerSlice(hotelGuestsSlice, 'member');

const NO_GUESTS: State['guests'] = {};

export function selectGuests(state: Parameters<typeof selectState>[0], stayId: string) {
  const entered = selectState(state);
  return entered.stayId === stayId ? entered.guests : NO_GUESTS;
}

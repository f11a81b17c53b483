import { registerSlice } from '@core/features/store/registry';
import { ownValue } from '@core/services/utilities/own-value';
import { createSlice, type PayloadAction } from '@reduxjs/toolkit';
import type { HotelGuest } from '@travel/hotels/types';

type Guests = Record<number, HotelGuest>;

interface State {
  /**
   * By stay, which is a hotel's id or the quote of the booked stay that is being changed, and by room. They outlive the
   * quote, so nobody types a name twice after a rate has expired. Held in memory only.
   */
  stays: Record<string, Guests>;
}

interface EnteredGuest {
  stayId: string;
  index: number;
  guest: HotelGuest;
}

const initialState: State = { stays: {} };

const hotelGuestsSlice = createSlice({
  name: 'hotelGuests',
  initialState,
  reducers: {
    guestEntered: (state, { payload: { stayId, index, guest } }: PayloadAction<EnteredGuest>) => {
      state.stays[stayId] = { ...ownValue(state.stays, stayId), [index]: guest };
    },
    /** Those of another stay may be being typed meanwhile. */
    guestsBooked(state, { payload: hotelId }: PayloadAction<string | undefined>) {
      if (hotelId === undefined) return initialState;
      delete state.stays[hotelId];
      return state;
    },
  },
});

export const { guestEntered, guestsBooked } = hotelGuestsSlice.actions;

const selectState = registerSlice(hotelGuestsSlice, 'member');

const NO_GUESTS: Guests = {};

export const selectGuests = (state: Parameters<typeof selectState>[0], stayId: string) =>
  ownValue(selectState(state).stays, stayId) ?? NO_GUESTS;

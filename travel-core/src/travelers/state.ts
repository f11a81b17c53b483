import { registerSlice } from '@core/features/store/registry';
import { createSlice, type PayloadAction } from '@reduxjs/toolkit';
import type { PassengerInfo } from '../flights/checkout/passengers';

export type PassengerEntries = Record<string, PassengerInfo>;

interface State {
  /**
   * By place in the party, as each search names its passengers anew. They outlive the offer: after a search for newer
   * prices the same party travels, and nobody types a passport number twice. Held in memory only.
   */
  entries: PassengerEntries;
  /** The offer that they were last typed for or sent with. */
  offerId?: string;
  /** The offer whose booking was sent last. */
  sentOfferId?: string;
}

/** "adult-0" */
export const getPlaceInParty = ({ type, passengerIndex }: Pick<PassengerInfo, 'type' | 'passengerIndex'>) =>
  `${type}-${passengerIndex}`;

const initialState: State = { entries: {} };

const passengersSlice = createSlice({
  name: 'flightPassengers',
  initialState,
  reducers: {
    passengerEntered: (state, { payload }: PayloadAction<{ offerId: string; passenger: PassengerInfo }>) => {
      state.entries[getPlaceInParty(payload.passenger)] = payload.passenger;
      state.offerId = payload.offerId;
    },
    /** Whoever was typed for another flight meanwhile, or booked on it, isn't this one's party. */
    partyBroughtBack: (state, { payload }: PayloadAction<{ offerId: string; entries: PassengerEntries }>) => {
      if (state.offerId !== payload.offerId) Object.assign(state, payload);
    },
    partySent(state, { payload: offerId }: PayloadAction<string>) {
      state.offerId = offerId;
      state.sentOfferId = offerId;
    },
    /** The answer may come while another flight's party is being typed. */
    passengersBooked(state) {
      if (state.offerId === state.sentOfferId) state.entries = {};
    },
  },
});

export const { passengerEntered, partyBroughtBack, partySent, passengersBooked } = passengersSlice.actions;

const selectState = registerSlice(passengersSlice, 'member');

export const selectPassengerEntries = (state: Parameters<typeof selectState>[0]) => selectState(state).entries;

import { registerSlice } from '@core/features/store/registry';
import { createSlice, type PayloadAction } from '@reduxjs/toolkit';
import type { BladePassengerForms } from '@travel/blade/passengers';

interface Form {
  /** By form id. */
  passengers: BladePassengerForms;
  /** Where the car picks up or drops off. */
  address: string;
  /** Where the flight goes for which the address is. */
  addressRoute?: string;
}

interface State {
  /** It outlives the flight, so that choosing another one loses nothing. Held in memory only. */
  form: Form;
  /** The flight that the form was last filled in for or sent with. */
  flightId?: string;
  /** The flight whose booking was sent last. */
  sentFlightId?: string;
}

const initialState: State = { form: { passengers: {}, address: '' } };

const bladeSlice = createSlice({
  name: 'bladeCheckout',
  initialState,
  reducers: {
    passengersEntered(
      state,
      { payload }: PayloadAction<{ flightId: string; route?: string; changed: BladePassengerForms }>,
    ) {
      const { flightId, route, changed } = payload;
      for (const [id, values] of Object.entries(changed)) state.form.passengers[id] = { ...values, route };
      state.flightId = flightId;
    },
    /** The member is about to enter the address. The car of a flight elsewhere has another one. */
    addressOpened(state, { payload }: PayloadAction<{ flightId: string; route: string }>) {
      if (state.form.addressRoute !== payload.route) state.form.address = '';
      state.form.addressRoute = payload.route;
      state.flightId = payload.flightId;
    },
    /** A screen that was opened by its link alone names no flight. */
    addressEntered(state, { payload }: PayloadAction<{ flightId?: string; address: string }>) {
      state.form.address = payload.address;
      state.flightId = payload.flightId;
    },
    /** What was filled in for another flight meanwhile isn't this one's. */
    formBroughtBack(state, { payload }: PayloadAction<{ flightId: string; form: Form }>) {
      if (state.flightId !== undefined && state.flightId !== payload.flightId) Object.assign(state, payload);
    },
    bladeSent(state, { payload: flightId }: PayloadAction<string>) {
      state.flightId = flightId;
      state.sentFlightId = flightId;
    },
    /** The answer may come while the form is being filled in for another flight. */
    bladeBooked: (state) => (state.flightId === state.sentFlightId ? initialState : state),
  },
});

export const { passengersEntered, addressOpened, addressEntered, formBroughtBack, bladeSent, bladeBooked } =
  bladeSlice.actions;

const selectState = registerSlice(bladeSlice, 'member');

export const selectBladeForm = (state: Parameters<typeof selectState>[0]) => selectState(state).form;

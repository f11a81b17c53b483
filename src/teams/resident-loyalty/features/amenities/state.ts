/*
 * Holds what a resident has picked for an amenity booking that isn't made yet, as one Redux slice.
 * The setters replace a single field, `clearBooking` and a change of home put everything back to
 * the start, and `bookingBroughtBack` swaps in a whole state at once. The selectors read through
 * the one that `registerSlice` returns, and `selectIsBookingReady` combines them to tell whether
 * the choices are complete.
 */
import { homeChanged } from '@core/features/residence/actions';
import { registerSlice } from '@core/features/store/registry';
import type { RootState } from '@core/features/store/slices';
import { createSlice, type PayloadAction } from '@reduxjs/toolkit';

export interface AmenityBookingState {
  selectedDate: string | null;
  /** The chosen slot's `startTime`. */
  selectedTimeSlot: string | null;
  /** In minutes. */
  selectedDuration: number | null;
  selectedGuests: number;
  /** A window's id, or an occurrence's. */
  selectedAvailabilityId: string | null;
  hasCapacity: boolean;
  prefillOccurrenceId?: string;
}

/** Of what a resident has chosen for an amenity that they haven't booked yet. */
export const keyOfChoices = (amenityId: string) => `amenity:${amenityId}`;

const initialState: AmenityBookingState = {
  selectedDate: null,
  selectedTimeSlot: null,
  selectedDuration: null,
  selectedGuests: 1,
  selectedAvailabilityId: null,
  hasCapacity: false,
};

/**
 * Builds a case reducer for one field. `Field` is inferred from the name passed in, so
 * `setSelectedGuests` takes only a number and `setSelectedDate` a string or null. The assignment
 * is to an Immer draft, so the stored state itself isn't mutated.
 */
const setField =
  <Field extends keyof AmenityBookingState>(field: Field) =>
  (state: AmenityBookingState, { payload }: PayloadAction<AmenityBookingState[Field]>) => {
    state[field] = payload;
  };

export const amenityBookingSlice = createSlice({
  name: 'amenityBooking',
  initialState,
  reducers: {
    setSelectedDate: setField('selectedDate'),
    setSelectedTimeSlot: setField('selectedTimeSlot'),
    setSelectedDuration: setField('selectedDuration'),
    setSelectedGuests: setField('selectedGuests'),
    setSelectedAvailabilityId: setField('selectedAvailabilityId'),
    setHasCapacity: setField('hasCapacity'),
    setPrefillOccurrenceId: setField('prefillOccurrenceId'),
    clearBooking: () => initialState,
    // Replaces the state and merges nothing: a payload without `prefillOccurrenceId` leaves none
    // behind.
    bookingBroughtBack: (_, { payload }: PayloadAction<AmenityBookingState>) => payload,
  },
  // Without this, a slot and a window id picked under one home would still be selected under the
  // next.
  extraReducers: (builder) => builder.addCase(homeChanged, () => initialState),
});

export const {
  setSelectedDate,
  setSelectedTimeSlot,
  setSelectedDuration,
  setSelectedGuests,
  setSelectedAvailabilityId,
  setHasCapacity,
  setPrefillOccurrenceId,
  clearBooking,
  bookingBroughtBack,
} = amenityBookingSlice.actions;

export const selectAmenityBooking = registerSlice(amenityBookingSlice, 'member');
export const selectSelectedDate = (state: RootState) => selectAmenityBooking(state).selectedDate;
export const selectSelectedTimeSlot = (state: RootState) => selectAmenityBooking(state).selectedTimeSlot;
export const selectSelectedDuration = (state: RootState) => selectAmenityBooking(state).selectedDuration;
export const selectSelectedGuests = (state: RootState) => selectAmenityBooking(state).selectedGuests;
export const selectSelectedAvailabilityId = (state: RootState) => selectAmenityBooking(state).selectedAvailabilityId;
export const selectHasCapacity = (state: RootState) => selectAmenityBooking(state).hasCapacity;
export const selectPrefillOccurrenceId = (state: RootState) => selectAmenityBooking(state).prefillOccurrenceId;

/**
 * A date, a slot, 60 minutes and a window id with 1 guest still aren't ready while `hasCapacity`
 * is false, which is how it starts.
 */
export const selectIsBookingReady = (state: RootState) =>
  [selectSelectedDate, selectSelectedTimeSlot, selectSelectedDuration, selectSelectedAvailabilityId].every(
    (select) => select(state) !== null,
  ) &&
  selectSelectedGuests(state) >= 1 &&
  selectHasCapacity(state);

import { registerSlice } from '@core/features/store/registry';
import type { RootState } from '@core/features/store/slices';
import { createSlice } from '@reduxjs/toolkit';
import { getAllBookings } from './requests';
import type { GenericBooking } from './types';

const allBookingsSlice = createSlice({
  name: 'allBookings',
  reducerPath: 'allNeighborhoodTab',
  initialState: {
    bookings: {
      loading: false,
      error: false,
      failure: undefined as unknown,
      data: [] as GenericBooking[],
      /** Once an answer or a failure has come. */
      hasSettled: undefined as true | undefined,
    },
  },
  reducers: {},
  extraReducers: (builder) =>
    builder
      .addCase(getAllBookings.pending, ({ bookings }) => {
        bookings.loading = true;
      })
      .addCase(getAllBookings.fulfilled, (_, { payload }) => ({
        bookings: { loading: false, error: false, failure: undefined, data: payload.bookings, hasSettled: true },
      }))
      // The previous list stays.
      .addCase(getAllBookings.rejected, ({ bookings }, { payload, error }) => {
        bookings.loading = false;
        bookings.error = true;
        bookings.failure = payload ?? error;
        bookings.hasSettled = true;
      }),
});

const selectTab = registerSlice(allBookingsSlice, 'member');

export const bookingsSelector = (state: RootState) => selectTab(state).bookings;

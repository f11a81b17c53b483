import { registerSlice } from '@core/features/store/registry';
import type { RootState } from '@core/features/store/slices';
import { createSlice, type PayloadAction } from '@reduxjs/toolkit';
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
      /** The newest request. An answer to an earlier one may list what was canceled since. */
      requestId: undefined as string | undefined,
    },
  },
  reducers: {
    /** The list is read again when it comes into view, which takes a while and may fail. */
    classCanceled({ bookings }, { payload: bookingId }: PayloadAction<string>) {
      bookings.data = bookings.data.filter(({ data }) => !('class' in data) || data.id !== bookingId);
    },
  },
  extraReducers: (builder) =>
    builder
      .addCase(getAllBookings.pending, ({ bookings }, { meta }) => {
        bookings.loading = true;
        bookings.requestId = meta.requestId;
      })
      .addCase(getAllBookings.fulfilled, ({ bookings }, { payload, meta }) => {
        if (meta.requestId !== bookings.requestId) return;
        const settled = { loading: false, error: false, failure: undefined, hasSettled: true } as const;
        Object.assign(bookings, settled, { data: payload.bookings });
      })
      // The previous list stays.
      .addCase(getAllBookings.rejected, ({ bookings }, { payload, error, meta }) => {
        if (meta.requestId !== bookings.requestId) return;
        bookings.loading = false;
        bookings.error = true;
        bookings.failure = payload ?? error;
        bookings.hasSettled = true;
      }),
});

export const { classCanceled } = allBookingsSlice.actions;

const selectTab = registerSlice(allBookingsSlice, 'member');

export const bookingsSelector = (state: RootState) => selectTab(state).bookings;

import { useAppDispatch } from '@core/features/store/hooks';
import type { LookUpOptions } from '@core/services/submission/types';
import { forgetChoices } from '@travel/bookings/choices';
import { type Booking, getCancellationLookUp, judgeBooking, markCanceled } from '@travel/bookings/status';
import { CheckoutBookingTypes } from '@travel/bookings/types';
import { type BookedFlight, flightBookingApi, refreshAfterFlightPayment } from '@travel/flights/booking-requests';
import { cancelInTrips } from '@travel/trips/requests';
import { cancelInBookings } from '../hotel-booking/requests';

function useReadBooking(bookingId: string) {
  const dispatch = useAppDispatch();
  const options = { forceRefetch: true, subscribe: false };
  return () => dispatch(flightBookingApi.endpoints.getFlightBooking.initiate(bookingId, options)).unwrap();
}

/**
 * Names the flights of a booking. A change pins it, as only the booking tells whether the change was made. A search may
 * give its slices keys that a booking lacks, and another connection may begin with the same flight.
 */
export const getItineraryKey = ({ slices }: Pick<BookedFlight, 'slices'>) =>
  (slices ?? [])
    .flatMap(({ segments }) => segments)
    .map(({ origin, destination, departingAt }) => [origin.iataCode, destination.iataCode, departingAt].join(' '))
    .join('|');

/** Finds out what became of a change whose answer was lost. */
export function useFlightChangeLookUp(bookingId: string): LookUpOptions<Partial<BookedFlight> | undefined> {
  const dispatch = useAppDispatch();
  const readBooking = useReadBooking(bookingId);
  return {
    name: `flight-change:${bookingId}`,
    readAnswer: (booking) => judgeBooking(bookingId, booking?.status),
    async lookUp({ pinned }) {
      const booking = await readBooking();
      return (pinned as { slices?: string } | undefined)?.slices === getItineraryKey(booking) ? booking : undefined;
    },
    onAccepted() {
      dispatch(forgetChoices(CheckoutBookingTypes.FLIGHT));
      dispatch(refreshAfterFlightPayment());
    },
  };
}

/** The same for a cancellation. */
export function useFlightCancellationLookUp(bookingId: string): LookUpOptions<Booking> {
  const dispatch = useAppDispatch();
  return getCancellationLookUp({
    name: `flight-cancellation:${bookingId}`,
    readBooking: useReadBooking(bookingId),
    onAccepted() {
      dispatch(flightBookingApi.util.updateQueryData('getFlightBooking', bookingId, markCanceled));
      dispatch(cancelInBookings(bookingId));
      dispatch(cancelInTrips(bookingId));
      dispatch(refreshAfterFlightPayment());
    },
  });
}

import { useAppDispatch } from '@core/features/store/hooks';
import type { LookUpOptions } from '@core/services/submission/types';
import { type Booking, getCancellationLookUp, markCanceled } from '@travel/bookings/status';
import { cancelInTrips } from '@travel/trips/requests';
import { cancelInBookings, hotelBookingApi, refreshAfterHotelBooking } from './requests';

/** Finds out what became of a stay's cancellation whose answer was lost. */
export function useHotelCancellationLookUp(id: string): LookUpOptions<Booking> {
  const dispatch = useAppDispatch();
  const options = { forceRefetch: true, subscribe: false };
  return getCancellationLookUp({
    name: `hotel-cancellation:${id}`,
    readBooking: () => dispatch(hotelBookingApi.endpoints.getHotelBooking.initiate({ id }, options)).unwrap(),
    onAccepted() {
      dispatch(hotelBookingApi.util.updateQueryData('getHotelBooking', { id }, markCanceled));
      dispatch(cancelInBookings(id));
      dispatch(cancelInTrips(id));
      dispatch(refreshAfterHotelBooking());
    },
  });
}

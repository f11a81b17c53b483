import { useGetBlacklaneBookingByIdPublicQuery } from '@core/features/rides/requests';
import { isBlacklaneRideTerminal } from '@core/features/rides/rules';
import { type BookingHandle, RideBookingStatusEnum } from '@core/features/rides/types';
import { format } from '@core/services/errors/zelk-error';
import { isNotFoundError } from './lookup-errors';

/** Canceling a chauffeur deletes the booking, so a coming ride that is gone since the last look was canceled. */
export function useChauffeurBooking({ bookingId, bookingToken }: BookingHandle) {
  // Alone, so that everyone who asks for a ride shares one answer.
  const query = useGetBlacklaneBookingByIdPublicQuery({ bookingId, bookingToken }, { refetchOnMountOrArgChange: true });
  const { currentData: booking, refetch } = query;
  const error = query.error ? format(query.error) : undefined;
  if (!booking || !isNotFoundError(error)) return { booking, error, refetch };
  const isOver = isBlacklaneRideTerminal(booking.rideDetails?.blacklaneRideStatus);
  const canceled = { ...booking, status: RideBookingStatusEnum.CANCELED, rideDetails: undefined };
  return { booking: isOver ? booking : canceled, error: undefined, refetch };
}

import { getPollingMs, usePolling } from '@app/shared/rides/polling';
import { ComponentName, ErrorEventName, rideEvents } from '@app/teams/local-merchants/features/ride-booking/events';
import {
  useGetLyftConciergeBookingStatusByIdPublicQuery,
  useGetLyftConciergeRideByIdPublicQuery,
} from '@core/features/rides/requests';
import { isLyftRideTerminal } from '@core/features/rides/rules';
import type { BookingHandle, LyftRide } from '@core/features/rides/types';
import { format, type ZelkErrorDetails } from '@core/services/errors/zelk-error';
import { skipToken } from '@reduxjs/toolkit/query';
import { useEffect } from 'react';
import { isNotFoundError, unknownError } from './lookup-errors';
import { resolveStatus } from './resolve-status';
import { useRefundRefresh } from './use-refund-refresh';

const events = rideEvents(ComponentName.RideStatus);

const toDetails = (error: unknown) => (error ? format(error) : undefined);

/** Expected failures, such as a lost connection, are not reported. */
function useFailureReports(bookingId: string, bookingError?: ZelkErrorDetails, rideError?: ZelkErrorDetails) {
  const report = (name: string, failure?: ZelkErrorDetails) => {
    if (!failure || !unknownError(failure)) return;
    events.error(name, { bookingId, error: { code: failure.code, message: failure.message } });
  };
  useEffect(() => {
    report(ErrorEventName.BookingStatusApiError, bookingError);
    report(ErrorEventName.RideDetailsApiError, rideError);
  }, [bookingId, bookingError?.code, bookingError?.message, rideError?.code, rideError?.message]);
}

/** Follows a rideshare ride while the view that gets the returned ref is on screen. */
export function useRide({ bookingId, bookingToken }: BookingHandle) {
  // Alone: the rest of a listed ride changes as it moves on, and would make each look at it the first.
  const handle = { bookingId, bookingToken };
  const booking = useGetLyftConciergeBookingStatusByIdPublicQuery(handle, { refetchOnMountOrArgChange: true });
  const rideId = booking.currentData?.rideId;
  const ride = useGetLyftConciergeRideByIdPublicQuery(rideId ? { rideId, bookingToken } : skipToken, {
    refetchOnMountOrArgChange: true,
  });
  // A ride that is over stays as it was: once it is cleared, its record is gone a moment before the card.
  const isOver = isLyftRideTerminal(ride.currentData?.status);
  const [bookingError, rideError] = isOver ? [] : [toDetails(booking.error), toDetails(ride.error)];
  const isCleared = isOver && isNotFoundError(toDetails(booking.error));
  useFailureReports(bookingId, bookingError, rideError);

  const status = resolveStatus<LyftRide>({
    bookingStatus: booking.currentData?.status,
    bookingError,
    hasRide: Boolean(rideId),
    ride: ride.currentData,
    rideError,
  });
  const rideStatus = status.kind === 'ride' ? status.ride.status : undefined;
  useRefundRefresh(status.kind === 'final' || rideStatus === 'canceled');
  const view = usePolling(
    () => (rideId ? ride.refetch() : booking.refetch()),
    getPollingMs({
      isOver: status.kind === 'final' || isLyftRideTerminal(rideStatus),
      isScheduled: rideStatus === 'scheduled',
    }),
  );
  return { status, isCleared, view };
}

import { getPollingMs, usePolling } from '@app/shared/rides/polling';
import { isBlacklaneCancelStatus, isBlacklaneRideTerminal } from '@core/features/rides/rules';
import type { BlacklaneBooking, BlacklaneRide, BookingHandle } from '@core/features/rides/types';
import { resolveStatus } from './resolve-status';
import { useChauffeurBooking } from './use-chauffeur-booking';
import { useRefundRefresh } from './use-refund-refresh';

export interface ChauffeurRide {
  rideDetails: BlacklaneRide;
  bookingDetails: BlacklaneBooking;
}

/** Follows a chauffeur ride while the view that gets the returned ref is on screen. */
export function useChauffeurRide(handle: BookingHandle) {
  const { booking, error, refetch } = useChauffeurBooking(handle);
  const { status: bookingStatus, rideDetails, bookingDetails } = booking ?? {};
  const status = resolveStatus<ChauffeurRide>({
    bookingStatus,
    bookingError: error,
    hasRide: Boolean(rideDetails),
    ride: rideDetails && bookingDetails && { rideDetails, bookingDetails },
  });
  const rideStatus = status.kind === 'ride' ? status.ride.rideDetails.blacklaneRideStatus : undefined;
  useRefundRefresh(status.kind === 'final' || isBlacklaneCancelStatus(rideStatus));
  const view = usePolling(
    refetch,
    getPollingMs({
      isOver: status.kind === 'final' || isBlacklaneRideTerminal(rideStatus),
      isScheduled: rideStatus === 'on_hold',
    }),
  );
  return { status, view };
}

import { MapPreview } from '@app/shared/maps/ride-maps';
import { getPollingMs, usePolling } from '@app/shared/rides/polling';
import {
  getDetailsViewToShow,
  getDriverDetails,
  getHeaderProps,
  getLocationDetails,
  shouldShowCancelButton,
} from '@core/features/rides/chauffeur-status';
import { DetailsViewEnum } from '@core/features/rides/ride-status';
import { isBlacklaneCancelStatus, isBlacklaneRideTerminal } from '@core/features/rides/rules';
import type { BlacklaneBooking, BlacklaneLocation, BlacklaneRide } from '@core/features/rides/types';
import { Secondary } from '@kit/screen/text';
import { View } from 'react-native';
import type { BookingStatusProps } from './LyftBookingStatus';
import { ChauffeurCancelButton } from './parts/buttons';
import { DriverDetails, LocationDetails } from './parts/details';
import { RideState, RideStateError, RideStateLoader } from './parts/state-views';
import { resolveStatus } from './resolve-status';
import { useChauffeurBooking } from './use-chauffeur-booking';
import { useRefundRefresh } from './use-refund-refresh';

interface Found {
  rideDetails: BlacklaneRide;
  bookingDetails: BlacklaneBooking;
}

/** An airport has a code in place of an address. */
const nameOf = ({ airportIata, address }: BlacklaneLocation) => (airportIata ? `${airportIata} airport` : address);

function ChauffeurDetails(ride: Found) {
  const view = getDetailsViewToShow(ride);
  const driver = view === DetailsViewEnum.Driver ? getDriverDetails(ride) : undefined;
  const stops = getLocationDetails(ride);
  const { pickupLocation, dropoffLocation } = ride.rideDetails;
  if (!view) return null;
  return (
    <>
      {stops && !driver && !isBlacklaneRideTerminal(ride.rideDetails.blacklaneRideStatus) && <MapPreview {...stops} />}
      {driver && <DriverDetails {...driver} />}
      {stops ? (
        <LocationDetails stops={stops} />
      ) : (
        <Secondary.Sm mask>
          {[pickupLocation, dropoffLocation].flatMap((end) => (end && nameOf(end)) || []).join(' to ')}
        </Secondary.Sm>
      )}
    </>
  );
}

/** Follows a booked chauffeur ride until it is over. */
export function BlacklaneBookingStatus({ bookingHandle }: BookingStatusProps) {
  const { booking, error, refetch } = useChauffeurBooking(bookingHandle);
  const { status: bookingStatus, rideDetails, bookingDetails } = booking ?? {};
  const status = resolveStatus<Found>({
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

  function renderStatus() {
    if (status.kind === 'waiting') return <RideStateLoader {...status.message} isError={status.isError} />;
    if (status.kind === 'final') return <RideStateError {...status.message} />;
    const { ride } = status;
    return (
      <RideState
        {...getHeaderProps(ride)}
        renderClearButton={() =>
          shouldShowCancelButton(ride) && <ChauffeurCancelButton bookingHandle={bookingHandle} />
        }
      >
        <ChauffeurDetails {...ride} />
      </RideState>
    );
  }

  return (
    <View ref={view} testID="ride-status">
      {renderStatus()}
    </View>
  );
}

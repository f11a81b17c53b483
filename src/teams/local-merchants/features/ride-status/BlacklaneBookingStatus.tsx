import { MapPreview } from '@app/shared/maps/ride-maps';
import {
  getDetailsViewToShow,
  getDriverDetails,
  getHeaderProps,
  getLocationDetails,
  shouldShowCancelButton,
} from '@core/features/rides/chauffeur-status';
import { DetailsViewEnum } from '@core/features/rides/ride-status';
import { isBlacklaneRideTerminal } from '@core/features/rides/rules';
import type { BlacklaneLocation } from '@core/features/rides/types';
import { Secondary } from '@kit/screen/text';
import { View } from 'react-native';
import type { BookingStatusProps } from './LyftBookingStatus';
import { ChauffeurCancelButton } from './parts/buttons';
import { DriverDetails, LocationDetails } from './parts/details';
import { RideState, RideStateError, RideStateLoader } from './parts/state-views';
import { type ChauffeurRide, useChauffeurRide } from './use-chauffeur-ride';

/** An airport has a code in place of an address. */
const nameOf = ({ airportIata, address }: BlacklaneLocation) => (airportIata ? `${airportIata} airport` : address);

function ChauffeurDetails(ride: ChauffeurRide) {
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
  const { status, view } = useChauffeurRide(bookingHandle);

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

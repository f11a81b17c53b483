import { MapPreview } from '@app/shared/maps/ride-maps';
import { ComponentName, rideEvents, ViewEventName } from '@app/teams/local-merchants/features/ride-booking/events';
import { formatTimeFromSeconds } from '@core/features/rides/pickup-times';
import { DetailsViewEnum } from '@core/features/rides/ride-status';
import {
  getDetailsViewToShow,
  getDriverDetails,
  getHeaderProps,
  getLocationDetails,
  shouldShowCancelButton,
  shouldShowClearButton,
} from '@core/features/rides/rideshare-status';
import { isLyftRideTerminal } from '@core/features/rides/rules';
import type { BookingHandle, LyftRide } from '@core/features/rides/types';
import { useEffect } from 'react';
import { View } from 'react-native';
import { ClearButton, RideshareCancelButton } from './parts/buttons';
import { DriverDetails, LocationDetails, type StopBadges } from './parts/details';
import { RideMap } from './parts/RideMap';
import { RideState, RideStateError, RideStateLoader } from './parts/state-views';
import { useRide } from './use-ride';

export interface BookingStatusProps {
  bookingHandle: BookingHandle;
  /** Lets the member take a ride that is over, or has failed, off the screen. */
  showClearButton?: boolean;
  onCleared?: () => void;
}

function getBadges({ status, origin, destination }: LyftRide): StopBadges {
  if (status === 'arrived') return { origin: 'Here' };
  return {
    origin: status === 'accepted' ? formatTimeFromSeconds(origin?.etaSeconds) : undefined,
    destination: status === 'pickedUp' ? formatTimeFromSeconds(destination?.etaSeconds) : undefined,
  };
}

const HAS_ROUTE: readonly string[] = ['pending', 'rebooking', 'scheduled'];

function RideDetails({ ride }: { ride: LyftRide }) {
  const details = { rideDetails: ride };
  const view = getDetailsViewToShow(details);
  const driver = view === DetailsViewEnum.Driver ? getDriverDetails(details) : undefined;
  const stops = getLocationDetails(details);
  const position = isLyftRideTerminal(ride.status) ? undefined : ride.vehicle?.position;
  if (!view) return null;
  return (
    <>
      {stops && position && <RideMap stops={stops} isRiding={ride.status === 'pickedUp'} position={position} />}
      {stops && HAS_ROUTE.includes(ride.status) && <MapPreview {...stops} />}
      {driver && <DriverDetails {...driver} />}
      {stops && <LocationDetails stops={stops} badges={getBadges(ride)} />}
    </>
  );
}

/** Follows a booked rideshare ride until it is over. */
export function LyftBookingStatus({ bookingHandle, showClearButton = false, onCleared }: BookingStatusProps) {
  const { status, view } = useRide(bookingHandle);
  useEffect(() => void rideEvents(ComponentName.RideStatus).view(ViewEventName.RideStatus), []);
  const renderClearButton = () => showClearButton && <ClearButton bookingHandle={bookingHandle} onDone={onCleared} />;

  function renderStatus() {
    if (status.kind === 'waiting') {
      return <RideStateLoader {...status.message} isError={status.isError} />;
    }
    if (status.kind === 'final') {
      return <RideStateError {...status.message} renderClearButton={renderClearButton} />;
    }
    const details = { rideDetails: status.ride };
    return (
      <RideState
        {...getHeaderProps(details)}
        renderClearButton={() => (
          <>
            {shouldShowCancelButton(details) && <RideshareCancelButton bookingHandle={bookingHandle} />}
            {shouldShowClearButton(details) && renderClearButton()}
          </>
        )}
      >
        <RideDetails ride={status.ride} />
      </RideState>
    );
  }

  return (
    <View ref={view} testID="ride-status">
      {renderStatus()}
    </View>
  );
}

import { MapPreview } from '@app/teams/local-merchants/features/car-service/parts/maps';
import {
  ComponentName,
  ErrorEventName,
  rideEvents,
  ViewEventName,
} from '@app/teams/local-merchants/features/ride-booking/events';
import { formatTimeFromSeconds } from '@core/features/rides/pickup-times';
import {
  useGetLyftConciergeBookingStatusByIdPublicQuery,
  useGetLyftConciergeRideByIdPublicQuery,
} from '@core/features/rides/requests';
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
import { format, type ZelkErrorDetails } from '@core/services/errors/zelk-error';
import { skipToken } from '@reduxjs/toolkit/query';
import { type ReactNode, useEffect } from 'react';
import { View } from 'react-native';
import { unknownError } from './lookup-errors';
import { ClearButton, RideshareCancelButton } from './parts/buttons';
import { DriverDetails, LocationDetails, type StopBadges } from './parts/details';
import { RideMap } from './parts/RideMap';
import { RideState, RideStateError, RideStateLoader } from './parts/state-views';
import { getPollingMs, usePolling } from './polling';
import { resolveStatus } from './resolve-status';

export interface BookingStatusProps {
  bookingHandle: BookingHandle;
  /** Lets the member take a ride that is over, or has failed, off the screen. */
  showClearButton?: boolean;
  onCleared?: () => void;
  /** Below the details while the car hasn't been called: what can still be changed. */
  renderWaiting?: () => ReactNode;
}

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

function useRide(handle: BookingHandle) {
  const booking = useGetLyftConciergeBookingStatusByIdPublicQuery(handle, { refetchOnMountOrArgChange: true });
  const rideId = booking.currentData?.rideId;
  const ride = useGetLyftConciergeRideByIdPublicQuery(
    rideId ? { rideId, bookingToken: handle.bookingToken } : skipToken,
    { refetchOnMountOrArgChange: true },
  );
  const [bookingError, rideError] = [toDetails(booking.error), toDetails(ride.error)];
  useFailureReports(handle.bookingId, bookingError, rideError);

  const status = resolveStatus<LyftRide>({
    bookingStatus: booking.currentData?.status,
    bookingError,
    hasRide: Boolean(rideId),
    ride: ride.currentData,
    rideError,
  });
  const rideStatus = status.kind === 'ride' ? status.ride.status : undefined;
  const view = usePolling(
    () => (rideId ? ride.refetch() : booking.refetch()),
    getPollingMs({
      isOver: status.kind === 'final' || isLyftRideTerminal(rideStatus),
      isScheduled: rideStatus === 'scheduled',
    }),
  );
  return { status, view };
}

function getBadges({ status, origin, destination }: LyftRide): StopBadges {
  if (status === 'arrived') return { origin: 'Here' };
  return {
    origin: status === 'accepted' ? formatTimeFromSeconds(origin.etaSeconds) : undefined,
    destination: status === 'pickedUp' ? formatTimeFromSeconds(destination.etaSeconds) : undefined,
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
      {position && <RideMap ride={ride} position={position} />}
      {HAS_ROUTE.includes(ride.status) && <MapPreview {...stops} />}
      {driver && <DriverDetails {...driver} />}
      <LocationDetails stops={stops} badges={getBadges(ride)} />
    </>
  );
}

/** Follows a booked rideshare ride until it is over. */
export function LyftBookingStatus({
  bookingHandle,
  showClearButton = false,
  onCleared,
  renderWaiting,
}: BookingStatusProps) {
  const { status, view } = useRide(bookingHandle);
  useEffect(() => void events.view(ViewEventName.RideStatus), []);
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
        {status.ride.status === 'scheduled' && renderWaiting?.()}
      </RideState>
    );
  }

  return (
    <View ref={view} testID="ride-status">
      {renderStatus()}
    </View>
  );
}

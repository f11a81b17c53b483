import { getHeaderType, getSubtitle, getTitle } from '@core/features/rides/chauffeur-status';
import { isBlacklaneRideTerminal } from '@core/features/rides/rules';
import type { BookingHandle } from '@core/features/rides/types';
import { toInstant } from '@core/services/time/date-time';
import { HOUR_MS } from '@core/services/time/durations';
import { timeService } from '@core/services/time/time-service';
import { useClock } from '@core/services/time/use-time';
import { LinkRow, RowGroup } from '@kit/screen/rows';
import { View } from 'react-native';
import { useChauffeurRide } from './use-chauffeur-ride';

interface Props {
  bookingHandle: BookingHandle;
  onPress: () => void;
}

/** How far a chauffeur is, and the way to the ride. Nothing once it is over, unless it is canceled while the member waits. */
export function RunningChauffeurRow({ bookingHandle, onPress }: Props) {
  const { status, view } = useChauffeurRide(bookingHandle);
  const ride = status.kind === 'ride' ? status.ride : undefined;
  const { scheduledPickupTime } = ride?.bookingDetails ?? {};
  const isAwaited = useClock(
    () => scheduledPickupTime !== undefined && toInstant(scheduledPickupTime) > timeService.unixTimestamp - HOUR_MS,
  );
  const isLost = isAwaited && ride !== undefined && getHeaderType(ride) === 'error';
  const isOver = status.kind === 'final' || isBlacklaneRideTerminal(ride?.rideDetails.blacklaneRideStatus);
  const isOut = isOver && !isLost;
  return (
    // Out of the layout, so that it leaves no gap.
    <View ref={view} style={isOut && { display: 'none' }}>
      {ride && !isOut && (
        <RowGroup title="Your ride">
          <LinkRow icon="car-front-fill" title={getTitle(ride)} note={getSubtitle(ride)} onPress={onPress} />
        </RowGroup>
      )}
    </View>
  );
}

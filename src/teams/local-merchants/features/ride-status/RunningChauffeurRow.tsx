import { getSubtitle, getTitle } from '@core/features/rides/chauffeur-status';
import { isBlacklaneRideTerminal } from '@core/features/rides/rules';
import type { BookingHandle } from '@core/features/rides/types';
import { useClock } from '@core/services/time/use-time';
import { LinkRow, RowGroup } from '@kit/screen/rows';
import { useEffect, useEffectEvent } from 'react';
import { View } from 'react-native';
import { isChauffeurAwaitedInVain } from '../car-service/accessors';
import { useChauffeurRide } from './use-chauffeur-ride';

interface Props {
  bookingHandle: BookingHandle;
  onPress: () => void;
  /** If no chauffeur comes, once the member has opened the ride, which says so. */
  onOver: () => void;
}

/** How far a chauffeur is, and the way to the ride. */
export function RunningChauffeurRow({ bookingHandle, onPress, onOver }: Props) {
  const { status, view } = useChauffeurRide(bookingHandle);
  const ride = status.kind === 'ride' ? status.ride : undefined;
  const isLost = useClock(() => ride !== undefined && isChauffeurAwaitedInVain(ride));
  const isOver = (status.kind === 'final' || isBlacklaneRideTerminal(ride?.rideDetails.blacklaneRideStatus)) && !isLost;
  const tell = useEffectEvent(onOver);
  useEffect(() => {
    if (isOver) tell();
  }, [isOver]);
  function open() {
    if (isLost) onOver();
    onPress();
  }
  return (
    <View ref={view}>
      {ride && !isOver && (
        <RowGroup title="Your ride">
          <LinkRow icon="car-front-fill" title={getTitle(ride)} note={getSubtitle(ride)} onPress={open} />
        </RowGroup>
      )}
    </View>
  );
}

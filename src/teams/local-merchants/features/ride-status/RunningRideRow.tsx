import { keepLostBookingRead } from '@app/shared/notices/lost-bookings-read';
import { nameWayTo } from '@core/features/rides/places';
import { getHeaderType, getSubtitle, getTitle } from '@core/features/rides/rideshare-status';
import { isLyftRideTerminal } from '@core/features/rides/rules';
import type { BookingHandle } from '@core/features/rides/types';
import { timeService } from '@core/services/time/time-service';
import { useClock } from '@core/services/time/use-time';
import { LinkRow, RowGroup } from '@kit/screen/rows';
import { useState } from 'react';
import { View } from 'react-native';
import { useRide } from './use-ride';

interface Props {
  bookingHandle: BookingHandle;
  /** Where it goes, in a word or two. Tells it from another ride that runs. */
  destination?: string;
  /** Until when the member waits for it, even if it is canceled by the time that this shows. */
  awaitedUntilMs?: number;
  /** It runs as far as the member's list knows, so it has its place while its status loads. */
  isListed?: boolean;
  isHidden?: boolean;
  onPress: () => void;
}

/** How far a ride is, and the way to it. Nothing once it is over, unless it is canceled while the member waits. */
export function RunningRideRow({
  bookingHandle,
  destination,
  awaitedUntilMs,
  isListed = false,
  isHidden = false,
  onPress,
}: Props) {
  const { status, isCleared, view } = useRide(bookingHandle);
  const rideDetails = status.kind === 'ride' ? status.ride : undefined;
  const isOver = isLyftRideTerminal(rideDetails?.status);
  // Unset until the ride was seen running or was opened. By when it was to come may be known only later.
  const [wasRunning, setWasRunning] = useState<boolean>();
  if (rideDetails && !isOver && !wasRunning) setWasRunning(true);
  const isAwaited = wasRunning ?? awaitedUntilMs !== undefined;
  const isLongAgo = useClock(() => awaitedUntilMs !== undefined && timeService.unixTimestamp > awaitedUntilMs);
  // Whoever waits for a car must read that its driver has canceled.
  const isLost = isAwaited && !isLongAgo && rideDetails !== undefined && getHeaderType({ rideDetails }) === 'error';
  const isOut = isHidden || isCleared || (isOver && !isLost);
  const pending = isListed && status.kind === 'waiting' ? status.message : undefined;
  const text = rideDetails ? { title: getTitle({ rideDetails }), subtitle: getSubtitle({ rideDetails }) } : pending;
  function open() {
    if (isOver) keepLostBookingRead(bookingHandle.bookingId);
    // The page says how a ride ended. One that still runs sets this again.
    setWasRunning(false);
    onPress();
  }
  return (
    // Out of the layout, so that it leaves no gap. That also ends the polling.
    <View ref={view} style={isOut && { display: 'none' }}>
      {text && !isOut && (
        <RowGroup title={destination ? `Your ride ${nameWayTo(destination)}` : 'Your ride'}>
          <LinkRow icon="car-front-fill" title={text.title} note={text.subtitle} onPress={open} />
        </RowGroup>
      )}
    </View>
  );
}

/*
 * Draws a signed-in member's car rides above the card that leads to a new booking.
 * `useScheduleCarService` supplies the list, and `useFollowedRides` adds continuity, so that a
 * ride which has left the list can still say how it ended. Each ride then looks up its own live
 * status. On-demand rides become full cards, while scheduled ones are rows that open one shared
 * sheet. The section itself remembers only which on-demand rides were cleared and which ride the
 * sheet shows.
 */
import {
  getAwaitedUntil,
  useFollowedRides,
  useScheduleCarService,
  useTrackZelkCarServiceViewed,
} from '@app/teams/local-merchants/features/car-service/accessors';
import { ZelkCarServiceExperience } from '@app/teams/local-merchants/features/car-service/events';
import { Section } from '@app/teams/local-merchants/features/car-service/parts/Section';
import { LyftRefund } from '@app/teams/local-merchants/features/ride-invitations/parts/BookedRide';
import {
  describePickup,
  OPEN_RIDE_TEXTS,
  toPickupDate,
} from '@app/teams/local-merchants/features/ride-invitations/texts';
import { CAR_SERVICE, useRideBooking } from '@app/teams/local-merchants/features/ride-invitations/use-ride-booking';
import { ZelkCarServiceStatus } from '@app/teams/local-merchants/features/ride-status/entries';
import { RunningRideRow } from '@app/teams/local-merchants/features/ride-status/RunningRideRow';
import { useRide } from '@app/teams/local-merchants/features/ride-status/use-ride';
import { OpenAttemptNotice } from '@app/teams/platform/features/submission/OpenAttemptNotice';
import { useAuthEnforcer } from '@core/features/auth/selectors';
import type { CategorySectionProps } from '@core/features/categories/section-props';
import type { DisplayKeyContent } from '@core/features/placements/category-display/types';
import { useCheckRideStatus } from '@core/features/rides/check-ride';
import { getLyftRideDetails, ZelkCarServiceImage } from '@core/features/rides/ride-types';
import { getTitle } from '@core/features/rides/rideshare-status';
import type { LyftUserBooking } from '@core/features/rides/types';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { useClock } from '@core/services/time/use-time';
import { useBriefWait } from '@core/services/utilities/use-brief-wait';
import { Button } from '@kit/controls/buttons/Button';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { CoreImage } from '@kit/images/CoreImage';
import { LoadingState } from '@kit/screen/loading';
import { Caret, ItemRow, RowGroup } from '@kit/screen/rows';
import { ErrorState } from '@kit/screen/states';
import { Secondary } from '@kit/screen/text';
import type { SheetHandle } from '@kit/sheets/core/types';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import { Box } from '@kit/styles/Box';
import { Card } from '@kit/surfaces/cards/Card';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { Heading } from '@kit/typography/families';
import { SpokenMessage } from '@kit/typography/SpokenMessage';
import { Children, type ReactNode, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { sortScheduledRides } from './scheduled-rides';

const IMAGE_SIZE = 48;

/** The way to a new ride. */
function CardScheduleRide({ title, subtitle }: DisplayKeyContent) {
  const { navigateTo } = useZelkNavigation();
  return (
    <Card shadowMode="xSmallBottom">
      <Box gap="between-lg">
        <View style={styles.header}>
          <Box flex={1} gap="between-3xs">
            <Heading.Sm>{title}</Heading.Sm>
            <Secondary.Sm>{subtitle}</Secondary.Sm>
          </Box>
          <CoreImage source={{ uri: ZelkCarServiceImage }} style={styles.car} alt="" />
        </View>
        <Button
          content="Call a car"
          size="large"
          behavior="fill"
          onPress={() => navigateTo('RideShareCarServiceScreen')}
        />
      </Box>
    </Card>
  );
}

/** As tall as the way to a new ride, which is all that most members find here. */
const ImageCardLoader = () => (
  <LoadingState label="Loading your rides">
    <Skeleton height={186} borderRadius={16} />
  </LoadingState>
);

/**
 * A card with the live status and any refund. A completed ride keeps its card while the list names
 * it and loses it afterwards. One that ended otherwise, such as by a driver's cancellation, stays
 * after it has left the list, until it is cleared.
 */
function OnDemandRide({
  ride,
  isListed,
  onCleared,
}: {
  ride: LyftUserBooking;
  /**
   * Whether the current list names the ride, as opposed to its merely being followed from earlier.
   */
  isListed: boolean;
  onCleared: () => void;
}) {
  const isCompleted = useCheckRideStatus(ride) === 'droppedOff';
  if (isCompleted && !isListed) return null;
  return (
    <Card shadowMode="xSmallBottom">
      <Box gap="between-lg">
        <ZelkCarServiceStatus bookingHandle={ride} showClearButton onCleared={onCleared} />
        <LyftRefund bookingHandle={ride} />
      </Box>
    </Card>
  );
}

/** Rides that are under way. */
function OnDemandRides() {
  const { onDemandRides } = useScheduleCarService();
  // Ids in the order they were cleared, needed because the list or the followed rides may still
  // name a ride whose record is gone. The last id also marks the spoken message, so a second
  // clearing differs from the first although the text is the same.
  const [cleared, setCleared] = useState<string[]>([]);
  // Taken from the list before following, since the followed rides may include some that the list
  // has dropped.
  const listed = new Set(onDemandRides.map(({ bookingId }) => bookingId));
  const rides = useFollowedRides(onDemandRides).filter(({ bookingId }) => !cleared.includes(bookingId));
  return (
    <>
      {/* The pressed button goes with its ride. */}
      <SpokenMessage id={cleared.at(-1)} text={cleared.length > 0 ? 'Ride cleared' : undefined} />
      {rides.map((ride) => (
        <OnDemandRide
          key={ride.bookingId}
          ride={ride}
          isListed={listed.has(ride.bookingId)}
          onCleared={() => setCleared((earlier) => [...earlier, ride.bookingId])}
        />
      ))}
    </>
  );
}

/** Without rides there is no heading either. */
function ScheduledRideContainer({ children }: { children?: ReactNode }) {
  // `toArray` drops null, undefined and booleans, so an empty map result counts as no rides. An
  // element that itself renders nothing would still count, so rides must be filtered before they
  // are passed in.
  const rides = Children.toArray(children);
  return rides.length > 0 ? <RowGroup title="Scheduled Rides">{rides}</RowGroup> : null;
}

/**
 * A missing or zero pickup time gives plain "Scheduled". Otherwise the phrase starts a title, so
 * its first letter is raised: "today at …" becomes "Today at …".
 */
function describeTime({ pickupTimeMs }: LyftUserBooking) {
  if (!pickupTimeMs) return 'Scheduled';
  const text = describePickup(toPickupDate(pickupTimeMs));
  return text.charAt(0).toUpperCase() + text.slice(1);
}

/** When the car comes, and how far it is once it has been called. */
function ScheduledRide({ ride, onPress }: { ride: LyftUserBooking; onPress: () => void }) {
  // `view` goes on the row's outer element, because the ride is followed only while that element
  // is on screen.
  const { status, view } = useRide(ride);
  // Read through the clock because the wording depends on the current day: tomorrow's ride becomes
  // today's while the row stays mounted.
  const time = useClock(() => describeTime(ride));
  // While the status loads or can't be loaded, the kind isn't `ride` and the row falls back to its
  // time.
  const isCalled = status.kind === 'ride' && status.ride.status !== 'scheduled';
  return (
    <View ref={view}>
      <ItemRow
        mask="note"
        leading={
          <CoreImage source={{ uri: getLyftRideDetails(ride.rideType).imageSrc }} style={styles.picture} alt="" />
        }
        title={isCalled ? getTitle({ rideDetails: status.ride }) : time}
        note={ride.dropoffLocation && `To ${ride.dropoffLocation.address}`}
        trailing={<Caret />}
        onPress={onPress}
      />
    </View>
  );
}

/**
 * Listed rides get a row with their time, and every followed ride also gets a running row, which
 * stays hidden as long as the list names that ride. Together they show each ride once, before and
 * after it leaves the list.
 */
function ScheduledRides() {
  const { isFetching, isError, error, scheduledRides, onDemandRides, canceledRides, refetch } = useScheduleCarService();
  const sheet = useRef<SheetHandle>(null);
  // A canceled ride leaves the list while the sheet still says that it was canceled.
  const [openRide, setOpenRide] = useState<LyftUserBooking>();
  // Scheduled and canceled rides are followed together, so one that moves from the first group to
  // the second between two fetches is not lost.
  const followedRides = useFollowedRides([...scheduledRides, ...canceledRides]);
  // Keeps a copy of the ride, so the sheet doesn't depend on the list. The copy is dropped only
  // when the sheet reports that it has closed, so the content stays while it closes, also after
  // clearing.
  function open(ride: LyftUserBooking) {
    setOpenRide(ride);
    sheet.current?.open();
  }
  // The error takes over only if there is nothing to show. With one on-demand ride known, for
  // instance, a failed reload leaves the cards and rows as they are.
  if (isError && scheduledRides.length + onDemandRides.length === 0) {
    return <ErrorState title="We couldn’t load your rides" onRetry={refetch} isRetrying={isFetching} error={error} />;
  }
  // Serves two purposes: the pickup times for sorting, and the test of whether a ride is still
  // listed. A ride without a time therefore needs its empty entry too, or its running row would
  // appear beside its scheduled one.
  const details = new Map(
    scheduledRides.map(({ bookingId, pickupTimeMs: timestampMs }) => [
      bookingId,
      timestampMs ? { scheduledPickupRange: { timestampMs } } : {},
    ]),
  );
  // Running rows are mounted even while hidden. When a ride leaves the list, its row is already
  // there and only has to be revealed.
  return (
    <>
      <ScheduledRideContainer>
        {sortScheduledRides(scheduledRides, details).map((ride) => (
          <ScheduledRide key={ride.bookingId} ride={ride} onPress={() => open(ride)} />
        ))}
      </ScheduledRideContainer>
      {followedRides.map((ride) => (
        // In place of a ride that has left the list, since its driver may have canceled.
        <RunningRideRow
          key={ride.bookingId}
          bookingHandle={ride}
          awaitedUntilMs={getAwaitedUntil(ride)}
          isHidden={details.has(ride.bookingId)}
          onPress={() => open(ride)}
        />
      ))}
      <SheetPartial ref={sheet} accessibilityLabel="Your ride" onClosed={() => setOpenRide(undefined)}>
        {openRide && (
          <Box gap="between-lg">
            <ZelkCarServiceStatus bookingHandle={openRide} showClearButton onCleared={() => sheet.current?.close()} />
            <LyftRefund bookingHandle={openRide} />
          </Box>
        )}
      </SheetPartial>
    </>
  );
}

/** The program's own car service: the member's rides, and the way to book one. */
export default function CarServiceSection({ config: { content = {} } }: CategorySectionProps) {
  const { isAuthenticated } = useAuthEnforcer();
  // Only the booking card waits for the list, behind a placeholder. The rides above it are drawn
  // as soon as they are known.
  const isWaiting = useBriefWait(useScheduleCarService().isLoading);
  const submission = useRideBooking(CAR_SERVICE);
  useTrackZelkCarServiceViewed({ experience: ZelkCarServiceExperience.RideShareTab, enabled: isAuthenticated });
  // Comes after all the hooks, which must run in the same order on each render, also when the
  // member signs in while this is mounted.
  if (!isAuthenticated) return null;
  return (
    <ThemeProvider colorOptions={{ context: 'neighborhood' }}>
      <Section gap="between-2xl">
        <OpenAttemptNotice submission={submission} {...OPEN_RIDE_TEXTS} />
        <OnDemandRides />
        <ScheduledRides />
        {isWaiting ? <ImageCardLoader /> : <CardScheduleRide {...content} />}
      </Section>
    </ThemeProvider>
  );
}

/**
 * The car picture's width follows from its height: 53 × 1024 / 715 is about 76.
 */
const styles = StyleSheet.create({
  header: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  car: { height: 53, aspectRatio: 1024 / 715, borderRadius: 8 },
  picture: { width: IMAGE_SIZE, height: IMAGE_SIZE, borderRadius: 8 },
});

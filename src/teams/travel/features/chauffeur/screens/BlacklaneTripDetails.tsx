import { HelpRow } from '@app/shared/links/HelpRow';
import { usePolling } from '@app/shared/rides/polling';
import { ConfirmedAction } from '@app/shared/sheets/ConfirmedAction';
import { useRefusalNotice } from '@app/teams/platform/features/submission/use-receipt';
import { isBlacklaneRideTerminal } from '@core/features/rides/rules';
import { useAppDispatch } from '@core/features/store/hooks';
import { isNotFound } from '@core/services/errors/error-checks';
import { useErrorHandler } from '@core/services/errors/use-error-handler';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { useBriefWait } from '@core/services/utilities/use-brief-wait';
import { ErrorText } from '@kit/screen/ErrorText';
import { LoadingRows } from '@kit/screen/loading';
import { Page } from '@kit/screen/Page';
import { ItemRow, RowGroup } from '@kit/screen/rows';
import { ErrorState } from '@kit/screen/states';
import { Box } from '@kit/styles/Box';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { showToast } from '@kit/toasts/show-toast';
import {
  buildBlacklaneCalendarEvent,
  getCancellationFeeCopy,
  getRideBookingState,
  isRideActive,
} from '@travel/blacklane/booking';
import type { BlacklaneBookingDetails, BlacklaneRideStatusRecord } from '@travel/blacklane/types';
import { TravelApiPattern } from '@travel/errors/codes';
import { TravelTrackingScreens } from '@travel/events';
import { blacklaneStrings } from '@travel/texts/ground-transport';
import { type ReactNode, useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useAddToCalendar } from '../../../parts/use-add-to-calendar';
import { BookingView, KEEPS_UP } from '../../travel-checkout/parts/BookingView';
import { UnfinishedCancellation } from '../../travel-checkout/parts/UnfinishedBooking';
import { useTravelErrorText } from '../../travel-checkout/use-booking-refusal';
import { DEV_MOCK_BOOKING, DEV_MOCK_BOOKING_ID, DEV_MOCK_RIDE_STATUS } from '../dev-sample';
import { ChauffeurEvents } from '../events';
import {
  ChauffeurCard,
  FailedBookingBanner,
  MeetingPoint,
  PassengerCard,
  PaymentSummary,
  RideTrackingCard,
  TripHero,
  TripItinerary,
  VehicleClassCard,
} from '../parts/trip-sections';
import { refreshAfterChauffeurPayment, useGetChauffeurBookingQuery, useGetChauffeurRideQuery } from '../requests';
import { useCancelChauffeur, useChauffeurCancellationLookUp } from '../use-cancel-chauffeur';

const POLLING_MS = 15_000;
/** The partner confirms a new booking within seconds. */
const CONFIRMING_MS = 3000;
const TITLE = 'Your ride';

function TripActions({ booking }: { booking: BlacklaneBookingDetails }) {
  const { bookingId, cancellationPolicy: policy } = booking;
  const { addToCalendar, addedToCalendar, isAddingToCalendar } = useAddToCalendar(
    [buildBlacklaneCalendarEvent(booking)],
    TravelTrackingScreens.TRIP,
  );
  const { submit, isSubmitting } = useCancelChauffeur(bookingId);
  const getErrorText = useTravelErrorText(TravelApiPattern.BLACKLANE);
  const { handleError } = useErrorHandler();
  const [error, setError] = useState<string>();
  const showRefusal = useRefusalNotice();
  const dispatch = useAppDispatch();

  async function cancel(policyType: string) {
    setError(undefined);
    const outcome = await submit({ policyType });
    if (outcome.kind === 'accepted') {
      showToast({ title: blacklaneStrings.BOOKING_CANCELED, type: 'positive', animationType: 'TOP' });
    }
    if (outcome.kind !== 'refused') return;
    const reason = getErrorText(outcome.error);
    showRefusal('Your ride isn’t canceled', reason);
    setError(reason);
    handleError({
      error: outcome.error,
      trackingCode: ChauffeurEvents.CANCEL_ERROR,
      trackingScreen: TravelTrackingScreens.TRIP,
      shouldShowToast: false,
    });
    // The refund is usually another one by now, and the next question must state it.
    dispatch(refreshAfterChauffeurPayment());
  }

  return (
    <Box gap="between-lg">
      <RowGroup>
        <ItemRow
          icon={addedToCalendar ? 'calendar-check-regular' : 'calendar-plus-regular'}
          title={addedToCalendar ? 'Added to your calendar' : 'Add to calendar'}
          isDisabled={isAddingToCalendar || addedToCalendar}
          onPress={() => void addToCalendar()}
        />
      </RowGroup>
      <ErrorText>{error}</ErrorText>
      {policy && (
        <ConfirmedAction
          label="Cancel ride"
          question="Cancel this ride?"
          text={getCancellationFeeCopy(policy) ?? 'You may not get a full refund.'}
          confirmLabel="Cancel ride"
          isLoading={isSubmitting}
          onConfirm={() => void cancel(policy.type)}
        />
      )}
    </Box>
  );
}

interface ContentProps {
  booking: BlacklaneBookingDetails;
  /** Absent until it has loaded. */
  ride?: BlacklaneRideStatusRecord;
  /** In place of the chauffeur. */
  rideError?: ReactNode;
}

/** A booked ride, from its confirmation to its end. */
export function BlacklaneTripDetailsContent({ booking, ride, rideError }: ContentProps) {
  const hasFailed = getRideBookingState(booking) === 'failed';
  const isOff = !isRideActive({ ...booking, ...ride });
  const isOver = isOff || isBlacklaneRideTerminal(ride?.blacklaneRideStatus ?? booking.blacklaneRideStatus);
  return (
    <View style={styles.content}>
      {hasFailed && <FailedBookingBanner booking={booking} />}
      <TripHero booking={booking} ride={ride} />
      {ride && !isOff && <RideTrackingCard ride={ride} />}
      {ride && !isOff && <ChauffeurCard ride={ride} />}
      {!ride && !isOver && rideError}
      <TripItinerary booking={booking} />
      {!isOver && <MeetingPoint booking={booking} />}
      <VehicleClassCard booking={booking} />
      <PassengerCard booking={booking} isOver={isOver} />
      <PaymentSummary booking={booking} />
      {!isOver && <TripActions booking={booking} />}
      {/* Also the only way to cancel a ride whose terms the service doesn’t state. */}
      <HelpRow subject="ride" />
    </View>
  );
}

interface FollowedProps extends ContentProps {
  onLook: () => void;
  onMoved: () => void;
}

/** Looks at the ride again while it is on screen, and at its booking whenever the ride has moved on. */
function FollowedRide({ onLook, onMoved, ...content }: FollowedProps) {
  const { booking, ride } = content;
  const status = ride?.blacklaneRideStatus ?? booking.blacklaneRideStatus;
  const isPending = getRideBookingState(booking) === 'pending';
  const pollingMs = isPending || status === 'on_hold' ? CONFIRMING_MS : POLLING_MS;
  const isDone = !isPending && (isBlacklaneRideTerminal(status) || !isRideActive(booking));
  const poll = () => {
    onLook();
    if (isPending) onMoved();
  };
  const view = usePolling(poll, isDone ? undefined : pollingMs);
  const keepUp = useEffectEvent(() => {
    if (status !== booking.blacklaneRideStatus) onMoved();
  });
  // The ride may move on again while its booking is read.
  useEffect(() => keepUp(), [status, booking.blacklaneRideStatus]);
  return (
    <View ref={view}>
      <BlacklaneTripDetailsContent {...content} />
    </View>
  );
}

export default function BlacklaneTripDetails({ route }: ScreenProps<'BlacklaneTripDetails'>) {
  const { bookingId } = route.params;
  const isSample = __DEV__ && bookingId === DEV_MOCK_BOOKING_ID;
  const query = useGetChauffeurBookingQuery(bookingId, { ...KEEPS_UP, skip: isSample });
  const { currentData: booking, refetch } = query;
  const ride = useGetChauffeurRideQuery(bookingId, { ...KEEPS_UP, skip: isSample });
  // The chauffeur stands above the buttons.
  const isWaiting = useBriefWait(ride.isLoading);
  const dispatch = useAppDispatch();
  const isOff = booking !== undefined && !isRideActive(booking);
  // The partner may have canceled or never booked it, and what was paid comes back.
  useEffect(() => {
    if (isOff) dispatch(refreshAfterChauffeurPayment());
  }, [isOff, dispatch]);

  // There may be none before a chauffeur is found.
  const rideError = ride.error && !isNotFound(ride.error) && (
    <ErrorState title="We couldn’t load your chauffeur" onRetry={ride.refetch} error={ride.error} />
  );

  function renderContent() {
    if (isSample) return <BlacklaneTripDetailsContent booking={DEV_MOCK_BOOKING} ride={DEV_MOCK_RIDE_STATUS} />;
    return (
      <BookingView query={query} noun="ride" loading={<LoadingRows count={5} />}>
        {(loaded) =>
          isWaiting ? (
            <LoadingRows count={5} />
          ) : (
            <FollowedRide
              key={bookingId}
              booking={loaded}
              ride={ride.currentData}
              rideError={rideError}
              onLook={ride.refetch}
              onMoved={refetch}
            />
          )
        }
      </BookingView>
    );
  }
  return (
    <ThemeProvider colorOptions={{ context: 'travel' }}>
      <Page
        title={TITLE}
        testID="chauffeur-ride"
        onRefresh={isSample ? undefined : () => Promise.all([refetch(), ride.refetch()])}
      >
        <UnfinishedCancellation submission={useChauffeurCancellationLookUp(bookingId)} noun="ride" />
        {renderContent()}
      </Page>
    </ThemeProvider>
  );
}

const styles = StyleSheet.create({ content: { gap: 20 } });

import { Redirect } from '@app/navigation/Redirect';
import { trackEvent, ZelkEventType } from '@core/services/analytics/product-analytics';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { DAY_AND_TIME } from '@core/services/time/date-pattern';
import { DAY_MS, MINUTE_MS } from '@core/services/time/durations';
import { useTimestamp } from '@core/services/time/use-time';
import { Page } from '@kit/screen/Page';
import { ResultPage } from '@kit/screen/ResultPage';
import { RowGroup, ValueLine } from '@kit/screen/rows';
import { Box } from '@kit/styles/Box';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { formatRidePayment, getRideBookingState } from '@travel/blacklane/booking';
import type { BlacklaneBookingDetails } from '@travel/blacklane/types';
import { formatPlaceTime } from '@travel/dates';
import { blacklaneStrings } from '@travel/texts/ground-transport';
import { travelStrings } from '@travel/texts/travel';
import { useEffect, useEffectEvent, useState } from 'react';
import { openBooking } from '../../travel-checkout/open-booking';
import { BookingView, KEEPS_UP } from '../../travel-checkout/parts/BookingView';
import { BookingCanceledPage, BookingFailedPage } from '../../travel-checkout/parts/booking-details';
import { useGrowingWait } from '../../travel-checkout/use-growing-wait';
import { useLeaveReceipt } from '../../travel-checkout/use-leave-receipt';
import { ChauffeurEvents } from '../events';
import { RideRoute } from '../parts/route';
import { useGetChauffeurBookingQuery } from '../requests';

const TEST_ID = 'chauffeur-confirmation';

function BlacklaneConfirmationContent({ booking }: { booking: BlacklaneBookingDetails }) {
  const leaveReceipt = useLeaveReceipt();
  const { bookingId } = booking;
  const paid = formatRidePayment(booking);
  const isConfirmed = getRideBookingState(booking) === 'booked';
  const track = useEffectEvent(() => {
    void trackEvent(ZelkEventType.SCREEN_VIEW, { code: ChauffeurEvents.CONFIRMATION, metadata: { bookingId } });
  });
  useEffect(() => track(), []);
  const isSoon = Date.parse(booking.scheduledPickupTime) - useTimestamp({ every: MINUTE_MS }) < DAY_MS;
  return (
    <ResultPage
      testID={TEST_ID}
      status={isConfirmed ? 'success' : 'pending'}
      title={isConfirmed ? travelStrings.BOOKING_CONFIRMED : travelStrings.CONFIRMING_YOUR_BOOKING}
      text={
        isConfirmed
          ? `Your chauffeur’s name and car show up with your ride ${isSoon ? 'in a moment' : 'the day before'}.`
          : blacklaneStrings.BOOKING_PENDING
      }
      action={{ label: 'View ride', onPress: () => openBooking('BlacklaneTripDetails', { bookingId }) }}
      onDone={leaveReceipt}
    >
      <RowGroup>
        <Box gap="between-lg" py="padding-3xl">
          <RideRoute pickup={booking.pickupLocation} dropoff={booking.dropoffLocation} duration={booking.duration} />
          <Box>
            <ValueLine
              label="Pickup"
              value={formatPlaceTime(booking.scheduledPickupTime, booking.pickupTimezone, DAY_AND_TIME)}
            />
            {paid && <ValueLine label={travelStrings.TOTAL_PAID} value={paid} />}
          </Box>
        </Box>
      </RowGroup>
    </ResultPage>
  );
}

/** The end of a chauffeur booking. A link can name any booking, so nothing is confirmed before the service knows it. */
export default function BlacklaneConfirmationScreen({ route }: ScreenProps<'BlacklaneConfirmation'>) {
  const { bookingId = '' } = route.params ?? {};
  const [isWaiting, setIsWaiting] = useState(true);
  const pollingInterval = useGrowingWait(isWaiting);
  const query = useGetChauffeurBookingQuery(bookingId, {
    ...KEEPS_UP,
    skip: !bookingId,
    pollingInterval,
  });
  const state = query.currentData && getRideBookingState(query.currentData);
  const isSettled = state !== undefined && !['pending', 'unknown'].includes(state);
  if (isSettled && isWaiting) setIsWaiting(false);
  if (!bookingId) return <Redirect to="YourTrips" />;
  if (state === 'failed') return <BookingFailedPage testID={TEST_ID} />;
  if (state === 'canceled') {
    return (
      <BookingCanceledPage
        testID={TEST_ID}
        text={blacklaneStrings.BOOKING_CANCELED}
        onView={() => openBooking('BlacklaneTripDetails', { bookingId })}
      />
    );
  }
  return (
    <ThemeProvider colorOptions={{ context: 'travel' }}>
      {query.currentData ? (
        <BlacklaneConfirmationContent booking={query.currentData} />
      ) : (
        <Page title="Your ride" testID={TEST_ID}>
          <BookingView query={query} noun="ride" />
        </Page>
      )}
    </ThemeProvider>
  );
}

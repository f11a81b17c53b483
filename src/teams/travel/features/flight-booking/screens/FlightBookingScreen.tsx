import { OpenAttemptNotice } from '@app/teams/platform/features/submission/OpenAttemptNotice';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { Page } from '@kit/screen/Page';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { isInactiveBookingStatus, isPendingBooking } from '@travel/bookings/status';
import { useGetFlightBookingQuery } from '@travel/flights/booking-requests';
import { useState } from 'react';
import { BookingView, KEEPS_UP } from '../../travel-checkout/parts/BookingView';
import { UnfinishedCancellation } from '../../travel-checkout/parts/UnfinishedBooking';
import { useGrowingWait } from '../../travel-checkout/use-growing-wait';
import { useReturnedRewards } from '../../travel-checkout/use-returned-rewards';
import { FlightBookingContent, FlightBookingContentSkeleton } from '../parts/FlightBookingContent';
import { useFlightCancellationLookUp, useFlightChangeLookUp } from '../use-look-ups';

/** One booked flight. */
export default function FlightBookingScreen({ route }: ScreenProps<'FlightBooking'>) {
  const { bookingId, openTravelAssistant } = route.params;
  const [isPending, setIsPending] = useState(false);
  const query = useGetFlightBookingQuery(bookingId, { ...KEEPS_UP, pollingInterval: useGrowingWait(isPending) });
  const isNowPending = query.currentData !== undefined && isPendingBooking(query.currentData);
  if (isNowPending !== isPending) setIsPending(isNowPending);
  useReturnedRewards(isInactiveBookingStatus(query.currentData?.status));
  return (
    <ThemeProvider colorOptions={{ context: 'travel' }}>
      <Page title="Your flight" onRefresh={query.refetch} testID="flight-booking">
        <OpenAttemptNotice
          submission={useFlightChangeLookUp(bookingId)}
          noun="flight change"
          advice="Check your flights here before you change them again."
        />
        <UnfinishedCancellation submission={useFlightCancellationLookUp(bookingId)} noun="flight" />
        <BookingView query={query} loading={<FlightBookingContentSkeleton />}>
          {(booking) => (
            <FlightBookingContent key={bookingId} booking={booking} opensAssistant={openTravelAssistant === true} />
          )}
        </BookingView>
      </Page>
    </ThemeProvider>
  );
}

import type { ScreenProps } from '@core/services/navigation/route-params';
import { Page } from '@kit/screen/Page';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { useGetFlightBookingQuery } from '@travel/flights/booking-requests';
import { useState } from 'react';
import { BookingView } from '../../travel-checkout/parts/BookingView';
import { FlightBookingContent, FlightBookingContentSkeleton } from '../parts/FlightBookingContent';

const POLL_MS = 3000;

/** One booked flight. */
export default function FlightBookingScreen({ route }: ScreenProps<'FlightBooking'>) {
  const { bookingId, openTravelAssistant } = route.params;
  const [isPending, setIsPending] = useState(false);
  const query = useGetFlightBookingQuery(bookingId, { pollingInterval: isPending ? POLL_MS : 0 });
  const isNowPending = query.currentData?.status === 'PENDING';
  if (isNowPending !== isPending) setIsPending(isNowPending);
  return (
    <ThemeProvider colorOptions={{ context: 'travel' }}>
      <Page title="Your flight" onRefresh={query.refetch} testID="flight-booking">
        <BookingView query={query} loading={<FlightBookingContentSkeleton />}>
          {(booking) => (
            <FlightBookingContent key={bookingId} booking={booking} opensAssistant={openTravelAssistant === true} />
          )}
        </BookingView>
      </Page>
    </ThemeProvider>
  );
}

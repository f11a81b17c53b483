import { Redirect } from '@app/navigation/Redirect';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { getCurrentTimestamp } from '@core/services/time/current-time';
import { DAY_MS } from '@core/services/time/durations';
import { Page } from '@kit/screen/Page';
import { ResultPage } from '@kit/screen/ResultPage';
import { RowGroup, ValueLine } from '@kit/screen/rows';
import { Box } from '@kit/styles/Box';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import type { BlacklaneBookingDetails } from '@travel/blacklane/types';
import { formatBladePaymentValue } from '@travel/blade/payments';
import { formatPlaceTime } from '@travel/dates';
import { blacklaneStrings } from '@travel/texts/ground-transport';
import { travelStrings } from '@travel/texts/travel';
import { BookingView } from '../../travel-checkout/parts/BookingView';
import { BookingCanceledPage } from '../../travel-checkout/parts/booking-details';
import { RideRoute } from '../parts/route';
import { useGetChauffeurBookingQuery } from '../requests';

function BlacklaneConfirmationContent({ booking }: { booking: BlacklaneBookingDetails }) {
  const { navigation } = useZelkNavigation();
  const { bookingId, payment, price } = booking;
  const viewRide = () => navigation.replace('BlacklaneTripDetails', { bookingId });
  if (booking.bookingStatus === 'canceled') {
    return (
      <BookingCanceledPage testID="chauffeur-confirmation" text={blacklaneStrings.BOOKING_CANCELED} onView={viewRide} />
    );
  }
  const isSoon = Date.parse(booking.scheduledPickupTime) - getCurrentTimestamp() < DAY_MS;
  return (
    <ResultPage
      testID="chauffeur-confirmation"
      status="success"
      title={travelStrings.BOOKING_CONFIRMED}
      text={`Your chauffeur’s name and car show up with your ride ${isSoon ? 'in a moment' : 'the day before'}.`}
      action={{ label: 'View ride', onPress: viewRide }}
      onDone={() => navigation.popToTop()}
    >
      <RowGroup>
        <Box gap="between-lg" py="padding-3xl">
          <RideRoute pickup={booking.pickupLocation} dropoff={booking.dropoffLocation} duration={booking.duration} />
          <Box>
            <ValueLine
              label="Pickup"
              value={formatPlaceTime(booking.scheduledPickupTime, booking.pickupTimezone, 'ddd, MMM D [at] h:mm A')}
            />
            <ValueLine
              label={travelStrings.TOTAL_PAID}
              value={formatBladePaymentValue(
                {
                  cashCharged: payment.cardCents / 100,
                  pointsUsed: payment.points,
                  zelkCashUsed: payment.zelkCashCents / 100,
                },
                price.currency,
              )}
            />
          </Box>
        </Box>
      </RowGroup>
    </ResultPage>
  );
}

/** The end of a chauffeur booking. A link can name any booking, so nothing is confirmed before the service knows it. */
export default function BlacklaneConfirmationScreen({ route }: ScreenProps<'BlacklaneConfirmation'>) {
  const { bookingId = '' } = route.params ?? {};
  const query = useGetChauffeurBookingQuery(bookingId, { skip: !bookingId });
  if (!bookingId) return <Redirect to="YourTrips" />;
  return (
    <ThemeProvider colorOptions={{ context: 'travel' }}>
      {query.currentData ? (
        <BlacklaneConfirmationContent booking={query.currentData} />
      ) : (
        <Page title="Your ride" testID="chauffeur-confirmation">
          <BookingView query={query} noun="ride" />
        </Page>
      )}
    </ThemeProvider>
  );
}

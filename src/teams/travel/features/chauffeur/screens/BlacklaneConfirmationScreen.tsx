import { Redirect } from '@app/navigation/Redirect';
import { asDollars } from '@core/services/format/money';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { ResultPage } from '@kit/screen/ResultPage';
import { RowGroup, ValueLine } from '@kit/screen/rows';
import { Box } from '@kit/styles/Box';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { formatAmount } from '@travel/amounts';
import { formatPlaceTime } from '@travel/dates';
import { travelStrings } from '@travel/texts/travel';
import { RideRoute } from '../parts/route';
import { useGetChauffeurBookingQuery } from '../requests';

function BlacklaneConfirmationContent({ bookingId }: { bookingId: string }) {
  const { navigation } = useZelkNavigation();
  const { currentData: booking } = useGetChauffeurBookingQuery(bookingId);
  return (
    <ResultPage
      testID="chauffeur-confirmation"
      status="success"
      title={travelStrings.BOOKING_CONFIRMED}
      text="Your chauffeur’s name and car show up with your ride the day before."
      action={{ label: 'View ride', onPress: () => navigation.replace('BlacklaneTripDetails', { bookingId }) }}
      onDone={() => navigation.popToTop()}
    >
      {booking && (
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
                value={formatAmount(asDollars(booking.payment.cardCents / 100), booking.price.currency)}
              />
            </Box>
          </Box>
        </RowGroup>
      )}
    </ResultPage>
  );
}

/** The end of a chauffeur booking. */
export default function BlacklaneConfirmationScreen({ route }: ScreenProps<'BlacklaneConfirmation'>) {
  const bookingId = route.params?.bookingId;
  if (!bookingId) return <Redirect to="YourTrips" />;
  return (
    <ThemeProvider colorOptions={{ context: 'travel' }}>
      <BlacklaneConfirmationContent bookingId={bookingId} />
    </ThemeProvider>
  );
}

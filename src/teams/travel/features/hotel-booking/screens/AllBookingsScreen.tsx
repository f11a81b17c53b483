import { trackEvent, ZelkEventType } from '@core/services/analytics/product-analytics';
import { format } from '@core/services/errors/zelk-error';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { LoadingState } from '@kit/screen/loading';
import { Page } from '@kit/screen/Page';
import { SectionHeading } from '@kit/screen/SectionHeading';
import { EmptyState, ErrorState } from '@kit/screen/states';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { showToast } from '@kit/toasts/show-toast';
import { Label } from '@kit/typography/families';
import { BookingTypes } from '@travel/bookings/types';
import { TravelTrackingEvents, TravelTrackingScreens } from '@travel/events';
import { travelStrings } from '@travel/texts/travel';
import { getUpcomingAndPastBookings, type TypedBooking } from '@travel/trips/bookings';
import type { TripFlightBooking } from '@travel/trips/types';
import { useEffect, useEffectEvent } from 'react';
import { FlightBooking, HotelBooking } from '../../../parts/booking-cards';
import { useGetBookingsRequestQuery } from '../requests';

function useBookings() {
  const { data, isError, error, isFetching, refetch } = useGetBookingsRequestQuery({});
  const bookings = getUpcomingAndPastBookings<TripFlightBooking>(data?.hotels ?? [], data?.flights ?? []);
  return { ...bookings, hasLoaded: data !== undefined, isError, error, isFetching, refetch };
}

const LoadingAllBookings = () => (
  <LoadingState label="Loading your bookings">
    <Skeleton height={36} borderRadius={8} />
    {[1, 2, 3, 4].map((card) => (
      <Skeleton key={card} height={290} borderRadius={16} />
    ))}
  </LoadingState>
);

const NoBookingsMade = () => (
  <Box gap="between-3xs">
    <Label.Md>{travelStrings.LOOKING_FOR_ANOTHER_BOOKING}</Label.Md>
    <Secondary.Sm>{travelStrings.PAST_BOOKINGS_DESCRIPTION}</Secondary.Sm>
  </Box>
);

function Section({ title, bookings }: { title: string; bookings: TypedBooking<TripFlightBooking>[] }) {
  if (bookings.length === 0) return null;
  return (
    <Box gap="between-md">
      <SectionHeading title={title} />
      {bookings.map((booking) =>
        booking.type === BookingTypes.HOTEL ? (
          <HotelBooking key={booking.quoteId} booking={booking} />
        ) : (
          <FlightBooking key={booking.id} booking={booking} />
        ),
      )}
    </Box>
  );
}

/** Every flight and stay that the member has booked. */
export default function AllBookingsScreen() {
  const { upcoming, past, cancelled, hasLoaded, isError, error, isFetching, refetch } = useBookings();
  const { navigateTo } = useZelkNavigation();
  const report = useEffectEvent(() => {
    showToast({ title: 'Something went wrong. Please try again later.', type: 'negative', animationType: 'BOTTOM' });
    const { code: errorCode, message: errorMessage } = format(error);
    void trackEvent(ZelkEventType.ERROR, {
      code: TravelTrackingEvents.GET_BOOKINGS_ERROR,
      metadata: { screen: TravelTrackingScreens.ALL_BOOKINGS, errorCode, errorMessage },
    });
  });
  useEffect(() => {
    if (isError) report();
  }, [isError]);
  const hasBookings = upcoming.length + past.length + cancelled.length > 0;

  const content = () => {
    if (!hasLoaded && isError) {
      return <ErrorState title="We couldn’t load your bookings" onRetry={refetch} isRetrying={isFetching} />;
    }
    if (!hasLoaded) return <LoadingAllBookings />;
    if (!hasBookings) {
      return (
        <EmptyState
          icon="suitcase-rolling-regular"
          title="No bookings yet"
          text="Flights and stays that you book show up here."
          action={{ label: 'Plan a trip', onPress: () => navigateTo('TravelHome') }}
        />
      );
    }
    return (
      <>
        <Section title="Upcoming" bookings={upcoming} />
        <Section title="Past" bookings={past} />
        <Section title="Canceled" bookings={cancelled} />
        <NoBookingsMade />
      </>
    );
  };
  return (
    <ThemeProvider colorOptions={{ context: 'travel' }}>
      <Page heading="Your bookings" onRefresh={refetch} testID="all-bookings">
        {content()}
      </Page>
    </ThemeProvider>
  );
}

/*
 * Shows the member's flights and stays in one list, split into upcoming, past and canceled. The
 * hook reads the bookings and sorts them into those groups, and each group is flattened into title
 * strings followed by its bookings. The list's callbacks tell the two kinds of entry apart by
 * whether they are strings. Loading, failure and having no bookings share the list's empty slot,
 * so they appear only when there are no entries.
 */
import { TabNames } from '@core/features/navigation-tabs/tab-ids';
import { trackEvent, ZelkEventType } from '@core/services/analytics/product-analytics';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { format } from '@core/services/errors/zelk-error';
import { useRefetchOnReturn } from '@core/services/navigation/use-refetch-on-return';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { useToday } from '@core/services/time/use-time';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { LoadingState } from '@kit/screen/loading';
import { PageFrame } from '@kit/screen/Page';
import { PageList } from '@kit/screen/PageList';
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
import { KEEPS_UP } from '../../travel-checkout/parts/BookingView';
import { useGetBookingsRequestQuery } from '../requests';

function useBookings() {
  const { data, isError, error, isFetching, refetch } = useGetBookingsRequestQuery(
    {},
    // Whoever got no answer to a booking looks here whether it was made.
    KEEPS_UP,
  );
  // One that was pending may have been confirmed while its own page was open.
  useRefetchOnReturn(refetch);
  // Missing lists count as empty, so the groups exist before an answer does. That is why loading
  // is told apart by the data itself and not by an empty result.
  const bookings = getUpcomingAndPastBookings<TripFlightBooking>(data?.hotels ?? [], data?.flights ?? [], useToday());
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

/**
 * A string is a section title; anything else is a booking.
 */
type Entry = string | TypedBooking<TripFlightBooking>;

/**
 * Dates are read as text, so no time zone can shift the year: '2026-12-30' gives '2026'. A flight
 * counts by its first departure, and has no year if that is missing.
 */
const yearOf = (booking: TypedBooking<TripFlightBooking>) =>
  booking.type === BookingTypes.HOTEL
    ? booking.checkInDate.slice(0, 4)
    : booking.slices?.[0]?.segments[0]?.departureTime?.slice(0, 4);

/** The cards name no year, so the bookings of each other year have a title of their own: "Past · 2025". */
function withTitles(
  title: string,
  bookings: TypedBooking<TripFlightBooking>[],
  isOtherYear: (year: string) => boolean,
): Entry[] {
  // The title most recently put in the list. Bookings must arrive grouped by year: a year that
  // came back later would repeat its title, and with it a list key.
  let latest: string | undefined;
  return bookings.flatMap((booking) => {
    const year = yearOf(booking);
    const own = year && isOtherYear(year) ? `${title} · ${year}` : title;
    // In 2027, past stays of 2027, 2026, 2025 and 2025 give "Past", "Past · 2026" and "Past ·
    // 2025", the last title standing over two cards. A booking without a year joins the section
    // before it, and opens one with the plain title only if it comes first.
    if (own === latest || (latest && !year)) return [booking];
    latest = own;
    return [own, booking];
  });
}

/**
 * Titles serve as their own keys, which works because each group starts its titles with a
 * different word.
 */
const keyOf = (entry: Entry) => {
  if (typeof entry === 'string') return entry;
  return entry.type === BookingTypes.HOTEL ? entry.quoteId : entry.id;
};

/**
 * Lets the list tell titles, stays and flights apart, as their rows differ in layout.
 */
const typeOf = (entry: Entry) => (typeof entry === 'string' ? 'title' : entry.type);

function renderEntry({ item }: { item: Entry }) {
  if (typeof item === 'string') return <SectionHeading title={item} />;
  return item.type === BookingTypes.HOTEL ? <HotelBooking booking={item} /> : <FlightBooking booking={item} />;
}

const Gap = () => <Box pt="padding-xl" />;

/** Every flight and stay that the member has booked. */
export default function AllBookingsScreen() {
  const { upcoming, past, cancelled, hasLoaded, isError, error, isFetching, refetch } = useBookings();
  const { navigateTo } = useZelkNavigation();
  // An effect event sees the latest error without being a dependency, so a new error object alone
  // doesn't repeat the toast.
  const report = useEffectEvent(() => {
    const title = getErrorMessage(error, 'Something went wrong. Please try again later.');
    showToast({ title, type: 'negative', animationType: 'BOTTOM' });
    const { code: errorCode, message: errorMessage } = format(error);
    void trackEvent(ZelkEventType.ERROR, {
      code: TravelTrackingEvents.GET_BOOKINGS_ERROR,
      metadata: { screen: TravelTrackingScreens.ALL_BOOKINGS, errorCode, errorMessage },
    });
  });
  // Runs when the query turns to failure. With bookings already listed, the toast is the only sign
  // of it, as the error state needs an empty list.
  useEffect(() => {
    if (isError) report();
  }, [isError]);
  // Taken from the same source of today as the grouping, so both agree on the date.
  const thisYear = useToday().slice(0, 4);
  const isOtherYear = (year: string) => year !== thisYear;
  // Years are compared as text, which orders four-digit years correctly. Upcoming names later
  // years only, while the other two groups name whichever year isn't this one.
  const entries = [
    // What began last year is under way.
    ...withTitles('Upcoming', upcoming, (year) => year > thisYear),
    ...withTitles('Past', past, isOtherYear),
    ...withTitles('Canceled', cancelled, isOtherYear),
  ];

  const placeholder = () => {
    // Checked before loading: a first read that failed has no data either, and would otherwise
    // show skeletons instead of a way to retry.
    if (isError) {
      return (
        <ErrorState title="We couldn’t load your bookings" onRetry={refetch} error={error} isRetrying={isFetching} />
      );
    }
    if (!hasLoaded) return <LoadingAllBookings />;
    // Reached only after an answer without bookings, so a member who is still waiting isn't told
    // that there are none.
    return (
      <EmptyState
        icon="suitcase-rolling-regular"
        title="No flights or stays yet"
        text="Those that you book show up here. Helicopters and chauffeurs are in your trips."
        action={{ label: 'Plan a trip', onPress: () => navigateTo('TravelHome', { screen: TabNames.BOOK_TRAVEL }) }}
      />
    );
  };
  return (
    <ThemeProvider colorOptions={{ context: 'travel' }}>
      <PageFrame title="Your flights and stays" testID="all-bookings">
        <PageList
          data={entries}
          keyExtractor={keyOf}
          getItemType={typeOf}
          renderItem={renderEntry}
          ItemSeparatorComponent={Gap}
          ListHeaderComponent={<Box pt="padding-md" />}
          onRefresh={refetch}
          ListEmptyComponent={placeholder()}
          ListFooterComponent={entries.length > 0 ? <NoBookingsMade /> : null}
        />
      </PageFrame>
    </ThemeProvider>
  );
}

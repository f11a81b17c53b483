import { SheetCloseToolBar } from '@app/shared/sheets/SheetCloseToolBar';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { useToday } from '@core/services/time/use-time';
import { Button } from '@kit/controls/buttons/Button';
import { Divider } from '@kit/layout/Divider';
import { SectionHeading } from '@kit/screen/SectionHeading';
import { ErrorState } from '@kit/screen/states';
import { Secondary, Strong } from '@kit/screen/text';
import type { SheetHandle } from '@kit/sheets/core/types';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import { Box } from '@kit/styles/Box';
import { createThemedStyleSheet, useThemedStyles } from '@kit/styles/themed-style-sheet';
import { isFailedBookingStatus, isInactiveBookingStatus } from '@travel/bookings/status';
import type { BookingStatus } from '@travel/bookings/types';
import { isDayInPast } from '@travel/dates';
import { createAirportOrAreaItemFromCode } from '@travel/flights/airports';
import { getOrderedFlightBookings } from '@travel/flights/booking-list';
import { getSearchResultName } from '@travel/hotels/labels';
import { getOrderedHotelBookings } from '@travel/hotels/stays';
import { createLocationSearchResultWithId } from '@travel/places/trip-location';
import { travelStrings } from '@travel/texts/travel';
import { getFlightSearchParamsFromTrip } from '@travel/trips/recommendations-travelers';
import { useGetTripsQuery } from '@travel/trips/requests';
import { getStayDates, isTripAhead } from '@travel/trips/rules';
import type { Trip } from '@travel/trips/types';
import { Fragment, type ReactNode, useRef, useState } from 'react';
import { View } from 'react-native';
import { FlightBooking, HotelBooking } from '../../../parts/booking-cards';
import { type FlightFormDefaults, FlightSearchForm } from '../../flight-search/parts/FlightSearchForm';
import { type HotelFormDefaults, HotelSearchForm } from '../../hotel-search/parts/HotelSearchForm';
import { useLocationSearch } from '../../hotel-search/use-location-search';
import { FlightImportButton } from '../../itinerary/parts/FlightImport';
import { ImageFan } from '../../itinerary/parts/ImageFan';
import { useTripImages } from '../images';

interface EmptyTabProps {
  title: string;
  text: string;
  pictures?: ({ url: string | null } | null | undefined)[];
  children?: ReactNode;
}

/** A tab without anything in it, and the buttons that change that. */
export function EmptyTab({ title, text, pictures = [], children }: EmptyTabProps) {
  const styles = useThemedStyles(themedStyles);
  return (
    <Box gap="between-lg">
      <View style={styles.emptyBox}>
        <ImageFan images={pictures.flatMap((picture) => picture?.url ?? [])} />
        <Strong.Xs style={styles.centered}>{title}</Strong.Xs>
        <Secondary.Sm style={styles.centered}>{text}</Secondary.Sm>
      </View>
      {children && <View style={styles.buttons}>{children}</View>}
    </Box>
  );
}

interface BookingListProps<Booking> {
  bookings: readonly Booking[];
  /** How many the service counts. One may be missing in `bookings`, because it can’t be listed yet or can’t be read. */
  activeCount?: number;
  renderBooking: (booking: Booking) => ReactNode;
  /** Nothing more can be booked. */
  isOver: boolean;
  empty: ReactNode;
}

function BookingList<Booking extends { status: BookingStatus }>({
  bookings,
  activeCount = 0,
  renderBooking,
  isOver,
  empty,
}: BookingListProps<Booking>) {
  const { error, refetch, isFetching } = useGetTripsQuery();
  const active = bookings.filter(({ status }) => !isInactiveBookingStatus(status));
  const inactive = bookings.filter(({ status }) => isInactiveBookingStatus(status));
  const groups = [
    { title: travelStrings.FAILED_BOOKINGS, entries: inactive.filter(({ status }) => isFailedBookingStatus(status)) },
    { title: 'Canceled', entries: inactive.filter(({ status }) => !isFailedBookingStatus(status)) },
  ].filter(({ entries }) => entries.length > 0);
  // After a failed reload, what the member has just booked is missing, too.
  const isMissing = error !== undefined || (active.length === 0 && activeCount > 0);
  return (
    <Box gap="between-lg">
      {active.map(renderBooking)}
      {isMissing && (
        <ErrorState
          title="We couldn’t load all your bookings"
          onRetry={refetch}
          isRetrying={isFetching}
          error={error}
        />
      )}
      {!isMissing && active.length === 0 && !(isOver && inactive.length > 0) && empty}
      {inactive.length > 0 && !(isOver && active.length === 0) && <Divider />}
      {groups.map(({ title, entries }) => (
        <Fragment key={title}>
          <SectionHeading title={title} />
          {entries.map(renderBooking)}
        </Fragment>
      ))}
    </Box>
  );
}

/** Searches for the trip's place, days and travelers, until the member has searched for others. What is booked joins the trip. */
function FindFlights({ trip }: { trip: Trip }) {
  const { navigateTo } = useZelkNavigation();
  const styles = useThemedStyles(themedStyles);
  const sheet = useRef<SheetHandle>(null);
  const [searched, setSearched] = useState<FlightFormDefaults>();
  const { id, destination, departureDate, returnDate } = trip;
  const days = isDayInPast(departureDate, useToday())
    ? {}
    : { defaultDepartureDate: departureDate, defaultArrivalDate: returnDate };
  const airport = destination?.airportCode && createAirportOrAreaItemFromCode(destination.airportCode);
  const close = () => sheet.current?.close();
  return (
    <>
      <Button content="Find flights" style={styles.button} onPress={() => sheet.current?.open()} />
      <SheetPartial
        ref={sheet}
        accessibilityLabel="Find flights"
        head={<SheetCloseToolBar title="Find flights" onClose={close} />}
      >
        <FlightSearchForm
          navigateTo={navigateTo}
          {...days}
          defaultToAirport={airport ? { ...airport, city: destination.name } : undefined}
          defaultTravelers={getFlightSearchParamsFromTrip(trip)}
          {...searched}
          tripId={id}
          onSearch={(search) => {
            setSearched(search);
            close();
          }}
        />
      </SheetPartial>
    </>
  );
}

function FindHotel({ trip }: { trip: Trip }) {
  const { navigateTo } = useZelkNavigation();
  const styles = useThemedStyles(themedStyles);
  const sheet = useRef<SheetHandle>(null);
  const [searched, setSearched] = useState<HotelFormDefaults>();
  const { id, destination, travelers } = trip;
  const name = destination?.name ?? '';
  const known = createLocationSearchResultWithId({ name, searchId: destination?.searchId ?? undefined });
  const { results } = useLocationSearch({ query: name, skipQuery: known !== undefined, isAuthenticated: true });
  const close = () => sheet.current?.close();
  return (
    <>
      <Button content="Find a hotel" style={styles.button} onPress={() => sheet.current?.open()} />
      <SheetPartial
        ref={sheet}
        accessibilityLabel="Find a hotel"
        head={<SheetCloseToolBar title="Find a hotel" onClose={close} />}
      >
        <HotelSearchForm
          navigateTo={navigateTo}
          tripId={id}
          defaultDestination={known ?? results.find((result) => getSearchResultName(result) === name)}
          defaultDates={getStayDates(trip)}
          defaultGuests={travelers ? { ...travelers, childrenAges: travelers.childrenAges ?? [] } : undefined}
          {...searched}
          onSearch={(search) => {
            setSearched(search);
            close();
          }}
        />
      </SheetPartial>
    </>
  );
}

const PICTURE_SIZE = 180;

export function FlightsTab({ trip }: { trip: Trip }) {
  const styles = useThemedStyles(themedStyles);
  const isOver = !isTripAhead(trip, useToday());
  const { flightImage1, flightImage2, destinationImage } = useTripImages({
    dimension: PICTURE_SIZE,
    countryCode: trip.destination?.countryCode,
  });
  const hasFlights = trip.flightBookings?.some(({ status }) => !isInactiveBookingStatus(status)) ?? false;
  const flights = (
    <BookingList
      bookings={getOrderedFlightBookings(trip.flightBookings ?? [])}
      activeCount={trip.activeFlightBookingCount}
      isOver={isOver}
      renderBooking={(booking) => <FlightBooking key={booking.id} booking={booking} />}
      empty={
        <EmptyTab
          title="No flights"
          text={isOver ? 'This trip had no flights.' : 'Flights that you book show up here.'}
          pictures={[flightImage1, destinationImage, flightImage2]}
        >
          {!isOver && <FindFlights trip={trip} />}
          {!isOver && <FlightImportButton trip={trip} />}
        </EmptyTab>
      }
    />
  );
  return (
    <Box gap="between-lg">
      {hasFlights && !isOver && (
        <View style={styles.buttons}>
          <FlightImportButton trip={trip} />
        </View>
      )}
      {flights}
    </Box>
  );
}

export function HotelsTab({ trip }: { trip: Trip }) {
  const isOver = !isTripAhead(trip, useToday());
  const { hotelImage1, hotelImage2, destinationImage } = useTripImages({
    dimension: PICTURE_SIZE,
    countryCode: trip.destination?.countryCode,
  });
  return (
    <BookingList
      bookings={getOrderedHotelBookings(trip.hotelBookings ?? [])}
      activeCount={trip.activeHotelBookingCount}
      isOver={isOver}
      renderBooking={(booking) => <HotelBooking key={booking.quoteId} booking={booking} />}
      empty={
        <EmptyTab
          title="No stays"
          text={isOver ? 'This trip had no stays.' : 'Hotels that you book show up here.'}
          pictures={[hotelImage1, destinationImage, hotelImage2]}
        >
          {!isOver && <FindHotel trip={trip} />}
        </EmptyTab>
      }
    />
  );
}

const themedStyles = createThemedStyleSheet({
  emptyBox: {
    alignItems: 'center',
    gap: 12,
    padding: 28,
    borderRadius: 16,
    borderWidth: 1,
    borderStyle: 'dashed',
    borderColor: 'theme:element/foreground/contour/outline',
  },
  centered: { textAlign: 'center' },
  buttons: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  button: { flex: 1 },
});

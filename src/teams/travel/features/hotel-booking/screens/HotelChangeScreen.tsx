import { useAuth } from '@core/features/auth/selectors';
import { trackEvent, ZelkEventType } from '@core/services/analytics/product-analytics';
import { useContentQuery } from '@core/services/content/use-content-query';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { format } from '@core/services/errors/zelk-error';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { useNavigationGoBack } from '@core/services/navigation/use-zelk-navigation';
import { useLatestData } from '@core/services-query/use-latest-data';
import { CoreImage } from '@kit/images/CoreImage';
import { Page } from '@kit/screen/Page';
import { SectionHeading } from '@kit/screen/SectionHeading';
import { EmptyState } from '@kit/screen/states';
import { Secondary, Strong } from '@kit/screen/text';
import type { SheetHandle } from '@kit/sheets/core/types';
import { Box } from '@kit/styles/Box';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { showToast } from '@kit/toasts/show-toast';
import { Label } from '@kit/typography/families';
import { useIsFocused } from '@react-navigation/native';
import { isInactiveBookingStatus } from '@travel/bookings/status';
import { TravelApiPattern } from '@travel/errors/codes';
import { useTravelCmsErrors } from '@travel/errors/content-messages';
import { TravelTrackingEvents, TravelTrackingScreens } from '@travel/events';
import { HOTEL_RATE_PROMOS_QUERY } from '@travel/hotels/content';
import { formatDateInterval, getNumberOfNights } from '@travel/hotels/stays';
import type { HotelBookingRecord } from '@travel/hotels/types';
import { hotelChangeStrings } from '@travel/texts/hotels';
import { travelStrings } from '@travel/texts/travel';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { StaysAndRidesNote } from '../../../parts/StaysAndRidesNote';
import { GuestsSheet } from '../../guest-selector/GuestsSheet';
import { StayBar } from '../../guest-selector/StayBar';
import { HotelRoomSelections } from '../../hotel/parts/HotelRoomSelections';
import { LoadingRooms } from '../../hotel/parts/loading';
import { UnfinishedStay } from '../../hotel-checkout/parts/UnfinishedStay';
import { HotelCardFrame } from '../../hotel-search/parts/HotelCardFrame';
import { HotelDatesSheet } from '../../hotel-search/parts/HotelDatesSheet';
import { type HotelStay, useGetHotelDetailsQuery } from '../../hotel-search/requests';
import { BookingView } from '../../travel-checkout/parts/BookingView';
import { HotelBookingProvider, useHotelBookingContext } from '../HotelBookingProvider';
import { useBookedHotelId } from '../use-booked-hotel-id';

const IMAGE_HEIGHT = 120;

/** The booking as it is. */
function BookedStayCard({ booking }: { booking: HotelBookingRecord }) {
  return (
    <HotelCardFrame style={styles.container}>
      <CoreImage source={{ uri: booking.images?.[0]?.url }} style={styles.image} alt="" />
      <Box bg="element/background/surface" radius="radius-max" style={styles.dateBadge}>
        <Label.Sm>{formatDateInterval(booking.checkInDate, booking.checkOutDate, false)}</Label.Sm>
      </Box>
      <View style={styles.content}>
        <Strong.Xs>{booking.hotelName}</Strong.Xs>
        <Secondary.Sm>{booking.roomName}</Secondary.Sm>
      </View>
    </HotelCardFrame>
  );
}

/** Says why the rooms can't be shown, and leaves the screen. */
function useHotelFailure(error: unknown, hotelId: string) {
  const goBack = useNavigationGoBack();
  const { getErrorMessageForCode } = useTravelCmsErrors({ apiPattern: TravelApiPattern.HOTELS });
  const leave = useEffectEvent((failure: unknown) => {
    // The stay may be longer than hotels take, which trying again won't change.
    const title = getErrorMessageForCode(failure)?.body ?? getErrorMessage(failure, hotelChangeStrings.LOAD_ERROR);
    showToast({ title, type: 'negative', animationType: 'BOTTOM' });
    const { code: errorCode, message: errorMessage } = format(failure);
    void trackEvent(ZelkEventType.ERROR, {
      code: TravelTrackingEvents.HOTEL_DETAILS_ERROR,
      metadata: { screen: TravelTrackingScreens.HOTEL, errorCode, errorMessage, hotelId },
    });
    goBack();
  });
  // While another screen lies over this one, nothing can be left.
  const isFocused = useIsFocused();
  useEffect(() => {
    if (error && isFocused) leave(error);
  }, [error, isFocused]);
}

function ChangeContent({ booking }: { booking: HotelBookingRecord }) {
  const { isAuthenticated } = useAuth();
  const hotel = useBookedHotelId(booking);
  const { hotelId = '' } = hotel;
  const { numRooms = 1, numGuestAdults = 1, childrenAges = [] } = booking;
  const datesSheet = useRef<SheetHandle>(null);
  const guestsSheet = useRef<SheetHandle>(null);
  // Rooms for one would be the wrong ones for a family whose booking doesn't say how many they are.
  const [hasParty, setHasParty] = useState(booking.numGuestAdults !== undefined);
  const [stay, setStay] = useState<HotelStay>({
    checkInDate: booking.checkInDate,
    checkOutDate: booking.checkOutDate,
    numGuestAdults,
    childrenAges,
    numRooms,
  });
  const details = useGetHotelDetailsQuery({ hotelId, ...stay, isAuthenticated }, { skip: !hotelId || !hasParty });
  const { data, isFetching, error } = details;
  const latest = useLatestData(details);
  const { data: promos } = useContentQuery(HOTEL_RATE_PROMOS_QUERY, { useCache: true });
  useHotelFailure(hotel.error ?? error, hotelId);
  const openDates = () => datesSheet.current?.open();
  const openGuests = () => guestsSheet.current?.open();
  const change = (changed: Partial<HotelStay>) => setStay((current) => ({ ...current, ...changed }));
  return (
    <>
      <BookedStayCard booking={booking} />
      <StaysAndRidesNote tripId={booking.tripId} isForStay />
      {hasParty ? (
        <>
          <Box gap="between-md">
            <SectionHeading title={hotelChangeStrings.CHOOSE_ROOM} />
            <StayBar
              checkInDate={stay.checkInDate}
              checkOutDate={stay.checkOutDate}
              numGuests={stay.numGuestAdults + stay.childrenAges.length}
              numRooms={stay.numRooms}
              onPressDates={openDates}
              onPressGuests={openGuests}
            />
          </Box>
          <HotelRoomSelections
            hotel={latest}
            stay={stay}
            numNights={getNumberOfNights(stay.checkInDate, stay.checkOutDate)}
            ratePromos={promos?.allHotelRatePromos ?? []}
            isFetching={!data || isFetching}
            tripId={booking.tripId}
            replaced={{ quoteId: booking.quoteId, total: booking.priceDetails?.usdAmounts.total }}
            showFees
            onChangeDates={openDates}
          />
        </>
      ) : (
        <EmptyState
          icon="users-regular"
          title="Who’s staying?"
          text="Choose your rooms and guests to see what’s available."
          action={{ label: 'Choose guests', onPress: openGuests }}
        />
      )}
      <HotelDatesSheet
        ref={datesSheet}
        checkInDate={stay.checkInDate}
        checkOutDate={stay.checkOutDate}
        onSelectCheckIn={(checkInDate) => change({ checkInDate })}
        onSelectCheckOut={(checkOutDate) => change({ checkOutDate })}
      />
      <GuestsSheet
        ref={guestsSheet}
        guests={{ numAdults: stay.numGuestAdults, childrenAges: stay.childrenAges, numRooms: stay.numRooms }}
        onChange={({ numAdults, ...guests }) => {
          change({ numGuestAdults: numAdults, ...guests });
          setHasParty(true);
        }}
      />
    </>
  );
}

function ChangePage() {
  const { query } = useHotelBookingContext();
  const goBack = useNavigationGoBack();
  return (
    <Page title={hotelChangeStrings.CHANGE_STAY} testID="hotel-change">
      <UnfinishedStay />
      <BookingView query={query} loading={<LoadingRooms />}>
        {(booking) =>
          isInactiveBookingStatus(booking.status) ? (
            <EmptyState
              icon="hotel-bed-regular"
              title={travelStrings.BOOKING_CANCELLED}
              text={travelStrings.BOOKING_CANCELED_HOTEL}
              action={{ label: 'View booking', onPress: goBack }}
            />
          ) : (
            <ChangeContent booking={booking} />
          )
        }
      </BookingView>
    </Page>
  );
}

/** Other dates or another room for a booked stay. */
export default function HotelChangeScreen({ route }: ScreenProps<'HotelChange'>) {
  return (
    <ThemeProvider colorOptions={{ context: 'travel' }}>
      <HotelBookingProvider bookingId={route.params.quoteId} skip={false}>
        <ChangePage />
      </HotelBookingProvider>
    </ThemeProvider>
  );
}

const styles = StyleSheet.create({
  container: { gap: 8 },
  image: { width: '100%', height: IMAGE_HEIGHT },
  dateBadge: { position: 'absolute', top: 12, right: 12, paddingHorizontal: 12, paddingVertical: 6 },
  content: { gap: 2, paddingHorizontal: 16, paddingBottom: 16 },
});

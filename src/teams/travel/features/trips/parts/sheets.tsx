import { useCheckoutError } from '@app/shared/forms/use-checkout-error';
import { SheetCloseToolBar } from '@app/shared/sheets/SheetCloseToolBar';
import { useTask } from '@app/shared/tasks/use-task';
import { useReceipt } from '@app/teams/platform/features/submission/use-receipt';
import { useAppDispatch } from '@core/features/store/hooks';
import { trackSuccess } from '@core/services/analytics/product-analytics';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { serviceError, textOr } from '@core/services/errors/http-failure';
import { DEFAULT_TOAST_TITLE, useErrorHandler } from '@core/services/errors/use-error-handler';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { acceptAnyAnswer } from '@core/services/submission/outcome';
import { useSubmission } from '@core/services/submission/use-submission';
import { Button } from '@kit/controls/buttons/Button';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Icon } from '@kit/icons/Icon';
import type { IconToken } from '@kit/icons/icon-token';
import { CoreImage } from '@kit/images/CoreImage';
import { ErrorText } from '@kit/screen/ErrorText';
import { Caret } from '@kit/screen/rows';
import { SECONDARY_COLOR, Secondary, Strong } from '@kit/screen/text';
import type { SheetHandle } from '@kit/sheets/core/types';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import { Box } from '@kit/styles/Box';
import { createThemedStyleSheet, useThemedStyles } from '@kit/styles/themed-style-sheet';
import { showToast } from '@kit/toasts/show-toast';
import { Body } from '@kit/typography/families';
import { BookingTypes } from '@travel/bookings/types';
import { TravelTrackingEvents, TravelTrackingScreens } from '@travel/events';
import type { HotelBookingRecord } from '@travel/hotels/types';
import { travelStrings } from '@travel/texts/travel';
import { reloadTrips, useMergeTripsMutation } from '@travel/trips/requests';
import { type BookingModalEntry, lacksTrips, processBookingsForModal } from '@travel/trips/rules';
import type { Trip, TripFlightBooking } from '@travel/trips/types';
import { type RefObject, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { FlightLegs } from '../../../parts/booking-cards';
import { useTripImageUrl } from '../images';
import { getTripLines } from './trip-cards';

/** Lets the sheet close before the booking opens. */
const CLOSE_MS = 150;

type BookingKind = 'flight' | 'hotel';
type OnPressBooking = (id: string, kind: BookingKind) => void;

interface FlightDetailsProps {
  booking: TripFlightBooking;
  onPress: OnPressBooking;
}

function FlightBookingDetails({ booking, onPress }: FlightDetailsProps) {
  const styles = useThemedStyles(themedStyles);
  return (
    <PressTarget
      role="button"
      onPress={() => onPress(String(booking.id), 'flight')}
      style={styles.flight}
      pressedStyle={styles.pressed}
    >
      <FlightLegs booking={booking} />
    </PressTarget>
  );
}

interface HotelDetailsProps {
  booking: HotelBookingRecord;
  onPress: OnPressBooking;
}

function HotelBookingDetails({ booking, onPress }: HotelDetailsProps) {
  const styles = useThemedStyles(themedStyles);
  const cover = booking.images?.[0];
  return (
    <PressTarget
      role="button"
      onPress={() => onPress(booking.quoteId, 'hotel')}
      style={styles.hotel}
      pressedStyle={styles.pressed}
    >
      <CoreImage source={cover && { uri: cover.url }} style={styles.cover} alt="" />
      <View style={styles.fill}>
        <Strong.Xxs>{booking.hotelName}</Strong.Xxs>
        {booking.address?.city && (
          <View style={styles.line}>
            <Icon token="map-pin-fill" size="content-xs" color={SECONDARY_COLOR} />
            <Secondary.Xs style={{ flexShrink: 1 }}>{booking.address.city}</Secondary.Xs>
          </View>
        )}
      </View>
    </PressTarget>
  );
}

interface BookingListItemProps {
  booking: BookingModalEntry;
  onClose: () => void;
}

/** Opens a booking with the assistant that helps with it. */
export function BookingListItem({ booking: { type, flightBooking, hotelBooking }, onClose }: BookingListItemProps) {
  const { moveOnTo } = useZelkNavigation();
  const open: OnPressBooking = (id, kind) => {
    onClose();
    setTimeout(() => {
      if (kind === 'flight') moveOnTo('FlightBooking', { bookingId: id, openTravelAssistant: true });
      else moveOnTo('HotelBooking', { quoteId: id, openTravelAssistant: true });
    }, CLOSE_MS);
  };
  return (
    <Box bg="element/background/container-high" radius="radius-lg">
      {type === BookingTypes.FLIGHT && flightBooking && <FlightBookingDetails booking={flightBooking} onPress={open} />}
      {type === BookingTypes.HOTEL && hotelBooking && <HotelBookingDetails booking={hotelBooking} onPress={open} />}
    </Box>
  );
}

interface SheetProps {
  sheet: RefObject<SheetHandle | null>;
  trip: Trip;
}

/** The trip's bookings, for help with one of them. */
export function BookingsSheet({ sheet, trip }: SheetProps) {
  const close = () => sheet.current?.close();
  return (
    <SheetPartial
      ref={sheet}
      accessibilityLabel="Get help with a booking"
      head={<SheetCloseToolBar title="Get help with a booking" onClose={close} />}
    >
      <Box gap="between-md" pb="padding-5xl">
        {processBookingsForModal(trip).map((booking) => (
          <BookingListItem key={`${booking.type} ${booking.id}`} booking={booking} onClose={close} />
        ))}
      </Box>
    </SheetPartial>
  );
}

interface SelectableTripRowProps {
  trip: Trip;
  isSelected: boolean;
  onPress: () => void;
}

function SelectableTripRow({ trip, isSelected, onPress }: SelectableTripRowProps) {
  const styles = useThemedStyles(themedStyles);
  const imageUrl = useTripImageUrl(trip);
  const { title, subtitle } = getTripLines(trip);
  return (
    <PressTarget
      role="radio"
      aria-checked={isSelected}
      onPress={onPress}
      style={[styles.trip, isSelected && styles.selected]}
      pressedStyle={styles.pressed}
    >
      <View style={styles.picture}>
        {imageUrl ? <CoreImage source={{ uri: imageUrl }} style={StyleSheet.absoluteFill} alt="" /> : null}
      </View>
      <View style={styles.fill}>
        <Strong.Xxs>{title}</Strong.Xxs>
        <Secondary.Xs>{subtitle}</Secondary.Xs>
      </View>
      {isSelected && <Icon token="check-circle-fill" size="content-sm" color="action/foreground/content/context" />}
    </PressTarget>
  );
}

interface MergeTripsSheetProps extends SheetProps {
  /** The trips that this one can become a part of. */
  targets: Trip[];
}

/** Moves everything of the open trip into another one. */
export function MergeTripsSheet({ sheet, trip, targets }: MergeTripsSheetProps) {
  const { navigation } = useZelkNavigation();
  const showReceipt = useReceipt();
  const styles = useThemedStyles(themedStyles);
  const dispatch = useAppDispatch();
  const { handleError } = useErrorHandler();
  const [mergeTrips] = useMergeTripsMutation();
  const [chosenId, setChosenId] = useState<string>();
  const target = targets.find(({ id }) => id === chosenId);
  const close = () => sheet.current?.close();
  const { isRunning, run } = useTask();
  const refusal = useCheckoutError(undefined, { details: chosenId });
  const { submit } = useSubmission({
    name: `trip-merge:${trip.id}`,
    send: (ids: { sourceTripId: string; targetTripId: string }, { headers }) =>
      mergeTrips({ ...ids, headers }).unwrap(),
    readAnswer: acceptAnyAnswer,
    resends: 1,
    isOnceOnly: true,
    // Merging again what is merged already changes nothing, so the member can simply repeat it.
    hasOwnUnknownMessage: true,
  });

  /** Only the response may have been lost. A trip that was merged is no longer listed by its own id. */
  async function isMerged() {
    const { data, isSuccess } = await dispatch(reloadTrips());
    return isSuccess && !lacksTrips(data) && !data.trips.some(({ id }) => id === trip.id);
  }

  async function merge(targetTripId: string) {
    refusal.setError(undefined);
    const ids = { sourceTripId: trip.id, targetTripId };
    const outcome = await submit(ids);
    const isDone = outcome.kind === 'accepted' || (outcome.kind === 'unknown' && (await isMerged()));
    if (!isDone && (outcome.kind === 'refused' || outcome.kind === 'unknown')) {
      const errorMessage = textOr(
        serviceError(outcome.error)?.message,
        getErrorMessage(outcome.error, DEFAULT_TOAST_TITLE),
      );
      refusal.setError(errorMessage);
      handleError({
        error: outcome.error,
        trackingCode: TravelTrackingEvents.TRIP_MERGE_ERROR,
        trackingScreen: TravelTrackingScreens.TRIP,
        errorMessage,
      });
    }
    if (!isDone) return;
    // The other trip then shows what has joined it.
    if (outcome.kind === 'accepted') await dispatch(reloadTrips());
    void trackSuccess(TravelTrackingEvents.TRIP_MERGE_SUCCESS, ids);
    showToast({ type: 'positive', animationType: 'TOP', title: travelStrings.MERGE_TRIPS_SUCCESS_MESSAGE });
    close();
    showReceipt(undefined, () => navigation.replace('Trip', { tripId: targetTripId }));
  }

  return (
    <SheetPartial
      ref={sheet}
      accessibilityLabel="Merge trips"
      onClosed={() => refusal.setError(undefined)}
      head={<SheetCloseToolBar title="Merge trips" onClose={close} />}
      actionRails={
        <Box px="padding-4xl" py="padding-xl" gap="between-sm">
          <ErrorText isTriedAgain={isRunning}>{refusal.error}</ErrorText>
          <Button
            content={target ? `Merge into ${getTripLines(target).title}` : 'Choose a trip'}
            size="large"
            behavior="fill"
            offReason={!target && 'Choose a trip'}
            isLoading={isRunning}
            onPress={() => target && void run(() => merge(target.id))}
          />
        </Box>
      }
    >
      <Box gap="between-lg" pb="padding-3xl">
        <Box bg="validation/background/warning-container" radius="radius-md" style={styles.alert}>
          <Icon token="warning-fill" size="content-sm" color="validation/foreground/content/on-warning-container" />
          <Body.Sm color="validation/foreground/content/on-warning-container" style={styles.fill}>
            Everything in your {getTripLines(trip).title} trip moves to the trip you choose. This can’t be undone.
          </Body.Sm>
        </Box>
        <View role="radiogroup" aria-label="Trip to merge into" style={styles.trips}>
          {targets.map((one) => (
            <SelectableTripRow
              key={one.id}
              trip={one}
              isSelected={one.id === chosenId}
              onPress={() => setChosenId(one.id)}
            />
          ))}
        </View>
      </Box>
    </SheetPartial>
  );
}

interface OptionRowProps {
  icon: IconToken;
  title: string;
  text: string;
  onPress: () => void;
}

function OptionRow({ icon, title, text, onPress }: OptionRowProps) {
  const styles = useThemedStyles(themedStyles);
  return (
    <PressTarget role="button" onPress={onPress} style={styles.option} pressedStyle={styles.pressed}>
      <View style={styles.optionIcon}>
        <Icon token={icon} size="content-sm" />
      </View>
      <View style={styles.fill}>
        <Strong.Xxs>{title}</Strong.Xxs>
        <Secondary.Xs>{text}</Secondary.Xs>
      </View>
      <Caret />
    </PressTarget>
  );
}

interface ManageTripSheetProps {
  sheet: RefObject<SheetHandle | null>;
  options: OptionRowProps[];
}

/** What a member can do with the whole trip. */
export function ManageTripSheet({ sheet, options }: ManageTripSheetProps) {
  const close = () => sheet.current?.close();
  return (
    <SheetPartial
      ref={sheet}
      accessibilityLabel="Manage trip"
      head={<SheetCloseToolBar title="Manage trip" onClose={close} />}
    >
      <Box pb="padding-5xl">
        {options.map((option) => (
          <OptionRow
            key={option.title}
            {...option}
            onPress={() => {
              close();
              option.onPress();
            }}
          />
        ))}
      </Box>
    </SheetPartial>
  );
}

const themedStyles = createThemedStyleSheet({
  flight: { gap: 12, padding: 14 },
  hotel: { flexDirection: 'row', alignItems: 'center', gap: 12, padding: 14 },
  pressed: { opacity: 0.7 },
  cover: {
    width: 44,
    height: 44,
    borderRadius: 8,
    backgroundColor: 'theme:element/background/container',
  },
  fill: { flex: 1 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  trips: { gap: 12 },
  trip: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    padding: 12,
    borderRadius: 20,
    borderWidth: 2,
    borderColor: 'transparent',
    backgroundColor: 'theme:element/background/container-high',
  },
  selected: { borderColor: 'theme:visual/accent/accent-context' },
  picture: {
    width: 50,
    height: 50,
    overflow: 'hidden',
    borderRadius: 12,
    borderWidth: 2,
    borderColor: '#FFFFFF',
    backgroundColor: 'theme:element/background/container',
  },
  alert: { flexDirection: 'row', gap: 10, padding: 14 },
  option: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 68, paddingVertical: 8 },
  optionIcon: {
    width: 44,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 12,
    borderWidth: 1,
    borderColor: 'theme:element/foreground/contour/outline-alternate',
  },
});

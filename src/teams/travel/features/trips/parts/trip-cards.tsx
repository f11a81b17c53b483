import { keepLostBookingRead, keepLostBookingsRead } from '@app/shared/notices/lost-bookings-read';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { formatCalendarDate } from '@core/services/time/calendar-date';
import { useToday } from '@core/services/time/use-time';
import { Badge } from '@kit/controls/badges/Badge';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Icon } from '@kit/icons/Icon';
import { CoreImage } from '@kit/images/CoreImage';
import { Caret } from '@kit/screen/rows';
import { Secondary, Strong } from '@kit/screen/text';
import { createThemedStyleSheet, useThemedStyles } from '@kit/styles/themed-style-sheet';
import { Body, Heading } from '@kit/typography/families';
import { getTravelDatesString } from '@travel/dates';
import { formatDateInterval } from '@travel/hotels/stays';
import { getReplacedBookingIds } from '@travel/trips/lost-bookings';
import { getBookingsSummary, getTravelersText, getTripCountdown } from '@travel/trips/rules';
import type { Trip } from '@travel/trips/types';
import { LinearGradient } from 'expo-linear-gradient';
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTripImageUrl } from '../images';
import { useLostBookings } from '../use-lost-bookings';

/** Keeps white text readable on any picture. */
export const SCRIM = ['rgba(0,0,0,0.28)', 'rgba(0,0,0,0.3)', 'rgba(0,0,0,0.8)'] as const;
export const ON_PICTURE = 'visual/foreground/content/on-scrim-black';

export const getTripName = ({ destination }: Pick<Trip, 'destination'>) => destination?.name || 'Your trip';

/** "Mar 3 - 7, 2026", or "Mar 3, 2026" for a day trip. */
const getTripDates = ({ departureDate, returnDate }: Trip) =>
  departureDate === returnDate
    ? formatCalendarDate(departureDate, 'MMM D, YYYY')
    : formatDateInterval(departureDate, returnDate);

export const TRIP_CARD_HEIGHT = 216;
const PICTURE_HEIGHT = 120;
/** The card keeps its height, since others lie behind it. */
const MOST_GROWTH = 1.4;

interface TripBookingProps {
  trip: Trip;
  /** False for a card that lies behind another one. */
  isPressable?: boolean;
}

/** A trip that is still ahead. */
export function TripBooking({ trip, isPressable = true }: TripBookingProps) {
  const styles = useThemedStyles(themedStyles);
  const imageUrl = useTripImageUrl(trip);
  const { navigateTo } = useZelkNavigation();
  const today = useToday();
  const lost = useLostBookings()(trip);
  const dates = getTravelDatesString(trip.departureDate, trip.returnDate);
  const bookings = getBookingsSummary(trip);
  // Whoever has booked again knows, also once they cancel that booking.
  useEffect(() => keepLostBookingsRead(getReplacedBookingIds(trip)), [trip]);
  function open() {
    if (lost) keepLostBookingRead(lost.id);
    navigateTo('Trip', { tripId: trip.id, initialTab: lost?.tab });
  }
  const content = (
    <>
      {imageUrl ? <CoreImage source={{ uri: imageUrl }} style={styles.picture} alt="" /> : null}
      <LinearGradient colors={SCRIM} style={StyleSheet.absoluteFill} />
      <Badge
        content={lost?.text ?? getTripCountdown(trip, today)}
        size="small"
        color="secondary"
        maxFontSizeMultiplier={MOST_GROWTH}
        style={styles.badge}
      />
      <View style={styles.details}>
        <Heading.Md isHeading={false} color={ON_PICTURE} numberOfLines={1} maxFontSizeMultiplier={MOST_GROWTH}>
          {getTripName(trip)}
        </Heading.Md>
        <View style={styles.divider} />
        <View style={styles.footer}>
          <Body.Sm color={ON_PICTURE} numberOfLines={1} maxFontSizeMultiplier={MOST_GROWTH}>
            {dates}
          </Body.Sm>
          {bookings !== '' && (
            <View style={styles.bookings}>
              <Icon token="suitcase-rolling-regular" size="content-xs" color={ON_PICTURE} />
              <Body.Sm color={ON_PICTURE} numberOfLines={1} maxFontSizeMultiplier={MOST_GROWTH} style={styles.shrink}>
                {bookings}
              </Body.Sm>
            </View>
          )}
        </View>
      </View>
    </>
  );
  if (!isPressable) return <View style={styles.card}>{content}</View>;
  return (
    <PressTarget role="button" onPress={open} style={styles.card} pressedStyle={styles.pressed}>
      {content}
    </PressTarget>
  );
}

/** A trip that is over or called off. */
export function PastTripBooking({ trip, isCancelled = false }: { trip: Trip; isCancelled?: boolean }) {
  const styles = useThemedStyles(themedStyles);
  const imageUrl = useTripImageUrl(trip);
  const { navigateTo } = useZelkNavigation();
  return (
    <PressTarget
      role="button"
      onPress={() => navigateTo('Trip', { tripId: trip.id })}
      style={styles.row}
      pressedStyle={styles.pressed}
    >
      <View style={[styles.thumbnail, isCancelled && styles.faded]}>
        {imageUrl ? <CoreImage source={{ uri: imageUrl }} style={StyleSheet.absoluteFill} alt="" /> : null}
      </View>
      <View style={styles.main}>
        <Strong.Xxs>{getTripName(trip)}</Strong.Xxs>
        <Secondary.Xs>{[isCancelled && 'Canceled', getTripDates(trip)].filter(Boolean).join(' • ')}</Secondary.Xs>
      </View>
      <Caret />
    </PressTarget>
  );
}

/** Where a trip goes, when, and with how many. */
export const getTripLines = (trip: Trip) => ({
  title: getTripName(trip),
  subtitle: [trip.status === 'CANCELLED' && 'Canceled', getTripDates(trip), getTravelersText(trip)]
    .filter(Boolean)
    .join(' • '),
});

const themedStyles = createThemedStyleSheet({
  card: {
    height: TRIP_CARD_HEIGHT,
    overflow: 'hidden',
    justifyContent: 'flex-end',
    borderRadius: 16,
    backgroundColor: 'theme:visual/fixed/context/context-fixed-deep',
  },
  pressed: { opacity: 0.85 },
  picture: { position: 'absolute', top: 0, left: 0, right: 0, height: PICTURE_HEIGHT },
  /** The right corner has the counter of a stack of trips. */
  badge: { position: 'absolute', top: 14, left: 14 },
  /** High enough to stay hidden under the card in front. */
  details: { gap: 8, padding: 16, paddingBottom: 28 },
  divider: { height: 1, backgroundColor: 'rgba(255,255,255,0.3)' },
  footer: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', columnGap: 12, rowGap: 2 },
  bookings: { flexDirection: 'row', alignItems: 'center', flexShrink: 1, gap: 4 },
  shrink: { flexShrink: 1 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 64 },
  thumbnail: {
    width: 40,
    height: 40,
    overflow: 'hidden',
    borderRadius: 10,
    borderWidth: 2,
    borderColor: '#FFFFFF',
    backgroundColor: 'theme:element/background/container-high',
  },
  faded: { opacity: 0.2 },
  main: { flex: 1 },
});

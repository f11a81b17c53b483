import { Badge } from '@kit/controls/badges/Badge';
import { Button } from '@kit/controls/buttons/Button';
import { Icon } from '@kit/icons/Icon';
import { AnimatedCurve, createAnimation } from '@kit/motion/animation-curves';
import { Secondary, Strong } from '@kit/screen/text';
import type { SheetHandle } from '@kit/sheets/core/types';
import { Box } from '@kit/styles/Box';
import { createThemedStyleSheet, useThemedStyles } from '@kit/styles/themed-style-sheet';
import { useTextColumn } from '@kit/typography/use-text-column';
import { isFailedBookingStatus, isInactiveBookingStatus } from '@travel/bookings/status';
import type { BookingStatus } from '@travel/bookings/types';
import type { BookedFlight } from '@travel/flights/booking-requests';
import { formatIncludedServicesForBooking } from '@travel/flights/included-services';
import {
  extractSliceInfo,
  getFlightDate,
  getFlightNumberText,
  getStringFromDuration,
} from '@travel/flights/slice-texts';
import { type FormattedSlice, formatSliceData } from '@travel/flights/slices';
import { travelStrings } from '@travel/texts/travel';
import { useEffect, useRef, useState } from 'react';
import { View } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue } from 'react-native-reanimated';
import { BookingReferenceNumber } from '../../../parts/BookingReferenceNumber';
import { CarrierImage } from '../../../parts/CarrierImage';
import { FlightDetailsSheet } from './itinerary-details';

const PLANE_HALF = 12;
const FLIGHT_MS = 1500;

/** A line on which a plane flies to the middle. */
export function FlightDivider() {
  const styles = useThemedStyles(themedStyles);
  const [width, setWidth] = useState(0);
  const position = useSharedValue(0);
  const target = Math.max(0, width / 2 - PLANE_HALF);
  useEffect(() => {
    position.set(createAnimation(target, AnimatedCurve.BezierEaseInOut, FLIGHT_MS));
  }, [target, position]);
  const motion = useAnimatedStyle(() => ({ transform: [{ translateX: position.get() }] }));
  return (
    <View style={styles.dividerBox} aria-hidden>
      <View style={styles.dividerLine} onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}>
        <Animated.View style={[styles.plane, motion]}>
          <Icon token="plane-right-regular" size="content-md" color="action/foreground/content/context" />
        </Animated.View>
      </View>
    </View>
  );
}

interface StatusProps {
  bookingStatus?: BookingStatus;
  confirmationNumber?: string | null;
  /** Shown without a booking. */
  note?: string;
  flightNumber?: string;
}

function SliceStatus({ bookingStatus, confirmationNumber, note, flightNumber }: StatusProps) {
  if (!bookingStatus) return <Secondary.Xs>{note}</Secondary.Xs>;
  if (isInactiveBookingStatus(bookingStatus)) {
    return (
      <Badge
        content={isFailedBookingStatus(bookingStatus) ? travelStrings.BOOKING_FAILED : travelStrings.CANCELED}
        leftIcon="x-circle-fill"
        treatment="fill"
        size="small"
        color="error"
      />
    );
  }
  if (confirmationNumber) return <BookingReferenceNumber bookingRef={confirmationNumber} />;
  if (bookingStatus === 'IMPORTED') return flightNumber ? <Secondary.Xs>{flightNumber}</Secondary.Xs> : null;
  return (
    <Badge
      content={travelStrings.PENDING}
      leftIcon="hourglass-regular"
      treatment="fill"
      size="small"
      color="secondary"
    />
  );
}

/** One direction of a booked flight. */
export function FlightSliceDetails({
  slice,
  logoUrl,
  ...status
}: StatusProps & { slice: FormattedSlice; logoUrl?: string }) {
  const styles = useThemedStyles(themedStyles);
  const info = extractSliceInfo(slice);
  return (
    <View style={styles.slice}>
      <View style={styles.top}>
        <View style={styles.airline}>
          <CarrierImage url={logoUrl} width={20} height={20} />
          <Strong.Xxs style={styles.shrink}>{info.carrierName}</Strong.Xxs>
        </View>
        <SliceStatus {...status} />
      </View>
      <View style={styles.between}>
        <Secondary.Xs style={styles.shrink}>{slice.origin.cityName}</Secondary.Xs>
        <Secondary.Xs style={styles.shrink}>{slice.destination.cityName}</Secondary.Xs>
      </View>
      <View style={styles.between}>
        <Strong.Lg>{info.originIataCode}</Strong.Lg>
        <FlightDivider />
        <Strong.Lg>{info.destinationIataCode}</Strong.Lg>
      </View>
      <View style={styles.between}>
        <Strong.Xxs tabular style={styles.shrink}>
          {info.departureTimeCaps}
        </Strong.Xxs>
        <View style={styles.arrival}>
          <Strong.Xxs tabular style={styles.shrink}>
            {info.arrivalTimeCaps}
          </Strong.Xxs>
          {info.additionalDays && <Secondary.Xs>{info.additionalDays}</Secondary.Xs>}
        </View>
      </View>
    </View>
  );
}

function Ticket({ booking, index }: { booking: BookedFlight; index: number }) {
  const styles = useThemedStyles(themedStyles);
  const column = useTextColumn();
  const details = useRef<SheetHandle>(null);
  const slice = booking.slices?.[index];
  if (!slice) return null;
  const formatted = formatSliceData(slice);
  const route = `${slice.origin.iataCode} to ${slice.destination.iataCode}`;
  return (
    <View style={styles.ticket}>
      <View style={styles.inset}>
        <FlightSliceDetails
          slice={formatted}
          logoUrl={slice.segments[0]?.marketingCarrier?.logoSymbolUrl}
          bookingStatus={booking.status}
          confirmationNumber={booking.bookingReference}
          flightNumber={getFlightNumberText(slice)}
        />
      </View>
      <View style={styles.perforation}>
        <View style={[styles.notch, styles.notchLeft]} />
        <View style={styles.dashes} />
        <View style={[styles.notch, styles.notchRight]} />
      </View>
      <View style={[styles.inset, styles.footer]}>
        <Box style={column}>
          <Strong.Xxs>{getFlightDate({ slice: formatted, format: 'ddd, MMM D, YYYY' })}</Strong.Xxs>
          <Secondary.Xs>
            {[getStringFromDuration(formatted.duration), slice.fareBrandName].filter(Boolean).join(' • ')}
          </Secondary.Xs>
        </Box>
        <Button
          content="Details"
          accessibilityLabel={`Details of ${route}`}
          size="small"
          color="secondary"
          onPress={() => details.current?.open()}
        />
      </View>
      <FlightDetailsSheet
        ref={details}
        slices={[slice]}
        passengers={booking.passengers ?? []}
        additionalOptionsMap={booking.passengerOptions}
        includedServices={[formatIncludedServicesForBooking(booking, index === 0)]}
      />
    </View>
  );
}

export const FlightBookingTickets = ({ booking }: { booking: BookedFlight }) => (
  <Box gap="between-md">
    {(booking.slices ?? []).map(({ id }, index) => (
      <Ticket key={id} booking={booking} index={index} />
    ))}
  </Box>
);

const themedStyles = createThemedStyleSheet({
  shrink: { flexShrink: 1 },
  dividerBox: { width: 100, flexShrink: 1, marginHorizontal: 8, justifyContent: 'center' },
  dividerLine: {
    height: 3,
    marginHorizontal: 12,
    borderRadius: 2,
    backgroundColor: 'theme:element/foreground/contour/outline-alternate',
  },
  plane: { position: 'absolute', top: -10, left: 0 },
  slice: { gap: 4 },
  top: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
    columnGap: 12,
    marginBottom: 8,
  },
  airline: { flexDirection: 'row', alignItems: 'center', gap: 12, flexShrink: 1 },
  between: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', columnGap: 8 },
  arrival: { flexDirection: 'row', alignItems: 'flex-start', gap: 2, flexShrink: 1 },
  ticket: {
    borderWidth: 1,
    borderRadius: 12,
    borderColor: 'theme:element/foreground/contour/outline-alternate',
    paddingVertical: 20,
    backgroundColor: 'theme:element/background/surface-bright',
    overflow: 'hidden',
  },
  inset: { paddingHorizontal: 20 },
  perforation: { flexDirection: 'row', alignItems: 'center', marginVertical: 14 },
  dashes: {
    flex: 1,
    marginHorizontal: 12,
    borderTopWidth: 1,
    borderStyle: 'dashed',
    borderColor: 'theme:element/foreground/contour/outline-alternate',
  },
  notch: {
    width: 16,
    height: 16,
    borderWidth: 1,
    borderRadius: 8,
    borderColor: 'theme:element/foreground/contour/outline-alternate',
    backgroundColor: 'theme:element/background/section',
  },
  notchLeft: { marginLeft: -9 },
  notchRight: { marginRight: -9 },
  footer: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', justifyContent: 'space-between', gap: 12 },
});

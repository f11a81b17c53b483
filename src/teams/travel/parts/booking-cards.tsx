import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Badge } from '@kit/controls/badges/Badge';
import type { BadgeColor } from '@kit/controls/badges/badge-style';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Icon } from '@kit/icons/Icon';
import type { IconToken } from '@kit/icons/icon-token';
import { CoreImage } from '@kit/images/CoreImage';
import { Divider } from '@kit/layout/Divider';
import { SECONDARY_COLOR, Secondary, Strong } from '@kit/screen/text';
import { createThemedStyleSheet, useThemedStyles } from '@kit/styles/themed-style-sheet';
import {
  getBookingStatus,
  getBookingStatusUIDetails,
  isFailedBookingStatus,
  isInactiveBookingStatus,
  isPendingBooking,
} from '@travel/bookings/status';
import { BookingState, type BookingStatus } from '@travel/bookings/types';
import { joinTimes } from '@travel/dates';
import { getFormattedHotelData, getHotelBookingDetails } from '@travel/hotels/stays';
import type { HotelBookingRecord } from '@travel/hotels/types';
import { travelStrings } from '@travel/texts/travel';
import { getBookingLabelText } from '@travel/trips/bookings';
import { type FlightSliceDisplay, getFlightBookingDetails } from '@travel/trips/rules';
import type { TripFlightBooking } from '@travel/trips/types';
import type { ReactNode } from 'react';
import { View } from 'react-native';
import { BookingReferenceNumber } from './BookingReferenceNumber';
import { CarrierImage } from './CarrierImage';

const BADGE_COLORS: Record<BookingState, BadgeColor> = {
  [BookingState.CONFIRMED]: 'success',
  [BookingState.PENDING]: 'secondary',
  [BookingState.CANCELLED]: 'error',
};

interface StatusBadgeProps {
  /** A trip may list a booking without one. */
  status?: BookingStatus;
  /** False leaves out what needs no attention. */
  showBookedStatus: boolean;
  isProposed: boolean;
}

function StatusBadge({ status, showBookedStatus, isProposed }: StatusBadgeProps) {
  if (isProposed) return <Badge content="Not booked" size="small" color="secondary" />;
  if (!status) return null;
  // The member never canceled it.
  if (isFailedBookingStatus(status)) {
    return <Badge content={travelStrings.BOOKING_FAILED} leftIcon="warning-regular" size="small" color="error" />;
  }
  const state = getBookingStatus({ status });
  const { text, icon } = getBookingStatusUIDetails({ status });
  if (!showBookedStatus && (state === BookingState.CONFIRMED || status === 'IMPORTED')) return null;
  return <Badge content={text} leftIcon={icon} size="small" color={BADGE_COLORS[state]} />;
}

interface StatusNoteProps extends Pick<StatusBadgeProps, 'status' | 'isProposed'> {
  kind: 'flight' | 'hotel';
}

/** What the badge of a pending or failed booking leaves open. */
function StatusNote({ status, isProposed, kind }: StatusNoteProps) {
  if (isProposed || !status || !(isPendingBooking({ status }) || isFailedBookingStatus(status))) return null;
  const { sublabel } = getBookingLabelText(status, kind);
  return sublabel ? <Secondary.Xs>{sublabel}</Secondary.Xs> : null;
}

interface CardFrameProps {
  onPress?: () => void;
  children: ReactNode;
  /** Has buttons of its own, so it stands outside what opens the booking. */
  footer?: ReactNode;
}

function CardFrame({ onPress, children, footer }: CardFrameProps) {
  const styles = useThemedStyles(themedStyles);
  return (
    <View style={styles.card}>
      <PressTarget role="button" onPress={onPress} style={styles.pressArea} pressedStyle={styles.pressed}>
        {children}
      </PressTarget>
      {footer}
    </View>
  );
}

export const IconLine = ({ icon, children }: { icon: IconToken; children: ReactNode }) => {
  const styles = useThemedStyles(themedStyles);
  return (
    <View style={styles.line}>
      <Icon token={icon} size="content-xs" color={SECONDARY_COLOR} />
      <Secondary.Xs style={styles.shrink}>{children}</Secondary.Xs>
    </View>
  );
};

interface FlightRecContentProps {
  details: FlightSliceDisplay;
  /** Beside the title. */
  trailing?: ReactNode;
  /** The way back. */
  isRoundTrip?: boolean;
  showTripType?: boolean;
}

/** "7:30 AM JFK", since flights from one city may leave from different airports. */
const toTimeAndAirport = (time: string, iataCode: string) => (time && iataCode ? `${time}\u00A0${iataCode}` : time);

/** One leg of a flight: when, from where to where, and with whom. */
export function FlightRecContent({
  details,
  trailing,
  isRoundTrip = false,
  showTripType = false,
}: FlightRecContentProps) {
  const styles = useThemedStyles(themedStyles);
  const { departureDay, departureTime, arrivalTime, dayBoundaryIndicator, subDetails } = details;
  const { originAirportName, destinationAirportName } = details;
  const from = details.originCityName || originAirportName;
  const to = details.destinationCityName || destinationAirportName;
  const times = joinTimes(
    toTimeAndAirport(departureTime, originAirportName),
    toTimeAndAirport(arrivalTime, destinationAirportName),
  );
  return (
    <View style={styles.leg}>
      {showTripType && <Secondary.Xs>{isRoundTrip ? 'Return' : 'Outbound'}</Secondary.Xs>}
      <View style={styles.title}>
        <Strong.Xxs style={styles.route}>
          {from} to {to}
        </Strong.Xxs>
        {trailing}
      </View>
      {departureTime !== '' && (
        <Secondary.Xs tabular>
          {departureDay} • {times}
          {dayBoundaryIndicator !== 0 && ` (${dayBoundaryIndicator > 0 ? '+' : '−'}${Math.abs(dayBoundaryIndicator)})`}
        </Secondary.Xs>
      )}
      <Secondary.Xs>{subDetails}</Secondary.Xs>
    </View>
  );
}

interface FlightLegsProps {
  booking: TripFlightBooking;
  /** Beside the first leg. */
  trailing?: ReactNode;
}

export function FlightLegs({ booking, trailing }: FlightLegsProps) {
  const styles = useThemedStyles(themedStyles);
  const { outboundDetails, inboundDetails } = getFlightBookingDetails(booking);
  const logoUrl = booking.owner?.logoSymbolUrl ?? '';
  if (!outboundDetails && !inboundDetails) {
    return (
      <View style={styles.title}>
        <Strong.Xxs style={styles.route}>Your flight</Strong.Xxs>
        {trailing}
      </View>
    );
  }
  return (
    <>
      {outboundDetails && (
        <View style={styles.row}>
          <CarrierImage url={logoUrl} width={44} height={44} />
          <FlightRecContent details={outboundDetails} trailing={trailing} />
        </View>
      )}
      {outboundDetails && inboundDetails && <Divider />}
      {inboundDetails && (
        <View style={styles.row}>
          <CarrierImage url={logoUrl} width={44} height={44} />
          <FlightRecContent details={inboundDetails} isRoundTrip />
        </View>
      )}
    </>
  );
}

interface BookingCardProps<Booking> {
  booking: Booking;
  /** Opens the booking's screen. */
  isPressable?: boolean;
  /** False hides the badge of a booking that is simply booked. */
  showBookedStatus?: boolean;
  /** Given for what the member accepted but hasn't booked; opens the proposal, where they can. */
  onOpenProposal?: () => void;
}

/** A booked flight on a trip's page. */
export function FlightBooking({
  booking,
  isPressable = true,
  showBookedStatus = true,
  onOpenProposal,
}: BookingCardProps<TripFlightBooking>) {
  const { navigateTo } = useZelkNavigation();
  const styles = useThemedStyles(themedStyles);
  const open = () => navigateTo('FlightBooking', { bookingId: booking.id });
  const { status } = booking;
  const isProposed = onOpenProposal !== undefined;
  return (
    <CardFrame onPress={onOpenProposal ?? (isPressable ? open : undefined)}>
      <View style={styles.flight}>
        <FlightLegs booking={booking} trailing={<StatusBadge {...{ status, showBookedStatus, isProposed }} />} />
        <StatusNote {...{ status, isProposed }} kind="flight" />
      </View>
    </CardFrame>
  );
}

/** A booked stay on a trip's page. */
export function HotelBooking({
  booking,
  isPressable = true,
  showBookedStatus = true,
  onOpenProposal,
}: BookingCardProps<HotelBookingRecord>) {
  const { navigateTo } = useZelkNavigation();
  const styles = useThemedStyles(themedStyles);
  const { coverImg, location, formattedCheckInDateTime } = getFormattedHotelData(booking);
  const { datesText, nightsText } = getHotelBookingDetails(booking.checkInDate, booking.checkOutDate);
  const open = () => navigateTo('HotelBooking', { quoteId: booking.quoteId });
  const { status, bookingReference } = booking;
  const isProposed = onOpenProposal !== undefined;
  const reference = !isProposed && !isInactiveBookingStatus(status) && bookingReference && (
    <View style={styles.reference}>
      <Secondary.Xs>Booking reference</Secondary.Xs>
      <BookingReferenceNumber bookingRef={bookingReference} />
    </View>
  );
  return (
    <CardFrame onPress={onOpenProposal ?? (isPressable ? open : undefined)} footer={reference}>
      <View style={styles.cover}>
        <CoreImage source={coverImg ? { uri: coverImg.url } : undefined} style={styles.image} alt="" />
        <View style={styles.badge}>
          <StatusBadge {...{ status, showBookedStatus, isProposed }} />
        </View>
      </View>
      <View style={styles.stay}>
        <Strong.Xs>{booking.hotelName}</Strong.Xs>
        <StatusNote {...{ status, isProposed }} kind="hotel" />
        {location !== '' && <IconLine icon="map-pin-regular">{location}</IconLine>}
        <IconLine icon="calendar-blank-regular">
          {datesText} • {nightsText}
        </IconLine>
        <IconLine icon="clock-regular">Check in {formattedCheckInDateTime}</IconLine>
      </View>
    </CardFrame>
  );
}

const themedStyles = createThemedStyleSheet({
  card: {
    overflow: 'hidden',
    borderRadius: 16,
    borderWidth: 1,
    borderColor: 'theme:element/foreground/contour/divider',
    backgroundColor: 'theme:element/background/surface',
  },
  /** The card clips an outline around its content. */
  pressArea: { borderRadius: 16, outlineOffset: -2 },
  pressed: { opacity: 0.8 },
  flight: { gap: 12, padding: 16 },
  row: { flexDirection: 'row', alignItems: 'flex-start', gap: 12 },
  /** Also where the legs stand one below the other, each keeps its own height. */
  leg: { flexGrow: 1, flexShrink: 1, gap: 2 },
  /** The badge moves to a line of its own where it leaves the cities no room. */
  title: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'flex-start',
    justifyContent: 'space-between',
    columnGap: 8,
    rowGap: 4,
  },
  route: { flexShrink: 1 },
  cover: { height: 152, backgroundColor: 'theme:element/background/container-high' },
  image: { width: '100%', height: '100%' },
  badge: { position: 'absolute', top: 12, right: 12 },
  stay: { gap: 8, padding: 16 },
  reference: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
    columnGap: 12,
    marginHorizontal: 16,
    paddingVertical: 12,
    borderTopWidth: 1,
    borderColor: 'theme:element/foreground/contour/divider',
  },
  line: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  shrink: { flexShrink: 1 },
});

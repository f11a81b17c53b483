import { useContentQuery } from '@core/services/content/use-content-query';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Badge } from '@kit/controls/badges/Badge';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { CoreImage } from '@kit/images/CoreImage';
import { Divider } from '@kit/layout/Divider';
import { SectionHeading } from '@kit/screen/SectionHeading';
import { Box } from '@kit/styles/Box';
import { createThemedStyleSheet, useThemedStyles } from '@kit/styles/themed-style-sheet';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { getRideBookingState, isRideActive } from '@travel/blacklane/booking';
import type { BlacklaneBooking } from '@travel/blacklane/types';
import type { BladeReservation } from '@travel/blade/types';
import { isFailedBookingStatus, isInactiveBookingStatus } from '@travel/bookings/status';
import { travelStrings } from '@travel/texts/travel';
import type { Trip } from '@travel/trips/types';
import type { ReactNode } from 'react';
import { View } from 'react-native';
import { useBlacklaneSearchSheetContent } from '../../chauffeur/content';
import { RideRoute } from '../../chauffeur/parts/route';
import { TRAVEL_BLADE_QUERY } from '../../helicopter/content';
import { RouteStations } from '../../itinerary/parts/RouteStations';

interface CardProps {
  isFailed?: boolean;
  logoUrl?: string;
  /** Opens the booking, which says why and what came back. */
  onPress?: () => void;
  /** The route. */
  children: ReactNode;
}

function CancelledCard({ isFailed = false, logoUrl, onPress, children }: CardProps) {
  const styles = useThemedStyles(themedStyles);
  return (
    <PressTarget
      role="button"
      isInteractive={onPress !== undefined}
      onPress={onPress}
      style={styles.card}
      pressedStyle={styles.pressed}
    >
      <View style={styles.mark}>
        <CoreImage source={logoUrl ? { uri: logoUrl } : undefined} style={styles.logo} alt="" />
      </View>
      <View style={styles.route}>{children}</View>
      <Badge
        content={isFailed ? travelStrings.BOOKING_FAILED : travelStrings.CANCELED}
        size="small"
        color="error"
        style={styles.badge}
      />
    </PressTarget>
  );
}

interface CancelledBladeBookingCardProps {
  booking: BladeReservation;
  bladeIconUrl?: string;
}

function CancelledBladeBookingCard({ booking, bladeIconUrl }: CancelledBladeBookingCardProps) {
  const { navigateTo } = useZelkNavigation();
  const { bladeOrderId, status, originStationName, originStationCode, destinationStationName } = booking;
  return (
    <CancelledCard
      isFailed={isFailedBookingStatus(status)}
      logoUrl={bladeIconUrl}
      onPress={bladeOrderId ? () => navigateTo('BladeBooking', { bladeOrderId }) : undefined}
    >
      <RouteStations
        stations={[
          { icon: 'plane-takeoff-regular', text: originStationName || originStationCode || '' },
          { icon: 'plane-landing-regular', text: destinationStationName || booking.destinationStationCode || '' },
        ]}
      />
    </CancelledCard>
  );
}

interface CancelledBlacklaneBookingCardProps {
  booking: BlacklaneBooking;
  blacklaneLogoUrl?: string;
}

function CancelledBlacklaneBookingCard({ booking, blacklaneLogoUrl }: CancelledBlacklaneBookingCardProps) {
  const { navigateTo } = useZelkNavigation();
  const { bookingId, pickupLocation, dropoffLocation, duration } = booking;
  return (
    <CancelledCard
      isFailed={getRideBookingState(booking) === 'failed'}
      logoUrl={blacklaneLogoUrl}
      onPress={() => navigateTo('BlacklaneTripDetails', { bookingId })}
    >
      <RideRoute pickup={pickupLocation} dropoff={dropoffLocation} duration={duration} />
    </CancelledCard>
  );
}

export function CancelledBladeBookings({ bookings }: { bookings: BladeReservation[] }) {
  const isDark = useZelkTheme().type === 'dark';
  const { data } = useContentQuery(TRAVEL_BLADE_QUERY, { useCache: true, skip: bookings.length === 0 });
  const { bladeIcon, bladeIconDark } = data?.travelBlade ?? {};
  const icon = isDark ? (bladeIconDark ?? bladeIcon) : bladeIcon;
  if (bookings.length === 0) return null;
  return (
    <Box gap="between-md">
      {bookings.map((booking) => (
        <CancelledBladeBookingCard key={booking.id} booking={booking} bladeIconUrl={icon?.url} />
      ))}
    </Box>
  );
}

export function CancelledBlacklaneBookings({ bookings }: { bookings: BlacklaneBooking[] }) {
  const { blacklaneLogoUrl } = useBlacklaneSearchSheetContent();
  if (bookings.length === 0) return null;
  return (
    <Box gap="between-md">
      {bookings.map((booking) => (
        <CancelledBlacklaneBookingCard
          key={booking.bookingId}
          booking={booking}
          blacklaneLogoUrl={blacklaneLogoUrl ?? undefined}
        />
      ))}
    </Box>
  );
}

interface GroupProps {
  title: string;
  transfers: BladeReservation[];
  rides: BlacklaneBooking[];
}

function RideGroup({ title, transfers, rides }: GroupProps) {
  if (transfers.length + rides.length === 0) return null;
  return (
    <>
      <SectionHeading title={title} />
      <CancelledBladeBookings bookings={transfers} />
      <CancelledBlacklaneBookings bookings={rides} />
    </>
  );
}

/** Ends the itinerary, which has the other rides and transfers in its days. */
export function CancelledRides({ trip }: { trip: Trip }) {
  const transfers = (trip.bladeBookings ?? []).filter(({ status }) => isInactiveBookingStatus(status));
  const rides = (trip.blacklaneBookings ?? []).filter((ride) => !isRideActive(ride));
  if (transfers.length + rides.length === 0) return null;
  const hasFailed = (ride: BlacklaneBooking) => getRideBookingState(ride) === 'failed';
  return (
    <Box gap="between-lg">
      <Divider />
      <RideGroup
        title={travelStrings.FAILED_BOOKINGS}
        transfers={transfers.filter(({ status }) => isFailedBookingStatus(status))}
        rides={rides.filter(hasFailed)}
      />
      <RideGroup
        title={travelStrings.CANCELED}
        transfers={transfers.filter(({ status }) => !isFailedBookingStatus(status))}
        rides={rides.filter((ride) => !hasFailed(ride))}
      />
    </Box>
  );
}

const themedStyles = createThemedStyleSheet({
  /** On a narrow phone the badge goes under the route. */
  card: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    gap: 12,
    padding: 16,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: 'theme:element/foreground/contour/divider',
    backgroundColor: 'theme:element/background/surface',
  },
  mark: {
    alignSelf: 'flex-start',
    width: 32,
    height: 32,
    overflow: 'hidden',
    borderRadius: 6,
    backgroundColor: 'theme:element/background/container-high',
  },
  logo: { width: '100%', height: '100%' },
  route: { flexGrow: 1, flexShrink: 1, flexBasis: 150 },
  badge: { alignSelf: 'center' },
  pressed: { opacity: 0.8 },
});

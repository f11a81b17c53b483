import { useContentQuery } from '@core/services/content/use-content-query';
import { Badge } from '@kit/controls/badges/Badge';
import { Divider } from '@kit/layout/Divider';
import { SectionHeading } from '@kit/screen/SectionHeading';
import { Box } from '@kit/styles/Box';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { getRideBookingState, isRideActive } from '@travel/blacklane/booking';
import type { BlacklaneBooking } from '@travel/blacklane/types';
import type { BladeReservation } from '@travel/blade/types';
import { isFailedBookingStatus, isInactiveBookingStatus } from '@travel/bookings/status';
import { travelStrings } from '@travel/texts/travel';
import type { Trip } from '@travel/trips/types';
import { useBlacklaneSearchSheetContent } from '../../chauffeur/content';
import { TRAVEL_BLADE_QUERY } from '../../helicopter/content';
import { RideCard, TransferCard } from '../../itinerary/parts/route-cards';

const EndedBadge = ({ isFailed }: { isFailed: boolean }) => (
  <Badge content={isFailed ? travelStrings.BOOKING_FAILED : travelStrings.CANCELED} size="small" color="error" />
);

interface CancelledBladeBookingCardProps {
  booking: BladeReservation;
  bladeIconUrl?: string;
}

const CancelledBladeBookingCard = ({ booking, bladeIconUrl }: CancelledBladeBookingCardProps) => (
  <TransferCard
    transfer={booking}
    logoUrl={bladeIconUrl}
    badge={<EndedBadge isFailed={isFailedBookingStatus(booking.status)} />}
  />
);

interface CancelledBlacklaneBookingCardProps {
  booking: BlacklaneBooking;
  blacklaneLogoUrl?: string;
}

const CancelledBlacklaneBookingCard = ({ booking, blacklaneLogoUrl }: CancelledBlacklaneBookingCardProps) => (
  <RideCard
    ride={booking}
    logoUrl={blacklaneLogoUrl}
    badge={<EndedBadge isFailed={getRideBookingState(booking) === 'failed'} />}
  />
);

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

import type { ScreenProps } from '@core/services/navigation/route-params';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Icon } from '@kit/icons/Icon';
import { Page } from '@kit/screen/Page';
import { QueryView } from '@kit/screen/QueryView';
import { ItemRow, LinkRow, RowGroup } from '@kit/screen/rows';
import { Secondary, Strong } from '@kit/screen/text';
import type { SheetHandle } from '@kit/sheets/core/types';
import { Box } from '@kit/styles/Box';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { Heading } from '@kit/typography/families';
import { getCalendarEventForBladeBooking, isBladeBookingActionable } from '@travel/blade/bookings';
import { BladeReservationStatus } from '@travel/blade/enums';
import type { BladeBookingDetails } from '@travel/blade/types';
import { TravelTrackingScreens } from '@travel/events';
import { travelStrings } from '@travel/texts/travel';
import { useRef } from 'react';
import { useAddToCalendar } from '../../itinerary/use-add-to-calendar';
import {
  BladeBookedUpgrades,
  BladePaymentRow,
  DepartureNotice,
  FarePolicyBullet,
  PassengerDetailsBlock,
} from '../parts/booking-details';
import { CancellationSheet } from '../parts/Cancellation';
import { BladeFlightSummaryCard } from '../parts/checkout';
import { useGetBladeBookingQuery } from '../requests';

const BANNERS = {
  [BladeReservationStatus.CONFIRMED]: { title: travelStrings.BOOKING_CONFIRMED, icon: 'check-circle-fill' },
  [BladeReservationStatus.CANCELLED]: { title: travelStrings.BOOKING_CANCELLED, icon: 'x-circle-fill' },
  [BladeReservationStatus.FAILED]: { title: travelStrings.BOOKING_FAILED, icon: 'warning-circle-fill' },
  [BladeReservationStatus.COMPLETED]: { title: 'You’ve taken this flight', icon: 'check-circle-fill' },
} as const;

function StatusBanner({ status }: Pick<BladeBookingDetails, 'status'>) {
  const banner = BANNERS[status];
  if (!banner) return null;
  return (
    <Box
      role="status"
      flexDirection="row"
      alignItems="center"
      gap="between-md"
      p="padding-3xl"
      radius="radius-lg"
      bg="element/background/container"
    >
      <Icon token={banner.icon} size="content-md" />
      <Strong.Xs>{banner.title}</Strong.Xs>
    </Box>
  );
}

function Booking({ booking }: { booking: BladeBookingDetails }) {
  const { navigateTo } = useZelkNavigation();
  const { bladeOrderId, connectingFlight, farePolicies, luggageText, status } = booking;
  const isOpen = isBladeBookingActionable(booking);
  const calendar = useAddToCalendar(
    [getCalendarEventForBladeBooking(booking)],
    TravelTrackingScreens.BLADE_MANAGE_BOOKING,
  );
  const cancellation = useRef<Pick<SheetHandle, 'open'>>(null);
  return (
    <>
      <StatusBanner status={status} />
      <BladeFlightSummaryCard flight={booking} fareName={booking.fareClassName} passengers={booking.passengerCount} />
      {isOpen && <DepartureNotice {...booking} />}
      {connectingFlight && (
        <RowGroup>
          <ItemRow icon="airplane-tilt-regular" title={connectingFlight} note="Your connecting flight" />
        </RowGroup>
      )}
      <PassengerDetailsBlock passengers={booking.passengers} />
      <BladeBookedUpgrades upgrades={booking.upgrades} />
      <BladePaymentRow booking={booking} />
      <Box gap="between-sm">
        <Heading.Sm>{booking.fareClassName} fare</Heading.Sm>
        {[...farePolicies, ...(luggageText ? [luggageText] : [])].map((policy) => (
          <FarePolicyBullet key={policy}>{policy}</FarePolicyBullet>
        ))}
      </Box>
      {isOpen && (
        <RowGroup title="Manage">
          <LinkRow
            icon="calendar-plus-regular"
            title={calendar.addedToCalendar ? 'Added to your calendar' : 'Add to calendar'}
            isDisabled={calendar.isAddingToCalendar || calendar.addedToCalendar}
            onPress={() => void calendar.addToCalendar()}
          />
          <LinkRow
            icon="swap-regular"
            title="Change flight"
            onPress={() => navigateTo('BladeChangeSearch', { bladeOrderId })}
          />
          <LinkRow
            icon="x-circle-regular"
            title="Cancel flight"
            note="See your refund first"
            onPress={() => cancellation.current?.open()}
          />
        </RowGroup>
      )}
      {!isOpen && status === BladeReservationStatus.CONFIRMED && (
        <Secondary.Sm>This flight has left, so it can’t be changed any more.</Secondary.Sm>
      )}
      <CancellationSheet ref={cancellation} booking={booking} />
    </>
  );
}

/** A booked helicopter flight. */
export default function BladeBookingScreen({ route }: ScreenProps<'BladeBooking'>) {
  const query = useGetBladeBookingQuery(route.params.bladeOrderId);
  return (
    <ThemeProvider colorOptions={{ context: 'travel' }}>
      <Page title="Helicopter transfer" onRefresh={query.refetch} testID="blade-booking">
        <QueryView query={query} errorTitle="We couldn’t load your booking">
          {(booking) => <Booking booking={booking} />}
        </QueryView>
      </Page>
    </ThemeProvider>
  );
}

/*
 * Shows one booked flight together with the actions that are still open for it. BladeBookingScreen
 * loads the booking by its order id, polls at a growing wait while the booking is pending, and
 * passes the loaded details to Booking through BookingView. Booking derives its banner and rows
 * from that one object and from two flags that depend on the present time. Changing the flight
 * leads to the search screen with the order id, while canceling opens a sheet that is mounted on
 * this screen.
 */
import { HelpRow } from '@app/shared/links/HelpRow';
import { openMapsWithAddress } from '@app/shared/merchant/links';
import { OpenAttemptNotice } from '@app/teams/platform/features/submission/OpenAttemptNotice';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { useClock } from '@core/services/time/use-time';
import { Page } from '@kit/screen/Page';
import { ItemRow, LinkRow, RowGroup } from '@kit/screen/rows';
import { Secondary } from '@kit/screen/text';
import type { SheetHandle } from '@kit/sheets/core/types';
import { Box } from '@kit/styles/Box';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { Heading } from '@kit/typography/families';
import {
  getCalendarEventForBladeBooking,
  isBladeBookingActionable,
  isPendingBladeBooking,
} from '@travel/blade/bookings';
import { BladeReservationStatus } from '@travel/blade/enums';
import type { BladeBookingDetails } from '@travel/blade/types';
import { isFailedBookingStatus, isInactiveBookingStatus } from '@travel/bookings/status';
import { TravelTrackingScreens } from '@travel/events';
import { travelStrings } from '@travel/texts/travel';
import { useRef, useState } from 'react';
import { CanceledByPartner } from '../../../parts/CanceledByPartner';
import { useAddToCalendar } from '../../../parts/use-add-to-calendar';
import { BookingView, KEEPS_UP } from '../../travel-checkout/parts/BookingView';
import { BookingBanner } from '../../travel-checkout/parts/booking-details';
import { UnfinishedCancellation } from '../../travel-checkout/parts/UnfinishedBooking';
import { useGrowingWait } from '../../travel-checkout/use-growing-wait';
import { useReturnedRewards } from '../../travel-checkout/use-returned-rewards';
import {
  BladeBookedUpgrades,
  BladePaymentRow,
  DepartureNotice,
  FarePolicyBullet,
  isRefundListed,
  PassengerDetailsBlock,
} from '../parts/booking-details';
import { CancellationSheet } from '../parts/Cancellation';
import { BladeFlightSummaryCard } from '../parts/checkout';
import { useGetBladeBookingQuery } from '../requests';
import { useBladeCancellationLookUp, useBladeChangeLookUp } from '../use-look-ups';

/**
 * getBanner indexes this with the status itself in its last branch, so a status that is not
 * pending, failed or inactive needs an entry of its own here. Without "as const" the icon names
 * would widen to plain strings.
 */
const BANNERS = {
  [BladeReservationStatus.CONFIRMED]: { title: travelStrings.BOOKING_CONFIRMED, icon: 'check-circle-fill' },
  [BladeReservationStatus.CANCELLED]: { title: travelStrings.BOOKING_CANCELLED, icon: 'x-circle-fill' },
  [BladeReservationStatus.FAILED]: {
    title: travelStrings.BOOKING_FAILED,
    text: `${travelStrings.BOOKING_FAILED_MESSAGE} ${travelStrings.PAID_BACK}`,
    icon: 'warning-circle-fill',
  },
  [BladeReservationStatus.COMPLETED]: { title: 'You’ve taken this flight', icon: 'check-circle-fill' },
} as const;

/**
 * Kept out of BANNERS because pending is decided from the whole booking and not from a status key.
 */
const PENDING_BANNER = {
  title: travelStrings.BOOKING_PENDING,
  text: 'We’re waiting for your seats to be confirmed.',
  icon: 'hourglass-regular',
} as const;

/**
 * The order of the checks matters. Pending goes first, so a booking that is still waiting gets the
 * hourglass even if its status has a banner of its own. Failed goes before inactive, so a status
 * that passes both checks reads as failed and not as cancelled.
 */
function getBanner(booking: BladeBookingDetails) {
  const { status } = booking;
  if (isPendingBladeBooking(booking)) return PENDING_BANNER;
  if (isFailedBookingStatus(status)) return BANNERS.FAILED;
  // All inactive statuses that get this far share the cancelled banner. The rest are looked up
  // directly: COMPLETED, if it is not counted as inactive, gives “You’ve taken this flight”.
  return isInactiveBookingStatus(status) ? BANNERS.CANCELLED : BANNERS[status];
}

/**
 * Expects a loaded booking, so it has no loading or error state. The screen keys it by order id,
 * which means that the calendar state and the sheet ref start afresh for another booking.
 */
function Booking({ booking }: { booking: BladeBookingDetails }) {
  const { navigateTo } = useZelkNavigation();
  const { bladeOrderId, connectingFlight, fareClassName, originStationAddress, status } = booking;
  // The luggage text joins the fare policies as one more bullet and drops out when undefined: two
  // policies without it make two bullets. The text also serves as the React key below, so the
  // entries have to differ from each other.
  const policies = [...booking.farePolicies, booking.luggageText].filter((text) => text !== undefined);
  const isOpen = useClock(() => isBladeBookingActionable(booking));
  // A departure that can’t be parsed gives NaN, and NaN < Date.now() is false, so such a flight
  // counts as not past.
  const isPast = useClock(() => Date.parse(booking.departureDatetime) < Date.now());
  const calendar = useAddToCalendar(
    [getCalendarEventForBladeBooking(booking)],
    TravelTrackingScreens.BLADE_MANAGE_BOOKING,
  );
  // The sheet is mounted at the end whether or not the flight is open, and the “Cancel flight” row
  // opens it through this ref. The ref is null until the sheet has mounted, hence the optional
  // call.
  const cancellation = useRef<Pick<SheetHandle, 'open'>>(null);
  // isOpen governs the check-in address, the departure notice and the Manage rows together. A
  // confirmed flight that is no longer open loses all three and gets the sentence about the
  // departure time instead.
  return (
    <>
      <BookingBanner {...getBanner(booking)} />
      <CanceledByPartner
        booking={booking}
        partner="BLADE"
        noun="flight"
        isPast={isPast}
        isRefundDue={!isRefundListed(booking)}
      />
      <BladeFlightSummaryCard
        // Nobody checks in for a flight that was canceled or has left.
        flight={isOpen ? booking : { ...booking, originStationAddress: undefined }}
        fareName={fareClassName}
        passengers={booking.passengerCount}
      />
      {isOpen && <DepartureNotice {...booking} />}
      {connectingFlight && (
        <RowGroup>
          <ItemRow icon="airplane-tilt-regular" title={connectingFlight} note="Your connecting flight" />
        </RowGroup>
      )}
      <PassengerDetailsBlock passengers={booking.passengers} />
      <BladeBookedUpgrades upgrades={booking.upgrades} />
      {/* A booking that failed has charged nothing, whatever it was to cost. */}
      {!isFailedBookingStatus(status) && <BladePaymentRow booking={booking} />}
      {policies.length > 0 && !isInactiveBookingStatus(status) && (
        <Box gap="between-sm">
          <Heading.Sm>{fareClassName ? `${fareClassName} fare` : 'Your fare'}</Heading.Sm>
          {policies.map((policy) => (
            <FarePolicyBullet key={policy}>{policy}</FarePolicyBullet>
          ))}
        </Box>
      )}
      {isOpen && (
        <RowGroup title="Manage">
          {originStationAddress && (
            <LinkRow
              icon="map-pin-regular"
              title="Get directions"
              note="To where you check in"
              isExternal
              onPress={() => openMapsWithAddress(originStationAddress)}
            />
          )}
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
        <Secondary.Sm>The departure time has passed, so this flight can’t be changed anymore.</Secondary.Sm>
      )}
      <HelpRow subject="flight" />
      <CancellationSheet ref={cancellation} booking={booking} />
    </>
  );
}

/** A booked helicopter flight. */
export default function BladeBookingScreen({ route }: ScreenProps<'BladeBooking'>) {
  const { bladeOrderId } = route.params;
  // The polling interval is an input of the query, yet whether to poll follows from its result.
  // This state carries the answer from one render to the next and so breaks the circle.
  const [isPending, setIsPending] = useState(false);
  // pollingInterval comes after the spread, so it wins over an interval in KEEPS_UP.
  const query = useGetBladeBookingQuery(bladeOrderId, { ...KEEPS_UP, pollingInterval: useGrowingWait(isPending) });
  // currentData is undefined until this order id has its own data, and that counts as not pending.
  const isNowPending = query.currentData !== undefined && isPendingBladeBooking(query.currentData);
  // Setting state during render makes React render again at once. The comparison ends the loop:
  // when a pending booking arrives, false turns into true, and the next pass finds both equal.
  if (isNowPending !== isPending) setIsPending(isNowPending);
  useReturnedRewards(isInactiveBookingStatus(query.currentData?.status));
  // Both notices sit outside BookingView, so an unfinished change or cancellation can be shown
  // before the booking itself has loaded.
  return (
    <ThemeProvider colorOptions={{ context: 'travel' }}>
      <Page title="Helicopter transfer" onRefresh={query.refetch} testID="blade-booking">
        <OpenAttemptNotice
          submission={useBladeChangeLookUp(bladeOrderId)}
          noun="flight change"
          advice="Check your flight here before you change it again."
        />
        <UnfinishedCancellation submission={useBladeCancellationLookUp(bladeOrderId)} noun="flight" />
        <BookingView query={query}>{(booking) => <Booking key={booking.bladeOrderId} booking={booking} />}</BookingView>
      </Page>
    </ThemeProvider>
  );
}

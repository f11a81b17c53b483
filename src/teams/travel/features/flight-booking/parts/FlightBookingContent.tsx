import { useMorvaneCheck } from '@core/features/zelk-card/use-card';
import { useClock, useToday } from '@core/services/time/use-time';
import { ownValue } from '@core/services/utilities/own-value';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { ItemRow, LinkRow, RowGroup } from '@kit/screen/rows';
import type { SheetHandle } from '@kit/sheets/core/types';
import { Box } from '@kit/styles/Box';
import { Heading } from '@kit/typography/families';
import { getCalendarEventsForTrip } from '@travel/bookings/calendar-events';
import { isInactiveBookingStatus, isPendingBooking } from '@travel/bookings/status';
import { TravelTrackingScreens } from '@travel/events';
import type { BookedFlight } from '@travel/flights/booking-requests';
import type { FlightService, Slice } from '@travel/flights/types';
import { travelStrings } from '@travel/texts/travel';
import { getPassengerTravelerDetails } from '@travel/travelers/traveler-details';
import type { BookingPassenger } from '@travel/travelers/types';
import { isFlightBookingInPast } from '@travel/trips/bookings';
import { useRef } from 'react';
import { BookingReferenceNumber } from '../../../parts/BookingReferenceNumber';
import { CanceledByPartner } from '../../../parts/CanceledByPartner';
import { useAddToCalendar } from '../../../parts/use-add-to-calendar';
import { PriorityPassEntryPoint } from '../../lounges/parts/PriorityPassEntryPoint';
import { TravelAssistant } from '../../travel-assistant/TravelAssistant';
import { BookingBanner, TravelerDetails } from '../../travel-checkout/parts/booking-details';
import { type FlightBenefit, useFlightBenefits } from '../content';
import { ManageBookingSheet } from './ManageBooking';
import { FlightPaymentRow } from './payment';
import { RemoveImportedFlightSheet } from './RemoveImportedFlight';
import { FlightBookingTickets } from './tickets';

export const FlightBookingContentSkeleton = () => (
  <Box gap="between-2xl">
    {[160, 270, 270].map((height, index) => (
      <Skeleton key={`${height}-${index}`} width="100%" height={height} borderRadius={16} />
    ))}
  </Box>
);

const BANNERS = {
  CONFIRMED: {
    title: travelStrings.BOOKING_CONFIRMED,
    text: travelStrings.BOOKING_CONFIRMED_FLIGHT,
    icon: 'check-circle-fill',
  },
  PENDING: {
    title: travelStrings.BOOKING_PENDING,
    text: 'We’re waiting for the airline to confirm your flight.',
    icon: 'hourglass-regular',
  },
  CANCELLED: {
    title: travelStrings.BOOKING_CANCELLED,
    text: travelStrings.BOOKING_CANCELED_FLIGHT,
    icon: 'x-circle-fill',
  },
  FAILED: {
    title: travelStrings.BOOKING_FAILED,
    text: `${travelStrings.BOOKING_FAILED_MESSAGE} ${travelStrings.PAID_BACK}`,
    icon: 'warning-circle-fill',
  },
} as const;

function BookingConfirmationBanner({ status }: Pick<BookedFlight, 'status'>) {
  if (isPendingBooking({ status })) return <BookingBanner {...BANNERS.PENDING} />;
  const banner = ownValue(BANNERS, status === 'MANUALLY_FAILED' ? 'FAILED' : status);
  return banner && <BookingBanner {...banner} />;
}

const FlightExternalCancellationCallout = ({ booking, isPast }: { booking: BookedFlight; isPast: boolean }) => (
  <CanceledByPartner booking={booking} partner={booking.owner?.name ?? 'The airline'} noun="flight" isPast={isPast} />
);

export function FlightBenefits({ benefits }: { benefits: FlightBenefit[] }) {
  if (benefits.length === 0) return null;
  return (
    <RowGroup>
      {benefits.map(({ id, title, description, iconLink }) => (
        <ItemRow key={id} icon={iconLink?.derizName ?? undefined} title={title ?? ''} note={description ?? undefined} />
      ))}
    </RowGroup>
  );
}

/** Of the usual two benefits. */
const BENEFITS_HEIGHT = 187;

function BookingFlightBenefits() {
  const { benefits, isLoading } = useFlightBenefits();
  if (isLoading) return <Skeleton width="100%" height={BENEFITS_HEIGHT} borderRadius={16} />;
  if (benefits.length === 0) return null;
  return (
    <Box gap="between-sm">
      <Heading.Sm>{travelStrings.YOUR_MEMBER_BENEFITS}</Heading.Sm>
      <FlightBenefits benefits={benefits} />
    </Box>
  );
}

interface TravelerProps {
  passengers?: BookingPassenger[] | null;
  slices?: Slice[] | null;
  services?: FlightService[] | null;
}

function FlightTravelerDetails({ passengers, slices, services }: TravelerProps) {
  if (!passengers?.length) return null;
  return (
    <Box gap="between-md">
      <Heading.Sm>{travelStrings.PASSENGER_DETAILS}</Heading.Sm>
      {passengers.map((passenger) => (
        <TravelerDetails
          key={passenger.id}
          details={getPassengerTravelerDetails(passenger, slices ?? null, services ?? null)}
        />
      ))}
    </Box>
  );
}

function CalendarRow({ slices }: Pick<BookedFlight, 'slices'>) {
  const { addToCalendar, addedToCalendar, isAddingToCalendar } = useAddToCalendar(
    getCalendarEventsForTrip(slices ?? []),
    TravelTrackingScreens.FLIGHT_MANAGE_BOOKING,
  );
  return (
    <LinkRow
      icon="calendar-plus-regular"
      title={addedToCalendar ? 'Added to your calendar' : 'Add to calendar'}
      isDisabled={isAddingToCalendar || addedToCalendar}
      onPress={() => void addToCalendar()}
    />
  );
}

interface Props {
  booking: BookedFlight;
  /** Opens the chat about the booking at once. */
  opensAssistant?: boolean;
}

export function FlightBookingContent({ booking, opensAssistant = false }: Props) {
  const { status, owner, passengers, slices, services, bookingReference } = booking;
  const manageSheet = useRef<Pick<SheetHandle, 'open'>>(null);
  const removalSheet = useRef<SheetHandle>(null);
  const { isMorvaneCardholder } = useMorvaneCheck();
  const [first] = slices ?? [];

  const isImported = status === 'IMPORTED';
  const today = useToday();
  const isPast = useClock(() => isFlightBookingInPast(slices, today));
  const canManage = status === 'CONFIRMED' && !isPast;
  return (
    <Box gap="between-2xl">
      {!(isPast && status === 'CONFIRMED') && <BookingConfirmationBanner status={status} />}
      <FlightExternalCancellationCallout booking={booking} isPast={isPast} />
      {slices?.length ? (
        <FlightBookingTickets booking={booking} />
      ) : (
        // The airline finds the flights by it.
        bookingReference && <BookingReferenceNumber bookingRef={bookingReference} />
      )}
      {/* They come with flights that were booked here. */}
      {!isImported && !isInactiveBookingStatus(status) && <BookingFlightBenefits />}
      <FlightTravelerDetails passengers={passengers} slices={slices} services={services} />
      <FlightPaymentRow booking={booking} />
      {/* Lounges come with this card. */}
      {isMorvaneCardholder && <PriorityPassEntryPoint />}
      {(canManage || isImported) && (
        <RowGroup title="Manage">
          {first && !isPast && <CalendarRow slices={slices} />}
          {canManage && (
            <LinkRow
              icon="pencil-simple-regular"
              title="Change or cancel"
              onPress={() => manageSheet.current?.open()}
            />
          )}
          {isImported && (
            <LinkRow icon="trash-regular" title="Remove from my trips" onPress={() => removalSheet.current?.open()} />
          )}
        </RowGroup>
      )}
      <TravelAssistant
        clientKey={booking.componentClientKey}
        isRequested={opensAssistant}
        isAhead={!isPast && !isInactiveBookingStatus(status)}
        booking={{
          id: booking.id,
          title: first ? `${first.origin.cityName ?? ''} to ${first.destination.cityName ?? ''}` : 'Your flight',
          subtitle: owner?.name ?? '',
          imageUrl: owner?.logoSymbolUrl ?? undefined,
        }}
      />
      <ManageBookingSheet ref={manageSheet} booking={booking} />
      <RemoveImportedFlightSheet ref={removalSheet} bookingId={booking.id} source="flight-booking-screen" />
    </Box>
  );
}

import { openMapsWithLocation } from '@app/shared/merchant/links';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { MINUTE_MS } from '@core/services/time/durations';
import { useClock, useTimestamp, useToday } from '@core/services/time/use-time';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { Icon } from '@kit/icons/Icon';
import { Page } from '@kit/screen/Page';
import { ItemRow, LinkRow, RowGroup } from '@kit/screen/rows';
import { Secondary } from '@kit/screen/text';
import type { SheetHandle } from '@kit/sheets/core/types';
import { Box } from '@kit/styles/Box';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { Label } from '@kit/typography/families';
import { useWordsWidth } from '@kit/typography/larger-text';
import { getCalendarEventForHotel } from '@travel/bookings/calendar-events';
import { getBookingStatusUIDetails, isFailedBookingStatus, isInactiveBookingStatus } from '@travel/bookings/status';
import { isDayInPast } from '@travel/dates';
import { TravelTrackingScreens } from '@travel/events';
import { PaymentType } from '@travel/hotels/enums';
import {
  formatCancellationPolicyText,
  getChangeDeadline,
  getRefundabilityInfo,
  isModificationEligible,
} from '@travel/hotels/refunds';
import { formatCityAndCountry, formatHotelAddress, getFormattedHotelData } from '@travel/hotels/stays';
import type { HotelBenefit, HotelBookingRecord } from '@travel/hotels/types';
import { travelStrings } from '@travel/texts/travel';
import { getBookingLabelText } from '@travel/trips/bookings';
import { useRef } from 'react';
import { BookingReferenceNumber } from '../../../parts/BookingReferenceNumber';
import { CanceledByPartner } from '../../../parts/CanceledByPartner';
import { useAddToCalendar } from '../../../parts/use-add-to-calendar';
import { CancellationTimelineSheet } from '../../hotel/parts/CancellationTimelineSheet';
import { DVRABenefitsBlock } from '../../hotel/parts/DVRABenefitsBlock';
import { StaySummary } from '../../hotel-checkout/parts/StaySummary';
import { UnfinishedStay } from '../../hotel-checkout/parts/UnfinishedStay';
import { TravelAssistant } from '../../travel-assistant/TravelAssistant';
import { BookingView } from '../../travel-checkout/parts/BookingView';
import { UnfinishedCancellation } from '../../travel-checkout/parts/UnfinishedBooking';
import { HotelBookingProvider, useHotelBookingContext } from '../HotelBookingProvider';
import { useOpenBookedHotel, useSafeGoBack } from '../navigation';
import { DvraLetter } from '../parts/DvraLetter';
import { HotelCancelSheet } from '../parts/HotelCancelSheet';
import { HotelPayment } from '../parts/HotelPayment';
import { HotelTravelerDetails } from '../parts/HotelTravelerDetails';
import { getBookedParty } from '../rules';
import { useBookedHotelId } from '../use-booked-hotel-id';
import { useHotelCancellationLookUp } from '../use-cancellation-look-up';

const HotelBookingContentSkeleton = () => (
  <Box gap="between-2xl">
    {[100, 411, 206].map((height) => (
      <Skeleton key={height} width="100%" height={height} borderRadius={16} />
    ))}
  </Box>
);

const ROOM_UPGRADE: HotelBenefit = { benefit: 'The next room category, paid with Zelk Cash', icon: 'arrow-up-regular' };

/** Where the booking stands, with the reference to show at check-in. */
function BookingStatus({ booking }: { booking: HotelBookingRecord }) {
  const { text: chip, icon, color, background } = getBookingStatusUIDetails(booking);
  const { status, bookingReference } = booking;
  const isActive = !isInactiveBookingStatus(status);
  const isPast = isDayInPast(booking.checkOutDate, useToday());
  const { label, sublabel } = getBookingLabelText(status, 'hotel');
  const text = isFailedBookingStatus(status) ? `${sublabel} ${travelStrings.PAID_BACK}` : sublabel;
  return (
    <Box gap="between-md">
      <Box role="status" flexDirection="row" alignItems="center" gap="between-md" flexWrap="wrap">
        <Box
          flexDirection="row"
          alignItems="center"
          gap="between-2xs"
          px="padding-lg"
          py="padding-xs"
          radius="radius-max"
          bg={background}
        >
          <Icon token={icon} size="content-xs" color={color} />
          <Label.Sm color={color} style={{ flexShrink: 1 }}>
            {isFailedBookingStatus(status) ? label : chip}
          </Label.Sm>
        </Box>
        <Box flex={1} style={{ minWidth: useWordsWidth() }}>
          <Secondary.Sm>{status !== 'IMPORTED' && !(isActive && isPast) && text}</Secondary.Sm>
        </Box>
      </Box>
      {isActive && bookingReference && (
        <Box flexDirection="row" flexWrap="wrap" alignItems="center" justifyContent="space-between">
          <Secondary.Sm>Booking reference</Secondary.Sm>
          <BookingReferenceNumber bookingRef={bookingReference} />
        </Box>
      )}
    </Box>
  );
}

/** When to arrive, where, and how not to forget it. */
function Arrival({ booking }: { booking: HotelBookingRecord }) {
  const { hotelName: name, address, geolocation, checkInDate, checkOutDate } = booking;
  const isPast = isDayInPast(checkOutDate, useToday());
  const street = formatHotelAddress(address);
  const stay = getFormattedHotelData(booking);
  const checkIn = [stay.formattedCheckInDateWithYear, stay.formattedCheckInTime];
  const checkOut = [stay.formattedCheckOutDateWithYear, stay.formattedCheckOutTime];
  const event = getCalendarEventForHotel({ ...booking, name }, { checkInDate, checkOutDate });
  const calendar = useAddToCalendar([event], TravelTrackingScreens.HOTEL_MANAGE_BOOKING);
  return (
    <RowGroup>
      <ItemRow icon="sign-in-regular" title={checkIn.filter(Boolean).join(', ')} note="Check-in" />
      <ItemRow icon="sign-out-regular" title={checkOut.filter(Boolean).join(', ')} note="Check-out" />
      {!geolocation && street !== '' && <ItemRow icon="map-pin-regular" title={street} />}
      {geolocation && (
        <LinkRow
          icon="map-pin-regular"
          title={street || name}
          note="Get directions"
          isExternal
          onPress={() => openMapsWithLocation(geolocation.latitude, geolocation.longitude, name)}
        />
      )}
      {!isPast && (
        <LinkRow
          icon="calendar-plus-regular"
          title={calendar.addedToCalendar ? 'Added to your calendar' : 'Add to calendar'}
          isDisabled={calendar.isAddingToCalendar || calendar.addedToCalendar}
          onPress={() => void calendar.addToCalendar()}
        />
      )}
    </RowGroup>
  );
}

/** Without these, nothing can be said about a refund or a change, which the service decides then. */
const hasPolicy = ({ priceDetails, cancellationTimeline }: HotelBookingRecord) =>
  priceDetails?.usdAmounts.total !== undefined && cancellationTimeline !== undefined;

function Policy({ booking }: { booking: HotelBookingRecord }) {
  const sheet = useRef<SheetHandle>(null);
  const { priceDetails, cancellationTimeline, checkInDate } = booking;
  const now = useTimestamp({ every: MINUTE_MS });
  if (!priceDetails || !hasPolicy(booking)) return null;
  const policy = getRefundabilityInfo(booking, now);
  const { headerText, subheaderText } = formatCancellationPolicyText(policy);
  return (
    <>
      <LinkRow
        icon={policy.refundIconToken}
        title={headerText}
        note={subheaderText}
        onPress={() => sheet.current?.open()}
      />
      <CancellationTimelineSheet ref={sheet} rate={{ priceDetails, cancellationTimeline }} checkInDate={checkInDate} />
    </>
  );
}

interface ContentProps {
  booking: HotelBookingRecord;
  /** Opens the chat about the booking at once. */
  opensAssistant: boolean;
}

function BookingContent({ booking, opensAssistant }: ContentProps) {
  const { quoteId, hotelName, mainGuest } = booking;
  const cancelSheet = useRef<Pick<SheetHandle, 'open'>>(null);
  const { navigateTo } = useZelkNavigation();
  const openHotel = useOpenBookedHotel();
  const { hotelId } = useBookedHotelId(booking);
  const isActive = !isInactiveBookingStatus(booking.status);
  const hasUpgrade = Boolean(booking.roomUpgradeUsd);
  const today = useToday();
  const canManage = booking.status === 'CONFIRMED' && !isDayInPast(booking.checkInDate, today);
  const canChange = useClock(() => !hasPolicy(booking) || isModificationEligible(getChangeDeadline(booking)));
  return (
    <Box gap="between-2xl">
      <StaySummary {...booking} name={hotelName} party={getBookedParty(booking)}>
        <BookingStatus booking={booking} />
      </StaySummary>
      <CanceledByPartner
        booking={booking}
        partner={hotelName}
        noun="stay"
        isPast={isDayInPast(booking.checkOutDate, today)}
        isRefundDue={!booking.refundDetails && (booking.paymentType !== PaymentType.GUARANTEE || hasUpgrade)}
      />
      {isActive && <Arrival booking={booking} />}
      {isActive && booking.dvraBenefits && (
        <>
          <DVRABenefitsBlock
            type="checkout"
            hotelName={hotelName}
            dvraBenefits={[...(hasUpgrade ? [ROOM_UPGRADE] : []), ...booking.dvraBenefits]}
          />
          {/* It looks forward to the stay. */}
          {!isDayInPast(booking.checkOutDate, today) && <DvraLetter />}
        </>
      )}
      {mainGuest && <HotelTravelerDetails mainGuest={mainGuest} additionalGuests={booking.additionalGuests} />}
      <HotelPayment booking={booking} />
      {canManage && (
        <RowGroup title="Manage">
          <Policy booking={booking} />
          <LinkRow
            icon="pencil-simple-regular"
            title="Change dates or room"
            note={canChange ? undefined : 'This stay can’t be changed'}
            isDisabled={!canChange}
            onPress={() => navigateTo('HotelChange', { quoteId })}
          />
          <LinkRow
            icon="x-circle-regular"
            title="Cancel stay"
            note="See your refund first"
            onPress={() => cancelSheet.current?.open()}
          />
        </RowGroup>
      )}
      <RowGroup>
        <LinkRow icon="hotel-bed-regular" title="About this hotel" onPress={() => openHotel(hotelId)} />
        <LinkRow
          icon="suitcase-rolling-regular"
          title="All your flights and stays"
          onPress={() => navigateTo('AllBookings')}
        />
      </RowGroup>
      <TravelAssistant
        clientKey={booking.componentClientKey}
        isRequested={opensAssistant}
        isAhead={isActive && !isDayInPast(booking.checkInDate, today)}
        booking={{
          id: quoteId,
          title: hotelName,
          subtitle: formatCityAndCountry(booking.address),
          imageUrl: booking.images?.[0]?.url,
        }}
      />
      <HotelCancelSheet ref={cancelSheet} />
    </Box>
  );
}

function BookingPage({ bookingId, opensAssistant }: { bookingId: string; opensAssistant: boolean }) {
  const { query } = useHotelBookingContext();
  const { handleSafeGoBack } = useSafeGoBack();
  return (
    <Page title="Your stay" onLeave={handleSafeGoBack} onRefresh={query.refetch} testID="hotel-booking">
      <UnfinishedStay />
      <UnfinishedCancellation submission={useHotelCancellationLookUp(bookingId)} noun="stay" />
      <BookingView query={query} loading={<HotelBookingContentSkeleton />}>
        {(booking) => <BookingContent key={booking.quoteId} booking={booking} opensAssistant={opensAssistant} />}
      </BookingView>
    </Page>
  );
}

/** One booked stay. */
export default function HotelBookingScreen({ route }: ScreenProps<'HotelBooking'>) {
  const { quoteId, openTravelAssistant } = route.params;
  return (
    <ThemeProvider colorOptions={{ context: 'travel' }}>
      <HotelBookingProvider bookingId={quoteId} skip={false}>
        <BookingPage bookingId={quoteId} opensAssistant={openTravelAssistant === true} />
      </HotelBookingProvider>
    </ThemeProvider>
  );
}

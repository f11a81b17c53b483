import type { ScreenProps } from '@core/services/navigation/route-params';
import { Page } from '@kit/screen/Page';
import { ResultPage } from '@kit/screen/ResultPage';
import { ValueLine } from '@kit/screen/rows';
import { Card } from '@kit/surfaces/cards/Card';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { isFailedBookingStatus, isInactiveBookingStatus } from '@travel/bookings/status';
import type { HotelBookingRecord } from '@travel/hotels/types';
import { travelStrings } from '@travel/texts/travel';
import { useState } from 'react';
import { View } from 'react-native';
import { BookingReferenceNumber } from '../../../parts/BookingReferenceNumber';
import { useGetHotelBookingQuery } from '../../hotel-booking/requests';
import { getBookedParty, getPaidLine } from '../../hotel-booking/rules';
import { openBooking } from '../../travel-checkout/open-booking';
import { BookingView, KEEPS_UP } from '../../travel-checkout/parts/BookingView';
import { BookingCanceledPage, BookingFailedPage } from '../../travel-checkout/parts/booking-details';
import { useGrowingWait } from '../../travel-checkout/use-growing-wait';
import { useLeaveReceipt } from '../../travel-checkout/use-leave-receipt';
import { PostPaidTravelCreditNotice } from '../parts/PostPaidTravelCreditNotice';
import { RoomUpgradeLine } from '../parts/price-rows';
import { StaySummary } from '../parts/StaySummary';

/** How a booking ended. The property's reference follows a moment later. */
export default function HotelConfirmationScreen({ route }: ScreenProps<'HotelConfirmation'>) {
  const { quoteId, hotelName } = route.params;
  const leaveReceipt = useLeaveReceipt();
  const [isWaiting, setIsWaiting] = useState(true);
  const pollingInterval = useGrowingWait(isWaiting);
  const query = useGetHotelBookingQuery({ id: quoteId }, { ...KEEPS_UP, pollingInterval });
  const booking = query.currentData ?? (hotelName ? (route.params as HotelBookingRecord) : undefined);
  const isConfirmed = booking?.status === 'CONFIRMED';
  const isInactive = isInactiveBookingStatus(booking?.status);
  if ((isConfirmed || isInactive) && isWaiting) setIsWaiting(false);
  if (!booking) {
    return (
      <Page title="Your stay" testID="hotel-confirmation">
        <BookingView query={query} />
      </Page>
    );
  }
  const { bookingReference } = booking;
  if (isFailedBookingStatus(booking.status)) return <BookingFailedPage testID="hotel-confirmation" />;
  const viewBooking = () => openBooking('HotelBooking', { quoteId });
  const paidLine = getPaidLine(booking);
  if (isInactive) {
    return (
      <BookingCanceledPage
        testID="hotel-confirmation"
        text={travelStrings.BOOKING_CANCELED_HOTEL}
        onView={viewBooking}
      />
    );
  }
  return (
    <ThemeProvider colorOptions={{ context: 'travel' }}>
      <ResultPage
        testID="hotel-confirmation"
        status={isConfirmed ? 'success' : 'pending'}
        title={isConfirmed ? travelStrings.BOOKING_CONFIRMED : travelStrings.CONFIRMING_YOUR_BOOKING}
        text={isConfirmed ? travelStrings.BOOKING_CONFIRMED_HOTEL : travelStrings.BOOKING_PENDING_HOTEL}
        action={{ label: 'View booking', onPress: viewBooking }}
        onDone={leaveReceipt}
      >
        <StaySummary {...booking} name={booking.hotelName} party={getBookedParty(booking)} />
        {(bookingReference || paidLine) && (
          <Card layout="dense" shadowMode="xSmallBottom">
            <View>
              {bookingReference && (
                <ValueLine label="Booking reference" value={<BookingReferenceNumber bookingRef={bookingReference} />} />
              )}
              <RoomUpgradeLine cost={booking.roomUpgradeUsd} />
              {paidLine && <ValueLine {...paidLine} />}
            </View>
          </Card>
        )}
        <PostPaidTravelCreditNotice
          creditAmount={booking.statementCreditUsd ?? 0}
          isZelkCard={booking.paymentMethod?.isZelkCard === true}
        />
      </ResultPage>
    </ThemeProvider>
  );
}

import type { ScreenProps } from '@core/services/navigation/route-params';
import { Page } from '@kit/screen/Page';
import { ResultPage } from '@kit/screen/ResultPage';
import { RowGroup, ValueLine } from '@kit/screen/rows';
import { Card } from '@kit/surfaces/cards/Card';
import { isFailedBookingStatus, isInactiveBookingStatus } from '@travel/bookings/status';
import { useGetFlightBookingQuery } from '@travel/flights/booking-requests';
import { formatFlightPaymentSummary, getAggregatePaymentTotals } from '@travel/flights/payments';
import { travelStrings } from '@travel/texts/travel';
import { useState } from 'react';
import { View } from 'react-native';
import { BookingReferenceNumber } from '../../../parts/BookingReferenceNumber';
import { OrderedSliceRow } from '../../flight-search/parts/FlightCard';
import { openBooking } from '../../travel-checkout/open-booking';
import { BookingView, KEEPS_UP } from '../../travel-checkout/parts/BookingView';
import { BookingCanceledPage, BookingFailedPage } from '../../travel-checkout/parts/booking-details';
import { useGrowingWait } from '../../travel-checkout/use-growing-wait';
import { useLeaveReceipt } from '../../travel-checkout/use-leave-receipt';

/** How a booking ended. The airline's reference follows a moment later. */
export default function FlightConfirmationScreen({ route }: ScreenProps<'FlightConfirmation'>) {
  const { bookingId } = route.params;
  const leaveReceipt = useLeaveReceipt();
  const [isWaiting, setIsWaiting] = useState(true);
  const pollingInterval = useGrowingWait(isWaiting);
  const query = useGetFlightBookingQuery(bookingId, { ...KEEPS_UP, pollingInterval });
  const booking = query.currentData;
  const isConfirmed = booking?.status === 'CONFIRMED';
  const isInactive = isInactiveBookingStatus(booking?.status);
  if ((isConfirmed || isInactive) && isWaiting) setIsWaiting(false);
  if (!booking) {
    return (
      <Page title="Your flight" testID="flight-confirmation">
        <BookingView query={query} />
      </Page>
    );
  }
  if (isFailedBookingStatus(booking.status)) return <BookingFailedPage testID="flight-confirmation" />;
  const totalPaid = formatFlightPaymentSummary(getAggregatePaymentTotals(booking));
  const viewBooking = () => openBooking('FlightBooking', { bookingId });
  if (isInactive) {
    return (
      <BookingCanceledPage
        testID="flight-confirmation"
        text={travelStrings.BOOKING_CANCELED_FLIGHT}
        onView={viewBooking}
      />
    );
  }
  return (
    <ResultPage
      testID="flight-confirmation"
      status={isConfirmed ? 'success' : 'pending'}
      title={isConfirmed ? travelStrings.BOOKING_CONFIRMED : travelStrings.CONFIRMING_YOUR_BOOKING}
      text={
        isConfirmed
          ? travelStrings.BOOKING_CONFIRMED_FLIGHT
          : 'The airline is issuing your tickets. You can leave this page.'
      }
      action={{ label: 'View booking', onPress: viewBooking }}
      onDone={leaveReceipt}
    >
      <RowGroup>
        {(booking.slices ?? []).map((slice, index) => (
          <OrderedSliceRow key={slice.id ?? index} slice={slice} />
        ))}
      </RowGroup>
      {booking.bookingReference || totalPaid ? (
        <Card layout="dense" shadowMode="xSmallBottom">
          <View>
            {booking.bookingReference && (
              <ValueLine
                label="Booking reference"
                value={<BookingReferenceNumber bookingRef={booking.bookingReference} />}
              />
            )}
            {totalPaid && <ValueLine label={travelStrings.TOTAL_PAID} value={totalPaid} />}
          </View>
        </Card>
      ) : null}
    </ResultPage>
  );
}

/*
 * Lists the signed-in member's flights that are still active, each as a row that opens its
 * booking. Bookings are read from the service, filtered by status, converted and ordered, and only
 * then formatted row by row.
 */
import { useAuth } from '@core/features/auth/selectors';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { LinkRow, RowGroup } from '@kit/screen/rows';
import { getBookingStatusUIDetails, isInactiveBookingStatus } from '@travel/bookings/status';
import {
  convertFlightBookingDetailsToFlightBookingWithType,
  getFormattedFlightData,
  getOrderedFlightBookings,
} from '@travel/flights/booking-list';
import { useGetFlightBookingsQuery } from './requests';

/** The member's booked flights on the Travel tab. TODO(trips): the member's trips take its place. */
export function UpcomingFlights() {
  const { isAuthenticated } = useAuth();
  const { navigateTo } = useZelkNavigation();
  // currentData is undefined while the query is skipped, where data could still hold the last
  // result, so signing out empties the list.
  const { currentData = [] } = useGetFlightBookingsQuery(undefined, { skip: !isAuthenticated });
  const bookings = getOrderedFlightBookings(
    currentData
      .filter(({ status }) => !isInactiveBookingStatus(status))
      .map(convertFlightBookingDetailsToFlightBookingWithType),
  );
  // Nothing has come yet, the request failed, or no flight is active: in each case the title is
  // left out too.
  if (bookings.length === 0) return null;
  return (
    <RowGroup title="Your flights">
      {bookings.map((booking) => {
        const { originDestination, timelineText } = getFormattedFlightData(booking);
        return (
          <LinkRow
            key={booking.id}
            icon="airplane-tilt-regular"
            title={originDestination}
            note={[timelineText, getBookingStatusUIDetails(booking).text].filter(Boolean).join(' • ')}
            onPress={() => navigateTo('FlightBooking', { bookingId: booking.id })}
          />
        );
      })}
    </RowGroup>
  );
}

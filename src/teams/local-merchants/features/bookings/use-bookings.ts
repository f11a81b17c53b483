import { useLostBookingsRead } from '@app/shared/notices/lost-bookings-read';
import { useAuth } from '@core/features/auth/selectors';
import { useAppDispatch } from '@core/features/store/hooks';
import { useRetryFailed } from '@core/services/network/use-retry-failed';
import { MINUTE_MS } from '@core/services/time/durations';
import { useTimestamp } from '@core/services/time/use-time';
import { sortBy } from '@core/services/utilities/sort-by';
import { useAppState } from '@core/services/utilities/use-app-state';
import { useIsFocused } from '@react-navigation/native';
import { useEffect } from 'react';
import { useSelector } from 'react-redux';
import { getAllBookings } from './requests';
import { getLostBookingId, isCurrentBooking } from './rules';
import { bookingsSelector } from './state';

/** What the member has booked nearby, read again whenever the screen comes into view. */
export function useBookings() {
  const dispatch = useAppDispatch();
  const { isAuthenticated } = useAuth();
  const isFocused = useIsFocused();
  const isShown = isAuthenticated && isFocused;
  const load = () => void dispatch(getAllBookings());

  // Bookings are made on other screens, and tables on the partners' pages outside the app.
  useEffect(() => {
    if (isShown) void dispatch(getAllBookings());
  }, [dispatch, isShown]);
  useAppState(() => isShown && load());

  const bookings = useSelector(bookingsSelector);
  useRetryFailed(isShown && bookings.error, load);

  const now = useTimestamp({ every: 15 * MINUTE_MS });
  const readIds = useLostBookingsRead();
  const current = bookings.data.filter(
    (booking) => isCurrentBooking(booking, now) && !readIds.includes(getLostBookingId(booking) ?? ''),
  );
  // Only the first is in sight, and that one won't take place is news.
  const data = sortBy(current, (booking) => (getLostBookingId(booking) ? 0 : 1));
  return { ...bookings, data, load };
}

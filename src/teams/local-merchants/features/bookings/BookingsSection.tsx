import { useAuth } from '@core/features/auth/selectors';
import { useAppDispatch } from '@core/features/store/hooks';
import { useAppState } from '@core/services/utilities/use-app-state';
import { SectionHeading } from '@kit/screen/SectionHeading';
import { ErrorState } from '@kit/screen/states';
import { Box } from '@kit/styles/Box';
import { useIsFocused } from '@react-navigation/native';
import { useEffect } from 'react';
import { useSelector } from 'react-redux';
import { GenericBookingsCarousel } from './GenericBookingsCarousel';
import { getAllBookings } from './requests';
import { bookingsSelector } from './state';

/** What the member has booked nearby. Without a booking it takes no room. */
export default function BookingsSection() {
  const dispatch = useAppDispatch();
  const { isAuthenticated } = useAuth();
  const isFocused = useIsFocused();
  const { data, loading, error, failure } = useSelector(bookingsSelector);
  const isShown = isAuthenticated && isFocused;
  const load = () => void dispatch(getAllBookings());

  // Bookings are made on other screens, and tables on the partners' pages outside the app.
  useEffect(() => {
    if (isShown) void dispatch(getAllBookings());
  }, [dispatch, isShown]);
  useAppState(() => isShown && load());

  if (!isAuthenticated) return null;
  if (data.length > 0) {
    return (
      <Box gap="between-sm" testID="bookings">
        <SectionHeading title="Your bookings" />
        <GenericBookingsCarousel bookings={data} />
      </Box>
    );
  }
  if (!error) return null;
  return <ErrorState title="We couldn’t load your bookings" onRetry={load} isRetrying={loading} error={failure} />;
}

import { useAuth } from '@core/features/auth/selectors';
import { ErrorState } from '@kit/screen/states';
import { useBookings } from './use-bookings';
import YourBookings from './YourBookings';

/** What the member has booked nearby. Without a booking it takes no room. */
export default function BookingsSection() {
  const { isAuthenticated } = useAuth();
  const { data, loading, error, failure, load } = useBookings();
  if (!isAuthenticated) return null;
  if (data.length > 0) return <YourBookings bookings={data} />;
  if (!error) return null;
  return <ErrorState title="We couldn’t load your bookings" onRetry={load} isRetrying={loading} error={failure} />;
}

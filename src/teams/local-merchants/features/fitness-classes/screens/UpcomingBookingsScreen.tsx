import { Page } from '@kit/screen/Page';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { UpcomingBookings, useUpcomingBookings } from '../parts/UpcomingBookings';

/** Every class that the member has booked and that isn't over. */
export default function UpcomingBookingsScreen() {
  const query = useUpcomingBookings();
  return (
    <ThemeProvider colorOptions={{ context: 'fitness' }}>
      <Page title="Upcoming bookings" onRefresh={query.refetch}>
        <UpcomingBookings query={query} />
      </Page>
    </ThemeProvider>
  );
}

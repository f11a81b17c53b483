import { Page } from '@kit/screen/Page';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { UpcomingBookings, useUpcomingBookings } from '../parts/UpcomingBookings';

/** The booked classes under a large heading, opened from the class browser. */
export default function UpcomingClassesScreen() {
  const query = useUpcomingBookings();
  return (
    <ThemeProvider colorOptions={{ context: 'fitness' }}>
      <Page heading="Upcoming classes" onRefresh={query.refetch}>
        <UpcomingBookings query={query} />
      </Page>
    </ThemeProvider>
  );
}

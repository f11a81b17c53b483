import { useGetFitnessClassBookingsV2Query } from '@core/features/fitness/requests';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Page } from '@kit/screen/Page';
import { QueryView } from '@kit/screen/QueryView';
import { EmptyState } from '@kit/screen/states';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { ClosestClasses } from '../parts/ClosestClasses';
import { UpcomingClassesBlock } from '../parts/UpcomingClassesBlock';

/** Every class that the member has booked and that isn't over. */
export default function UpcomingBookingsScreen() {
  const { navigateTo } = useZelkNavigation();
  const query = useGetFitnessClassBookingsV2Query({ includeSoulcycle: true }, { refetchOnMountOrArgChange: true });
  return (
    <ThemeProvider colorOptions={{ context: 'fitness' }}>
      <Page title="Upcoming bookings" onRefresh={query.refetch}>
        <QueryView
          query={query}
          errorTitle="We couldn’t load your bookings"
          empty={
            <>
              <EmptyState
                icon="calendar-regular"
                title="No classes booked"
                text="Find a class near you, and it’ll show up here."
                action={{ label: 'Browse classes', onPress: () => navigateTo('FitnessFlow') }}
              />
              <ClosestClasses />
            </>
          }
        >
          {() => <UpcomingClassesBlock />}
        </QueryView>
      </Page>
    </ThemeProvider>
  );
}

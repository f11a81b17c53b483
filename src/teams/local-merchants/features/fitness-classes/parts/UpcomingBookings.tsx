import { useGetFitnessClassBookingsV2Query } from '@core/features/fitness/requests';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { QueryView } from '@kit/screen/QueryView';
import { EmptyState } from '@kit/screen/states';
import { ClosestClasses } from './ClosestClasses';
import { UpcomingClassesBlock } from './UpcomingClassesBlock';

type BookingsQuery = ReturnType<typeof useUpcomingBookings>;

export const useUpcomingBookings = () =>
  useGetFitnessClassBookingsV2Query({ includeSoulcycle: true }, { refetchOnMountOrArgChange: true });

/** The member's booked classes, or the way to a first one. */
export function UpcomingBookings({ query }: { query: BookingsQuery }) {
  const { navigateTo } = useZelkNavigation();
  return (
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
  );
}

import { useGetFitnessClassBookingsV2Query } from '@core/features/fitness/requests';
import { Page } from '@kit/screen/Page';
import { UpcomingClassesBlock } from '../parts/UpcomingClassesBlock';

/** The booked classes alone, for links from elsewhere. */
export default function UpcomingClassesScreen() {
  useGetFitnessClassBookingsV2Query({ includeSoulcycle: true });
  return (
    <Page heading="Upcoming classes">
      <UpcomingClassesBlock />
    </Page>
  );
}

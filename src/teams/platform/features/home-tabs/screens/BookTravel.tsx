import { TabIds } from '@core/features/navigation-tabs/tab-ids';
import { HomeList } from '../parts/HomeList';
import { TabToCome } from '../parts/TabToCome';
import { useCurrentPage } from '../use-current-page';

export default function BookTravel() {
  useCurrentPage(TabIds.BOOK_TRAVEL);
  return (
    <HomeList>
      <TabToCome
        icon="plane-up-regular"
        title="Travel with your points"
        text="Flights, hotels, and rides are coming soon."
      />
    </HomeList>
  );
}

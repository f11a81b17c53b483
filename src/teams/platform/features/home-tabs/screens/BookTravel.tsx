import { PlxScreenPlacements } from '@app/teams/member-rewards/features/placements/PlxScreenPlacements';
import { TabIds } from '@core/features/navigation-tabs/tab-ids';
import { HomeList } from '../parts/HomeList';
import { TabPageTitle } from '../parts/TabPageTitle';
import { TabToCome } from '../parts/TabToCome';
import { useCurrentPage } from '../use-current-page';

export default function BookTravel() {
  useCurrentPage(TabIds.BOOK_TRAVEL);
  return (
    <HomeList>
      <TabPageTitle tabId={TabIds.BOOK_TRAVEL} />
      <TabToCome
        icon="plane-up-regular"
        title="Travel with your points"
        text="Flights, hotels, and rides are coming soon."
      />
      <PlxScreenPlacements screenId={TabIds.BOOK_TRAVEL} />
    </HomeList>
  );
}

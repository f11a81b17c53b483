import { TabIds } from '@core/features/navigation-tabs/tab-ids';
import { HomeList } from '../parts/HomeList';
import { TabToCome } from '../parts/TabToCome';
import { useCurrentPage } from '../use-current-page';

export default function EverydayRewards() {
  useCurrentPage(TabIds.EVERYDAY_REWARDS);
  return (
    <HomeList>
      <TabToCome
        icon="gift-regular"
        title="Everyday rewards"
        text="Gift cards and shopping with points are coming soon."
      />
    </HomeList>
  );
}

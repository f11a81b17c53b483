import { EverydayRewardsTiles } from '@app/teams/member-loyalty/features/everyday-rewards/EverydayRewardsTiles';
import { TabIds } from '@core/features/navigation-tabs/tab-ids';
import { HomeList } from '../parts/HomeList';
import { useCurrentPage } from '../use-current-page';

export default function EverydayRewards() {
  useCurrentPage(TabIds.EVERYDAY_REWARDS);
  return (
    <HomeList>
      <EverydayRewardsTiles />
      {/* TODO(storefront): gift cards and the collection go below. */}
    </HomeList>
  );
}

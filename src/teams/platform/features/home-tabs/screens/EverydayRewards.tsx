import { EverydayCollection } from '@app/teams/brand-marketing/features/merch/EverydayCollection';
import { EverydayRewardsTiles } from '@app/teams/member-loyalty/features/everyday-rewards/EverydayRewardsTiles';
import { EverydayGiftCards } from '@app/teams/member-loyalty/features/gift-cards/EverydayGiftCards';
import { PlxScreenPlacements } from '@app/teams/member-rewards/features/placements/PlxScreenPlacements';
import { TabIds } from '@core/features/navigation-tabs/tab-ids';
import { HomeList } from '../parts/HomeList';
import { TabPageTitle } from '../parts/TabPageTitle';
import { useCurrentPage } from '../use-current-page';

export default function EverydayRewards() {
  useCurrentPage(TabIds.EVERYDAY_REWARDS);
  return (
    <HomeList>
      <TabPageTitle tabId={TabIds.EVERYDAY_REWARDS} />
      <EverydayRewardsTiles />
      <EverydayGiftCards />
      <EverydayCollection />
      <PlxScreenPlacements screenId={TabIds.EVERYDAY_REWARDS} />
    </HomeList>
  );
}

import { HomeList } from '@app/shared/tabs/HomeList';
import { TabPageTitle } from '@app/shared/tabs/TabPageTitle';
import { useCurrentPage } from '@app/shared/tabs/use-current-page';
import { EverydayCollection } from '@app/teams/brand-marketing/features/merch/EverydayCollection';
import { EverydayRewardsTiles } from '@app/teams/member-loyalty/features/everyday-rewards/EverydayRewardsTiles';
import { EverydayGiftCards } from '@app/teams/member-loyalty/features/gift-cards/EverydayGiftCards';
import { PlxScreenPlacements } from '@app/teams/member-rewards/features/placements/PlxScreenPlacements';
import { TabIds } from '@core/features/navigation-tabs/tab-ids';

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

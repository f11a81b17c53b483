import { HomeList } from '@app/shared/tabs/HomeList';
import { TabPageTitle } from '@app/shared/tabs/TabPageTitle';
import { useCurrentPage } from '@app/shared/tabs/use-current-page';
import { EverydayCollection } from '@app/teams/brand-marketing/features/merch/EverydayCollection';
import { useGetSwagHomeQuery } from '@app/teams/brand-marketing/features/merch/requests';
import { EverydayRewardsTiles } from '@app/teams/member-loyalty/features/everyday-rewards/EverydayRewardsTiles';
import { EverydayGiftCards } from '@app/teams/member-loyalty/features/gift-cards/EverydayGiftCards';
import { useCmsGiftCardData } from '@app/teams/member-loyalty/features/gift-cards/use-gift-card-content';
import { PlxScreenPlacements } from '@app/teams/member-rewards/features/placements/PlxScreenPlacements';
import PLXComponentV2Skeleton from '@app/teams/member-rewards/features/placements/parts/PLXComponentV2Skeleton';
import { TabIds } from '@core/features/navigation-tabs/tab-ids';
import { useBriefWait } from '@core/services/utilities/use-brief-wait';

export default function EverydayRewards() {
  useCurrentPage(TabIds.EVERYDAY_REWARDS);
  const giftCards = useCmsGiftCardData();
  const collection = useGetSwagHomeQuery();
  const isWaiting = useBriefWait(giftCards.loading || collection.isLoading);
  return (
    <HomeList>
      <TabPageTitle tabId={TabIds.EVERYDAY_REWARDS} />
      <EverydayRewardsTiles />
      {isWaiting ? (
        <PLXComponentV2Skeleton displayType="HORIZONTAL_SCROLL" blockType="TILE" />
      ) : (
        <>
          <EverydayGiftCards />
          <EverydayCollection />
          <PlxScreenPlacements screenId={TabIds.EVERYDAY_REWARDS} />
        </>
      )}
    </HomeList>
  );
}

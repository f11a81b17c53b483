import { useHomeScreenLogic } from '@app/shared/tabs/use-home-screen-logic';
import { TravelHomeParams } from '@app/teams/travel/features/travel-home/wanted-tab';
import { TabNames } from '@core/features/navigation-tabs/tab-ids';
import { lazyPart } from '@core/services/navigation/lazy-screen';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { InnerPages } from '../parts/InnerPages';
import { PagedTab } from '../parts/PagedTab';
import { RewardsSwitch } from '../parts/RewardsSwitch';

/** The pages of the travel tab are filled by other teams, one line each. */
const pages = [
  { name: TabNames.BOOK_TRAVEL, component: lazyPart(() => import('./BookTravel')) },
  { name: TabNames.EVERYDAY_REWARDS, component: lazyPart(() => import('./EverydayRewards')) },
];

export default function TravelHome({ route }: ScreenProps<'TravelHome'>) {
  const deepLinkTabId = route.params?.deepLinkTabId;
  useHomeScreenLogic({ homeTab: 'TravelHome', deeplinkParams: { deepLinkTabId } });
  return (
    <PagedTab title="Travel" pageSwitch={<RewardsSwitch />}>
      <TravelHomeParams value={route.params}>
        <InnerPages pages={pages} first={deepLinkTabId} />
      </TravelHomeParams>
    </PagedTab>
  );
}

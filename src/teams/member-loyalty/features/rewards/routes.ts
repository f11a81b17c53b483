import { lazyScreen } from '@core/services/navigation/lazy-screen';
import { linkChecks } from '@core/services/navigation/link-params';
import type { RouteEntry } from '@core/services/navigation/route-entry';
import type { RewardsTabRouteKey } from './tabs';

declare module '@core/services/navigation/route-params' {
  interface RouteParamMap {
    RewardsTabs: { tab?: `${RewardsTabRouteKey}` } | undefined;
  }
}

export const rewardsScreens: RouteEntry[] = [
  {
    name: 'RewardsTabs',
    path: 'rewards',
    linkParams: { tab: linkChecks.oneOf('Points', 'Credits', 'StatusBenefits') },
    // There is one, which shows the tab that it is opened with.
    getId: () => 'rewards',
    getComponent: lazyScreen(() => import('./screens/RewardsTabsScreen')),
  },
];

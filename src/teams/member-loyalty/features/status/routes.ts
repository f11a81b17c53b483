import { lazyScreen } from '@core/services/navigation/lazy-screen';
import type { RouteEntry } from '@core/services/navigation/route-entry';
import { ScreenPaths } from '@core/services/navigation/screen-paths';

declare module '@core/services/navigation/route-params' {
  interface RouteParamMap {
    /** `navigateToModal` sets `presentation`. */
    Status: { presentation?: 'modal' } | undefined;
    StatusProgress: undefined;
    AllTiers: undefined;
    BenefitDetail: { benefitId: string };
  }
}

export const statusTrackingScreens: RouteEntry[] = [
  { name: 'Status', path: ScreenPaths.Status, getComponent: lazyScreen(() => import('./screens/StatusScreen')) },
  {
    name: 'StatusProgress',
    path: ScreenPaths.StatusProgress,
    getComponent: lazyScreen(() => import('./screens/StatusProgressScreen')),
  },
];

export const allTiersScreens: RouteEntry[] = [
  {
    name: 'AllTiers',
    path: 'rewards/status/tiers',
    getComponent: lazyScreen(() => import('./screens/AllTiersScreen')),
  },
  {
    name: 'BenefitDetail',
    path: 'rewards/status/benefits/:benefitId',
    getComponent: lazyScreen(() => import('./screens/BenefitDetailScreen')),
  },
];

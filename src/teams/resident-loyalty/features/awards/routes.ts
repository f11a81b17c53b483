/*
 * Registers the ResidentAwards screen, which takes no params, and hands lazyScreen two loaders:
 * the screen itself and the success screen reached after a points deposit.
 */
import { lazyScreen } from '@core/services/navigation/lazy-screen';
import type { RouteEntry } from '@core/services/navigation/route-entry';

declare module '@core/services/navigation/route-params' {
  interface RouteParamMap {
    ResidentAwards: undefined;
  }
}

export const awardScreens: RouteEntry[] = [
  {
    name: 'ResidentAwards',
    path: 'resident-awards',
    getComponent: lazyScreen(
      () => import('./screens/ResidentAwards'),
      () => import('../point-deposit/screens/PointDepositSuccessScreen'),
    ),
  },
];

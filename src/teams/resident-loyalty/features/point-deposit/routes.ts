import { lazyScreen } from '@core/services/navigation/lazy-screen';
import type { RouteEntry } from '@core/services/navigation/route-entry';
import { ScreenPaths } from '@core/services/navigation/screen-paths';
import type { DepositReceipt } from './types';

declare module '@core/services/navigation/route-params' {
  interface RouteParamMap {
    PointDeposit: undefined;
    /** A link carries no receipt. */
    PointDepositSuccess: { receipt: DepositReceipt } | undefined;
  }
}

export const pointDepositScreens: RouteEntry[] = [
  {
    name: 'PointDeposit',
    path: ScreenPaths.PointDeposit,
    getComponent: lazyScreen(
      () => import('./screens/PointDepositScreen'),
      () => import('./screens/PointDepositSuccessScreen'),
    ),
  },
  {
    name: 'PointDepositSuccess',
    path: ScreenPaths.PointDepositSuccess,
    getComponent: lazyScreen(() => import('./screens/PointDepositSuccessScreen')),
    options: { gestureEnabled: false },
  },
];

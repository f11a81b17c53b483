import { lazyScreen } from '@core/services/navigation/lazy-screen';
import type { RouteEntry } from '@core/services/navigation/route-entry';
import { ScreenPaths } from '@core/services/navigation/screen-paths';

declare module '@core/services/navigation/route-params' {
  interface RouteParamMap {
    /** `points` is the member's choice so far. */
    RentCredit: { points?: number } | undefined;
    RentCreditEdit: { points?: number } | undefined;
    /** In dollars. A link carries no value. */
    RentCreditSuccess: { creditValue: number } | undefined;
  }
}

export const rentCreditScreens: RouteEntry[] = [
  {
    name: 'RentCredit',
    path: ScreenPaths.RentCredit,
    getComponent: lazyScreen(
      () => import('./screens/RentCreditScreen'),
      () => import('./screens/RentCreditSuccessScreen'),
    ),
  },
  {
    name: 'RentCreditEdit',
    path: ScreenPaths.RentCreditEdit,
    getComponent: lazyScreen(() => import('./screens/RentCreditEditScreen')),
  },
  {
    name: 'RentCreditSuccess',
    path: ScreenPaths.RentCreditSuccess,
    options: { gestureEnabled: false },
    getComponent: lazyScreen(() => import('./screens/RentCreditSuccessScreen')),
  },
];

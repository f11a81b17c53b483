import { lazyScreen } from '@core/services/navigation/lazy-screen';
import type { RouteEntry } from '@core/services/navigation/route-entry';
import { ScreenPaths } from '@core/services/navigation/screen-paths';

declare module '@core/services/navigation/route-params' {
  interface RouteParamMap {
    PaymentHistory: undefined;
  }
}

export const paymentHistoryScreens: RouteEntry[] = [
  {
    name: 'PaymentHistory',
    path: ScreenPaths.PaymentHistory,
    getComponent: lazyScreen(() => import('./screens/PaymentHistory')),
  },
];

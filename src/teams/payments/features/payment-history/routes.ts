import { lazyScreen } from '@core/services/navigation/lazy-screen';
import type { RouteEntry } from '@core/services/navigation/route-entry';
import { ScreenPaths } from '@core/services/navigation/screen-paths';

declare module '@core/services/navigation/route-params' {
  interface RouteParamMap {
    PaymentHistory: undefined;
    PaymentInformation: { paymentId: string };
    LedgerHistory: undefined;
  }
}

export const historyScreens: RouteEntry[] = [
  {
    name: 'PaymentHistory',
    path: ScreenPaths.PaymentHistory,
    getComponent: lazyScreen(() => import('./screens/PaymentHistoryScreen')),
  },
  {
    name: 'PaymentInformation',
    path: ScreenPaths.PaymentInformation,
    getComponent: lazyScreen(() => import('./screens/PaymentInformationScreen')),
  },
  {
    name: 'LedgerHistory',
    path: ScreenPaths.LedgerHistory,
    getComponent: lazyScreen(() => import('./screens/LedgerHistoryScreen')),
  },
];

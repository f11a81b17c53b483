import { lazyScreen } from '@core/services/navigation/lazy-screen';
import type { RouteEntry } from '@core/services/navigation/route-entry';

declare module '@core/services/navigation/route-params' {
  interface RouteParamMap {
    AutopaySetup: undefined;
    AutopaySettings: undefined;
    AutopayList: undefined;
  }
}

export const autopayScreens: RouteEntry[] = [
  {
    name: 'AutopaySetup',
    path: 'rent/autopay/setup',
    getComponent: lazyScreen(
      () => import('./screens/AutopaySetup'),
      () => import('./screens/AutopaySettings'),
    ),
  },
  {
    name: 'AutopaySettings',
    path: 'rent/autopay',
    getComponent: lazyScreen(() => import('./screens/AutopaySettings')),
  },
  {
    name: 'AutopayList',
    path: 'rent/autopay/all',
    getComponent: lazyScreen(() => import('./screens/AutopayListScreen')),
  },
];

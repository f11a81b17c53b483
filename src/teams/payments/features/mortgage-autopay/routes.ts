import { lazyScreen } from '@core/services/navigation/lazy-screen';
import type { RouteEntry } from '@core/services/navigation/route-entry';

declare module '@core/services/navigation/route-params' {
  interface RouteParamMap {
    MortgageAutopaySetup: undefined;
    MortgageAutopaySettings: undefined;
  }
}

export const mortgageAutopayScreens: RouteEntry[] = [
  {
    name: 'MortgageAutopaySetup',
    path: 'mortgage/autopay/setup',
    getComponent: lazyScreen(
      () => import('./screens/MortgageAutopaySetup'),
      () => import('./screens/MortgageAutopaySettings'),
    ),
  },
  {
    name: 'MortgageAutopaySettings',
    path: 'mortgage/autopay',
    getComponent: lazyScreen(() => import('./screens/MortgageAutopaySettings')),
  },
];

import { lazyScreen } from '@core/services/navigation/lazy-screen';
import type { RouteEntry } from '@core/services/navigation/route-entry';
import { ScreenPaths } from '@core/services/navigation/screen-paths';

declare module '@core/services/navigation/route-params' {
  interface RouteParamMap {
    /** Which bill to pay: rent, association dues or a mortgage. */
    BillPayOption: { showMortgageOnly?: boolean } | undefined;
    /** How rent or dues reach the landlord. */
    BillPayRentOption: undefined;
    /** How a mortgage payment reaches the lender. */
    BillPayMortgageOption: undefined;
  }
}

export const billPayScreens: RouteEntry[] = [
  {
    name: 'BillPayOption',
    path: ScreenPaths.BillPayOption,
    getComponent: lazyScreen(() => import('./screens/BillPayOptionScreen')),
  },
  {
    name: 'BillPayRentOption',
    path: ScreenPaths.BillPayRentOption,
    getComponent: lazyScreen(() => import('./screens/BillPayRentOptionScreen')),
  },
  {
    name: 'BillPayMortgageOption',
    path: ScreenPaths.BillPayMortgageOption,
    getComponent: lazyScreen(() => import('./screens/BillPayMortgageOptionScreen')),
  },
];

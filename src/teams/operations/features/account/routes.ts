import { lazyScreen } from '@core/services/navigation/lazy-screen';
import type { RouteEntry } from '@core/services/navigation/route-entry';
import { ScreenPaths } from '@core/services/navigation/screen-paths';

declare module '@core/services/navigation/route-params' {
  interface RouteParamMap {
    Account: undefined;
    AccountDetails: undefined;
    Licenses: undefined;
    SelectTheme: undefined;
  }
}

export const accountScreens: RouteEntry[] = [
  { name: 'Account', path: ScreenPaths.Account, getComponent: lazyScreen(() => import('./screens/Account')) },
  {
    name: 'AccountDetails',
    path: ScreenPaths.AccountDetails,
    getComponent: lazyScreen(() => import('./screens/AccountDetails')),
  },
  {
    name: 'Licenses',
    path: `${ScreenPaths.AccountDetails}/licenses`,
    getComponent: lazyScreen(() => import('./screens/Licenses')),
  },
];

/** The look of the app belongs to the device, so nobody has to be signed in for it. */
export const appearanceScreens: RouteEntry[] = [
  {
    name: 'SelectTheme',
    path: ScreenPaths.SelectTheme,
    getComponent: lazyScreen(() => import('./screens/SelectTheme')),
  },
];

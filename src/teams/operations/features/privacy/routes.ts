import { lazyScreen } from '@core/services/navigation/lazy-screen';
import type { RouteEntry } from '@core/services/navigation/route-entry';
import { ScreenPaths } from '@core/services/navigation/screen-paths';

declare module '@core/services/navigation/route-params' {
  interface RouteParamMap {
    PrivacySettings: undefined;
    PrivacyAndAccountManagement: undefined;
  }
}

export const privacyScreens: RouteEntry[] = [
  {
    name: 'PrivacySettings',
    path: ScreenPaths.PrivacySettings,
    getComponent: lazyScreen(() => import('./screens/PrivacySettings')),
  },
  {
    name: 'PrivacyAndAccountManagement',
    getComponent: lazyScreen(() => import('./screens/PrivacyAndAccountManagement')),
  },
];

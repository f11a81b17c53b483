import { lazyScreen } from '@core/services/navigation/lazy-screen';
import type { RouteEntry } from '@core/services/navigation/route-entry';
import { ScreenPaths } from '@core/services/navigation/screen-paths';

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

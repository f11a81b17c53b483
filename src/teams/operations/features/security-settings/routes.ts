import { lazyScreen } from '@core/services/navigation/lazy-screen';
import type { RouteEntry } from '@core/services/navigation/route-entry';
import { ScreenPaths } from '@core/services/navigation/screen-paths';

declare module '@core/services/navigation/route-params' {
  interface RouteParamMap {
    SecuritySettings: undefined;
  }
}

export const securityScreens: RouteEntry[] = [
  {
    name: 'SecuritySettings',
    path: ScreenPaths.SecuritySettings,
    getComponent: lazyScreen(() => import('./screens/SecuritySettings')),
  },
];

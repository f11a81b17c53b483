import { lazyScreen } from '@core/services/navigation/lazy-screen';
import type { RouteEntry } from '@core/services/navigation/route-entry';
import { ScreenPaths } from '@core/services/navigation/screen-paths';

declare module '@core/services/navigation/route-params' {
  interface RouteParamMap {
    GettingStarted: undefined;
  }
}

export const gettingStartedScreens: RouteEntry[] = [
  {
    name: 'GettingStarted',
    path: ScreenPaths.GettingStarted,
    getComponent: lazyScreen(() => import('./screens/GettingStarted')),
    options: { headerShown: false },
  },
];

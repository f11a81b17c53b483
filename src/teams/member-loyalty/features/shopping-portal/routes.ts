/*
 * Registers the landing screen with its path and a component that is imported lazily, and declares
 * that its route takes no parameters.
 */
import { lazyScreen } from '@core/services/navigation/lazy-screen';
import type { RouteEntry } from '@core/services/navigation/route-entry';
import { ScreenPaths } from '@core/services/navigation/screen-paths';

declare module '@core/services/navigation/route-params' {
  interface RouteParamMap {
    RakutenLandingScreen: undefined;
  }
}

export const shoppingPortalScreens: RouteEntry[] = [
  {
    name: 'RakutenLandingScreen',
    path: ScreenPaths.RakutenLandingScreen,
    getComponent: lazyScreen(() => import('./screens/RakutenLandingScreen')),
  },
];

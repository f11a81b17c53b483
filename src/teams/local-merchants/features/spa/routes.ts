import { lazyScreen } from '@core/services/navigation/lazy-screen';
import type { RouteEntry } from '@core/services/navigation/route-entry';
import { ScreenPaths } from '@core/services/navigation/screen-paths';

declare module '@core/services/navigation/route-params' {
  interface RouteParamMap {
    /** With a club that has a spa, the booking starts with its treatments. */
    EquinoxSpaBookingScreen: { zelkLocationId?: string } | undefined;
  }
}

export const spaScreens: RouteEntry[] = [
  {
    name: 'EquinoxSpaBookingScreen',
    path: ScreenPaths.EquinoxSpaBookingScreen,
    getComponent: lazyScreen(() => import('./screens/SpaBookingScreen')),
    options: { gestureEnabled: false },
  },
];

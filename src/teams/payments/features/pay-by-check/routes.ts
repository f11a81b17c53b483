import type { Cents } from '@core/services/format/money';
import { lazyScreen } from '@core/services/navigation/lazy-screen';
import type { RouteEntry } from '@core/services/navigation/route-entry';
import { ScreenPaths } from '@core/services/navigation/screen-paths';

declare module '@core/services/navigation/route-params' {
  interface RouteParamMap {
    CheckTracking: { checkId: string };
    PayByCheck: undefined;
    /** An empty `sessionToken` means that the scan couldn't be started. */
    ScanCheck: { sessionToken: string; amountCents: Cents };
    CheckSuccess: { amountString: string };
  }
}

/** The scan and its confirmation have no path: they show amounts that a link must not choose. */
export const checkScreens: RouteEntry[] = [
  {
    name: 'CheckTracking',
    path: ScreenPaths.CheckTracking,
    getComponent: lazyScreen(() => import('./screens/CheckTrackingScreen')),
  },
  {
    name: 'PayByCheck',
    path: ScreenPaths.PayByCheck,
    getComponent: lazyScreen(() => import('./screens/PayByCheckScreen')),
    isHomeForm: true,
  },
  {
    name: 'ScanCheck',
    getComponent: lazyScreen(
      () => import('./screens/ScanCheckScreen'),
      () => import('./screens/CheckSuccessScreen'),
    ),
  },
  {
    name: 'CheckSuccess',
    getComponent: lazyScreen(() => import('./screens/CheckSuccessScreen')),
    options: { gestureEnabled: false },
  },
];

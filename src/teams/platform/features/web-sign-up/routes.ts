import { lazyScreen } from '@core/services/navigation/lazy-screen';
import type { RouteEntry } from '@core/services/navigation/route-entry';
import { ScreenPaths } from '@core/services/navigation/screen-paths';

export const webSignUpScreens: RouteEntry[] = [
  {
    name: 'AuthCallback',
    path: ScreenPaths.AuthCallback,
    getComponent: lazyScreen(() => import('./screens/AuthCallback')),
  },
];

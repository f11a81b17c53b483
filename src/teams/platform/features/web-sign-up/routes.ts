import { lazyScreen } from '@core/services/navigation/lazy-screen';
import type { RouteEntry } from '@core/services/navigation/route-entry';
import { ScreenPaths } from '@core/services/navigation/screen-paths';

declare module '@core/services/navigation/route-params' {
  interface RouteParamMap {
    AuthCallback:
      | {
          code?: string;
          state?: string;
          error?: string;
          /** Comes along when the new member's number belonged to somebody else before. */
          dataExchangeToken?: string;
        }
      | undefined;
  }
}

export const webSignUpScreens: RouteEntry[] = [
  {
    name: 'AuthCallback',
    path: ScreenPaths.AuthCallback,
    getComponent: lazyScreen(() => import('./screens/AuthCallback')),
  },
];

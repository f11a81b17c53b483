import { lazyScreen } from '@core/services/navigation/lazy-screen';
import type { RouteEntry } from '@core/services/navigation/route-entry';
import { ScreenPaths } from '@core/services/navigation/screen-paths';

declare module '@core/services/navigation/route-params' {
  interface RouteParamMap {
    Otp: undefined;
    ProgressiveAuth:
      | {
          alternativeLoginMethods?: string[];
          requestVerificationId?: string;
          stepUpContext?: string;
        }
      | undefined;
  }
}

/** Screens that come up when the service wants a proof in the middle of something. */
export const verificationScreens: RouteEntry[] = [
  {
    name: 'Otp',
    path: ScreenPaths.Otp,
    getComponent: lazyScreen(() => import('./screens/OtpScreen')),
    options: { presentation: 'modal' },
  },
  {
    name: 'ProgressiveAuth',
    path: ScreenPaths.ProgressiveAuth,
    getComponent: lazyScreen(() => import('./screens/ProgressiveAuth')),
  },
];

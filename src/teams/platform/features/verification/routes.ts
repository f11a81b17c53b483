import { lazyScreen } from '@core/services/navigation/lazy-screen';
import type { RouteEntry } from '@core/services/navigation/route-entry';
import { ScreenPaths } from '@core/services/navigation/screen-paths';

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

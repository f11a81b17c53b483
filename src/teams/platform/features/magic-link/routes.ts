import { lazyScreen } from '@core/services/navigation/lazy-screen';
import type { RouteEntry } from '@core/services/navigation/route-entry';
import { ScreenPaths } from '@core/services/navigation/screen-paths';
import type { SuccessParams } from '../sign-in/success-target';

declare module '@core/services/navigation/route-params' {
  interface RouteParamMap {
    MagicLinkWaiting:
      | {
          /** "stepup", "mfa", "passkey-reauth", or anything else for a sign-in. */
          flow?: string;
          email?: string;
          maskedDestination?: string;
          actionUrl?: string;
          pollingUrl?: string;
          alternateLoginMethods?: string[];
          successParams?: SuccessParams;
        }
      | undefined;
  }
}

export const magicLinkScreens: RouteEntry[] = [
  {
    name: 'MagicLinkWaiting',
    path: ScreenPaths.MagicLinkWaiting,
    getComponent: lazyScreen(() => import('./screens/MagicLinkWaiting')),
    // Leaving it has consequences that a swipe would be past already.
    options: { gestureEnabled: false },
  },
];

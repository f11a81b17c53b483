/*
 * Registers the referrals screen under its name and path, and loads its code through a dynamic
 * import.
 */
import { lazyScreen } from '@core/services/navigation/lazy-screen';
import type { RouteEntry } from '@core/services/navigation/route-entry';
import { ScreenPaths } from '@core/services/navigation/screen-paths';

declare module '@core/services/navigation/route-params' {
  interface RouteParamMap {
    /**
     * Undefined means that the screen takes no parameters.
     */
    Referrals: undefined;
  }
}

export const referralScreens: RouteEntry[] = [
  {
    name: 'Referrals',
    path: ScreenPaths.Referrals,
    getComponent: lazyScreen(() => import('./screens/ReferralsScreen')),
  },
];

/*
 * Registers the passcode screen: its parameters in the shared route map, its path and lazily
 * loaded component in a list of route entries.
 */
import { lazyScreen } from '@core/services/navigation/lazy-screen';
import type { RouteEntry } from '@core/services/navigation/route-entry';
import { ScreenPaths } from '@core/services/navigation/screen-paths';
import type { AlternateChallenge } from '../../network/challenges/alternate-challenge';

declare module '@core/services/navigation/route-params' {
  // Both levels are optional because the screen can be opened by its address, with no challenge
  // handed over.
  interface RouteParamMap {
    SeonAltVerification: { challenge?: AlternateChallenge } | undefined;
  }
}

export const alternateVerificationScreens: RouteEntry[] = [
  {
    name: 'SeonAltVerification',
    path: ScreenPaths.SeonAltVerification,
    getComponent: lazyScreen(() => import('./screens/SeonAltVerification')),
    // Leaving it has consequences that a swipe would be past already.
    options: { gestureEnabled: false },
  },
];

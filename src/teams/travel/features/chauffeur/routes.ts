import { lazyScreen } from '@core/services/navigation/lazy-screen';
import { linkChecks } from '@core/services/navigation/link-params';
import type { RouteEntry } from '@core/services/navigation/route-entry';
import { ScreenPaths } from '@core/services/navigation/screen-paths';
import type { BlacklaneCheckoutParams } from '@travel/blacklane/types';

declare module '@core/services/navigation/route-params' {
  interface RouteParamMap {
    BlacklaneCheckout: Partial<BlacklaneCheckoutParams> | undefined;
    BlacklaneConfirmation: { bookingId: string } | undefined;
    BlacklaneTripDetails: { bookingId: string };
  }
}

export const chauffeurScreens: RouteEntry[] = [
  {
    name: 'BlacklaneCheckout',
    path: ScreenPaths.BlacklaneCheckout,
    getComponent: lazyScreen(
      () => import('./screens/BlacklaneCheckout'),
      () => import('./screens/BlacklaneConfirmationScreen'),
    ),
  },
  {
    name: 'BlacklaneConfirmation',
    path: ScreenPaths.BlacklaneConfirmation,
    linkParams: { bookingId: linkChecks.id },
    getComponent: lazyScreen(() => import('./screens/BlacklaneConfirmationScreen')),
  },
  {
    name: 'BlacklaneTripDetails',
    path: ScreenPaths.BlacklaneTripDetails,
    getComponent: lazyScreen(() => import('./screens/BlacklaneTripDetails')),
  },
];

import { lazyScreen } from '@core/services/navigation/lazy-screen';
import type { RouteEntry } from '@core/services/navigation/route-entry';
import type { BlacklaneCheckoutParams } from '@travel/blacklane/types';

declare module '@core/services/navigation/route-params' {
  interface RouteParamMap {
    BlacklaneCheckout: Partial<BlacklaneCheckoutParams> | undefined;
    BlacklaneConfirmation: { bookingId: string } | undefined;
    BlacklaneTripDetails: { bookingId: string };
  }
}

export const chauffeurScreens: RouteEntry[] = [
  { name: 'BlacklaneCheckout', getComponent: lazyScreen(() => import('./screens/BlacklaneCheckout')) },
  { name: 'BlacklaneConfirmation', getComponent: lazyScreen(() => import('./screens/BlacklaneConfirmationScreen')) },
  { name: 'BlacklaneTripDetails', getComponent: lazyScreen(() => import('./screens/BlacklaneTripDetails')) },
];

/*
 * Adds the parameters of the checkout and the confirmation to the shared route types and lists
 * both screens with lazy imports. Only the confirmation has a path, whose bookingId is the one
 * parameter it needs.
 */
import { lazyScreen } from '@core/services/navigation/lazy-screen';
import type { RouteEntry } from '@core/services/navigation/route-entry';

declare module '@core/services/navigation/route-params' {
  interface RouteParamMap {
    FlightCheckout: { initialCheckoutOfferId: string; tripId?: string };
    FlightConfirmation: { bookingId: string };
  }
}

export const flightCheckoutScreens: RouteEntry[] = [
  {
    name: 'FlightCheckout',
    getComponent: lazyScreen(
      () => import('./screens/FlightCheckoutScreen'),
      () => import('./screens/FlightConfirmationScreen'),
    ),
  },
  {
    name: 'FlightConfirmation',
    path: 'travel/flights/confirmation/:bookingId',
    getComponent: lazyScreen(() => import('./screens/FlightConfirmationScreen')),
  },
];

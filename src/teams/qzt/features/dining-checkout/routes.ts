import { lazyScreen } from '@core/services/navigation/lazy-screen';
import { linkChecks } from '@core/services/navigation/link-params';
import type { RouteEntry } from '@core/services/navigation/route-entry';
import { ScreenPaths } from '@core/services/navigation/screen-paths';
import type { DiningConfirmation } from './confirmation';

/** Either id names the visit. Without one, the visit that is open now is meant. */
interface VisitParams {
  orderId?: string;
  visitId?: string;
  /** A link may name the stack's first screen: "/dining/checkout". */
  step?: string;
}

declare module '@core/services/navigation/route-params' {
  interface RouteParamMap {
    DiningCheckoutStack:
      | (VisitParams & { screen?: 'DiningPaymentConfirmation'; params?: DiningConfirmation })
      | undefined;
    DiningCheckout: VisitParams | undefined;
    DiningPaymentConfirmation: DiningConfirmation;
    DiningRide: { orderId: string };
  }
}

export const diningCheckoutScreens: RouteEntry[] = [
  {
    name: 'DiningCheckoutStack',
    path: ScreenPaths.DiningCheckoutStack,
    linkParams: { orderId: linkChecks.id, visitId: linkChecks.id },
    getComponent: lazyScreen(
      () => import('./screens/DiningCheckoutStack'),
      () => import('./screens/DiningPaymentConfirmation'),
    ),
  },
];

/** Guests book rides with their checks too. */
export const diningRideScreens: RouteEntry[] = [
  {
    name: 'DiningRide',
    path: 'dining-ride/:orderId',
    getComponent: lazyScreen(() => import('./screens/DiningRide')),
  },
];

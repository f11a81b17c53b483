import { lazyScreen } from '@core/services/navigation/lazy-screen';
import { linkChecks } from '@core/services/navigation/link-params';
import type { RouteEntry } from '@core/services/navigation/route-entry';

declare module '@core/services/navigation/route-params' {
  interface RouteParamMap {
    /** A restaurant may print both on its checks, as a link. */
    GuestCheckout: { merchantId?: string; checkNumber?: string } | undefined;
  }
}

export const guestCheckoutScreens: RouteEntry[] = [
  {
    name: 'GuestCheckout',
    path: 'guest-checkout/:merchantId?',
    linkParams: { checkNumber: linkChecks.id },
    getComponent: lazyScreen(() => import('./screens/GuestCheckout')),
  },
];

import { lazyScreen } from '@core/services/navigation/lazy-screen';
import { linkChecks } from '@core/services/navigation/link-params';
import type { RouteEntry } from '@core/services/navigation/route-entry';
import { ScreenPaths } from '@core/services/navigation/screen-paths';
import type { CheckoutSessionParams } from './close-target';

declare module '@core/services/navigation/route-params' {
  interface RouteParamMap {
    CheckoutSession: CheckoutSessionParams;
  }
}

export const sessionCheckoutScreens: RouteEntry[] = [
  {
    name: 'CheckoutSession',
    path: ScreenPaths.CheckoutSession,
    linkParams: { clientSecret: linkChecks.secret },
    getComponent: lazyScreen(() => import('./screens/CheckoutSession')),
    options: { headerShown: false },
  },
];

export { sessionCheckoutScreens as checkoutScreens };

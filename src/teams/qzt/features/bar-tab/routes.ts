import { lazyScreen } from '@core/services/navigation/lazy-screen';
import { linkChecks } from '@core/services/navigation/link-params';
import type { RouteEntry } from '@core/services/navigation/route-entry';

declare module '@core/services/navigation/route-params' {
  interface RouteParamMap {
    /** A bar prints both on its counter, as the link of a QR code. */
    BarTab: { revenueCenterId: string; token?: string };
  }
}

export const barTabScreens: RouteEntry[] = [
  {
    name: 'BarTab',
    path: 'bar-tab/:revenueCenterId',
    linkParams: { token: linkChecks.id },
    getComponent: lazyScreen(
      () => import('./screens/BarTabScreen'),
      () => import('../dining-checkout/screens/DiningCheckoutStack'),
    ),
  },
];

import { lazyScreen } from '@core/services/navigation/lazy-screen';
import type { RouteEntry } from '@core/services/navigation/route-entry';
import { ScreenPaths } from '@core/services/navigation/screen-paths';

export const sessionCheckoutScreens: RouteEntry[] = [
  {
    name: 'CheckoutSession',
    path: ScreenPaths.CheckoutSession,
    getComponent: lazyScreen(() => import('./screens/CheckoutSession')),
    options: { headerShown: false },
  },
];

export { sessionCheckoutScreens as checkoutScreens };

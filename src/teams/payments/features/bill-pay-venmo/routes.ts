import { lazyScreen } from '@core/services/navigation/lazy-screen';
import type { RouteEntry } from '@core/services/navigation/route-entry';
import { ScreenPaths } from '@core/services/navigation/screen-paths';

declare module '@core/services/navigation/route-params' {
  interface RouteParamMap {
    LinkVenmoAccount: { source?: string } | undefined;
    /** Starts a payment by Venmo. */
    SelectVenmoRecipient: undefined;
    CreateVenmoRecipient: undefined;
    ConfirmVenmoRecipient: undefined;
    VenmoEnterAmount: undefined;
    VenmoCheckout: undefined;
    VenmoPaymentSuccess: undefined;
  }
}

export const oonVenmoScreens: RouteEntry[] = [
  {
    name: 'LinkVenmoAccount',
    path: ScreenPaths.LinkVenmoAccount,
    getComponent: lazyScreen(() => import('./screens/LinkVenmoAccountScreen')),
  },
  {
    name: 'SelectVenmoRecipient',
    path: ScreenPaths.SelectVenmoRecipient,
    getComponent: lazyScreen(() => import('./screens/SelectVenmoRecipientScreen')),
  },
  {
    name: 'CreateVenmoRecipient',
    path: ScreenPaths.CreateVenmoRecipient,
    getComponent: lazyScreen(() => import('./screens/CreateVenmoRecipientScreen')),
  },
  {
    name: 'ConfirmVenmoRecipient',
    path: ScreenPaths.ConfirmVenmoRecipient,
    getComponent: lazyScreen(() => import('./screens/ConfirmVenmoRecipientScreen')),
  },
  {
    name: 'VenmoEnterAmount',
    path: ScreenPaths.VenmoEnterAmount,
    getComponent: lazyScreen(() => import('./screens/VenmoEnterAmountScreen')),
  },
  {
    name: 'VenmoCheckout',
    path: ScreenPaths.VenmoCheckout,
    getComponent: lazyScreen(
      () => import('./screens/VenmoCheckoutScreen'),
      () => import('./screens/VenmoPaymentSuccessScreen'),
    ),
  },
  {
    name: 'VenmoPaymentSuccess',
    path: ScreenPaths.VenmoPaymentSuccess,
    getComponent: lazyScreen(() => import('./screens/VenmoPaymentSuccessScreen')),
    options: { gestureEnabled: false },
  },
];

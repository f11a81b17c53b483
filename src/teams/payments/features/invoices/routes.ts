/*
 * Declares the params of the three invoice screens and the route entries that load them on demand.
 * Names in the map and in the entries must match, as navigation is typed by the same keys.
 */
import type { HousingInvoice } from '@core/features/invoices/types';
import type { WalletBankAccount } from '@core/features/wallet/types';
import { lazyScreen } from '@core/services/navigation/lazy-screen';
import type { RouteEntry } from '@core/services/navigation/route-entry';
import { ScreenPaths } from '@core/services/navigation/screen-paths';

declare module '@core/services/navigation/route-params' {
  interface RouteParamMap {
    SelectOverdueInvoice: undefined;
    /**
     * Just the id travels, so a link can open the screen, which reads the invoice itself.
     */
    InvoiceDetails: { invoiceId: string };
    /** A link carries neither, and the screen then leaves. */
    InvoicePaymentSuccess: { invoice?: HousingInvoice; paymentMethod?: WalletBankAccount } | undefined;
  }
}

/**
 * InvoiceDetails also passes the success screen's import to lazyScreen. The success screen turns
 * the back gesture off, so a swipe can't return to the invoice just paid.
 */
export const invoiceScreens: RouteEntry[] = [
  {
    name: 'SelectOverdueInvoice',
    path: ScreenPaths.SelectOverdueInvoice,
    getComponent: lazyScreen(() => import('./screens/SelectOverdueInvoiceScreen')),
  },
  {
    name: 'InvoiceDetails',
    path: ScreenPaths.InvoiceDetails,
    getComponent: lazyScreen(
      () => import('./screens/InvoiceDetailsScreen'),
      () => import('./screens/InvoicePaymentSuccessScreen'),
    ),
  },
  {
    name: 'InvoicePaymentSuccess',
    path: ScreenPaths.InvoicePaymentSuccess,
    getComponent: lazyScreen(() => import('./screens/InvoicePaymentSuccessScreen')),
    options: { gestureEnabled: false },
  },
];

import type { RouteEntry } from '@core/services/navigation/route-entry';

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

export const oonVenmoScreens: RouteEntry[] = [];

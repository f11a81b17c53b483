import type { RouteEntry } from '@core/services/navigation/route-entry';

declare module '@core/services/navigation/route-params' {
  interface RouteParamMap {
    BillPayCheckPayable: undefined;
    BillPayCheckMemo: undefined;
    BillPayCheckAddress: undefined;
    BillPayCheckConfirmation: undefined;
    /** Starts a payment by check. */
    BillPayEnterAmount: { checkoutType: 'CHECK' };
    CheckPaymentCheckout: undefined;
    CheckPaymentSuccess: undefined;
    CheckAutoPay: undefined;
  }
}

export const oonCheckScreens: RouteEntry[] = [];

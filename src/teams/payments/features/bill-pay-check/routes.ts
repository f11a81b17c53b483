import { lazyScreen } from '@core/services/navigation/lazy-screen';
import type { RouteEntry } from '@core/services/navigation/route-entry';
import { ScreenPaths } from '@core/services/navigation/screen-paths';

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

export const oonCheckScreens: RouteEntry[] = [
  {
    name: 'BillPayCheckPayable',
    path: ScreenPaths.BillPayCheckPayable,
    getComponent: lazyScreen(() => import('./screens/BillPayCheckPayableScreen')),
    isHomeForm: true,
  },
  {
    name: 'BillPayCheckMemo',
    path: ScreenPaths.BillPayCheckMemo,
    getComponent: lazyScreen(() => import('./screens/BillPayCheckMemoScreen')),
    isHomeForm: true,
  },
  {
    name: 'BillPayCheckAddress',
    path: ScreenPaths.BillPayCheckAddress,
    getComponent: lazyScreen(() => import('./screens/BillPayCheckAddressScreen')),
    isHomeForm: true,
  },
  {
    name: 'BillPayCheckConfirmation',
    path: ScreenPaths.BillPayCheckConfirmation,
    getComponent: lazyScreen(() => import('./screens/BillPayCheckConfirmationScreen')),
    isHomeForm: true,
  },
  {
    name: 'CheckPaymentCheckout',
    path: ScreenPaths.CheckPaymentCheckout,
    getComponent: lazyScreen(
      () => import('./screens/CheckCheckoutScreen'),
      () => import('./screens/CheckPaymentSuccessScreen'),
    ),
    isHomeForm: true,
  },
  {
    name: 'CheckPaymentSuccess',
    path: ScreenPaths.CheckPaymentSuccess,
    getComponent: lazyScreen(() => import('./screens/CheckPaymentSuccessScreen')),
    options: { gestureEnabled: false },
  },
  {
    name: 'CheckAutoPay',
    path: ScreenPaths.CheckAutoPay,
    getComponent: lazyScreen(() => import('./screens/CheckAutoPayScreen')),
    isHomeForm: true,
  },
  {
    name: 'BillPayEnterAmount',
    getComponent: lazyScreen(() => import('./screens/BillPayEnterAmountScreen')),
    isHomeForm: true,
  },
];

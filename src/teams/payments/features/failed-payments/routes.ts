/*
 * Registers the four screens of the failed-payment flow and types their parameters. Each screen's
 * code is imported through lazyScreen. The two confirmation entries also name
 * PaymentInformationScreen, which useResolvePayment opens after success.
 */
import { lazyScreen } from '@core/services/navigation/lazy-screen';
import type { RouteEntry } from '@core/services/navigation/route-entry';
import { ScreenPaths } from '@core/services/navigation/screen-paths';

/**
 * Merges into the app's shared parameter map, which ScreenProps reads by screen name. Apart from
 * the list, each screen needs a paymentId, so a new route needs an entry here as well as in
 * retryScreens.
 */
declare module '@core/services/navigation/route-params' {
  interface RouteParamMap {
    FailedPayments: undefined;
    RetryPaymentOption: { paymentId: string };
    RetryPaymentConfirmation: { paymentId: string };
    CancelPaymentConfirmation: { paymentId: string };
  }
}

export const retryScreens: RouteEntry[] = [
  {
    name: 'FailedPayments',
    path: ScreenPaths.FailedPayments,
    getComponent: lazyScreen(() => import('./screens/FailedPaymentsScreen')),
  },
  {
    name: 'RetryPaymentOption',
    path: ScreenPaths.RetryPaymentOption,
    getComponent: lazyScreen(() => import('./screens/RetryPaymentOptionScreen')),
  },
  {
    name: 'RetryPaymentConfirmation',
    path: ScreenPaths.RetryPaymentConfirmation,
    getComponent: lazyScreen(
      () => import('./screens/RetryPaymentConfirmationScreen'),
      () => import('../payment-history/screens/PaymentInformationScreen'),
    ),
  },
  {
    name: 'CancelPaymentConfirmation',
    path: ScreenPaths.CancelPaymentConfirmation,
    getComponent: lazyScreen(
      () => import('./screens/CancelPaymentConfirmationScreen'),
      () => import('../payment-history/screens/PaymentInformationScreen'),
    ),
  },
];

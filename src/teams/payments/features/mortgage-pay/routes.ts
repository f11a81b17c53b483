import { lazyScreen } from '@core/services/navigation/lazy-screen';
import type { RouteEntry } from '@core/services/navigation/route-entry';

declare module '@core/services/navigation/route-params' {
  interface RouteParamMap {
    MortgageOneTimePayment: { editPaymentId?: string; showOnlyAdditional?: boolean } | undefined;
    MortgagePaymentConfirmation: undefined;
  }
}

export const mortgagePaymentScreens: RouteEntry[] = [
  {
    name: 'MortgageOneTimePayment',
    path: 'mortgage/pay',
    getComponent: lazyScreen(
      () => import('./screens/OneTimePaymentScreen'),
      () => import('./screens/PaymentConfirmationScreen'),
    ),
  },
  {
    name: 'MortgagePaymentConfirmation',
    path: 'mortgage/pay/done',
    getComponent: lazyScreen(() => import('./screens/PaymentConfirmationScreen')),
  },
];

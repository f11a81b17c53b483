import { lazyScreen } from '@core/services/navigation/lazy-screen';
import type { RouteEntry } from '@core/services/navigation/route-entry';

declare module '@core/services/navigation/route-params' {
  interface RouteParamMap {
    MyLoan: undefined;
    MortgagePaymentHistory: undefined;
    MortgageOneTimePayment: { editPaymentId?: string; showOnlyAdditional?: boolean } | undefined;
    MortgagePaymentConfirmation: undefined;
    MortgageAutopaySetup: undefined;
    MortgageAutopaySettings: undefined;
  }
}

/** Every screen works on the loan of the current home. */
export const mortgageScreens: RouteEntry[] = [
  { name: 'MyLoan', path: 'mortgage/loan', getComponent: lazyScreen(() => import('./screens/MyLoanScreen')) },
  {
    name: 'MortgagePaymentHistory',
    path: 'mortgage/history',
    getComponent: lazyScreen(() => import('./screens/PaymentHistoryScreen')),
  },
  {
    name: 'MortgageOneTimePayment',
    path: 'mortgage/pay',
    getComponent: lazyScreen(() => import('../mortgage-pay/screens/OneTimePaymentScreen')),
  },
  {
    name: 'MortgagePaymentConfirmation',
    path: 'mortgage/pay/done',
    getComponent: lazyScreen(() => import('../mortgage-pay/screens/PaymentConfirmationScreen')),
  },
  {
    name: 'MortgageAutopaySetup',
    path: 'mortgage/autopay/setup',
    getComponent: lazyScreen(() => import('../mortgage-autopay/screens/MortgageAutopaySetup')),
  },
  {
    name: 'MortgageAutopaySettings',
    path: 'mortgage/autopay',
    getComponent: lazyScreen(() => import('../mortgage-autopay/screens/MortgageAutopaySettings')),
  },
];

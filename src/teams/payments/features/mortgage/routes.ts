/*
 * Registers the mortgage screens with their paths; each is imported on demand.
 */
import { lazyScreen } from '@core/services/navigation/lazy-screen';
import type { RouteEntry } from '@core/services/navigation/route-entry';

/**
 * Merges these names into the shared route map. `undefined` means that a screen takes no params,
 * and the names have to match the entries below.
 */
declare module '@core/services/navigation/route-params' {
  interface RouteParamMap {
    MyLoan: undefined;
    MortgagePaymentHistory: undefined;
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
];

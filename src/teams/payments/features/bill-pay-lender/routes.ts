import type { LenderAutopayConfig } from '@core/features/bill-pay/types';
import { lazyScreen } from '@core/services/navigation/lazy-screen';
import type { RouteEntry } from '@core/services/navigation/route-entry';

declare module '@core/services/navigation/route-params' {
  interface RouteParamMap {
    /** Starts the setup of a lender outside the network. */
    SelectMortgageLender: undefined;
    VerifyYourLoanNumber: { billerDirectoryId: string };
    MortgageSetupComplete: { loanId: string };
    /** Starts a payment to the lender. */
    MortgageEnterAmount: { loanId: string };
    MortgageCheckout: undefined;
    MortgagePaymentSuccess: undefined;
    OONMortgageAutopaySetup: { loanId: string };
    OONMortgageAutopaySettings: { loanId: string };
    OONMortgageAutopaySuccess: { config: LenderAutopayConfig };
  }
}

export const oonMortgageScreens: RouteEntry[] = [
  {
    name: 'SelectMortgageLender',
    path: 'rent/lenders',
    getComponent: lazyScreen(() => import('./screens/SelectMortgageLenderScreen')),
    isHomeForm: true,
  },
  {
    name: 'VerifyYourLoanNumber',
    getComponent: lazyScreen(
      () => import('./screens/VerifyYourLoanNumberScreen'),
      () => import('./screens/MortgageSetupCompleteScreen'),
    ),
    isHomeForm: true,
  },
  {
    name: 'MortgageSetupComplete',
    getComponent: lazyScreen(() => import('./screens/MortgageSetupCompleteScreen')),
    options: { gestureEnabled: false },
  },
  {
    name: 'MortgageEnterAmount',
    path: 'rent/loans/:loanId/pay',
    getComponent: lazyScreen(() => import('./screens/MortgageEnterAmountScreen')),
  },
  {
    name: 'MortgageCheckout',
    getComponent: lazyScreen(
      () => import('./screens/MortgageCheckoutScreen'),
      () => import('./screens/MortgagePaymentSuccessScreen'),
    ),
  },
  {
    name: 'MortgagePaymentSuccess',
    getComponent: lazyScreen(() => import('./screens/MortgagePaymentSuccessScreen')),
    options: { gestureEnabled: false },
  },
  {
    name: 'OONMortgageAutopaySetup',
    path: 'rent/loans/:loanId/autopay/setup',
    getComponent: lazyScreen(
      () => import('./screens/MortgageAutopaySetupScreen'),
      () => import('./screens/MortgageAutopaySuccessScreen'),
    ),
  },
  {
    name: 'OONMortgageAutopaySettings',
    path: 'rent/loans/:loanId/autopay',
    getComponent: lazyScreen(() => import('./screens/MortgageAutopaySettingsScreen')),
  },
  {
    name: 'OONMortgageAutopaySuccess',
    getComponent: lazyScreen(() => import('./screens/MortgageAutopaySuccessScreen')),
    options: { gestureEnabled: false },
  },
];

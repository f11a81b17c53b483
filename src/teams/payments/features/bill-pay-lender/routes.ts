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
  }
}

export const oonMortgageScreens: RouteEntry[] = [];

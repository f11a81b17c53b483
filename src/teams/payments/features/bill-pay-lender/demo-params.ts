import type { Cents } from '@core/services/format/money';
import type { DemoParams } from '@core/services/navigation/route-params';

/** The default demo member's home is in the network. */
const shows = 'Go to Rent';
const loanId = 'loan-birch-hollow';

export const demoParams: DemoParams = {
  VerifyYourLoanNumber: { params: { billerDirectoryId: 'granite-home-loans' }, shows },
  MortgageSetupComplete: { params: { loanId }, shows },
  MortgageEnterAmount: { params: { loanId }, shows },
  OONMortgageAutopaySetup: { params: { loanId }, shows },
  OONMortgageAutopaySettings: { params: { loanId }, shows },
  OONMortgageAutopaySuccess: {
    params: {
      config: {
        id: 'demo',
        loanId,
        amountCents: 1184_50 as Cents,
        paymentMethodId: 'c0a1c2d3-0000-4000-8000-000000002402',
        scheduleDay: 1,
        useZelkCash: false,
        nextPaymentDate: '2027-02-01',
      },
    },
    shows: '$1,184.50',
  },
};

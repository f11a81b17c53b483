import type { DemoParams } from '@core/services/navigation/route-params';

export const demoParams: DemoParams = {
  PayStudentLoan: { params: { accountId: 'loan-2' }, shows: 'Brightpath' },
  PayStudentLoanSuccess: { params: { paymentAmount: 100, loanName: 'Brightpath Loans' }, shows: 'Points redeemed' },
};

import type { MortgageLoan } from '@core/features/bill-pay/types';
import type { Cents } from '@core/services/format/money';
import type { AskService, DemoParams } from '@core/services/navigation/route-params';
import { toCalendarDate } from '@core/services/time/calendar-date';
import { addMonths } from 'date-fns/addMonths';
import { startOfMonth } from 'date-fns/startOfMonth';

const unitId = '48f0b6d2-c7e5-4a19-a2b8-5d3e1f9c0163';
const billerDirectoryId = 'granite-home-loans';
const paymentMethodId = 'c0a1c2d3-0000-4000-8000-000000002402';
const amountCents = 1184_50 as Cents;
const scheduleDay = 1;

async function addLoan(ask: AskService) {
  const { id } = await ask<MortgageLoan>('POST', '/rpps/loans', {
    billerDirectoryId,
    loanAccountNumber: '0476120084',
    suggestedPaymentAmount: amountCents / 100,
    unitId,
  });
  return { loanId: id };
}

async function turnOnAutopay(ask: AskService) {
  const { loanId } = await addLoan(ask);
  await ask('POST', '/rpps/autopay', {
    flowType: 'OON_RPPS',
    amountType: 'FIXED',
    amountCents,
    paymentMethodId,
    paymentMethodType: 'ZELK_CARD',
    frequency: 'MONTHLY',
    scheduleDay,
    contextId: loanId,
    groupId: unitId,
    contextType: 'LOAN',
    effectiveDate: toCalendarDate(new Date()),
    noPresetLimitAcknowledged: true,
  });
  return { loanId };
}

export const demoParams: DemoParams = {
  VerifyYourLoanNumber: { params: { billerDirectoryId }, shows: 'Why do I need to verify this?' },
  MortgageSetupComplete: { params: addLoan, shows: 'Granite Home Loans' },
  MortgageEnterAmount: { params: addLoan, shows: 'Granite Home Loans' },
  OONMortgageAutopaySetup: { params: addLoan, shows: 'Pay with' },
  OONMortgageAutopaySettings: { params: turnOnAutopay, shows: 'Change autopay' },
  OONMortgageAutopaySuccess: {
    params: {
      config: {
        id: 'demo',
        loanId: 'demo',
        amountCents,
        paymentMethodId,
        scheduleDay,
        useZelkCash: false,
        nextPaymentDate: toCalendarDate(startOfMonth(addMonths(new Date(), 1))),
      },
    },
    shows: '$1,184.50',
  },
};

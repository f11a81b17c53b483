import { leaveAndReturn, renderScreen } from '@app/navigation/test-support';
import { followDeviceSignals } from '@core/features/store/device-signals';
import { WalletProvider } from '@core/features/wallet/WalletProvider';
import { screen } from '@testing-library/react';
import type { ComponentType } from 'react';
import InvoiceDetailsScreen from './features/invoices/screens/InvoiceDetailsScreen';
import MortgageAutopaySettings from './features/mortgage-autopay/screens/MortgageAutopaySettings';
import LedgerHistoryScreen from './features/payment-history/screens/LedgerHistoryScreen';
import { createPaymentStore } from './parts/test-support';

const rental = { uuid: 'unit', inNetwork: true };
const mortgage = { uuid: 'unit', inNetwork: false, isMortgage: true, loanUuid: 'loan' };
const loan = {
  '/mortgage/fee-schedule': { feeSchedule: [] },
  '/mortgage/loans/loan/amount-due': { id: 'due', dueDate: '2027-04-01', total: { amount: 2100 } },
  '/mortgage/loans/loan/details': { status: 'GOOD_STANDING' },
};
const invoice = { id: '1', amountRemainingCents: 640_00, lineItems: [] };
const rent = { date: '2027-01-01', description: 'Rent', amount: 2140, type: 'CHARGE' };
const payment = { date: '2027-01-02', description: 'Payment at the office', amount: 2140, type: 'PAYMENT' };

interface Case {
  Screen: ComponentType<never>;
  params?: object;
  home: object;
  path: string;
  before: [answer: object, text: string];
  after: [answer: object, text: string];
}

test.each<[string, Case]>([
  [
    'an invoice that was paid on the property’s site',
    {
      Screen: InvoiceDetailsScreen,
      params: { invoiceId: '1' },
      home: rental,
      path: '/invoices/1',
      before: [{ ...invoice, status: 'OPEN' }, '$640.00'],
      after: [{ ...invoice, status: 'PAID', amountRemainingCents: 0 }, '$0.00'],
    },
  ],
  [
    'a payment at the office in the ledger',
    {
      Screen: LedgerHistoryScreen,
      home: rental,
      path: '/resident/ledger/history',
      before: [{ entries: [rent] }, 'Rent'],
      after: [{ entries: [rent, payment] }, 'Payment at the office'],
    },
  ],
  [
    'an autopay that was turned off at the loan’s servicer',
    {
      Screen: MortgageAutopaySettings,
      home: mortgage,
      path: '/mortgage/loans/loan/autopay',
      before: [{ isAllowed: true, externalAutopaymentConfig: {} }, 'Your autopay is with UWM'],
      after: [{ isAllowed: true }, 'Autopay is off'],
    },
  ],
])('a page that was left open shows %s once the member returns', async (_, shown) => {
  const { Screen, params, home, path, before, after } = shown;
  const answers: Record<string, unknown> = { ...loan, '/resident/unit': home, [path]: before[0] };
  const store = createPaymentStore({ home, answers });
  followDeviceSignals(store);
  renderScreen(store, { Screen }, { params, wrapper: WalletProvider });
  await screen.findAllByText(before[1]);
  answers[path] = after[0];
  await leaveAndReturn();
  await screen.findAllByText(after[1]);
});

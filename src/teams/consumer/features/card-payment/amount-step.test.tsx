import { zelkCardServicingApi } from '@core/features/zelk-card/requests';
import { act, fireEvent, screen } from '@testing-library/react';
import { showCardScreen } from '../../parts/test-support';
import CardPaymentScreen from './screens/CardPaymentScreen';

const money = (amount: number) => ({ amount, currencyCode: 'USD' });

const WALLET = {
  creditCards: [
    { id: 1, uuid: 'card', isZelkCard: true, issuer: 'cardless', brand: 'MASTERCARD', cardNumberLastFour: '0087' },
  ],
  bankAccounts: [{ id: 7, name: 'Checking', achAccount: '4321', verificationStatus: 'VERIFIED' }],
  preFetchedCreditCards: [],
};
const PAYOFFS = [
  { id: 'rent', title: 'Rent', amountCents: 400_00, date: '2027-01-02', bankAccountId: 7, paidCardId: 1 },
  { id: 'elsewhere', title: 'Rent', amountCents: 90_00, date: '2027-01-02', bankAccountId: 7, paidCardId: 2 },
  { id: 'other', title: 'Rent', amountCents: 80_00, date: '2027-01-02', bankAccountId: 7 },
];

function openAmountStep(readAccount: () => object, scheduled: object | Promise<object> = {}) {
  const get = async ({ url }: { url: string }) => {
    if (url.endsWith('/scheduled-payments')) return { data: await scheduled };
    if (url === '/wallet') return { data: WALLET };
    if (url === '/payment/scheduled') return { data: { payments: PAYOFFS } };
    return {
      data: url.endsWith('/account')
        ? {
            accountStatus: 'ACTIVE',
            currentBalance: money(500),
            remainingStatementBalance: money(0),
            minimumPaymentDue: money(0),
            ...readAccount(),
          }
        : {},
    };
  };
  return showCardScreen(CardPaymentScreen, { get }).store;
}

test('the chosen balance follows the account once another payment has posted', async () => {
  let balance = 500;
  const store = openAmountStep(() => ({ currentBalance: money(balance) }));
  fireEvent.click(await screen.findByRole('radio', { name: /^Outstanding balance/ }));
  balance = 400;
  await act(async () => void store.dispatch(zelkCardServicingApi.util.invalidateTags(['cardAccount'])));
  await screen.findByText('$400.00');
  expect(screen.queryByText(/^You can pay up to/)).toBeNull();
});

test('who has paid the minimum still reads by when the rest of the statement is free of interest', async () => {
  openAmountStep(() => ({
    statementBalance: money(360),
    remainingStatementBalance: money(260),
    paymentDueDate: '2099-01-25',
  }));
  await screen.findByText(/by January 25 to avoid interest/);
  expect(screen.queryByText(/^Nothing is due/)).toBeNull();
});

test('the outstanding balance names what a bank account pays off anyway', async () => {
  openAmountStep(() => ({}));
  await screen.findByText(
    '$400.00 of your outstanding balance will be debited from Checking ••••4321 on January 2: Rent.',
  );
  expect(screen.getAllByText(/will be debited/)).toHaveLength(1);
});

test('the amounts don’t wait for long for the scheduled payments above them', async () => {
  jest.useFakeTimers();
  openAmountStep(() => ({}), new Promise(() => {}));
  await act(() => jest.advanceTimersByTimeAsync(1000));
  expect(screen.queryByRole('radio', { name: /^Outstanding balance/ })).toBeNull();
  await act(() => jest.advanceTimersByTimeAsync(5000));
  screen.getByRole('radio', { name: /^Outstanding balance/ });
  jest.useRealTimers();
});

import { fireEvent, screen } from '@testing-library/react';
import { showCardScreen } from '../../parts/test-support';
import CardPaymentScreen from './screens/CardPaymentScreen';

const money = (amount: number) => ({ amount, currencyCode: 'USD' });
const account = { currentBalance: money(500), remainingStatementBalance: money(0), minimumPaymentDue: money(0) };
const bankAccounts = [{ id: 1, name: 'Checking', achAccount: '1234', verificationStatus: 'VERIFIED' }];

test('a payment for tomorrow isn’t called today’s where the day begins before New York’s', async () => {
  jest.useFakeTimers({ now: new Date('2030-01-10T03:00:00Z'), advanceTimers: true });
  const get = async ({ url }: { url: string }) => ({
    data: url.endsWith('/account') ? account : { bankAccounts, creditCards: [] },
  });
  showCardScreen(CardPaymentScreen, { get });
  fireEvent.click(await screen.findByRole('radio', { name: /^Outstanding balance/ }));
  fireEvent.click(screen.getByText('Continue'));
  fireEvent.click(await screen.findByText('Review'));
  fireEvent.click(await screen.findByText('Today'));
  fireEvent.click(await screen.findByText(/January 10, 2030/));
  await screen.findByText('Schedule $500.00');
  expect(screen.queryByText('Today')).toBeNull();
  jest.useRealTimers();
});

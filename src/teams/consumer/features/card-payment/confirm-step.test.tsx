import { fireEvent, screen, waitFor } from '@testing-library/react';
import { showCardScreen } from '../../parts/test-support';
import CardPaymentScreen from './screens/CardPaymentScreen';

const money = (amount: number) => ({ amount, currencyCode: 'USD' });
const account = { currentBalance: money(500), remainingStatementBalance: money(0), minimumPaymentDue: money(0) };
const bankAccounts = [{ id: 1, name: 'Checking', achAccount: '1234', verificationStatus: 'VERIFIED' }];

beforeEach(() => jest.useFakeTimers({ now: new Date('2030-01-10T03:00:00Z'), advanceTimers: true }));
afterEach(() => jest.useRealTimers());

async function openReview(fetcher: Partial<Parameters<typeof showCardScreen>[1]> = {}) {
  const get = async ({ url }: { url: string }) => {
    if (url.endsWith('/payments')) return { data: [] };
    return { data: url.endsWith('/account') ? account : { bankAccounts, creditCards: [] } };
  };
  showCardScreen(CardPaymentScreen, { get, ...fetcher });
  fireEvent.click(await screen.findByRole('radio', { name: /^Outstanding balance/ }));
  fireEvent.click(screen.getByText('Continue'));
  fireEvent.click(await screen.findByText('Review'));
}

test('a payment for tomorrow isn’t called today’s where the day begins before New York’s', async () => {
  await openReview();
  fireEvent.click(await screen.findByText('Today'));
  fireEvent.click(await screen.findByText(/January 10, 2030/));
  await screen.findByText('Schedule $500.00');
  expect(screen.queryByText('Today')).toBeNull();
});

test('why a payment was refused stands at the button until the member changes the payment', async () => {
  const message = 'Your bank declined this payment.';
  const refusal = { status: 409, code: 'DECLINED', message, humanReadableMessage: true };
  await openReview({ post: () => Promise.reject(refusal) });
  fireEvent.click(await screen.findByText('Pay $500.00'));
  await screen.findByText(message);
  fireEvent.click(screen.getByText('Change date'));
  fireEvent.click(await screen.findByText(/January 20, 2030/));
  await screen.findByText('Schedule $500.00');
  expect(screen.queryByText(message)).toBeNull();
});

test('why a scheduled payment wasn’t canceled is gone once its receipt asks again', async () => {
  const failure = 'Failed to cancel payment. Please try again.';
  await openReview({
    post: async () => ({ data: { paymentId: 'p', status: 'SCHEDULED' } }),
    delete: () => Promise.reject({ isAxiosError: true, response: { status: 422 } }),
  });
  fireEvent.click(await screen.findByText('Today'));
  fireEvent.click(await screen.findByText(/January 20, 2030/));
  fireEvent.click(await screen.findByText('Schedule $500.00'));
  const ask = async () => fireEvent.click(await screen.findByText('Cancel this payment'));
  await ask();
  fireEvent.click(await screen.findByText('Cancel payment'));
  await screen.findByText(failure);
  fireEvent.click(screen.getByText('Not now'));
  await waitFor(() => expect(screen.queryByText('Cancel payment')).toBeNull());
  await ask();
  await screen.findByText('Cancel payment');
  expect(screen.queryByText(failure)).toBeNull();
});

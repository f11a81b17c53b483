import { renderScreen } from '@app/navigation/test-support';
import { getCurrentUnitAndDetails } from '@core/features/residence/requests';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { WalletProvider } from '@core/features/wallet/WalletProvider';
import type { FetcherRequest } from '@core/services/network/types';
import { fireEvent, screen } from '@testing-library/react';
import PaymentHistoryScreen from './PaymentHistoryScreen';

const payment = { status: 'Completed', description: 'Dues', amountCents: 200_00 };
const payments = [
  { ...payment, id: 'march', time: '2026-03-01T15:00:00Z' },
  { ...payment, id: 'april', time: '2026-04-01T15:00:00Z' },
];

test.each([
  ['adds up to what was paid for a home', {}, '$400.00'],
  ['has no sum beside a loan, whose payments are listed elsewhere', { isMortgage: true, loanUuid: 'loan' }, undefined],
])('a year %s', async (_, home, sum) => {
  const get = async ({ url }: FetcherRequest) => ({ data: url.startsWith('/payment/history') ? { payments } : {} });
  const store = createAppStore({ fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra);
  store.dispatch(getCurrentUnitAndDetails.fulfilled({ uuid: 'home', ...home }, 'home', undefined));
  renderScreen(store, { PaymentHistoryScreen }, { wrapper: WalletProvider });
  fireEvent.click(await screen.findByRole('button', { name: /All years/ }));
  fireEvent.click(await screen.findByRole('menuitemradio', { name: '2026' }));
  expect(await screen.findByRole('button', { name: /^2026/ })).toBeTruthy();
  expect(screen.queryByText('Paid for this home in 2026') !== null).toBe(sum !== undefined);
  if (sum) expect(screen.getByText(sum)).toBeTruthy();
});

import { renderScreen } from '@app/navigation/test-support';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { WalletProvider } from '@core/features/wallet/WalletProvider';
import { fireEvent, screen } from '@testing-library/react';
import Purchases from './AutomaticHealthcareSavingsReimbursementsScreen';

const card = { id: 7, uuid: 'c7', cardNumber: 'tok', cardNumberLastFour: '4242', issuer: 'thirdparty' };

function open(creditCards: object[]) {
  const get = async ({ url }: { url: string }) => ({
    data: url.includes('/wallet') ? { creditCards, bankAccounts: [] } : { pharmacyTransactions: [] },
  });
  const store = createAppStore({ fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra);
  return renderScreen(store, { Purchases, AddPaymentScreenV2: <p>The form</p> }, { wrapper: WalletProvider });
}

test('a member without a card can add the one that their first purchase needs', async () => {
  const { unmount } = open([card]);
  await screen.findByText('No purchases yet');
  await expect(screen.findByText('Add a card', undefined, { timeout: 400 })).rejects.toThrow();
  unmount();
  open([]);
  fireEvent.click(await screen.findByText('Add a card'));
  await screen.findByText('The form');
});

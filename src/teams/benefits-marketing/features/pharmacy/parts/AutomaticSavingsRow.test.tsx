import { renderScreen } from '@app/navigation/test-support';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { WalletProvider } from '@core/features/wallet/WalletProvider';
import { screen } from '@testing-library/react';
import AutomaticHealthcareSavingsIntroScreen from '../screens/AutomaticHealthcareSavingsIntroScreen';
import { AutomaticSavingsRow } from './AutomaticSavingsRow';

jest.mock('@core/features/user/selectors', () => ({
  ...jest.requireActual('@core/features/user/selectors'),
  selectUserId: () => 'cora',
}));

test.each([
  ['an order', AutomaticSavingsRow],
  ['the introduction', AutomaticHealthcareSavingsIntroScreen],
])('%s asks a member whose account only lacks details for those, not to link one', async (_, Screen) => {
  const silverMigration = { status: 'PENDING_FIELDS', missingFields: ['zipCode'] };
  const get = async ({ url }: { url: string }) => {
    if (url.includes('/users/')) throw { isAxiosError: true, response: { status: 422, data: { silverMigration } } };
    return { data: url.includes('/wallet') ? { creditCards: [], bankAccounts: [] } : {} };
  };
  const store = createAppStore({ fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra);
  renderScreen(store, { Screen }, { wrapper: WalletProvider });
  await screen.findByText('Your benefits administrator needs a few more details.');
  expect(screen.queryByText(/^Link/)).toBeNull();
});

import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { WalletProvider } from '@core/features/wallet/WalletProvider';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { NavigationContainer } from '@react-navigation/native';
import { render, screen } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import VerifyBankAccountScreen from '../bank-linking/screens/VerifyBankAccount';
import VerifyBankOptionsScreen from '../bank-linking/screens/VerifyBankOptions';
import { BankAccountsBlock } from './parts/BankAccountsBlock';
import RenameAccountScreen from './screens/RenameAccount';

const CARD = { id: 1, uuid: 'card', brand: 'VISA', cardNumberLastFour: '0087', issuer: 'chase' };
const UNREADABLE = { id: 7, name: 'Checking' };
const route = { params: { accountId: '7' } } as never;

function show(page: ReactNode, bankAccounts: readonly object[]) {
  const get = async () => ({ data: { creditCards: [CARD], bankAccounts, preFetchedCreditCards: [] } });
  const store = createAppStore({ fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra);
  return render(
    <Provider store={store}>
      <ThemeProvider>
        <NavigationContainer>
          <WalletProvider>{page}</WalletProvider>
        </NavigationContainer>
      </ThemeProvider>
    </Provider>,
  );
}

test.each<[string, ReactNode, string, string]>([
  ['the wallet', <BankAccountsBlock key="1" />, 'No bank account yet', 'We couldn’t load all of your accounts'],
  [
    'its new name',
    <RenameAccountScreen key="2" route={route} />,
    'This account isn’t in your wallet',
    'We couldn’t load your wallet',
  ],
  [
    'the ways to verify it',
    <VerifyBankOptionsScreen key="3" route={route} />,
    'This account isn’t in your wallet',
    'We couldn’t load your wallet',
  ],
])('in %s, a bank account that can’t be read isn’t taken for gone', async (_, page, gone, unread) => {
  for (const [bankAccounts, text] of [
    [[], gone],
    [[UNREADABLE], unread],
  ] as const) {
    const { unmount } = show(page, bankAccounts);
    await screen.findByText(text);
    unmount();
  }
});

test.each([
  ['ways to verify it', VerifyBankOptionsScreen],
  ['small deposits', VerifyBankAccountScreen],
])('an old link offers no %s once an account is verified', async (_, Screen) => {
  const account = { ...UNREADABLE, achAccount: '4321', achRouting: '1', verificationStatus: 'VERIFIED' };
  show(<Screen route={route} />, [account]);
  await screen.findByText('This account is verified');
  expect(screen.queryByRole('button', { name: /deposit|verif/i })).toBeNull();
});

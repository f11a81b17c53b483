import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { WalletProvider } from '@core/features/wallet/WalletProvider';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { bankLinkKit } from '@platform/bank-link';
import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { fireEvent, render, screen } from '@testing-library/react';
import { useState } from 'react';
import { Provider } from 'react-redux';
import { PayFromPage } from './parts/bank-accounts';

const Stack = createNativeStackNavigator();

function PayFrom() {
  const [id, setId] = useState<string>();
  return <PayFromPage selectedAccountId={id} onSelectBankAccountId={setId} onContinue={() => {}} />;
}

test('the account that the member links while they pay the card is the one that pays', async () => {
  const account = (id: number, name: string) => ({ id, name, achAccount: `000${id}`, verificationStatus: 'VERIFIED' });
  const bankAccounts = [account(1, 'Checking')];
  const get = async ({ url }: { url: string }) => ({
    data: url === '/wallet' ? { creditCards: [], bankAccounts: [...bankAccounts], preFetchedCreditCards: [] } : {},
  });
  const post = async ({ url }: { url: string }) => {
    if (url === '/plaid/account') bankAccounts.push(account(2, 'Savings'));
    return { data: { linkToken: 'token' } };
  };
  const accounts = [{ id: 'a', name: 'Savings', mask: '0002', subtype: 'savings' }];
  const result = { publicToken: 'public', metadata: { accounts } };
  jest.spyOn(bankLinkKit, 'open').mockResolvedValue({ kind: 'success', result } as never);
  render(
    <Provider store={createAppStore({ fetcher: { get, post }, handleError() {} } as unknown as ThunkExtra)}>
      <ThemeProvider>
        <NavigationContainer>
          <WalletProvider>
            <Stack.Navigator>
              <Stack.Screen name="PayFrom" component={PayFrom} />
            </Stack.Navigator>
          </WalletProvider>
        </NavigationContainer>
      </ThemeProvider>
    </Provider>,
  );
  await screen.findByRole('radio', { name: /Checking/, checked: true });
  fireEvent.click(screen.getByText('Link a bank account'));
  await screen.findByRole('radio', { name: /Savings/, checked: true });
});

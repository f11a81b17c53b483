import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { WalletProvider } from '@core/features/wallet/WalletProvider';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { NavigationContainer } from '@react-navigation/native';
import { fireEvent, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import ClaimScreen from './AutomaticHealthcareSavingsScreen';

jest.mock('@core/features/user/selectors', () => ({
  ...jest.requireActual('@core/features/user/selectors'),
  selectUserId: () => 'ada',
}));

const purchase = {
  id: 'purchase',
  transactionTime: '2026-06-01T12:00:00Z',
  transactionAmountCents: 45_67,
  hsaFsaTransferableAmountCents: 30_48,
  instantClaimFeeCents: 2_50,
  originalPaymentCardId: 2102,
  location: 'Walgreens',
};
const healthCard = {
  id: 77,
  uuid: 'health',
  brand: 'VISA',
  cardNumberLastFour: '4242',
  thirdPartyCardType: 'HSA_OR_FSA_DEBIT_CARD',
};

test('while a linked account can’t be read, no claim begins with the method that has a fee', async () => {
  let isDown = true;
  const answers: [part: string, answer: object][] = [
    ['/pharmacy/transactions/', purchase],
    ['/wallet', { creditCards: [healthCard], bankAccounts: [] }],
    ['/administrators', []],
    ['/consent', {}],
    ['/users/', { tpaName: 'Maple Benefits', subType: 'hsa' }],
  ];
  const get = async ({ url }: { url: string }) => {
    if (isDown && url.includes('/users/')) throw { isAxiosError: true, response: { status: 503, data: {} } };
    return { data: answers.find(([part]) => url.includes(part))?.[1] };
  };
  const store = createAppStore({ fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra);
  const route = { key: 'claim', name: 'AutomaticHealthcareSavingsV2', params: { transactionId: 'purchase' } } as const;
  render(
    <Provider store={store}>
      <ThemeProvider>
        <NavigationContainer>
          <WalletProvider>
            <ClaimScreen route={route} />
          </WalletProvider>
        </NavigationContainer>
      </ThemeProvider>
    </Provider>,
  );
  const retry = await screen.findByRole('button', { name: 'Try again' });
  isDown = false;
  fireEvent.click(retry);
  await screen.findByRole('radio', { name: /^Traditional/, checked: true });
});

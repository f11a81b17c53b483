import { TextDecoder } from 'node:util';
import { useAddedMethod } from '@app/shared/wallet/use-added-method';
import { tenantLedgerGet } from '@core/features/pay-rent/requests';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { useWallet, WalletProvider } from '@core/features/wallet/WalletProvider';
import type { FetcherRequest } from '@core/services/network/types';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { act, render, renderHook, screen, waitFor } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { HousingMethodList } from './housing-sheet/HousingMethodList';
import { usePaymentMethodSelection } from './use-payment-method-selection';

Object.assign(globalThis, { TextDecoder });

jest.mock('@core/services/navigation/use-zelk-navigation', () => ({
  useZelkNavigation: () => ({ navigateTo: () => {} }),
  useAddPaymentNavigation: () => ({}),
}));

const bank = (id: number) => ({
  id,
  name: `Bank ${id}`,
  achAccount: '4321',
  verificationStatus: 'VERIFIED',
  bankAccountSource: 'PLAID',
});

test('an account that was there before is never taken for the one that the member adds', async () => {
  let bankAccounts: object[] = [bank(1), { id: 3 }];
  let answerWallet = () => {};
  const isAnswered = new Promise<void>((resolve) => {
    answerWallet = resolve;
  });
  const get = async ({ url }: FetcherRequest) => {
    if (url !== '/wallet') return { data: { total: 900, acceptablePaymentMethods: ['ACH'] } };
    await isAnswered;
    return { data: { creditCards: [], bankAccounts } };
  };
  const store = createAppStore({ fetcher: { get, post: get }, handleError: () => {} } as unknown as ThunkExtra);
  await store.dispatch(tenantLedgerGet());
  const wrapper = ({ children }: { children: ReactNode }) => (
    <Provider store={store}>
      <WalletProvider>{children}</WalletProvider>
    </Provider>
  );
  const chooseInList = jest.fn();
  const { result } = renderHook(
    () => ({
      ...useWallet(),
      ...usePaymentMethodSelection(),
      adding: useAddedMethod(useWallet('ach').validPaymentAccounts, chooseInList),
    }),
    { wrapper },
  );
  const goToAdd = () => {
    result.current.addMethod();
    result.current.adding.expect();
  };

  // The wallet is still loading.
  act(goToAdd);
  await act(async () => answerWallet());
  await waitFor(() => expect(result.current.items).toHaveLength(1));
  expect(result.current.selectedKey).toBeUndefined();

  // One of its accounts can't be read yet.
  act(goToAdd);
  bankAccounts = [bank(1), bank(3)];
  await act(async () => void (await result.current.refetchZelkWallet()));
  expect(result.current.items).toHaveLength(2);
  expect(result.current.selectedKey).toBeUndefined();
  expect(chooseInList).not.toHaveBeenCalled();

  act(() => result.current.addMethod());
  bankAccounts = [bank(1), bank(3), bank(2)];
  await act(async () => void (await result.current.refetchZelkWallet()));
  expect(result.current.selectedKey).toContain('2');
  act(() => result.current.adding.expect());
  bankAccounts = [bank(1), bank(3), bank(2), bank(4)];
  await act(async () => void (await result.current.refetchZelkWallet()));
  expect(chooseInList.mock.calls).toEqual([[expect.objectContaining({ id: 4 })]]);
});

const SHARED_CARD = { id: 3, uuid: 'c3', brand: 'MASTERCARD', issuer: 'cardless', cardNumber: 'tok', role: 'PARTNER' };

test.each([
  ['check-pay', 'Explore the Zelk Card', []],
  ['check-pay', 'Explore the Zelk Card', [{ ...SHARED_CARD, cardNumberLastFour: '3333' }]],
  ['bill-pay', 'Add a card or bank account', []],
] as const)('without a Zelk Card, the methods for %s end with “%s”', async (constraint, offer, creditCards) => {
  const get = async () => ({ data: { creditCards, bankAccounts: [bank(1)] } });
  const store = createAppStore({ fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra);
  render(
    <Provider store={store}>
      <ThemeProvider>
        <WalletProvider>
          <HousingMethodList
            constraint={constraint}
            accounts={[]}
            onSelectPaymentMethod={() => {}}
            onPressVerify={() => {}}
          />
        </WalletProvider>
      </ThemeProvider>
    </Provider>,
  );
  await screen.findByText(offer);
  expect(screen.getAllByRole('button')).toHaveLength(1);
});

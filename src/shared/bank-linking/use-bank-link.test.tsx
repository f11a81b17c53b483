import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { WalletProvider } from '@core/features/wallet/WalletProvider';
import { presentedToasts, toastPresenter } from '@kit/toasts/presenter';
import { bankLinkKit } from '@platform/bank-link';
import { NavigationContainer } from '@react-navigation/native';
import { act, renderHook } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { useBankLink } from './use-bank-link';

jest.mock('@react-navigation/native', () => ({
  ...jest.requireActual('@react-navigation/native'),
  useNavigation: () => ({ isFocused: () => true }),
}));

const wallet = { creditCards: [], bankAccounts: [], preFetchedCreditCards: [] };
const FOR_MEMBERS = { message: 'You can link up to five accounts.', humanReadableMessage: true };

afterEach(() => {
  for (const { key } of presentedToasts()) toastPresenter.dismiss(key);
});

test.each([
  ['/plaid/link-token', FOR_MEMBERS, FOR_MEMBERS.message],
  ['/plaid/link-token', {}, 'We couldn’t open your bank’s page. Please try again.'],
  ['/plaid/account', FOR_MEMBERS, FOR_MEMBERS.message],
  ['/plaid/account', {}, 'We noticed you canceled your Plaid linking session.'],
])('a refusal by %s with %j', async (refusing, reason, text) => {
  const post = async ({ url }: { url: string }) => {
    if (url === refusing) throw { status: 422, code: 'REFUSED', ...reason };
    return { data: { linkToken: 'token' } };
  };
  const result = { publicToken: 'public', metadata: { accounts: [{ id: 'a', name: 'Savings', mask: '0002' }] } };
  jest.spyOn(bankLinkKit, 'open').mockResolvedValue({ kind: 'success', result } as never);
  const extra = { fetcher: { get: async () => ({ data: wallet }), post }, handleError() {} };
  const store = createAppStore(extra as unknown as ThunkExtra);
  const wrapper = ({ children }: { children: ReactNode }) => (
    <Provider store={store}>
      <NavigationContainer>
        <WalletProvider>{children}</WalletProvider>
      </NavigationContainer>
    </Provider>
  );
  const { result: link } = renderHook(() => useBankLink(), { wrapper });
  await act(() => link.current.openBankLink());
  expect(presentedToasts().map((toast) => toast.text)).toEqual([expect.stringContaining(text)]);
});

import { logoutUser } from '@core/features/auth/actions';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { act, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { useWallet, WalletProvider } from './WalletProvider';

function Accounts() {
  const { bankAccounts, loadingWallet } = useWallet();
  return <p role="status">{loadingWallet ? 'loading' : bankAccounts.map(({ name }) => name).join()}</p>;
}

test('the next member on the phone sees nothing of the last one’s wallet', async () => {
  const answers: ((name: string) => void)[] = [];
  const get = () =>
    new Promise((resolve) =>
      answers.push((name) =>
        resolve({ data: { bankAccounts: [{ id: 1, name }], creditCards: [], preFetchedCreditCards: [] } }),
      ),
    );
  const store = createAppStore({ fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra);
  const wallet = (isAuthenticated: boolean) => (
    <Provider store={store}>
      <WalletProvider isAuthenticated={isAuthenticated}>
        <Accounts />
      </WalletProvider>
    </Provider>
  );
  const shown = () => screen.getByRole('status').textContent;

  const { rerender } = render(wallet(true));
  await act(async () => answers[0]?.('Ada'));
  expect(shown()).toBe('Ada');
  // The session ends before the caches are emptied.
  rerender(wallet(false));
  expect(shown()).toBe('');
  await act(async () => void store.dispatch(logoutUser.fulfilled(undefined, '')));
  rerender(wallet(true));
  expect(shown()).toBe('loading');
  await act(async () => answers.at(-1)?.('Ben'));
  expect(shown()).toBe('Ben');
});

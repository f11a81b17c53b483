import { createAppStore } from '@core/features/store/create-store';
import { setStore } from '@core/features/store/current-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { NavigationContainer } from '@react-navigation/native';
import { act, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { KnownCardsBelowCard } from './KnownCardsBlock';

jest.mock('@core/features/flags/use-feature-flags', () => ({ useFeatureFlag: () => true }));
jest.mock('@core/features/wallet/WalletProvider', () => ({
  useWallet: () => ({ preFetchedCreditCards: [{ id: 1, alias: 'Cash Back' }], preFetchedAmexCreditCards: [] }),
}));

test('cards that were found wait for the offer of dining rewards above them', async () => {
  let answer = (_: object) => {};
  const get = () => new Promise((resolve) => (answer = resolve));
  const store = createAppStore({ fetcher: { get }, handleError() {} } as unknown as ThunkExtra);
  setStore(store);
  render(
    <Provider store={store}>
      <NavigationContainer>
        <KnownCardsBelowCard isCardLoading={false} />
      </NavigationContainer>
    </Provider>,
  );
  expect(screen.queryByText('Cards we found for you')).toBeNull();
  await act(async () => answer({ data: { status: 'INELIGIBLE' } }));
  expect(screen.getByRole('button', { name: 'Link Cash Back' })).toBeTruthy();
});

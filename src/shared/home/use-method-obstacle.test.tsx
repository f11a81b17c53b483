import type { AutopayConfig } from '@core/features/autopay/types';
import { getCurrentUnitAndDetails } from '@core/features/residence/requests';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { renderHook, waitFor } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { useAutopayObstacle, useMethodObstacle } from './use-method-obstacle';

const mockCard = { id: 5, uuid: 'zelk', issuer: 'cardless', isZelkCard: true };
jest.mock('@core/features/wallet/WalletProvider', () => ({
  useWallet: () => ({ bankAccounts: [], thirdPartyCards: [], zelkCards: [mockCard] }),
}));

test.each([
  ['FROZEN', 'ACTIVE'],
  ['ACTIVE', 'DELINQUENT'],
])('a card (%s) that can’t be charged (%s) holds up autopay', async (cardStatus, accountStatus) => {
  const get = async ({ url }: { url: string }) => ({
    data: url.endsWith('/account')
      ? { accountStatus, currentBalance: { amount: 0 } }
      : { cardId: 'zelk', accountId: 'account', cardStatus },
  });
  const store = createAppStore({ fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra);
  const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;
  const { result } = renderHook(() => useMethodObstacle({ zelkCardId: '5' } as AutopayConfig), {
    wrapper,
  });
  expect(result.current).toBeUndefined();
  await waitFor(() => expect(result.current).toBe('while your Zelk Card is frozen'));
});

test.each([
  [{ inNetwork: true, residentPaymentBlockedMessage: 'Call us' }, 'while payments are paused'],
  [{ inNetwork: true, propertyStatus: 'OFFBOARDED' }, 'while payments are paused'],
  // A check goes to the landlord, whatever the property does.
  [{ inNetwork: false, propertyStatus: 'OFFBOARDED' }, undefined],
])('at a home with %j, autopay is held up: %s', (home, obstacle) => {
  const store = createAppStore({ fetcher: {}, handleError: () => {} } as unknown as ThunkExtra);
  store.dispatch(getCurrentUnitAndDetails.fulfilled({ uuid: 'unit', ...home }, 'home', undefined));
  const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;
  expect(renderHook(() => useAutopayObstacle(), { wrapper }).result.current).toBe(obstacle);
});

import type { AutopayConfig } from '@core/features/autopay/types';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { renderHook, waitFor } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { useMethodObstacle } from './use-method-obstacle';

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

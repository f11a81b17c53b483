import { type WalletRequest, WalletRequestProvider } from '@app/shared/wallet/carousel-context';
import { renderHook } from '@testing-library/react';
import type { ReactNode } from 'react';
import { useAddedCard } from './use-added-card';

const mockWallet = { allCreditCards: [] as { id: number }[], loadingWallet: true, isIncomplete: false };
let mockIsInFront = true;
jest.mock('@core/features/wallet/WalletProvider', () => ({ useWallet: () => mockWallet }));
jest.mock('@kit/sheets/core/use-screen-in-front', () => ({ useScreenInFront: () => mockIsInFront }));

test('the wallet turns to a card that was added, unless a link brings the member back to another slide', () => {
  let request: WalletRequest | undefined;
  const wrapper = ({ children }: { children: ReactNode }) => (
    <WalletRequestProvider value={request}>{children}</WalletRequestProvider>
  );
  const { result, rerender } = renderHook(useAddedCard, { wrapper });
  const show = (change: Partial<typeof mockWallet>) => {
    Object.assign(mockWallet, change);
    rerender();
    return result.current?.id;
  };
  const have = (...ids: number[]) => show({ allCreditCards: ids.map((id) => ({ id })) });

  expect(show({ loadingWallet: false, allCreditCards: [{ id: 1 }, { id: 2 }] })).toBeUndefined();
  expect(show({ isIncomplete: true, allCreditCards: [{ id: 1 }] })).toBeUndefined();
  expect(show({ isIncomplete: false, allCreditCards: [{ id: 1 }, { id: 2 }] })).toBeUndefined();

  mockIsInFront = false;
  expect(have(1, 2, 3)).toBeUndefined();
  mockIsInFront = true;
  expect(have(1, 2, 3)).toBe(3);

  mockIsInFront = false;
  have(1, 2, 3, 4);
  mockIsInFront = true;
  request = { cardType: 'hsa-fsa' };
  expect(have(1, 2, 3, 4)).toBeUndefined();
  expect(have(1, 2, 3, 4, 5)).toBe(5);
});

import { screen } from '@testing-library/react';
import { showCardScreen } from '../../../parts/test-support';
import CardSelectorScreen from './CardSelectorScreen';

const PRODUCTS = [{ tier: 'TOLVO', cardName: 'Tolvo', featuredRewards: [], exclusiveRewards: [], footerLinks: [] }];
let mockRole = 'OWNER';
jest.mock('@core/services/content/use-content-query', () => ({
  useContentQuery: () => ({ data: { allZelkCardSelectorProducts: PRODUCTS } }),
}));
jest.mock('@core/features/zelk-card/use-card', () => ({ useCard: () => ({ isCardholder: true }) }));
jest.mock('@core/features/wallet/WalletProvider', () => ({
  WalletProvider: ({ children }: { children: unknown }) => children,
  useWallet: () => ({ zelkCards: [{ role: mockRole }] }),
}));

test("who owns a card can't apply for one, who only uses somebody else's can", async () => {
  const { unmount } = showCardScreen(CardSelectorScreen, {});
  await screen.findByText('You already have a Zelk Card.');
  unmount();
  mockRole = 'PARTNER';
  showCardScreen(CardSelectorScreen, {});
  await screen.findByText('Apply now');
});

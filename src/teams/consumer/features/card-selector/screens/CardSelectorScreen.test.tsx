import { screen, waitFor } from '@testing-library/react';
import { showCardScreen } from '../../../parts/test-support';
import CardSelectorScreen from './CardSelectorScreen';

const PRODUCTS = [{ tier: 'TOLVO', cardName: 'Tolvo', featuredRewards: [], exclusiveRewards: [], footerLinks: [] }];
let mockCards: { role: string }[] = [];
jest.mock('@core/services/content/use-content-query', () => ({
  useContentQuery: () => ({ data: { allZelkCardSelectorProducts: PRODUCTS } }),
}));
jest.mock('@core/features/wallet/WalletProvider', () => ({
  WalletProvider: ({ children }: { children: unknown }) => children,
  useWallet: () => ({ zelkCards: mockCards }),
}));

const cardholder = { data: { isActiveCardholder: true } };

test("who owns a card can't apply for one, who only uses somebody else's can", async () => {
  const { promise, resolve } = Promise.withResolvers<typeof cardholder>();
  const { unmount } = showCardScreen(CardSelectorScreen, { get: () => promise });
  // Nobody is offered a card before it is known whether they have one.
  expect(screen.getByRole('button', { name: 'Apply now' }).getAttribute('aria-busy')).toBe('true');
  resolve(cardholder);
  await screen.findByText('You already have a Zelk Card.');
  unmount();
  mockCards = [{ role: 'PARTNER' }];
  showCardScreen(CardSelectorScreen, { get: async () => cardholder });
  await waitFor(() =>
    expect(screen.getByRole('button', { name: 'Apply now' }).getAttribute('aria-busy')).not.toBe('true'),
  );
});

test('an owner isn’t offered a card either when only the wallet could be read', async () => {
  mockCards = [{ role: 'OWNER' }];
  showCardScreen(CardSelectorScreen, { get: () => Promise.reject(new Error('offline')) });
  await screen.findByText('You already have a Zelk Card.');
});
